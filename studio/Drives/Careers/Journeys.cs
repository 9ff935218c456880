namespace BobbleRally.Studio;

/// <summary>Players of each skill who go where the game leads them.</summary>
internal static class Journeys
{
    private const int k_threads = 4;

    /// <param name="players">Of each skill.</param>
    /// <param name="races">Of each player, at most.</param>
    public static void Print(int players, int races, bool areCurious)
    {
        var journeys = (from seed in Enumerable.Range(1, players) from skill in Skill.All select (skill, seed)).AsParallel()
            .WithDegreeOfParallelism(k_threads).WithExecutionMode(ParallelExecutionMode.ForceParallelism)
            .Select(player => (player.skill, Journey: Travel(player.skill, player.seed, races, areCurious))).ToList();
        foreach (var all in journeys.GroupBy(journey => journey.skill, journey => journey.Journey).OrderBy(all => all.Key.Level)) Print(all.Key.Name, [.. all]);
        Tuning.Print([.. journeys.Select(journey => journey.Journey)]);
    }

    /// <summary>It takes minutes, so each player's end is told at once.</summary>
    private static Journey Travel(Skill skill, int seed, int races, bool isCurious)
    {
        var journey = Traveller.Travel(skill, seed, races, isCurious);
        var end = journey.Races[^1];
        Console.Error.WriteLine(
            $"{skill.Name} {seed}: {string.Join(", ", journey.Milestones.Select(reached => $"{reached.Key} {reached.Value}"))}; {end.Stars} stars, {end.Gems} gems unused, not bought: {string.Join(", ", journey.Unbought)}");
        return journey;
    }

    private static void Print(string skill, List<Journey> journeys)
    {
        Console.WriteLine($"\n{skill}, {journeys.Count} players, {Show(journey => journey.Races.Count)} races: {Show(journey => journey.Races[^1].Finished)} stages finished, {Show(journey => journey.Races[^1].Stars)} stars, {Show(journey => journey.Races[^1].Gems)} gems unused");
        foreach (var milestone in journeys.SelectMany(journey => journey.Milestones).GroupBy(reached => reached.Key, reached => reached.Value)
            .OrderBy(reached => reached.Average()))
            Console.WriteLine($"  {milestone.Key,-12}{milestone.Count(),3} of {journeys.Count} after race {string.Join(' ', milestone.Order().Select(race => $"{race,3}"))}");
        foreach (var journey in journeys.Where(journey => journey.StuckAt != ""))
            Console.WriteLine($"  STUCK after race {journey.Races.Count}: {journey.StuckAt}");
        var waits = journeys.SelectMany(journey => journey.Waits).OrderBy(wait => wait.Races).ToList();
        Console.WriteLine($"  races until something new: half {waits[waits.Count / 2].Races}, nine of ten {waits[waits.Count * 9 / 10].Races}; longest {string.Join(", ", waits.TakeLast(5).Reverse().Select(wait => $"{wait.Races} ({wait.Where})"))}");
        Console.WriteLine($"  most presses in the garage between two races: {string.Join(", ", journeys.Select(journey => $"{journey.LongestShopping.Presses} before race {journey.LongestShopping.Race}"))}; lessons in popups: {Show(journey => journey.Lessons)}");
        var races = journeys.SelectMany(journey => journey.Races).ToList();
        Console.WriteLine($"  advice: {Count(races.Select(race => race.Advice))}");
        Console.WriteLine($"  lost most on: {Count(races.Where(race => !race.HasFinished).Select(race => race.Stage))}");

        string Show(Func<Journey, int> figure) => string.Join(' ', journeys.Select(figure).Order());
    }

    private static string Count(IEnumerable<string> names) =>
        string.Join(", ", names.CountBy(name => name).OrderByDescending(count => count.Value).Take(8).Select(count => $"{count.Key} {count.Value}"));
}
