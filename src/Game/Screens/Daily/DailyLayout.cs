/*
 * Builds the screen for the races of the day and registers the popups that go with it. AddTo ties
 * the names of the popups to the methods that build them. Build creates the screen, pins a plate
 * for each step and a panel for the prizes, and then has Heading, Side and Reset make the
 * controls. These store what they make in the screen's fields, and Connect finally reads the
 * fields to link the buttons for navigation.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The stair fills the window. Things that belong to a step are pinned to it, and the price of a race is above its button.</summary>
internal static class DailyLayout
{
    private const float k_besideCup = -92, k_overCup = 8;

    /// <summary>
    /// The names here are those of the objects that Build, Heading, Side and Reset create, so a
    /// name has to be changed in both places.
    /// </summary>
    private static readonly AnimationController s_motion = ScreenMotion.Screen(
        null, ("Heading", new(-320, 0)), ("Side", new(0, -300)), ("Reset", new(-200, 0)), ("Signs", Vector2.Zero));

    public static void AddTo(World world)
    {
        world.Templates.Add(Game.k_dailyChallengeNoLivesPopupName, DailyPopups.BuildNoLives);
        // Two names share one builder, and the flag is fixed here because a template only receives
        // the object to fill.
        world.Templates.Add(UIDailyChallengeInfoPopup.k_name, static popup => DailyPopups.BuildInfo(popup, isSupercharged: false));
        world.Templates.Add(UIDailyChallengeInfoPopup.k_superchargedName, static popup => DailyPopups.BuildInfo(popup, isSupercharged: true));
        world.Templates.Add(Game.k_dailyChallengePrizePopopName, DailyPrizeLayout.BuildPrizes);
        world.Templates.Add(Game.k_superchargedPrizePopopName, DailyPrizeLayout.BuildTokens);
    }

    public static void Build(SceneObject owner)
    {
        var screen = owner.AddScreen<UIDailyRaceScreen>(s_motion);
        screen.DisableGameRendering = true;
        var signs = Interface.New<Box>("Signs").Fill();
        screen.m_challenges = new UIDailyChallengeRace[DailyStair.Steps];
        for (int i = 0; i < screen.m_challenges.Length; i++)
        {
            var plate = screen.m_challenges[i] = DailyParts.Plate().In(signs);
            plate.Owner.Add<Pinned>();
        }
        screen.m_rewardPanel = Kit.Panel("Rewards", Styles.Glass with { Radius = 24, Border = 3, Edge = 0xffd98a, Alpha = 0.93f }).Size(404, 84).In(signs);
        // Rewards makes the panel as wide as its prizes. With the pivot in the middle of the right
        // edge it grows to the left only, and the gap of 92 beside the cup stays the same.
        screen.m_rewardPanel.Box.Pivot = new Vector2(1, 0.5f);
        screen.m_rewardPanel.Owner.Add<Pinned>().Shift = new Vector2(k_besideCup, k_overCup);
        screen.m_rewards = DailyParts.Rewards(screen.m_rewardPanel);
        screen.With(signs, Heading(screen), Side(screen), Reset(screen));
        // Has to come last: the arguments of With above are what create the four buttons, and
        // before that their fields hold nothing to link.
        Connect(screen);
    }

    private static Box Heading(UIDailyRaceScreen screen)
    {
        var heading = Interface.New<Box>("Heading").At(Corner.TopLeft, 0, 0, 600, 170);
        screen.m_backButton = CollectionLayout.BackButton(screen.OnBackClicked).In(heading);
        screen.m_titleText = Kit.Title("DAILY_VANTOR", 46).In(heading).At(Corner.TopLeft, 112, 16, 480, 56);
        var timer = Kit.Panel("Timer", Styles.Glass with { Radius = 21 }).In(heading).At(Corner.TopLeft, 118, 82, 166, 42);
        Kit.Icon("hourglass").In(timer).At(Corner.Left, -10, 0, 52, 52);
        screen.m_timerText = Kit.Title("", 25, Styles.Display, "Left").In(timer).At(Corner.Right, 12, 0, 112, 34);
        screen.m_titleText.Align = Align.Start;
        return heading;
    }

    private static Box Side(UIDailyRaceScreen screen)
    {
        var side = Interface.New<Box>("Side").Fill();
        // Above the button, because mascots stand wherever the stair is.
        screen.m_note = Kit.Panel("Note", Styles.Board).In(side).At(Corner.BottomRight, 46, 112, 340, 194);
        // The note reaches from 112 to 306 above the bottom and the button from 24 to 142, so they
        // share 30 units. The subtitle and the hearts end 152 below the note's top, which leaves
        // 42 of its 194 free, and so they stay clear of the button.
        screen.m_subtitleText = Kit.Text("", Styles.SmallSize, Styles.Light, "Subtitle").In(screen.m_note).At(Corner.Top, 0, 12, 316, 78);
        screen.m_lifePanel = Interface.New<Box>("Lives").In(screen.m_note).At(Corner.Top, 0, 92, 316, 60);
        screen.m_lifes = DailyParts.Hearts(screen.m_lifePanel, 60);
        screen.m_continueButton = Kit.MainButton("Race", "BUTTON_RACE", 66, icon: "flag").In(side).At(Corner.BottomRight, 30, 24, 372, 118);
        screen.m_continueButton.Clicked += screen.OnNextRace;
        // Finds the picture that the icon argument above has created, so the button can't do
        // without an icon.
        screen.m_continueIcon = screen.m_continueButton.Owner.FindBelow<Picture>()!;
        // Takes exactly the place of the race button, so the two are alternatives and not
        // neighbours.
        screen.m_againButton = Kit.Button("Start anew", Styles.Blue with { Radius = 40, Border = 5, Lip = 12 }, "BUTTON_RESETDAY", 46, sign: Sign.Again)
            .In(side).At(Corner.BottomRight, 30, 24, 372, 118);
        screen.m_againButton.Clicked += screen.OnStartAnew;
        return side;
    }

    private static Button Reset(UIDailyRaceScreen screen)
    {
        // Fits to the left of the timer, which starts at 118, while this ends at 24 + 70 = 94.
        screen.m_resetButton = Kit.IconButton("Reset", Styles.Blue with { Radius = 26, Border = 4, Lip = 8 }, Sign.Again, 42)
            .At(Corner.TopLeft, 24, 94, 70, 68);
        screen.m_resetButton.Clicked += screen.OnResetClicked;
        return screen.m_resetButton;
    }

    private static void Connect(UIDailyRaceScreen screen)
    {
        // Both get the same neighbours because they share one place on the screen.
        foreach (var button in (ReadOnlySpan<Button>)[screen.m_continueButton, screen.m_againButton])
            button.Navigation = new Navigation(NavigationMode.Explicit, Up: screen.m_backButton, Left: screen.m_resetButton);
        screen.m_resetButton.Navigation = new Navigation(NavigationMode.Explicit, Up: screen.m_backButton, Right: screen.m_continueButton);
        screen.m_backButton.Navigation = new Navigation(NavigationMode.Automatic, Down: screen.m_continueButton, Right: screen.m_continueButton);
    }
}
