namespace Engine;

/// <summary>What is still free of a row of places.</summary>
internal sealed class Gaps(int count)
{
    private readonly List<(int First, int Count)> m_all = [(0, count)];         // from left to right, and never side by side

    public bool AreAll => m_all is [(0, var free)] && free == count;

    /// <summary>The first of so many places side by side. None where there is no such gap.</summary>
    public int? Take(int wanted)
    {
        int i = 0;
        while (i < m_all.Count && m_all[i].Count < wanted) i++;
        if (i == m_all.Count) return null;
        var (first, free) = m_all[i];
        if (free == wanted) m_all.RemoveAt(i);
        else m_all[i] = (first + wanted, free - wanted);
        return first;
    }

    public void Give(int first, int given)
    {
        int i = 0;
        while (i < m_all.Count && m_all[i].First <= first) i++;
        m_all.Insert(i, (first, given));
        Join(i);
        if (i > 0) Join(i - 1);
    }

    private void Join(int i)
    {
        if (i + 1 == m_all.Count || m_all[i].First + m_all[i].Count != m_all[i + 1].First) return;
        m_all[i] = (m_all[i].First, m_all[i].Count + m_all[i + 1].Count);
        m_all.RemoveAt(i + 1);
    }
}
