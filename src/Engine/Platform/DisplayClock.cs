namespace Engine;

/// <summary>
/// Frame pacing: how much time each picture shows. A display that holds pictures back shows them at even distances, but wakes the game a little late,
/// and never equally late. Vehicles placed by the moment of waking would tremble. So the time between two pictures is a whole number of the display's
/// own, and the remainder flows in slowly: the game keeps to the clock. Where pictures don't come in such steps, each shows the time that has passed.
/// </summary>
internal sealed class DisplayClock
{
    private const double k_flow = 0.1;          // of the remainder, in each picture; enough for a display of 59.94 Hz that says 59
    private const double k_missed = 0.8;        // of a picture: whoever comes so late finds that the display has shown the last one again
    private const double k_uneven = 0.25;       // of a picture, on average: the times have nothing to do with the display
    private const double k_memory = 60;         // pictures

    private double m_left, m_late, m_unevenness = 1;

    /// <param name="passed">Seconds since the last picture was begun.</param>
    /// <param name="picture">From one to the next, as the display says. None: it doesn't hold them back.</param>
    public double Next(double passed, double? picture)
    {
        double step = picture is { } display ? Step(passed, display) : passed;
        m_left += passed - step;
        double flow = m_left * k_flow;
        m_left -= flow;
        return step + flow;
    }

    private double Step(double passed, double picture)
    {
        m_late += passed / picture;
        double pictures = Math.Max(Math.Floor(m_late + 1 - k_missed), 1);
        m_late = Math.Clamp(m_late - pictures, -1, 1);
        m_unevenness += (Math.Abs(m_late) - m_unevenness) / k_memory;
        m_late -= m_late * k_flow;
        return m_unevenness < k_uneven ? pictures * picture : passed;
    }
}
