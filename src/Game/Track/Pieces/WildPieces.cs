using static BobbleRally.Lay;
using static BobbleRally.LevelSection.Prop;

namespace BobbleRally;

/// <summary>Pieces for the wild, with wind, explosions, rocks and springs.</summary>
internal static class WildPieces
{
    /// <summary>A ramp into a wide valley, where wind from below carries the vehicle.</summary>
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
                Props = PropPieces.Row(
                    PropType.Fan, number, from: valley + Wide / 2, apart: Wide,
                    fan => fan with { Rotation = 270, WindForce = figures[1], WindDistance = 30 }),
            },
        ];
    }

    /// <summary>Bombs whose fuses burn while the vehicle comes. At full speed they explode behind it, and otherwise under its wheels.</summary>
    public static IEnumerable<SectionData> Bomb(float[] figures)
    {
        const float Apart = 9;
        float last = 34 + Apart * (figures[0] - 1);
        return PropPieces.Field(last + 36, new CoinRow(last + 8, last + 26, 5, Above: 3),
            PropPieces.Row(PropType.ExplosiveShockwave, (int)figures[0], from: 34, Apart, prop => prop with { WaitForTrigger = true, Trigger = figures[1] }));
    }

    /// <summary>Bombs before a gorge, with room to get up to speed again after an explosion.</summary>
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

    /// <summary>Crumbling bridges with bombs on each pillar. They explode one after another, just behind whoever keeps the pace.</summary>
    public static IEnumerable<SectionData> Mined(float[] figures)
    {
        const float Pillar = 7, Apart = 3, Delay = 0.4f, Trigger = -44;
        int number = (int)figures[0];
        float width = figures[1];
        static SectionData Bombed(float length) => Level(length) with
        {
            Props = PropPieces.Row(
                PropType.ExplosiveShockwave, 2, from: length - Pillar + 2, Apart, bomb => bomb with { WaitForTrigger = true, Trigger = Trigger }),
        };
        yield return Bombed(30);
        for (int i = 0; i < number; i++)
        {
            if (i > 0) yield return Bombed(Pillar);
            yield return new(LevelSection.LevelSectionType.Ravine)
            {
                Width = width, Bridge = LevelSection.BridgeType.Crumble, CrumbleDelay = Delay, Coins = [new CoinRow(4, width - 4, 4, Above: 1.3f)],
            };
        }
        yield return Level(24);
    }

    /// <summary>Storm from behind, and a ramp: the wind alone throws vehicles over the gorge.</summary>
    public static IEnumerable<SectionData> Gale(float[] figures)
    {
        const float Reach = 30, Force = 8, First = 8, Wide = 16;
        float width = figures[0];
        int fans = (int)MathF.Ceiling(width / Wide);
        float lip = First + Reach * fans, slope = GapPieces.SlopeFor(width);
        return
        [
            Smooth([new CoinRow(lip - 30, lip - 22, 2, Above: 1.6f)], new(0, 0), new(lip - 20, 0), Lay.Lip(lip, 14.45f * slope, slope)) with
            {
                Props = PropPieces.Row(
                    PropType.Fan, fans, First, Reach, fan => fan with { Rotation = 180, WindForce = Force, WindDistance = Reach }),
            },
            Gap(width, lower: 4), Hill([], new(0, 0), new(42, -8), new(52, -8)),
        ];
    }

    /// <summary>Powder kegs on the road, with enough room before them to land, see them burn, and stop.</summary>
    public static IEnumerable<SectionData> Powder(float[] figures)
    {
        const float First = 70, Apart = 4;
        int number = (int)figures[0];
        float last = First + Apart * (number - 1);
        var kegs = Enumerable.Range(0, number).Select(i => new PropPlace(PropType.PowderKeg, First + Apart * i) { Trigger = -Apart * i }).ToArray();
        return PropPieces.Field(last + 24, new CoinRow(First, last, number + 4, Above: 1.4f), kegs);
    }

    /// <summary>Boulders that hang above the top of a slope. They drop behind the vehicle and roll after it.</summary>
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
    /// Boulders that roll ahead of the vehicle and fall into a gap. The gap has no ramp, as they would pile up before it and stop slow vehicles.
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
