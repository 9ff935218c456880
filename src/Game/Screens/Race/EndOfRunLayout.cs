/*
 * Builds the screen that follows a run and hands its parts to UIEndOfRunScreen, which holds them
 * from then on. Build adds the screen to its owner; the helpers below it make one region each,
 * store the controls in fields of the screen or of its ResultsCard, and connect the buttons to the
 * screen's handlers. Which controls suit a run isn't decided here, so alternatives are built side
 * by side, some of them in the same place. PlaceCard and PlaceStars can be called again later to
 * fit the card to its stars.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// The vehicle or its wreck fills the picture, with only the headline above. On the right is a card with the results, below it the main button, and
/// in the lower left corner are the other buttons.
/// </summary>
internal static class EndOfRunLayout
{
    /// <summary>The width that the card covers at the right of the canvas, with a margin.</summary>
    internal const float Covered = k_fromRight + k_width + 16;

    /// <summary>Of what the run was worth: coins, and points for stunts beside them.</summary>
    internal const float GainWidth = 160;

    /// <summary>
    /// The foot of the card is fixed, so the 458 - 430 = 28 extra units are added at the top.
    /// Whatever is anchored to the card's bottom keeps its place when the height changes, while the
    /// stars, anchored to the top, move with the edge.
    /// </summary>
    private const float k_height = 430, k_heightWithStars = 458, k_star = 88;
    /// <summary>
    /// The main button reaches from 24 to 144 above the bottom, so a foot at 119 lets it overlap
    /// the card by 25. Covered is 46 + 372 + 16 = 434, which is also where the button ends, at 30 +
    /// 404. Change these numbers together.
    /// </summary>
    private const float k_width = 372, k_fromRight = 46, k_foot = 119, k_wayWidth = 96, k_wayHeight = 92;
    private const int k_rows = 3;

    /// <summary>
    /// The clips find their targets by name: "" is the screen itself, and "Headline" must match the
    /// name given to the label in Headline(). The second clip waits 0.12 seconds before it fades,
    /// so leaving takes 0.24 seconds.
    /// </summary>
    private static readonly AnimationController s_motion = ScreenMotion.Transitions(
        new AnimationClip().Fade("", 1, 0.12f, from: 0).Scale("Headline", 1, 0.25f, Ease.BackOut, from: 1.3f),
        new AnimationClip().Fade("", 0, 0.12f, at: 0.12f));

    /// <summary>
    /// The frame is for the aim, which lies on the card. Without lip, drop, blur and shadow it
    /// looks flat there.
    /// </summary>
    private static readonly PanelStyle
        s_card = Styles.Glass with { Radius = 30, Alpha = 0.93f, Border = 4, Drop = 8, Blur = 18 },
        s_frame = Styles.Card with { Top = 0x3b5394, Bottom = 0x2c4283, Edge = 0xffc23c, Radius = 20, Lip = 0, Border = 3, Drop = 0, Blur = 0, Shadow = 0 },
        s_way = Styles.Blue with { Radius = 28, Border = 4, Lip = 8 };

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIEndOfRunScreen>(s_motion);
        screen.With(Headline(screen), Explanation(screen), Ways(screen), Side(screen), ChestHint(screen));
        // The buttons in the corner end at 26 + 92 = 118, so the news at 128 stays 10 above them.
        screen.m_news = Kit.Announcement("News", 800).In(screen).At(Corner.BottomLeft, 16, 128, 800, 92);
    }

    /// <summary>The card is higher if there are stars on its upper edge.</summary>
    public static void PlaceCard(Panel card, bool hasStars) =>
        card.At(Corner.BottomRight, k_fromRight, k_foot, k_width, hasStars ? k_heightWithStars : k_height);

    /// <param name="middle">The index of the star that is placed in the middle of the card.</param>
    public static void PlaceStars(StarRow stars, float middle) => stars.At(Corner.Top, (1 - middle) * k_star * 1.05f, -46, 300, 104);

    private static Label Headline(UIEndOfRunScreen screen)
    {
        var text = Kit.Title("", 84, Styles.Shout, "Headline").At(Corner.TopLeft, 30, 22, 724, 96);
        text.Align = Align.Start;
        screen.m_causeOfDeathTexts = [text];
        return text;
    }

    private static Label Explanation(UIEndOfRunScreen screen)
    {
        var text = screen.m_explanation = Kit.Title("", 30, Styles.Display, "Explanation").At(Corner.TopLeft, 34, 108, 716, 38);
        text.Align = Align.Start;
        return text;
    }

    /// <summary>Slides in from the right as a whole.</summary>
    private static Box Side(UIEndOfRunScreen screen)
    {
        // The box fills the screen, so corners inside it are those of the screen, and moving this
        // one box moves the card and the main button together.
        var side = screen.m_side = Interface.New<Box>("Side").Fill();
        Card(screen).In(side);
        screen.m_continueButton = Kit.MainButton("Continue", "RESULT_NEXT_STAGE", 58, sign: Sign.Play);
        screen.m_againButton = Kit.MainButton("Again", "RACE_AGAIN", 54, sign: Sign.Again);
        screen.m_upgradeButton = Kit.MainButton("Upgrade", "RESULT_UPGRADE", 58, icon: "wrench");
        screen.m_continueButton.Clicked += screen.OnOkClicked;
        screen.m_againButton.Clicked += screen.OnAgainClicked;
        screen.m_upgradeButton.Clicked += screen.OnGarageClicked;
        // The three buttons share one rectangle, so only one of them can be in use at a time.
        foreach (var button in (ReadOnlySpan<Button>)[screen.m_continueButton, screen.m_againButton, screen.m_upgradeButton])
            button.In(side).At(Corner.BottomRight, 30, 24, 404, 120);
        return side;
    }

    private static Panel Card(UIEndOfRunScreen screen)
    {
        // The ResultsCard isn't created here. The screen must already have it when Build runs.
        var results = screen.Card;
        var card = results.m_panel = Kit.Panel("Card", s_card);
        results.m_starsNew = Kit.Stars("Stars", k_star).In(card);
        PlaceCard(card, hasStars: true);
        // With 1 the row is centred. With 0.5 it would move (1 - 0.5) * 88 * 1.05 = 46.2 to the
        // right, which centres the gap between the first two stars.
        PlaceStars(results.m_starsNew, middle: 1);
        AddResult(results, card);
        AddWay(results, card);
        // The story covers the heights 282 to 324 and the route of AddWay 283 to 315, so they are
        // alternatives for the same strip.
        results.m_story = Pill("Story").In(card).At(Corner.Bottom, 0, 282, 316, 42);
        // The two counters get only their inner layout here, and no place on the card.
        results.m_coinsCollectedLabel = Coins(out results.m_coinsCollectedImage).In(card);
        results.m_xpCollectedLabel = Gain("Stunts", Kit.Icon("chest")).In(card);
        AddBoard(screen, card);
        // The aim starts at 97, inside the area of the leaderboard, which starts at 84. Showing
        // both would put one over the other.
        results.m_aim = Goal("Aim", Kit.Panel("Aim", s_frame), 74, 25).In(card).At(Corner.Bottom, 0, 97, 342, 84);
        results.m_goal = Goal("Goal", Interface.New<Box>("Goal"), 38, Styles.SmallTitle).In(card).At(Corner.Bottom, 0, 31, 340, 60);
        return card;
    }

    private static void AddResult(ResultsCard results, Panel card)
    {
        var line = Kit.Line(2).In(card).At(Corner.Bottom, 0, 328, 344, 84);
        results.m_scoreText = Fitting("", 70, Styles.Display, "Score").In(line);
        results.m_metresUnitText = Fitting("UNIT_METRES", 70, Styles.Display, "Unit").In(line);
        results.m_maxDistanceText = Fitting("", 28, Styles.LightQuiet, "Length").In(line);
    }

    /// <summary>For runs that didn't reach the finish: the distance, with the previous best beside it.</summary>
    private static void AddWay(ResultsCard results, Panel card)
    {
        // The marks and the pin all start at 0, and are kept in fields so that they can be placed
        // anew for each run.
        var route = results.m_route = Kit.Route("Way").In(card).At(Corner.Bottom, -8, 283, 318, 32);
        route.Place(results.m_bestMark = Mark("BestMark", "crown"), 0);
        route.Place(results.m_aimMark = Mark("AimMark", "star"), 0);
        route.Place(results.m_playerPin = Kit.Pin("PlayerPin", PlayerFace.Icon("Face"), Styles.Yellow with { Top = 0xffffff, Bottom = 0xffc95a }, 46), 0);
        // The previous best and the note about a new record take the same line, so one replaces
        // the other.
        results.m_best = Kit.Text("", Styles.SmallSize, Styles.Light, "Best").In(card).At(Corner.Bottom, 0, 251, 320, 28);
        results.m_newRecord = Kit.Title("RESULT_NEW_BEST", 24, Styles.Shout, "NewRecord").In(card).At(Corner.Bottom, 0, 249, 320, 30);
    }

    private static Counter Coins(out CoinIcon icon)
    {
        // A counter needs a Picture as its icon, but the coin is a component of its own. The
        // picture is therefore only a transparent holder for it.
        var coins = Gain("Coins", Interface.New<Picture>("Icon"));
        coins.Icon.Tint = Color.Clear;
        coins.Icon.IsHitTarget = false;
        icon = coins.Coin = CoinIcon.Build("Coin", 46).In(coins.Icon).At(Corner.Middle, 0, 0, 46, 46);
        return coins;
    }

    private static Counter Gain(string name, Picture icon)
    {
        var gain = Interface.New<Box>(name).Owner.Add<Counter>();
        gain.Icon = icon.In(gain).At(Corner.Left, 2, 0, 46, 46);
        gain.Label = Kit.Title("", 34, Styles.Display, "Value").In(gain).At(Corner.Left, 54, 0, GainWidth - 54, 42);
        gain.Label.Align = Align.Start;
        gain.Format = static count => $"+{Kit.Number(count)}";
        return gain;
    }

    private static void AddBoard(UIEndOfRunScreen screen, Panel card)
    {
        // The height must use the same number of rows as Build, which sizes the scroll bar and the
        // visible part by it.
        screen.m_leaderBoard = BoardLayout.Build(k_rows, out screen.m_heldRow).In(card).At(Corner.Bottom, 0, 84, 348, k_rows * BoardRow.Pitch);
        screen.m_leaderBoard.m_isEndOfRun = true;
        screen.m_leaderBoard.OnAwardStar += screen.OnAwardStar;
    }

    private static Stack Ways(UIEndOfRunScreen screen)
    {
        screen.m_homeButton = Way("Home", "house", screen.OnHomeClicked);
        screen.m_garageButton = Way("Garage", "wrench", screen.OnGarageClicked);
        screen.m_garageNews = Kit.Badge(0).In(screen.m_garageButton);
        // Way() takes the name of an icon, but this button has a Sign, so it is built and
        // connected by hand.
        screen.m_againWay = Kit.IconButton("Again", s_way, Sign.Again, 56).Size(k_wayWidth, k_wayHeight);
        screen.m_againWay.Clicked += screen.OnAgainClicked;
        screen.m_leaderboardButton = Way("World", "podium", screen.OnLeaderboardClicked);
        screen.m_recordingPreview = new RecordingPreview(Kit.IconButton("Preview", s_way, "tv", 62).Size(k_wayWidth, k_wayHeight));
        // Five buttons with a gap after each need 5 * (96 + 16) = 560. The last gap isn't used,
        // and aligning to the start leaves it at the right.
        var ways = Kit.Line(16, screen.m_homeButton, screen.m_garageButton, screen.m_againWay, screen.m_leaderboardButton, screen.m_recordingPreview.Button)
            .At(Corner.BottomLeft, 30, 26, 5 * (k_wayWidth + 16), k_wayHeight);
        ways.Align = Align.Start;
        screen.m_ways = ways.Box;
        return ways;
    }

    private static Button Way(string name, string icon, Action act)
    {
        var way = Kit.IconButton(name, s_way, icon, 62).Size(k_wayWidth, k_wayHeight);
        way.Clicked += act;
        return way;
    }

    private static Panel ChestHint(UIEndOfRunScreen screen)
    {
        // Its right edge is at Covered, so it ends beside the card. Inside, the text ends at 88 +
        // 210 = 298, and the button starts at 420 - 10 - 104 = 306.
        var hint = Kit.Panel("ChestHint", Styles.Glass with { Radius = 24, Alpha = 0.95f }).At(Corner.TopRight, Covered, 150, 420, 84);
        Kit.Icon("chest").In(hint).At(Corner.Left, 10, 0, 70, 70);
        Kit.Text("STUNT_CHEST_FULL", Styles.SmallSize).In(hint).At(Corner.Left, 88, 0, 210, 70);
        screen.m_ftueStuntChestButton = Kit.Button("Open", Styles.Yellow, "BUTTON_OK", 26).In(hint).At(Corner.Right, 10, 0, 104, 62);
        screen.m_ftueStuntChestButton.Clicked += screen.OnFTUEClicked;
        (screen.m_ftueStuntChest = hint).Owner.SetActive(false);
        return hint;
    }

    private static Picture Mark(string name, string icon) => Kit.Icon(icon, name).At(Corner.Middle, 0, 2, 30, 30);

    private static StoryPill Pill(string name)
    {
        var pill = Kit.Panel(name, Styles.Groove).Owner.Add<StoryPill>();
        pill.Icon = Kit.Icon("crown").In(pill).At(Corner.Left, 8, 0, 32, 32);
        pill.Text = Kit.Text("", 27, name: "Text").In(pill).Fill(6);
        pill.Text.Wraps = false;
        // In a pill 316 wide, the text is 256 wide and its centre is moved by 17, so it reaches
        // from 47 to 303 and clears the icon, which ends at 40.
        pill.Text.Box.SizeDelta = new Vector2(-60, -8);
        pill.Text.Box.AnchoredPosition = new Vector2(17, 0);
        return pill;
    }

    /// <summary>
    /// The place may be a framed panel or a bare box; both become a GoalCard. With an icon of 74,
    /// left is 94: in a card 342 wide the text gets 342 - 104 = 238, and the shift of 42 makes it
    /// start at 94 and end 10 before the right edge.
    /// </summary>
    private static GoalCard Goal(string name, Component place, float iconSize, float textSize)
    {
        var goal = place.Owner.Add<GoalCard>();
        goal.Icon = Kit.Icon("flag").In(goal).At(Corner.Left, 10, 0, iconSize, iconSize);
        goal.Text = Kit.Title("", textSize, Styles.Display, $"{name} text").In(goal).Fill();
        float left = iconSize + 20;
        goal.Text.Align = Align.Start;
        goal.Text.Wraps = true;
        goal.Text.Box.SizeDelta = new Vector2(-left - 10, -4);
        goal.Text.Box.AnchoredPosition = new Vector2((left - 10) / 2, 0);
        return goal;
    }

    // The label is positioned by its left end. Otherwise, it would shift for a moment whenever it grows.
    private static Label Fitting(string text, float size, TextStyle style, string name)
    {
        // The width starts at 0 because FitsText derives it from the text.
        var label = Kit.Title(text, size, style, name).Size(0, size * 1.1f);
        label.FitsText = true;
        label.Box.Pivot = new Vector2(0, 0.5f);
        return label;
    }
}
