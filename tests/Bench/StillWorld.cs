/*
 * Times 10,000 frames of a world in which 1,000 objects turn and carry a ModelView, and returns
 * the median, the worst time and the bytes allocated per frame. Creating the objects and the
 * warm-up frames come before the first measurement, so their cost isn't part of any row.
 */
using System.Diagnostics;
using Engine;

namespace BobbleRally.Bench;

/// <summary>What a frame costs in which little happens: 2,000 components, half of them drawn.</summary>
internal static class StillWorld
{
    private const int k_things = 1000, k_warmUp = 2000, k_frames = 10_000;

    public static IEnumerable<Row> Measure()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        for (int i = 0; i < k_things; i++) world.Create("Thing", thing =>
        {
            thing.Add<Turning>();
            thing.Add<ModelView>();
        });
        for (int frame = 0; frame < k_warmUp; frame++) world.Frame();

        var times = new double[k_frames];
        // Counts this thread's allocations only, and starts once the array of times exists. The
        // division into whole bytes per frame shows a total below 10,000 as 0.
        long memory = GC.GetAllocatedBytesForCurrentThread();
        for (int frame = 0; frame < k_frames; frame++)
        {
            long start = Stopwatch.GetTimestamp();
            world.Frame();
            times[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        memory = GC.GetAllocatedBytesForCurrentThread() - memory;
        Array.Sort(times);
        const string Frame = "Frame of 2,000 components, 1,000 of them drawn";
        return
        [
            new($"{Frame}: median", $"{times[k_frames / 2]:F2} ms", "under 2 ms"),
            new($"{Frame}: worst of 10,000", $"{times[^1]:F2} ms", "under 10 ms"),
            new($"{Frame}: garbage", $"{memory / k_frames} bytes", "none"),
        ];
    }

    private sealed class Turning : Component
    {
        protected override void OnFrame() => Owner.LocalRotation = Pose.Turn(Time.Frame);
    }
}
