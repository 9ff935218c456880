using Engine;

namespace BobbleRally;

/// <summary>The look of the popups that open by themselves.</summary>
internal static class SystemPopups
{
    private const float k_width = 540, k_height = 430, k_lesson = 510;

    public static void AddTo(World world)
    {
        world.Templates.Add(UIBetaPopup.k_name, BuildBeta);
        world.Templates.Add(Game.k_newVersionPopupName, BuildNewVersion);
        world.Templates.Add(Game.k_sunsetPopup, BuildSunset);
        world.Templates.Add(CloudProfileManager.k_saveConflict, SaveConflictLayout.Build);
        world.Templates.Add(UITutorialPopup.k_tutorialGasPopupName, popup => BuildLesson(popup, 0, "TUTORIAL_GAS_TITLE"));
        world.Templates.Add(UITutorialPopup.k_tutorialBrakePopupName, popup => BuildLesson(popup, 1, "TUTORIAL_BREAK_TITLE"));
        world.Templates.Add(UITutorialPopup.k_tutorialMascotPopupName, popup => BuildLesson(popup, 2, "TUTORIAL_MASCOT_TITLE"));
    }

    private static void BuildBeta(SceneObject owner)
    {
        var popup = owner.AddPopup<UIBetaPopup>(k_width, k_height, out var frame);
        frame.Poster("wrench");
        frame.Title.Text = "BETA_TITLE";
        frame.AddBody().Text = "BETA_BODY";
        frame.AddAnswer(popup, popup.OnConfirmButtonClicked, "BUTTON_CONTINUE");
    }

    private static void BuildNewVersion(SceneObject owner)
    {
        var popup = owner.AddPopup<UINewVersionPopup>(k_width, k_height, out var frame);
        frame.Poster("rocket");
        popup.BodyText = frame.AddBody();
        popup.ConfirmText = frame.AddAnswer(popup, popup.OnConfirmButtonClicked).Owner.Require<ButtonLook>().Caption!;
    }

    private static void BuildSunset(SceneObject owner)
    {
        var popup = owner.AddPopup<UISunsetPopup>(k_width, k_height, out var frame);
        frame.Poster("moon");
        popup.BodyText = frame.AddBody();
        frame.AddAnswer(popup, popup.OnConfirmButtonClicked, "BUTTON_CONTINUE");
    }

    private static void BuildLesson(SceneObject owner, int index, string title)
    {
        var popup = owner.AddPopup<UITutorialPopup>(k_width, k_lesson, out var frame);
        popup.TutorialIndex = index;
        frame.Title.Text = title;
        popup.Headline = frame.Title;
        popup.Scene = TutorialScene.AddTo(frame.Poster(new Topic(null, Styles.Blue, Foot: null), TutorialScene.Width), index);
        popup.BodyText = frame.AddBody();
        frame.AddAnswer(popup, popup.OnContinueButtonClicked);
    }
}
