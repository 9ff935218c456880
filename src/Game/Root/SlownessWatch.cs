namespace BobbleRally;

/// <summary>Tells a machine that is too slow from one that was busy for a moment: it takes some bad seconds in a row.</summary>
internal sealed class SlownessWatch
{
    private const double k_look = 1;
    private const int k_patience = 3;

    private readonly double[] m_badRates = new double[k_patience];
    private double m_since = double.NaN;
    private int m_pictures, m_badLooks;

    /// <summary>How many pictures came in a second that has just ended, if they were enough.</summary>
    public double? FluentRate { get; private set; }

    /// <summary>What comes next has nothing to do with what was.</summary>
    public void Rest()
    {
        m_since = double.NaN;
        m_badLooks = 0;
        FluentRate = null;
    }

    /// <param name="now">In seconds.</param>
    /// <param name="pictures">All that have been drawn so far.</param>
    /// <param name="wanted">So many a second are enough.</param>
    /// <returns>How many a second it draws, when that is plainly too few.</returns>
    public double? Look(double now, int pictures, double wanted)
    {
        FluentRate = null;
        if (now - m_since < k_look) return null;
        double rate = (pictures - m_pictures) / (now - m_since);
        bool isKnown = !double.IsNaN(m_since) && pictures >= m_pictures;
        m_since = now;
        m_pictures = pictures;
        if (!isKnown) return null;
        if (rate >= wanted)
        {
            m_badLooks = 0;
            FluentRate = rate;
            return null;
        }
        m_badRates[m_badLooks++] = rate;
        if (m_badLooks < k_patience) return null;
        Rest();
        return m_badRates.Average();
    }
}
