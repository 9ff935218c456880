/*
 * Loads all stages one after another in one window, for two rounds, and reports the five with the
 * longest waits and the growth of memory. On Linux, Measure has this done by a separate process on
 * a virtual screen, which comes back to MeasureHere; elsewhere it calls MeasureHere directly.
 * There, the coroutine LoadAll does the work while window.Run keeps the pictures coming, and it
 * ends that loop by asking to quit. Only then are the best times in m_best sorted and turned into
 * rows.
 */
using System.Diagnostics;
using BobbleRally.Play;
using BobbleRally.Studio;
using Engine;

namespace BobbleRally.Bench;

/// <summary>
/// Measures how long players wait for each stage, from the click to the first picture. The best of several rounds counts, as other programs
/// may slow down the machine.
/// </summary>
internal sealed class StageLoading : Component
{
    private const int k_rounds = 2, k_slowest = 5, k_quality = 1;
    private const float k_pause = 0.3f;         // seconds

    /// <summary>
    /// Milliseconds for each stage. The best wait and the best work are kept apart and may come
    /// from different rounds.
    /// </summary>
    private readonly Dictionary<string, (double Wait, double Work)> m_best = [];
    private string[] m_stages = [];
    private long m_firstMemory;

    public static IEnumerable<Row> Measure()
    {
        if (!OperatingSystem.IsLinux()) return MeasureHere(Drive.Stages[0]);
        using var screen = new VirtualScreen(1280, 720);
        // Read to the end here, as the other process needs the screen until it is done.
        return [.. Races.RunApart(Races.k_loading, Drive.Stages[0], screen)];
    }

    /// <summary>
    /// In a process of its own, the rows are printed with "|" between their three parts, so no text
    /// here may contain that sign.
    /// </summary>
    public static IEnumerable<Row> MeasureHere(string firstStage)
    {
        using var world = new World(Drive.Setup with { Quality = k_quality });
        using var visit = world.Enter();
        GameScenes.AddTo(world);
        world.Own<DeveloperStart>().Stage = firstStage;
        world.Scenes.Load(GameScenes.First);
        var loading = world.Create("Loading", owner => owner.IsKept = true).Add<StageLoading>();
        loading.m_stages = Drive.Stages;
        using var window = new Window(world, new WindowSetup { Title = "Loading", IsUncapped = true });
        // Must be started before the window runs, as that call comes back only when LoadAll has
        // asked to quit.
        loading.Run(loading.LoadAll());
        window.Run();
        return loading.m_best.OrderByDescending(stage => stage.Value.Wait).Take(k_slowest)
            .Select(stage => new Row($"Loading {stage.Key}, one of the slowest: work for its slowest picture {stage.Value.Work:F0} ms",
                $"{stage.Value.Wait:F0} ms", "under 500 ms"))
            .Append(new Row($"Memory after {k_rounds} rounds", $"{Environment.WorkingSet >> 20} MB", $"little more than {loading.m_firstMemory >> 20} MB at first"));
    }

    private System.Collections.IEnumerator LoadAll()
    {
        while (Game.Level is not { IsInRace: true }) yield return null;
        // Taken when the first stage is ready to race, to compare with the memory after all
        // rounds. A large difference means that stages leave something behind.
        m_firstMemory = Environment.WorkingSet;
        for (int round = 0; round < k_rounds; round++)
        {
            foreach (string name in m_stages)
            {
                // Lets the last stage settle before the clock starts, so that its remaining work
                // doesn't count for this one.
                yield return Wait.Seconds(k_pause);
                var stage = Game.SetLibrary.FindStageByName(name);
                // Without this, the slowest picture of an earlier stage would count for this one
                // too.
                World.Screen.Statistics.Reset();
                long start = Stopwatch.GetTimestamp();
                Game.LoadStage(stage, saveAsLastLoadedStage: false);
                while (Game.Level is not { IsInitiated: true } level || level.StageInfo != stage) yield return null;
                // The level is ready but perhaps not yet seen. The wait ends only when the count
                // changes, that is, with the next picture.
                int pictures = World.Screen.Statistics.Pictures;
                while (World.Screen.Statistics.Pictures == pictures) yield return null;
                // In the first round nothing is known, and the largest numbers let any time win.
                // Waits of 420 and then 380 ms leave 380.
                var known = m_best.GetValueOrDefault(name, (double.MaxValue, double.MaxValue));
                m_best[name] = (Math.Min(known.Item1, Stopwatch.GetElapsedTime(start).TotalMilliseconds),
                    Math.Min(known.Item2, World.Screen.Statistics.SlowestWorkMilliseconds));
            }
        }
        World.WantsToQuit = true;
    }
}
