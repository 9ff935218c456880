using Engine;

namespace BobbleRally;

public sealed partial class UIHudScreen
{
    private const float k_share = 0.1f;

    internal Bar m_stuntBar = null!;
    internal Label m_stuntTimerText = null!;
    internal Countdown m_stuntCountdown = null!;

    private static StuntTracker Stunts => Game.Player.StuntTracker;

    /// <summary>How full the chest is, or when it can be filled again. Nothing as long as no chest can be opened.</summary>
    private void ShowStuntBar()
    {
        if (!Stunts.HasChest)
        {
            m_stuntBar.Owner.SetActive(false);
            return;
        }
        m_stuntBar.Owner.SetActive(true);
        bool isLocked = Stunts.IsLocked;
        m_stuntTimerText.Owner.SetActive(isLocked);
        if (isLocked) m_stuntCountdown.Show(((Stunts.UnlockTime ?? Time.UtcNow) - Time.UtcNow).TotalSeconds);
        float full = isLocked ? 0 : Stunts.XP / Stunts.XPNeededForStuntChest;
        m_stuntBar.Show(isLocked ? 0 : float.Lerp(m_stuntBar.Value, MathF.Min(full, 1), k_share));
        m_stuntBar.Fill.Tint = Color.White with { A = full >= 1 ? 1 + 0.5f * MathF.Sin(10 * (float)Time.RealNow) : 1 };
    }
}
