using Engine;

namespace BobbleRally;

/// <summary>The look of the popups that open by themselves.</summary>
internal static class SystemPopups
{
    private const float k_width = 540, k_height = 430;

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

    /// <summary>A picture as wide as the window, and below it a caption.</summary>
    private static void BuildLesson(SceneObject owner, int index, string title)
    {
        const float Border = 6, Caption = 116, Side = 34, Answer = 250;
        var popup = owner.AddPopup<UITutorialPopup>(TutorialScene.Width + 2 * Border, TutorialScene.Height + Caption, out var frame);
        popup.TutorialIndex = index;
        frame.Window.Style = Styles.Row with { Radius = 34, Border = Border, Edge = 0xa4dfff, Drop = 12, Blur = 26, Shadow = 0.5f };
        popup.Scene = TutorialScene.Build(index, 34 - Border).In(frame.Window).At(Corner.Top, 0, Border, TutorialScene.Width, TutorialScene.Height);
        popup.TitleText = frame.Title;
        frame.Title.Text = title;
        var plate = frame.Title.Owner.Parent!;
        plate.SetSiblingIndex(1);
        plate.Require<Panel>().At(Corner.TopLeft, Side, -30, 440, 66).Style = Styles.Blue with { Edge = 0xa4dfff, Radius = 26, Border = 4, Lip = 0 };
        popup.BodyText = Kit.Text("", 42, Styles.Dark, "Body").In(frame.Window)
            .At(Corner.BottomLeft, Side, 12, TutorialScene.Width - Answer - 3 * Side, Caption - 24);
        popup.BodyText.Align = Align.Start;
        var button = Kit.Button("Confirm", Styles.Green, "BUTTON_OK", 34).In(frame.Window).At(Corner.BottomRight, Side, 20, Answer, 78);
        button.Clicked += popup.OnContinueButtonClicked;
        popup.FirstSelectedUIObject = button;
    }
}
