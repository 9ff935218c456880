using System.Numerics;

namespace BobbleRally;

/// <summary>
/// Shapes the land for the sights in the distance. It is level below each, so that none needs a floor of its own, and a bridge ends in a hill on both
/// sides.
/// </summary>
public sealed class SightGround(Landmarks[] landmarks)
{
    // The level part, as a share of a sight's room, and how far its slopes reach from there.
    private const float k_wide = 1.25f, k_deep = 0.8f, k_slopes = 16;

    // Of the hill at the end of a bridge: from its top to its foot, how much higher than the bridge it is, and how deep it reaches into other land.
    private const float k_hill = 31, k_hillDepth = 23, k_over = 3.5f, k_foot = 9;
    private const float k_inside = 9;           // from the end of the bridge to the top of the hill

    private const float k_river = 110;          // what stands further forward is in the river or on its banks, and these keep their shape
    private const float k_reach = 46;           // from the room of a sight to the end of all that

    private readonly Landmarks[] m_landmarks = [.. landmarks.Where(static sights => sights.Far >= k_river)];

    /// <summary>Whether the land makes room for this kind of sight.</summary>
    public static bool IsFor(LandmarkData kind) => kind is { Room: > 0, Height: 0, IsAfloat: false, Near: >= k_river };

    /// <summary>The height of the land at this place, which would be as high as given without the sights.</summary>
    public float Shape(float x, float depth, float land)
    {
        if (depth < k_river - k_hillDepth) return land;
        float hill = float.MinValue;
        foreach (var sights in m_landmarks)
        {
            if (depth > sights.Far + k_reach) continue;
            float reach = sights.Widest + k_reach;
            int last = (int)MathF.Floor((x + reach) / sights.Stretch);
            for (int stretch = (int)MathF.Floor((x - reach) / sights.Stretch); stretch <= last; stretch++)
            {
                if (sights.Find(stretch, out var place) is not { } kind || !IsFor(kind)) continue;
                var away = new Vector2(MathF.Abs(x - place.X), depth - place.Z);
                if (kind.Deck is { } deck) hill = MathF.Max(hill, place.Y + HillAt(deck * kind.Scale, away));
                else land = float.Lerp(place.Y, land, SlopeAt(kind.Room, away));
            }
        }
        return MathF.Max(land, hill);
    }

    /// <summary>0 where a sight stands, and 1 where the land is as it was.</summary>
    private static float SlopeAt(float room, Vector2 away) => Country.Smooth(1, 1 + k_slopes / room, (away / (room * new Vector2(k_wide, k_deep))).Length());

    private static float HillAt(Vector2 deck, Vector2 away)
    {
        float down = ((away - new Vector2(deck.X + k_inside, 0)) / new Vector2(k_hill, k_hillDepth)).Length();
        return float.Lerp(deck.Y + k_over, -k_foot, Country.Smooth(0.15f, 1, down));
    }
}
