using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally;

/// <summary>The sections of which pieces are made.</summary>
internal static class Lay
{
    /// <summary>Bumps before a ramp would decide who gets over.</summary>
    public static SectionData Smooth(CoinRow[] coins, params CurveKey[] line) => new(LevelSectionType.Hill) { Curve = line, Noise = 0, Coins = coins };

    public static SectionData Hill(CoinRow[] coins, params CurveKey[] line) => new(LevelSectionType.Hill) { Curve = line, Coins = coins };

    public static SectionData Level(float length) => Hill([], new CurveKey(0, 0), new CurveKey(length, 0));

    public static SectionData SmoothLevel(float length) => Smooth([], new CurveKey(0, 0), new CurveKey(length, 0));

    /// <summary>The edge of a ramp.</summary>
    /// <param name="after">The slope on its other side; as before it, when what follows is a gap.</param>
    public static CurveKey Lip(float x, float height, float slope, float? after = null) => new(x, height, slope, after ?? slope);

    public static SectionData Booster(float force) => new(LevelSectionType.Booster) { Force = force };

    /// <summary>With coins on the way through the air.</summary>
    public static SectionData Gap(float width, float lower) => new(LevelSectionType.Ravine)
    {
        Width = width, Offset = -lower, Coins = [new CoinRow(0, width, Math.Clamp((int)(width / 3), 3, 14), Above: 3, Arch: 0.12f * width)],
    };
}
