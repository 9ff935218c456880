using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally;

/// <summary>Builds the sections of which pieces consist.</summary>
internal static class Lay
{
    /// <summary>A hill without random bumps. Before a ramp, they would decide which vehicles get across.</summary>
    public static SectionData Smooth(CoinRow[] coins, params CurveKey[] line) => new(LevelSectionType.Hill) { Curve = line, Noise = 0, Coins = coins };

    public static SectionData Hill(CoinRow[] coins, params CurveKey[] line) => new(LevelSectionType.Hill) { Curve = line, Coins = coins };

    public static SectionData Level(float length) => Hill([], new CurveKey(0, 0), new CurveKey(length, 0));

    public static SectionData SmoothLevel(float length) => Smooth([], new CurveKey(0, 0), new CurveKey(length, 0));

    /// <summary>A point of the line that is the edge of a ramp.</summary>
    /// <param name="after">The slope behind the edge. Null leaves it as before the edge, for a gap that follows.</param>
    public static CurveKey Lip(float x, float height, float slope, float? after = null) => new(x, height, slope, after ?? slope);

    public static SectionData Booster(float force) => new(LevelSectionType.Booster) { Force = force };

    /// <summary>A gap with coins along the flight.</summary>
    public static SectionData Gap(float width, float lower) => new(LevelSectionType.Ravine)
    {
        Width = width, Offset = -lower, Coins = [new CoinRow(0, width, Math.Clamp((int)(width / 3), 3, 14), Above: 3, Arch: 0.12f * width)],
    };
}
