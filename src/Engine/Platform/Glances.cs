namespace Engine;

/// <summary>
/// How often a window is drawn while its player works in another one: seldom enough for that work. A window that has never had the
/// player's attention, as on a screen without a desktop, is drawn as ever.
/// </summary>
internal sealed class Glances
{
    private const double k_shortest = 0.1, k_longest = 10, k_share = 0.03;       // seconds, and of one core

    private bool m_hadFocus, m_hasFocus;
    private double m_last, m_workAtLast;

    public bool AreEnough => m_hadFocus && !m_hasFocus;

    public void Look(bool hasFocus)
    {
        m_hasFocus = hasFocus;
        m_hadFocus |= hasFocus;
    }

    /// <param name="now">Seconds of a steady clock.</param>
    /// <param name="work">Seconds that all cores have spent on the game so far.</param>
    public bool IsDue(double now, double work)
    {
        double since = now - m_last;
        if (since < k_shortest || since < k_longest && work - m_workAtLast > since * k_share) return false;
        m_last = now;
        m_workAtLast = work;
        return true;
    }
}
