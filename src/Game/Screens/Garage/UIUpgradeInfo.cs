// One part of the vehicle: how good it is, and what the next level costs.
//   UIUpgradeInfo.Buying   from the press to the better part
//   UIUpgradeInfo.Held     one level after the other
//   UIUpgradeInfo.Wait     a level that is paid now and comes later
//   UIUpgradeInfo.Advert   a level for watching an advertisement
using Engine;

namespace BobbleRally;

public sealed partial class UIUpgradeInfo : UIElement
{
    public static readonly string[]
        k_upgradeNames = ["UPGRADES_SPEED", "UPGRADES_GRIP", "UPGRADES_STABILITY", "UPGRADES_TILT"],
        k_upgradeNameTitles = ["UPGRADES_SPEED_TITLE", "UPGRADES_GRIP_TITLE", "UPGRADES_STABILITY_TITLE", "UPGRADES_TILT_TITLE"],
        k_upgradeDescriptions = ["UPGRADES_SPEED_DESC", "UPGRADES_GRIP_DESC", "UPGRADES_STABILITY_DESC", "UPGRADES_TILT_DESC"];

    /// <summary>What the player will notice on the next hill, in a few words.</summary>
    internal static readonly string[] k_upgradePromises =
        ["UPGRADES_SPEED_PROMISE", "UPGRADES_GRIP_PROMISE", "UPGRADES_STABILITY_PROMISE", "UPGRADES_TILT_PROMISE"];

    private const int k_countable = 10;       // the steps of so many levels tell their number at a glance

    private Truck m_truck = null!;
    private UpgradeComponent m_upgradeComponent = null!;
    private bool m_isUnlocked, m_showConfirmationPopup = true;

    // While a hint speaks of something else, the row's button stays off, also when coins come in.
    private bool m_isHeldBack;

    /// <summary>Nothing is sold on the player's first visit, so the row has a padlock instead of a price.</summary>
    public bool IsForLater { get; set; }

    public UIVehicleScreen? ParentScreen { get; set; }
    public Label NameLabel { get; set; } = null!;
    public Label LevelLabel { get; set; } = null!;
    public Label MaxLevelLabel { get; set; } = null!;

    /// <summary>In the place of the bar while the next level is on its way.</summary>
    public Label NoteLabel { get; set; } = null!;
    public UpgradeBar ValueBar { get; set; } = null!;
    public Component CostTag { get; set; } = null!;
    public CoinIcon CoinIcon { get; set; } = null!;
    public Component Lock { get; set; } = null!;
    public Component FreeBadge { get; set; } = null!;
    public Button Button { get; set; } = null!;

    public UpgradeComponent UpgradeComp => m_upgradeComponent;
    public bool IsAffordable => Missing <= 0 && !IsWaiting;

    private ButtonLook Look => Button.Owner.Require<ButtonLook>();
    private int Part => (int)m_upgradeComponent.UpgradePart;
    private string DontShowKey => UIUpgradePopup.k_dontShowKey + k_upgradeNameTitles[Part];

    public void SetComponent(Truck truck, UpgradeComponent component, bool isUnlocked)
    {
        m_truck = truck;
        m_upgradeComponent = component;
        m_isUnlocked = isUnlocked;
        CoinIcon.Colours = truck.CoinColours;
        NameLabel.Text = BraskCore.Localise(k_upgradeNames[Part]);
        ReadDontShow();
        UpdateButton();
    }

    public void UpdateButton()
    {
        if (IsWaiting) m_upgradeComponent.ActivateWaitTimer();
        SetLevelLabel(m_upgradeComponent.Level, m_upgradeComponent.MaxLevel);
        SetCostLabel(m_upgradeComponent.CostForNextLevel.Quantity, m_upgradeComponent.IsMaxLevel);
        ValueBar.Show(m_truck, m_upgradeComponent);
        ValueBar.Owner.SetActive(!IsWaiting);
        NoteLabel.Text = IsWaiting ? BraskCore.LocaliseFormat("UPGRADES_WAIT", Countdown.ShortClock(m_upgradeComponent.RemainingSeconds)) : "";
        FreeBadge.Owner.SetActive(m_watchToEarnActive);
        Enable(!m_isHeldBack);
    }

    /// <summary>A part at its last level can't be bought, and neither can parts of a locked vehicle.</summary>
    public void Enable(bool enable)
    {
        m_isHeldBack = !enable;
        Button.IsInteractable = enable && !IsForLater && !m_upgradeComponent.IsMaxLevel && m_isUnlocked;
        Button.Owner.Require<Breathing>().IsEnabled = Button.IsInteractable && (IsAffordable || m_watchToEarnActive);
    }

    public void Select() => GamepadController.SetSelectedElement(Button);

    /// <summary>"SPEED 2".</summary>
    internal static string TitleOf(UpgradeLibrary.UpgradePart part, int level) => $"{BraskCore.Localise(k_upgradeNameTitles[(int)part])} {Kit.Plain(level)}";

    internal static string PromiseOf(UpgradeLibrary.UpgradePart part) => BraskCore.Localise(k_upgradePromises[(int)part]);

    private int Missing => m_upgradeComponent.CostForNextLevel.Quantity - Currency.GetBalance(m_truck.CurrencyName);

    private void ReadDontShow() => m_showConfirmationPopup = BraskPlayerPrefs.GetInt(DontShowKey, 0) == 0;

    private void SetLevelLabel(int level, int maxLevel)
    {
        LevelLabel.Text = Kit.Plain(level);
        MaxLevelLabel.Text = "/ " + Kit.Plain(maxLevel);
        LevelLabel.Owner.Parent!.SetActive(maxLevel > k_countable);
    }

    private void SetCostLabel(int cost, bool isMaxLevel)
    {
        bool isLocked = !m_isUnlocked || IsForLater;
        Lock.Owner.SetActive(isLocked);
        CostTag.Owner.SetActive(!isLocked);
        CoinIcon.Owner.SetActive(!isMaxLevel && !IsWaiting);
        GemIcon.Owner.SetActive(IsWaiting);
        Look.Caption!.Text = isMaxLevel ? BraskCore.Localise("UPGRADES_MAX") : Kit.Number(IsWaiting ? m_upgradeComponent.PriceOfNoWait.Quantity : cost);
        NameLabel.Style = isMaxLevel ? Styles.DarkQuiet : Styles.Dark;
        Look.StyleWhenDisabled = isLocked ? GarageRows.LockedStyle : isMaxLevel ? GarageRows.CompleteStyle : null;
        Look.Style = IsAffordable || IsWaiting || m_watchToEarnActive ? GarageRows.PriceStyle : GarageRows.PriceStyle.Disabled;
    }
}
