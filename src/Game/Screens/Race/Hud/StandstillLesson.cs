using Engine;

namespace BobbleRally;

/// <summary>
/// If the player stands at the wall of a switchback for a moment, a finger points at the brake until the
/// vehicle moves, as the way on leads backwards. Who doesn't get away from the start is shown the gas instead, even if the vehicle
/// bounces off the wall there again and again.
/// </summary>
internal sealed class StandstillLesson(PedalFingers fingers)
{
    private const float k_patience = 2.5f, k_still = 1;
    private const float k_start = 0;         // the line; all before it is one place

    private float m_place;
    private double m_since;
    private bool m_hasLooked, m_isShown;

    public void Begin() => Leave(float.NaN, 0);

    public void Follow(Level level, TruckController truck, Time time)
    {
        float x = MathF.Max(truck.PlayerPosition, k_start);
        bool isOnTheWay = !(MathF.Abs(x - m_place) < k_still) || x == k_start && truck.RightInput;
        if (!level.HasRaceStarted || truck.IsDead || isOnTheWay) Leave(x, time.Now);
        else if (!m_hasLooked && time.Now > m_since + k_patience) Look(level, x);
    }

    private void Look(Level level, float x)
    {
        m_hasLooked = true;
        m_isShown = x == k_start || level.m_levelSections.Exists(
            section => section.m_type == LevelSection.LevelSectionType.Switchback && x > section.m_startPos.X && x < section.m_endPos.X);
        if (x == k_start) fingers.Gas.Say("RACE_GAS");
        else if (m_isShown) fingers.Brake.Say("RACE_BACKWARDS");
    }

    private void Leave(float place, double now)
    {
        if (m_isShown) fingers.Vanish();
        m_place = place;
        m_since = now;
        m_hasLooked = false;
        m_isShown = false;
    }
}
