using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// Strangers who overlook every red sign. What they have to wait for, they see only when it is in the picture; then they brake as hard as they can,
/// until the way is free.
/// </summary>
internal static class Unwarned
{
    private const int k_drivers = 12, k_firstDay = 701;
    private const float k_enough = 0.8f;                            // of those who come there
    private const float k_quickest = 0.35f, k_slowest = 0.65f;      // seconds from seeing it to pressing the brake
    private const float k_soon = 4;                                 // seconds: for what is further away, nobody brakes
    private const float k_sight = 150, k_patience = 20, k_walk = 1, k_jog = 5;

    /// <returns>Where fewer than eight of ten arrive.</returns>
    public static int Print(List<Entry> entries)
    {
        Console.WriteLine($"Of {k_drivers} drivers who overlook the sign: arrived, and came there | metres before it when they saw it, and their speed");
        var drives = from entry in entries from day in Enumerable.Range(k_firstDay, k_drivers) select (entry, day);
        var visits = Entry.RunAll(drives, drive => Run(drive.entry, drive.day));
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
            Console.WriteLine($"{(isSeen ? ' ' : '!')} {entry.Stage,-9}{entry.Vehicle,-12}{place.Key.Name} at {place.Key.Place,-6}"
                + $"{arrived,3} of {place.Count(),-3}|{Median(place, visit => visit.Way),5:F0} m{Median(place, visit => visit.Speed),6:F1} m/s");
        }
        return late;
    }

    private static float Median(IEnumerable<Visit> visits, Func<Visit, float> read) => visits.Select(read).Order().ElementAt(visits.Count() / 2);

    /// <summary>What became of one of them at each place, up to the first where he was lost.</summary>
    public static List<Visit> Run(Entry entry, int day)
    {
        using var race = Race.Prepare(entry.Stage, entry.Vehicle, entry.Levels, quality: 0);
        using var visit = race.World.Enter();
        var driver = entry.Hire(race, Skill.Ordinary.AtFirstSight, day);
        driver.OverlookStops();
        var moods = new SeededRandom((ulong)day);
        var visits = new List<Visit>();
        foreach (var hindrance in Hindrance.FindAll(race.Level))
        {
            if (Meet(race, hindrance, driver, moods.Between(k_quickest, k_slowest)) is not { } meeting) break;
            visits.Add(meeting);
            if (!meeting.HasArrived) break;
        }
        return visits;
    }

    /// <summary>None if he is lost before he comes there.</summary>
    private static Visit? Meet(Race race, Hindrance hindrance, Driver driver, float reaction)
    {
        var truck = race.Truck;
        float furthest = truck.PlayerPosition, since = race.Level.RaceTime, wayWhenSeen = 0, speedWhenSeen = 0;
        float? seen = null;
        bool brakes = false;
        while (truck.PlayerPosition < hindrance.To && race.End == null && race.Level.RaceTime - since < k_patience)
        {
            float way = hindrance.From - truck.PlayerPosition, speed = truck.RigidBodyNear.Velocity.X;
            bool isAhead = way is > 0 and < k_sight && hindrance.IsInTheWay;
            if (seen == null && isAhead && hindrance.IsNoticed()) (seen, wayWhenSeen, speedWhenSeen) = (race.Level.RaceTime, way, speed);
            brakes |= race.Level.RaceTime > seen + reaction && way < k_soon * speed;
            if (isAhead && brakes && truck.AreWheelsGrounded) truck.Press(Wait(speed, hindrance.IsClearing));
            else driver.Drive();
            race.World.Frame();
            if (truck.PlayerPosition > furthest + 1) (furthest, since) = (truck.PlayerPosition, race.Level.RaceTime);
        }
        return seen == null && furthest < hindrance.From - 1 ? null
            : new Visit(hindrance.Name, (int)hindrance.From, truck.PlayerPosition >= hindrance.To && !truck.IsDead, wayWhenSeen, speedWhenSeen);
    }

    /// <summary>As long as nothing happens there, they roll nearer.</summary>
    private static Pedal Wait(float speed, bool isClearing) =>
        speed > (isClearing ? k_walk : k_jog) ? Pedal.Brake : isClearing || speed > k_walk ? Pedal.None : Pedal.Gas;

    /// <param name="Way">To it, when it was seen.</param>
    public sealed record Visit(string Name, int Place, bool HasArrived, float Way, float Speed);
}
