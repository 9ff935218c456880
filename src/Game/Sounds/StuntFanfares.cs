using Engine;

namespace BobbleRally;

/// <summary>Limits the fanfares for stunts: two at once would only be noise, and one for each bump would mean nothing.</summary>
internal sealed class StuntFanfares
{
    private const double k_pause = 4, k_wheeliePause = 12;

    private double m_last = double.NegativeInfinity, m_lastWheelie = double.NegativeInfinity;

    public static void Play(AudioEventCode fanfare)
    {
        var world = World.Current;
        if (world.Own<StuntFanfares>().MayPlay(fanfare, world.Time.Now)) EventRouter.Global.RouteEvent(fanfare);
    }

    private bool MayPlay(AudioEventCode fanfare, double now)
    {
        bool isWheelie = fanfare == AudioEventCode.SuccessWheelie;
        if (now - m_last < k_pause || isWheelie && now - m_lastWheelie < k_wheeliePause) return false;
        m_last = now;
        if (isWheelie) m_lastWheelie = now;
        return true;
    }
}
