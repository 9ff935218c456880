using Engine;

namespace BobbleRally;

/// <summary>The race stands still in the whole picture, with the player's vehicle large on the left, and only the menu has a shade behind it.</summary>
internal static class PauseLayout
{
    private const float k_width = 508, k_height = 668, k_side = 52, k_room = k_width - 2 * k_side, k_corner = 26;

    private static readonly AnimationController s_motion = ScreenMotion.Transitions(
        new AnimationClip().Fade("Frame/Shade", 1, 0.2f, from: 0).Move("Frame/Window", default, 0.3f, Ease.CubicOut, from: new(k_width, 0)),
        new AnimationClip().Fade("Frame/Shade", 0, 0.16f).Move("Frame/Window", new(k_width, 0), 0.16f, Ease.QuadIn));

    public static void Build(SceneObject owner)
    {
        var popup = owner.AddPopup<UIPauseScreen>(k_width, k_height, out var frame);
        owner.Require<Animator>().Controller = s_motion;
        var menu = frame.Window.At(Corner.Right, 0, 0, k_width, k_height);
        menu.Style = PanelStyle.Flat(0, 0, alpha: 0);
        AddShade(frame);
        frame.Title.Owner.Parent!.Require<Panel>().At(Corner.Top, 0, 10, k_room, 92).Style = menu.Style;
        (frame.Title.Text, frame.Title.Size) = ("PAUSE_TITLE", 68);
        AddButtons(popup, menu);
        var sound = Kit.Panel("Sound", Styles.Menu).In(menu).At(Corner.Bottom, 0, 34, k_room, 168);
        popup.m_musicVolumeSlider = AddVolume(sound, "Music", "music", Styles.Blue, 90, popup.OnMusicVolumeChanged);
        popup.m_sfxVolumeSlider = AddVolume(sound, "Effects", "speaker", Styles.Green, 20, popup.OnSfxVolumeChanged);
        AddFacts(popup, frame);
        popup.FirstSelectedUIObject = popup.m_resumeButton;
    }

    private static void AddShade(Frame frame)
    {
        frame.Shade.Box.AnchorMin = new(0.42f, 0);
        var shade = frame.Shade.Owner.Require<Gradient>();
        shade.m_direction = Gradient.Direction.Horizontal;
        shade.topColor = Color.Rgb(0x0c1650) with { A = 0.8f };
        shade.bottomColor = shade.topColor with { A = 0 };
    }

    private static Slider AddVolume(Panel menu, string name, string icon, PanelStyle tint, float y, Action<float> change)
    {
        var slot = Kit.Slot(tint, 16).In(menu).At(Corner.BottomLeft, 24, y, 58, 58);
        Kit.Icon(icon).In(slot).At(Corner.Middle, 0, 1, 50, 50);
        var slider = Kit.Slider(name).In(menu).At(Corner.BottomRight, 10, y + 6, k_room - 114, 46);
        slider.Changed += change;
        return slider;
    }

    private static void AddButtons(UIPauseScreen popup, Panel menu)
    {
        popup.m_resumeButton = Kit.MainButton("Resume", "PAUSE_RESUME", 52, sign: Sign.Play).In(menu).At(Corner.Top, 0, 112, k_room, 128);
        popup.m_restartButton = AddWay(popup, menu, "Restart", Styles.Blue, "PAUSE_RESTART", Sign.Again, Corner.TopLeft);
        popup.m_quitButton = AddWay(popup, menu, "Leave", Styles.Red, "PAUSE_LEAVE", Sign.Back, Corner.TopRight);
        popup.m_resumeButton.Clicked += popup.OnResumeClicked;
        popup.m_restartButton.Clicked += popup.OnRestartClicked;
        popup.m_quitButton.Clicked += popup.OnQuitClicked;
    }

    /// <summary>A large sign above its name. The price is at the corner.</summary>
    private static Button AddWay(UIPauseScreen popup, Panel menu, string name, PanelStyle style, string text, Sign sign, Corner corner)
    {
        var button = Kit.Button(name, style with { Radius = 30, Lip = 9, Border = 4 }, text, 30, iconSize: 70, sign: sign);
        var content = button.Owner.FindBelow<Stack>()!;
        (content.IsAcross, content.AlignAcross, content.Padding) = (false, Align.Fill, 16);
        popup.m_hearts.Add(Kit.Icon("heart", "Heart").In(button.Owner.Require<ButtonLook>().Face).At(Corner.TopRight, -8, -10, 56, 56));
        return button.In(menu).At(corner, k_side, 266, (k_room - 18) / 2, 170);
    }

    /// <summary>Few players need them. They stand in the corners on the left.</summary>
    private static void AddFacts(UIPauseScreen popup, Frame frame)
    {
        var pad = Kit.Panel("Gamepad", Styles.Glass with { Radius = 20 }).In(frame).At(Corner.BottomLeft, k_corner, k_corner, 300, 46);
        popup.m_controlText = Kit.Text("", Styles.SmallSize, Styles.LightQuiet, "Controls").In(pad).Fill(6);
        popup.m_controlOption = pad;
        var premium = Kit.Counter("Gems", "gem").In(frame).At(Corner.TopLeft, k_corner, k_corner, 170, 44);
        popup.m_premiumCurrency = premium;
        popup.m_premiumCurrencyText = premium.Label;
        premium.IsEnabled = false;
    }
}
