namespace BobbleRally.Studio;

/// <summary>Players of each skill who go where the game leads them.</summary>
internal static class Journeys
{
    private const string k_folder = "artifacts/careers";
    private const int k_threads = 4;

    /// <param name="players">Their numbers, such as "11-14". "4" stands for the first four of each skill.</param>
    /// <param name="races">Of each player.</param>
    /// <param name="skills">Their names.</param>
    /// <param name="refusals">How often each says no to a vehicle that is offered.</param>
    public static void Print(string players, int races, string[] skills, bool areCurious, int refusals)
    {
        int[] ends = Array.ConvertAll(players.Split('-'), int.Parse);
        int first = ends.Length > 1 ? ends[0] : 1;
        if (skills is []) skills = [.. Skill.All.Select(skill => skill.Name)];
        Directory.CreateDirectory(k_folder);
        var journeys = (from seed in Enumerable.Range(first, ends[^1] - first + 1) from skill in skills select (skill: Skill.Find(skill)!, seed)).AsParallel()
            .WithDegreeOfParallelism(k_threads).WithExecutionMode(ParallelExecutionMode.ForceParallelism)
            .Select(player => (player.skill, player.seed, Journey: Travel(player.skill, player.seed, races, areCurious, refusals)))
            .OrderBy(player => player.skill.Level).ThenBy(player => player.seed).ToList();
        Console.WriteLine(JourneyTable.k_head);
        foreach (var all in journeys.GroupBy(player => player.skill.Name, player => player.Journey)) JourneyTable.Print(all.Key, [.. all]);
        foreach (var all in journeys.GroupBy(player => player.skill.Name, player => player.Journey)) PrintDetails(all.Key, [.. all]);
        Tuning.Print([.. journeys.Select(player => player.Journey)]);
    }

    /// <summary>It takes minutes, so each player's end is told at once.</summary>
    private static Journey Travel(Skill skill, int seed, int races, bool isCurious, int refusals)
    {
        var journey = Traveller.Travel(skill, seed, races, isCurious, refusals);
        File.WriteAllLines($"{k_folder}/{skill.Name}-{seed}.txt", journey.Diary);
        Console.Error.WriteLine(
            $"{skill.Name} {seed}: {string.Join(", ", journey.Milestones.Select(reached => $"{reached.Key} {reached.Value}"))}; "
            + $"not bought: {string.Join(", ", journey.Unbought)}");
        return journey;
    }

    private static void PrintDetails(string skill, List<Journey> journeys)
    {
        Console.WriteLine($"\n{skill}");
        foreach (var milestone in journeys.SelectMany(journey => journey.Milestones).GroupBy(reached => reached.Key, reached => reached.Value)
            .OrderBy(reached => reached.Average()))
            Console.WriteLine($"  {milestone.Key,-12}{milestone.Count(),3} of {journeys.Count} after race "
                + $"{string.Join(' ', milestone.Order().Select(race => $"{race,3}"))}");
        foreach (var journey in journeys.Where(journey => journey.StuckAt != ""))
            Console.WriteLine($"  STUCK after race {journey.Races.Count}: {journey.StuckAt}");
        Print("most presses in the garage between two races", journey => $"{journey.LongestShopping.Presses} before {journey.LongestShopping.Race}");
        Print("lessons in popups", journey => $"{journey.Lessons}");
        Print("most offers of one vehicle", journey => $"{journey.Offers.Values.DefaultIfEmpty().Max()}");
        Print("most races in a row where all had been won, while there was more elsewhere",
            journey => $"{Journey.Longest(journey.Races, race => race.IsForNothing)}");
        var races = journeys.SelectMany(journey => journey.Races).ToList();
        Console.WriteLine($"  advice: {Count(races.Select(race => race.Advice))}");
        Console.WriteLine($"  lost most on: {Count(races.Where(race => !race.HasFinished).Select(race => race.Stage))}");

        void Print(string title, Func<Journey, string> figure) => Console.WriteLine($"  {title}: {string.Join(", ", journeys.Select(figure))}");
    }

    private static string Count(IEnumerable<string> names) =>
        string.Join(", ", names.CountBy(name => name).OrderByDescending(count => count.Value).Take(8).Select(count => $"{count.Key} {count.Value}"));
}
