using Engine;

namespace BobbleRally;

/// <summary>Vehicles on the left, parts on the right, and all the height between them for the one on the turntable.</summary>
internal static class GarageLayout
{
    public static readonly PanelStyle UnlockStyle = Styles.Green with { Radius = 34, Lip = 10, Border = 5 };

    private const float k_margin = 24, k_slot = 136;

    private static readonly AnimationController s_motion = ScreenMotion.Screen(
        "Vehicles", ("Heading", new(-320, 0)), ("Upgrades", new(500, 0)), ("Action", new(0, -160)));

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIVehicleScreen>(s_motion);
        screen.DisableGameRendering = true;
        screen.With(TurningHand.Build(screen.TurnTable), Heading(screen), GarageRows.Build(screen));
        screen.With(Vehicles(screen), Action(screen), Blocker(screen), Praise(screen));
        AddExtras(screen);
        GarageHintLayout.AddTo(screen);
        screen.FirstSelectedUIObject = screen.SelectButton;
    }

    /// <summary>A pill in the colours of a set.</summary>
    public static PanelStyle SetStyle(SetData set) => Styles.Glass with
    {
        Radius = 14, Alpha = 1, Top = set.Colour.ToRgb(), Bottom = Color.Blend(set.Colour, Color.Black, 0.4f).ToRgb(), Edge = Styles.Ink,
    };

    private static Box Heading(UIVehicleScreen screen)
    {
        var heading = Interface.New<Box>("Heading").At(Corner.TopLeft, k_margin, 18, 640, 140);
        screen.NameLabel = Kit.Title("", 46, name: "Name");
        screen.NameLabel.FitsText = true;
        screen.SuperchargedBadge = Kit.Icon("bolt", "Supercharged").Size(42, 42);
        // Between the back button and the player's coins, and the signs below them, where they can be as long as they like.
        var name = Kit.Line(8, screen.NameLabel.Size(0, 48), screen.SuperchargedBadge).In(heading).At(Corner.TopLeft, 88, 7, 350, 48);
        name.Align = Align.Start;
        WorldSign(screen).In(heading).At(Corner.TopLeft, 88, 59, 0, 28);
        return heading;
    }

    private static Stack WorldSign(UIVehicleScreen screen)
    {
        screen.GroupBackground = Kit.Panel("Set", Styles.Glass);
        screen.SetIcon = Kit.Icon("tree", "Picture").Size(30, 30);
        screen.GroupIndexLabel = Small("Number");
        screen.GroupLabel = Small("Set name");
        return Kit.Wrap(screen.GroupBackground, 6, 12).With(screen.SetIcon, screen.GroupIndexLabel, screen.GroupLabel);
    }

    private static Label Small(string name)
    {
        var label = Kit.Title("", Styles.SmallTitle, Styles.Display, name).Size(0, 24);
        label.FitsText = true;
        return label;
    }

    private static Component Vehicles(UIVehicleScreen screen)
    {
        var group = screen.Owner.Add<ToggleGroup>();
        screen.m_vehicleButtons = [.. Enumerable.Range(0, UIVehicleScreen.k_vehicleIconCount).Select(_ => Slot(screen, group))];
        screen.PrestigeButton = Kit.Button("Prestige", GarageRows.UnlockNextStyle, "PRESTIGE_BUTTON", Styles.SmallTitle, "crown", 34).Size(k_slot, 50);
        screen.PrestigeButton.Clicked += screen.OnPrestigeClicked;
        screen.m_vehicles = Kit.Column(8, screen.m_vehicleButtons).With(GarageRows.Next(screen, k_slot), screen.PrestigeButton)
            .At(Corner.TopLeft, k_margin, 108, k_slot, 600);
        screen.m_vehicles.Owner.Name = "Vehicles";
        return screen.m_vehicles;
    }

    private static UIVehicleButton Slot(UIVehicleScreen screen, ToggleGroup group)
    {
        var toggle = Kit.Tab("Vehicle", "", group).Size(k_slot, 100);
        toggle.Owner.Add<UINavigationController>();
        var button = toggle.Owner.Add<UIVehicleButton>();
        button.VehicleScreen = screen;
        button.Toggle = toggle;
        var face = toggle.Owner.Require<ButtonLook>().Face;
        button.Image = Kit.Icon("toy-truck", "Picture").In(face).At(Corner.Middle, 0, 9, 104, 104);
        button.Padlock = Kit.Icon("lock", "Padlock").In(face).At(Corner.TopRight, 5, 5, 40, 40);
        button.NameLabel = Kit.Title("", Styles.SmallTitle, Styles.Display, "Name").In(face).At(Corner.Bottom, 0, 5, k_slot - 4, 24);
        button.IndexLabel = Kit.Title("", Styles.SmallTitle, Styles.Display, "Number").In(face).At(Corner.TopLeft, 8, 5, 22, 22);
        OfferSign.AddTo(toggle, Corner.Top, 0, -14, () => button.Truck, saysWhat: true);
        toggle.Changed += button.OnToggle;
        return button;
    }

    private static Picture Blocker(UIVehicleScreen screen)
    {
        var blocker = Interface.New<Picture>("Blocker").Fill();
        screen.Hints.Blocker = blocker;
        return blocker;
    }

    private static Announcement Praise(UIVehicleScreen screen)
    {
        screen.Praise = Kit.Announcement("Praise", 620);
        return screen.Praise.At(Corner.BottomLeft, k_slot + 2 * k_margin, 20, 620, 92);
    }

    // Magnet and film, beside the turntable. Only some players have them.
    private static void AddExtras(UIVehicleScreen screen)
    {
        const float Right = GarageRows.Width + k_margin + 14;
        var magnet = screen.MagnetButton = Kit.Tab("Magnet", "", screen.Owner.Add<ToggleGroup>(), "magnet");
        magnet.In(screen).At(Corner.BottomRight, Right, 146, 74, 66);
        magnet.Group!.AllowsNone = true;
        magnet.Changed += _ => screen.OnMagnetButtonClicked();
        var film = Kit.IconButton("Film", Styles.Blue, "tv").In(screen).At(Corner.BottomRight, Right, 222, 74, 66);
        screen.PreviewButton = film.Owner.Add<UIPreviewButton>();
    }

    private static Box Action(UIVehicleScreen screen)
    {
        var action = Interface.New<Box>("Action").At(Corner.BottomRight, k_margin, 20, GarageRows.Width, 100);
        screen.BottomBar = action.Owner.Add<UISelectBottomBar>();
        screen.BottomBar.SelectButton = Kit.MainButton("Race", "GARAGE_RACE", 46, "flag").In(action).Fill();
        screen.SelectButton.Clicked += screen.OnSelectButtonClicked;
        screen.SelectButton.Owner.Add<UINavigationController>().SelectionEvent = UIVehicleScreen.k_vehicleScreenSelectButton;
        var look = screen.SelectButton.Owner.Require<ButtonLook>();
        look.StyleWhenDisabled = look.Style;
        var words = look.Caption!.Owner.Parent!.Require<Stack>();
        (words.AlignAcross, words.Padding) = (Align.Start, 5);      // the stage's name stands below
        screen.LevelNameLabel = Kit.Title("", Styles.SmallTitle, Styles.On(look.Style), "Stage").In(look.Face).At(Corner.Bottom, 0, 15, 360, 28);

        var locked = Interface.New<Box>("Locked").In(action).Fill();
        var unlock = screen.Unlock;
        unlock.UnlockThis = locked;
        unlock.UnlockVehicleButton = Kit.Button("Unlock", UnlockStyle, "0", 46, "gem", 58).In(locked).At(Corner.Left, 0, 0, 276, 100);
        unlock.UnlockVehicleButton.Clicked += screen.OnUnlockThisClicked;
        unlock.HowButton = Kit.Button("How", Styles.Blue with { Radius = 30, Lip = 9 }, "BUTTON_HOW", 27).In(locked).At(Corner.Right, 0, 0, 132, 100);
        unlock.HowButton.Clicked += screen.OnHowButtonClicked;
        Offer(screen).In(action).Fill();
        return action;
    }

    private static Button Offer(UIVehicleScreen screen)
    {
        var offer = screen.Offer;
        var button = offer.UpsellOfferButton = Kit.Button("Offer", UnlockStyle);
        var face = button.Owner.Require<ButtonLook>().Face;
        offer.UpsellBundle = PrizeAmounts.Build(32, 1, Styles.Display).In(face).At(Corner.Left, 16, 4, 212, 44);
        offer.UpsellPriceLabel = Kit.Title("", 46, Styles.On(UnlockStyle), "Price").In(face).At(Corner.Right, 20, 4, 166, 60);
        var value = Kit.Panel("Value", Styles.BadgeRed).In(button).At(Corner.TopRight, -8, -12, 78, 34);
        value.IsHitTarget = false;
        offer.ValueMultiplierText = Kit.Title("", Styles.SmallTitle, Styles.Light, "Times").In(value).Fill(4);
        if (OfferSign.AddTo(button, Corner.TopLeft, 20, -12, () => Game.Player.SelectedTruck) is { } sign) sign.Ended = screen.SetUnlockLevelBar;
        button.Clicked += screen.OnUpsellButtonClicked;
        return button;
    }
}
