using Engine;

namespace BobbleRally;

/// <summary>The looks of the popups that open in the garage.</summary>
internal static class GaragePopups
{
    internal const float SceneWidth = k_width - 80, SceneHeight = 168;

    private const float k_width = 640, k_arrival = GarageRoom.ArrivalSeconds;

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
        var popup = owner.AddPopup<UIUpgradePopup>(k_width, 576, out var frame);
        popup.TitleText = frame.Title;
        popup.BodyText = frame.AddBody(above: 314);
        popup.Scene = BuildScene().In(frame.Window).At(Corner.Bottom, 0, 262, SceneWidth, SceneHeight).Owner.Require<UpgradeScene>();
        popup.LevelChangeLabel = Kit.Title("", 27, name: "Level").In(frame.Window).At(Corner.Bottom, 0, 218, k_width - 120, 32);
        popup.Levels = Kit.Steps("Levels", Kit.GreenFill, 0).In(frame.Window).At(Corner.Bottom, 0, 186, 400, 24);
        AddDontShow(popup, frame);
        popup.WatchAdToUpgradeButton = Kit.Button("Watch", Styles.Purple, "UPGRADES_WATCH", 26, "tv", 40);
        popup.WatchAdToUpgradeButton.In(frame.Window).At(Corner.Bottom, 0, 122, 380, 58).Clicked += popup.OnWatchAdvertClicked;
        AddChoice(popup, frame);
    }

    /// <summary>The scene is as wide as a popup's window leaves room for.</summary>
    internal static Panel BuildScene()
    {
        var sky = Kit.Panel("Sky", new PanelStyle(0x3d9df0, 0xd9f1fb, 0x8fb1ff, 24, Border: 4, Drop: 0, Blur: 0, Shadow: 0));
        sky.Owner.Add<Clip>();
        Rays.Build(0.16f).In(sky);
        var scene = sky.Owner.Add<UpgradeScene>();
        scene.Ground = Kit.Panel("Ground", PanelStyle.Flat(0x7cb342, 0)).In(sky).At(Corner.Bottom, 0, -74, k_width + 60, 100);
        scene.Now = BuildActor(sky, "Now", Styles.Glass, new Color(0.62f, 0.78f, 1, 0.6f));
        scene.Next = BuildActor(sky, "Next", Styles.Green, Color.White);
        return sky;
    }

    private static UpgradeScene.Actor BuildActor(Panel sky, string name, PanelStyle sign, Color tint)
    {
        var place = Interface.New<Box>(name).In(sky).At(Corner.BottomLeft, 0, 0, 140, 140);
        var vehicle = Kit.Icon("toy-truck", "Vehicle").In(place).At(Corner.Bottom, 0, 8, 140, 140);
        vehicle.Tint = tint;
        var plate = Kit.Panel("Sign", sign with { Radius = 13, Lip = 2 }).In(place).At(Corner.Top, 0, -4, 38, 28);
        return new UpgradeScene.Actor(place, vehicle, Kit.Title("", Styles.SmallTitle, Styles.Display, "Level").In(plate).Fill(3));
    }

    private static void AddDontShow(UIUpgradePopup popup, Frame frame)
    {
        popup.DontShowToggle = Kit.Switch("Ask no more").Size(76, 40);
        popup.DontShowToggle.Changed += _ => popup.OnDontShowPromptAgain();
        var text = Kit.Text("UPGRADES_DONT_SHOW", Styles.SmallSize).Size(0, 30);
        text.FitsText = true;
        text.Wraps = false;
        popup.DontShowObject = Kit.Line(14, popup.DontShowToggle, text).In(frame.Window).At(Corner.Bottom, 0, 130, k_width - 80, 42);
    }

    private static void AddChoice(UIUpgradePopup popup, Frame frame)
    {
        popup.CancelButton = Kit.Button("Cancel", Styles.Blue, "BUTTON_CANCEL", 30).Size(236, 78);
        var confirm = Kit.Button("Confirm", Styles.Green, "BUTTON_UPGRADE", 30).Size(320, 78);
        Kit.Line(26, popup.CancelButton, confirm).In(frame.Window).At(Corner.Bottom, 0, 30, k_width, 78);
        popup.CancelText = popup.CancelButton.Owner.Require<ButtonLook>().Caption!;
        popup.ConfirmText = confirm.Owner.Require<ButtonLook>().Caption!;
        popup.CoinIcon = CoinIcon.Build("Coin", 38);
        popup.UpgradeCostLabel = Kit.Title("", 30, Styles.On(Styles.Green), "Cost").Size(0, 36);
        popup.UpgradeCostLabel.FitsText = true;
        popup.ConfirmText.Owner.Parent!.Require<Box>().With(popup.CoinIcon, popup.UpgradeCostLabel);
        popup.ConfirmNavigationController = confirm.Owner.Add<UINavigationController>();
        confirm.Clicked += popup.OnConfirmButtonClicked;
        popup.CancelButton.Clicked += popup.OnCancelButtonClicked;
        popup.FirstSelectedUIObject = confirm;
        // Whoever switches the question off wants to buy. The nearest button below the switch would cancel instead.
        popup.DontShowToggle.Navigation = new Navigation(NavigationMode.Explicit, Down: confirm);
    }

    private static void BuildCarUnlock(SceneObject owner)
    {
        var popup = owner.AddScreen<UICarUnlock>(s_arrival);
        popup.BackButtonSwitch = ScreenBase.BackButtonSwitchType.None;
        popup.AddShield();
        var title = Kit.Title("UNLOCK_TITLE", 62).In(popup).At(Corner.TopLeft, 70, 76, 380, 84);
        title.Owner.LocalRotation = Pose.Turn(7);
        popup.VehicleName = Kit.Title("", 96, Styles.Shout, "Name").In(popup).At(Corner.Bottom, 0, 146, 1100, 106);
        popup.AboutLabel = popup.BodyText = Kit.Title("", 28, Styles.Display, "About").In(popup).At(Corner.Bottom, 0, 114, 1000, 36);
        popup.ContinueButton = Kit.Button("Foot", GarageLayout.UnlockStyle, "UNLOCK_GREAT", 38).In(popup).At(Corner.Bottom, 0, 20, 380, 86);
        popup.ContinueButton.Clicked += popup.OnContinueButtonClicked;
        popup.FirstSelectedUIObject = popup.ContinueButton;
    }

    private static void BuildSupercharged(SceneObject owner)
    {
        var popup = owner.AddPopup<UISuperchargedFtuePopup>(760, 324, out var frame);
        frame.Poster("bolt");
        frame.Title.Text = "SUPERCHARGED_TITLE";
        frame.AddBody().Text = "SUPERCHARGED_BODY";
        var button = Kit.Button("Continue", Styles.Green, "BUTTON_OK", 32);
        frame.AddAnswers(null, button);
        button.Clicked += popup.OnContinueButtonClicked;
        popup.FirstSelectedUIObject = button;
    }
}
