using Engine;

namespace BobbleRally;

/// <summary>
/// Who still taps the gas would miss the results: a tap there also means to go on. So the hands have to rest for a moment, unless they never do.
/// </summary>
internal sealed class RestingHands(Input input, Time time)
{
    private const double k_guardSeconds = 0.5, k_mostGuardSeconds = 3;

    private double m_arrival, m_guard, m_lastPress;

    /// <summary>A key or button was down in the frame before.</summary>
    private bool m_wasHeld;

    /// <summary>False until the hands that drove have noticed that the race is over.</summary>
    public bool MayAct { get; set; }

    /// <param name="pause">For so long at least the player only looks.</param>
    public void Arrive(double pause = k_guardSeconds)
    {
        m_arrival = time.RealNow;
        m_guard = pause;
    }

    /// <param name="isThere">The results have come in.</param>
    public void Watch(bool isThere)
    {
        if (input.IsAnyHeld && !m_wasHeld) m_lastPress = time.RealNow;
        m_wasHeld = input.IsAnyHeld;
        MayAct |= isThere && !input.IsHeld(Key.MouseLeft) && !HasJustArrived;
    }

    private bool HasJustArrived =>
        time.RealNow < m_arrival + m_guard || time.RealNow < m_lastPress + m_guard && time.RealNow < m_arrival + k_mostGuardSeconds;
}
