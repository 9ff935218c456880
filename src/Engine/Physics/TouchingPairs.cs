namespace Engine;

/// <summary>Which colliders touch in this step, and which did in the last one.</summary>
internal sealed class TouchingPairs
{
    private Dictionary<long, (Collider, Collider)> m_now = [], m_before = [];

    public void BeginStep()
    {
        (m_now, m_before) = (m_before, m_now);
        m_now.Clear();
    }

    /// <summary>False when this step has the pair already.</summary>
    public bool Add(Collider a, Collider b) => m_now.TryAdd(NumberOf(a, b), (a, b));

    public bool IsNew(Collider a, Collider b) => !m_before.ContainsKey(NumberOf(a, b));

    public void FindEnded(List<(Collider, Collider)> ended)
    {
        ended.Clear();
        foreach (var (number, pair) in m_before)
            if (!m_now.ContainsKey(number)) ended.Add(pair);
    }

    private static long NumberOf(Collider a, Collider b) => (long)a.Id << 32 | (uint)b.Id;
}
