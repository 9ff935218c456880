using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Tells of an obstacle two seconds before it matters, however fast the player's vehicle is. It stands between the lanes.</summary>
internal sealed class WarningSign : Component
{
    // Some drivers are a little faster than their vehicle is on the level, and behind a booster all are: up to twice as fast.
    private const float k_seconds = 2.2f, k_boosted = 2;
    private const float k_tooLate = 0.75f, k_clear = 1.5f;

    private Track? m_track;

    /// <summary>What it tells of; none while there is nothing.</summary>
    public LevelSection? Danger { get; private set; }

    /// <param name="model">"signwaits" for what moves or gives way, "signbreaks" for what breaks, "signstand" for what wants patience.</param>
    public static WarningSign AddTo(SceneObject obstacle, TrackTheme theme, string model)
    {
        var view = theme.AddModel(obstacle, model);
        view.Look = Look.Reflecting;
        return view.Owner.Add<WarningSign>();
    }

    public void Stand(Track track, LevelSection danger)
    {
        m_track = track;
        Danger = danger;
        float? place = FindPlace(track, danger);
        Owner.SetActive(place != null);
        if (place is { } x) Owner.Position = new Vector3(x, track.Line.HeightAt(x), 0);
    }

    /// <summary>For another vehicle.</summary>
    public void StandAnew()
    {
        if (m_track != null && Danger != null) Stand(m_track, Danger);
    }

    /// <summary>There is nothing to tell of.</summary>
    public void PutAway()
    {
        Danger = null;
        Owner.SetActive(false);
    }

    /// <summary>On the ground that leads to the danger, as early as it has to be or as that ground allows. None for the next in a row.</summary>
    private static float? FindPlace(Track track, LevelSection danger)
    {
        var sections = track.m_levelSections;
        int place = sections.IndexOf(danger);
        float start = danger.m_startPos.X, x = start - WayBefore(track, place);
        for (int i = place - 1; i >= 0 && sections[i].m_endPos.X > x - k_clear; i--)
        {
            var before = sections[i];
            if (before.m_type == LevelSection.LevelSectionType.Hill) continue;
            if (before.m_type != LevelSection.LevelSectionType.Booster)
            {
                if (start - before.m_endPos.X > k_tooLate * track.PlayerSpeed) return before.m_endPos.X + k_clear;
                if (before.m_type == danger.m_type && before.m_bridgeType == danger.m_bridgeType) return null;
            }
            x = MathF.Min(x, before.m_startPos.X - k_clear);
        }
        return MathF.Max(x, sections[0].m_startPos.X + k_clear);
    }

    /// <summary>As far as a vehicle comes in that time.</summary>
    private static float WayBefore(Track track, int place)
    {
        var sections = track.m_levelSections;
        float start = sections[place].m_startPos.X, way = k_seconds * track.PlayerSpeed;
        for (int i = place - 1; i >= 0 && start - sections[i].m_startPos.X < k_boosted * way; i--)
        {
            if (sections[i].m_type == LevelSection.LevelSectionType.Booster) return way + (start - sections[i].m_startPos.X) * (1 - 1 / k_boosted);
            if (sections[i].m_type != LevelSection.LevelSectionType.Hill) break;
        }
        return way;
    }
}
