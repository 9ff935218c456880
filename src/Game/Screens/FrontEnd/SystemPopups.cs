using Engine;

namespace BobbleRally;

/// <summary>The look of the popups that open by themselves.</summary>
internal static class SystemPopups
{
    private const float k_width = 540, k_height = 430, k_lesson = 500;

    public static void AddTo(World world)
    {
        world.Templates.Add(UIBetaPopup.k_name, BuildBeta);
        world.Templates.Add(Game.k_newVersionPopupName, BuildNewVersion);
        world.Templates.Add(Game.k_sunsetPopup, BuildSunset);
        world.Templates.Add(CloudProfileManager.k_saveConflict, SaveConflictLayout.Build);
        world.Templates.Add(UITutorialPopup.k_tutorialGasPopupName, popup => BuildLesson(popup, 0, "TUTORIAL_GAS_TITLE", "RACE_GAS", treads: 4));
        world.Templates.Add(UITutorialPopup.k_tutorialBrakePopupName, popup => BuildLesson(popup, 1, "TUTORIAL_BREAK_TITLE", "RACE_BRAKE", treads: 3));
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
        var popup = owner.AddPopup<UISunsetPopup>(k_width, k_height, out var frame);
        frame.Poster("moon");
        popup.TitleText = frame.Title;
        popup.BodyText = frame.AddBody();
        frame.AddAnswer(popup, popup.OnConfirmButtonClicked);
    }

    private static UITutorialPopup BuildLesson(SceneObject owner, int index, string title, string pedal, int treads)
    {
        var popup = owner.AddPopup<UITutorialPopup>(k_width, k_height, out var frame);
        popup.TutorialIndex = index;
        frame.Title.Text = title;
        popup.Headline = frame.Title;
        var poster = frame.Poster(new Topic(Kit.Sprite("toy-truck"), Styles.Blue, Foot: null), k_lesson);
        var scene = popup.Scene = poster.Owner.Add<TutorialScene>();
        scene.IsFlip = index == 0;
        scene.Vehicle = poster.Picture.At(Corner.Middle, 34, 40, 300, 300);
        scene.Way = [AddArrow(poster, Styles.Yellow.Top), AddArrow(poster, Styles.Yellow.Edge)];
        scene.Pedal = Kit.Pedal("Pedal", pedal, treads).In(poster).At(Corner.BottomLeft, 24, 20, 128, 158);
        popup.BodyText = frame.AddBody();
        frame.AddAnswer(popup, popup.OnContinueButtonClicked);
        return popup;
    }

    private static Strokes AddArrow(Poster poster, uint colour)
    {
        var arrow = Interface.New<Strokes>("Way").In(poster).At(Corner.Middle, 34, 40, 440, 440);
        arrow.Tint = Color.Rgb(colour);
        arrow.Owner.SetSiblingIndex(0);
        return arrow;
    }

    /// <summary>Who holds the gas in the air lands on the passenger.</summary>
    private static void BuildMascot(SceneObject owner)
    {
        var scene = BuildLesson(owner, 2, "TUTORIAL_MASCOT_TITLE", "RACE_GAS", treads: 4).Scene!;
        scene.Tilt = 55;
        Kit.Panel("Antenna", PanelStyle.Flat(Styles.Ink, 3)).In(scene.Vehicle).At(Corner.Top, -99, 53, 5, 70);
        var mascot = Interface.New<Picture>("Mascot").In(scene.Vehicle).At(Corner.Top, -99, -39, 100, 100);
        mascot.Sprite = Game.AvatarFigure(Game.Avatar);
    }
}
