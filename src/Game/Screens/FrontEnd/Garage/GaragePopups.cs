/*
 * Registers the builders of the upgrade and the car unlock popups as templates of a world, under
 * the names by which they are opened. Each builder makes the popup component with its frame, hands
 * it the controls it fills in later, and connects the buttons to its handlers. Prices, names and
 * pictures are placeholders until the popup receives its data.
 */
using Engine;

namespace BobbleRally;

/// <summary>The looks of the popups that open in the garage.</summary>
internal static class GaragePopups
{
    private const float k_width = 620;

    public static void AddTo(World world)
    {
        // The name must be the one that UIUpgradeInfo passes to OpenPopup, and AddTo has to run
        // before that.
        world.Templates.Add(Game.k_upgradePopupName, BuildUpgrade);
        world.Templates.Add(UICarUnlock.k_name, BuildCarUnlock);
    }

    private static void BuildUpgrade(SceneObject owner)
    {
        var popup = owner.AddPopup<UIUpgradePopup>(k_width, 372, out var frame);
        (popup.TitleText, popup.BodyText) = (frame.Title, frame.AddBody(188));
        popup.DontShowToggle = Kit.Switch("Ask no more").In(frame.Window).At(Corner.BottomLeft, 150, 130, 76, 40);
        Kit.Text("UPGRADES_DONT_SHOW", 20).In(frame.Window).At(Corner.BottomLeft, 240, 130, 300, 40).Align = Align.Start;

        var cancel = Kit.Button("Cancel", Styles.Blue, "BUTTON_CANCEL", 32).Size(256, 76);
        var confirm = Kit.Button("Confirm", Styles.Green, "0", 34).Size(256, 76);
        // The price is the caption of the confirm button itself, so setting this label replaces
        // the "0".
        popup.UpgradeCostLabel = confirm.Owner.Require<ButtonLook>().Caption!;
        popup.CoinIcon = CoinIcon.Build("Coin", 42).In(popup.UpgradeCostLabel.Owner.Parent!.Require<Box>());
        // Puts the coin before the number within the caption's box.
        popup.CoinIcon.Owner.SetSiblingIndex(0);
        Kit.Line(28, cancel, confirm).In(frame.Window).At(Corner.Bottom, 0, 32, k_width, 76);
        confirm.Clicked += popup.OnConfirmButtonClicked;
        cancel.Clicked += popup.OnCancelButtonClicked;
        // Keys and gamepad start on the confirm button, not on cancel.
        popup.FirstSelectedUIObject = confirm;
    }

    private static void BuildCarUnlock(SceneObject owner)
    {
        var popup = owner.AddPopup<UICarUnlock>(k_width, 470, out var frame);
        frame.Title.Text = "UNLOCK_TITLE";
        var light = Kit.Panel("Light", Styles.Yellow with { Radius = 130, Lip = 0, Border = 0, Alpha = 0.35f, Drop = 0, Blur = 0, Shadow = 0 });
        light.In(frame.Window).At(Corner.Middle, 0, 56, 260, 260);
        popup.VehicleImage = Kit.Icon("toy-truck", "Vehicle").In(frame.Window).At(Corner.Middle, 0, 60, 270, 270);
        popup.NameLabel = Kit.Title("", 56, Styles.Shout, "Name").In(frame.Window).At(Corner.Bottom, 0, 112, k_width - 60, 66);
        var button = Kit.Button("Continue", Styles.Green, "UNLOCK_GREAT", 34).In(frame.Window).At(Corner.Bottom, 0, 28, 300, 78);
        button.Clicked += popup.OnContinueButtonClicked;
        popup.FirstSelectedUIObject = button;
    }
}
