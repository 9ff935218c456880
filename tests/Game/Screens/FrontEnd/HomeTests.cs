/*
 * Tests the home screen: its ways into the race and back, the locks on its buttons, its questions
 * to the service, the choice of the next stage and steering by keys. OpenHome starts the game at
 * its first scene and makes sure that the home screen is on top. From there a test changes the
 * player's progress, often with LearnPedals, and has the screen refreshed by InitHomeScreen or
 * UpdateButtons where the buttons must follow. ReasonOf reads what a lock tells the player, and
 * AssertWay follows the back key from screen to screen.
 */
using System.Text.Json.Nodes;
using Engine;

namespace BobbleRally.Tests;

public sealed class HomeTests
{
    [Theory]
    [InlineData("mouse", "Hold the gas or the right arrow key!")]
    [InlineData("keyboard", "Hold the right arrow key and go!")]
    [InlineData("gamepad", "Hold A and go!")]
    public void The_play_button_leads_into_the_race_and_back_leads_through_what_is_open_home(string hands, string howToGo)
    {
        using var game = OpenHome();
        var back = hands == "gamepad" ? Key.PadB : Key.Escape;
        // The device that starts the race decides the wording of the hint, so each row presses
        // Play with its own: a click, Enter or the gamepad's A.
        if (hands == "mouse") game.Click(game.World.FindObject("Play")!);
        else game.Tap(hands == "keyboard" ? Key.Enter : Key.PadA);
        game.Run(1);
        Assert.Equal(howToGo, Assert.IsType<UIHudScreen>(Game.ScreenManager.TopScreen).m_preFirstRaceHud.Text.Text);
        // The way back grows with progress. A first-time user goes from the race straight home,
        // later the garage lies between, and after LearnPedals the garage and then the map.
        AssertWay(game, back, typeof(UIHomeScreen));
        Game.Player.IsFirstTimeUser = false;            // now the garage is open, but the map isn't yet
        Game.ScreenManager.SwitchTo(Game.k_hudScreenName);
        game.Run(1);
        AssertWay(game, back, typeof(UIVehicleScreen), typeof(UIHomeScreen));
        LearnPedals();
        Game.ScreenManager.SwitchTo(Game.k_hudScreenName);
        game.Run(1);
        AssertWay(game, back, typeof(UIVehicleScreen), typeof(UIMapScreen), typeof(UIHomeScreen));
        // Errors that the game has caught and only logged would pass unnoticed, so the log is
        // searched once the whole way has been walked.
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal) || line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(Key.PadA, Key.PadStart)]
    [InlineData(Key.Right, Key.Escape)]
    public void On_television_gamepad_and_remote_control_drive_too(Key gas, Key pause)
    {
        using var game = OpenHome(_ => BraskCore.IsDeviceTV = true);
        // A gamepad uses A for both the menu and the gas. A remote control chooses with Enter but
        // drives with the right arrow, so its second row holds two different keys.
        game.Hold(gas == Key.PadA ? Key.PadA : Key.Enter);
        game.Run(1);
        Assert.False(Game.Level!.HasRaceStarted);       // this press was meant for the menu
        game.Release(gas == Key.PadA ? Key.PadA : Key.Enter);
        // One frame between release and press lets the game see the key up. Without it, A would
        // seem to be held all along and wouldn't count as a new press.
        game.World.Frame();
        game.Hold(gas);
        game.Run(1);
        Assert.True(Game.Level!.HasRaceStarted);
        game.Tap(pause);
        game.Run(0.5);
        Assert.Equal(nameof(UIPauseScreen), Game.ScreenManager.TopPopupName);
    }

    [Fact]
    public void What_is_not_there_yet_is_locked_and_opens_with_its_screen()
    {
        using var game = OpenHome(AddScreens);
        var home = game.Find<UIHomeScreen>();
        // A new player sees the pointer but not the play info; after LearnPedals the two have
        // changed places.
        Assert.Equal((true, false, false), (home.Pointer.Owner.IsActive, home.PlayInfo.Owner.IsActive, home.MapButton.IsInteractable));
        Assert.Equal(("Drive a race", "Finish 1 stage", "Finish 3 stages", "Finish 4 stages"),
            (ReasonOf(home.CollectionButton), ReasonOf(home.MapButton), ReasonOf(home.DailyButton), ReasonOf(home.VersusButton)));
        game.Tap(Key.Q);                                        // quick start works only when the player knows the pedals
        Assert.Same(home, Game.ScreenManager.TopScreen);

        LearnPedals();
        // The screen is already open, so it has to be set up again to take in the new progress.
        // That opens the map, while the daily races and duels still wait for 3 and 4 finished
        // stages.
        home.InitHomeScreen();
        Assert.Equal((false, true, true), (home.Pointer.Owner.IsActive, home.PlayInfo.Owner.IsActive, home.MapButton.IsInteractable));
        Assert.False(home.DailyButton.IsInteractable || home.VersusButton.IsInteractable);
        Assert.Null(ReasonOf(home.MapButton));
        game.Click(home.MapButton.Owner);
        game.Run(0.5);
        // The name is compared and not the type, because AddScreens puts a RingScreen under the
        // map's name.
        Assert.Equal(Game.k_mapScreenName, Game.ScreenManager.TopScreen!.Owner.Name);
    }

    /// <summary>New players see no message, so that nothing keeps them from their next race.</summary>
    [Theory]
    [InlineData(true, false, "Duels open once you've finished 4 stages.", "You're in once you've finished 3 stages.")]
    [InlineData(true, true, "", "")]
    [InlineData(false, false, "The race office isn't answering.", "The race office isn't answering.")]
    public void A_press_on_what_is_closed_says_what_opens_it(bool isConnected, bool isNew, string duels, string daily)
    {
        using var game = OpenHome(isConnected ? new FakeService().Join : null);
        var home = game.Find<UIHomeScreen>();
        if (!isNew) LearnPedals();
        foreach (var (button, words) in (ReadOnlySpan<(Button, string)>)[(home.VersusButton, duels), (home.DailyButton, daily)])
        {
            game.Click(button.Owner);
            game.Run(0.5);
            // No popup, a popup of another type and one without a text all give an empty body,
            // which counts as no message.
            string body = (Game.ScreenManager.TopPopup as UIConfirmationPopup)?.BodyText?.Text ?? "";
            Assert.Contains(words, body, StringComparison.Ordinal);
            // When no words are expected, Contains would accept any message. This line demands
            // that a message appears exactly when there are words for it.
            Assert.Equal(words == "", body == "");
            game.Tap(Key.Escape);
            game.Run(0.5);
            if (words == "") game.Tap(Key.Escape);      // that one asked whether to leave
            game.Run(0.5);
        }
    }

    /// <summary>During the first seconds, the connection may just be slow.</summary>
    [Fact]
    public void No_connection_is_said_only_when_there_is_none()
    {
        var service = new FakeService { IsUp = false };
        using var game = OpenHome(service.Join);
        var home = game.Find<UIHomeScreen>();
        LearnPedals();
        // Five finished stages are more than the daily races and duels ask for, so from here on
        // only the connection can hold the button back.
        foreach (var stage in Game.SetLibrary.Stages.Take(5)) stage.IsCompleted = true;
        home.UpdateButtons();
        // While the connection may still come, the button can't be used but its lock isn't closed
        // either. Only after the 8 seconds below does it give a reason.
        Assert.Equal((false, false), (home.DailyButton.IsInteractable, home.DailyButton.Owner.Require<Lock>().IsClosed));
        game.Run(8);
        Assert.Equal("No connection", ReasonOf(home.DailyButton));
        service.ComeUp();
        // Nothing refreshes the screen here: it must notice by itself, within half a second, that
        // the service is back.
        game.Run(0.5);
        Assert.Null(ReasonOf(home.DailyButton));
    }

    /// <summary>Otherwise, the races of the day would stay behind their hourglass until the player comes home again.</summary>
    [Fact]
    public void The_service_is_asked_again_for_the_races_of_the_day_when_its_answer_is_lost()
    {
        var day = new Day();
        var status = day.Service.Answers["GetHomeScreenStatus"];
        // The answer is taken away before the game opens, so the first question gets none. It is
        // kept in status to be put back later.
        day.Service.Answers.Remove("GetHomeScreenStatus");
        using var game = OpenHome(day.Service.Join);
        var home = game.Find<UIHomeScreen>();
        LearnPedals();
        foreach (var stage in Game.SetLibrary.Stages.Take(5)) stage.IsCompleted = true;
        home.UpdateButtons();
        Assert.False(home.DailyButton.IsInteractable);
        day.Service.Answers["GetHomeScreenStatus"] = status;
        // Eleven seconds must be long enough for the question to be repeated and answered.
        game.Run(11);
        Assert.True(home.DailyButton.IsInteractable);
        // The list is emptied so that the next 11 seconds count alone: once an answer has come,
        // the repeating has to stop.
        day.Service.Asked.Clear();
        game.Run(11);
        Assert.DoesNotContain("GetHomeScreenStatus", day.Service.Asked);
    }

    /// <summary>The friend may sit beside the player, who has never left this screen. A whole class at once makes no crowd of questions.</summary>
    [Fact]
    public void A_friends_challenge_is_told_where_the_player_waits_for_it()
    {
        var service = new FakeService();
        Answer(duels: 0);
        using var game = OpenHome(service.Join);
        var home = game.Find<UIHomeScreen>();
        game.Run(3);
        Assert.False(home.VersusBadge.Owner.IsActive);
        // Questions from the start of the game are dropped, so the count below covers only what
        // the challenges cause.
        service.Asked.Clear();
        Answer(duels: 30);
        // All thirty messages arrive before the next frame. The badge's 30 comes from flagCount in
        // the answer, so it is right even though the messages share one or two questions.
        for (int i = 0; i < 30; i++) service.Tell(News());
        game.Run(0.5);
        Assert.Equal((30, true), (home.VersusBadge.Count, home.VersusBadge.Owner.IsActive));
        game.Run(3);
        Assert.InRange(service.Asked.Count(static name => name == EventName.k_getHomeScreenStatus), 1, 2);

        void Answer(int duels) => service.Answers[EventName.k_getHomeScreenStatus] = new() { ["multiPlayer"] = new JsonObject { ["flagCount"] = duels } };

        static JsonObject News() => new()
        {
            ["@class"] = RequestKind.k_news, ["extCode"] = "Duel", ["data"] = new JsonObject { ["refreshMpScreen"] = true },
        };
    }

    [Fact]
    public void A_hasty_press_doesn_t_leave_the_game()
    {
        using var game = OpenHome();
        game.Tap(Key.Escape);
        game.Run(0.5);
        // Enter takes the answer that is selected when the question opens, and that one stays in
        // the game. Leaving needs a deliberate step to the right first.
        game.Tap(Key.Enter);
        game.Run(0.5);
        Assert.Equal((false, false), (Game.ScreenManager.IsPopupShowing, game.World.WantsToQuit));
        game.Tap(Key.Escape);
        game.Run(0.5);
        game.Tap(Key.Right);
        game.Tap(Key.Enter);
        Assert.True(game.World.WantsToQuit);
    }

    [Fact]
    public void The_stage_that_was_won_is_followed_by_the_next()
    {
        using var game = OpenHome();
        var first = Game.SetLibrary.Stages[0];
        var second = Game.SetLibrary.Stages[1];
        // The results screen chooses the next stage. If the player skips it by racing again, the home screen chooses the same one.
        foreach (var (isWon, isTold) in (ReadOnlySpan<(bool, bool)>)[(false, true), (true, false), (true, true)])
        {
            Game.LoadStage(first, saveAsLastLoadedStage: true);
            Game.ScreenManager.SwitchTo(Game.k_hudScreenName);
            game.Run(0.5);
            first.IsCompleted = isWon;
            Game.Player.NextLevelInfo = isTold ? second : null;
            Game.ScreenManager.SwitchTo(Game.k_homeScreenName);
            game.Run(1.5);
            // A told stage counts only after a win: (false, true) stays on first although second
            // was told. With (true, false) the home screen finds second by itself. NextLevelInfo
            // is null afterwards each time, so it can't affect a later visit.
            Assert.Equal((isWon ? second : first, null), (Game.Level!.StageInfo, Game.Player.NextLevelInfo));
            Assert.False(Game.ScreenManager.IsPopupShowing);
        }
        Assert.Equal(second.DisplayName, game.Find<UIHomeScreen>().LevelNameText.Text);
        int stars = Game.SetLibrary.PlayerStarCount;
        // The second stage has no stars before this, so setting 2 must raise the player's total by
        // exactly 2.
        second.NumStars = 2;
        Assert.Equal(stars + 2, Game.SetLibrary.PlayerStarCount);
    }

    [Fact]
    public void Who_is_quicker_than_the_stage_races_on_it_all_the_same()
    {
        using var game = OpenHome();
        LearnPedals();
        var first = Game.SetLibrary.Stages[0];
        var second = Game.SetLibrary.Stages[1];
        first.IsCompleted = true;
        game.Find<UIHomeScreen>().OnRefreshContent(new object());       // loads the new stage
        game.World.Frame();
        Assert.NotEqual(second, Game.Level?.StageInfo);     // it hasn't loaded yet
        // Play is pressed while the new stage is still loading. The press must neither be lost nor
        // start a race on the old stage, and the gas has to work once the race is there.
        game.Click(game.World.FindObject("Play")!);
        game.Run(1);
        game.Hold(Key.Right);
        game.Run(1);
        Assert.IsType<UIHudScreen>(Game.ScreenManager.TopScreen);
        Assert.Equal((second, true), (Game.Level?.StageInfo, Game.Level?.HasRaceStarted));
    }

    [Fact]
    public void Every_usable_element_is_reached_by_keys_and_shows_it()
    {
        using var game = OpenHome(AddScreens);
        LearnPedals();
        game.Find<UIHomeScreen>().InitHomeScreen();
        var reached = new HashSet<SceneObject>();
        // The fixed seed makes the walk of 60 steps the same in each run, so a failure can be
        // repeated.
        var luck = new SeededRandom(1);
        for (int i = 0; i < 60; i++)
        {
            game.Tap(luck.Pick([Key.Up, Key.Down, Key.Left, Key.Right]));
            var selected = EventSystem.Current!.Selected!.Require<Selectable>();
            Assert.Equal(SelectableState.Highlighted, selected.State);
            reached.Add(selected.Owner);
        }
        var usable = game.World.FindAll<Selectable>().Cast<Selectable>().Where(element => element.IsUsable).Select(element => element.Owner);
        // These are the elements usable with the screens from AddScreens and no service. A new
        // usable element on the home screen has to be added here, in alphabetical order.
        Assert.Equal(["Avatar", "Map", "Options", "Play", "Vehicles"], usable.Select(element => element.Name).Order());
        // The first check says that each usable element was reached. Equal counts then rule out
        // that the keys also led to something unusable.
        Assert.Superset(usable.ToHashSet(), reached);
        Assert.Equal(usable.Count(), reached.Count);
    }

    /// <summary>
    /// Presses back once for each screen given, in that order, and expects exactly that type a
    /// second later. The list must therefore name each stop on the way.
    /// </summary>
    private static void AssertWay(HeadlessGame game, Key back, params ReadOnlySpan<Type> screens)
    {
        foreach (var screen in screens)
        {
            game.Tap(back);
            game.Run(1);
            Assert.IsType(screen, Game.ScreenManager.TopScreen);
        }
    }

    /// <summary>
    /// Gives the text of the lock's tag, or null if there is no tag or it is hidden. Null thus
    /// means that no reason is shown, not that the button can be used.
    /// </summary>
    private static string? ReasonOf(Button button) => button.Owner.Require<Lock>().Tag is { Owner.IsActive: true } tag ? tag.Text : null;

    /// <summary>
    /// Marks tutorials 0 and 1 as shown and ends the first-time state. It needs an open game and
    /// doesn't refresh the home screen, so a test that reads the buttons afterwards has to do that
    /// itself.
    /// </summary>
    private static void LearnPedals()
    {
        UITutorialPopup.SetShown(0, 1);
        UITutorialPopup.SetShown(1, 1);
        Game.Player.IsFirstTimeUser = false;
    }

    /// <summary>
    /// Puts a plain RingScreen under the names of the map, the garage and the daily races, so that
    /// the home screen finds these screens. It is passed as prepare, to run before the game starts.
    /// </summary>
    private static void AddScreens(World world)
    {
        foreach (string name in (ReadOnlySpan<string>)[Game.k_mapScreenName, Game.k_vehicleSelectScreenName, Game.k_dailyChallengeScreenName])
            ScreenTemplates.AddScreen(world, name, owner => owner.AddScreen<RingScreen>(ScreenMotion.Screen(null)));
    }

    private static HeadlessGame OpenHome(Action<World>? prepare = null)
    {
        var game = HeadlessGame.Open(GameScenes.First, prepare: prepare);
        // The start gets 1.5 seconds to reach the home screen. The check stops a test here if it
        // led elsewhere, before later steps fail in less obvious ways.
        game.Run(1.5);
        Assert.IsType<UIHomeScreen>(Game.ScreenManager.TopScreen);
        return game;
    }
}
