namespace BobbleRally.Studio;

/// <summary>Levels of a vehicle's engine, tyres, suspension and tilt.</summary>
internal static class Parts
{
    /// <summary>All four at the same level.</summary>
    public static int[] All(int level) => [level, level, level, level];
}
