using Engine;

namespace BobbleRally.Studio;

/// <summary>Newcomers who play on through the first worlds, and where they lose again and again.</summary>
internal static class Evenings
{
    private const int k_players = 12, k_threads = 3;

    /// <summary>Who loses more often in a row on one stage believes that there is no way.</summary>
    private const int k_mostLosses = 2;

    private const string k_folder = "artifacts/evenings";

    /// <param name="first">The number of the first player.</param>
    /// <param name="races">Of each player.</param>
    /// <returns>How often somebody came to a wall.</returns>
    public static int Print(int first, int races)
    {
        Directory.CreateDirectory(k_folder);
        var players = Enumerable.Range(first, k_players).AsParallel().AsOrdered().WithDegreeOfParallelism(k_threads)
            .Select(seed => (Seed: seed, Player: Play(seed, races))).ToList();
        var walls = players.SelectMany(player => FindWalls(player.Player).Select(wall => (player.Seed, Races: wall))).ToList();
        foreach (var stage in walls.GroupBy(wall => wall.Races[0].Stage).OrderBy(stage => Array.IndexOf(Drive.Stages, stage.Key)))
        {
            int visitors = players.Count(player => player.Player.Races.Exists(race => race.Stage == stage.Key));
            Console.WriteLine($"{stage.Key}: {stage.Count()} of {visitors} lose again and again");
            foreach (var (seed, lost) in stage) Console.WriteLine($"  {seed}: {string.Join(", ", lost.Select(race => race.End))}");
        }
        int losses = players.Sum(player => player.Player.Races.Count(race => !race.HasFinished));
        Console.WriteLine($"{walls.Count} walls for {k_players} players in {races} races; {losses} races lost");
        return walls.Count;
    }

    /// <summary>Time passes as for a real player, so that gifts and chests come.</summary>
    private static Newcomer Play(int seed, int races)
    {
        var calendar = new Traveller.Calendar();
        using var world = FirstRaces.Open(seed, quality: 0, calendar, new PromptService(calendar));
        using var visit = world.Enter();
        var newcomer = Newcomer.Invite(world, "keys", seed, races);
        while (!newcomer.IsDone)
        {
            world.Frame();
            calendar.Now += TimeSpan.FromSeconds(World.FrameSeconds);
        }
        File.WriteAllLines($"{k_folder}/{seed}.txt", newcomer.Diary);
        return newcomer;
    }

    /// <summary>Races on one stage that were lost in a row. There may have been others on other stages in between.</summary>
    private static IEnumerable<List<FirstRace>> FindWalls(Newcomer player)
    {
        foreach (var stage in player.Races.GroupBy(race => race.Stage))
        {
            List<FirstRace> lost = [];
            foreach (var race in stage.Append(null))
            {
                if (race is { HasFinished: false }) lost.Add(race);
                else
                {
                    if (lost.Count > k_mostLosses) yield return lost;
                    lost = [];
                }
            }
        }
    }
}
