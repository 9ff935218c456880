namespace Engine.Tests;

internal static class Garbage
{
    /// <summary>
    /// The bytes that some work leaves behind. Other tests' collections count what this thread had only reserved, so the least of a few
    /// measurements is the true one.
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
