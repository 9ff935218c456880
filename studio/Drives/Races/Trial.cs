namespace BobbleRally.Studio;

/// <summary>Who wins the stars of a stage, among drivers with the parts that players have by then. First those who know it, then strangers.</summary>
internal static class Trial
{
    // Other ones than those of whom three became the ghosts, or one of them would always win.
    private const int k_drivers = 30, k_firstDay = 201;

    /// <summary>The last star is for the best: so many of the excellent drivers should win it.</summary>
    private const float k_fewest = 0.1f, k_most = 0.4f;

    private static readonly Skill[] s_kinds = [Skill.Ordinary, Skill.Excellent, Skill.Ordinary.AtFirstSight, Skill.Excellent.AtFirstSight];

    /// <returns>On how many stages nobody wins the last star.</returns>
    public static int Print(List<Entry> entries)
    {
        Console.WriteLine($"Of {k_drivers} drivers: finished, and won each star | knowing the stage{"",34}| at first sight{"",34}"
            + "| ghosts   best and median of the excellent");
        var shares = new List<float>();
        foreach (var (entry, runs) in Entry.RaceAll(entries, s_kinds, k_drivers, k_firstDay))
        {
            var ghosts = GhostsOf(entry.Stage);
            var best = runs.Where((_, kind) => s_kinds[kind].Level == Skill.Excellent.Level).MaxBy(all => all.Count(run => Beats(run, ghosts[^1])))!;
            float share = (float)best.Count(run => Beats(run, ghosts[^1])) / k_drivers;
            shares.Add(share);
            string kinds = string.Join("   ", s_kinds.Zip(runs,
                (kind, all) => $"{kind.Name}{all.Count(run => run.HasFinished),3}, {CountBeaten(all, ghosts),-8}"));
            var seconds = best.Where(run => run.HasFinished).Select(run => run.Time).DefaultIfEmpty(float.NaN).Order().ToList();
            Console.WriteLine($"{(IsForTheBest(share) ? ' ' : '!')} {entry.Stage,-9}{entry.Vehicle,-12}{entry.Level,-3}{kinds}   "
                + $"{string.Join(", ", ghosts.Select(Describe)),-22}{seconds[0],6:F1}{seconds[seconds.Count / 2],6:F1}");
        }
        Console.WriteLine($"{k_fewest:P0} to {k_most:P0} of the excellent win the last star "
            + $"on {shares.Count(IsForTheBest)} of {entries.Count}, nobody on {shares.Count(share => share == 0)}.");
        return shares.Count(share => share == 0);
    }

    public static StageInfo.Ghost[] GhostsOf(string stage)
    {
        using var world = new Engine.World(Drive.Setup);
        return StageInfo.Read(world, stage).Data.Ghosts;
    }

    /// <summary>How many of the runs earn one, two and three stars.</summary>
    private static string CountBeaten(List<Outcome> runs, StageInfo.Ghost[] ghosts) =>
        string.Join("/", ghosts.Select(ghost => runs.Count(run => Beats(run, ghost))));

    /// <summary>As the board sees it: equals don't pass each other.</summary>
    public static bool Beats(Outcome run, StageInfo.Ghost ghost) => run.Distance > ghost.Distance || run.HasFinished && run.Time < ghost.Time;

    public static string Describe(StageInfo.Ghost ghost) => ghost.CompletedStage ? $"{ghost.Time:F1}" : $"{ghost.Distance} m";

    private static bool IsForTheBest(float share) => share is >= k_fewest and <= k_most;
}
