namespace Engine;

/// <summary>A key held in a text field works at once, and after a moment again and again.</summary>
internal struct KeyRepeat
{
    private const double k_delay = 0.4, k_interval = 0.06;

    private Key m_key;
    private double m_next;

    public bool IsPressed(Input input, Key key)
    {
        double now = World.Current.Time.RealNow;
        if (input.WentDownInText(key))
        {
            m_key = key;
            m_next = now + k_delay;
            return true;
        }
        if (m_key != key || now < m_next || !input.IsHeldInText(key)) return false;
        m_next = now + k_interval;
        return true;
    }
}
