using System.Diagnostics;
using BobbleRally.Play;

namespace BobbleRally.Bench;

/// <summary>Measures races as players see them: in the window, with a ghost, coins and the whole display.</summary>
internal static class Races
{
    public const string k_loading = "loading";
    private const string k_work = "work";

    // With this setting, the software renderer accepts all calls but draws nothing.
    private const string k_drawsNothing = "GALLIUM_NOOP", k_hasThreads = "GALLIUM_THREAD";

    public static IEnumerable<Row> Measure(string[] stages)
    {
        if (!OperatingSystem.IsLinux()) yield break;
        using var screen = new VirtualScreen(1280, 720);
        foreach (string stage in stages)
            foreach (var row in RunApart(k_work, stage, screen)) yield return row;
    }

    /// <summary>Runs one measurement. The program starts itself again for each.</summary>
    public static void Run(string what, string stage)
    {
        foreach (var row in what == k_work ? RaceInWindow.MeasureWork(stage) : StageLoading.MeasureHere(stage))
            Console.WriteLine($"{row.What}|{row.Measured}|{row.Goal}");
    }

    /// <summary>Runs the measurement in a process of its own, because the graphics library reads its settings only when a process starts.</summary>
    public static IEnumerable<Row> RunApart(string what, string stage, VirtualScreen screen)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, $"{what} {stage}") { RedirectStandardOutput = true };
        start.Environment["DISPLAY"] = screen.Name;
        start.Environment["LIBGL_ALWAYS_SOFTWARE"] = "1";
        if (what == k_work)
        {
            start.Environment[k_drawsNothing] = "1";
            start.Environment[k_hasThreads] = "0";
        }
        using var process = Process.Start(start)!;
        while (process.StandardOutput.ReadLine() is { } line)
            if (line.Split('|') is [var name, var measured, var goal]) yield return new Row(name, measured, goal);
    }
}
