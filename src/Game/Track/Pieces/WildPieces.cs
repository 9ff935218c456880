using static BobbleRally.Lay;
using static BobbleRally.LevelSection.Prop;

namespace BobbleRally;

/// <summary>What the wild does to whoever drives there: it blows, bursts, rolls and springs.</summary>
internal static class WildPieces
{
    /// <summary>Off a ramp into a valley full of wind from below, which holds whoever flies there.</summary>
    public static IEnumerable<SectionData> Updraft(float[] figures)
    {
        const float Lip = 24, Wide = 9;
        int number = (int)figures[0];
        float valley = Lip + 14, end = valley + number * Wide;
        return
        [
            SmoothLevel(10), Booster(40),
            Smooth([new CoinRow(Lip + 8, end + 4, 8, Above: 10, Arch: 3, Value: 2)],
                new(0, 0), new(6, 0), Lay.Lip(Lip, 4, 0.36f, -0.3f), new(valley - 2, -6), new(end + 8, -6), new(end + 24, -9), new(end + 34, -9)) with
            {
                Props = PropPieces.Row(PropType.Fan, number, from: valley + Wide / 2, apart: Wide,
                    fan => fan with { Rotation = 270, WindForce = figures[1], WindDistance = 30 }),
            },
        ];
    }

    /// <summary>They burn down while one comes: who keeps his pace has the blast in his back, and who dawdles under his wheels.</summary>
    public static IEnumerable<SectionData> Bomb(float[] figures)
    {
        const float Apart = 9;
        float last = 34 + Apart * (figures[0] - 1);
        return PropPieces.Field(last + 36, new CoinRow(last + 8, last + 26, 5, Above: 3),
            PropPieces.Row(PropType.ExplosiveShockwave, (int)figures[0], from: 34, Apart, prop => prop with { WaitForTrigger = true, Trigger = figures[1] }));
    }

    /// <summary>Powder before a gorge, with room to gather speed again for who has been thrown up.</summary>
    public static IEnumerable<SectionData> Blast(float[] figures)
    {
        const float Lip = 86;
        float width = figures[0];
        return
        [
            Smooth([], new(0, 0), new(Lip - 14, 0), Lay.Lip(Lip, 3.2f, 0.36f)) with
            {
                Props = PropPieces.Row(PropType.ExplosiveShockwave, 4, from: 14, apart: 8, bomb => bomb with { WaitForTrigger = true, Trigger = -30 }),
            },
            Gap(width, lower: 6) with { Coins = [new CoinRow(0, width, 8, Above: 4.5f, Arch: 3, Value: 2)] },
            Hill([], new(0, 0), new(42, -8), new(52, -8)),
        ];
    }

    /// <summary>Kegs on the road, with room before them to get the wheels down, see them burn, and stop.</summary>
    public static IEnumerable<SectionData> Powder(float[] figures)
    {
        const float First = 70, Apart = 4;
        int number = (int)figures[0];
        float last = First + Apart * (number - 1);
        var kegs = Enumerable.Range(0, number).Select(i => new PropPlace(PropType.PowderKeg, First + Apart * i) { Trigger = -Apart * i }).ToArray();
        return PropPieces.Field(last + 24, new CoinRow(First, last, number + 4, Above: 1.4f), kegs);
    }

    /// <summary>They hang where the way begins to fall, drop behind the vehicle, and roll after it.</summary>
    public static IEnumerable<SectionData> Avalanche(float[] figures)
    {
        int number = (int)figures[0];
        float height = figures[1];
        float brink = 14 + 6 * number, drop = 0.12f * brink, foot = brink + 2.6f * (height - drop);
        return
        [
            Hill([new CoinRow(brink + 4, foot, 5, Above: 1.6f)], new(0, 0), Lay.Lip(brink, -drop, -0.2f), new(foot, -height), new(foot + 40, -height)) with
            {
                Props = PropPieces.Row(PropType.Boulder, number, from: 12, apart: 6, prop => prop with { Above = 8, WaitForTrigger = true, Trigger = -6 }),
            },
        ];
    }

    /// <summary>
    /// They roll down before the vehicle and over the edge of a gap. No ramp stands there: they would lie before it, and stop whoever comes slowly.
    /// </summary>
    public static IEnumerable<SectionData> Marbles(float[] figures)
    {
        const float First = 58, Apart = 6;
        int number = (int)figures[0];
        float height = figures[1];
        float foot = First + Apart * (number - 1) + 2.4f * height;
        return
        [
            Smooth([new CoinRow(foot - 2 * height, foot, 4, Above: 1.6f)],
                new(0, 0), new(First - 18, 0), Lay.Lip(First - 2, -1.6f, -0.2f), new(foot, -height), Lay.Lip(foot + 16, -height - 0.6f, -0.06f)) with
            {
                Props = PropPieces.Row(PropType.Ball, number, First, Apart, prop => prop with { WaitForTrigger = true, Trigger = -54 }),
            },
            Gap(8, lower: 3.5f), Hill([], new(0, 0), new(22, -2.6f), new(30, -2.6f)),
        ];
    }

    public static IEnumerable<SectionData> Springs(float[] figures) =>
        PropPieces.Field(40 + 26 * (int)figures[0], new CoinRow(24, 40, 5, Above: 4.5f, Arch: 2, Value: 2),
            PropPieces.Row(PropType.SpringMine, (int)figures[0], from: 20, apart: 26));
}
