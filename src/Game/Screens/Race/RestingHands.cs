using Engine;

namespace BobbleRally;

/// <summary>
/// Protects the results from players who are still pressing the gas, as any key also goes on to the next screen. It waits until no key has been
/// pressed for a moment, but not for ever.
/// </summary>
internal sealed class RestingHands(World world)
{
    private const double k_guardSeconds = 0.5, k_mostGuardSeconds = 3;

    private double m_arrival, m_guard, m_lastPress;

    /// <summary>A key or button was held in the previous frame.</summary>
    private bool m_wasHeld;

    /// <summary>False until it is clear that the player has noticed the end of the race.</summary>
    public bool MayAct { get; set; }

    /// <param name="pause">The least time in seconds for which input is ignored.</param>
    public void Arrive(double pause = k_guardSeconds)
    {
        m_arrival = world.Time.RealNow;
        m_guard = pause;
    }

    /// <param name="isThere">The results have appeared.</param>
    public void Watch(bool isThere)
    {
        if (world.Input.IsAnyHeld && !m_wasHeld) m_lastPress = world.Time.RealNow;
        m_wasHeld = world.Input.IsAnyHeld;
        MayAct |= isThere && !world.Input.IsHeld(Key.MouseLeft) && !HasJustArrived;
    }

    private bool HasJustArrived =>
        world.Time.RealNow < m_arrival + m_guard || world.Time.RealNow < m_lastPress + m_guard && world.Time.RealNow < m_arrival + k_mostGuardSeconds;
}
