using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Drov.Requests;

/// <summary>Sets how many times faster than real time the game runs, up to a thousand. With "step", time passes only while requests need it.</summary>
internal sealed class ClockRequest(JsonObject data) : JobRequest(data)
{
    // Faster than any machine, but slow enough that the window still reacts between two pictures.
    private const double k_fastest = 1000;

    public override JobResponse Process()
    {
        World.Own<Pace>().Speed = Flag("step") ? 0 : Number("speed") is > 0 and var speed ? Math.Min(speed, k_fastest) : 1;
        return new StringResponse();
    }
}

/// <summary>Acts as if the window had been minimised, or restored.</summary>
internal sealed class BackgroundRequest(JsonObject data) : JobRequest(data)
{
    public override JobResponse Process()
    {
        World.SetBackground(Flag("paused"));
        return new StringResponse();
    }
}

internal sealed class OnlineRequest(JsonObject data) : JobRequest(data)
{
    public override JobResponse Process()
    {
        BraskCore.IsInternetAvailable = Flag("on");
        return new StringResponse();
    }
}

/// <summary>Saves the next picture as a PNG file. With "enlarged", it is that many times as wide and high as the window, up to 8192 pixels.</summary>
internal sealed class ScreenshotRequest(JsonObject data) : JobRequest(data)
{
    private Screenshot? m_screenshot;

    public override JobResponse? Process()
    {
        if (!World.Screen.HasWindow) throw new InvalidOperationException("There is no window, and so no picture.");
        m_screenshot ??= World.Screen.SaveScreenshot(Path.GetFullPath(Text("path") ?? ""), Math.Max((int)Number("enlarged"), 1));
        if (!m_screenshot.IsOver) return null;
        return m_screenshot.IsSaved ? new StringResponse() : throw new InvalidOperationException($"{m_screenshot.File} can't be saved.");
    }
}

/// <summary>Acts as if the player had closed the window, so the game saves first.</summary>
internal sealed class QuitRequest(JsonObject data) : JobRequest(data)
{
    public override JobResponse Process()
    {
        World.WantsToQuit = true;
        return new StringResponse();
    }
}
