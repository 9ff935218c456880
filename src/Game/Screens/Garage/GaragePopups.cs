using Engine;

namespace BobbleRally;

/// <summary>The looks of the popups that open in the garage.</summary>
internal static class GaragePopups
{
    internal const float SceneWidth = 560, SceneHeight = 168;

    private const float k_width = 556, k_height = 500, k_scene = 560, k_arrival = GarageRoom.ArrivalSeconds;

    private static readonly PanelStyle s_ramp = new(0xe2ab6e, 0xa86f3c, 0x6e4424, 8, Border: 3, Lip: 6, Drop: 10, Blur: 14, Shadow: 0.5f);

    /// <summary>The headlines wait for the fanfare's great chord; the vehicle has landed by then.</summary>
    private static readonly AnimationController s_arrival = ScreenMotion.Transitions(
        new AnimationClip()
            .Fade("Title", 1, 0.1f, from: 0, at: k_arrival).Scale("Title", 1, 0.3f, Ease.BackOut, from: 1.8f, at: k_arrival)
            .Fade("Name", 1, 0.08f, from: 0, at: k_arrival + 0.2f).Scale("Name", 1, 0.35f, Ease.BackOut, from: 2.4f, at: k_arrival + 0.2f)
            .Fade("About", 1, 0.2f, from: 0, at: k_arrival + 0.55f)
            .Fade("Foot", 1, 0.1f, from: 0, at: k_arrival + 0.6f).Scale("Foot", 1, 0.28f, Ease.BackOut, from: 0.6f, at: k_arrival + 0.6f),
        new AnimationClip().Fade("", 0, 0.16f));

    public static void AddTo(World world)
    {
        world.Templates.Add(Game.k_upgradePopupName, BuildUpgrade);
        world.Templates.Add(UICarUnlock.k_name, BuildCarUnlock);
        world.Templates.Add(UIPrestigePopup.k_name, PrestigeLayout.Build);
        world.Templates.Add(UISuperchargedFtuePopup.k_name, BuildSupercharged);
    }

    private static void BuildUpgrade(SceneObject owner)
    {
        var popup = owner.AddPopup<UIUpgradePopup>(k_width, k_height, out var frame);
        var poster = frame.Poster(new Topic(null, Styles.Blue, Foot: null), k_scene);
        popup.Scene = poster.Owner.Add<UpgradeScene>();
        popup.Scene.Scenery = poster.Land;
        AddActors(popup.Scene, k_scene, road: 64, size: 2.6f, shelf: 206);
        popup.TitleText = frame.Title;
        popup.BodyText = frame.AddBody(above: 136);
        popup.LevelChangeLabel = Kit.Title("", 27, Styles.Dark, "Level").In(frame.Content).At(Corner.Bottom, 0, 222, frame.Room - 80, 32);
        popup.Levels = Kit.Steps("Levels", Kit.GreenFill, 0).In(frame.Content).At(Corner.Bottom, 0, 190, 400, 24);
        AddDontShow(popup, frame);
        popup.WatchAdToUpgradeButton = Kit.Button("Watch", Styles.Purple, "UPGRADES_WATCH", 26, "tv", 40);
        popup.WatchAdToUpgradeButton.In(frame.Content).At(Corner.Bottom, 0, 122, 380, 58).Clicked += popup.OnWatchAdvertClicked;
        AddChoice(popup, frame);
    }

    /// <summary>The road of a world, with a ramp for vehicles that climb.</summary>
    /// <param name="road">How high it is.</param>
    /// <param name="size">Of the vehicles.</param>
    internal static Panel BuildScene(float width, float road, float size)
    {
        const float Rim = 4;
        Topic land = new(null, Styles.Blue);
        var sky = Kit.Panel("Sky", land.Ground);
        sky.Owner.Add<Clip>();
        var scene = sky.Owner.Add<UpgradeScene>();
        scene.Scenery = Landscape.Build(land, land.Ground.Radius - Rim).In(sky).Fill(Rim);
        AddActors(scene, width, road, size);
        return sky;
    }

    /// <param name="shelf">How high above the road the vehicle stands as it is now. 0: it drives on the same road.</param>
    private static void AddActors(UpgradeScene scene, float width, float road, float size, float shelf = 0)
    {
        const float Thick = 24;
        if (shelf > 0) scene.Shelf = Kit.Panel("Shelf", s_ramp).In(scene).At(Corner.Bottom, 0, road + shelf - Thick, width - 20, Thick);
        scene.Ground = Kit.Panel("Ramp", s_ramp).In(scene).At(Corner.Bottom, 0, road - Thick, width + (shelf > 0 ? -64 : 40), Thick);
        scene.Now = BuildActor(scene, "Now", Styles.Glass, Color.White with { A = shelf > 0 ? 1 : 0.55f });
        scene.Next = BuildActor(scene, "Next", Styles.Green, Color.White);
        scene.Measure(width, road, size, shelf);
    }

    private static UpgradeScene.Actor BuildActor(UpgradeScene sky, string name, PanelStyle sign, Color tint)
    {
        var place = Interface.New<Box>(name).In(sky).At(Corner.BottomLeft, 0, 0, 140, 140);
        var shadow = Kit.Panel("Shadow", Styles.Glass).In(place);
        Poster.PlaceShadow(shadow, Corner.Bottom, 0, 36, 90);
        var vehicle = Kit.Icon("toy-truck", "Vehicle").In(place).At(Corner.Bottom, 0, 8, 140, 140);
        vehicle.Tint = tint;
        var plate = Kit.Panel("Sign", sign with { Radius = 13, Lip = 2 }).In(place).At(Corner.TopLeft, 5, 17, 38, 28);
        return new UpgradeScene.Actor(place, shadow, vehicle, Kit.Title("", Styles.SmallTitle, Styles.Display, "Level").In(plate).Fill(3));
    }

    private static void AddDontShow(UIUpgradePopup popup, Frame frame)
    {
        popup.DontShowToggle = Kit.Switch("Ask no more").Size(76, 40);
        popup.DontShowToggle.Changed += _ => popup.OnDontShowPromptAgain();
        var text = Kit.Text("UPGRADES_DONT_SHOW", Styles.SmallSize, Styles.Dark).Size(0, 30);
        text.FitsText = true;
        text.Wraps = false;
        popup.DontShowObject = Kit.Line(14, popup.DontShowToggle, text).In(frame.Content).At(Corner.Bottom, 0, 130, frame.Room - 40, 42);
    }

    private static void AddChoice(UIUpgradePopup popup, Frame frame)
    {
        var confirm = Kit.Button("Confirm", Styles.Green, "BUTTON_UPGRADE", 30);
        popup.CancelButton = frame.AddAnswers(confirm, popup.OnConfirmButtonClicked, popup.OnCancelButtonClicked);
        popup.CancelText = popup.CancelButton.Owner.Require<ButtonLook>().Caption!;
        popup.ConfirmText = confirm.Owner.Require<ButtonLook>().Caption!;
        popup.CoinIcon = CoinIcon.Build("Coin", 38);
        popup.UpgradeCostLabel = Kit.Title("", 30, Styles.On(Styles.Green), "Cost").Size(0, 36);
        popup.UpgradeCostLabel.FitsText = true;
        popup.ConfirmText.Owner.Parent!.Require<Box>().With(popup.CoinIcon, popup.UpgradeCostLabel);
        popup.ConfirmNavigationController = confirm.Owner.Add<UINavigationController>();
        popup.FirstSelectedUIObject = confirm;
        // Whoever switches the question off wants to buy. The nearest button below the switch would cancel instead.
        popup.DontShowToggle.Navigation = new Navigation(NavigationMode.Explicit, Down: confirm);
    }

    private static void BuildCarUnlock(SceneObject owner)
    {
        var popup = owner.AddScreen<UICarUnlock>(s_arrival);
        popup.BackButtonSwitch = ScreenBase.BackButtonSwitchType.None;
        popup.AddShield();
        var title = Kit.Title("UNLOCK_TITLE", 58).In(popup).At(Corner.Left, 60, 164, 560, 76);
        popup.VehicleName = Kit.Title("", 136, Styles.Shout, "Name").In(popup).At(Corner.Left, 56, 54, 600, 150);
        popup.AboutLabel = popup.BodyText = Kit.Title("", 30, Styles.Display, "About").In(popup).At(Corner.Left, 62, -60, 480, 80);
        popup.AboutLabel.Wraps = true;
        title.Align = popup.VehicleName.Align = popup.AboutLabel.Align = Align.Start;
        popup.ContinueButton = Kit.Button("Foot", GarageLayout.UnlockStyle, "UNLOCK_GREAT", 46).In(popup).At(Corner.Left, 60, -168, 400, 104);
        popup.ContinueButton.Clicked += popup.OnContinueButtonClicked;
        popup.FirstSelectedUIObject = popup.ContinueButton;
    }

    private static void BuildSupercharged(SceneObject owner)
    {
        var popup = owner.AddPopup<UISuperchargedFtuePopup>(500, 500, out var frame);
        var truck = Game.Player.SelectedTruck!;
        var picture = Game.GetTruckSprite($"{truck.Name}SuperchargedProfile");
        frame.Poster(truck.Topic with { Picture = picture, Colour = Styles.Purple, Place = "SET_LIGHTS" }, Poster.GreatWidth);
        frame.Title.Text = "SUPERCHARGED_TITLE";
        frame.AddBody().Text = "SUPERCHARGED_BODY";
        frame.AddAnswer(popup, popup.OnContinueButtonClicked);
    }
}
