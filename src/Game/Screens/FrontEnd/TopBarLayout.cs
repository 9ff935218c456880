using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>The back button is on the left. On the right are the parts that the screen has asked for, side by side.</summary>
internal static class TopBarLayout
{
    private const float k_part = 62, k_margin = 22, k_width = 1100;

    public static UITopBar Build()
    {
        var bar = Interface.New<Box>("TopBar").At(Corner.Top, 0, 0, Canvas.ReferenceSize.X, UITopBar.k_height).Owner.Add<UITopBar>();
        Stretch(bar.Owner.Require<Box>());
        bar.BackButton = Kit.IconButton("Back", Styles.Blue, Sign.Back).In(bar).At(Corner.TopLeft, k_margin, 18, 70, k_part);
        bar.BackButton.Clicked += bar.OnBackClicked;
        bar.BackButton.Owner.Add<UINavigationController>().DownHandlers = [new()
        {
            EventString = UIVehicleScreen.k_parentScreenBackButtonDown,
            TransmissionType = UINavigationController.NavigationTransmissionType.Recieve,
            ConnectionType = UINavigationController.NavigationConnectionType.Self,
        }];
        AddCounters(bar);
        AddStuntButton(bar);
        AddGiftButton(bar);
        bar.AdvertButton = Kit.IconButton("Advert", Styles.Purple, "tv").Size(70, k_part);
        bar.AdvertButton.Clicked += bar.OnVideoIncentiveClicked;
        bar.Parts = Kit.Line(k_margin, bar.Stars, bar.Coins, bar.Premium, bar.StuntButton, bar.GiftButton, bar.AdvertButton)
            .In(bar).At(Corner.TopRight, k_margin, 18, k_width, k_part);
        bar.Parts.Align = Align.End;
        return bar;
    }

    // The window may be wider than the canvas was designed for.
    private static void Stretch(Box box)
    {
        box.AnchorMin = new(0, 1);
        box.AnchorMax = new(1, 1);
        box.SizeDelta = new(0, box.Size.Y);
    }

    private static void AddCounters(UITopBar bar)
    {
        bar.Coins = Kit.CoinCounter("Coins", out var icon).Size(170, 46);
        bar.CoinIcon = icon;
        bar.Premium = Gems(bar.OnStoreButtonClicked);
        bar.Stars = Kit.Counter("Stars", "star", 46).Size(150, 46);
        bar.Stars.Format = static stars => string.Create(CultureInfo.InvariantCulture, $"{stars}/{Game.SetLibrary.TotalStarCount}");
    }

    /// <summary>The counter for gems, with a button for buying more if there is a shop.</summary>
    public static Counter Gems(Action goToShop)
    {
        if (!Game.HasShop) return Kit.Counter("Gems", "gem", 46).Size(170, 46);
        var gems = Kit.Purse("Gems", "gem", out var plus).Size(196, 46);
        plus.Clicked += goToShop;
        return gems;
    }

    private static void AddStuntButton(UITopBar bar)
    {
        bar.StuntButton = Kit.IconButton("Stunt chest", Styles.Blue, "chest", 56).Size(86, k_part);
        bar.StuntButton.Clicked += bar.OnStuntBonusClicked;
        bar.StuntButton.Owner.Add<UINavigationController>().SelectionEvent = UITopBar.k_stuntButtonSelectEventName;
        bar.StuntBar = Kit.Bar("Bar", Kit.RedFill).In(bar.StuntButton).At(Corner.Bottom, 0, 8, 66, 12);
        bar.StuntTimerText = Kit.Title("", Styles.SmallTitle, Styles.Display, "Timer").In(bar.StuntButton).At(Corner.Bottom, 0, -11, 92, 24);
        bar.StuntCountdown = new Countdown(bar.StuntTimerText);
    }

    private static void AddGiftButton(UITopBar bar)
    {
        bar.GiftButton = Kit.Button("Gift", Styles.Purple, icon: "gift", iconSize: 52, text: "", size: 21).Size(172, k_part);
        bar.GiftButton.Clicked += bar.OnGiftClicked;
        bar.GiftTimerText = bar.GiftButton.Owner.Require<ButtonLook>().Caption!;
        bar.GiftCountdown = new Countdown(bar.GiftTimerText);
        bar.GiftIcon = bar.GiftButton.Owner.FindBelow<Picture>()!;
        bar.GiftShaking = bar.GiftIcon.Owner.Add<Shaking>();
        bar.GiftBadge = Kit.Badge(0).In(bar.GiftButton);
    }
}
