using Engine;

namespace BobbleRally;

public sealed partial class UIVehicleScreen
{
    /// <summary>In the place of the way to the next vehicle, when there is none to go any more.</summary>
    public Button PrestigeButton { get; set; } = null!;

    private bool MayPrestige => m_selectedSet.MayPrestige(m_selectedTruck);

    public void UpdatePrestigeButton() => PrestigeButton.Owner.SetActive(MayPrestige);

    public void OnPrestigeClicked()
    {
        if (!MayPrestige || !ScreenCollection.CanPressButton()) return;
        var truck = m_selectedTruck;
        m_room?.TryOn(truck.HonoursAt(Game.UpgradeLibrary.GetPrestigeLevel(truck.Name) + 1) with { Growth = default });      // its parts start again
        Game.ScreenManager.OpenPopup(UIPrestigePopup.k_name, new UIPrestigePopup.PrestigePopupData(truck, Prestige, () => m_room?.TryOn(truck.Honours)));
    }

    private void Prestige()
    {
        if (m_selectedTruck.Prestige())
        {
            Game.FrontEndAudio.PrestigeSuccess.Play();
            m_room?.Honour();
            Praise.Show(BraskCore.Localise("PRESTIGE_DONE"), m_selectedTruck.LocalisedName);
        }
        else m_room?.TryOn(m_selectedTruck.Honours);
        UpdateVehicleButtons();
        RefreshSelectedVehicleInfo();
        EventRouter.Global.RouteEvent(Currency.Event.BalanceUpdate, m_selectedTruck);
        UpdateButtonNavigation();
        FocusOn(MainAction);
    }
}
