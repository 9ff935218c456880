using System.Numerics;

namespace BobbleRally;

/// <summary>What stands in the still picture of a world. All models are in content/models.</summary>
/// <param name="Body">The model of the vehicle's body.</param>
/// <param name="Antenna">Where the antenna stands on the body.</param>
/// <param name="Parts">The parts of an obstacle.</param>
public sealed record ShowcaseData(string Ground, string Body, string Wheel, float WheelRadius, Vector2 Antenna, PartData[] Parts)
{
    /// <summary>There is a gap in the ground, from x = 11 to 23.</summary>
    public bool HasRavine { get; init; }
}

/// <param name="Turn">How far the part is turned, in degrees.</param>
public sealed record PartData(string Model, Vector3 Place, float Turn = 0, bool IsMirrored = false);
