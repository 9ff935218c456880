namespace BobbleRally;

/// <summary>Something flat on the road.</summary>
/// <param name="X">The place of its middle.</param>
/// <param name="Picture">Its name in content/marks.</param>
internal readonly record struct RoadMark(float X, string Picture)
{
    /// <summary>From the middle of a mark to its ends.</summary>
    public const float k_reach = 8;
}
