using static BobbleRally.LevelSection.Prop;

namespace BobbleRally;

/// <summary>Loose things, and what blows and springs.</summary>
internal static class PropPieces
{
    public static IEnumerable<SectionData> Fan(float[] figures, float rotation) =>
        Field(80, new CoinRow(40, 60, 4, Above: 1.4f), new PropPlace(PropType.Fan, 30) { Rotation = rotation, WindForce = figures[0], WindDistance = figures[1] });

    /// <summary>Off a ramp into a valley full of wind from below, which holds whoever flies there.</summary>
    public static IEnumerable<SectionData> Updraft(float[] figures)
    {
        const float Lip = 24, Wide = 9;
        int number = (int)figures[0];
        float valley = Lip + 14, end = valley + number * Wide;
        return
        [
            Lay.SmoothLevel(10), Lay.Booster(40),
            Lay.Smooth([new CoinRow(Lip + 8, end + 4, 8, Above: 10, Arch: 3, Value: 2)],
                new(0, 0), new(6, 0), Lay.Lip(Lip, 4, 0.36f, -0.3f), new(valley - 2, -6), new(end + 8, -6), new(end + 24, -9), new(end + 34, -9)) with
            {
                Props = Row(PropType.Fan, number, from: valley + Wide / 2, apart: Wide, fan => fan with { Rotation = 270, WindForce = figures[1], WindDistance = 30 }),
            },
        ];
    }

    /// <summary>They burn down while one comes: who keeps his pace has the blast in his back, and who dawdles under his wheels.</summary>
    public static IEnumerable<SectionData> Bomb(float[] figures)
    {
        const float Apart = 9;
        float last = 34 + Apart * (figures[0] - 1);
        return Field(last + 36, new CoinRow(last + 8, last + 26, 5, Above: 3),
            Row(PropType.ExplosiveShockwave, (int)figures[0], from: 34, Apart, prop => prop with { WaitForTrigger = true, Trigger = figures[1] }));
    }

    /// <summary>The last of them goes off where the road ends.</summary>
    public static IEnumerable<SectionData> Blast(float[] figures)
    {
        const float Lip = 62;
        float width = figures[0];
        return
        [
            Lay.Smooth([], new(0, 0), new(Lip - 14, 0), Lay.Lip(Lip, 3.2f, 0.36f)) with
            {
                Props = Row(PropType.ExplosiveShockwave, 4, from: Lip - 50, apart: 8, bomb => bomb with { WaitForTrigger = true, Trigger = -30 }),
            },
            Lay.Gap(width, lower: 6) with { Coins = [new CoinRow(0, width, 8, Above: 4.5f, Arch: 3, Value: 2)] },
            Lay.Hill([], new(0, 0), new(42, -8), new(52, -8)),
        ];
    }

    public static IEnumerable<SectionData> Logs() => Field(70, new CoinRow(34, 46, 4, Above: 1.6f),
        new(PropType.Log, 28), new(PropType.Log, 28.5f), new(PropType.Log, 28.25f, Above: 0.7f), new(PropType.LogB, 50), new(PropType.LogB, 50.7f));

    public static IEnumerable<SectionData> Tyres(float[] figures) => Field(86, new CoinRow(42, 58, 5, Above: 1.6f), Row(PropType.Tyre, (int)figures[0], from: 22, apart: 12));

    public static IEnumerable<SectionData> Trailer() => Field(74, new CoinRow(36, 50, 6, Above: 2.4f, Arch: 1.8f), new PropPlace(PropType.Trailer, 32));

    /// <summary>They fall behind whoever doesn't dawdle.</summary>
    public static IEnumerable<SectionData> Rocks(float[] figures) => Field(90, new CoinRow(40, 56, 5, Above: 1.4f),
        Row(PropType.Boulder, (int)figures[0], from: 50, apart: 14, prop => prop with { Above = 8, WaitForTrigger = true, Trigger = 2 }));

    /// <summary>They hang where the way begins to fall, drop behind the vehicle, and roll after it.</summary>
    public static IEnumerable<SectionData> Avalanche(float[] figures)
    {
        var (number, height) = ((int)figures[0], figures[1]);
        float brink = 14 + 6 * number, drop = 0.12f * brink, foot = brink + 2.6f * (height - drop);
        return
        [
            Lay.Hill([new CoinRow(brink + 4, foot, 5, Above: 1.6f)], new(0, 0), Lay.Lip(brink, -drop, -0.2f), new(foot, -height), new(foot + 40, -height)) with
            {
                Props = Row(PropType.Boulder, number, from: 12, apart: 6, prop => prop with { Above = 8, WaitForTrigger = true, Trigger = -6 }),
            },
        ];
    }

    /// <summary>They roll down before the vehicle, and fall into the gap that it has to leap over.</summary>
    public static IEnumerable<SectionData> Marbles(float[] figures)
    {
        var (number, height) = ((int)figures[0], figures[1]);
        float top = 12 + 6 * number, foot = top + 2.4f * height;
        return
        [
            Lay.Smooth([new CoinRow(top, foot, 4, Above: 1.6f)], new(0, 0), new(12, 0), new(foot, -height), new(foot + 8, -height), Lay.Lip(foot + 22, 3.2f - height, 0.36f)) with
            {
                Props = Row(PropType.Ball, number, from: 18, apart: 6, prop => prop with { WaitForTrigger = true, Trigger = -22 }),
            },
            Lay.Gap(12, 3), Lay.Hill([], new(0, 0), new(22, -2.6f), new(30, -2.6f)),
        ];
    }

    public static IEnumerable<SectionData> Springs(float[] figures) =>
        Field(40 + 26 * (int)figures[0], new CoinRow(24, 40, 5, Above: 4.5f, Arch: 2, Value: 2), Row(PropType.SpringMine, (int)figures[0], from: 20, apart: 26));

    public static IEnumerable<SectionData> Bowling() => Field(80, new CoinRow(40, 56, 4, Above: 1.4f), new PropPlace(PropType.Ball, 26));

    public static IEnumerable<SectionData> Ramp(float[] figures) =>
        Field(44 + 30 * (int)figures[0], new CoinRow(26, 40, 6, Above: 2.4f, Arch: 1.8f), Row(PropType.Kicker, (int)figures[0], from: 24, apart: 30));

    private static IEnumerable<SectionData> Field(float length, CoinRow coins, params PropPlace[] props) => [Lay.Level(length) with { Coins = [coins], Props = props }];

    private static PropPlace[] Row(PropType type, int number, float from, float apart, Func<PropPlace, PropPlace>? set = null) =>
        [.. Enumerable.Range(0, number).Select(i => new PropPlace(type, from + i * apart)).Select(set ?? (prop => prop))];
}
