using System.Numerics;

namespace BobbleRally;

/// <summary>
/// Shapes the land for the sights in the distance. It is level below each, so that none needs a floor of its own, and a bridge ends in a hill on both
/// sides.
/// </summary>
public sealed class SightGround(Landmarks[] landmarks)
{
    // The level part, as a share of a sight's room, and how far its slopes reach from there.
    private const float k_wide = 1.25f, k_deep = 0.8f, k_slopes = 2.1f;

    // Of the hill at the end of a bridge: from its top to its foot, and how much higher it is than the bridge.
    private const float k_hill = 26, k_hillDepth = 19, k_over = 3.5f;
    private const float k_inside = 9;           // from the end of the bridge to the top of the hill

    private const float k_reach = 46;           // from the room of a sight to the end of all that

    private readonly Landmarks[] m_landmarks = [.. landmarks.Where(static sights => sights.Far >= LandmarkData.k_farOff)];

    /// <summary>The height of the land at this place, which would be as high as given without the sights.</summary>
    public float Shape(float x, float depth, float land)
    {
        foreach (var sights in m_landmarks)
        {
            if (depth > sights.Far + k_reach || depth < LandmarkData.k_farOff) continue;
            float reach = sights.Widest + k_reach;
            int last = (int)MathF.Floor((x + reach) / sights.Stretch);
            for (int stretch = (int)MathF.Floor((x - reach) / sights.Stretch); stretch <= last; stretch++)
                if (sights.Find(stretch, out var place) is { IsFarOff: true, IsOnLand: true } kind)
                    land = kind.Deck is { } deck ? Bank(kind, deck, place, x, depth, land) : Level(kind, place, x, depth, land);
        }
        return land;
    }

    private static float Level(LandmarkData kind, Vector3 place, float x, float depth, float land)
    {
        var away = new Vector2(x - place.X, depth - place.Z) / (kind.Room * new Vector2(k_wide, k_deep));
        return float.Lerp(place.Y, land, Country.Smooth(1, k_slopes, away.Length()));
    }

    private static float Bank(LandmarkData kind, Vector2 deck, Vector3 place, float x, float depth, float land)
    {
        float top = deck.X * kind.Scale + k_inside;
        var away = new Vector2(MathF.Abs(x - place.X) - top, depth - place.Z) / new Vector2(k_hill, k_hillDepth);
        return MathF.Max(land, float.Lerp(place.Y + deck.Y * kind.Scale + k_over, land, Country.Smooth(0.15f, 1, away.Length())));
    }
}
