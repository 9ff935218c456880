namespace Engine;

/// <summary>Packs rectangles from the top down: each lies where it ends soonest, on what is there already.</summary>
internal sealed class Skyline(int width)
{
    // How far down what lies there reaches, from left to right.
    private readonly List<(int X, int Width, int Bottom)> m_steps = [(0, width, 0)];

    public void Clear()
    {
        m_steps.Clear();
        m_steps.Add((0, width, 0));
    }

    /// <returns>False when it would end below this height.</returns>
    public bool TryPlace(int itsWidth, int itsHeight, int height, out (int X, int Y) corner)
    {
        int best = -1, end = int.MaxValue, waste = int.MaxValue;
        for (int i = 0; i < m_steps.Count && m_steps[i].X + itsWidth <= width; i++)
        {
            var (top, lost) = Rest(i, itsWidth);
            if (top + itsHeight > height || top + itsHeight > end || (top + itsHeight == end && lost >= waste)) continue;
            best = i;
            end = top + itsHeight;
            waste = lost;
        }
        corner = best < 0 ? default : (m_steps[best].X, end - itsHeight);
        if (best >= 0) Raise(best, itsWidth, end);
        return best >= 0;
    }

    /// <summary>Where something that begins with this step comes to lie, and the room that stays empty below the steps it covers.</summary>
    private (int Top, int Lost) Rest(int first, int itsWidth)
    {
        int top = 0, lost = 0, right = m_steps[first].X + itsWidth;
        for (int i = first; i < m_steps.Count && m_steps[i].X < right; i++) top = Math.Max(top, m_steps[i].Bottom);
        for (int i = first; i < m_steps.Count && m_steps[i].X < right; i++)
            lost += (top - m_steps[i].Bottom) * (Math.Min(m_steps[i].X + m_steps[i].Width, right) - m_steps[i].X);
        return (top, lost);
    }

    private void Raise(int first, int itsWidth, int bottom)
    {
        int left = m_steps[first].X, right = left + itsWidth, covered = first;
        while (covered < m_steps.Count && m_steps[covered].X + m_steps[covered].Width <= right) covered++;
        if (covered < m_steps.Count && m_steps[covered].X < right)
            m_steps[covered] = (right, m_steps[covered].X + m_steps[covered].Width - right, m_steps[covered].Bottom);
        m_steps.RemoveRange(first, covered - first);
        m_steps.Insert(first, (left, itsWidth, bottom));
    }
}
