using System.Collections.Concurrent;

namespace BobbleRally.Studio;

/// <summary>A vehicle on a stage, with the parts that players have when they come there.</summary>
internal sealed class Entry
{
    private const int k_apart = 5;      // frames

    private readonly Lazy<Power> m_power;

    public Entry(string stage, string vehicle)
    {
        Stage = stage;
        Vehicle = vehicle;
        Level = Drive.PartsOn(stage);
        m_power = new(() => new Power(vehicle, Studio.Race.HandlingOf(vehicle, Levels)));
    }

    public string Stage { get; }
    public string Vehicle { get; }

    /// <summary>All parts have this level.</summary>
    public int Level { get; }
    public int[] Levels => Parts.All(Level);

    /// <param name="names">Stages and vehicles. No stage: all of them. No vehicle: the one in which players come to a stage.</param>
    public static List<Entry> Find(string[] names)
    {
        string[] stages = [.. Drive.Stages.Intersect(names)], vehicles = [.. names.Except(stages)];
        return
        [
            .. from stage in stages is [] ? Drive.Stages : stages
               let here = Drive.VehiclesOn(stage)
               from vehicle in vehicles is [] ? here.Take(1) : here.Intersect(vehicles)
               select new Entry(stage, vehicle),
        ];
    }

    /// <summary>What became of all drivers of each kind. Each entry comes as soon as it is ready, in order.</summary>
    /// <param name="kinds">None stands for drivers who only hold the gas.</param>
    /// <param name="firstDay">Those of other days are other drivers.</param>
    public static IEnumerable<(Entry Entry, List<Outcome>[] Runs)> RaceAll(List<Entry> entries, Skill?[] kinds, int drivers, int firstDay = 1)
    {
        var races = from entry in entries from skill in kinds from day in Enumerable.Range(firstDay, drivers) select (entry, skill, day);
        return entries.Zip(RunAll(races, race => race.entry.Race(race.skill, race.day)).Chunk(drivers).Select(kind => kind.ToList()).Chunk(kinds.Length));
    }

    /// <summary>Several at once. Each result comes as soon as it and all before it are ready.</summary>
    public static IEnumerable<TResult> RunAll<T, TResult>(IEnumerable<T> races, Func<T, TResult> run) =>
        Partitioner.Create(races, EnumerablePartitionerOptions.NoBuffering).AsParallel().AsOrdered()
            .WithMergeOptions(ParallelMergeOptions.NotBuffered).Select(run);

    /// <param name="skill">None: the driver only holds the gas, each day a moment later.</param>
    public Outcome Race(Skill? skill, int day) =>
        skill?.Race(Stage, Vehicle, Levels, m_power.Value, day) ?? Skill.HoldGasAfter(Stage, Vehicle, Levels, wait: (day - 1) * k_apart);

    /// <summary>As in <see cref="Skill.Visit"/>.</summary>
    public List<Outcome> Visit(Skill skill, int day, int most) => [.. skill.Visit(Stage, Vehicle, Levels, m_power.Value, day, most)];

    /// <summary>Has begun; the caller drives it in the world's frames.</summary>
    public Race Prepare(int quality = 0) => Studio.Race.Prepare(Stage, Vehicle, Levels, quality);

    public Action Steer(Race race, Skill skill, int day) => skill.Steer(race, m_power.Value, day);

    /// <summary>In a race that the caller runs.</summary>
    public Driver Hire(Race race, Skill skill, int day) =>
        new(race.Level, race.Truck, m_power.Value, skill.Level, skill.NerveOn(day), (ulong)day, skill.Habit, skill.Known);
}
