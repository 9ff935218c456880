using System.Numerics;

namespace BobbleRally;

/// <summary>The sights that a track names. Each stands on the most level place near its x.</summary>
public sealed class LandmarksOnWay : Landmarks
{
    private const float k_stretch = 28;         // less than the distance between two sights
    private const float k_ahead = 24;           // puts the sight into the middle of the picture when the vehicle reaches its piece of track
    private const float k_mostLift = 3;
    private const float k_dug = 0.6f;           // from its middle to where its foot is on the ground, as a share of its room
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
        // What stands on a slope near the road is dug into it, because its foot would hang in the air.
        float dug = kind.IsFarOff ? 0 : kind.Room * k_dug;
        return new Vector3(x, MathF.Min(Country.WildHeightAt(x - dug, depth), Country.WildHeightAt(x + dug, depth)) + lift, depth);
    }

    /// <summary>The nearest place that is level enough, or else the most level one.</summary>
    private float MostLevel(float middle, float depth, float room) => Enumerable.Range(0, 1 + (int)(2 * k_around / k_step))
        .Select(place => middle + k_step * (place % 2 == 0 ? -place / 2 : place / 2 + 1))       // from the middle outwards
        .MinBy(x => MathF.Max(UnevennessAt(x, depth, room), k_level) + k_detour * MathF.Abs(x - middle));
}
