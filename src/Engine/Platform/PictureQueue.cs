namespace Engine;

/// <summary>
/// Frames in flight: keeps at most one picture on its way through the graphics card. Drivers take up to three before they let a game wait, and each
/// one lies between the player's hand and eye.
/// </summary>
/// <param name="mark">Marks the end of a picture; 0 where that can't be done.</param>
/// <param name="reach">Waits for a mark. False when the driver seems to have lost it.</param>
internal sealed class PictureQueue(Func<nint> mark, Func<nint, bool> reach)
{
    private const int k_mostLost = 3;

    private nint m_last;
    private int m_lost;

    /// <summary>After each picture: waits until the one before is finished. A driver that loses several marks in a row is asked no more.</summary>
    public void Wait()
    {
        if (m_lost == k_mostLost) return;
        nint before = m_last;
        m_last = mark();
        if (before != 0) m_lost = reach(before) ? 0 : m_lost + 1;
    }
}
