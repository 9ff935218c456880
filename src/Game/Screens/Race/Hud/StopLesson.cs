namespace BobbleRally;

/// <summary>
/// Teaches what the red sign means: here you have to brake. Until the player has got past some of them, a finger points at the brake as soon as the
/// vehicle would come too early.
/// </summary>
internal sealed class StopLesson(PedalFingers fingers)
{
    private const int k_signs = 2;
    private const float k_moving = 3, k_room = 3;

    private bool m_isAhead, m_isShown;

    public void Begin()
    {
        m_isAhead = false;
        Point(false);
    }

    public void Follow(Level level, TruckController truck)
    {
        if (!Game.RaceMode.HasLessons || Game.Player.SeenStops >= k_signs && !m_isShown) return;
        var stop = truck.IsDead ? null : level.StopAfter(truck.PlayerPosition);
        if (m_isAhead && stop == null && !truck.IsDead) Game.Player.SeenStops++;
        m_isAhead = stop != null;
        float speed = truck.RigidBodyNear.Velocity.X;
        // In the air, the brake only lowers the nose.
        Point(speed > k_moving && stop?.Way < speed * stop?.Seconds + k_room && (fingers.Brake.IsShown || truck.AreWheelsGrounded));
    }

    private void Point(bool isWanted)
    {
        // Before a bad landing, another lesson takes the fingers. After it, this one speaks again.
        m_isShown = m_isShown && fingers.Brake.IsShown;
        if (isWanted == m_isShown || isWanted && fingers.AreShown) return;
        m_isShown = isWanted;
        if (isWanted) fingers.Brake.Say("RACE_BRAKE", ControlTexts.BrakeKey);
        else fingers.Brake.Vanish();
    }
}
