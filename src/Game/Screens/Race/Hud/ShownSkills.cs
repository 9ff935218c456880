namespace BobbleRally;

/// <summary>
/// Notices what the player can already do, so that the popups after a race needn't explain it: releasing the gas or
/// braking in a jump, and then landing safely.
/// </summary>
internal sealed class ShownSkills
{
    // In seconds: shorter jumps don't count, and neither do landings that the mascot doesn't survive for this long.
    private const float k_jump = 0.6f, k_safe = 0.7f;

    // A player who has released the gas this often doesn't need the brake to keep the nose down.
    private const int k_often = 3;

    private const int k_brakeTutorial = 1, k_mascotTutorial = 2;

    private double m_groundedAt;
    private bool m_hadGas, m_hasLetGo, m_hasBraked, m_hasLanded;
    private int m_timesLetGo;

    public void Begin() => m_hasLetGo = m_hasBraked = m_hasLanded = m_hadGas = false;

    public void Follow(TruckController truck, double now)
    {
        if (truck.IsDead) Begin();
        else if (m_hasLanded && now > m_groundedAt + k_safe) Note();
        else if (truck.AreWheelsGrounded || truck.AreShellsGrounded) Land(truck, now);
        else if (!m_hasLanded) Fly(truck);
    }

    private void Fly(TruckController truck)
    {
        m_hasLetGo |= m_hadGas && !truck.RightInput;
        m_hasBraked |= truck.AirControl.Pedals.Turning < 0;
    }

    private void Land(TruckController truck, double now)
    {
        if (m_hasLanded) return;
        m_hasLanded = (m_hasLetGo || m_hasBraked) && now > m_groundedAt + k_jump;
        if (!m_hasLanded) m_hasLetGo = m_hasBraked = false;
        m_groundedAt = now;
        m_hadGas = truck.RightInput;
    }

    private void Note()
    {
        if (m_hasLetGo)
        {
            m_timesLetGo++;
            Game.Player.SetTutorialSeen(k_mascotTutorial, true);
        }
        if (m_hasBraked || m_timesLetGo >= k_often) Game.Player.SetTutorialSeen(k_brakeTutorial, true);
        Begin();
    }
}
