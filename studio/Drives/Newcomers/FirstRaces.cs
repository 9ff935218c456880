/*
 * Measures how hard the first five stages are by letting twenty simulated newcomers play the whole
 * game, each in a world of its own. Print collects their diaries and races, reports flips, lessons
 * and stunt points, and returns how many stages IsFair rejects. Play starts each game through
 * Open, which Evenings uses as well, and stops it once the fifth stage is finished or the newcomer
 * is done.
 */
using Engine;

namespace BobbleRally.Studio;

/// <summary>The first races of people who have never seen the game.</summary>
internal static class FirstRaces
{
    private const int k_races = 6, k_players = 20, k_threads = 3;
    private const int k_stages = 5, k_tries = 2, k_mostPlayers = 16, k_mostRaces = 20;

    /// <param name="first">The number of the first player. Others are other people.</param>
    public static int Print(int first)
    {
        // The order is kept although three games run at once, so that players[i] is the one with
        // the number first + i.
        var players = Enumerable.Range(first, k_players).AsParallel().AsOrdered().WithDegreeOfParallelism(k_threads).Select(seed => Play(seed)).ToList();
        for (int i = 0; i < players.Count; i++) Console.WriteLine($"{first + i}:\n  {string.Join("\n  ", players[i].Diary)}");
        for (int race = 1; race <= k_races; race++)
            Console.WriteLine($"{players.Count(player => player.Flips.Exists(flip => flip <= race))} of {k_players} have flipped by race {race}.");
        // The sixth race, or the latest one of a player who drove fewer. Its lessons and points
        // are running totals, so this one race is enough for the two lines below. A player without
        // a race would make Last throw.
        var last = players.ConvertAll(player => player.Races.Take(k_races).Last());
        Console.WriteLine($"Lessons in {k_races} races: {string.Join(' ', last.Select(race => race.Lessons))}");
        Console.WriteLine($"Points in the first stunt chest: {string.Join(' ', last.Select(race => $"{race.StuntPoints:F0}"))}");
        foreach (string stage in (ReadOnlySpan<string>)["Forest1", "Forest2"])
            Console.WriteLine($"{stage}, only gas, in 10 s: " + string.Join(", ", Enumerable.Range(1, 3).Select(
                engine => $"engine {engine} {WayInTenSeconds(stage, engine):F1} m")));
        return Drive.Stages[..k_stages].Count(stage => !IsFair(stage, players));
    }

    /// <summary>Whether most need no more than two tries. The tries are "-" for a player who never finished the stage.</summary>
    private static bool IsFair(string stage, List<Newcomer> players)
    {
        // A stage is fair when at least 16 of the 20 players finish it by their second try. Zero
        // means never finished, so it has to be kept out of the quick ones.
        var tries = players.ConvertAll(player => TriesOn(stage, player));
        int quick = tries.Count(number => number is > 0 and <= k_tries);
        bool isFair = quick >= k_mostPlayers;
        Console.WriteLine($"{stage}: {quick} of {k_players} finish within {k_tries} tries{(isFair ? "" : "  TOO HARD")}"
            + $"   {string.Join(' ', tries.Select(number => number == 0 ? "-" : $"{number}"))}");
        var ends = players.SelectMany(player => player.Races).Where(race => race.Stage == stage && !race.HasFinished).CountBy(race => race.End);
        foreach (var (end, number) in ends.OrderByDescending(end => end.Value)) Console.WriteLine($"  {number,3} {end}");
        return isFair;
    }

    /// <summary>Until the stage was finished; 0 if it never was.</summary>
    private static int TriesOn(string stage, Newcomer player) =>
        player.Races.FindAll(race => race.Stage == stage).FindIndex(race => race.HasFinished) + 1;

    /// <summary>
    /// The callback overwrites the way in each frame up to ten seconds of race time and leaves it
    /// alone afterwards, so what remains is the last position within the limit, however long the
    /// race goes on. Only the first of the four parts varies.
    /// </summary>
    private static float WayInTenSeconds(string stage, int engine)
    {
        const float Seconds = 10;
        float way = 0;
        Race.Run(stage, Truck.k_defaultTruckType, [engine, 1, 1, 1], race => () =>
        {
            race.Truck.RightInput = true;
            if (race.Level.RaceTime <= Seconds) way = race.Truck.PlayerPosition;
        });
        return way;
    }

    private static Newcomer Play(int seed)
    {
        using var world = Open(seed, quality: 0);
        using var visit = world.Enter();
        var newcomer = Newcomer.Invite(world, seed, k_mostRaces);
        string last = Drive.Stages[k_stages - 1];
        while (!newcomer.IsDone && TriesOn(last, newcomer) == 0) world.Frame();
        return newcomer;
    }

    /// <summary>The whole game, up to its first screen.</summary>
    internal static World Open(int seed, int quality, TimeProvider? clock = null, PromptService? service = null)
    {
        // The caller owns the world and disposes of it. The visit below ends when this method
        // returns, so the caller has to enter the world again before running frames, as Play does.
        var world = new World(Drive.Setup with { Seed = (ulong)seed, Quality = quality, Clock = clock ?? TimeProvider.System });
        using var visit = world.Enter();
        service?.Join(world);
        GameScenes.AddTo(world);
        world.Scenes.Load(GameScenes.Main);
        world.Frame();
        world.Find<GameRoot>()!.LetPlayerIn();
        while (!GameRoot.HasLetPlayerIn(world)) world.Frame();
        return world;
    }
}
