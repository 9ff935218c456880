using Engine;

namespace BobbleRally;

/// <summary>Shows how much fuel is left. It turns red and shakes when there is little.</summary>
internal sealed class FuelGauge(Bar bar, Picture icon)
{
    private const float k_low = 0.25f;

    private bool m_isLow;

    /// <summary>Shows the level without animation, for the beginning of a race.</summary>
    public void Show(float level)
    {
        bar.Show(level);
        Warn(level < k_low);
    }

    public void Follow(float level)
    {
        if (level <= 0 && bar.Value > 0) EventRouter.Global.RouteEvent(AudioEventCode.RunOutOfFuel);
        bar.Value = level;
        if (level < k_low != m_isLow) Warn(level < k_low);
    }

    private void Warn(bool isLow)
    {
        m_isLow = isLow;
        bar.Fill.Style = isLow ? Kit.RedFill : Kit.GreenFill;
        icon.Owner.Require<Shaking>().IsEnabled = isLow;
    }
}
