using System.Diagnostics;
using System.Globalization;
using BobbleRally.Play;

namespace BobbleRally.Bench;

/// <summary>The real program on a virtual screen, drawn by the processor.</summary>
internal static class Pictures
{
    private const int k_framesMeasured = 150;

    public static IEnumerable<Row> Measure()
    {
        if (!OperatingSystem.IsLinux()) return [];
        Environment.SetEnvironmentVariable("LIBGL_ALWAYS_SOFTWARE", "1");
        using var screen = new VirtualScreen(1280, 720);
        return [.. MeasureForest(screen, quality: 0), .. MeasureForest(screen, quality: 2)];
    }

    private static IEnumerable<Row> MeasureForest(VirtualScreen screen, int quality)
    {
        string picture = Path.Combine(Path.GetTempPath(), $"bobble-rally-bench-{Environment.ProcessId}.png");
        long start = Stopwatch.GetTimestamp();
        using var game = GameProcess.WithAgent($"--mute --dev --scene ShowcaseForest --quality {quality}", out var agent, screen.Name);
        using var done = agent;
        agent.Ask("Screenshot", new { path = picture });
        double seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        File.Delete(picture);

        string server = agent.Find("AutomationAgent:Server");
        agent.Wait(frames: 60);
        agent.Call(server, "World.Screen.Statistics.Reset");
        agent.Wait(k_framesMeasured);
        double Read(string name) => double.Parse(agent.Read(server, $"World.Screen.Statistics.{name}"), CultureInfo.InvariantCulture);
        string forest = $"Forest at quality {quality}";
        return
        [
            new($"{forest}: processor time for a picture", $"{Read("ProcessorMilliseconds"):F0} ms", quality == 0 ? "at most 60 ms" : ""),
            new($"{forest}: calls to the graphics card", $"{Read("DrawCalls"):F0}", "under 250"),
            new($"{forest}: first picture after", $"{seconds:F1} s", "1 s"),
            new($"{forest}: memory", $"{game.Memory >> 20} MB", "under 300 MB"),
        ];
    }
}
