using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Drov.Requests;

/// <summary>Base for requests that act like the player's hands. They answer when the game has run long enough to react.</summary>
internal abstract class FrameRequest(JsonObject data) : JobRequest(data)
{
    private long? m_end;

    public override JobResponse? Process()
    {
        if (World.IsInBackground) throw new InvalidOperationException("The game is in the background, where no frame passes.");
        m_end ??= World.Time.Frame + Begin();
        return World.Time.Frame >= m_end ? new StringResponse() : AfterNextFrame();
    }

    /// <summary>Returns how many frames the action takes.</summary>
    protected abstract int Begin();

    /// <summary>Reads the "phase": "down" or "up", or both if there is none.</summary>
    protected int Press(Key key)
    {
        string? phase = Text("phase");
        if (phase is not (null or "press" or "down" or "up")) throw new InvalidOperationException($"There is no phase \"{phase}\".");
        if (phase != "up") World.Input.Feed(key, true);
        if (phase != "down") World.Input.Feed(key, false);
        return phase is null or "press" ? 2 : 1;
    }

    protected T Named<T>(string member) where T : struct, Enum =>
        Enum.TryParse<T>(Text(member), ignoreCase: true, out var value) && Enum.IsDefined(value)
            ? value
            : throw new InvalidOperationException($"There is no {typeof(T).Name} \"{Text(member)}\".");
}

/// <summary>Takes pixels of the window. "move" only moves the pointer there; the other phases also press or release the left button.</summary>
internal sealed class PointerRequest(JsonObject data) : FrameRequest(data)
{
    protected override int Begin()
    {
        World.Input.FeedPointer(new(Number("x"), Number("y")));
        return Text("phase") == "move" ? 1 : Press(Key.MouseLeft);
    }
}

/// <summary>A key, a button of the mouse or the gamepad, or a whole text typed at once.</summary>
internal sealed class KeyRequest(JsonObject data) : FrameRequest(data)
{
    protected override int Begin()
    {
        if (Text("text") is not { } text) return Press(Named<Key>("key"));
        World.Input.FeedText(text);
        return 1;
    }
}

/// <summary>A stick or trigger of the gamepad.</summary>
internal sealed class AxisRequest(JsonObject data) : FrameRequest(data)
{
    protected override int Begin()
    {
        World.Input.FeedPad(Named<PadAxis>("name"), Number("value"));
        return 1;
    }
}

internal sealed class FramesRequest(JsonObject data) : FrameRequest(data)
{
    protected override int Begin() => (int)Number("count");
}
