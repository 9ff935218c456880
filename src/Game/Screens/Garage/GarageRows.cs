using Engine;

namespace BobbleRally;

/// <summary>The panel with the vehicle's parts, and over them the way to the next vehicle.</summary>
internal static class GarageRows
{
    public const float Width = 464;

    /// <summary>The length of the bar towards the next vehicle: short beside a price, else long.</summary>
    public const float ShortWay = 112, LongWay = 232, WayHeight = 24;

    public static readonly PanelStyle
        PriceStyle = Styles.Green with { Radius = 18, Lip = 6 },
        CompleteStyle = Styles.Yellow with { Radius = 18, Lip = 6 },
        LockedStyle = Styles.Locked with { Radius = 18, Lip = 6 },
        UnlockNextStyle = Styles.Green with { Radius = 15, Lip = 5 };

    private const float k_margin = 24, k_height = 92, k_gap = 9, k_left = 88, k_text = 200, k_levels = 60, k_round = 8;

    private static readonly PanelStyle s_faint = PanelStyle.Flat(0x9fb2d8, k_round, 0.55f);

    /// <summary>In the order of <see cref="UpgradeLibrary.UpgradePart"/>.</summary>
    internal static readonly (string Icon, PanelStyle Fill)[] Parts =
        [("rocket", Kit.RedFill), ("toy-wheel", Kit.YellowFill), ("toy-shock", Kit.GreenFill), ("toy-tilt", Kit.BlueFill)];

    public static Panel Build(UIVehicleScreen screen)
    {
        var window = Kit.Window("Upgrades", "GARAGE_UPGRADES").At(Corner.TopRight, k_margin, 100, Width, 482);
        screen.UpgradePanel = window;
        Next(screen).In(window);
        // It hangs on the window's edge, as the heading leaves no room for it in some languages.
        screen.OpeningSign = Kit.Tag("Opening", "lock").In(window).At(Corner.TopRight, 22, -15, 0, 34);
        screen.OpeningSign.Text = "UPGRADES_LATER";
        screen.PrestigeButton = Kit.Button("Prestige", Styles.Green with { Radius = 15, Lip = 5 }, "PRESTIGE_BUTTON", 24, "crown", 36).In(window)
            .At(Corner.TopRight, 16, 12, 210, 46);
        screen.PrestigeButton.Clicked += screen.OnPrestigeClicked;
        screen.m_upgradeInfoUIs = [.. Parts.Select((part, i) =>
            Row(screen, i, part.Icon, part.Fill).In(window).At(Corner.Top, 0, 66 + i * (k_height + k_gap), Width - 32, k_height))];
        return window;
    }

    /// <summary>Where a part is among all vehicles: a faint bar up to its best, a paler one up to the next level, and what it is now.</summary>
    public static UpgradeBar ValueBar(string name, PanelStyle fill)
    {
        var bar = Interface.New<Box>(name).Owner.Add<UpgradeBar>();
        bar.Best = Layer("Best", s_faint, Styles.Groove with { Radius = k_round, Alpha = 0.18f });
        bar.Next = Layer("Next", PanelStyle.Flat(fill.Top, k_round, 0.5f), PanelStyle.Flat(0, k_round, 0));
        bar.Now = Layer("Now", fill with { Radius = k_round }, PanelStyle.Flat(0, k_round, 0));
        return bar.With(bar.Best, bar.Next, bar.Now);
    }

    private static Bar Layer(string name, PanelStyle fill, PanelStyle groove)
    {
        var bar = Kit.Bar(name, fill).Fill();
        bar.Owner.Require<Panel>().Style = groove;
        return bar;
    }

    private static Box Next(UIVehicleScreen screen)
    {
        var next = Interface.New<Box>("Next vehicle").At(Corner.TopRight, 16, 12, 252, 46);
        var unlock = screen.Unlock;
        unlock.UnlockNext = next;
        unlock.UnlockBar = Kit.Bar("Way", Kit.BlueFill).In(next).At(Corner.Left, 20, 0, ShortWay, WayHeight);
        unlock.LevelTotalLabel = Kit.Title("", Styles.SmallTitle, Styles.Display, "Levels").Size(0, 22);
        unlock.MaxLevelTotalLabel = Kit.Title("", Styles.SmallTitle, Styles.Display, "Most").Size(0, 22);
        unlock.LevelTotalLabel.FitsText = unlock.MaxLevelTotalLabel.FitsText = true;
        Kit.Line(1, unlock.LevelTotalLabel, unlock.MaxLevelTotalLabel).In(unlock.UnlockBar).At(Corner.Middle, 8, 0, 84, 22);
        unlock.NextTruckImage = Kit.Icon("toy-city", "Vehicle").In(next).At(Corner.Left, -14, 0, 52, 52);
        unlock.UnlockNextButton = Kit.Button("Unlock next", UnlockNextStyle, "0", 20, "gem", 26).In(next).At(Corner.Right, 0, 0, 112, 44);
        unlock.UnlockNextButton.Clicked += screen.OnUnlockVehicleClicked;
        return next;
    }

    private static UIUpgradeInfo Row(UIVehicleScreen screen, int part, string icon, PanelStyle fill)
    {
        var row = Kit.Row(UIUpgradeInfo.k_upgradeNames[part], icon, fill, "").Owner.Add<UIUpgradeInfo>();
        row.ParentScreen = screen;
        row.NameLabel = row.Owner.Child("Name")!.Require<Label>().At(Corner.TopLeft, k_left, 14, k_text - k_levels, 32);
        row.NameLabel.Size = 27;
        row.LevelLabel = Kit.Title("", Styles.SmallTitle, Styles.Dark, "Level").Size(0, 24);
        row.MaxLevelLabel = Kit.Title("", Styles.SmallTitle, Styles.DarkQuiet, "Most").Size(0, 23);
        row.LevelLabel.FitsText = row.MaxLevelLabel.FitsText = true;
        Kit.Line(4, row.LevelLabel, row.MaxLevelLabel).In(row).At(Corner.TopLeft, k_left + k_text - k_levels, 17, k_levels, 26).Align = Align.End;
        row.ValueBar = ValueBar("Value", fill).In(row).At(Corner.TopLeft, k_left, 56, k_text, 18);
        row.NoteLabel = Kit.Text("", Styles.SmallSize, Styles.DarkQuiet, "Note").In(row).At(Corner.TopLeft, k_left, 48, k_text, 32);
        row.NoteLabel.Align = Align.Start;
        AddButton(row, (UpgradeLibrary.UpgradePart)part);
        return row;
    }

    private static void AddButton(UIUpgradeInfo row, UpgradeLibrary.UpgradePart part)
    {
        row.Button = Kit.Button($"Buy {part}", PriceStyle, "0", 27).In(row).At(Corner.Right, 12, 1, 118, 62);
        row.Button.Owner.Add<UINavigationController>();
        row.Button.Owner.Add<Breathing>().IsEnabled = false;
        row.Button.Clicked += row.OnClicked;
        Kit.Shine(row.Owner.Require<Panel>(), row.Button);
        var look = row.Button.Owner.Require<ButtonLook>();
        row.CostTag = look.Caption!.Owner.Parent!.Require<Box>();
        row.CoinIcon = CoinIcon.Build("Coin", 30).In(row.CostTag);
        row.CoinIcon.Owner.SetSiblingIndex(0);
        row.GemIcon = Kit.Icon("gem").Size(30, 30).In(row.CostTag);
        row.GemIcon.Owner.SetSiblingIndex(0);
        row.Lock = Kit.Icon("lock", "Padlock").In(look.Face).At(Corner.Middle, 0, 2, 38, 38);
        row.FreeBadge = Kit.Panel("Free", Styles.BadgeRed).In(row.Button).At(Corner.TopRight, -10, -17, 112, 30);
        Kit.Icon("tv").In(row.FreeBadge).At(Corner.Left, 8, 1, 24, 24);       // watching it is the price
        Kit.Title("UPGRADES_FREE", Styles.SmallTitle, Styles.Light).In(row.FreeBadge).At(Corner.Right, 8, 0, 72, 24);
    }
}
