/*
 * Lets the chosen truck start again at a higher prestige level, when its set allows it. A click
 * previews the new honours on the turntable and opens a popup, which gets Prestige and a way to
 * undo the preview as callbacks.
 */
using Engine;

namespace BobbleRally;

public sealed partial class UIVehicleScreen
{
    /// <summary>In the place of the way to the next vehicle, when there is none to go any more.</summary>
    public Button PrestigeButton { get; set; } = null!;

    private bool MayPrestige => Choice.Set.MayPrestige(Choice.Truck);

    public void UpdatePrestigeButton() => PrestigeButton.Owner.SetActive(MayPrestige);

    public void OnPrestigeClicked()
    {
        if (!MayPrestige || !ScreenCollection.CanPressButton()) return;
        var truck = Choice.Truck;
        // A truck at level 2 is previewed with the honours of level 3.
        Room?.TryOn(truck.HonoursAt(Game.UpgradeLibrary.GetPrestigeLevel(truck.Name) + 1) with { Growth = default });      // its parts start again
        Game.ScreenManager.OpenPopup(UIPrestigePopup.k_name, new UIPrestigePopup.PrestigePopupData(truck, Prestige, () => Room?.TryOn(truck.Honours)));
    }

    private void Prestige()
    {
        // When the truck refuses, the preview is taken back. The refresh below runs either way.
        if (Choice.Truck.Prestige())
        {
            Game.FrontEndAudio.PrestigeSuccess.Play();
            Room?.Honour();
            Praise.Show(BraskCore.Localise("PRESTIGE_DONE"), Choice.Truck.LocalisedName);
        }
        else Room?.TryOn(Choice.Truck.Honours);
        UpdateVehicleButtons();
        RefreshSelectedVehicleInfo();
        EventRouter.Global.RouteEvent(Currency.Event.BalanceUpdate, Choice.Truck);
        UpdateButtonNavigation();
        FocusOnMainAction();
    }
}
