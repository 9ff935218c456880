/*
 * Builds the pause popup on a scene object and connects it to UIPauseScreen, which handles the
 * clicks and volume changes. Build creates the frame first, then styles its window and passes it
 * to the helpers, which create the controls. The menu's buttons and sliders go into the window on
 * the right, while the gamepad hint and the gem counter are placed in the frame itself.
 */
using Engine;

namespace BobbleRally;

/// <summary>The race stands still in the whole picture, as bright as before, with the player's vehicle large on the left of the menu.</summary>
internal static class PauseLayout
{
    /// <summary>
    /// The room inside the side margins is 448 - 2 * 24 = 400. The way out is 448 + 26 = 474, the
    /// window's width plus its distance from the screen's edge, so a shorter one would leave a
    /// strip in view.
    /// </summary>
    private const float k_width = 448, k_height = 656, k_side = 24, k_room = k_width - 2 * k_side, k_corner = 26, k_out = k_width + k_corner;

    /// <summary>
    /// The first clip opens the popup and the second closes it. Both find their targets by path, so
    /// renaming Frame, Shade or Window would break them.
    /// </summary>
    private static readonly AnimationController s_motion = ScreenMotion.Transitions(
        new AnimationClip().Fade("Frame/Shade", 1, 0.2f, from: 0).Move("Frame/Window", default, 0.3f, Ease.CubicOut, from: new(k_out, 0)),
        new AnimationClip().Fade("Frame/Shade", 0, 0.16f).Move("Frame/Window", new(k_out, 0), 0.16f, Ease.QuadIn));

    public static void Build(SceneObject owner)
    {
        var popup = owner.AddPopup<UIPauseScreen>(k_width, k_height, out var frame);
        owner.Require<Animator>().Controller = s_motion;
        var menu = frame.Window.At(Corner.Right, k_corner, 0, k_width, k_height);
        menu.Style = Styles.Menu;
        // A clear gradient keeps the race behind the menu as bright as before.
        var shade = frame.Shade.Owner.Require<Gradient>();
        shade.topColor = shade.bottomColor = Color.Clear;
        frame.Title.Owner.Parent!.Require<Panel>().At(Corner.Top, 0, 12, k_room, 84).Style = PanelStyle.Flat(0, 0, alpha: 0);
        (frame.Title.Text, frame.Title.Size) = ("PAUSE_TITLE", 64);
        AddButtons(popup, menu);
        popup.m_musicVolumeSlider = AddVolume(menu, "Music", "music", Styles.Blue, 118, popup.OnMusicVolumeChanged);
        popup.m_sfxVolumeSlider = AddVolume(menu, "Effects", "speaker", Styles.Green, 24, popup.OnSfxVolumeChanged);
        AddFacts(popup, frame);
        // Has to follow AddButtons, which creates the resume button.
        popup.FirstSelectedUIObject = popup.m_resumeButton;
    }

    private static Slider AddVolume(Panel menu, string name, string icon, PanelStyle tint, float y, Action<float> change)
    {
        var row = Kit.Row(name, icon, tint, "").In(menu).At(Corner.Bottom, 0, y, k_room, 84);
        // The slider is 400 - 108 = 292 wide and ends 14 from the right, which leaves 94 on the
        // left for the icon.
        var slider = Kit.Slider(name).In(row).At(Corner.Right, 14, 0, k_room - 108, 46);
        Kit.Shine(row, slider);
        slider.Changed += change;
        return slider;
    }

    private static void AddButtons(UIPauseScreen popup, Panel menu)
    {
        popup.m_resumeButton = Kit.MainButton("Resume", "PAUSE_RESUME", 52, sign: Sign.Play).In(menu).At(Corner.Top, 0, 110, k_room - 8, 124);
        // AddWay also adds a heart to the popup's m_hearts, so restart's heart comes before
        // leave's.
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
        // Relies on Kit.Button having put a Stack below the button; turning it from a row into a
        // column places the sign over the name.
        var content = button.Owner.FindBelow<Stack>()!;
        (content.IsAcross, content.AlignAcross, content.Padding) = (false, Align.Fill, 16);
        popup.m_hearts.Add(Kit.Icon("heart", "Heart").In(button.Owner.Require<ButtonLook>().Face).At(Corner.TopRight, -8, -10, 56, 56));
        // Two buttons of (400 - 16) / 2 = 192 with 16 between them fill the room exactly.
        return button.In(menu).At(corner, k_side, 256, (k_room - 16) / 2, 170);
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
