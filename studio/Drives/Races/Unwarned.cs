using System.Collections.Concurrent;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// Strangers who overlook every red sign. What they have to wait for, they see only when it is in the picture; then they brake as hard as they can, until the
/// way is free.
/// </summary>
internal static class Unwarned
{
    private const int k_drivers = 12, k_firstDay = 701, k_threads = 3;
    private const float k_enough = 0.8f;                            // of those who come there
    private const float k_quickest = 0.35f, k_slowest = 0.65f;      // seconds from seeing it to pressing the brake
    private const float k_sight = 150, k_patience = 20, k_walk = 1;

    /// <returns>Where fewer than eight of ten arrive.</returns>
    public static int Print(List<Entry> entries)
    {
        Console.WriteLine($"Of {k_drivers} drivers who overlook the sign: arrived, and came there | metres before it when they saw it, and their speed");
        var drives = from entry in entries from day in Enumerable.Range(k_firstDay, k_drivers) select (entry, day);
        var visits = Partitioner.Create(drives, EnumerablePartitionerOptions.NoBuffering).AsParallel().AsOrdered().WithDegreeOfParallelism(k_threads)
            .WithMergeOptions(ParallelMergeOptions.NotBuffered).Select(drive => Run(drive.entry, drive.day));
        return entries.Zip(visits.Chunk(k_drivers)).Sum(pair => Print(pair.First, [.. pair.Second.SelectMany(visit => visit)]));
    }

    private static int Print(Entry entry, List<Visit> visits)
    {
        int late = 0;
        foreach (var place in visits.GroupBy(visit => (visit.Name, visit.Place)).OrderBy(place => place.Key.Place))
        {
            int arrived = place.Count(visit => visit.HasArrived);
            bool isSeen = arrived >= k_enough * place.Count();
            if (!isSeen) late++;
            Console.WriteLine($"{(isSeen ? ' ' : '!')} {entry.Stage,-9}{entry.Vehicle,-12}{place.Key.Name} at {place.Key.Place,-6}{arrived,3} of {place.Count(),-3}|"
                + $"{Median(place, visit => visit.Way),5:F0} m{Median(place, visit => visit.Speed),6:F1} m/s");
        }
        return late;
    }

    private static float Median(IEnumerable<Visit> visits, Func<Visit, float> read) => visits.Select(read).Order().ElementAt(visits.Count() / 2);

    private static List<Visit> Run(Entry entry, int day)
    {
        using var race = Race.Prepare(entry.Stage, entry.Vehicle, entry.Levels, quality: 0);
        using var visit = race.World.Enter();
        var hindrances = Hindrance.FindAll(race.Level);
        var truck = race.Truck;
        var driver = entry.Hire(race, Skill.Ordinary, day, known: 0);
        driver.OverlookStops();
        var moods = new SeededRandom((ulong)day);
        var visits = new List<Visit>();
        float furthest = truck.PlayerPosition, since = 0;
        foreach (var hindrance in hindrances)
        {
            float reaction = moods.Between(k_quickest, k_slowest), way = 0, speed = 0;
            float? seen = null;
            while (truck.PlayerPosition < hindrance.To && race.End == null && race.Level.RaceTime - since < k_patience)
            {
                bool isInTheWay = hindrance.IsInTheWay, isNear = hindrance.From - truck.PlayerPosition is > 0 and < k_sight;
                if (seen == null && isNear && isInTheWay && hindrance.IsNoticed())
                    (seen, way, speed) = (race.Level.RaceTime, hindrance.From - truck.PlayerPosition, truck.RigidBodyNear.Velocity.X);
                if (isNear && isInTheWay && race.Level.RaceTime > seen + reaction && truck.AreWheelsGrounded)
                    truck.Press(truck.RigidBodyNear.Velocity.X > k_walk ? Pedal.Brake : Pedal.None);
                else driver.Drive();
                race.World.Frame();
                if (truck.PlayerPosition > furthest + 1) (furthest, since) = (truck.PlayerPosition, race.Level.RaceTime);
            }
            bool hasArrived = truck.PlayerPosition >= hindrance.To && !truck.IsDead;
            if (furthest > hindrance.From - k_walk || seen != null) visits.Add(new Visit(hindrance.Name, (int)hindrance.From, hasArrived, way, speed));
            if (!hasArrived) break;
        }
        return visits;
    }

    /// <param name="Way">To it, when it was seen.</param>
    private sealed record Visit(string Name, int Place, bool HasArrived, float Way, float Speed);
}
