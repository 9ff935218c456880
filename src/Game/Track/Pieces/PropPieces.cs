using static BobbleRally.LevelSection.Prop;

namespace BobbleRally;

/// <summary>
/// Props on level ground. A player who pushes them along at full speed also breaks the piggy bank behind them,
/// but is gone before its coins have landed.
/// </summary>
internal static class PropPieces
{
    public static IEnumerable<SectionData> Fan(float[] figures, float rotation) =>
        Field(80, new CoinRow(40, 60, 4, Above: 1.4f),
            new PropPlace(PropType.Fan, 30) { Rotation = rotation, WindForce = figures[0], WindDistance = figures[1] });

    public static IEnumerable<SectionData> Logs() => Field(70, [new(34, 46, 4, Above: 1.6f), new(54, 66, 4, Above: 1.4f, Value: 2, Prop: 6)],
        [.. Woodpile(28), new(PropType.LogB, 50), new(PropType.LogB, 50.7f), new(PropType.PiggyBank, 60)]);

    public static IEnumerable<SectionData> Tyres(float[] figures)
    {
        int number = (int)figures[0];
        return Field(92, [new(42, 58, 5, Above: 1.6f), new(76, 88, 4, Above: 1.4f, Value: 2, Prop: number + 1)],
            [.. Row(PropType.Tyre, number, from: 22, apart: 12), new(PropType.PiggyBank, 82)]);
    }

    /// <summary>Trailers in a row. Each is a ramp that rolls away under the vehicle.</summary>
    public static IEnumerable<SectionData> Trailer(float[] figures)
    {
        const float Apart = 34;
        int number = (int)figures[0];
        var coins = Enumerable.Range(0, number).Select(i => new CoinRow(36 + Apart * i, 50 + Apart * i, 3, Above: 2.4f, Arch: 1.8f, Value: 2));
        return Field(40 + Apart * number, [.. coins], Row(PropType.Trailer, number, from: 32, Apart));
    }

    /// <summary>Boulders that fall behind every vehicle that isn't slow.</summary>
    public static IEnumerable<SectionData> Rocks(float[] figures) => Field(
        90,
        new CoinRow(40, 56, 5, Above: 1.4f),
        Row(PropType.Boulder, (int)figures[0], from: 50, apart: 14, prop => prop with { Above = 8, WaitForTrigger = true, Trigger = 2 }));

    /// <summary>A ball that flies or rolls on, and piggy banks for both: the first one hangs above the road, the others stand on it.</summary>
    public static IEnumerable<SectionData> Bowling()
    {
        CoinRow CoinsOf(int prop, float from) => new(from, from + 3, 2, Above: 1.4f, Value: 2, Prop: prop);
        return Field(
            80,
            [new(34, 42, 3, Above: 1.4f), CoinsOf(2, from: 54), CoinsOf(3, from: 48), CoinsOf(4, from: 64)],
            [new(PropType.Ball, 26), new(PropType.PiggyBank, 32, Above: 6.5f), new(PropType.PiggyBank, 48), new(PropType.PiggyBank, 64)]);
    }

    public static IEnumerable<SectionData> Ramp(float[] figures) =>
        Field(44 + 30 * (int)figures[0], new CoinRow(26, 40, 6, Above: 2.4f, Arch: 1.8f), Row(PropType.Kicker, (int)figures[0], from: 24, apart: 30));

    /// <summary>A pile of logs, held together until a vehicle arrives.</summary>
    private static PropPlace[] Woodpile(float from) => Array.ConvertAll<(float X, float Above), PropPlace>(
        [(0, 0.25f), (0.5f, 0.25f), (0.25f, 0.683f)],
        log => new(PropType.Log, from + log.X, log.Above) { WaitForTrigger = true, Trigger = -3 });

    internal static IEnumerable<SectionData> Field(float length, CoinRow coins, params PropPlace[] props) => Field(length, [coins], props);

    private static IEnumerable<SectionData> Field(float length, CoinRow[] coins, params PropPlace[] props) =>
        [Lay.Level(length) with { Coins = coins, Props = props }];

    internal static PropPlace[] Row(PropType type, int number, float from, float apart, Func<PropPlace, PropPlace>? set = null) =>
        [.. Enumerable.Range(0, number).Select(i => new PropPlace(type, from + i * apart)).Select(set ?? (prop => prop))];
}
