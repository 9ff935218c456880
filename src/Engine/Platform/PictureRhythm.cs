namespace Engine;

/// <summary>
/// When the next picture may begin. Most displays hold pictures back to their own rhythm; where one doesn't, more of them are only heat, and
/// they come unevenly.
/// </summary>
internal sealed class PictureRhythm
{
    private const int k_watched = 60;               // pictures
    private const double k_margin = 0.001, k_tooFast = 0.97, k_late = 1.05;

    private double m_next, m_watchedSince;
    private int m_pictures;
    private bool m_isOurs;

    /// <summary>The last picture took longer than the display leaves it. One that was held back took all of its time, and isn't late.</summary>
    public bool IsLate { get; private set; }

    /// <summary>How many seconds to rest.</summary>
    /// <param name="begun">When the picture was begun that is shown now.</param>
    /// <param name="picture">From one to the next, as the display says.</param>
    public double RestAfter(double begun, double now, double picture)
    {
        if (++m_pictures % k_watched == 0) Watch(now, picture);
        IsLate = now - begun > picture * k_late;
        m_next = m_isOurs ? Math.Max(m_next + picture, now) : begun + picture - k_margin;
        return m_next - now;
    }

    // No display that holds pictures back lets them come so early.
    private void Watch(double now, double picture)
    {
        double share = (now - m_watchedSince) / (k_watched * picture);
        if (share is < k_tooFast or > k_late) m_isOurs = share < k_tooFast;
        m_watchedSince = now;
    }
}
