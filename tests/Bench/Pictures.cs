/*
 * Starts the game once for each combination of place and quality, holds the right key down and
 * reads the game's own statistics through an automation agent. Each run gives four rows: processor
 * time, draw calls, time to the first picture and memory. The runs follow one another on one
 * virtual screen, so they don't compete for the processor.
 */
using System.Globalization;
using BobbleRally.Play;

namespace BobbleRally.Bench;

/// <summary>Measures the real program on a virtual screen, where the processor draws.</summary>
internal static class Pictures
{
    private const int k_framesMeasured = 150;
    /// <summary>
    /// Stands in place of a number at quality 2, where a software renderer can't tell whether a
    /// goal is met.
    /// </summary>
    private const string k_forCards = "is for graphics cards";

    private static readonly (string Name, string Place, int Quality, string Goal)[] s_pictures =
    [
        ("Drive, quality 0", $"--scene {ProvingGround.Scene}", 0, "at most 60 ms"),
        ("Forest1, quality 0", "--stage Forest1", 0, "at most 60 ms"),
        ("Forest1, quality 2", "--stage Forest1", 2, k_forCards),
        ("Canyon8, quality 0", "--stage Canyon8", 0, "at most 60 ms"), ("Canyon8, quality 2", "--stage Canyon8", 2, k_forCards),
        ("City12, quality 0", "--stage City12", 0, "at most 60 ms"), ("City12, quality 2", "--stage City12", 2, k_forCards),
    ];

    public static IEnumerable<Row> Measure()
    {
        if (!OperatingSystem.IsLinux()) return [];
        // Set on this process, as the games started below inherit it. It must come before the
        // first of them.
        Environment.SetEnvironmentVariable("LIBGL_ALWAYS_SOFTWARE", "1");
        using var screen = new VirtualScreen(1280, 720);
        // The list is filled before the method returns. A lazy sequence would start games only
        // after the screen was disposed.
        return [.. s_pictures.SelectMany(picture => Measure(screen, picture.Name, picture.Place, picture.Quality, picture.Goal))];
    }

    private static IEnumerable<Row> Measure(VirtualScreen screen, string what, string place, int quality, string goal)
    {
        using var game = GameProcess.WithAgent($"--mute --dev {place} --quality {quality}", out var agent, screen.Name);
        // Disposed before the game, as "using" works backwards, so the agent is let go while its
        // game still exists.
        using var done = agent;
        string server = agent.Find("AutomationAgent:Server");
        // The key goes down and never up, so the truck keeps driving during the measurement.
        agent.Ask("Key", new { key = "Right", phase = "down" });
        // These frames pass before the reset, so that the first moments after the start don't
        // count in the figures.
        agent.Wait(frames: 60);
        agent.Call(server, "World.Screen.Statistics.Reset");
        agent.Wait(k_framesMeasured);
        double Read(string name) => double.Parse(agent.Read(server, $"World.Screen.Statistics.{name}"), CultureInfo.InvariantCulture);
        return
        [
            new($"{what}: processor time for a picture", $"{Read("ProcessorMilliseconds"):F0} ms", goal),
            new($"{what}: calls to the graphics card", $"{Read("DrawCalls"):F0}", "under 250"),
            new($"{what}: first picture after", $"{Read("StartSeconds"):F1} s", "1 s"),
            new($"{what}: memory", $"{game.Memory >> 20} MB", "under 300 MB"),
        ];
    }
}
