using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// What a good driver sees of the road, and how long before the end of a jump the place to land; how large the vehicle is in the picture, and how much of
/// the picture is the wall under the road.
/// </summary>
internal static class Sight
{
    private const int k_parts = 4, k_from = 3, k_until = 120;        // seconds of the race
    private const float k_slow = 4, k_furthest = 90, k_step = 0.25f;
    private const float k_roadside = 0.5f, k_length = 3.3f, k_width = 2.2f;         // what is looked for above the road, and what measures the size
    private const float k_jump = 1.5f;                              // seconds; from a shorter one, the place to land is never far
    private const float k_ears = 1.15f;                             // above the mascot's middle
    private const float k_nearEdge = -6.4f, k_behind = 25;          // of the road, and how far the wall is followed

    public static void Print(string[] vehicles)
    {
        Console.WriteLine("vehicle     stage       speed      sees   worst tenth   size   smallest tenth"
            + "   wall   worst tenth   landing seen   latest   wheels cut off");
        Array.ForEach(vehicles, Print);
    }

    /// <summary>Where the lowest wheel and the mascot's ears are, in shares of the picture's height from above.</summary>
    public static (float Lowest, float Highest) ExtentOf(TruckController truck)
    {
        var camera = Camera.Main!;
        float height = World.Current.Screen.Size.Y;
        float lowest = truck.m_axles.SelectMany(axle => axle.m_sides, (axle, side) => side.m_wheelCollider.Position - new Vector3(0, axle.m_wheelRadius, 0))
            .Max(foot => camera.ToScreen(foot).Y);
        float ears = camera.ToScreen((truck.PlaceOfMascot ?? truck.SeenBody.Position) + new Vector3(0, k_ears, 0)).Y;
        return (lowest / height, ears / height);
    }

    /// <summary>On the sixth stage of its set, where players come with better parts than at first.</summary>
    private static void Print(string vehicle)
    {
        string stage = Drive.Stages.Where(stage => Drive.VehiclesOn(stage).Contains(vehicle)).ElementAt(5);
        var power = new Power(vehicle, Race.HandlingOf(vehicle, Parts.All(k_parts)));
        using var race = Race.Prepare(stage, vehicle, Parts.All(k_parts), quality: 0);
        using var visit = race.World.Enter();
        var drive = Skill.Excellent.Steer(race, power, day: 1);
        var ahead = new List<float>();
        var sizes = new List<float>();
        var speeds = new List<float>();
        var walls = new List<float>();
        var landings = new List<float>();
        var feet = new List<float>();
        float jumped = 0, landingSeen = 0;      // seconds in this jump, and since the place to land has been in the picture
        while (!race.Truck.IsDead && !race.Level.PlayerHasFinished && race.Level.RaceTime < k_until)
        {
            drive();
            race.World.Frame();
            if (!race.Truck.AreWheelsGrounded)
            {
                jumped += World.FrameSeconds;
                landingSeen = IsSeen(race, Jump.PlaceOfLanding(race.Truck, race.Level.Line!)) ? landingSeen + World.FrameSeconds : 0;
            }
            else
            {
                if (jumped > k_jump) landings.Add(landingSeen);
                jumped = landingSeen = 0;
            }
            float speed = race.Truck.RigidBodyNear.Velocity.X;
            if (speed < k_slow || race.Level.RaceTime < k_from) continue;
            speeds.Add(speed);
            ahead.Add(RoadAhead(race) / speed);
            sizes.Add(SizeOf(race.Truck));
            walls.Add(WallOf(race));
            feet.Add(ExtentOf(race.Truck).Lowest);
        }
        Console.WriteLine($"{vehicle,-12}{stage,-9}{At(speeds, 0.5f),5:F1} m/s{At(ahead, 0.5f),8:F2} s{At(ahead, 0.1f),8:F2} s"
            + $"{At(sizes, 0.5f),9:P1}{At(sizes, 0.1f),9:P1}{At(walls, 0.5f),13:P0}{At(walls, 0.9f),9:P0}"
            + (landings is [] ? "   no long jump" : $"{At(landings, 0.5f),12:F2} s{At(landings, 0),8:F2} s")
            + $"{feet.Count(foot => foot > 1) / (float)feet.Count,9:P1}");
    }

    private static float At(List<float> all, float share) => all.Order().ElementAtOrDefault((int)(all.Count * share));

    /// <summary>From the vehicle to where the road leaves the picture. Below a high jump, it begins only further ahead.</summary>
    private static float RoadAhead(Race race)
    {
        float start = race.Truck.PlayerPosition, first = start + 2;
        while (first < start + k_furthest && !IsSeen(race, first)) first += k_step;
        float end = first;
        while (end < start + k_furthest && IsSeen(race, end)) end += k_step;
        return end > first ? end - start : 0;
    }

    private static bool IsSeen(Race race, float x) => IsSeen(new Vector3(x, race.Level.Line!.HeightAt(x) + k_roadside, -Course.k_lane));

    private static bool IsSeen(Vector3 point)
    {
        var seen = Camera.Main!.ToScreen(point);
        var size = World.Current.Screen.Size;
        return seen.Z > 0 && seen.X < size.X && seen.Y > 0 && seen.Y < size.Y;
    }

    /// <summary>How much of the picture lies below the road's near edge.</summary>
    private static float WallOf(Race race)
    {
        var size = World.Current.Screen.Size;
        float start = race.Truck.PlayerPosition - k_behind, sum = 0;
        Vector3? before = null;
        for (float x = start; x < start + k_behind + k_furthest; x += k_step)
        {
            var seen = Camera.Main!.ToScreen(new Vector3(x, race.Level.Line!.HeightAt(x), k_nearEdge));
            if (seen.Z <= 0) continue;
            if (before is { } last)
                sum += (Math.Clamp(seen.X, 0, size.X) - Math.Clamp(last.X, 0, size.X)) * (size.Y - Math.Clamp((seen.Y + last.Y) / 2, 0, size.Y));
            before = seen;
        }
        return sum / (size.X * size.Y);
    }

    private static float SizeOf(TruckController truck)
    {
        var middle = new Vector3(truck.RigidBodyNear.Position, -Course.k_lane);
        float left = float.MaxValue, right = float.MinValue;
        foreach (float along in (ReadOnlySpan<float>)[-k_length / 2, k_length / 2])
            foreach (float deep in (ReadOnlySpan<float>)[-k_width / 2, k_width / 2])
            {
                float x = Camera.Main!.ToScreen(middle + new Vector3(along, 0, deep)).X;
                left = MathF.Min(left, x);
                right = MathF.Max(right, x);
            }
        return (right - left) / World.Current.Screen.Size.X;
    }
}
