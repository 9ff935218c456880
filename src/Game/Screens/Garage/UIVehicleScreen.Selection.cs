using Engine;

namespace BobbleRally;

public sealed partial class UIVehicleScreen
{
    private readonly AdvertOffer m_advertOffer = new();
    private bool m_showingSCAnim;

    /// <summary>Only for vehicles that are.</summary>
    public Component SuperchargedBadge { get; set; } = null!;

    public void OnVehicleSelected(int index)
    {
        if (index >= m_vehicleButtons.Length)
        {
            World.Log(LogKind.Error, $"[UIVehicleScreen] - Index '{index}' is not a valid vehicle button reference index.");
            return;
        }
        if (!m_vehicleButtons[index].AllowVehicleSwitch) return;
        m_selectedIndex = m_selectedSet.LastSelectedTruckIndex = index;
        m_selectedTruck = Game.Player.SelectedTruck = m_selectedSet.Trucks[index];
        EnableSelectButton(m_selectedTruck.IsUnlocked);
        RefreshSelectedVehicleInfo();
        EventRouter.Global.RouteEvent(UIEventCode.SwitchVehicleCoinColour, m_selectedTruck);
        m_room?.Show(m_selectedTruck);
        SetSuperchargeUI();
        if (!HasTransitionedIn) return;
        m_room?.Rev();
        Praise.Show(m_selectedTruck.LocalisedName.ToUpper(Localisation.Here.Culture), m_selectedTruck.LocalisedPraise);
        UpdateButtonNavigation();
        FocusOn(MainAction);
    }

    public void EnableVehicleButtons(bool enable)
    {
        foreach (var button in m_vehicleButtons) button.Enable(enable);
    }

    public void UpdateVehicleButtons()
    {
        for (int i = 0; i < m_vehicleButtons.Length; i++) m_vehicleButtons[i].SetVehicle(i, isSelected: false);
    }

    public void RefreshSelectedVehicleInfo()
    {
        NameLabel.Text = m_selectedTruck.LocalisedName.ToUpper(Localisation.Here.Culture);
        MagnetButton.SetQuietly(m_selectedTruck.HasCoinMagnet);
        m_selectedTruck.ApplyUpgrades();
        for (int i = 0; i < m_upgradeInfoUIs.Length; i++)
            m_upgradeInfoUIs[i].SetComponent(m_selectedTruck, m_selectedTruck.UpgradeComponents[i], m_selectedTruck.IsUnlocked);
        SetUnlockLevelBar();
        SetW2EUpgradeUI();
    }

    public void SetW2EUpgradeUI() => m_advertOffer.Renew(m_selectedTruck, m_upgradeInfoUIs);

    /// <summary>A vehicle that has just been supercharged changes before the player's eyes, once.</summary>
    public void SetSuperchargeUI()
    {
        bool isSupercharged = m_selectedTruck.IsSupercharged;
        SuperchargedBadge.Owner.SetActive(isSupercharged);
        NameLabel.Style = isSupercharged ? Styles.Charged : Styles.Title;
        if (!HasTransitionedIn || !isSupercharged || m_selectedTruck.HasSCAnimBeenShown) return;
        OnSuperchargeTruck();
        m_selectedTruck.HasSCAnimBeenShown = true;
    }

    public void OnSuperchargeTruck()
    {
        m_showingSCAnim = true;
        m_room?.Supercharge(then: () => Run(GuideAfterReveal()));
    }

    public void ShowSCFtueIfAppropriate()
    {
        if (!UISuperchargedFtuePopup.IsShown(0)) Game.ScreenManager.OpenPopup(UISuperchargedFtuePopup.k_name);
    }

    public void EnableSelectButton(bool enable) => SelectButton.IsInteractable = enable;

    public void OnMagnetButtonClicked() => m_selectedTruck.HasCoinMagnet = MagnetButton.IsOn;

    /// <summary>To drive the vehicle, or to win it.</summary>
    private Selectable MainAction => m_selectedTruck.IsUnlocked ? SelectButton : m_offer != null ? UpsellOfferButton : UnlockVehicleButton;

    private void Choose(int index)
    {
        if (m_vehicleButtons[index].IsToggled) OnVehicleSelected(index);
        else m_vehicleButtons[index].Select();
    }

    private void ShowSet()
    {
        string number = $"{Kit.Plain(m_selectedSet.Index + 1)} / {Kit.Plain(Game.SetLibrary.NumberActiveSets)}";
        GroupIndexLabel.Text = BraskCore.LocaliseFormat(SetLibrary.k_setNumberTextKey, number);
        GroupLabel.Text = m_selectedSet.LocalisedName;
        GroupBackground.Style = GarageLayout.SetStyle(m_selectedSet.Data);
        SetIcon.Sprite = MapLayout.PictureOf(m_selectedSet.Data);
    }

    // What was too expensive may not be so any more.
    private void OnBalanceChanged()
    {
        UpdateRows();
        SetUnlockLevelBar();
    }

    private void UpdateRows()
    {
        foreach (var row in m_upgradeInfoUIs) row.UpdateButton();
    }
}
