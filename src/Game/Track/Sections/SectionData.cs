using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// A section as a designer writes it. Places are measured from its start. A curve is made of points: [x, height] where the ground is
/// level, [x, height, slope] where it isn't, and [x, height, slope on the left, slope on the right] for a corner. The values of each
/// obstacle stand in its folder: SectionData is in LevelSection.Booster.cs and its like too.
/// </summary>
public sealed partial record SectionData(LevelSection.LevelSectionType Type)
{
    /// <summary>Of a hill.</summary>
    public CurveKey[] Curve { get; set; } = [];

    /// <summary>The height of its own bumps.</summary>
    public float? Noise { get; init; }

    public CoinRow[] Coins { get; set; } = [];
    public FuelPlace[] Fuel { get; set; } = [];
    public PropPlace[] Props { get; set; } = [];
}

/// <summary>Coins at even distances, this far above the ground.</summary>
/// <param name="Arch">How much higher the middle of the row is: where vehicles fly.</param>
/// <param name="Prop">The number of a prop in this section, from 1, by which they hang: the bumps of the ground don't lift them then.</param>
public sealed record CoinRow(float From, float To, int Count, float Above = 2, float Arch = 0, int Value = 1, int Prop = 0);

public sealed record FuelPlace(float X, float Above = 2);

/// <summary>Something that isn't ground.</summary>
/// <param name="Above">How far its middle, or its foot, is above the road. Unless it is given, it lies there.</param>
public sealed record PropPlace(LevelSection.Prop.PropType Type, float X, float? Above = null)
{
    public float Rotation { get; init; }
    public bool WaitForTrigger { get; init; }
    public float Trigger { get; set; } = -10;
    public float WindForce { get; set; } = 4;
    public float WindDistance { get; set; } = 20;
}
