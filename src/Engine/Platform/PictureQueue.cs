namespace Engine;

/// <summary>
/// Frames in flight: keeps at most one picture on its way through the graphics card. Drivers take up to three before they let a game wait, and each
/// one lies between the player's hand and eye.
/// </summary>
/// <param name="mark">Marks the end of a picture; 0 where that can't be done.</param>
/// <param name="reach">Whether the card has come to this mark. If it is patient, it waits for that for a moment.</param>
internal sealed class PictureQueue(Func<nint> mark, Func<nint, bool, bool> reach)
{
    private nint m_last;
    private bool m_isLate;

    /// <summary>
    /// After each picture: waits until the one before is finished. If that takes too long, nobody waits again until the card has caught up. A driver
    /// that has lost the mark never does.
    /// </summary>
    public void Wait()
    {
        m_isLate = m_last != 0 && !reach(m_last, !m_isLate);
        if (!m_isLate) m_last = mark();
    }
}
