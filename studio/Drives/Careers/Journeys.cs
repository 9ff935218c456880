namespace BobbleRally.Studio;

/// <summary>Players of each skill who go where the game leads them.</summary>
internal static class Journeys
{
    private const int k_threads = 4;

    /// <param name="players">Of each skill.</param>
    /// <param name="races">Of each player, at most.</param>
    public static void Print(int players, int races)
    {
        var journeys = (from seed in Enumerable.Range(1, players) from skill in Skill.All select (skill, seed)).AsParallel()
            .WithDegreeOfParallelism(k_threads).WithExecutionMode(ParallelExecutionMode.ForceParallelism)
            .Select(player => (player.skill, Journey: Traveller.Travel(player.skill, player.seed, races))).ToList();
        foreach (var all in journeys.GroupBy(journey => journey.skill, journey => journey.Journey).OrderBy(all => all.Key.Level)) Print(all.Key.Name, [.. all]);
    }

    private static void Print(string skill, List<Journey> journeys)
    {
        Console.WriteLine($"\n{skill}: after races {string.Join(", ", journeys.Select(journey => journey.Races.Count))}: stages {Show(journey => journey.Finished)}; stars {Show(journey => journey.Stars)}; gems unused {Show(journey => journey.Gems)}");
        foreach (string milestone in journeys.SelectMany(journey => journey.Milestones.Keys).Distinct().OrderBy(name => journeys.Min(journey => journey.Milestones.GetValueOrDefault(name, int.MaxValue))))
            Console.WriteLine($"  {milestone,-14}{string.Join(' ', journeys.Select(journey => $"{(journey.Milestones.TryGetValue(milestone, out int race) ? race : "-"),5}"))}");
        foreach (var journey in journeys.Where(journey => journey.StuckAt != "")) Console.WriteLine($"  stuck after race {journey.Races.Count}: {journey.StuckAt}");
        if (journeys.TrueForAll(journey => journey.Waits.Count == 0)) return;
        var waits = journeys.SelectMany(journey => journey.Waits).OrderBy(wait => wait.Races).ToList();
        Console.WriteLine($"  races until something new: half {waits[waits.Count / 2].Races}, nine of ten {waits[waits.Count * 9 / 10].Races}; longest {string.Join(", ", waits.TakeLast(5).Reverse().Select(wait => $"{wait.Races} ({wait.Where})"))}");
        var races = journeys.SelectMany(journey => journey.Races).ToList();
        Console.WriteLine($"  advice: {string.Join(", ", races.CountBy(race => race.Advice).OrderByDescending(count => count.Value).Select(count => $"{count.Key} {count.Value}"))}");
        Console.WriteLine($"  lost most on: {string.Join(", ", races.Where(race => !race.HasFinished).CountBy(race => race.Stage).OrderByDescending(count => count.Value).Take(8).Select(count => $"{count.Key} {count.Value}"))}");

        string Show(Func<Journey, int> figure) => string.Join(", ", journeys.Select(figure));
    }
}
