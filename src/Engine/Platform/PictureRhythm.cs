namespace Engine;

/// <summary>
/// When the next picture may begin, and how much time it shows. Most displays hold pictures back to their own rhythm; where one doesn't, more of them
/// are only heat, and they come unevenly.
/// </summary>
internal sealed class PictureRhythm
{
    private const int k_round = 120, k_watched = 60;            // pictures: at first they may only fill the driver's queue
    private const double k_margin = 0.002, k_tooFast = 0.97, k_late = 1.05;
    private const double k_soonest = 0.5;                       // of a picture

    private readonly DisplayClock m_clock = new();
    private double m_next, m_watchedSince, m_picture;
    private int m_pictures;
    private bool m_isOurs, m_isDisplays;

    /// <summary>How many seconds the next picture shows.</summary>
    /// <param name="passed">Since the last one was begun.</param>
    public double Even(double passed) => m_clock.Next(passed, m_isOurs || m_picture == 0 ? null : m_picture);

    /// <summary>How many seconds to rest.</summary>
    /// <param name="begun">When the picture was begun that is shown now.</param>
    /// <param name="picture">From one to the next, as the display says.</param>
    public double RestAfter(double begun, double now, double picture)
    {
        m_picture = picture;
        if (++m_pictures % k_round == k_round - k_watched) m_watchedSince = now;
        if (m_pictures % k_round == 0) Watch(now);
        m_next = m_isOurs ? Math.Max(m_next + picture, now) : begun + (m_isDisplays ? picture * k_soonest : picture - k_margin);
        return m_next - now;
    }

    /// <summary>Pictures have been left out: how often they came says nothing about the display.</summary>
    public void Pause() => m_pictures = 0;

    // No display that holds pictures back lets them come so early. One that does is left to it: who rests and wakes late would miss its next picture.
    private void Watch(double now)
    {
        double share = (now - m_watchedSince) / (k_watched * m_picture);
        if (share is < k_tooFast or > k_late) m_isOurs = share < k_tooFast;
        m_isDisplays = !m_isOurs && (m_isDisplays || share <= k_late);
    }
}
