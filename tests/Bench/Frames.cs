/*
 * Times single frames of a still world and of a drive, and reports the median, the worst and the
 * garbage of each. The public Measure says how to fill each world; the private one builds it, runs
 * the warm-up and then measures.
 */
using System.Diagnostics;
using Engine;

namespace BobbleRally.Bench;

/// <summary>Measures the time for a frame of the game without drawing.</summary>
internal static class Frames
{
    /// <summary>
    /// Warm-up frames aren't timed, so compiling and first allocations don't spoil the worst time.
    /// </summary>
    private const int k_warmUp = 2000, k_frames = 10_000;

    public static IEnumerable<Row> Measure() =>
    [
        .. Measure("Still frame, 2,000 components, 1,000 drawn", world =>
        {
            for (int i = 0; i < 1000; i++) world.Create("Thing", thing =>
            {
                thing.Add<Turning>();
                thing.Add<ModelView>();
            });
        }),
        .. Measure("Frame of a drive with a second vehicle", world =>
        {
            GameScenes.AddTo(world);
            world.Scenes.Load(ProvingGround.Scene);
            world.Input.Feed(Key.Right, true);
        }),
    ];

    private static IEnumerable<Row> Measure(string what, Action<World> build)
    {
        using var world = new World(new WorldSetup { Log = (_, _) => { } });
        using var visit = world.Enter();
        build(world);
        for (int frame = 0; frame < k_warmUp; frame++) world.Frame();

        // Allocated before the memory is read, so that it doesn't count as garbage.
        var times = new double[k_frames];
        long memory = GC.GetAllocatedBytesForCurrentThread();
        for (int frame = 0; frame < k_frames; frame++)
        {
            long start = Stopwatch.GetTimestamp();
            world.Frame();
            times[frame] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        memory = GC.GetAllocatedBytesForCurrentThread() - memory;
        Array.Sort(times);
        // The times are sorted, so the middle one is the median and the last the worst. Garbage is
        // divided in whole numbers: under 10,000 bytes in all shows as 0.
        return
        [
            new($"{what}: median", $"{times[k_frames / 2]:F2} ms", "under 2 ms"),
            new($"{what}: worst of 10,000", $"{times[^1]:F2} ms", "under 10 ms"),
            new($"{what}: garbage", $"{memory / k_frames} bytes", "none"),
        ];
    }

    private sealed class Turning : Component
    {
        protected override void OnFrame() => Owner.LocalRotation = Pose.Turn(Time.Frame);
    }
}
