// One part of the vehicle: how good it is, and what makes it better.
//   UIUpgradeInfoBuying   from the press to the better part
using Engine;

namespace BobbleRally;

public sealed partial class UIUpgradeInfo : UIElement
{
    /// <summary>
    /// Parallel arrays, indexed by the number of the UpgradePart. A new part needs an entry at the
    /// same position in each of them and in GarageLayout's s_parts.
    /// </summary>
    public static readonly string[]
        k_upgradeNames = ["UPGRADES_SPEED", "UPGRADES_GRIP", "UPGRADES_STABILITY", "UPGRADES_TILT"],
        k_upgradeNameTitles = ["UPGRADES_SPEED_TITLE", "UPGRADES_GRIP_TITLE", "UPGRADES_STABILITY_TITLE", "UPGRADES_TILT_TITLE"],
        k_upgradeDescriptions = ["UPGRADES_SPEED_DESC", "UPGRADES_GRIP_DESC", "UPGRADES_STABILITY_DESC", "UPGRADES_TILT_DESC"];

    private Truck m_truck = null!;
    private UpgradeComponent m_upgradeComponent = null!;
    private bool m_isUnlocked, m_showConfirmationPopup = true;

    public UIVehicleScreen? ParentScreen { get; set; }
    public Label LevelLabel { get; set; } = null!;
    public Steps LevelBar { get; set; } = null!;
    public CoinIcon CoinIcon { get; set; } = null!;
    public Button Button { get; set; } = null!;

    public UpgradeComponent UpgradeComp => m_upgradeComponent;

    private ButtonLook Look => Button.Owner.Require<ButtonLook>();
    private int Part => (int)m_upgradeComponent.UpgradePart;
    /// <summary>
    /// The key holds the part but not the vehicle, so a wish not to be asked again about grip
    /// counts for every vehicle.
    /// </summary>
    private string DontShowKey => "DontShowUpgradePrompt" + k_upgradeNameTitles[Part];

    /// <summary>
    /// Has to run before the other methods, because they read the component that is set here.
    /// </summary>
    public void SetComponent(Truck truck, UpgradeComponent component, bool isUnlocked)
    {
        (m_truck, m_upgradeComponent, m_isUnlocked) = (truck, component, isUnlocked);
        CoinIcon.Colours = truck.CoinColours;
        // A missing entry reads as 0, which means that the popup is shown.
        m_showConfirmationPopup = BraskPlayerPrefs.GetInt(DontShowKey, 0) == 0;
        UpdateButton();
    }

    public void UpdateButton()
    {
        int level = m_upgradeComponent.Level, most = m_upgradeComponent.MaxLevel;
        LevelLabel.Text = BraskCore.LocaliseFormat("UPGRADES_LEVEL", level);
        GarageLayout.SetSteps(LevelBar, most);
        LevelBar.Value = level;
        SetCostLabel(m_upgradeComponent.CostForNextLevel.Quantity, m_upgradeComponent.IsMaxLevel);
        // Undoes an earlier Enable(false), so a hint that blocks rows must do it after the
        // refresh.
        Enable(true);
    }

    /// <summary>Nothing brings a complete part or somebody else's vehicle further.</summary>
    public void Enable(bool enable) => Button.IsInteractable = enable && !m_upgradeComponent.IsMaxLevel && m_isUnlocked;

    public void Select()
    {
        if (BraskInput.UI.HasNavigableType) GamepadController.SetSelectedElement(Button);
    }

    private void SetCostLabel(int cost, bool isMaxLevel)
    {
        CoinIcon.Owner.SetActive(!isMaxLevel);
        Look.Caption!.Text = isMaxLevel ? BraskCore.Localise("UPGRADES_MAX") : Kit.Number(cost);
        // A complete part's button is disabled by Enable, so its yellow look has to be set as the
        // disabled style. Null drops it again when the row gets another vehicle.
        Look.StyleWhenDisabled = isMaxLevel ? Styles.Yellow with { Radius = GarageLayout.BuyRadius } : null;
        // ReadyButNeedsRainbowCurrency does not count as affordable here, although the purchase
        // can still go through with gems.
        bool isAffordable = m_isUnlocked && m_upgradeComponent.CheckUpgradeAvailabilty() is UpgradeComponent.UpgradeResult.ReadyToProcess;
        Look.Style = GarageLayout.PriceStyle(isAffordable || isMaxLevel);
    }
}
