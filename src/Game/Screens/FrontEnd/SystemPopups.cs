using Engine;

namespace BobbleRally;

/// <summary>The look of the popups that open by themselves.</summary>
internal static class SystemPopups
{
    private const float k_width = 896, k_height = 396, k_scene = 430, k_save = 400;

    public static void AddTo(World world)
    {
        world.Templates.Add(UIBetaPopup.k_name, BuildBeta);
        world.Templates.Add(Game.k_newVersionPopupName, BuildNewVersion);
        world.Templates.Add(Game.k_sunsetPopup, BuildSunset);
        world.Templates.Add(CloudProfileManager.k_saveConflict, BuildSaveConflict);
        world.Templates.Add(UITutorialPopup.k_tutorialGasPopupName, popup => BuildPedal(popup, 0, "TUTORIAL_GAS_TITLE", "RACE_GAS", treads: 4));
        world.Templates.Add(UITutorialPopup.k_tutorialBrakePopupName, popup => BuildPedal(popup, 1, "TUTORIAL_BREAK_TITLE", "RACE_BRAKE", treads: 3));
        world.Templates.Add(UITutorialPopup.k_tutorialMascotPopupName, BuildMascot);
    }

    private static void BuildBeta(SceneObject owner)
    {
        var popup = owner.AddPopup<UIBetaPopup>(k_width, k_height, out var frame);
        frame.Poster("wrench");
        frame.Title.Text = "BETA_TITLE";
        frame.AddBody().Text = "BETA_BODY";
        frame.AddAnswer(popup, popup.OnConfirmButtonClicked);
    }

    private static void BuildNewVersion(SceneObject owner)
    {
        var popup = owner.AddPopup<UINewVersionPopup>(k_width, k_height, out var frame);
        frame.Poster("rocket");
        popup.TitleText = frame.Title;
        popup.BodyText = frame.AddBody();
        popup.ConfirmText = frame.AddAnswer(popup, popup.OnConfirmButtonClicked).Owner.Require<ButtonLook>().Caption!;
    }

    private static void BuildSunset(SceneObject owner)
    {
        var popup = owner.AddPopup<UISunsetPopup>(k_width, 408, out var frame);
        frame.Poster("moon");
        popup.TitleText = frame.Title;
        popup.BodyText = frame.AddBody();
        frame.AddAnswer(popup, popup.OnConfirmButtonClicked);
    }

    private static void BuildPedal(SceneObject owner, int index, string title, string pedal, int treads)
    {
        var popup = owner.AddPopup<UITutorialPopup>(k_scene + 500, 410, out var frame);
        popup.TutorialIndex = index;
        frame.Title.Text = title;
        popup.Headline = frame.Title;
        var poster = frame.Poster(new Topic(Kit.Sprite("toy-truck"), Styles.Blue, Foot: null), k_scene);
        var scene = poster.Owner.Add<TutorialScene>();
        scene.Vehicle = poster.Picture.At(Corner.Left, 14, 20, 250, 250);
        scene.Pedal = Kit.Pedal("Pedal", pedal, treads).In(poster).At(Corner.BottomRight, 22, 22, 128, 158);
        scene.IsFlip = index == 0;
        popup.Scene = scene;
        popup.BodyText = frame.AddBody();
        frame.AddAnswer(popup, popup.OnContinueButtonClicked);
    }

    private static void BuildMascot(SceneObject owner)
    {
        var popup = owner.AddPopup<UITutorialPopup>(k_width + 40, 410, out var frame);
        popup.TutorialIndex = 2;
        frame.Title.Text = "TUTORIAL_MASCOT_TITLE";
        var poster = frame.Poster(new Topic(Game.AvatarFigure(Game.Avatar), Styles.Green));
        poster.Picture.Owner.Add<Shaking>();
        Kit.Icon("shield").In(poster).At(Corner.BottomRight, 14, 14, 100, 100);
        popup.BodyText = frame.AddBody();
        frame.AddAnswer(popup, popup.OnContinueButtonClicked);
    }

    private static void BuildSaveConflict(SceneObject owner)
    {
        var popup = owner.AddPopup<UISaveConflictPopup>(2 * k_save + 80, 588, out var frame);
        frame.Title.Text = "SAVE_CONFLICT";
        Kit.Text("SAVE_CONFLICT_BODY", 30).In(frame.Window).At(Corner.Top, 0, 44, 2 * k_save + 20, 72);
        (popup.Local, var useLocal) = AddSide(frame, Corner.BottomLeft, "SAVE_HERE");
        (popup.Cloud, var useCloud) = AddSide(frame, Corner.BottomRight, "SAVE_ONLINE");
        useLocal.Clicked += popup.OnUseLocalClicked;
        useCloud.Clicked += popup.OnUseCloudClicked;
        popup.FirstSelectedUIObject = useLocal;
    }

    private static (UISaveConflictPopup.Side Side, Button Use) AddSide(Frame frame, Corner corner, string name)
    {
        var card = Kit.Panel(name, Styles.Row).In(frame.Window).At(corner, 28, 28, k_save, 436);
        var head = Kit.Panel("Place", ((Topic)"globe").Ground with { Radius = 16 }).In(card).At(Corner.Top, 0, 8, k_save - 16, 108);
        var icon = Kit.Icon("globe").In(head).At(Corner.Left, 16, 0, 92, 92);
        var origin = Kit.Title("", 32, name: "Origin").In(head).At(Corner.TopLeft, 120, 16, k_save - 150, 42);
        var date = Kit.Text("", Styles.SmallSize, name: "Date").In(head).At(Corner.BottomLeft, 120, 14, k_save - 150, 34);
        origin.Align = date.Align = Align.Start;
        // All coins ever earned, including those that were spent.
        Kit.Text("SAVE_EARNED", Styles.SmallSize, Styles.DarkQuiet).In(card).At(Corner.TopLeft, 86, 226, 150, 36).Align = Align.Start;
        return (new(icon, origin, date, AddFact(card, 0, "star"), AddFact(card, 1, "gem"), AddFact(card, 2, "coin"), AddFact(card, 3, "car")),
            Kit.Button("Use", Styles.Green, "SAVE_KEEP", 32).In(card).At(Corner.Bottom, 0, 18, 280, 78));
    }

    private static Label AddFact(Panel card, int place, string icon)
    {
        Kit.Icon(icon).In(card).At(Corner.TopLeft, 32, 124 + place * 50, 44, 44);
        var fact = Kit.Title("", 34, Styles.Dark, "Fact").In(card).At(Corner.TopRight, 32, 126 + place * 50, 200, 42);
        fact.Align = Align.End;
        return fact;
    }
}
