using Engine;

namespace BobbleRally;

/// <summary>A world to drive through, from content/environments.</summary>
/// <param name="Land">The palette's colours of the land by height.</param>
/// <param name="LandTop">The height that takes the last of them.</param>
public sealed record EnvironmentData(Air Air, string Land, float LandTop, CloudData Clouds, GrowthData[] Growth, RowData[]? Rows = null);

/// <summary>What grows, stands or lies in the land.</summary>
/// <param name="Model">In content/models.</param>
/// <param name="Near">Distance behind the middle of the track, from here...</param>
/// <param name="Far">...to here.</param>
/// <param name="Density">In 100 square units.</param>
/// <param name="Smallest">Scale.</param>
/// <param name="Largest">Scale.</param>
/// <param name="Clumping">0 everywhere, up to 1 only in the thick of the woods.</param>
/// <param name="Turn">Degrees to either side.</param>
/// <param name="ShadowModel">A plainer one whose shadow serves as well.</param>
public sealed record GrowthData(
    string Model, float Near, float Far, float Density, float Smallest, float Largest,
    float Clumping = 0, float Turn = 180, string? ShadowModel = null);

/// <param name="Spacing">Along the track.</param>
/// <param name="Lowest">Above the plain.</param>
public sealed record CloudData(float Near, float Far, float Spacing, float Lowest, float Highest, float Smallest, float Largest);

/// <param name="Depth">Distance behind the middle of the track.</param>
/// <param name="Jitter">How much further back some stand.</param>
/// <param name="Turn">Degrees.</param>
public sealed record RowData(MemberData[] Members, float Depth, float Jitter = 0, float Scale = 1, float Turn = 0);

/// <param name="Model">In content/models.</param>
/// <param name="Width">The room it takes along the track.</param>
public sealed record MemberData(string Model, float Width);
