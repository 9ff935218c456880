using System.Numerics;

namespace BobbleRally;

/// <summary>The sights that a track names. Each stands on the most level place near its x.</summary>
public sealed class LandmarksOnWay : Landmarks
{
    private const float k_stretch = 28;         // less than the distance between two sights
    private const float k_ahead = 24;           // puts the sight into the middle of the picture when the vehicle reaches its piece of track
    private const float k_mostLift = 3;
    private const float k_around = 14, k_step = 2, k_detour = 0.01f;

    private readonly Dictionary<int, (LandmarkData Kind, Vector3 Place)> m_sights = [];

    public LandmarksOnWay(Country country, (float X, LandmarkData Kind)[] sights, float clearFrom)
        : base(country, [.. sights.Select(sight => sight.Kind)], clearFrom, k_stretch)
    {
        foreach (var (x, kind) in sights)
        {
            var place = PlaceOf(kind, x + k_ahead);
            m_sights.TryAdd((int)MathF.Floor(place.X / k_stretch), (kind, place));
        }
    }

    protected override (LandmarkData? Kind, Vector3 Place) Choose(int stretch) => m_sights.TryGetValue(stretch, out var sight) ? sight : default;

    private Vector3 PlaceOf(LandmarkData kind, float x)
    {
        float depth = (kind.Near + kind.Far) / 2;
        if (kind.IsAfloat && Country.RiverAt(x) is { } river) return new Vector3(x, Country.WaterAt(x, river), river);
        if (kind.Room > 0) x = MostLevel(x, depth, kind.Room);
        // The foot that a rise before it hides may as well stand higher: from the road, nobody sees what is below it.
        float lift = kind.Height > 0 ? kind.Height : kind.IsFarOff ? 0 : MathF.Min(SunkAt(x, depth), k_mostLift);
        return new Vector3(x, Country.WildHeightAt(x, depth) + lift, depth);
    }

    private float MostLevel(float middle, float depth, float room)
    {
        float best = middle, least = UnevennessAt(middle, depth, room);
        for (float away = k_step; away <= k_around && least > k_level; away += k_step)
            foreach (float x in (ReadOnlySpan<float>)[middle - away, middle + away])
            {
                float unevenness = UnevennessAt(x, depth, room) + k_detour * away;
                if (unevenness < least)
                {
                    best = x;
                    least = unevenness;
                }
            }
        return best;
    }
}
