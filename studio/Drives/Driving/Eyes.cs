using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// What a driver knows of a stage: all that the picture has shown, in this race or in earlier ones. On a first visit that is no more than the picture shows.
/// </summary>
/// <param name="known">How far the driver has been here before.</param>
internal sealed class Eyes(Level level, TruckController truck, float known)
{
    /// <summary>For drivers who know the whole track.</summary>
    public const float k_everything = float.MaxValue;

    /// <summary>How far beyond the place where they were lost drivers have seen the road.</summary>
    public const float k_sight = 20;

    private const float k_furthest = 90, k_step = 1, k_roadside = 0.3f, k_landing = 15;
    private const float k_recognition = 0.3f;       // seconds, besides the time that the hands need

    private readonly float m_known = known;
    private readonly Dictionary<object, float> m_seen = [];

    /// <summary>The road is known up to this x.</summary>
    public float RoadEnd { get; private set; } = known;

    /// <summary>The driver has been here before.</summary>
    public bool Remembers(float x) => x < m_known;

    /// <summary>To be called whenever the driver looks up.</summary>
    public void Look()
    {
        if (RoadEnd == k_everything) return;
        float end = truck.PlayerPosition;
        while (end < truck.PlayerPosition + k_furthest && IsInPicture(new Vector3(end, level.Line.HeightAt(end) + k_roadside, -Course.k_lane))) end += k_step;
        RoadEnd = MathF.Max(RoadEnd, BankBeyond(end));
    }

    /// <summary>Something at these places is known soon after one of them has come into the picture.</summary>
    public bool Knows(object thing, float x, params ReadOnlySpan<Vector3> places)
    {
        if (Remembers(x)) return true;
        if (m_seen.TryGetValue(thing, out float since)) return level.RaceTime > since + k_recognition;
        foreach (var place in places)
            if (IsInPicture(place))
            {
                m_seen[thing] = level.RaceTime;
                break;
            }
        return false;
    }

    // Players trust a booster, and a gap without a red sign: there will be a bank within reach.
    private float BankBeyond(float end)
    {
        bool isBoosted = false;
        foreach (var section in level.m_levelSections)
        {
            if (section.m_type == LevelSection.LevelSectionType.Booster && section.m_startPos.X < end)
                isBoosted = section.m_endPos.X > truck.PlayerPosition - k_furthest;
            if (section.m_type != LevelSection.LevelSectionType.Ravine) continue;
            if (section.m_endPos.X > end && (isBoosted || section.m_startPos.X < end)) return section.m_endPos.X + k_landing;
            isBoosted = false;
        }
        return end;
    }

    private static bool IsInPicture(Vector3 point)
    {
        var seen = Camera.Main!.ToScreen(point);
        var size = World.Current.Screen.Size;
        return seen is { X: > 0, Y: > 0, Z: > 0 } && seen.X < size.X && seen.Y < size.Y;
    }
}
