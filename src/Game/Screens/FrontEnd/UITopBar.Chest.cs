using Engine;

namespace BobbleRally;

public sealed partial class UITopBar
{
    public Bar StuntBar { get; internal set; } = null!;
    public Label StuntTimerText { get; internal set; } = null!;

    internal Countdown StuntCountdown { get; set; } = null!;

    private const float k_least = 0.2f;         // less would look like an empty bar

    private bool m_isChestFull;

    private static StuntTracker Stunts => Game.Player.StuntTracker;

    public void OnStuntBonusClicked()
    {
        if (!ScreenCollection.CanPressButton()) return;
        if (Stunts.IsLocked) Game.ScreenManager.OpenPopup(UIStuntLockPopup.k_name);
        else if (Stunts.IsBarFull) UIStuntChestPopup.Open();
        else Game.ShowNews("STUNT_CHEST_TITLE", "STUNT_CHEST_FILL", popup: CommonPopups.k_chestNews);
    }

    /// <summary>A full chest is yellow, as it can be pressed.</summary>
    private void ShowFull(bool isFull)
    {
        if (isFull == m_isChestFull) return;
        m_isChestFull = isFull;
        StuntButton.Owner.Require<ButtonLook>().Style = isFull ? Styles.Yellow : Styles.Blue;
    }

    private void UpdateStuntChest()
    {
        if (!StuntButton.Owner.IsActive) return;
        bool isLocked = Stunts.IsLocked;
        StuntTimerText.Owner.SetActive(isLocked);
        StuntBar.Owner.SetActive(!isLocked && Stunts.XP > 0);
        if (isLocked) StuntCountdown.Show(Stunts.SecondsUntilNextStuntChest);
        else StuntBar.Value = MathF.Max(Stunts.XP / Stunts.XPNeededForStuntChest, k_least);
        ShowFull(Stunts.IsBarFull);
        StuntBar.Fill.Tint = Color.White with { A = Stunts.IsBarFull ? MathF.Sin(10 * (float)Time.RealNow) * 0.5f + 1 : 1 };
    }
}
