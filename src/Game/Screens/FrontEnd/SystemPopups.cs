using Engine;

namespace BobbleRally;

/// <summary>The look of the popups that open by themselves.</summary>
internal static class SystemPopups
{
    private const float k_width = 640, k_buttonWidth = 300, k_buttonHeight = 76, k_foot = 128;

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
        var popup = owner.AddPopup<UIBetaPopup>(k_width, 312, out var frame);
        frame.Title.Text = "BETA_TITLE";
        frame.AddBody(k_foot).Text = "BETA_BODY";
        Kit.Icon("wrench").In(frame.Window).At(Corner.TopLeft, -58, -60, 120, 120);
        AddButton(popup, frame, popup.OnConfirmButtonClicked);
    }

    private static void BuildNewVersion(SceneObject owner)
    {
        var popup = owner.AddPopup<UINewVersionPopup>(k_width, 312, out var frame);
        popup.TitleText = frame.Title;
        popup.BodyText = frame.AddBody(k_foot);
        Kit.Icon("rocket").In(frame.Window).At(Corner.TopLeft, -58, -60, 120, 120);
        popup.ConfirmText = AddButton(popup, frame, popup.OnConfirmButtonClicked).Owner.Require<ButtonLook>().Caption!;
    }

    private static void BuildSunset(SceneObject owner)
    {
        var popup = owner.AddPopup<UISunsetPopup>(k_width, 340, out var frame);
        popup.TitleText = frame.Title;
        popup.BodyText = frame.AddBody(k_foot);
        AddButton(popup, frame, popup.OnConfirmButtonClicked);
    }

    private static void BuildPedal(SceneObject owner, int index, string title, string pedal, int treads)
    {
        var popup = owner.AddPopup<UITutorialPopup>(760, 430, out var frame);
        popup.TutorialIndex = index;
        frame.Title.Text = title;
        popup.Headline = frame.Title;
        var sky = Kit.Panel("Sky", new PanelStyle(0x3d9df0, 0xd9f1fb, 0x8fb1ff, 24, Border: 4, Drop: 0, Blur: 0, Shadow: 0)).In(frame.Window)
            .At(Corner.TopLeft, 34, 62, 400, 230);
        var scene = sky.Owner.Add<TutorialScene>();
        scene.Vehicle = Kit.Icon("toy-truck", "Vehicle").In(sky).At(Corner.Left, 24, 0, 210, 210);
        scene.Pedal = Kit.Pedal("Pedal", pedal, treads).In(sky).At(Corner.BottomRight, 18, 20, 118, 146);
        scene.IsFlip = index == 0;
        popup.Scene = scene;
        popup.BodyText = Kit.Text("", 26, name: "Body").In(frame.Window).At(Corner.TopRight, 34, 62, 270, 230);
        AddButton(popup, frame, popup.OnContinueButtonClicked);
    }

    private static void BuildMascot(SceneObject owner)
    {
        var popup = owner.AddPopup<UITutorialPopup>(760, 410, out var frame);
        popup.TutorialIndex = 2;
        frame.Title.Text = "TUTORIAL_MASCOT_TITLE";
        var mascot = PlayerFace.Icon("Mascot").In(frame.Window).At(Corner.Left, 44, 22, 190, 190);
        mascot.Owner.Add<Shaking>();
        Kit.Icon("shield").In(frame.Window).At(Corner.Left, 176, -36, 92, 92);
        popup.BodyText = Kit.Text("", 26, name: "Body").In(frame.Window).At(Corner.TopRight, 36, 58, 440, 222);
        AddButton(popup, frame, popup.OnContinueButtonClicked);
    }

    private static void BuildSaveConflict(SceneObject owner)
    {
        var popup = owner.AddPopup<UISaveConflictPopup>(820, 470, out var frame);
        frame.Title.Text = "SAVE_CONFLICT";
        Kit.Text("SAVE_CONFLICT_BODY", 23).In(frame.Window).At(Corner.Top, 0, 46, 740, 56);
        (popup.Local, var useLocal) = AddSide(frame, Corner.BottomLeft, "SAVE_HERE", "house");
        (popup.Cloud, var useCloud) = AddSide(frame, Corner.BottomRight, "SAVE_ONLINE", "globe");
        useLocal.Clicked += popup.OnUseLocalClicked;
        useCloud.Clicked += popup.OnUseCloudClicked;
        popup.FirstSelectedUIObject = useLocal;
    }

    private static (UISaveConflictPopup.Side Side, Button Use) AddSide(Frame frame, Corner corner, string name, string icon)
    {
        var card = Kit.Panel(name, Styles.Row).In(frame.Window).At(corner, 34, 30, 364, 330);
        Kit.Icon(icon).In(card).At(Corner.TopLeft, 14, 10, 54, 54);
        Kit.Title(name, 28, Styles.Dark).In(card).At(Corner.TopLeft, 76, 18, 270, 36).Align = Align.Start;
        var date = Kit.Text("", Styles.SmallSize, Styles.DarkQuiet, "Date").In(card).At(Corner.Top, 0, 66, 320, 24);
        var side = new UISaveConflictPopup.Side(AddFact(card, 0, "gem"), AddFact(card, 1, "coin"), AddFact(card, 2, "car"), date);
        // All coins ever earned, including those that were spent.
        Kit.Text("SAVE_EARNED", Styles.SmallSize, Styles.DarkQuiet).In(card).At(Corner.TopLeft, 86, 148, 120, 28).Align = Align.Start;
        return (side, Kit.Button("Use", Styles.Green, "SAVE_KEEP", 28).In(card).At(Corner.Bottom, 0, 18, 250, 68));
    }

    private static Label AddFact(Panel card, int place, string icon)
    {
        Kit.Icon(icon).In(card).At(Corner.TopLeft, 40, 98 + place * 44, 38, 38);
        var fact = Kit.Title("", 28, Styles.Dark, "Fact").In(card).At(Corner.TopRight, 40, 100 + place * 44, 220, 34);
        fact.Align = Align.End;
        return fact;
    }

    private static Button AddButton(PopupBase popup, Frame frame, Action act)
    {
        var button = Kit.Button("Confirm", Styles.Green, "BUTTON_OK", 32).In(frame.Window).At(Corner.Bottom, 0, 30, k_buttonWidth, k_buttonHeight);
        button.Clicked += act;
        popup.FirstSelectedUIObject = button;
        return button;
    }
}
