using static BobbleRally.Lay;
using static BobbleRally.LevelSection;

namespace BobbleRally;

/// <summary>Pieces for the city. Vehicles are fast by then, so run-ups and landings are long.</summary>
internal static class StreetPieces
{
    private const float k_closing = 3;       // seconds

    /// <summary>Two parked cars, or rows of four without a gap.</summary>
    public static IEnumerable<SectionData> Cars(float[] figures) => [Level(20), .. Parked((int)figures[0]), Level(16)];

    /// <summary>A ramp, with roofs on which vehicles land.</summary>
    public static IEnumerable<SectionData> Roofs(float[] figures)
    {
        const float Lip = 22, Height = 3.4f;
        return
        [
            Smooth(
                [new CoinRow(Lip - 2, Lip + 8, 3, Above: 2.4f, Arch: 0.4f)],
                new(0, 0), new(8, 0), Lay.Lip(Lip, Height, 0.36f, -0.6f), new(Lip + 8, 0), new(Lip + 10, 0)),
            .. Parked((int)figures[0]), Level(20),
        ];
    }

    /// <summary>
    /// A drawbridge that is up at first, and comes down when the player brakes. It takes so long that who brakes as early as possible still has to judge
    /// the moment, and who doesn't brake drives into the water.
    /// </summary>
    public static IEnumerable<SectionData> Gate(float[] figures) =>
    [
        Level(60),
        new(LevelSectionType.Drawbridge)
        {
            Drawbridge = new DrawbridgeData
            {
                Length = DrawBridgeSection.Length.Long, HingeFromRight = true, Angle = 70, StartOpen = true, InstantRotate = true, Trigger = -30,
                Closing = k_closing + figures[0], Closed = 60, Open = 0,
            },
            Coins = [new CoinRow(3, 22, 6, Above: 1.4f, Value: 2)],
        },
        Level(20),
    ];

    /// <summary>A row of wrecking balls, each freed by the vehicle. The last one smashes a piggy bank, whose coins rain down for players who wait.</summary>
    public static IEnumerable<SectionData> Balls(float[] figures)
    {
        float trigger = figures[0];
        int number = (int)figures[1];
        yield return Level(40);
        for (int i = 0; i < number; i++)
        {
            if (i > 0) yield return Level(12);
            yield return i < number - 1
                ? new(LevelSectionType.WreckingBall) { Trigger = trigger, Coins = [new CoinRow(4, 16, 5, Above: 1.4f)] }
                : new(LevelSectionType.WreckingBall)
                {
                    Trigger = trigger, Coins = [new CoinRow(4, 9, 3, Above: 1.4f), new CoinRow(12, 19, 4, Above: 1.4f, Value: 3, Prop: 1)],
                    Props = [new(Prop.PropType.PiggyBank, 17, Above: 6)],
                };
        }
        yield return Level(16);
    }

    public static IEnumerable<SectionData> Flaps(float[] figures) =>
    [
        Level(20),
        .. Enumerable.Repeat(new SectionData(LevelSectionType.FlipFlaps) { Coins = [new CoinRow(4, 30, 6, Above: 2)] }, (int)figures[0]),
        Level(20),
    ];

    /// <summary>
    /// A booster that shoots the vehicle through a closed door and over the river behind it. The blow lifts the vehicle's nose,
    /// so there is room to land before the ramp.
    /// </summary>
    public static IEnumerable<SectionData> Breakout(float[] figures) =>
    [
        SmoothLevel(10), Booster(GapPieces.ForceFor(figures[0])), SmoothLevel(8),
        new(LevelSectionType.DoorDrop),
        SmoothLevel(28), Smooth([], new(0, 0), new(4, 0), Lip(22, 5, 0.34f)), Gap(figures[0], lower: 4),
        Hill([], new(0, 0), new(42, -8), new(52, -8)),
    ];

    /// <summary>
    /// Platforms without walls, each hanging a step lower than the one before. They sink under heavy vehicles, so the far bank has to be lower, too.
    /// </summary>
    public static IEnumerable<SectionData> Floors(float[] figures)
    {
        const float Floor = 15, Space = 3.5f;
        int number = (int)figures[0];
        float step = figures[1];
        float width = Space + number * (Floor + Space);
        return
        [
            Level(20),
            new(LevelSectionType.Ravine)
            {
                Width = width, Offset = -step * (number + 1),
                Props = [.. Enumerable.Range(0, number).Select(i => new PropPlace(Prop.PropType.Platform, Space + i * (Floor + Space) + Floor / 2, Above: 0))],
                Coins = [new CoinRow(Space, width - Space, 3 * number, Above: 1.6f)],
            },
            Level(24),
        ];
    }

    /// <summary>A catapult that throws vehicles over a canal, but only far enough if they have waited on its plate.</summary>
    public static IEnumerable<SectionData> Throw(float[] figures) =>
    [
        Level(30), new(LevelSectionType.Catapult), SmoothLevel(4), Gap(figures[0], lower: 3),
        Hill([], new(0, 0), new(40, -3), new(56, -3)),
    ];

    private static IEnumerable<SectionData> Parked(int number)
    {
        const int Row = 4;
        const float Two = 16, Four = 30;
        static SectionData Park(int arrangement, float length) =>
            new(LevelSectionType.CarCrushing) { Cars = arrangement, CarsLength = length, Coins = [new CoinRow(4, length - 4, 5, Above: 3.2f)] };
        return number < Row ? [Park(1, Two)] : Enumerable.Repeat(Park(0, Four), number / Row);
    }
}
