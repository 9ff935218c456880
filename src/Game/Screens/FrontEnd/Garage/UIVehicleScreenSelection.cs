using Engine;

namespace BobbleRally;

public sealed partial class UIVehicleScreen
{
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
        if (HasTransitionedIn && BraskInput.UI.HasNavigableType) GamepadController.SetSelectedElement(MainAction);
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
        for (int i = 0; i < m_upgradeInfoUIs.Length; i++)
            m_upgradeInfoUIs[i].SetComponent(m_selectedTruck, m_selectedTruck.UpgradeComponents[i], m_selectedTruck.IsUnlocked);
        SetUnlockLevelBar();
    }

    public void EnableSelectButton(bool enable) => SelectButton.IsInteractable = enable;

    public void OnMagnetButtonClicked() => m_selectedTruck.HasCoinMagnet = MagnetButton.IsOn;

    /// <summary>To drive the vehicle, or to win it.</summary>
    private Selectable MainAction => m_selectedTruck.IsUnlocked ? SelectButton : UnlockVehicleButton;
}
