using System.Numerics;

namespace BobbleRally;

/// <summary>How a world looks on the map, from content/maps. Places are x to the right of the world's middle and y away from the viewer.</summary>
/// <param name="Ground">The palette's colour of its land.</param>
public sealed record MapLandData(string Ground)
{
    public Growth[] Growing { get; init; } = [];
    public Sight[] Sights { get; init; } = [];
    public Skyline? Horizon { get; init; }

    /// <summary>From light at 0 to shadow at 1.</summary>
    public float Shade { get; init; } = 0.35f;

    /// <param name="Model">In content/models.</param>
    /// <param name="Count">So many are tried; some find no room.</param>
    /// <param name="Smallest">Scale.</param>
    /// <param name="Clumping">0 everywhere, up to 1 only in the thick of the woods.</param>
    /// <param name="Front">None nearer to the viewer.</param>
    /// <param name="Room">To the road.</param>
    /// <param name="IsHigh">Before the road it would hide it.</param>
    public sealed record Growth(
        string Model, int Count, float Smallest, float Largest, float Clumping = 0, float Front = MapGround.Front, float Room = 3.4f, float Turn = 180,
        bool IsHigh = false);

    /// <summary>One great thing.</summary>
    /// <param name="Height">Above the land, for what flies.</param>
    /// <param name="Room">Around it nothing grows.</param>
    /// <param name="Sails">A model that turns before it.</param>
    /// <param name="Hub">The middle of the sails.</param>
    public sealed record Sight(
        string Model, Vector2 Place, float Scale = 1, float Turn = 0, float Height = 0, float Room = 4, string? Sails = null, Vector3 Hub = default);

    /// <summary>What stands behind the ridge.</summary>
    /// <param name="Spacing">From one to the next.</param>
    /// <param name="Lowest">Scale.</param>
    /// <param name="Sunk">How far their feet lie below the ridge.</param>
    public sealed record Skyline(string[] Models, float Spacing, float Lowest, float Highest, float Sunk, float Turn = 180);
}
