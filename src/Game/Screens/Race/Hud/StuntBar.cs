using Engine;

namespace BobbleRally;

/// <summary>Shows how full the stunt chest is, or how long it takes until it can be filled again.</summary>
internal sealed class StuntBar(Bar bar, Label timer)
{
    private const float k_share = 0.1f;

    private readonly Countdown m_countdown = new(timer, Countdown.Clock);

    public void Follow(StuntTracker stunts, Time time)
    {
        bool isLocked = stunts.IsLocked;
        timer.Owner.SetActive(isLocked);
        if (isLocked) m_countdown.Show(stunts.SecondsUntilNextStuntChest);
        float full = isLocked ? 0 : stunts.XP / stunts.XPNeededForStuntChest;
        bar.Show(isLocked ? 0 : float.Lerp(bar.Value, MathF.Min(full, 1), k_share));
        bar.Fill.Tint = Color.White with { A = full >= 1 ? 1 + 0.5f * MathF.Sin(10 * (float)time.RealNow) : 1 };
    }
}
