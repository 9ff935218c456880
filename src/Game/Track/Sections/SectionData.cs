using Engine;

namespace BobbleRally;

/// <summary>
/// A section as designers write it. Places are measured from its start. A curve consists of points: [x, height] where the ground is level, [x,
/// height, slope] where it isn't, and [x, height, slope on the left, slope on the right] for a corner. The values of obstacles are declared in their
/// folders, such as LevelSection.Booster.cs.
/// </summary>
public sealed partial record SectionData(LevelSection.LevelSectionType Type)
{
    /// <summary>The line of a hill.</summary>
    public CurveKey[] Curve { get; set; } = [];

    /// <summary>The height of random bumps on this section.</summary>
    public float? Noise { get; init; }

    public CoinRow[] Coins { get; set; } = [];
    public FuelPlace[] Fuel { get; set; } = [];
    public PropPlace[] Props { get; set; } = [];
}

/// <summary>Coins at even distances, this far above the ground.</summary>
/// <param name="Arch">How much higher the middle of the row is, for coins along a flight.</param>
/// <param name="Prop">The number of a prop in this section to which the coins belong, from 1. The bumps of the ground then don't lift them.</param>
public sealed record CoinRow(float From, float To, int Count, float Above = 2, float Arch = 0, int Value = 1, int Prop = 0);

public sealed record FuelPlace(float X, float Above = 2);

/// <summary>A loose thing on the section.</summary>
/// <param name="Above">The height of its middle, or of its foot, above the road. Null lays it on the road.</param>
public sealed record PropPlace(LevelSection.Prop.PropType Type, float X, float? Above = null)
{
    public float Rotation { get; init; }
    public bool WaitForTrigger { get; init; }
    public float Trigger { get; set; } = -10;
    public float WindForce { get; set; } = 4;
    public float WindDistance { get; set; } = 20;
}
