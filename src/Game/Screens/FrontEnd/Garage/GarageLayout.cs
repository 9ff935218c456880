/*
 * Builds the garage screen's tree of boxes, labels and buttons, and wires the buttons to their
 * handlers. Build makes the UIVehicleScreen first, because the section builders store their
 * controls in its properties for the screen's logic to use later. Prices and names start as "0" or
 * empty text. PriceStyle and SetSteps also serve after the build: UIUpgradeInfo calls them
 * whenever a row is refreshed.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Upgrades on the right, vehicles at the foot, and the middle free for the one on the turntable.</summary>
internal static class GarageLayout
{
    public const float BuyRadius = 18;

    private const float k_margin = 24, k_panel = 464, k_rowHeight = 92, k_rowGap = 9, k_stepsWidth = 180, k_slot = 138;

    /// <summary>
    /// These names match the object names given to the sections below, including the "Vehicles"
    /// that the row gets after it is built. Rename a section in both places.
    /// </summary>
    private static readonly AnimationController s_motion = ScreenMotion.Screen(
        "Vehicles", ("Heading", new(-320, 0)), ("Upgrades", new(500, 0)), ("Action", new(0, -160)));

    /// <summary>
    /// The position in this list is the part's number. Row uses it as an index into
    /// UIUpgradeInfo.k_upgradeNames and casts it to UpgradePart, so the order must agree with both.
    /// </summary>
    private static readonly (string Icon, PanelStyle Fill)[] s_parts =
        [("rocket", Kit.RedFill), ("toy-wheel", Kit.YellowFill), ("toy-shock", Kit.GreenFill), ("toy-tilt", Kit.BlueFill)];

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIVehicleScreen>(s_motion);
        screen.DisableGameRendering = true;
        // The order matters: the hand lies under the panels, and the blocker comes after the
        // upgrades and the vehicles but before the action box, which leaves the race button and
        // its pointer free.
        screen.With(Hand(screen), Heading(screen), Upgrades(screen), Vehicles(screen), Blocker(screen), Action(screen));
        AddHints(screen);
        // SelectButton is set while Action runs, so this has to follow the sections.
        screen.FirstSelectedUIObject = screen.SelectButton;
    }

    /// <summary>
    /// This changes the look and not whether the button answers. A price that looks disabled on an
    /// unlocked vehicle can still be pressed, and the press then leads to the popup that says how
    /// much is missing.
    /// </summary>
    public static PanelStyle PriceStyle(bool isAffordable) =>
        (isAffordable ? Styles.Green : Styles.Green.Disabled) with { Radius = BuyRadius, Lip = 6 };

    /// <summary>One small box for each level that the part can have.</summary>
    public static void SetSteps(Steps steps, int count)
    {
        const float Gap = 2.7f;
        // UpdateButton calls this at each refresh, so the boxes are kept as long as the number of
        // levels stays the same.
        if (steps.Owner.Children.Count == count) return;
        // Walks a copy, because destroying a box may change the list of children.
        foreach (var step in steps.Owner.Children.ToArray()) step.Destroy();
        // The boxes share what the gaps leave over. With 5 levels the gaps take 4 * 2.7 = 10.8,
        // and each box is (180 - 10.8) / 5 = 33.84 wide.
        float width = (k_stepsWidth - (count - 1) * Gap) / count;
        for (int i = 0; i < count; i++) Kit.Panel("Step", Steps.Off).Size(width, 18).In(steps);
    }

    // Between the panels a hand can turn the table.
    private static Picture Hand(UIVehicleScreen screen)
    {
        // A transparent picture over the whole screen gives TurningHand an area to be touched,
        // while the vehicle behind it stays visible.
        var hand = Interface.New<Picture>("Hand").Fill();
        hand.Tint = Color.Clear;
        hand.Owner.Add<TurningHand>().Screen = screen;
        return hand;
    }

    private static Box Heading(UIVehicleScreen screen)
    {
        var heading = Interface.New<Box>("Heading").At(Corner.TopLeft, 112, 14, 460, 84);
        screen.NameLabel = Kit.Title("", 48, name: "Name").In(heading).At(Corner.TopLeft, 0, 0, 460, 56);
        screen.LevelNameLabel = Kit.Title("", 21, Styles.Display, "Stage").In(heading).At(Corner.TopLeft, 2, 56, 400, 26);
        (screen.NameLabel.Align, screen.LevelNameLabel.Align) = (Align.Start, Align.Start);
        return heading;
    }

    private static Panel Upgrades(UIVehicleScreen screen)
    {
        var window = Kit.Window("Upgrades", "GARAGE_UPGRADES").At(Corner.TopRight, k_margin, 100, k_panel, 482);
        Next(screen).In(window);
        // Rows start at 66, 167, 268 and 369, so the last ends at 461, within the window's 482.
        // The array keeps the order of s_parts, and the first hint relies on row 0 being the first
        // part.
        screen.m_upgradeInfoUIs = [.. s_parts.Select((part, i) =>
            Row(screen, i, part.Icon, part.Fill).In(window).At(Corner.Top, 0, 66 + i * (k_rowHeight + k_rowGap), k_panel - 32, k_rowHeight))];
        return window;
    }

    private static Box Next(UIVehicleScreen screen)
    {
        var next = Interface.New<Box>("Next vehicle").At(Corner.TopRight, 16, 12, 252, 46);
        screen.UnlockNext = next;
        screen.UnlockBar = Kit.Bar("Way", Kit.BlueFill).In(next).At(Corner.Left, 20, 0, 112, 24);
        screen.LevelTotalLabel = Kit.Title("", 16, Styles.Display, "Levels").In(screen.UnlockBar).Fill(2);
        // The picture reaches from -12 to 38 and so overlaps the start of the bar at 20. The bar
        // ends at 132, which leaves 8 before the unlock button at 140.
        screen.NextTruckImage = Kit.Icon("toy-city", "Vehicle").In(next).At(Corner.Left, -12, 0, 50, 50);
        screen.UnlockNextButton = Kit.Button("Unlock next", Styles.Green with { Radius = 15, Lip = 5 }, "0", 20, "gem", 26).In(next).At(Corner.Right, 0, 0, 112, 44);
        screen.UnlockNextButton.Clicked += screen.OnUnlockVehicleClicked;
        return next;
    }

    private static UIUpgradeInfo Row(UIVehicleScreen screen, int part, string icon, PanelStyle fill)
    {
        var row = Kit.Row(UIUpgradeInfo.k_upgradeNames[part], icon, fill, UIUpgradeInfo.k_upgradeNames[part], "UPGRADES_LEVEL").Owner.Add<UIUpgradeInfo>();
        row.ParentScreen = screen;
        // Kit.Row has to supply a child named "Note" that holds a label, or building the row fails
        // here.
        row.LevelLabel = row.Owner.Child("Note")!.Require<Label>();
        // Starts with no boxes, since the number of levels is known only when UpdateButton passes
        // MaxLevel to SetSteps.
        row.LevelBar = Kit.Steps("Levels", fill, 0).In(row).At(Corner.TopLeft, 92, 54, k_stepsWidth, 18);
        row.Button = Kit.Button($"Buy {(UpgradeLibrary.UpgradePart)part}", PriceStyle(true), "0", 26).In(row).At(Corner.Right, 14, 0, 128, 60);
        // The coin joins the box that holds the button's caption, and sibling index 0 puts it
        // before the number.
        row.CoinIcon = CoinIcon.Build("Coin", 30).In(row.Button.Owner.Require<ButtonLook>().Caption!.Owner.Parent!.Require<Box>());
        row.CoinIcon.Owner.SetSiblingIndex(0);
        row.Button.Clicked += row.OnClicked;
        return row;
    }

    private static Stack Vehicles(UIVehicleScreen screen)
    {
        // One group for the whole row, so that choosing a vehicle releases the one chosen before.
        var group = screen.Owner.Add<ToggleGroup>();
        // The number of slots is fixed. SetVehicle hides those that the selected set has no
        // vehicle for.
        screen.m_vehicleButtons = [.. Enumerable.Range(0, UIVehicleScreen.k_vehicleIconCount).Select(_ => Slot(screen, group))];
        // Five slots of 138 with four gaps of 10 take 730 of the 744 units.
        var row = Kit.Line(10, screen.m_vehicleButtons).At(Corner.BottomLeft, k_margin, 20, 744, 112);
        (row.Owner.Name, row.Align) = ("Vehicles", Align.Start);
        return row;
    }

    private static UIVehicleButton Slot(UIVehicleScreen screen, ToggleGroup group)
    {
        var toggle = Kit.Tab("Vehicle", "", group).Size(k_slot, 104);
        var button = toggle.Owner.Add<UIVehicleButton>();
        (button.VehicleScreen, button.Toggle) = (screen, toggle);
        button.Image = Kit.Icon("toy-truck", "Picture").In(toggle.Owner.Require<ButtonLook>().Face).At(Corner.Middle, 0, 2, 118, 118);
        button.Padlock = Kit.Icon("lock", "Padlock").In(toggle.Owner.Require<ButtonLook>().Face).At(Corner.Middle, 0, -4, 46, 46);
        // Connected last, because OnToggle uses VehicleScreen and Toggle, which are set above.
        toggle.Changed += button.OnToggle;
        return button;
    }

    private static Picture Blocker(UIVehicleScreen screen)
    {
        var blocker = Interface.New<Picture>("Blocker").Fill();
        blocker.Tint = new Color(0.04f, 0.07f, 0.2f, 0.45f);
        screen.Blocker = blocker;
        return blocker;
    }

    private static Box Action(UIVehicleScreen screen)
    {
        var action = Interface.New<Box>("Action").At(Corner.BottomRight, k_margin, 20, k_panel, 100);
        screen.SelectButton = Kit.MainButton("Race", "GARAGE_RACE", 58, "flag").In(action).Fill();
        screen.SelectButton.Clicked += screen.OnSelectButtonClicked;
        // An offset of -104 with a height of 104 stands the pointer right on top of the action
        // box.
        screen.FtuePointer = Kit.Icon("pointer", "Pointer").In(action).At(Corner.Top, 0, -104, 104, 104);
        screen.FtuePointer.Owner.Add<Animator>().Controller = ScreenMotion.Pointing;
        // The magnet gets a group of its own on a separate object. In the vehicles' group,
        // switching it on would release the chosen vehicle.
        screen.MagnetButton = Kit.Tab("Magnet", "", screen.Owner.World.Create("Magnet group").Add<ToggleGroup>(), "magnet").In(action).At(Corner.Left, -80, 0, 70, 62);

        // Covers the same area as the race button. Its two buttons take 318 + 132 = 450 of the 464
        // units, which leaves a gap of 14.
        var locked = Interface.New<Box>("Locked").In(action).Fill();
        screen.UnlockThis = locked;
        screen.UnlockVehicleButton = Kit.Button("Unlock", Styles.Green with { Radius = 34, Lip = 10, Border = 5 }, "0", 46, "gem", 58).In(locked).At(Corner.Left, 0, 0, 318, 100);
        screen.UnlockVehicleButton.Clicked += screen.OnUnlockThisClicked;
        screen.HowButton = Kit.Button("How", Styles.Blue with { Radius = 30, Lip = 9 }, "BUTTON_HOW", 27).In(locked).At(Corner.Right, 0, 0, 132, 100);
        screen.HowButton.Clicked += screen.OnHowButtonClicked;
        return action;
    }

    private static void AddHints(UIVehicleScreen screen)
    {
        // This hint has no button: it closes when the player buys an upgrade, through OnUpgrade.
        screen.Message1 = Hint(screen, "GARAGE_HINT_UPGRADE", out _).Owner.Add<UIVehicleFTUE>();
        screen.Message2 = Hint(screen, "GARAGE_HINT_NEXT", out var understood, hasButton: true).Owner.Add<UIVehicleFTUE>();
        screen.UpgradePrompt = Hint(screen, "GARAGE_HINT_COINS", out var reminded, hasButton: true);
        (screen.Message1.m_ftueIndex, screen.Message2.m_ftueIndex) = ("1", "2");
        (screen.Message2Button, screen.UpgradePromptButton) = (understood!, reminded!);
        understood!.Clicked += screen.OnFTUEFullOKClicked;
        reminded!.Clicked += screen.OnUpgradePromptDismissed;
    }

    private static Panel Hint(UIVehicleScreen screen, string text, out Button? button, bool hasButton = false)
    {
        // The offset of 464 + 24 + 14 = 502 puts the hint 14 to the left of the upgrades window.
        // The text key also serves as the object's name.
        var hint = Kit.Panel(text, Styles.Window).In(screen).At(Corner.TopRight, k_panel + k_margin + 14, 150, 330, hasButton ? 220 : 150);
        var words = Kit.Text(text, 23).In(hint).Fill(18);
        button = null;
        // Without a button the words keep the whole panel and the out value stays null. With one,
        // they give up 110 of the height, as the button takes 62 + 18 at the foot. Callers may use
        // the button without a null check only if they pass hasButton: true.
        if (!hasButton) return hint;
        (words.Box.SizeDelta, words.Box.AnchoredPosition) = (new Vector2(-36, -110), new Vector2(0, 34));
        button = Kit.Button("OK", Styles.Green, "BUTTON_OK", 28).In(hint).At(Corner.Bottom, 0, 18, 170, 62);
        return hint;
    }
}
