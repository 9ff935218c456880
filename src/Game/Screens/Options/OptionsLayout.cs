using Engine;

namespace BobbleRally;

/// <summary>A row for each option, beside the turntable with the vehicle.</summary>
internal static class OptionsLayout
{
    private const float k_width = 464, k_row = 90, k_foot = 74, k_gap = 10, k_rows = 5 * (k_row + k_gap), k_height = k_rows + 172, k_footGap = 10;
    private const float k_noteGap = 22, k_leastWithNote = 70;

    private static readonly AnimationController s_motion = ScreenMotion.Screen("Window/Rows", ("Title", new(-320, 0)), ("Window", new(540, 0)));

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIOptionsScreen>(s_motion);
        screen.DisableGameRendering = true;
        var title = Kit.Title("OPTIONS_TITLE", 46).In(screen).At(Corner.TopLeft, 112, 20, 560, 56);
        title.Align = Align.Start;
        var window = screen.m_window = Kit.Panel("Window", Styles.Window).In(screen).At(Corner.Right, 24, 0, k_width + 36, k_height);
        screen.m_musicVolumeSlider = Volume("Music volume", screen.OnMusicVolumeChanged);
        screen.m_sfxVolumeSlider = Volume("Sounds volume", screen.OnSfxVolumeChanged);
        screen.m_fullScreen = Switch("Full screen switch", screen.OnToggleFullScreenClicked);
        screen.m_notifications = Switch("Messages switch", screen.OnToggleNotificationsClicked);
        screen.m_invertControls = Switch("Pedals switch", screen.OnToggleInvertControlsClicked);
        screen.m_adOffers = Switch("Offers switch", screen.OnToggleDisableAdOffersClicked);
        screen.m_consent = Switch("Consent switch", screen.OnToggleConsentClicked);
        screen.m_fullScreenRow = Row("Full screen", "monitor", Styles.Yellow, "OPTIONS_FULL_SCREEN", screen.m_fullScreen);
        screen.m_notificationsRow = Row("Messages", "bell", Styles.Red, "OPTIONS_MESSAGES", screen.m_notifications, "OPTIONS_MESSAGES_NOTE");
        screen.m_adOffersRow = Row("Offers", "tv", Styles.Yellow, "OPTIONS_OFFERS", screen.m_adOffers);
        string consentNote = BraskAds.Get.IsSupported ? "OPTIONS_CONSENT_NOTE_ADVERTS" : "OPTIONS_CONSENT_NOTE";
        screen.m_consentRow = Row("Consent", "shield", Styles.Blue, "OPTIONS_CONSENT", screen.m_consent, consentNote);
        screen.m_rows =
        [
            Row("Music", "music", Styles.Blue, "OPTIONS_MUSIC", screen.m_musicVolumeSlider),
            Row("Sounds", "speaker", Styles.Green, "OPTIONS_SOUNDS", screen.m_sfxVolumeSlider),
            screen.m_fullScreenRow,
            screen.m_notificationsRow,
            Row("Pedals", "car", Styles.Purple, "OPTIONS_PEDALS", screen.m_invertControls),
            screen.m_adOffersRow,
            screen.m_consentRow,
        ];
        var rows = Kit.Column(k_gap, screen.m_rows).In(window).At(Corner.Top, 0, 18, k_width, k_rows);
        rows.Owner.Name = "Rows";
        Foot(screen).In(window).At(Corner.Bottom, 0, 54, k_width, k_foot);
        screen.m_connectionStatusText = Kit.Text("", Styles.SmallSize, Styles.LightQuiet, "Connection").In(window).At(Corner.Bottom, 0, 18, k_width, 26);
        screen.FirstSelectedUIObject = screen.m_musicVolumeSlider;
    }

    /// <summary>Closes the gaps of options that this machine doesn't offer. If all are offered, the rows become lower.</summary>
    public static void Fit(UIOptionsScreen screen)
    {
        var rows = screen.m_rows.Where(static row => row.Owner.IsSwitchedOn).ToArray();
        float height = MathF.Min(k_row, k_rows / rows.Length - k_gap);
        foreach (var row in rows) Shape(row, height);
        screen.m_window.Box.SizeDelta = new(k_width + 36, k_height - k_rows + rows.Length * (height + k_gap));
        var signs = new[] { screen.m_achievementsButton, screen.m_leaderboardButton, screen.m_friendCodeButton, screen.m_privacyButton, screen.m_helpButton }
            .Where(static sign => sign.Owner.IsSwitchedOn).ToArray();
        foreach (var sign in signs) Arrange(sign, (k_width + k_footGap) / signs.Length - k_footGap);
    }

    /// <summary>Low rows have no room for a note.</summary>
    private static void Shape(Panel row, float height)
    {
        row.Size(k_width, height);
        if (row.Owner.Child("Note") is not { } note) return;
        note.SetActive(height >= k_leastWithNote);
        row.Owner.FindBelow<Label>()!.At(Corner.Left, 92, note.IsSwitchedOn ? k_noteGap : 0, 250, 40);
    }

    /// <summary>Puts icon and name side by side, or one above the other if the button is too narrow.</summary>
    private static void Arrange(Button sign, float width)
    {
        const float Wide = 150, Icon = 44;
        sign.Size(width, k_foot);
        var name = sign.Owner.FindBelow<ButtonLook>()!.Caption!;
        var icon = sign.Owner.FindBelow<Picture>()!;
        if (width < Wide)
        {
            name.At(Corner.Bottom, 0, 4, width - 8, 24).Size = Styles.SmallSize;
            icon.At(Corner.Top, 0, 2, 38, 38);
        }
        else
        {
            name.At(Corner.Right, 14, 3, width - Icon - 38, 40).Size = 24;
            icon.At(Corner.Left, 16, 3, Icon, Icon);
        }
    }

    private static Stack Foot(UIOptionsScreen screen) => Kit.Line(k_footGap,
        screen.m_achievementsButton = FootButton("Achievements", Styles.Green, "medal", "MEDALS_TAB", screen.OnShowAchievementsClicked),
        screen.m_leaderboardButton = FootButton("Boards", Styles.Green, "clock", "MEDALS_RECORDS", screen.OnShowLeaderboardsClicked),
        screen.m_friendCodeButton = FootButton("Friends", Styles.Green, "heart", "FRIEND_ADDED_TITLE", screen.OnFriendCodeClicked),
        screen.m_privacyButton = FootButton("Privacy", Styles.Blue, "shield", "OPTIONS_PRIVACY", screen.OnPrivacyClicked),
        screen.m_helpButton = FootButton("Help", Styles.Blue, "bulb", "OPTIONS_HELP", screen.OnHelpClicked));

    private static Button FootButton(string name, PanelStyle style, string icon, string text, Action press)
    {
        var button = Kit.Tile(name, style, icon, text);
        button.Clicked += press;
        return button;
    }

    /// <param name="note">An explanation, for options whose name isn't enough.</param>
    private static Panel Row(string name, string icon, PanelStyle tint, string text, Selectable control, string? note = null)
    {
        var row = Kit.Row(name, icon, tint, text).Size(k_width, k_row);
        row.Owner.FindBelow<Label>()!.At(Corner.Left, 92, note == null ? 0 : k_noteGap, control is Toggle ? 250 : 150, 40);
        if (note != null) Kit.Text(note, Styles.SmallSize, Styles.DarkQuiet, "Note").In(row).At(Corner.Left, 92, -13, 256, 42).Align = Align.Start;
        control.In(row).At(Corner.Right, 18, 0, control is Toggle ? 92 : 214, 46);
        Kit.Shine(row, control);
        return row;
    }

    private static Slider Volume(string name, Action<float> change)
    {
        var slider = Kit.Slider(name);
        slider.Changed += change;
        return slider;
    }

    private static Toggle Switch(string name, Action<bool> change)
    {
        var toggle = Kit.Switch(name);
        toggle.Changed += change;
        return toggle;
    }
}
