using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>The back button is on the left, and what the screen has asked for on the right. Only what waits to be opened there has a colour.</summary>
internal static class TopBarLayout
{
    private const float k_part = 62, k_small = 70, k_timed = 94, k_height = 68, k_margin = 22, k_gap = 14, k_width = 1100;

    public static readonly PanelStyle Quiet = Styles.Glass with { Radius = 20, Lip = 4 }, Ready = Styles.Yellow with { Radius = 20, Lip = 4 };

    public static UITopBar Build()
    {
        var bar = Interface.New<Box>("TopBar").Fill().Owner.Add<UITopBar>();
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
        bar.AdvertButton = SmallButton("Advert", "tv", bar.OnVideoIncentiveClicked);
        bar.Parts = Kit.Line(k_gap, bar.Stars, bar.Coins, bar.Premium, bar.StuntButton, bar.GiftButton, bar.AdvertButton)
            .In(bar).At(Corner.TopRight, k_margin, 18, k_width, k_part);
        bar.Parts.Align = Align.End;
        return bar;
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
        bar.StuntButton = SmallButton("Stunt chest", "chest", bar.OnStuntBonusClicked);
        bar.StuntButton.Owner.Add<UINavigationController>().SelectionEvent = UITopBar.k_stuntButtonSelectEventName;
        bar.StuntBar = Kit.Bar("Bar", Kit.RedFill).Size(62, 11).In(Content(bar.StuntButton));
        bar.StuntTimerText = Timer(bar.StuntButton);
        bar.StuntCountdown = new Countdown(bar.StuntTimerText);
    }

    private static void AddGiftButton(UITopBar bar)
    {
        bar.GiftButton = SmallButton("Gift", "gift", bar.OnGiftClicked);
        var look = bar.GiftButton.Owner.Require<ButtonLook>();
        (look.Style, look.StyleWhenDisabled) = (Ready, Quiet);
        bar.GiftTimerText = Timer(bar.GiftButton);
        bar.GiftCountdown = new Countdown(bar.GiftTimerText);
        bar.GiftIcon = bar.GiftButton.Owner.FindBelow<Picture>()!;
        bar.GiftShaking = bar.GiftIcon.Owner.Add<Shaking>();
        bar.GiftBadge = Kit.Badge(0).In(bar.GiftButton);
    }

    private static Button SmallButton(string name, string icon, Action act)
    {
        var button = Kit.IconButton(name, Quiet, icon, 42).Size(k_small, k_height);
        (Content(button).IsAcross, Content(button).Gap) = (false, -3);
        button.Clicked += act;
        return button;
    }

    /// <summary>The picture, which moves up for what stands below it.</summary>
    private static Stack Content(Button button) => button.Owner.FindBelow<Stack>()!;

    private static Label Timer(Button button)
    {
        button.Size(k_timed, k_height);
        return Kit.Title("", Styles.SmallTitle, Styles.Display, "Timer").Size(k_timed - 8, 20).In(Content(button));
    }
}
