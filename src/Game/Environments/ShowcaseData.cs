using System.Numerics;

namespace BobbleRally;

/// <summary>What stands in the still picture of a world.</summary>
/// <param name="Body">Of the vehicle; all models are in content/models.</param>
/// <param name="Antenna">Its foot on the body.</param>
/// <param name="Parts">Of an obstacle.</param>
public sealed record ShowcaseData(string Ground, string Body, string Wheel, float WheelRadius, Vector2 Antenna, PartData[] Parts)
{
    /// <summary>The ground opens there, from x = 11 to 23.</summary>
    public bool HasRavine { get; init; }
}

/// <param name="Turn">Degrees.</param>
public sealed record PartData(string Model, Vector3 Place, float Turn = 0, bool IsMirrored = false);
