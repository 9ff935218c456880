using Engine;

namespace BobbleRally;

public sealed partial class UITopBar
{
    public Bar StuntBar { get; internal set; } = null!;
    public Label StuntTimerText { get; internal set; } = null!;

    internal Countdown StuntCountdown { get; set; } = null!;

    private const float k_least = 0.2f;         // less would look like an empty bar

    private static StuntTracker Stunts => Game.Player.StuntTracker;

    public void OnStuntBonusClicked()
    {
        if (!ScreenCollection.CanPressButton()) return;
        if (Stunts.IsLocked) Game.ScreenManager.OpenPopup(UIStuntLockPopup.k_name);
        else if (Stunts.IsBarFull) UIStuntChestPopup.Open();
        else Game.ShowNews("STUNT_CHEST_TITLE", "STUNT_CHEST_FILL", popup: CommonPopups.k_chestNews);
    }

    private void UpdateStuntChest()
    {
        if (!StuntButton.Owner.IsActive) return;
        bool isLocked = Stunts.IsLocked;
        StuntTimerText.Owner.SetActive(isLocked);
        StuntBar.Owner.SetActive(!isLocked && Stunts.XP > 0);
        if (isLocked) StuntCountdown.Show(Stunts.SecondsUntilNextStuntChest);
        else StuntBar.Value = MathF.Max(Stunts.XP / Stunts.XPNeededForStuntChest, k_least);
        var (look, style) = (StuntButton.Owner.Require<ButtonLook>(), Stunts.IsBarFull ? TopBarLayout.Ready : TopBarLayout.Quiet);
        if (look.Style != style) look.Style = style;
        StuntBar.Fill.Tint = Color.White with { A = Stunts.IsBarFull ? MathF.Sin(10 * (float)Time.RealNow) * 0.5f + 1 : 1 };
    }
}
