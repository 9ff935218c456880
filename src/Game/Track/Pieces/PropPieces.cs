using static BobbleRally.LevelSection.Prop;

namespace BobbleRally;

/// <summary>Loose things on level ground.</summary>
internal static class PropPieces
{
    public static IEnumerable<SectionData> Fan(float[] figures, float rotation) =>
        Field(80, new CoinRow(40, 60, 4, Above: 1.4f), new PropPlace(PropType.Fan, 30) { Rotation = rotation, WindForce = figures[0], WindDistance = figures[1] });

    /// <summary>Who keeps his pace is pushed from behind.</summary>
    public static IEnumerable<SectionData> Bomb(float[] figures) => Field(74, new CoinRow(54, 70, 5, Above: 3),
        Row(PropType.ExplosiveShockwave, (int)figures[0], from: 30, apart: 14, prop => prop with { WaitForTrigger = true, Trigger = figures[1] }));

    public static IEnumerable<SectionData> Logs() => Field(70, new CoinRow(34, 46, 4, Above: 1.6f),
        new(PropType.Log, 28), new(PropType.Log, 28.5f), new(PropType.Log, 28.25f, Above: 0.7f), new(PropType.LogB, 50), new(PropType.LogB, 50.7f));

    public static IEnumerable<SectionData> Tyres(float[] figures) => Field(86, new CoinRow(42, 58, 5, Above: 1.6f), Row(PropType.Tyre, (int)figures[0], from: 22, apart: 12));

    public static IEnumerable<SectionData> Trailer() => Field(74, new CoinRow(36, 50, 6, Above: 2.4f, Arch: 1.8f), new PropPlace(PropType.Trailer, 32));

    /// <summary>They fall behind whoever doesn't dawdle.</summary>
    public static IEnumerable<SectionData> Rocks(float[] figures) => Field(90, new CoinRow(40, 56, 5, Above: 1.4f),
        Row(PropType.Boulder, (int)figures[0], from: 50, apart: 14, prop => prop with { Above = 8, WaitForTrigger = true, Trigger = 2 }));

    public static IEnumerable<SectionData> Bowling() => Field(80, new CoinRow(40, 56, 4, Above: 1.4f), new PropPlace(PropType.Ball, 26));

    public static IEnumerable<SectionData> Ramp(float[] figures) =>
        Field(44 + 30 * (int)figures[0], new CoinRow(26, 40, 6, Above: 2.4f, Arch: 1.8f), Row(PropType.Kicker, (int)figures[0], from: 24, apart: 30));

    private static IEnumerable<SectionData> Field(float length, CoinRow coins, params PropPlace[] props) => [Lay.Level(length) with { Coins = [coins], Props = props }];

    private static PropPlace[] Row(PropType type, int number, float from, float apart, Func<PropPlace, PropPlace>? set = null) =>
        [.. Enumerable.Range(0, number).Select(i => new PropPlace(type, from + i * apart)).Select(set ?? (prop => prop))];
}
