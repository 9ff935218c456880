/*
 * Puts each obstacle between stretches of road and returns the sections in driving order.
 * Obstacles that stand alone mostly go through Between, while Crumble and SeeSaw repeat theirs in
 * a loop with a short pillar between neighbours. Coin rows count from the start of the section
 * that holds them, so rows for a flight belong to the ground behind the obstacle, as in Drawbridge
 * and Catapult.
 */
using static BobbleRally.Lay;
using static BobbleRally.LevelSection;

namespace BobbleRally;

/// <summary>Obstacles, each with the ground that it needs before and behind it.</summary>
internal static class ObstaclePieces
{
    /// <summary>
    /// The road on both sides of the booster is smooth, because random bumps would change the speed
    /// at which vehicles enter the loop. Behind the loop this no longer matters, so plain Level
    /// will do. The coins stay at 17 to 23 for each type of loop.
    /// </summary>
    public static IEnumerable<SectionData> Loop(LoopType loop) =>
    [
        SmoothLevel(8), Booster(30), SmoothLevel(10),
        new(LevelSectionType.Loop) { Loop = loop, Coins = [new CoinRow(17, 23, 3, Above: 4.5f, Value: 3)] },
        Level(8),
    ];

    /// <summary>A quarter of a loop that leads down.</summary>
    public static IEnumerable<SectionData> Drop() =>
        [new(LevelSectionType.Loop) { Loop = LoopType.Split }, Hill([new CoinRow(4, 18, 3, Above: 1.6f)], new(0, 0), new(22, 0))];

    /// <summary>Crumbling bridges in a row, with only a pillar between them.</summary>
    public static IEnumerable<SectionData> Crumble(float[] figures)
    {
        const float Pillar = 5;
        float width = figures[0];
        float delay = figures[1];
        int number = (int)figures[2];
        // As an iterator, this reads its figures only when enumerated. A width of 20 and a number
        // of 3 give lengths of 16, 20, 5, 20, 5, 20 and 16. A number of 0 leaves just the two
        // level stretches.
        yield return Level(16);
        for (int i = 0; i < number; i++)
        {
            // The pillar comes before each bridge but the first, so none is left over at the end.
            if (i > 0) yield return Level(Pillar);
            yield return new(LevelSectionType.Ravine)
            {
                Width = width, Bridge = BridgeType.Crumble, CrumbleDelay = delay, Coins = [new CoinRow(4, width - 4, 5, Above: 1.3f)],
            };
        }
        yield return Level(16);
    }

    /// <summary>
    /// The negative offset puts the far bank 2 lower than the near one. The coins end 2 before that
    /// bank, whatever the width.
    /// </summary>
    public static IEnumerable<SectionData> Table(float[] figures) =>
    [
        Level(12),
        new(LevelSectionType.Ravine)
        {
            Width = figures[0], Offset = -2, Bridge = BridgeType.Platform, Coins = [new CoinRow(8, figures[0] - 2, 4, Above: 0.2f)],
        },
        Level(16),
    ];

    /// <summary>The bridge rises when a vehicle comes, which makes it a ramp.</summary>
    public static IEnumerable<SectionData> Drawbridge(DrawBridgeSection.Length length) =>
    [
        Level(24),
        new(LevelSectionType.Drawbridge)
        {
            Drawbridge = new DrawbridgeData { Length = length, Angle = 18, Trigger = -14, Opening = 1.2f, Open = 60, InstantRotate = true },
        },
        Hill([new CoinRow(1, 9, 3, Above: 5, Value: 2)], new(0, 0), new(32, 0)),
    ];

    public static IEnumerable<SectionData> Zigzag() => Between(48, new(LevelSectionType.Switchback), 22);

    /// <summary>See-saws in a row. Fast vehicles leap from one to the next.</summary>
    public static IEnumerable<SectionData> SeeSaw(float[] figures)
    {
        const float Pillar = 6;
        yield return Level(20);
        // The cast cuts off fractions, so 2.9 gives two see-saws.
        for (int i = 0; i < (int)figures[0]; i++)
        {
            if (i > 0) yield return Level(Pillar);
            yield return new(LevelSectionType.SeeSaw) { Coins = [new CoinRow(16, 23, 3, Above: 5.2f)] };
        }
        yield return Level(24);
    }

    public static IEnumerable<SectionData> Lift() =>
        Between(20, new(LevelSectionType.PowerPulley) { Coins = [new CoinRow(18, 23, 2, Above: 1.4f, Value: 2)] }, 20);

    public static IEnumerable<SectionData> Smash() => Between(20, new(LevelSectionType.SeeSawSmash) { Coins = [new CoinRow(20, 40, 5, Above: 1.4f)] }, 24);

    /// <summary>The coins lie where a full charge throws heavy and light vehicles, and where they land.</summary>
    public static IEnumerable<SectionData> Catapult() =>
    [
        Level(24), new(LevelSectionType.Catapult),
        Hill(
            [
                new CoinRow(1, 13, 4, Above: 3.8f, Arch: 0.8f, Value: 2),
                new CoinRow(1, 17, 4, Above: 9.4f, Arch: 1.7f, Value: 3),
                new CoinRow(20, 25, 3, Above: 4.6f, Value: 3),
            ],
            new(0, 0), new(70, 0)),
    ];

    public static IEnumerable<SectionData> Door() =>
        Between(30, new(LevelSectionType.DoorDrop) { Coins = [new CoinRow(15, 17, 2, Above: 1.4f, Value: 2)] }, 16);

    /// <summary>
    /// The width changes only the pit; the coins stay at 12 to 18 from its start.
    /// </summary>
    public static IEnumerable<SectionData> Pit(float[] figures) =>
        Between(16, new(LevelSectionType.BoulderBash) { Width = figures[0], Coins = [new CoinRow(12, 18, 3, Above: 2.4f)] }, 16);

    /// <summary>
    /// The obstacle is passed on unchanged. Both stretches come from Level, which leaves the noise
    /// at its default, so an obstacle that needs an even approach should use SmoothLevel, as Loop
    /// does.
    /// </summary>
    private static IEnumerable<SectionData> Between(float before, SectionData obstacle, float behind) => [Level(before), obstacle, Level(behind)];
}
