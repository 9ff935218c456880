using System.Text.Json.Nodes;

namespace BobbleRally.Drov.Requests;

/// <summary>
/// Lists everything on the debug panel. With "number", it first uses that control of "section", as a developer
/// would; "value" is for fields and sliders.
/// </summary>
internal sealed class DebugPanelRequest(JsonObject data) : FrameRequest(data)
{
    public override JobResponse? Process()
    {
        if (!DebugPanel.Exists) throw new InvalidOperationException("There is no debug panel: start the game with \"--dev\".");
        return base.Process() is null ? null : JSONResponse.FromArray(World.Own<DebugHands>().Controls, static control =>
            [("Section", control.Section), ("Number", control.Number), ("Kind", control.Kind), ("Text", control.Text), ("Value", control.Value)]);
    }

    // The control is used in one frame, and its effect is drawn in the next.
    protected override int Begin()
    {
        if (Text("number") is null) return 1;
        World.Own<DebugHands>().Use(Text("section") ?? "", (int)Number("number"), Text("value"));
        return 2;
    }
}
