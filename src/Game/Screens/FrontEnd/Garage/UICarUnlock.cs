/*
 * Presents a newly unlocked vehicle by name and picture, and runs the optional close action when
 * the player continues or goes back.
 */
using Engine;

namespace BobbleRally;

/// <summary>A new vehicle is the player's. It stands on the turntable behind, in the light.</summary>
public sealed class UICarUnlock : PopupBase<UICarUnlock.CarUnlockData>
{
    public const string k_name = "CarUnlock";

    public Label NameLabel { get; set; } = null!;
    public Picture VehicleImage { get; set; } = null!;

    public sealed class CarUnlockData(Truck truck, Action? closeAction = null) : PopupData
    {
        public Truck Truck { get; } = truck;
        public Action? CloseAction { get; } = closeAction;
    }

    public void OnContinueButtonClicked() => Answer(Data?.CloseAction);

    public override bool OnBackButton()
    {
        // A press during the opening is swallowed: it closes nothing, yet still counts as handled.
        if (HasTransitionedIn) OnContinueButtonClicked();
        return true;
    }

    protected override void OnPopupDataRecieved(CarUnlockData popupData)
    {
        // Upper case depends on the language, so the player's culture is used.
        NameLabel.Text = popupData.Truck.LocalisedName.ToUpper(Localisation.Here.Culture);
        VehicleImage.Sprite = popupData.Truck.Picture;
        // Picture (0.15 + 0.6) and name (0.45 + 0.3) both settle at 0.75 s.
        VehicleImage.ScaleTo(1, 0.6f, Ease.BackOut, from: 0.2f, wait: 0.15f);
        NameLabel.ScaleTo(1, 0.3f, Ease.BackOut, from: 1.8f, wait: 0.45f);
    }
}
