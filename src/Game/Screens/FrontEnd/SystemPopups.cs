using Engine;

namespace BobbleRally;

/// <summary>The look of the popups that open by themselves.</summary>
internal static class SystemPopups
{
    private const float k_width = 896, k_height = 396, k_scene = 430;

    public static void AddTo(World world)
    {
        world.Templates.Add(UIBetaPopup.k_name, BuildBeta);
        world.Templates.Add(Game.k_newVersionPopupName, BuildNewVersion);
        world.Templates.Add(Game.k_sunsetPopup, BuildSunset);
        world.Templates.Add(CloudProfileManager.k_saveConflict, SaveConflictLayout.Build);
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
}
