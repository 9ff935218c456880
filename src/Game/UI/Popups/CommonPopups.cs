using Engine;

namespace BobbleRally;

/// <summary>The looks of the popups that the whole game uses.</summary>
internal static class CommonPopups
{
    private const float k_width = 620, k_buttonWidth = 256, k_buttonHeight = 76, k_foot = 128;

    public static void AddTo(World world)
    {
        world.Templates.Add(Game.k_confirmationPopupName, popup => BuildQuestion(popup, "toy-truck"));
        world.Templates.Add(Game.k_twoButtonConfirmationPopupName, popup => BuildQuestion(popup, "toy-truck"));
        world.Templates.Add("PurchasePopup", popup => BuildQuestion(popup, "cart"));
        world.Templates.Add("GameFeedbackPopup", popup => BuildQuestion(popup, "heart"));
        world.Templates.Add(Game.k_loadingPopup, BuildLoading);
    }

    private static void BuildQuestion(SceneObject owner, string icon)
    {
        var popup = owner.AddPopup<UIConfirmationPopup>(k_width, 312, out var frame);
        (popup.TitleText, popup.BodyText) = (frame.Title, frame.AddBody(k_foot));
        Kit.Icon(icon).In(frame.Window).At(Corner.TopLeft, -64, -66, 136, 136);

        var confirm = Kit.Button("Confirm", Styles.Green, "BUTTON_OK", 32).Size(k_buttonWidth, k_buttonHeight);
        var cancel = Kit.Button("Cancel", Styles.Blue, "BUTTON_CANCEL", 32).Size(k_buttonWidth, k_buttonHeight);
        Kit.Line(28, cancel, confirm).In(frame.Window).At(Corner.Bottom, 0, 32, k_width, k_buttonHeight);
        confirm.Clicked += popup.OnConfirmButtonClicked;
        cancel.Clicked += popup.OnCancelButtonClicked;
        (popup.ConfirmText, popup.CancelText) = (confirm.Owner.Require<ButtonLook>().Caption, cancel.Owner.Require<ButtonLook>().Caption);
        (popup.CancelButton, popup.FirstSelectedUIObject) = (cancel, confirm);
        popup.ConfirmNavigationController = confirm.Owner.Add<UINavigationController>();
    }

    private static void BuildLoading(SceneObject owner)
    {
        owner.AddPopup<UILoadingPopup>(380, 230, out var frame);
        frame.Title.Text = "POPUP_LOADING";
        var toy = Kit.Icon("toy-truck", "Toy").In(frame.Window).At(Corner.Middle, 0, -18, 150, 150);
        toy.Owner.Add<Animator>().Controller = ScreenMotion.Driving;
    }
}
