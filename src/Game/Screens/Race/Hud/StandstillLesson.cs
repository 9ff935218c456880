using Engine;

namespace BobbleRally;

/// <summary>
/// If the player stands at the wall of a switchback for a moment, a finger points at the brake until the
/// vehicle moves, as the way on leads backwards. Who has backed away from the start is shown the gas instead: behind it, there is only a wall.
/// </summary>
internal sealed class StandstillLesson(PedalFingers fingers)
{
    private const float k_patience = 2.5f, k_still = 1;

    private float m_place;
    private double m_since;
    private bool m_hasLooked, m_isShown;

    public void Begin() => Leave(float.NaN, 0);

    public void Follow(Level level, TruckController truck, Time time)
    {
        if (truck.IsDead || !(MathF.Abs(truck.PlayerPosition - m_place) < k_still)) Leave(truck.PlayerPosition, time.Now);
        else if (!m_hasLooked && time.Now > m_since + k_patience) Look(level, truck.PlayerPosition);
    }

    private void Look(Level level, float x)
    {
        m_hasLooked = true;
        bool isBehindStart = x < Course.k_startX - k_still;
        m_isShown = isBehindStart || level.m_levelSections.Exists(
            section => section.m_type == LevelSection.LevelSectionType.Switchback && x > section.m_startPos.X && x < section.m_endPos.X);
        if (isBehindStart) fingers.Gas.Say("RACE_GAS");
        else if (m_isShown) fingers.Brake.Say("RACE_BACKWARDS", ControlTexts.BrakeKey);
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
