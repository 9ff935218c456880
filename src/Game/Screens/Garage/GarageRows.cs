using Engine;

namespace BobbleRally;

/// <summary>The vehicle's parts, one below the other, and the way to the next vehicle.</summary>
internal static class GarageRows
{
    /// <summary>Of the way to the next vehicle, with its price and without.</summary>
    public const float NextHeight = 90, WayHeight = 40;

    public const float Width = 420;

    public static readonly PanelStyle
        PriceStyle = Styles.Green with { Radius = 18, Lip = 6 },
        CompleteStyle = Styles.Yellow with { Radius = 18, Lip = 6 },
        LockedStyle = Styles.Locked with { Radius = 18, Lip = 6 },
        UnlockNextStyle = Styles.Green with { Radius = 15, Lip = 5 };

    private const float k_margin = 24, k_height = 106, k_gap = 13, k_left = 94, k_text = 176, k_levels = 60;

    /// <summary>In the order of <see cref="UpgradeLibrary.UpgradePart"/>.</summary>
    internal static readonly (string Icon, PanelStyle Fill)[] Parts =
        [("rocket", Kit.RedFill), ("toy-wheel", Kit.YellowFill), ("toy-shock", Kit.GreenFill), ("toy-tilt", Kit.BlueFill)];

    public static Box Build(UIVehicleScreen screen)
    {
        var rows = Interface.New<Box>("Upgrades").At(Corner.TopRight, k_margin, 108, Width, 4 * (k_height + k_gap));
        screen.UpgradePanel = rows;
        screen.m_upgradeInfoUIs = [.. Parts.Select((part, i) =>
            Row(screen, i, part.Icon, part.Fill).In(rows).At(Corner.Top, 0, i * (k_height + k_gap), Width, k_height))];
        screen.OpeningSign = Kit.Tag("Opening", "lock").In(rows).At(Corner.TopRight, 12, -17, 0, 34);
        screen.OpeningSign.Text = "UPGRADES_LATER";
        return rows;
    }

    /// <summary>Hangs below the vehicle that it leads to.</summary>
    public static Panel Next(UIVehicleScreen screen, float width)
    {
        var next = Kit.Panel("Next vehicle", Styles.Locked with { Radius = 16 }).Size(width, NextHeight);
        var unlock = screen.Unlock;
        unlock.UnlockNext = next;
        unlock.UnlockBar = Kit.Bar("Way", Kit.BlueFill).In(next).At(Corner.Top, 0, 7, width - 14, 26);
        unlock.LevelTotalLabel = Kit.Title("", Styles.SmallTitle, Styles.Display, "Levels").Size(0, 22);
        unlock.MaxLevelTotalLabel = Kit.Title("", Styles.SmallTitle, Styles.Display, "Most").Size(0, 22);
        unlock.LevelTotalLabel.FitsText = unlock.MaxLevelTotalLabel.FitsText = true;
        Kit.Icon("wrench").In(unlock.UnlockBar).At(Corner.Left, 6, 0, 28, 28);
        Kit.Line(1, unlock.LevelTotalLabel, unlock.MaxLevelTotalLabel).In(unlock.UnlockBar).At(Corner.Right, 6, 0, 80, 22);
        unlock.UnlockNextButton = Kit.Button("Unlock next", UnlockNextStyle, "0", Styles.SmallTitle, "gem").In(next).At(Corner.Bottom, 0, 6, width - 12, 46);
        unlock.UnlockNextButton.Clicked += screen.OnUnlockVehicleClicked;
        return next;
    }

    private static UIUpgradeInfo Row(UIVehicleScreen screen, int part, string icon, PanelStyle fill)
    {
        var row = Kit.Row(UIUpgradeInfo.k_upgradeNames[part], icon, fill, "").Owner.Add<UIUpgradeInfo>();
        row.ParentScreen = screen;
        row.NameLabel = row.Owner.Child("Name")!.Require<Label>().At(Corner.TopLeft, k_left, 12, k_text, 34);
        row.LevelLabel = Kit.Title("", Styles.SmallTitle, Styles.Dark, "Level").Size(0, 24);
        row.MaxLevelLabel = Kit.Title("", Styles.SmallTitle, Styles.DarkQuiet, "Most").Size(0, 23);
        row.LevelLabel.FitsText = row.MaxLevelLabel.FitsText = true;
        Kit.Line(4, row.LevelLabel, row.MaxLevelLabel).In(row).At(Corner.TopLeft, k_left + k_text - k_levels, 17, k_levels, 26).Align = Align.End;
        row.ValueBar = Interface.New<Box>("Value").In(row).At(Corner.BottomLeft, k_left, 16, k_text, 44).Owner.Add<UpgradeBar>();
        row.ValueBar.Fill = fill;
        row.NoteLabel = Kit.Text("", Styles.SmallSize, Styles.DarkQuiet, "Note").In(row).At(Corner.BottomLeft, k_left, 16, k_text, 32);
        row.NoteLabel.Align = Align.Start;
        AddButton(row, (UpgradeLibrary.UpgradePart)part);
        return row;
    }

    private static void AddButton(UIUpgradeInfo row, UpgradeLibrary.UpgradePart part)
    {
        row.Button = Kit.Button($"Buy {part}", PriceStyle, "0", 27).In(row).At(Corner.Right, 12, 1, 122, 66);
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
