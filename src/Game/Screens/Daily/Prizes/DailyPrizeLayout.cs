/*
 * Builds the widgets of the two prize popups and links them to the code that changes them later.
 * Each Build method adds its screen, gives it a timeline from DailyPrizeMotion, and stores in the
 * popup's fields the widgets that the popup updates itself. The timelines address boxes by name,
 * so the boxes they fade or scale are named with the constants of DailyPrizeMotion. Texts that are
 * empty here are filled once the popup has its data.
 */
using Engine;

namespace BobbleRally;

/// <summary>What the player has won is above the cup, or at the upper left beside a long bar. The counters are at the upper right.</summary>
internal static class DailyPrizeLayout
{
    public static void BuildPrizes(SceneObject owner)
    {
        var popup = owner.AddScreen<UIDailyRacePrizes>(PrizeLayout.Motion);
        var show = popup.AddShow(DailyPrizeMotion.Prizes);
        // The number and the name share this box, so that the timeline can fade or scale both at
        // once.
        var amount = Interface.New<Box>(DailyPrizeMotion.Amount).In(show).At(Corner.Top, 0, 108, 700, 150);
        popup.m_amount = PrizeAmounts.Build().In(amount).At(Corner.Top, 0, 0, 700, 112);
        popup.m_mysteryBoxTruckName = Kit.Title("", 32, Styles.Display, "Source").In(amount).At(Corner.Bottom, 0, 0, 700, 40);
        popup.m_heading = AddHeading(show);
        AddOpener(popup, show);
        // Both counters take the same place, as SetupNextReward activates at most one of them.
        popup.m_softCurrency = Kit.CoinCounter("Coins", out _, 62).In(show).At(Corner.TopRight, 30, 26, 236, 62);
        popup.m_premiumCurrency = Kit.Counter("Gems", "gem", 62).In(show).At(Corner.TopRight, 30, 26, 236, 62);
    }

    public static void BuildTokens(SceneObject owner)
    {
        var popup = owner.AddScreen<UIDailyQuellonReward>(PrizeLayout.Motion);
        var show = popup.AddShow(DailyPrizeMotion.Tokens);
        var amount = Interface.New<Box>(DailyPrizeMotion.Amount).In(show).At(Corner.TopLeft, 36, 40, 620, 180);
        popup.m_coinsToAwardText = Kit.Title("", 124, Styles.Shout, "Number").In(amount).At(Corner.TopLeft, 0, 0, 620, 132);
        popup.m_explanation = Kit.Title("", 32, Styles.Display, "Source").In(amount).At(Corner.TopLeft, 8, 136, 560, 40);
        popup.m_coinsToAwardText.Align = popup.m_explanation.Align = Align.Start;
        AddBar(popup, show);
        // The heading goes into the opener's box and not straight into the show, so it appears
        // with the button once a box is won, and fades with it in the "Opened" state.
        AddHeading(AddOpener(popup, show));
        var vehicle = Interface.New<Box>(DailyPrizeMotion.Vehicle).In(show).At(Corner.Top, 0, 20, 1200, 150);
        popup.m_truckName = Kit.Title("", 84, Styles.Charged, "Name").In(vehicle).At(Corner.Top, 0, 0, 1200, 96);
        popup.m_rewardAmountText = Kit.Title("", 34, Styles.Display, "News").In(vehicle).At(Corner.Top, 0, 98, 1000, 44);
        popup.m_currency = Kit.CoinCounter("Coins", out _, 62).In(show).At(Corner.TopRight, 30, 26, 236, 62);
    }

    /// <summary>The box opens by itself, but who presses it needn't wait.</summary>
    private static Box AddOpener<T>(CupPopup<T> popup, Box show) where T : PopupData
    {
        var place = Interface.New<Box>(DailyPrizeMotion.Ready).In(show).Fill();
        var button = Kit.MainButton("Open", "GIFT_READY", 44).In(place).At(Corner.Bottom, 0, 20, 384, 84);
        // A press at the wrong moment does no harm to the sequence, as Press checks the timeline's
        // state itself.
        button.Clicked += popup.Press;
        popup.FirstSelectedUIObject = button;
        return place;
    }

    /// <summary>On the curtain, between the amount and its counter.</summary>
    private static Label AddHeading(Box show) => Kit.Title("DAILY_WON", 76, Styles.Shout, "Heading").In(show).At(Corner.Top, 0, 22, 440, 92);

    /// <summary>Shows how many tokens are still missing for a vehicle. It is at the top, as it would hide the cheering toys at the bottom.</summary>
    private static void AddBar(UIDailyQuellonReward popup, Box show)
    {
        const float Width = 520, Height = 62;
        // The frame is 630 by 86 and the bar 520 by 48, which leaves space at the ends for the
        // icons. Its name lets the "Won" state fade it.
        var frame = Kit.Panel(DailyPrizeMotion.Bar, Styles.Glass with { Radius = 40, Border = 4, Alpha = 0.95f }).In(show)
            .At(Corner.TopRight, 44, 44, Width + 110, Height + 24);
        popup.m_coinBar = Kit.Bar("Tokens", Kit.YellowFill with { Top = 0xd9a8ff, Bottom = 0x8a4be8, Edge = 0xb070ff, Radius = 24 }).In(frame)
            .At(Corner.Middle, 6, 0, Width, Height - 14);
        popup.m_coinBarText = Kit.Title("", 34, Styles.Display, "Count").In(frame).At(Corner.Middle, 6, 0, 240, 44);
        // Kept in a field because the thrown tokens fly to it, and it pops as the bar fills.
        popup.m_tokenImage = Kit.Icon("bolt", "Token").In(frame).At(Corner.Left, -22, 0, 104, 104);
        Kit.Icon("gift", "Prize").In(frame).At(Corner.Right, -26, 4, 100, 100);
    }
}
