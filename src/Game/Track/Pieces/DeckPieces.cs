using Engine;
using static BobbleRally.Lay;
using static BobbleRally.LevelSection;

namespace BobbleRally;

/// <summary>Bridges whose decks move as the vehicle comes, so that nobody has to wait for them.</summary>
internal static class DeckPieces
{
    /// <summary>A bridge that opens in the middle: one half throws the vehicle into the air, and the other catches it.</summary>
    public static IEnumerable<SectionData> Halves(DrawBridgeSection.Length length, float angle)
    {
        const float Trigger = -14, AboveEnd = 2.5f;
        float deck = DrawBridgeSection.DeckLength(length), width = deck + DrawBridgeSection.k_gap;
        float end = deck * Exact.Sin(float.DegreesToRadians(angle));
        SectionData Half(bool isFar) => new(LevelSectionType.Drawbridge)
        {
            Drawbridge = new DrawbridgeData
            {
                Length = length, IsHalf = true, HingeFromRight = isFar, Angle = angle, Trigger = isFar ? Trigger - width : Trigger,
                Opening = 1.2f, Open = 60, InstantRotate = true,
            },
        };
        return
        [
            Level(24), Half(isFar: false), Half(isFar: true) with { Coins = [new CoinRow(0, 8, 4, Above: end + AboveEnd, Value: 2)] },
            Level(32),
        ];
    }

    /// <summary>Decks that stand upright like dominoes. Each falls away from the vehicle, over its gap and to the foot of the next one.</summary>
    public static IEnumerable<SectionData> Dominoes(DrawBridgeSection.Length length, int number)
    {
        const float Pillar = 4;
        float deck = DrawBridgeSection.DeckLength(length);
        yield return Level(30);
        for (int i = 0; i < number; i++)
        {
            if (i > 0) yield return Level(Pillar);
            yield return new(LevelSectionType.Drawbridge)
            {
                Drawbridge = new DrawbridgeData
                {
                    Length = length, Angle = 88, StartOpen = true, InstantRotate = true, Trigger = -27, Closing = 1.1f, Closed = 60,
                },
                Coins = [new CoinRow(3, deck - 2, 4, Above: 1.4f)],
            };
        }
        yield return Level(24);
    }
}
