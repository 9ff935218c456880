namespace BobbleRally;

/// <summary>Something flat on the road.</summary>
/// <param name="X">The place of its middle.</param>
/// <param name="Model">Its number in the world's list.</param>
internal readonly record struct RoadMark(float X, int Model)
{
    /// <summary>From the middle of a mark to its ends.</summary>
    public const float k_reach = 4;
}
