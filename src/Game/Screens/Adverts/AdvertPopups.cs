using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The look of popups that offer an advertisement for a reward, and of the one that tells how to get rid of advertisements.</summary>
internal static class AdvertPopups
{
    private const float k_width = 620, k_height = 396, k_switch = 50;

    public static void AddTo(World world)
    {
        world.Templates.Add(UITimedOfferPopup.k_name, BuildOffer);
        world.Templates.Add(AdsManager.k_messagePopup, BuildMessage);
    }

    private static void BuildOffer(SceneObject owner)
    {
        var popup = owner.AddPopup<UITimedOfferPopup>(k_width, k_height, out var frame);
        frame.Title.Text = "TIMED_OFFER_TITLE";
        frame.Poster("tv");
        Kit.Text("TIMED_OFFER_BODY", 30, Styles.Dark, "Body").In(frame.Content).At(Corner.Top, 0, 48, frame.Room - 60, 42);
        popup.m_amounts = PrizeAmounts.Build(106).In(frame.Content).At(Corner.Top, 0, 94, frame.Room - 60, 110);
        popup.m_clock = EggTimer.Build().In(frame.Content).At(Corner.TopRight, -40, -78, EggTimer.Size, EggTimer.Size);
        popup.m_watchAdButton = Kit.Button("Watch", Styles.Green, "BUTTON_WATCH", 32, "tv", 48);
        popup.m_cancelButton = frame.AddAnswers(popup.m_watchAdButton, popup.OnVideoIncentiveClicked, popup.OnCancelClicked, "BUTTON_NO_THANKS");
        popup.FirstSelectedUIObject = popup.m_cancelButton;
    }

    private static void BuildMessage(SceneObject owner)
    {
        var popup = owner.AddPopup<UIAdsMessagePopup>(540, 430, out var frame);
        frame.Poster("cart");
        frame.Title.Text = "ADS_MESSAGE_TITLE";
        frame.AddBody().Text = "STORE_ADVERTS";
        var shop = Kit.Button("Shop", Styles.Green, "STORE_TITLE", 32, "cart", 44);
        popup.FirstSelectedUIObject = frame.AddAnswers(shop, popup.OnShopClicked, popup.OnCancelClicked, "BUTTON_NO_THANKS");
    }

    /// <summary>Adds the switch for refusing further offers. Only some players have it.</summary>
    public static void AddSwitch(UITimedOfferPopup popup)
    {
        var frame = popup.Frame!;
        frame.Window.Box.SizeDelta += new Vector2(0, k_switch);
        popup.m_disableAdsButton = Kit.Switch("No more offers").Size(76, 40);
        var text = Kit.Text("TIMED_OFFER_NO_MORE", Styles.SmallSize, Styles.Dark).Size(0, 30);
        text.FitsText = true;
        text.Wraps = false;
        Kit.Line(14, popup.m_disableAdsButton, text).In(frame.Content).At(Corner.Bottom, 0, 128, frame.Room - 80, 42);
        UIElement.LocaliseTextComponent(text);
    }
}
