using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// Whether the whole vehicle, from its wheels to the mascot's ears, stays in the picture and clear of the display when a driver gives up on a climb: lets go
/// there, rolls back into the valley, stands, and backs away.
/// </summary>
internal static class Retreats
{
    private const float k_ahead = 18, k_steep = 3.5f;               // a climb rises so far over the first
    private const float k_between = 25, k_step = 1;                 // from one climb to the next
    private const float k_runUp = 14, k_first = 15, k_up = 9;       // units before the foot, from the start of the track, and up the climb
    private const float k_patience = 5, k_rolls = 4.5f, k_backs = 2;        // seconds
    private const float k_ears = 1.15f;                             // above the mascot's middle
    private const float k_bar = 0.09f;                              // of the picture's height

    /// <returns>Seconds in which something of a vehicle can't be seen.</returns>
    public static float Print(List<Entry> entries)
    {
        float all = 0;
        foreach (var (line, lost) in entries.AsParallel().AsOrdered().WithMergeOptions(ParallelMergeOptions.NotBuffered).Select(Measure))
        {
            Console.WriteLine(line);
            all += lost;
        }
        Console.WriteLine($"{all:F1} s in all");
        return all;
    }

    private static (string Line, float Lost) Measure(Entry entry)
    {
        using var race = Race.Prepare(entry.Stage, entry.Vehicle, entry.Levels, quality: 0);
        using var visit = race.World.Enter();
        float lost = 0, worst = 0, worstPlace = 0, low = 0, high = 0, pedal = 0;
        int climbs = 0;
        float end = race.Level.GetLevelDistance() - k_ahead;
        for (float foot = k_first + k_runUp; foot < end; foot += k_step)
        {
            if (race.Level.Line!.HeightAt(foot + k_ahead) - race.Level.Line.HeightAt(foot) < k_steep) continue;
            climbs++;
            foreach (bool stalls in (bool[])[false, true])
            {
                var seen = Try(race, foot, stalls);
                low += seen.Low;
                high += seen.High;
                pedal += seen.Pedal;
                lost += seen.Any;
                if (seen.Any > worst) (worst, worstPlace) = (seen.Any, foot);
            }
            foot += k_between;
        }
        string where = worst > 0 ? $"   worst at {worstPlace:F0}: {worst:F1} s" : "";
        return ($"{entry.Stage,-10}{entry.Vehicle,-12}{climbs,3} climbs{lost,7:F1} s: {low,6:F1} s below{high,6:F1} s above{pedal,6:F1} s on a pedal{where}", lost);
    }

    /// <summary>Seconds in which wheels or ears can't be seen, in a drive up the climb that begins here.</summary>
    /// <param name="stalls">It comes to rest on the climb, instead of being let go at full speed.</param>
    public static (float Low, float High, float Pedal, float Any) Try(Race race, float foot, bool stalls)
    {
        var truck = race.Truck;
        float start = stalls ? foot + k_up : foot - k_runUp;
        truck.ResetPosition(start, race.Level.Line!.HeightAt(start) + truck.m_spawnHeight, isReplay: false);
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
        for (float time = 0; time < k_patience && truck.PlayerPosition < foot + k_up && !truck.IsDead; time += World.FrameSeconds)
        {
            (truck.RightInput, truck.LeftInput) = (true, false);
            race.World.Frame();
        }
        float low = 0, high = 0, pedal = 0, any = 0;
        for (float time = 0; time < k_rolls + k_backs && !truck.IsDead; time += World.FrameSeconds)
        {
            (truck.RightInput, truck.LeftInput) = (false, time > k_rolls);
            race.World.Frame();
            if (truck.IsDead) break;
            var (lowest, highest) = Extent(truck);
            bool isLow = lowest > 1, isHigh = highest < k_bar, isOnPedal = Braking.DepthOf(truck) > 0;
            if (isLow) low += World.FrameSeconds;
            if (isHigh) high += World.FrameSeconds;
            if (isOnPedal) pedal += World.FrameSeconds;
            if (isLow || isHigh || isOnPedal) any += World.FrameSeconds;
        }
        return (low, high, pedal, any);
    }

    /// <summary>Of its lowest wheel and of the mascot's ears, in shares of the picture's height from above.</summary>
    internal static (float Lowest, float Highest) Extent(TruckController truck)
    {
        var camera = Camera.Main!;
        float height = World.Current.Screen.Size.Y, lowest = 0;
        foreach (var axle in truck.m_axles)
            foreach (var side in axle.m_sides)
                lowest = MathF.Max(lowest, camera.ToScreen(side.m_wheelCollider.Position - new Vector3(0, axle.m_wheelRadius, 0)).Y);
        float ears = camera.ToScreen((truck.PlaceOfMascot ?? truck.SeenBody.Position) + new Vector3(0, k_ears, 0)).Y;
        return (lowest / height, ears / height);
    }
}
