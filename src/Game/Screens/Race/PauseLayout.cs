using Engine;

namespace BobbleRally;

internal static class PauseLayout
{
    private const float k_width = 574, k_wide = 500;

    public static void Build(SceneObject owner)
    {
        var popup = owner.AddPopup<UIPauseScreen>(k_width, 470, out var frame);
        frame.Title.Text = "PAUSE_TITLE";
        frame.Poster(Game.Player.Truck is { } truck ? new Snapshot(truck).ToTopic() : "toy-truck");
        popup.m_musicVolumeSlider = AddVolume(frame, "Music", "music", Styles.Blue, 62, popup.OnMusicVolumeChanged);
        popup.m_sfxVolumeSlider = AddVolume(frame, "Effects", "speaker", Styles.Green, 126, popup.OnSfxVolumeChanged);
        AddButtons(popup, frame);
        AddFacts(popup, frame);
        popup.FirstSelectedUIObject = popup.m_resumeButton;
    }

    private static Slider AddVolume(Frame frame, string name, string icon, PanelStyle tint, float y, Action<float> change)
    {
        var slot = Kit.Slot(tint, 16).In(frame.Content).At(Corner.TopLeft, 37, y - 4, 54, 54);
        Kit.Icon(icon).In(slot).At(Corner.Middle, 0, 1, 46, 46);
        var slider = Kit.Slider(name).In(frame.Content).At(Corner.TopLeft, 104, y + 2, 420, 46);
        slider.Changed += change;
        return slider;
    }

    private static void AddButtons(UIPauseScreen popup, Frame frame)
    {
        popup.m_resumeButton = Kit.MainButton("Resume", "PAUSE_RESUME", 50, sign: Sign.Play).In(frame.Content).At(Corner.Bottom, 0, 116, k_wide, 96);
        popup.m_restartButton = Kit.Button("Restart", Styles.Blue, "PAUSE_RESTART", 28, sign: Sign.Again).In(frame.Content)
            .At(Corner.BottomLeft, 37, 30, (k_wide - 20) / 2, 72);
        popup.m_quitButton = Kit.Button("Leave", Styles.Red, "PAUSE_LEAVE", 28, sign: Sign.Back).In(frame.Content)
            .At(Corner.BottomRight, 37, 30, (k_wide - 20) / 2, 72);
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
        var premium = Kit.Counter("Gems", "gem").In(frame.Content).At(Corner.TopRight, 0, -84, 170, 44);
        popup.m_premiumCurrency = premium;
        popup.m_premiumCurrencyText = premium.Label;
        premium.IsEnabled = false;
    }
}
