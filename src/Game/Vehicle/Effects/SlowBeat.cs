using Engine;

namespace BobbleRally;

/// <summary>
/// The clock lingers over the hardest moments. The same frames only come later, so every drive ends where it would have, and no player gains or
/// loses time.
/// </summary>
internal sealed class SlowBeat(World world)
{
    private const double k_slowest = 0.35, k_leaving = 0.7;     // of the usual pace
    private const int k_landing = 5, k_crash = 10, k_leavingFrames = 2;
    private const int k_rest = 240;         // frames: a player who lands hard again and again isn't held up each time

    private readonly Pace m_pace = world.Own<Pace>();
    private int m_left, m_rest;

    public void Land()
    {
        if (m_rest > 0) return;
        m_rest = k_rest;
        Linger(k_landing);
    }

    public void Crash() => Linger(k_crash);

    /// <summary>To be called in each frame.</summary>
    public void Step()
    {
        m_rest = Math.Max(m_rest - 1, 0);
        if (m_left > 0) Linger(m_left - 1);
    }

    public void End()
    {
        if (m_left > 0) Linger(0);
    }

    private void Linger(int frames)
    {
        m_left = frames;
        m_pace.Tempo = frames == 0 ? 1 : frames <= k_leavingFrames ? k_leaving : k_slowest;
    }
}
