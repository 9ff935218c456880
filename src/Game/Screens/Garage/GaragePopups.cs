using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The looks of the popups that open in the garage.</summary>
internal static class GaragePopups
{
    private const float k_width = 556, k_height = 506, k_levels = 96, k_arrival = GarageRoom.ArrivalSeconds;

    /// <summary>The headlines wait for the fanfare's great chord; the vehicle has landed by then.</summary>
    private static readonly AnimationController s_arrival = ScreenMotion.Announcement(k_arrival, k_arrival + 0.2f, "About");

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
        popup.Poster = frame.Poster(new Topic(null, Styles.Blue, Foot: null), UpgradeScene.Width);
        popup.Scene = popup.Poster.Owner.Add<UpgradeScene>();
        popup.TitleText = frame.Title;
        popup.BodyText = frame.AddBody(above: 66 + k_levels);
        popup.BodyText.Box.AnchoredPosition -= new Vector2(0, k_levels);
        AddDontShow(popup, frame);
        popup.WatchAdToUpgradeButton = Kit.Button("Watch", Styles.Purple, "UPGRADES_WATCH", 26, "tv", 40);
        popup.WatchAdToUpgradeButton.In(frame.Content).At(Corner.Bottom, 0, 122, 380, 58).Clicked += popup.OnWatchAdvertClicked;
        AddChoice(popup, frame);
    }

    /// <summary>What one pays for, larger than all else.</summary>
    public static void AddLevels(Frame frame, UpgradeComponent component)
    {
        var note = Kit.Panel("Levels", Styles.Note).In(frame.Content).At(Corner.Top, 0, 50, 340, k_levels - 12);
        Kit.Icon(GarageRows.Parts[(int)component.UpgradePart].Icon).In(note).At(Corner.Left, -14, 2, 104, 104);
        Kit.Title(Kit.Plain(component.Level), 56, Styles.Display, "Now").In(note).At(Corner.Left, 92, 0, 84, 70);
        Kit.Sign(Sign.Forward).In(note).At(Corner.Left, 174, 0, 52, 52).Tint = Color.Rgb(Styles.Blue.Bottom);
        Kit.Title(Kit.Plain(component.Level + 1), 80, Styles.Shout, "Next").In(note).At(Corner.Left, 222, 0, 112, 92);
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
        var title = Kit.Title("UNLOCK_TITLE", 58).In(popup).At(Corner.Left, 60, 186, 560, 76);
        popup.VehicleName = Kit.Title("", 136, Styles.Shout, "Name").In(popup).At(Corner.Left, 56, 76, 600, 150);
        var about = Kit.Panel("About", Styles.Glass with { Radius = 20 }).In(popup).At(Corner.Left, 60, -44, 400, 84);
        popup.AboutLabel = popup.BodyText = Kit.Text("", 28, Styles.Light, "Praise").In(about).Fill(10);
        title.Align = popup.VehicleName.Align = Align.Start;
        popup.ContinueButton = Kit.Button("Foot", GarageLayout.UnlockStyle, "UNLOCK_GREAT", 46).In(popup).At(Corner.Left, 60, -172, 400, 104);
        popup.ContinueButton.Clicked += popup.OnContinueButtonClicked;
        popup.FirstSelectedUIObject = popup.ContinueButton;
    }

    private static void BuildSupercharged(SceneObject owner)
    {
        var popup = owner.AddPopup<UISuperchargedFtuePopup>(500, 500, out var frame);
        var truck = Game.Player.SelectedTruck!;
        var poster = frame.Poster("bolt", Poster.GreatWidth);
        // With all that it can grow now.
        var best = new Snapshot(truck, new Honours(IsSupercharged: true, truck.Honours.Metal) { Growth = Growth.At(7, 7, 7, 7) })
        {
            Viewer = poster, Speed = 6, Ahead = 1.2f,
            Dress = static (vehicle, data) => Snapshot.Ignite(vehicle, data, EffectData.Of(vehicle.World).ExhaustLargeBoost),
        };
        poster.Picture.In(poster.AddStage());
        poster.Show(best.ToTopic(0.64f) with { Colour = Styles.Purple, Place = "SET_LIGHTS" });
        frame.Title.Text = "SUPERCHARGED_TITLE";
        frame.AddBody().Text = "SUPERCHARGED_BODY";
        frame.AddAnswer(popup, popup.OnContinueButtonClicked);
    }
}
