using Engine;

namespace BobbleRally;

/// <summary>The story on the left, the board on the right, and at the foot what comes next. The scene of the accident stays in sight between them.</summary>
internal static class EndOfRunLayout
{
    internal const float Way = 350, NarrowWay = 300, WayHeight = 104;

    private const int k_rows = 4;
    private const float k_row = 62, k_rowGap = 8;

    private static readonly AnimationController s_motion = ScreenMotion.Screen(null,
        ("Headline", new(-700, 0)), ("Story", new(-760, 0)), ("Board", new(520, 0)), ("Goal", new(0, -160)), ("Ways", new(0, -160)));

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIEndOfRunScreen>(s_motion);
        screen.With(Headline(screen), Story(screen), Board(screen), Goal(screen), Ways(screen), ChestHint(screen), Preview(screen));
    }

    public static PanelStyle StyleOf(bool isRecommended) => isRecommended
        ? Styles.Yellow with { Radius = 36, Border = 5, Lip = 11, Edge = 0xb9540a, Drop = 10, Blur = 18, Shadow = 0.5f }
        : Styles.Blue with { Radius = 36, Border = 5, Lip = 11 };

    private static Box Headline(UIEndOfRunScreen screen)
    {
        var headline = Interface.New<Box>("Headline").At(Corner.TopLeft, 24, 14, 820, 96);
        screen.m_causeOfDeathPicture = Kit.Icon("flag", "Cause").In(headline).At(Corner.Left, 0, 0, 92, 92);
        var text = Kit.Title("", 52, Styles.Shout, "CauseText").In(headline).At(Corner.Left, 108, 0, 700, 64);
        text.Align = Align.Start;
        screen.m_causeOfDeathTexts = [text];
        return headline;
    }

    private static Panel Story(UIEndOfRunScreen screen)
    {
        var story = Kit.Window("Story").At(Corner.TopLeft, 24, 130, 724, 260);
        var score = Kit.Line(6).In(story).At(Corner.TopLeft, 32, 18, 420, 84);
        score.Align = Align.Start;
        screen.m_scoreText = Fitting("", 80, Styles.Display, "Score").In(score);
        screen.m_metresUnitText = Fitting("~m", 54, Styles.Display, "Unit").In(score);
        screen.m_maxDistanceText = Fitting("", 30, Styles.LightQuiet, "Length").In(score);
        AddEarnings(screen, story);
        AddWay(screen, story);
        screen.m_bestStory = Pill("Best").In(story).At(Corner.BottomLeft, 26, 22, 328, 46);
        screen.m_ghostStory = Pill("Ghost").In(story).At(Corner.BottomRight, 26, 22, 328, 46);
        screen.m_newRecord = Record().In(story).At(Corner.TopRight, 34, -26, 226, 54);
        return story;
    }

    private static void AddEarnings(UIEndOfRunScreen screen, Panel story)
    {
        screen.m_coinsCollectedLabel = Kit.CoinCounter("Coins", out screen.m_coinsCollectedImage, 44).In(story).At(Corner.TopRight, 28, 46, 150, 44);
        screen.m_coinsCollectedLabel.Format = static coins => $"+{Kit.Number(coins)}";
        var xp = Kit.Counter("Stunts", "chest", 36).In(story).At(Corner.TopRight, 200, 50, 120, 36);
        (screen.m_xp, screen.m_xpCollectedLabel, xp.IsEnabled) = (xp, xp.Label, false);
    }

    private static void AddWay(UIEndOfRunScreen screen, Panel story)
    {
        var route = screen.m_route = Kit.Route("Way").In(story).At(Corner.Top, -10, 122, 640, 34);
        route.Place(screen.m_bestMark = Mark("BestMark", "crown"), 0);
        route.Place(screen.m_checkpointMark = Mark("CheckpointMark", "gem"), 0);
        route.Place(screen.m_ghostPin = Kit.Pin("GhostPin", "ghost", Styles.Card, 36), 0);
        route.Place(screen.m_playerPin = Kit.Pin("PlayerPin", "rabbit", Styles.Yellow with { Top = 0xffffff, Bottom = 0xffc95a }, 46), 0);
    }

    private static Panel Board(UIEndOfRunScreen screen)
    {
        var board = Kit.Window("Board").At(Corner.TopRight, 24, 92, 484, 484);
        screen.m_starsNew = Kit.Stars("Stars", 80).In(board).At(Corner.Top, 22, 6, 300, 96);
        var rows = screen.m_leaderBoard = Interface.New<Box>("Rows").In(board)
            .At(Corner.Top, 0, 110, 452, k_rows * (k_row + k_rowGap)).Owner.Add<UILeaderboard>();
        rows.OnAwardStar += screen.OnAwardStar;
        rows.m_leaderboardEntries = new UILeaderboardEntry[k_rows];
        for (int i = 0; i < k_rows; i++) rows.m_leaderboardEntries[i] = Row().In(rows).At(Corner.Top, 0, i * (k_row + k_rowGap), 452, k_row);
        var card = LeaderboardCard.Build().In(rows);
        foreach (var row in rows.m_leaderboardEntries) row.m_holdDownPopup = card;
        screen.m_trackBest = AddRecord(board, Corner.BottomLeft, "RESULT_STAGE_BEST");
        screen.m_vehicleBest = AddRecord(board, Corner.BottomRight, "RESULT_VEHICLE_BEST");
        screen.m_vehicleIcon = Kit.Icon("car", "Driven").In(board).At(Corner.TopLeft, 10, 2, 108, 108);
        screen.m_leaderboardButton = Kit.IconButton("World", Styles.Green, "podium").In(board).At(Corner.TopRight, 10, 10, 66, 62);
        screen.m_leaderboardButton.Clicked += screen.OnLeaderboardClicked;
        return board;
    }

    private static Panel ChestHint(UIEndOfRunScreen screen)
    {
        var hint = Kit.Panel("ChestHint", Styles.Glass with { Radius = 24, Alpha = 0.95f }).At(Corner.TopRight, 24, 96, 420, 84);
        Kit.Icon("chest").In(hint).At(Corner.Left, 10, 0, 70, 70);
        Kit.Text("STUNT_CHEST_FULL", 22).In(hint).At(Corner.Left, 88, 0, 210, 70);
        screen.m_ftueStuntChestButton = Kit.Button("Open", Styles.Yellow, "BUTTON_OK", 26).In(hint).At(Corner.Right, 10, 0, 104, 62);
        screen.m_ftueStuntChestButton.Clicked += screen.OnFTUEClicked;
        (screen.m_ftueStuntChest = hint).Owner.SetActive(false);
        return hint;
    }

    private static Button Preview(UIEndOfRunScreen screen)
    {
        var preview = screen.m_previewRecordingButton = Kit.IconButton("Preview", Styles.Purple, "tv").At(Corner.TopLeft, 790, 20, 70, 62);
        preview.Clicked += screen.OnPreviewClicked;
        preview.Owner.SetActive(false);
        return preview;
    }

    private static RecordRow AddRecord(Panel board, Corner corner, string caption)
    {
        var record = Interface.New<Box>(caption).In(board).At(corner, 18, 14, 220, 72);
        var icon = Kit.Icon("car", "Vehicle").In(record).At(Corner.Left, 0, 0, 72, 72);
        Kit.Text(caption, 16, Styles.LightQuiet, "Caption").In(record).At(Corner.TopLeft, 78, 2, 140, 20).Align = Align.Start;
        var score = Kit.Title("", 28, Styles.Display, "Score").In(record).At(Corner.TopLeft, 78, 20, 140, 32);
        var name = Kit.Text("", 16, Styles.Light, "Name").In(record).At(Corner.TopLeft, 78, 50, 140, 20);
        (score.Align, name.Align) = (Align.Start, Align.Start);
        return new RecordRow(icon, name, score);
    }

    private static GoalCard Goal(UIEndOfRunScreen screen)
    {
        var card = Kit.Panel("Goal", Styles.Glass with { Radius = 28, Alpha = 0.93f }).At(Corner.BottomLeft, 24, 26, 460, 96).Owner.Add<GoalCard>();
        card.Icon = Kit.Icon("flag").In(card).At(Corner.Left, 12, 0, 74, 74);
        card.Text = Kit.Title("", 25, Styles.Display, "Text").In(card).At(Corner.TopLeft, 100, 13, 340, 36);
        card.Text.Align = Align.Start;
        card.Way = Kit.Bar("Way", Kit.YellowFill).In(card).At(Corner.BottomLeft, 100, 16, 336, 20);
        return screen.m_goal = card;
    }

    private static Stack Ways(UIEndOfRunScreen screen)
    {
        screen.m_continueButton = Kit.Button("Continue", StyleOf(false), "HOME_GARAGE", 40, "house", 56).Size(Way, WayHeight);
        screen.m_againButton = Kit.Button("Again", StyleOf(true), "RACE_AGAIN", 48, sign: Sign.Again).Size(Way, WayHeight);
        screen.m_news = Kit.Badge(0).In(screen.m_continueButton);
        screen.m_garageButton = Kit.IconButton("Garage", Styles.Blue with { Radius = 36, Border = 5, Lip = 11 }, "wrench", 62).Size(WayHeight, WayHeight);
        screen.m_garageNews = Kit.Badge(0).In(screen.m_garageButton);
        screen.m_garageButton.Clicked += screen.OnGarageClicked;
        screen.m_continueButton.Clicked += screen.OnOkClicked;
        screen.m_againButton.Clicked += screen.OnAgainClicked;
        var ways = Kit.Line(18, screen.m_garageButton, screen.m_continueButton, screen.m_againButton).At(Corner.BottomRight, 24, 22, 740, WayHeight);
        (ways.Owner.Name, ways.Align) = ("Ways", Align.End);
        return ways;
    }

    private static UILeaderboardEntry Row()
    {
        var background = Kit.Panel("Row", Styles.Card);
        background.Owner.Add<Animator>().Controller = RaceMotion.BoardRow(k_row + k_rowGap);
        var row = background.Owner.Add<UILeaderboardEntry>();
        row.m_backgroundImage = background;
        row.m_positionLabel = Kit.Title("", 32, Styles.Light, "Place").In(row).At(Corner.Left, 8, 0, 32, 40);
        row.m_positionLabel.Align = Align.End;
        row.m_positionLabelSuffix = Kit.Title("", 17, Styles.Light, "Suffix").In(row).At(Corner.Left, 42, 6, 24, 22);
        row.m_avatarImage = Kit.Icon("rabbit", "Face").In(row).At(Corner.Left, 70, 0, 46, 46);
        row.m_avatarName = Kit.Title("", 25, Styles.Light, "Name").In(row).At(Corner.Left, 124, 0, 104, 32);
        row.m_avatarName.Align = Align.Start;
        row.m_vehicleImage = Kit.Icon("car", "Vehicle").In(row).At(Corner.Left, 226, 0, 56, 56);
        row.m_stars = [.. Enumerable.Range(0, StarRow.Count).Select(i => Kit.Icon("star", "Star").In(row).At(Corner.Left, 284 + i * 17, 0, 22, 22))];
        row.m_scoreLabel = Kit.Title("", 27, Styles.Light, "Score").In(row).At(Corner.Right, 30, 0, 104, 34);
        row.m_scoreLabel.Align = Align.End;
        row.m_metreLabel = Kit.Title("~m", 19, Styles.Light, "Unit").In(row).At(Corner.Right, 8, -3, 22, 24);
        return row;
    }

    private static Picture Mark(string name, string icon) => Kit.Icon(icon, name).At(Corner.Middle, 0, 2, 28, 28);

    private static StoryPill Pill(string name)
    {
        var pill = Kit.Panel($"{name}Story", Styles.Groove).Owner.Add<StoryPill>();
        pill.Icon = Kit.Icon("crown").In(pill).At(Corner.Left, 8, 0, 34, 34);
        pill.Text = Kit.Text("", 21, name: "Text").In(pill).Fill(6);
        (pill.Text.Wraps, pill.Text.Box.SizeDelta, pill.Text.Box.AnchoredPosition) = (false, new(-64, -8), new(18, 0));
        return pill;
    }

    private static Panel Record()
    {
        var badge = Kit.Panel("NewRecord", Styles.Yellow with { Radius = 24, Lip = 4, Border = 4, Edge = 0xffffff });
        badge.Owner.LocalRotation = Pose.Turn(5);
        Kit.Icon("crown").In(badge).At(Corner.Left, -18, 4, 66, 66);
        Kit.Title("RESULT_NEW_BEST", 28, Styles.On(Styles.Yellow)).In(badge).At(Corner.Right, 14, 2, 168, 36);
        return badge;
    }

    // Held at its left end, or it would shift for a moment whenever it grows.
    private static Label Fitting(string text, float size, TextStyle style, string name)
    {
        var label = Kit.Title(text, size, style, name).Size(0, size * 1.1f);
        (label.FitsText, label.Box.Pivot) = (true, new(0, 0.5f));
        return label;
    }
}
