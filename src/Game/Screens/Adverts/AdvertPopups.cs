using Engine;

namespace BobbleRally;

/// <summary>The look of popups that offer an advertisement for a reward, and of the one that tells how to get rid of advertisements.</summary>
internal static class AdvertPopups
{
    private const float k_width = 640, k_height = 396, k_switch = 50;

    public static void AddTo(World world)
    {
        world.Templates.Add(UITimedOfferPopup.k_name, BuildOffer);
        world.Templates.Add(AdsManager.k_messagePopup, BuildMessage);
    }

    private static void BuildOffer(SceneObject owner)
    {
        var popup = owner.AddPopup<UITimedOfferPopup>(k_width, k_height, out var frame);
        frame.Title.Text = "TIMED_OFFER_TITLE";
        Kit.Icon("tv").In(frame.Window).At(Corner.TopLeft, -64, -66, 136, 136);
        Kit.Text("TIMED_OFFER_BODY", 24, name: "Body").In(frame.Window).At(Corner.Top, 0, 52, k_width - 120, 36);
        popup.m_amounts = PrizeAmounts.Build().In(frame.Window).At(Corner.Top, 0, 98, k_width - 60, 110);
        popup.m_fillBar = Kit.Bar("Time", Kit.GreenFill).In(frame.Window).At(Corner.Top, -50, 226, 400, 22);
        popup.m_timeRemainingText = Kit.Title("", 26, Styles.Display, "Seconds").In(frame.Window).At(Corner.Top, 215, 220, 100, 34);
        AddSwitch(popup, frame);
        popup.m_cancelButton = Kit.Button("Cancel", Styles.Blue, "BUTTON_NO_THANKS", 28).Size(236, 84);
        popup.m_watchAdButton = Kit.Button("Watch", Styles.Green, "BUTTON_WATCH", 32, "tv", 48).Size(300, 84);
        Kit.Line(26, popup.m_cancelButton, popup.m_watchAdButton).In(frame.Window).At(Corner.Bottom, 0, 30, k_width, 84);
        popup.m_cancelButton.Clicked += popup.OnCancelClicked;
        popup.m_watchAdButton.Clicked += popup.OnVideoIncentiveClicked;
        popup.FirstSelectedUIObject = popup.m_cancelButton;
    }

    private static void BuildMessage(SceneObject owner)
    {
        const float Foot = 128;
        var popup = owner.AddPopup<UIAdsMessagePopup>(k_width, 312, out var frame);
        popup.TitleText = frame.Title;
        popup.BodyText = frame.AddBody(Foot);
        popup.TitleText.Text = "ADS_MESSAGE_TITLE";
        popup.BodyText.Text = "STORE_ADVERTS";
        Kit.Icon("tv").In(frame.Window).At(Corner.TopLeft, -64, -66, 136, 136);
        var cancel = Kit.Button("Cancel", Styles.Blue, "BUTTON_NO_THANKS", 28).Size(256, 76);
        var shop = Kit.Button("Shop", Styles.Green, "STORE_TITLE", 32, "cart", 44).Size(256, 76);
        Kit.Line(28, cancel, shop).In(frame.Window).At(Corner.Bottom, 0, 32, k_width, 76);
        cancel.Clicked += popup.OnCancelClicked;
        shop.Clicked += popup.OnShopClicked;
        popup.FirstSelectedUIObject = cancel;
    }

    /// <summary>Adds the switch for refusing further offers. Only some players have it.</summary>
    public static void ShowSwitch(UITimedOfferPopup popup)
    {
        popup.m_disableAdsRow.Owner.SetActive(true);
        popup.m_disableAdsRow.Owner.Parent!.Require<Box>().SizeDelta = new(k_width, k_height + k_switch);
    }

    private static void AddSwitch(UITimedOfferPopup popup, Frame frame)
    {
        popup.m_disableAdsButton = Kit.Switch("No more offers").Size(76, 40);
        var text = Kit.Text("TIMED_OFFER_NO_MORE", 20).Size(0, 30);
        text.FitsText = true;
        text.Wraps = false;
        popup.m_disableAdsRow = Kit.Line(14, popup.m_disableAdsButton, text).In(frame.Window).At(Corner.Bottom, 0, 128, k_width - 80, 42);
        popup.m_disableAdsRow.Owner.SetActive(false);
    }
}
