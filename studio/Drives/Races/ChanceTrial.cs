namespace BobbleRally.Studio;

/// <summary>Random tracks of each set in turn, and how ordinary drivers fare on them.</summary>
internal static class ChanceTrial
{
    private const int k_drivers = 6, k_parts = 4, k_chunks = 6;

    public static void Print(int tracks)
    {
        string[] firstStages = [.. Drive.Stages.DistinctBy(stage => Drive.VehiclesOn(stage)[0])];
        for (int seed = 1; seed <= tracks; seed++) Print(seed, set: seed % firstStages.Length, firstStages[seed % firstStages.Length]);
    }

    private static void Print(int seed, int set, string stage)
    {
        string vehicle = Drive.VehiclesOn(stage)[0];
        int[] parts = [k_parts, k_parts, k_parts, k_parts];
        var power = new Power(vehicle, Race.HandlingOf(vehicle, parts));
        var track = new LevelData("") { LevelType = LevelType.Randomised,
            Random = new RandomData { Seed = seed, Set = set, MinChunks = k_chunks, MaxChunks = k_chunks } };
        string chunks = "";
        var runs = Enumerable.Range(1, k_drivers).AsParallel().AsOrdered().Select(day => Race.Run(stage, vehicle, parts, race =>
        {
            chunks = string.Join(", ", race.Level.Track.m_levelChunks.Select(chunk => chunk.Name));
            return Skill.Ordinary.Steer(race, power, day);
        }, track)).ToList();
        var finished = runs.FindAll(run => run.HasFinished);
        Console.WriteLine($"{seed,3}, set {set + 1}, {vehicle}: {finished.Count} of {k_drivers} finish{(finished.Count > 0 ? $" in {finished.Average(run => run.Time):F0} s, fuel down to {finished.Min(run => run.Fuel):P0}" : "")}. {chunks}");
        foreach (var end in runs.Except(finished).GroupBy(run => $"{run.End} at {run.Distance / 20 * 20}")) Console.WriteLine($"     {end.Count()} {end.Key}");
    }
}
