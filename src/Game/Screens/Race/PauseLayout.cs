using Engine;

namespace BobbleRally;

/// <summary>The player's toy stands before the race that waits, and what it says is the menu.</summary>
internal static class PauseLayout
{
    private const float k_width = 600, k_height = 476, k_side = 52, k_wide = k_width - 2 * k_side, k_toy = 410;

    public static void Build(SceneObject owner)
    {
        var popup = owner.AddPopup<UIPauseScreen>(k_width + k_toy, k_height, out var frame);
        frame.Title.Text = "PAUSE_TITLE";
        AddBubble(frame);
        popup.m_musicVolumeSlider = AddVolume(frame, "Music", "music", Styles.Blue, 84, popup.OnMusicVolumeChanged);
        popup.m_sfxVolumeSlider = AddVolume(frame, "Effects", "speaker", Styles.Green, 160, popup.OnSfxVolumeChanged);
        AddButtons(popup, frame);
        AddFacts(popup, frame);
        popup.FirstSelectedUIObject = popup.m_resumeButton;
    }

    private static void AddBubble(Frame frame)
    {
        frame.Window.Style = PanelStyle.Flat(0, 0, alpha: 0);
        Poster.PlaceShadow(Kit.Panel("Shadow", Styles.Glass).In(frame.Window), Corner.BottomLeft, 60, 0, 260);
        var toy = Interface.New<Picture>("Toy").In(frame.Window).At(Corner.BottomLeft, 0, -16, k_toy - 30, k_height);
        toy.Sprite = Game.AvatarFigure(Game.Avatar);
        toy.KeepsShape = true;
        var bubble = Interface.New<Box>("Bubble").In(frame.Window).At(Corner.Right, 0, 0, k_width, k_height);
        Kit.AddPaper(bubble, Corner.Left, -12, 30);
        frame.Title.Owner.Parent!.Require<Panel>().In(bubble).At(Corner.Top, 0, -34, 380, 66);
        frame.Content = bubble;
    }

    private static Slider AddVolume(Frame frame, string name, string icon, PanelStyle tint, float y, Action<float> change)
    {
        var slot = Kit.Slot(tint, 16).In(frame.Content).At(Corner.TopLeft, k_side, y - 4, 54, 54);
        Kit.Icon(icon).In(slot).At(Corner.Middle, 0, 1, 46, 46);
        var slider = Kit.Slider(name).In(frame.Content).At(Corner.TopLeft, k_side + 67, y + 2, k_wide - 67, 46);
        slider.Changed += change;
        return slider;
    }

    private static void AddButtons(UIPauseScreen popup, Frame frame)
    {
        popup.m_resumeButton = Kit.MainButton("Resume", "PAUSE_RESUME", 50, sign: Sign.Play).In(frame.Content).At(Corner.Bottom, 0, 124, k_wide, 96);
        popup.m_restartButton = Kit.Button("Restart", Styles.Blue, "PAUSE_RESTART", 28, sign: Sign.Again).In(frame.Content)
            .At(Corner.BottomLeft, k_side, 34, (k_wide - 20) / 2, 72);
        popup.m_quitButton = Kit.Button("Leave", Styles.Red, "PAUSE_LEAVE", 28, sign: Sign.Back).In(frame.Content)
            .At(Corner.BottomRight, k_side, 34, (k_wide - 20) / 2, 72);
        popup.m_hearts = [AddHeart(popup.m_restartButton), AddHeart(popup.m_quitButton)];
        popup.m_resumeButton.Clicked += popup.OnResumeClicked;
        popup.m_restartButton.Clicked += popup.OnRestartClicked;
        popup.m_quitButton.Clicked += popup.OnQuitClicked;
    }

    /// <summary>The price, behind the text.</summary>
    private static Picture AddHeart(Button button) =>
        Kit.Icon("heart", "Heart").Size(38, 38).In(button.Owner.Require<ButtonLook>().Caption!.Owner.Parent!.Require<Box>());

    /// <summary>Shown below the window, as few players need it.</summary>
    private static void AddFacts(UIPauseScreen popup, Frame frame)
    {
        var pad = Kit.Panel("Gamepad", Styles.Glass with { Radius = 20 }).In(frame.Content).At(Corner.Bottom, 0, -64, 400, 46);
        popup.m_controlText = Kit.Text("", Styles.SmallSize, Styles.LightQuiet, "Controls").In(pad).Fill(6);
        popup.m_controlOption = pad;
        var premium = Kit.Counter("Gems", "gem").In(frame.Window).At(Corner.BottomLeft, 105, -64, 170, 44);
        popup.m_premiumCurrency = premium;
        popup.m_premiumCurrencyText = premium.Label;
        premium.IsEnabled = false;
    }
}
