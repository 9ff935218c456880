using Engine;

namespace BobbleRally;

/// <summary>A row for each option, beside the turntable with the vehicle. The ways to other places are large buttons on the floor before it.</summary>
internal static class OptionsLayout
{
    private const float k_width = 490, k_row = 104, k_note = 34, k_gap = 12, k_rows = 616, k_state = 40;       // a note makes its row higher
    private const float k_foot = 648, k_footGap = 14, k_icon = 92;

    private static readonly AnimationController s_motion = ScreenMotion.Screen(
        "Window/Rows", ("Title", new(-320, 0)), ("Window", new(580, 0)), ("Foot", new(0, -160)));

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIOptionsScreen>(s_motion);
        screen.DisableGameRendering = true;
        Kit.Title("OPTIONS_TITLE", 46).In(screen).At(Corner.TopLeft, 112, 20, 560, 56).Align = Align.Start;
        var window = screen.m_window = Interface.New<Box>("Window").In(screen).At(Corner.Right, 24, 0, k_width, k_rows + k_state);
        string consentNote = BraskAds.Get.IsSupported ? "OPTIONS_CONSENT_NOTE_ADVERTS" : "OPTIONS_CONSENT_NOTE";
        screen.m_rows =
        [
            Row("Music", "music", Styles.Blue, "OPTIONS_MUSIC", screen.m_musicVolumeSlider = Kit.Slider("Music volume")),
            Row("Sounds", "speaker", Styles.Green, "OPTIONS_SOUNDS", screen.m_sfxVolumeSlider = Kit.Slider("Sounds volume")),
            screen.m_fullScreenRow = Row(
                "Full screen", "monitor", Styles.Yellow, "OPTIONS_FULL_SCREEN", screen.m_fullScreen = Kit.Switch("Full screen switch")),
            screen.m_notificationsRow = Row(
                "Messages", "bell", Styles.Red, "OPTIONS_MESSAGES", screen.m_notifications = Kit.Switch("Messages switch"), "OPTIONS_MESSAGES_NOTE"),
            Row("Pedals", "car", Styles.Purple, "OPTIONS_PEDALS", screen.m_invertControls = Kit.Switch("Pedals switch")),
            screen.m_adOffersRow = Row("Offers", "tv", Styles.Yellow, "OPTIONS_OFFERS", screen.m_adOffers = Kit.Switch("Offers switch")),
            screen.m_consentRow = Row("Consent", "shield", Styles.Blue, "OPTIONS_CONSENT", screen.m_consent = Kit.Switch("Consent switch"), consentNote),
        ];
        screen.m_musicVolumeSlider.Changed += screen.OnMusicVolumeChanged;
        screen.m_sfxVolumeSlider.Changed += screen.OnSfxVolumeChanged;
        screen.m_fullScreen.Changed += screen.OnToggleFullScreenClicked;
        screen.m_notifications.Changed += screen.OnToggleNotificationsClicked;
        screen.m_invertControls.Changed += screen.OnToggleInvertControlsClicked;
        screen.m_adOffers.Changed += screen.OnToggleDisableAdOffersClicked;
        screen.m_consent.Changed += screen.OnToggleConsentClicked;
        var rows = Kit.Column(k_gap, screen.m_rows).In(window).At(Corner.Top, 0, 0, k_width, k_rows);
        rows.Owner.Name = "Rows";
        var foot = screen.m_foot = Kit.Line(k_footGap, Foot(screen)).In(screen).At(Corner.BottomLeft, 24, 24, k_foot, 88);
        (foot.Owner.Name, foot.Align) = ("Foot", Align.Start);
        var state = Kit.Panel("State", Styles.Glass with { Radius = 18 }).In(window).At(Corner.Bottom, 0, 0, k_width, k_state);
        screen.m_connectionStatusText = Kit.Text("", Styles.SmallSize, Styles.Light, "Connection").In(state).Fill(7);
        screen.FirstSelectedUIObject = screen.m_musicVolumeSlider;
    }

    /// <summary>Closes the gaps of options and buttons that this machine doesn't offer.</summary>
    public static void Fit(UIOptionsScreen screen)
    {
        var rows = screen.m_rows.Where(static row => row.Owner.IsSwitchedOn).ToArray();
        int notes = rows.Count(static row => row.Owner.Child("Note") != null);
        float height = MathF.Min(k_row, (k_rows - notes * k_note) / rows.Length - k_gap), total = 0;
        foreach (var row in rows) total += Shape(row, height) + k_gap;
        Link(rows);
        screen.m_window.SizeDelta = new(k_width, total + k_state);
        var ways = screen.m_foot.Owner.Children.Where(static way => way.IsSwitchedOn).ToArray();
        bool isBroad = ways.Length <= 3;
        float[] needs = Array.ConvertAll(ways, way => isBroad ? way.Require<ButtonLook>().Caption!.Width + k_icon : 1);
        float share = (k_foot + k_footGap - ways.Length * k_footGap) / needs.Sum();
        for (int i = 0; i < ways.Length; i++)
        {
            ways[i].FindBelow<Stack>()!.IsAcross = isBroad;         // or the name stands below its picture
            ways[i].Require<Box>().SizeDelta = new(needs[i] * share, isBroad ? 88 : 116);
        }
    }

    /// <summary>The nearest control above or below isn't always that of the next row, as a volume is wider than a switch.</summary>
    private static void Link(Panel[] rows)
    {
        var controls = Array.ConvertAll(rows, static row => row.Owner.FindBelow<Selectable>()!);
        for (int i = 0; i < controls.Length; i++)
            controls[i].Navigation = new Navigation(NavigationMode.Automatic, Up: controls.ElementAtOrDefault(i - 1), Down: controls.ElementAtOrDefault(i + 1));
    }

    private static float Shape(Panel row, float height)
    {
        float slot = MathF.Min(80, height - 16), left = slot + 26, name = 0;
        row.Owner.Child("Slot")!.Require<Box>().At(Corner.Left, 12, 1, slot, slot);
        row.Owner.Child("Slot")!.FindBelow<Picture>()!.At(Corner.Middle, 0, 1, slot - 10, slot - 10);
        if (row.Owner.Child("Note")?.Require<Label>() is { } note)
        {
            note.At(Corner.Left, left, -17, k_width - left - 106, 62);
            height += k_note;
            name = 26;
        }
        row.Owner.FindBelow<Label>()!.At(Corner.Left, left, name, row.Owner.FindBelow<Slider>() == null ? 250 : 140, name > 0 ? 44 : height - 8);
        row.Size(k_width, height);
        return height;
    }

    private static Component?[] Foot(UIOptionsScreen screen) =>
    [
        screen.m_achievementsButton = FootButton("Achievements", Styles.Green, "medal", "MEDALS_TAB", screen.OnShowAchievementsClicked),
        screen.m_leaderboardButton = FootButton("Boards", Styles.Green, "clock", "MEDALS_RECORDS", screen.OnShowLeaderboardsClicked),
        screen.m_friendCodeButton = FootButton("Friends", Styles.Green, "toy-friends", "FRIEND_ADDED_TITLE", screen.OnFriendCodeClicked),
        screen.m_privacyButton = FootButton("Privacy", Styles.Blue, "shield", "OPTIONS_PRIVACY", screen.OnPrivacyClicked),
        screen.m_helpButton = FootButton("Help", Styles.Blue, "bulb", "OPTIONS_HELP", screen.OnHelpClicked),
    ];

    private static Button FootButton(string name, PanelStyle style, string icon, string text, Action press)
    {
        var button = Kit.Button(name, style with { Radius = 28, Lip = 8, Border = 4 }, text, 32, icon, 56);
        button.Owner.FindBelow<Stack>()!.AlignAcross = Align.Fill;
        button.Clicked += press;
        return button;
    }

    /// <param name="note">An explanation, for options whose name isn't enough.</param>
    private static Panel Row(string name, string icon, PanelStyle tint, string text, Selectable control, string? note = null)
    {
        var row = Kit.Row(name, icon, tint, text).Size(k_width, k_row);
        row.Owner.FindBelow<Label>()!.Wraps = true;
        if (note != null) Kit.Text(note, Styles.SmallSize, Styles.DarkQuiet, "Note").In(row).Align = Align.Start;
        control.In(row).At(Corner.Right, 12, 0, control is Toggle ? 92 : 210, 46);
        Kit.Shine(row, control);
        return row;
    }
}
