using Engine;

namespace BobbleRally;

/// <summary>A row for each option, beside the turntable with the vehicle.</summary>
internal static class OptionsLayout
{
    private const float k_width = 540, k_row = 68, k_note = 34, k_gap = 8, k_rows = 492;       // a note makes its row higher
    private const float k_foot = 60, k_footGap = 10, k_state = 46, k_below = 2 * (k_foot + k_footGap) + k_state - 4, k_leastRow = 54;
    private const int k_inLine = 3;

    private static readonly AnimationController s_motion = ScreenMotion.Screen("Window/Rows", ("Title", new(-320, 0)), ("Window", new(540, 0)));

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIOptionsScreen>(s_motion);
        screen.DisableGameRendering = true;
        var title = Kit.Title("OPTIONS_TITLE", 46).In(screen).At(Corner.TopLeft, 112, 20, 560, 56);
        title.Align = Align.Start;
        var window = screen.m_window = Kit.Panel("Window", Styles.Window).In(screen).At(Corner.Right, 24, 0, k_width + 36, k_rows + k_below + 18);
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
        window.With(Foot(screen));
        screen.m_connectionStatusText = Kit.Text("", Styles.SmallSize, Styles.LightQuiet, "Connection").In(window).At(Corner.Bottom, 0, 12, k_width, 26);
        screen.FirstSelectedUIObject = screen.m_musicVolumeSlider;
    }

    /// <summary>Closes the gaps of options that this machine doesn't offer. If there are very many, notes make room for them.</summary>
    public static void Fit(UIOptionsScreen screen)
    {
        var rows = screen.m_rows.Where(static row => row.Owner.IsSwitchedOn).ToArray();
        int notes = rows.Count(static row => row.Owner.Child("Note") != null);
        float height = MathF.Min(k_row, (k_rows - notes * k_note) / rows.Length - k_gap);
        bool hasNotes = height >= k_leastRow;
        if (!hasNotes) height = MathF.Min(k_row, k_rows / rows.Length - k_gap);
        float total = 0;
        foreach (var row in rows) total += Shape(row, height, hasNotes) + k_gap;
        Link(rows);
        var signs = new[] { screen.m_achievementsButton, screen.m_leaderboardButton, screen.m_friendCodeButton, screen.m_privacyButton, screen.m_helpButton }
            .Where(static sign => sign.Owner.IsSwitchedOn).ToArray();
        // In two lines, so that every name has air around it.
        int upper = signs.Length > k_inLine ? signs.Length / 2 : 0;
        Arrange(signs.AsSpan(0, upper), k_state + k_foot + k_footGap);
        Arrange(signs.AsSpan(upper), k_state);
        screen.m_window.Box.SizeDelta = new(k_width + 36, 18 + total + (upper > 0 ? k_below : k_below - k_foot - k_footGap));
    }

    /// <summary>The nearest control above or below isn't always that of the next row, as a volume is wider than a switch.</summary>
    private static void Link(Panel[] rows)
    {
        var controls = Array.ConvertAll(rows, static row => row.Owner.FindBelow<Selectable>()!);
        for (int i = 0; i < controls.Length; i++)
            controls[i].Navigation = new Navigation(NavigationMode.Automatic, Up: controls.ElementAtOrDefault(i - 1), Down: controls.ElementAtOrDefault(i + 1));
    }

    private static float Shape(Panel row, float height, bool hasNotes)
    {
        var note = row.Owner.Child("Note");
        note?.SetActive(hasNotes);
        bool isHigh = note is { IsSwitchedOn: true };
        if (isHigh) height += k_note;
        row.Size(k_width, height);
        float slot = MathF.Min(68, height - 14);
        row.Owner.Child("Slot")!.Require<Box>().At(Corner.Left, 10, 1, slot, slot);
        row.Owner.Child("Slot")!.FindBelow<Picture>()!.At(Corner.Middle, 0, 1, slot - 8, slot - 8);
        row.Owner.FindBelow<Label>()!.At(Corner.Left, 92, isHigh ? 26 : 0, row.Owner.FindBelow<Slider>() == null ? 330 : 250, 40);
        return height;
    }

    /// <summary>A line of buttons. The longer a name is, the wider is its button.</summary>
    private static void Arrange(ReadOnlySpan<Button> signs, float height)
    {
        const float Icon = 44, Air = 46;
        float names = 0, left = 18;
        foreach (var sign in signs) names += Measure(sign);
        float share = (k_width + k_footGap - signs.Length * (k_footGap + Icon + Air)) / names;
        foreach (var sign in signs)
        {
            float width = share * Measure(sign) + Icon + Air;
            sign.At(Corner.BottomLeft, left, height, width, k_foot);
            sign.Owner.FindBelow<ButtonLook>()!.Caption!.At(Corner.Right, 16, 3, width - Icon - 30, 40);
            sign.Owner.FindBelow<Picture>()!.At(Corner.Left, 10, 3, Icon, Icon);
            left += width + k_footGap;
        }

        static float Measure(Button sign)
        {
            var name = sign.Owner.FindBelow<ButtonLook>()!.Caption!;
            name.Size = 26;
            return name.Width;
        }
    }

    private static Component[] Foot(UIOptionsScreen screen) =>
    [
        screen.m_achievementsButton = FootButton("Achievements", Styles.Green, "medal", "MEDALS_TAB", screen.OnShowAchievementsClicked),
        screen.m_leaderboardButton = FootButton("Boards", Styles.Green, "clock", "MEDALS_RECORDS", screen.OnShowLeaderboardsClicked),
        screen.m_friendCodeButton = FootButton("Friends", Styles.Green, "toy-friends", "FRIEND_ADDED_TITLE", screen.OnFriendCodeClicked),
        screen.m_privacyButton = FootButton("Privacy", Styles.Blue, "shield", "OPTIONS_PRIVACY", screen.OnPrivacyClicked),
        screen.m_helpButton = FootButton("Help", Styles.Blue, "bulb", "OPTIONS_HELP", screen.OnHelpClicked),
    ];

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
        if (note != null) Kit.Text(note, Styles.SmallSize, Styles.DarkQuiet, "Note").In(row).At(Corner.Left, 92, -17, 340, 62).Align = Align.Start;
        control.In(row).At(Corner.Right, 18, 0, control is Toggle ? 92 : 204, 46);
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
