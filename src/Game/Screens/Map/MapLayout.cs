/*
 * Builds the controls of the map screen and hands them to the UIMapScreen, its heading and its
 * card through their fields. Build makes the fixed parts, while BuildStage and BuildGate each add
 * one sign to the screen's m_signs, so they need a screen that Build has already set up. Clicks
 * lead back to methods of the screen, or, for the button on a gate, to its own sign. Most places
 * are given as distances from a named corner, followed by width and height.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// The land fills the window. Things that belong to a place are pinned to it. The leaderboard of the selected stage
/// and the main button are at the lower right.
/// </summary>
internal static class MapLayout
{
    private const int k_rows = 3;
    private const float k_cardWidth = 372, k_cardHeight = 344, k_cardRight = 46, k_foot = 119, k_aboveGate = 92;

    private static readonly PanelStyle
        s_board = new(0xb8743a, 0x8f5226, 0xe0a564, 18, Border: 4, Lip: 6, Gloss: 0.35f, Drop: 5, Blur: 12),
        s_paper = new(0xfffaf0, 0xf7e6c8, 0x9a5b2b, 28, Border: 7, Drop: 8, Blur: 18),
        s_post = new(0x9a5b2b, 0x6e3d1a, 0xb97a42, 5, Border: 3, Drop: 2, Blur: 5);

    /// <summary>
    /// The names are those of the boxes made for the heading and in Side, so a box and its entry
    /// here must be renamed together.
    /// </summary>
    private static readonly AnimationController s_motion = ScreenMotion.Screen(null, ("Heading", new(-320, 0)), ("Side", new(0, -460)));

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIMapScreen>(s_motion);
        screen.DisableGameRendering = true;
        screen.BackButtonSwitch = ScreenBase.BackButtonSwitchType.CustomScreen;
        screen.BackButtonScreen = Game.k_homeScreenName;
        screen.m_signs = Interface.New<Box>("Signs").Fill();
        // Later ones lie over earlier ones. The hand is at the back, so that the signs and buttons
        // in front of it can still be pressed.
        screen.With(Hand(screen), screen.m_signs, Build(screen.Heading), Side(screen), Worlds(screen));
    }

    /// <summary>The set's own picture, or one for its world.</summary>
    public static Sprite? PictureOf(SetData set) => Kit.Sprite(set.Sprite != "" ? set.Sprite
        : set.Environment == EnvironmentType.City ? "house" : set.Environment == EnvironmentType.Canyon ? "fire" : "tree");

    public static UIMapLevelPanel BuildStage(UIMapScreen screen)
    {
        var stone = Kit.StageStone("Stage").In(screen.m_signs);
        stone.Owner.Add<Canvas>();
        stone.Owner.Add<Pinned>();
        var panel = stone.Owner.Add<UIMapLevelPanel>();
        // Each stone's handler holds its own panel, which tells the screen which stage was chosen.
        stone.Owner.Require<Button>().Clicked += () => screen.OnLevelSelectedButtonMethod(panel);
        return panel;
    }

    public static UIMapSetPanel BuildGate(UIMapScreen screen, SetLibrary.Set set)
    {
        var board = Kit.Panel("Gate", s_board);
        board.Owner.Add<Pinned>().Shift = new Vector2(0, k_aboveGate);
        var sign = board.Owner.Add<UIMapSetPanel>();
        sign.m_owner = screen;
        sign.m_board = board;
        // The posts reach 50 below the board and 2 up into it, so that no gap shows between them.
        Kit.Panel("Post", s_post).In(board).At(Corner.BottomLeft, 26, -50, 17, 52);
        Kit.Panel("Post", s_post).In(board).At(Corner.BottomRight, 26, -50, 17, 52);
        Kit.Icon("lock", "Padlock").In(board).At(Corner.TopLeft, -24, -14, 58, 58);
        sign.m_setName = Kit.Title("", Styles.SmallTitle, Styles.Display, "Name").In(board).At(Corner.Top, 10, 6, 196, 28);
        Kit.Icon("star").In(board).At(Corner.BottomLeft, 12, 9, 34, 34);
        sign.m_starCount = Kit.Title("", 26, Styles.Display, "Stars").In(board).At(Corner.BottomLeft, 50, 10, 92, 32);
        sign.m_unlockButton = Kit.Button("Buy", Styles.Green with { Radius = 16, Lip = 5 }, "0", 24, "gem", 28).In(board).At(Corner.BottomRight, 10, 7, 114, 44);
        // The price is the button's own caption, not a separate text on the board.
        sign.m_costText = sign.m_unlockButton.Owner.Require<ButtonLook>().Caption!;
        sign.m_unlockButton.Clicked += sign.OnUnlockClicked;
        sign.m_unlockButton.Owner.Add<UIMapSetPanelUnlockButton>();
        sign.In(screen.m_signs);
        // This comes last, when the texts and the button for the set's details exist.
        sign.SetInfo(set);
        return sign;
    }

    private static Picture Hand(UIMapScreen screen)
    {
        var hand = Interface.New<Picture>("Hand").Fill();
        // The picture is wholly clear: it is there to take the pointer for MapHand over the whole
        // window.
        hand.Tint = Color.Clear;
        hand.Owner.Add<MapHand>().Screen = screen;
        return hand;
    }

    private static Box Build(WorldHeading heading)
    {
        var place = Interface.New<Box>("Heading").At(Corner.TopLeft, 112, 10, 540, 80);
        heading.m_groupNameText = Kit.Title("", 38, name: "World").In(place).At(Corner.TopLeft, 0, 0, 540, 46);
        heading.m_groupNameText.Align = Align.Start;
        // The width starts at 0, as the label's does. The label fits its text, and the wrapped row
        // gives the background its width.
        heading.m_groupBackground = Kit.Panel("Set", Styles.Glass).In(place).At(Corner.TopLeft, 0, 48, 0, 28);
        heading.m_groupIcon = Kit.Icon("tree", "Picture").Size(28, 28);
        heading.m_groupIndexLabel = Kit.Title("", Styles.SmallTitle, Styles.Display, "Number").Size(0, 24);
        heading.m_groupIndexLabel.FitsText = true;
        Kit.Wrap(heading.m_groupBackground, 6, 12).With(heading.m_groupIcon, heading.m_groupIndexLabel);
        return place;
    }

    /// <summary>The lower end of the card is hidden behind the button.</summary>
    private static Box Side(UIMapScreen screen)
    {
        var side = Interface.New<Box>("Side").Fill();
        // The main button reaches up to 24 + 124 = 148 and the card begins at 119, so the lowest
        // 29 of the card are covered. Whatever must be seen has to end within the upper 315.
        Build(screen.Card).In(side).At(Corner.BottomRight, k_cardRight, k_foot, k_cardWidth, k_cardHeight);
        screen.m_continueButton = Kit.MainButton("Play", "RESULT_NEXT_STAGE", 58, sign: Sign.Play).In(side).At(Corner.BottomRight, 30, 24, 404, 124);
        screen.m_continueButton.Clicked += screen.OnStageClicked;
        screen.m_garageButton = Kit.IconButton("Garage", Styles.Blue with { Radius = 28, Border = 4, Lip = 8 }, "wrench", 62).In(side)
            .At(Corner.BottomRight, 450, 26, 96, 92);
        screen.m_garageButton.Clicked += screen.OnSelectButtonClicked;
        // This button has the same corner and width as the main button, so only one of the two can
        // be in use at a time.
        screen.m_buyButton = Kit.Button("Buy stage", GarageLayout.UnlockStyle with { Radius = 40 }, "0", 60, "gem", 74).In(side)
            .At(Corner.BottomRight, 30, 24, 404, 120);
        screen.m_buyButton.Clicked += screen.OnBuyButtonClicked;
        // The pointer lies over the garage button, 14 higher, so the two must be moved together.
        screen.m_ftuePointer = GarageHintLayout.Pointer("Pointer").In(side).At(Corner.BottomRight, 452, 40, 92, 92);
        return side;
    }

    private static Panel Build(StageCard card)
    {
        var panel = card.m_panel = Kit.Panel("Card", s_paper);
        card.m_stageNameText = Kit.Title("", 38, Styles.Dark, "Name").In(panel).At(Corner.TopLeft, 24, 16, k_cardWidth - 48, 46);
        card.m_stageNameText.Align = Align.Start;
        card.m_stageText = Kit.Text("", Styles.SmallSize, Styles.DarkQuiet).In(panel).At(Corner.TopLeft, 24, 64, k_cardWidth - 44, 92);
        card.m_stageText.Align = Align.Start;
        card.m_leaderboard = BoardLayout.Build(k_rows, out _).In(panel).At(Corner.Top, 0, 164, BoardRow.Width + 12, k_rows * BoardRow.Pitch);
        // The lock's details begin at 156 and the leaderboard at 164, so they share one place and
        // would cover each other if both were shown.
        card.m_lockInfo = LockInfo(card).In(panel);
        return panel;
    }

    private static Box LockInfo(StageCard card)
    {
        var info = Interface.New<Box>("Lock").At(Corner.Top, 0, 156, k_cardWidth - 40, 150);
        Kit.Icon("lock").In(info).At(Corner.Top, 0, 0, 56, 56);
        card.m_lockText = Kit.Text("", Styles.SmallSize, Styles.Dark, "What opens it").In(info).At(Corner.Top, 0, 55, k_cardWidth - 50, 62);
        card.m_lockBar = Kit.Gauge("Stars won", "star", Kit.YellowFill, 38);
        // The gauge sits inside a panel of its own. That panel has to be placed, not the gauge, or
        // the bar would leave its frame.
        card.m_lockBar.Owner.Parent!.Require<Panel>().In(info).At(Corner.Top, 8, 114, 250, 38);
        return info;
    }

    // Buttons for changing the world with a mouse.
    private static Box Worlds(UIMapScreen screen)
    {
        var worlds = Interface.New<Box>("Worlds").Fill();
        screen.m_previousWorldButton = Arrow("Previous world", Sign.Back, -1).In(worlds).At(Corner.Left, 18, 40, 58, 70);
        // At 46 + 372 + 16 = 434 from the right, the arrow stands 16 to the left of the card, and
        // it follows if the card's width changes.
        screen.m_nextWorldButton = Arrow("Next world", Sign.Forward, 1).In(worlds).At(Corner.Right, k_cardRight + k_cardWidth + 16, 40, 58, 70);
        return worlds;

        Button Arrow(string name, Sign sign, int step)
        {
            var arrow = Kit.IconButton(name, Styles.Glass with { Radius = 29, Border = 3, Lip = 5 }, sign, 32);
            // This keeps the arrows out of the way when the selection moves from button to button
            // without a pointer.
            arrow.Navigation = new Navigation(NavigationMode.None);
            arrow.Clicked += () => screen.StepWorld(step);
            return arrow;
        }
    }
}
