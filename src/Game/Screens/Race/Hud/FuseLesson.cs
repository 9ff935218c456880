namespace BobbleRally;

/// <summary>
/// Teaches the player to brake before burning powder kegs, which are the first thing that needs the brake. Until the player has seen some of them
/// explode ahead of the vehicle, a finger points at the brake.
/// </summary>
internal sealed class FuseLesson(PedalFinger brake)
{
    private const int k_blasts = 2;
    private const float k_moving = 3;

    private bool m_isBurning, m_isShown;

    public void Begin()
    {
        m_isBurning = false;
        Point(false);
    }

    public void Follow(Level level, TruckController truck)
    {
        if (!Game.RaceMode.HasLessons || Game.Player.SeenBlasts >= k_blasts && !m_isShown) return;
        bool isBurning = !truck.IsDead && level.HasFuseAhead(truck.PlayerPosition);
        if (m_isBurning && !isBurning && !truck.IsDead) Game.Player.SeenBlasts++;
        m_isBurning = isBurning;
        Point(isBurning && truck.RigidBodyNear.Velocity.X > k_moving);
    }

    private void Point(bool isWanted)
    {
        if (isWanted == m_isShown) return;
        m_isShown = isWanted;
        if (isWanted) brake.Say("RACE_BRAKE", ControlTexts.BrakeKey);
        else brake.Vanish();
    }
}
