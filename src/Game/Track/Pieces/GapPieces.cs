using Engine;
using static BobbleRally.Lay;

namespace BobbleRally;

/// <summary>Pieces that lead over a gap. The speed that each gap needs was measured in real races.</summary>
internal static class GapPieces
{
    private const float k_widestForGentleRamp = 26;

    // For each width, the force of the booster with which nearly every ordinary driver gets across.
    private static readonly Curve s_force = Curve.Straight((12, 36), (16, 36), (20, 45), (26, 64), (28, 75), (34, 84), (40, 108), (42, 118), (50, 140));

    /// <summary>The height of the slope before a jump that gives vehicles enough speed for this width.</summary>
    public static float FallFor(float width) => width switch { < 12 => 0, < 15 => 9, < 17 => 12, _ => 18 };

    public static float ForceFor(float width) => s_force.At(width);

    /// <summary>Wide gaps need a steeper ramp; behind a booster, though, a steep ramp makes clumsy drivers land on their nose.</summary>
    public static float SlopeFor(float width) => width > k_widestForGentleRamp ? 0.36f : 0.27f;

    public static IEnumerable<SectionData> Jump(float[] figures)
    {
        float width = figures[0];
        float lower = figures[1];
        float fall = figures[2];
        return [fall > 0 ? FallingRamp(fall) : Ramp(), Gap(width, lower), Landing()];
    }

    /// <summary>Several gaps in a row, where each landing is the ramp for the next.</summary>
    public static IEnumerable<SectionData> Stones(float[] figures)
    {
        float width = figures[0];
        int number = (int)figures[1];
        yield return Ramp();
        for (int i = 1; i < number; i++)
        {
            yield return Gap(width, lower: 2);
            yield return Smooth([], new(0, 0), new(16, -2.4f), Lip(30, 0.2f, 0.33f));
        }
        yield return Gap(width, lower: 2);
        yield return Landing();
    }

    /// <summary>Table mountains, each lower than the one before and long enough for fast vehicles. Each ends with a gentle ramp.</summary>
    public static IEnumerable<SectionData> Mesas(float[] figures)
    {
        const float Lower = 2, Rise = 1.1f, Slope = 0.17f;
        float width = figures[0];
        int number = (int)figures[1];
        yield return Smooth([], new(0, 0), new(8, 0), Lip(21, Rise, Slope));
        for (int i = 0; i < number; i++)
        {
            yield return Gap(width, Lower) with { Coins = [new CoinRow(0, width, 3, Above: 2, Arch: 0.6f)] };
            yield return Smooth([], new(0, 0), new(20, 0), Lip(33, Rise, Slope));
        }
        yield return Gap(width, Lower) with { Coins = [new CoinRow(0, width, 3, Above: 2, Arch: 0.6f)] };
        yield return Landing();
    }

    /// <summary>Islands that fall down soon after a vehicle has landed on them. What is left of each is the ramp to the next one.</summary>
    public static IEnumerable<SectionData> Islands(float[] figures)
    {
        const float Lower = 2, Rise = 1.1f, Slope = 0.17f, Brittle = 24, Delay = 0.5f;
        float width = figures[0];
        int number = (int)figures[1];
        SectionData Flight() => Gap(width, Lower) with { Coins = [new CoinRow(0, width, 3, Above: 2, Arch: 0.6f)] };
        yield return Smooth([], new(0, 0), new(8, 0), Lip(21, Rise, Slope));
        for (int i = 0; i < number; i++)
        {
            yield return Flight();
            yield return SmoothLevel(5);
            yield return new(LevelSection.LevelSectionType.Ravine)
            {
                Width = Brittle, Bridge = LevelSection.BridgeType.Crumble, CrumbleDelay = Delay, Coins = [new CoinRow(8, Brittle - 2, 3, Above: 1.3f)],
            };
            yield return Smooth([], new(0, 0), new(5, 0), Lip(18, Rise, Slope));
        }
        yield return Flight();
        yield return Landing();
    }

    public static IEnumerable<SectionData> Shot(float[] figures)
    {
        float width = figures[0];
        float force = figures[1];
        float drop = figures[2];
        float slope = figures[3];
        return
        [
            SmoothLevel(10), Booster(force), Smooth([], new(0, 0), new(8, 0), Lip(28, 14.45f * slope, slope)), Gap(width, lower: 4),
            Hill([], new(0, 0), new(42, -drop), new(52, -drop)),
        ];
    }

    /// <summary>A long flight: a booster, a steep ramp, and a slope for the landing.</summary>
    public static IEnumerable<SectionData> Moon(float[] figures)
    {
        float force = figures[0];
        float slope = figures[1];
        float height = figures[2];
        float drop = figures[3];
        float lip = 6 + 1.9f * height / slope, way = MathF.Max(0.95f * force, 60);
        return
        [
            SmoothLevel(10), Booster(force),
            Smooth([new CoinRow(lip + 2, lip + 40, 8, Above: 5, Arch: 5, Value: 2)],
                new(0, 0), new(6, 0), Lip(lip, height, slope, -0.1f), Lip(lip + 0.4f * way, -0.35f * drop, -0.75f * drop / way),
                new(lip + way, -drop), new(lip + way + 10, -drop)),
        ];
    }

    /// <param name="lower">How much lower the far bank is. Slack bridges end below their bank, where vehicles would get stuck.</param>
    /// <param name="above">The height of the coins above a straight line from bank to bank.</param>
    public static IEnumerable<SectionData> Bridge(LevelSection.BridgeType type, float width, float lower, float above) =>
    [
        Level(6),
        new SectionData(LevelSection.LevelSectionType.Ravine) { Width = width, Offset = -lower, Bridge = type, Coins = [new CoinRow(3, width - 3, 4, above)] },
        Level(16),
    ];

    /// <summary>Boards on barrels, which sink under a vehicle that waits.</summary>
    public static IEnumerable<SectionData> Raft(float[] figures)
    {
        const float Short = 12;
        float width = figures[0];
        var raft = width > Short ? LevelSection.Prop.PropType.Platform : LevelSection.Prop.PropType.PlatformB;
        return
        [
            Level(20),
            new SectionData(LevelSection.LevelSectionType.Ravine)
            {
                Width = width, Props = [new PropPlace(raft, width / 2)], Coins = [new CoinRow(2, width - 2, 4, Above: 1.4f)],
            },
            Level(20),
        ];
    }

    private static SectionData Ramp() => Smooth([], new(0, 0), new(9, 0), Lip(23, 3.2f, 0.36f));

    private static SectionData FallingRamp(float fall) => Smooth([new CoinRow(0.9f * fall, 3 * fall, 3, Above: 1.6f)],
        new(0, 0), new(3 * fall, -fall), new(3 * fall + 5, -fall), Lip(3 * fall + 19, 3.2f - fall, 0.36f));

    private static SectionData Landing() => Hill([], new(0, 0), new(22, -2.6f), new(30, -2.6f));
}
