using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>What a good driver sees of the road, and how large the vehicle is in the picture.</summary>
internal static class Sight
{
    private const int k_parts = 4, k_from = 3, k_until = 25;         // seconds of the race
    private const float k_slow = 4, k_furthest = 90, k_step = 0.25f;
    private const float k_roadside = 0.5f, k_length = 3.3f;         // what is looked for above the road, and what measures the size

    /// <summary>On the sixth stage of its set, where players come with better parts than at first.</summary>
    public static void Print(string vehicle)
    {
        string stage = Drive.Stages.Where(stage => Drive.VehiclesOn(stage).Contains(vehicle)).ElementAt(5);
        int[] parts = [k_parts, k_parts, k_parts, k_parts];
        var power = new Power(vehicle, Race.HandlingOf(vehicle, parts));
        using var race = Race.Prepare(stage, vehicle, parts, quality: 0);
        using var visit = race.World.Enter();
        var drive = Skill.Excellent.Steer(race, power, day: 1);
        var ahead = new List<float>();
        var sizes = new List<float>();
        var speeds = new List<float>();
        while (!race.Truck.IsDead && !race.Level.PlayerHasFinished && race.Level.RaceTime < k_until)
        {
            drive();
            race.World.Frame();
            float speed = race.Truck.RigidBodyNear.Velocity.X;
            if (speed < k_slow || race.Level.RaceTime < k_from) continue;
            speeds.Add(speed);
            ahead.Add(RoadAhead(race) / speed);
            sizes.Add(SizeOf(race.Truck));
        }
        Console.WriteLine($"{vehicle,-12}{stage,-9}{At(speeds, 0.5f),5:F1} m/s{At(ahead, 0.5f),8:F2} s{At(ahead, 0.1f),8:F2} s{At(sizes, 0.5f),9:P1}{At(sizes, 0.1f),9:P1}");
    }

    private static float At(List<float> all, float share) => all.Order().ElementAtOrDefault((int)(all.Count * share));

    /// <summary>From the vehicle to where the road leaves the picture.</summary>
    private static float RoadAhead(Race race)
    {
        float start = race.Truck.PlayerPosition, end = start + 2;
        while (end < start + k_furthest && IsSeen(new Vector3(end, race.Level.Line!.HeightAt(end) + k_roadside, -Course.k_lane))) end += k_step;
        return end - start;
    }

    private static bool IsSeen(Vector3 point)
    {
        var seen = Camera.Main!.ToScreen(point);
        var size = World.Current.Screen.Size;
        return seen.Z > 0 && seen.X < size.X && seen.Y > 0 && seen.Y < size.Y;
    }

    private static float SizeOf(TruckController truck)
    {
        var middle = new Vector3(truck.RigidBodyNear.Position, -Course.k_lane);
        var half = new Vector3(k_length / 2, 0, 0);
        return (Camera.Main!.ToScreen(middle + half).X - Camera.Main.ToScreen(middle - half).X) / World.Current.Screen.Size.X;
    }
}
