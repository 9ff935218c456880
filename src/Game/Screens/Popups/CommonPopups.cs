using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The look of the popups that the whole game uses.</summary>
internal static class CommonPopups
{
    /// <summary>The confirmation popup with a picture of the stunt chest.</summary>
    public const string k_chestNews = "StuntChestNewsPopup";

    private const float k_width = 620, k_buttonWidth = 256, k_buttonHeight = 76, k_foot = 128;

    public static void AddTo(World world)
    {
        world.Templates.Add(Game.k_confirmationPopupName, popup => BuildQuestion(popup, "toy-truck"));
        world.Templates.Add(Game.k_twoButtonConfirmationPopupName, popup => BuildQuestion(popup, "toy-truck"));
        world.Templates.Add(k_chestNews, popup => BuildQuestion(popup, "chest"));
        world.Templates.Add(ConsentQuestion.k_name, popup => BuildQuestion(popup, "shield", height: 372, yes: Styles.Blue));
        world.Templates.Add(UIAddFriendPopup.k_invitationPopupName, popup => BuildQuestion(popup, "globe", height: 372, yes: Styles.Blue));
        world.Templates.Add("PurchasePopup", BuildPurchase);
        world.Templates.Add("GameFeedbackPopup", popup => BuildQuestion(popup, "heart"));
        world.Templates.Add(Game.k_notEnoughPopupScreenName, popup => BuildNotEnough(popup, isPremium: false));
        world.Templates.Add(Game.k_notEnoughPremiumPopupScreenName, popup => BuildNotEnough(popup, isPremium: true));
        world.Templates.Add(Game.k_loadingPopup, BuildLoading);
    }

    /// <param name="yes">The colour of the yes button. It is green unless neither answer is preferable.</param>
    private static void BuildQuestion(SceneObject owner, string icon, float height = 312, PanelStyle? yes = null)
    {
        var popup = owner.AddPopup<UIConfirmationPopup>(k_width, height, out var frame);
        popup.TitleText = frame.Title;
        popup.BodyText = frame.AddBody(k_foot);
        Kit.Icon(icon).In(frame.Window).At(Corner.TopLeft, -64, -66, 136, 136);

        var (confirm, cancel) = AddChoice(frame, yes ?? Styles.Green);
        confirm.Clicked += popup.OnConfirmButtonClicked;
        cancel.Clicked += popup.OnCancelButtonClicked;
        popup.ConfirmText = confirm.Owner.Require<ButtonLook>().Caption;
        popup.CancelText = cancel.Owner.Require<ButtonLook>().Caption;
        popup.CancelButton = cancel;
        popup.FirstSelectedUIObject = confirm;
        popup.ConfirmNavigationController = confirm.Owner.Add<UINavigationController>();
    }

    /// <summary>Has a price in gems on its button.</summary>
    private static void BuildPurchase(SceneObject owner)
    {
        BuildQuestion(owner, "cart");
        var price = owner.Require<UIConfirmationPopup>().ConfirmText!.Owner.Parent!.Require<Box>();
        Kit.Icon("gem").Size(44, 44).In(price).Owner.SetSiblingIndex(0);
    }

    /// <summary>Shows what is missing. For a vehicle's coins, it also shows the gems that can replace them.</summary>
    private static void BuildNotEnough(SceneObject owner, bool isPremium)
    {
        const float Amounts = 58;
        var popup = owner.AddPopup<UINotEnoughPopup>(k_width, 370, out var frame);
        popup.TitleText = frame.Title;
        popup.BodyText = frame.AddBody(k_foot + Amounts);
        var premium = AddAmount(Kit.Icon("gem"), out var premiumText);
        popup.PremiumCurrencyText = premiumText;
        var amounts = Kit.Line(18).In(frame.Window).At(Corner.Bottom, 0, k_foot, k_width - 60, Amounts);
        if (!isPremium)
        {
            popup.CoinIcon = CoinIcon.Build("Coin", 46);
            popup.Exchange = Kit.Line(18, Kit.Sign(Sign.Forward).Size(30, 30), premium).Size(228, Amounts);
            amounts.With(AddAmount(popup.CoinIcon, out var coinText), popup.Exchange);
            popup.NormalCurrencyText = coinText;
        }
        else
        {
            // The amount is above the text, which tells where to get more.
            amounts.With(premium);
            amounts.At(Corner.Top, 0, 50, k_width - 60, Amounts);
            popup.BodyText.Box.AnchoredPosition -= new Vector2(0, Amounts);
            popup.Advice = "GEMS_FROM";
        }

        var (confirm, cancel) = AddChoice(frame, Styles.Green);
        confirm.Clicked += popup.OnConfirmButtonClicked;
        cancel.Clicked += popup.OnCancelButtonClicked;
        popup.ConfirmText = confirm.Owner.Require<ButtonLook>().Caption!;
        popup.FirstSelectedUIObject = confirm;
        popup.CancelButton = cancel;
        popup.BodyRoom = 112;
        popup.ConfirmNavigationController = confirm.Owner.Add<UINavigationController>();
    }

    private static Panel AddAmount(Component icon, out Label amount)
    {
        var glass = Kit.Panel("Amount", Styles.Groove with { Radius = 26 }).Size(180, 52);
        icon.In(glass).At(Corner.Left, 4, 0, 46, 46);
        amount = Kit.Title("", 30).In(glass).At(Corner.Right, 14, 0, 112, 44);
        return glass;
    }

    private static (Button Confirm, Button Cancel) AddChoice(Frame frame, PanelStyle yes)
    {
        var confirm = Kit.Button("Confirm", yes, "BUTTON_OK", 32).Size(k_buttonWidth, k_buttonHeight);
        var cancel = Kit.Button("Cancel", Styles.Blue, "BUTTON_CANCEL", 32).Size(k_buttonWidth, k_buttonHeight);
        Kit.Line(28, cancel, confirm).In(frame.Window).At(Corner.Bottom, 0, 32, k_width, k_buttonHeight);
        return (confirm, cancel);
    }

    private static void BuildLoading(SceneObject owner)
    {
        owner.AddPopup<UILoadingPopup>(380, 230, out var frame);
        owner.Require<Animator>().Controller = ScreenMotion.PatientPopup;
        frame.Title.Text = "POPUP_LOADING";
        var toy = Kit.Icon("toy-truck", "Toy").In(frame.Window).At(Corner.Middle, 0, -18, 150, 150);
        toy.Owner.Add<Animator>().Controller = ScreenMotion.Driving;
    }
}
