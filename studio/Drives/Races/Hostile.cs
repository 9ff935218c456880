using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// Drives that no track was made for, anywhere and in any vehicle. Each must go on or end by itself. Who has stood still for ten seconds although he tried is
/// stuck; who only waited is so if neither the gas nor the brake leads away or ends the run; and who moves to and fro in one place is trapped if a good
/// driver doesn't get out, either.
/// </summary>
internal static class Hostile
{
    private const string k_trapped = "trapped";
    private const int k_mostSupercharged = 12;
    private const float k_longest = 90, k_patience = 10, k_tried = 9, k_prison = 20;       // seconds
    private const float k_step = 1, k_room = 6;         // metres

    /// <summary>The number of runs that hang.</summary>
    /// <param name="first">The same number is the same drive.</param>
    public static int Print(int count, int first)
    {
        string[] stages = Drive.Stages;
        var vehicles = stages.ToDictionary(stage => stage, Drive.VehiclesOn);
        var drives = Entry.RunAll(Enumerable.Range(first, count), number => Run(number, stages, vehicles));
        var ends = new List<string>();
        foreach (var (end, story) in drives)
        {
            ends.Add(end);
            if (IsHang(end) || count == 1) Console.WriteLine(story);
        }
        Console.WriteLine(string.Join(", ", ends.CountBy(end => end).OrderByDescending(end => end.Value).Select(end => $"{end.Value} {end.Key}")));
        return ends.Count(IsHang);
    }

    private static bool IsHang(string end) => end is Outcome.k_stuck or k_trapped;

    private static (string End, string Story) Run(int number, string[] stages, Dictionary<string, string[]> vehicles)
    {
        var moods = new SeededRandom((ulong)number);
        string stage = moods.Pick(stages), vehicle = moods.Pick(vehicles[stage]);
        int most = moods.Share() < 0.2f ? k_mostSupercharged : Parts.k_most;
        int[] parts = [.. Enumerable.Range(0, 4).Select(_ => moods.Between(1, most + 1))];
        var power = new Power(vehicle, Race.HandlingOf(vehicle, parts));
        using var race = Race.Prepare(stage, vehicle, parts, quality: 0);
        using var visit = race.World.Enter();
        var driver = new Mischief(race, power, moods);
        string end = Watch(race, driver, power);
        var body = race.Truck.RigidBodyNear;
        return (end, $"{number,6} {stage,-10}{vehicle,-12}{Parts.Write(parts),-10}{driver.Name,-32}{end,-9}"
            + $"{race.Level.RaceTime,5:F0} s, {Describe(race, body)}");
    }

    private static string Describe(Race race, Body body)
    {
        string touches = (race.Truck.StandsBehind ? ", rear" : "")
            + (race.Truck.StandsInFront ? ", front" : "") + (race.Truck.AreShellsGrounded ? ", body" : "");
        return $"at {body.Position.X:F0} in {Race.PieceAt(race.Level, body.Position.X)}, "
            + $"{body.Position.Y - race.Level.Line!.HeightAt(body.Position.X):F1} m above, "
            + $"nose {MathF.IEEERemainder(body.Angle, 360):F0}°{touches}";
    }

    private static string Watch(Race race, Mischief driver, Power power)
    {
        var (middle, since) = (race.Truck.RigidBodyNear.Position, 0f);
        while (race.Level.RaceTime < k_longest)
        {
            if (IsStuck(race, driver)) return Outcome.k_stuck;
            if (race.End is { } end) return end;
            if (Vector2.Distance(race.Truck.RigidBodyNear.Position, middle) > k_room)
                (middle, since) = (race.Truck.RigidBodyNear.Position, race.Level.RaceTime);
            if (race.Level.RaceTime - since < k_prison) continue;
            if (!GetsAway(race, new Driver(race.Level, race.Truck, power).Drive, k_room, k_prison)) return k_trapped;
            since = race.Level.RaceTime;
        }
        return "drives on";
    }

    private static bool IsStuck(Race race, Mischief driver)
    {
        float tried = 0;
        bool getsAway = GetsAway(race, () =>
        {
            driver.Drive();
            if (race.Truck.FindPressed() != Pedal.None && !race.Truck.IsWaiting) tried += World.FrameSeconds;
        }, k_step, k_patience);
        return !getsAway && (tried > k_tried || !GetsAway(race, () => race.Truck.Press(Pedal.Gas), k_step, k_patience)
            && !GetsAway(race, () => race.Truck.Press(Pedal.Brake), k_step, k_patience));
    }

    /// <summary>Or its run ends.</summary>
    private static bool GetsAway(Race race, Action drive, float way, float patience)
    {
        var place = race.Truck.RigidBodyNear.Position;
        for (float seconds = 0; seconds < patience; seconds += World.FrameSeconds)
        {
            drive();
            race.World.Frame();
            if (race.End != null || Vector2.Distance(race.Truck.RigidBodyNear.Position, place) > way) return true;
        }
        return false;
    }
}
