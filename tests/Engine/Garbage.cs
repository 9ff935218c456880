namespace Engine.Tests;

internal static class Garbage
{
    /// <summary>
    /// Measures how many bytes of garbage the work creates. Garbage collections in other tests can make the result too high, so the lowest of
    /// several results is the right one.
    /// </summary>
    public static long Of(Action work)
    {
        const int Tries = 5;
        long least = long.MaxValue;
        for (int i = 0; i < Tries && least > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }

    public static long OfFrames(World world, int count) => Of(() =>
    {
        for (int frame = 0; frame < count; frame++) world.Frame();
    });
}
