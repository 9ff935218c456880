using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Warns of an obstacle. The sign stands between the lanes, so far ahead that the player's vehicle passes it two seconds before the obstacle.
/// When the vehicle is there, it sinks out of the way, so that the mascot doesn't get lost before a board.
/// </summary>
internal sealed class WarningSign : Component
{
    // The time is a little longer than two seconds, as vehicles can get somewhat faster than on level ground. Behind a booster they are up to twice as fast.
    internal const float k_seconds = 2.2f;

    private const float k_boosted = 2;
    private const float k_tooLate = 0.75f, k_clear = 1.5f;
    private const float k_reached = 6, k_sinking = 0.25f;        // metres ahead of the vehicle, seconds

    private Track? m_track;
    private ModelView m_view = null!;
    private string? m_usual, m_stop;
    private StopLamps? m_lamps;
    private float m_size = 1;

    /// <summary>The obstacle of which the sign warns, or null.</summary>
    public LevelSection? Danger { get; private set; }

    /// <summary>The red one is taller than a mascot, and stays: who has stopped beside it has to see why.</summary>
    private bool StaysUp => m_stop != null && m_view.Model == m_stop;

    /// <param name="model">"signwaits" for obstacles that move or give way, "signbreaks" for those that break, and "signstand" for those
    /// at which the vehicle has to wait.</param>
    public static WarningSign AddTo(SceneObject obstacle, TrackTheme theme, string model)
    {
        var view = theme.AddModel(obstacle, model);
        view.Look = Look.Reflecting;
        var sign = view.Owner.Add<WarningSign>();
        sign.m_view = view;
        return sign;
    }

    /// <summary>Lets the sign also be the red one, for an obstacle at which players have to brake on some tracks.</summary>
    public void AddStop(TrackTheme theme)
    {
        m_usual = m_view.Model;
        m_stop = theme.ModelOf(StopLamps.k_sign);
        m_lamps = StopLamps.AddTo(Owner);
    }

    public void ShowStop(bool isWanted)
    {
        m_view.Model = isWanted ? m_stop : m_usual;
        m_lamps!.Owner.SetActive(isWanted);
    }

    public void Stand(Track track, LevelSection danger)
    {
        m_track = track;
        Danger = danger;
        float? place = FindPlace(track, danger);
        Owner.SetActive(place != null);
        if (place is { } x) Owner.Position = new Vector3(x, track.Line.HeightAt(x), 0);
    }

    /// <summary>To be called when the vehicle has changed.</summary>
    public void StandAnew()
    {
        if (m_track != null && Danger != null) Stand(m_track, Danger);
    }

    /// <summary>Hides the sign, as there is no obstacle to warn of.</summary>
    public void PutAway()
    {
        Danger = null;
        Owner.SetActive(false);
    }

    protected override void OnEnabled() => Grow(1);

    protected override void OnFrame()
    {
        if (Game.Course is not { } course) return;
        bool isReached = Owner.Position.X - course.PlayerPosition < k_reached;
        float size = Math.Clamp(m_size + (isReached && !StaysUp ? -1 : 1) * Time.Delta / k_sinking, 0, 1);
        if (size != m_size) Grow(size);
    }

    private void Grow(float size)
    {
        m_size = size;
        m_view.IsEnabled = size > 0;
        Owner.LocalScale = new Vector3(MathF.Max(size, 0.01f));
    }

    /// <summary>
    /// The x for the sign: far enough before the danger, but not before another obstacle in between. Null if the danger directly follows another one
    /// of its kind, which has a sign already.
    /// </summary>
    internal static float? FindPlace(Track track, LevelSection danger)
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

    /// <summary>The distance that a vehicle covers in the time for which the sign warns.</summary>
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
