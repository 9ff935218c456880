/*
 * Plays duels in a headless game against a scripted service and checks what the screens show,
 * which events the service was asked for, and what the game keeps afterwards. A test sets up a
 * Rivalry, opens a game from it, and usually passes through Enter to the list of duels, GoToRace
 * to the track and Crash to the end of a run. Game state is read through the static Game, so its
 * values are meaningful only once the game has been opened. The service's answers may be changed
 * while the game runs, and the moment of the change decides which request meets them. Waiting is
 * done in game time, with RunUntil for things that must happen and Run for fixed spans.
 */
using System.Text.Json.Nodes;
using Engine;
using ChallengeState = BobbleRally.MultiplayerManager.ChallengeState;

namespace BobbleRally.Tests;

/// <summary>Plays duels on their screens.</summary>
public sealed class DuelScreenTests
{
    /// <summary>
    /// An opponent's name that makes the game ask what the guest is called. "Anna" and "Pip (CPU)"
    /// don't lead to that question.
    /// </summary>
    private const string k_madeUp = "Zuvo6646035";

    /// <summary>
    /// Holding Right carries the player past the rival's 20, which wins the duel. The test then
    /// follows the result to the service, the coins to the balance and the player back to the home
    /// screen.
    /// </summary>
    [Fact]
    public void A_won_answer_is_told_and_paid_and_leads_back_to_all_duels()
    {
        var rivalry = new Rivalry(rivalsWay: 20);
        using var game = rivalry.Open();
        // Stage and truck are noted before the duel, because a race may put others in their place.
        // The last assertion wants exactly these two back.
        var stage = Game.Level!.StageInfo;
        var truck = Game.Player.Truck;
        Enter(game);
        game.Tap(Key.Enter);
        GoToRace(game);
        // Read only now, on the track, so that the difference of 300 below stems from the race and
        // its result alone.
        int coins = Currency.GetBalance("VossikCoins");
        game.Hold(Key.Right);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerEndOfRunScreen { HasTransitionedIn: true });
        game.Release(Key.Right);
        Assert.InRange(Game.Level!.Result.Distance, 21, 24);        // the race ends soon after the rival's distance
        game.Run(2);
        // The result is told and paid by now, so the data kept for this duel must be gone as well.
        // If it stayed, the finished duel would still look open.
        Assert.Equal((coins + 300, false), (Currency.GetBalance("VossikCoins"), MultiplayerManager.HasChallengeData(Rivalry.Id)));
        game.Tap(Key.Enter);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerScreen { HasTransitionedIn: true });
        game.Run(1);
        // The exact order matters: the list on entering, the start from the garage, the result,
        // the end of the round, and the list once more on return. As the whole sequence is
        // compared, a request sent twice fails too.
        Assert.Equal([EventName.k_getMPStatus, EventName.k_startRace, EventName.k_postChallengeResult, EventName.k_progressChallenge, EventName.k_getMPStatus],
            rivalry.Asked);
        game.Tap(Key.Escape);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHomeScreen { HasTransitionedIn: true });
        Assert.Equal((stage, truck, false), (Game.Level!.StageInfo, Game.Player.Truck, Game.MultiplayerManager.IsInChallenge));
    }

    /// <summary>The player repeats the first run of a round, and then sends it.</summary>
    [Fact]
    public void A_first_run_may_be_driven_again_before_it_is_sent()
    {
        var rivalry = new Rivalry("Create");
        using var game = rivalry.Open();
        Enter(game);
        game.Tap(Key.Enter);
        GoToRace(game);
        // In the state "Create", the player drives first, so there is no recording of a rival to
        // race against.
        Assert.Null(Game.Level!.OpponentReplayDesc);
        Crash(game);
        // Found once and used for both runs: after the restart and the second crash, OnContinue is
        // called on this same object.
        var screen = game.Find<UIMultiplayerRetryScreen>();
        screen.OnRestart();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        Crash(game);
        // OnContinue leads back to the list, which is asked for anew. The service must therefore
        // know the new state before the call, or the list would offer the same round again.
        rivalry.Tell("Waiting");
        screen.OnContinue();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerScreen { HasTransitionedIn: true });
        // Both runs are started and posted, but the round progresses once, after the second.
        // Requests for the list are filtered out below, since their number doesn't matter here.
        string[] told =
        [
            EventName.k_startRace, EventName.k_postChallengeResult, EventName.k_startRace, EventName.k_postChallengeResult, EventName.k_progressChallenge,
        ];
        Assert.Equal(told, rivalry.Asked.Where(static name => name != EventName.k_getMPStatus));
    }

    /// <summary>
    /// Sixty wide letters are put above the rival's vehicle. The tag must neither break the race
    /// nor grow with the name.
    /// </summary>
    [Fact]
    public void An_opponents_name_may_have_any_length()
    {
        var rivalry = new Rivalry();
        rivalry.Duel["opponentName"] = new string('W', 60);
        // The list is read when the game enters the duels screen, so the longer name has to be
        // told before that.
        rivalry.Tell();
        using var game = rivalry.Open();
        Enter(game);
        game.Tap(Key.Enter);
        GoToRace(game);
        game.Run(1);
        // The upper bound shows that the long name is held to a limit, the lower one that the tag
        // hasn't collapsed to nothing.
        Assert.InRange(game.World.FindObject("GhostTag")!.Require<Box>().AreaInWindow.Size.X, 50, 700);
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal));
    }

    /// <summary>After a race, the player may visit the shop before sending the run. During a race, there is no way to the shop.</summary>
    [Fact]
    public void A_run_waits_while_the_player_is_in_the_shop()
    {
        var rivalry = new Rivalry("Create") { HasShop = true };
        using var game = rivalry.Open();
        Enter(game);
        game.Tap(Key.Enter);
        GoToRace(game);
        Assert.False(Game.Player.CanGotoShop);
        Crash(game);
        Assert.True(Game.Player.CanGotoShop);
        Game.Player.GotoShop();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIShopScreen { HasTransitionedIn: true });
        game.Tap(Key.Escape);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerRetryScreen { HasTransitionedIn: true });
        // Gives the screen the same 3.5 seconds that Crash grants it when it first appears.
        game.Run(3.5);
        rivalry.Tell("Waiting");
        game.Find<UIMultiplayerRetryScreen>().OnContinue();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerScreen { HasTransitionedIn: true });
        // Exactly one such request may exist in the end. A second one, sent by the visit to the
        // shop in addition to OnContinue, would fail here.
        Assert.Single(rivalry.Asked, EventName.k_progressChallenge);
    }

    /// <summary>The friend's computer is switched off in that moment, and the player leaves. The run counts, and needn't be driven again.</summary>
    [Fact]
    public void A_round_that_couldnt_be_sent_is_sent_when_the_service_is_back()
    {
        var rivalry = new Rivalry("Create");
        using var game = rivalry.Open();
        Enter(game);
        game.Tap(Key.Enter);
        GoToRace(game);
        Crash(game);
        // Both answers go, so that neither sending the round nor fetching the list afterwards
        // succeeds. The cast is there because foreach needs a type for the collection expression.
        foreach (string name in (string[])[EventName.k_progressChallenge, EventName.k_getMPStatus]) rivalry.Service.Answers.Remove(name);
        game.Find<UIMultiplayerRetryScreen>().OnContinue();
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIConfirmationPopup { HasTransitionedIn: true });
        game.Tap(Key.Escape);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerScreen { HasTransitionedIn: true });
        rivalry.Tell();
        // The failed attempt was recorded too. Without clearing, the last assertion would be met
        // by that old request and would prove nothing.
        rivalry.Service.Asked.Clear();
        // Refreshing the list is enough to send the round. The player presses nothing and drives
        // nothing.
        game.Find<UIMultiplayerScreen>().RefreshRaces();
        game.Run(1);
        Assert.Contains(EventName.k_progressChallenge, rivalry.Asked);
    }

    /// <summary>Usually, the garage shows hints to new players who have coins. Before a duel, it doesn't.</summary>
    [Fact]
    public void No_hint_stands_between_a_duel_and_its_race()
    {
        using var game = new Rivalry().Open();
        // Set before the garage is reached, as coins are the condition for the hints that must
        // stay away.
        Game.Currency.SetBalance("VossikCoins", 5000);
        Enter(game);
        game.Tap(Key.Enter);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIVehicleScreen { HasTransitionedIn: true });
        game.Run(1);
        var garage = game.Find<UIVehicleScreen>();
        // Besides the two closed hints, the caption is checked: the button names the round that it
        // leads to.
        Assert.Equal((false, false, "ROUND 3"),
            (garage.IsFTUEMessage1Open, garage.IsUpgradePromptOpen, garage.SelectButton.Owner.Require<ButtonLook>().Caption!.Text));
        // GoToRace calls the button's method directly. Here the real key is used, so a hint that
        // takes the key for itself would keep the race from starting.
        game.Tap(Key.Enter);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
    }

    /// <summary>Both vehicles follow recordings. After that, the player drives again, and only that is a race of his own.</summary>
    [Fact]
    public void A_round_is_watched_and_then_answered()
    {
        // The player's recording ends at 12 and the rival's at 30, so the two vehicles finish at
        // different times and can be told apart.
        var rivalry = new Rivalry("Replay", rivalsWay: 30, playersWay: 12);
        using var game = rivalry.Open();
        Enter(game);
        // The list already on the screen still says "Replay", so the key below opens the film.
        // Later requests find "Respond", which lets the player drive after watching.
        rivalry.Tell("Respond");
        game.Tap(Key.Enter);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerReplayScreen { HasTransitionedIn: true });
        Assert.True(Game.Level!.PlayerRaceRecorder.Replay);
        // Watching must not count as a run. The total becomes 1 only further down, when the player
        // drives himself.
        Assert.Equal((0, 0), (Game.SetLibrary.TotalNumRuns, UsageCounters.Get.RunsThisSession));
        game.Run(0.5);
        Assert.Equal((true, false), (Game.Level!.PlayerIsDead, Game.Level!.OpponentIsDead));      // the winner's recording is over, but the vehicle is whole
        // The film may have given way to the results by itself during the half second, and then
        // there is nothing to skip.
        if (Game.ScreenManager.TopScreen is UIMultiplayerReplayScreen film) film.OnSkipReplay();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerEndOfRunScreen { HasTransitionedIn: true });
        game.Run(2);
        game.Find<UIMultiplayerEndOfRunScreen>().OnOkClicked();
        GoToRace(game);
        Assert.Equal((false, ChallengeState.Respond), (Game.Level!.PlayerRaceRecorder.Replay, Game.MultiplayerManager.State));
        game.Hold(Key.Right);
        // The watched recording had a way of 12. Reaching 14 shows that the vehicle obeys the key
        // and no longer follows the film.
        game.RunUntil(() => Game.Player.Truck!.TruckController!.PlayerPosition > 14);
        Assert.Equal(1, Game.SetLibrary.TotalNumRuns);
        // Nothing may have been posted: the watched run isn't the player's to send, and the
        // present one is still going on.
        Assert.DoesNotContain(EventName.k_postChallengeResult, rivalry.Asked);
    }

    /// <summary>The game sends what is left over from earlier duels. If the service never accepts it, the list must appear all the same.</summary>
    [Fact]
    public void What_is_owed_is_settled_before_the_list_is_seen()
    {
        var rivalry = new Rivalry("Create");
        // With no tries left in the state "Create", the round can only be sent, not driven. The
        // game does that by itself on entering, while the service keeps giving the same answer.
        rivalry.Duel["retriesAvailable"] = 0;
        rivalry.Tell();
        using var game = rivalry.Open();
        Enter(game);
        Assert.Single(game.Find<UIMultiplayerScreen>().m_racePanels);
        // At least two requests show that the list was fetched again after settling. The upper
        // bound of 6 catches a game that would go on asking forever.
        Assert.InRange(rivalry.Asked.Count(static name => name == EventName.k_getMPStatus), 2, 6);
        Assert.False(Game.MultiplayerManager.IsInChallenge);
    }

    /// <summary>
    /// The list holds 2000 rounds to be settled, which keeps the game busy far longer than the test
    /// waits. Escape must work in the middle of that.
    /// </summary>
    [Fact]
    public void Who_waits_for_a_list_without_end_can_leave()
    {
        var rivalry = new Rivalry("Create");
        rivalry.Duel["retriesAvailable"] = 0;
        rivalry.Tell();
        // This is the live array inside the service's answer, so additions take effect without
        // Tell. Clones are added because a JsonNode can have only one parent, and adding the same
        // node twice throws.
        var duels = rivalry.Service.Answers[EventName.k_getMPStatus]["challenges"]!.AsArray();
        while (duels.Count < 2000) duels.Add(rivalry.Duel.DeepClone());
        using var game = rivalry.Open();
        // Enter can't be used here: it waits for a filled list without a popup, and the loading
        // popup stays open.
        Game.ScreenManager.SwitchTo(Game.k_multiplayerScreenName);
        game.Run(5);
        Assert.True(UILoadingPopup.IsShowing);
        game.Tap(Key.Escape);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHomeScreen { HasTransitionedIn: true });
        game.Run(1);
        // The loading popup has to leave together with its screen, or it would lie over the home
        // screen.
        Assert.False(Game.ScreenManager.IsPopupShowing);
    }

    /// <summary>
    /// Thirty invitations stand before the player's own duel in the service's answer. All of them
    /// must be listed, but the one already begun comes first.
    /// </summary>
    [Fact]
    public void A_class_that_wants_to_race_stands_behind_what_the_player_has_begun()
    {
        var rivalry = new Rivalry("Create");
        var duels = rivalry.Service.Answers[EventName.k_getMPStatus]["challenges"]!.AsArray();
        for (int i = 0; i < 30; i++)
        {
            // The last element is Juno's duel throughout, because guest i is inserted at index i:
            // after two rounds the order is Guest 0, Guest 1, Juno. So the copies are taken from
            // that duel and not from another guest.
            var guest = duels[^1]!.DeepClone();
            (guest["challengeId"], guest["opponentName"], guest["state"], guest["isInvitation"]) = ($"{i}", $"Guest {i}", "Respond", true);
            duels.Insert(i, guest);
        }
        using var game = rivalry.Open();
        Enter(game);
        var screen = game.Find<UIMultiplayerScreen>();
        Assert.Equal(("Juno", 31), (screen.m_rivalName.Text, screen.m_racePanels.Count));       // the first one is chosen
    }

    /// <summary>House players answer within seconds, so there is nearly always something to watch from them.</summary>
    [Fact]
    public void A_friends_answer_comes_before_whatever_the_games_own_drivers_want()
    {
        var rivalry = new Rivalry("Waiting");
        var duels = rivalry.Service.Answers[EventName.k_getMPStatus]["challenges"]!.AsArray();
        // Inserted at index 0, the house player pushes the friend to index 1, which is the element
        // changed further down.
        var house = duels[0]!.DeepClone();
        (house["challengeId"], house["opponentName"], house["state"], house["isFriend"]) = ("77aa", "Pip (CPU)", "Replay", false);
        duels.Insert(0, house);
        using var game = rivalry.Open();
        Enter(game);
        var screen = game.Find<UIMultiplayerScreen>();
        // The friend's duel is only waiting, so the one that offers something to watch is chosen.
        // The name appears without its "(CPU)".
        Assert.Equal("Pip", screen.m_rivalName.Text);
        // Now both duels want something from the player. The friend's must win although it stands
        // second in the answer.
        duels[1]!["state"] = "Respond";
        screen.RefreshRaces();
        game.Run(1);
        Assert.Equal("Juno", screen.m_rivalName.Text);
        // The choice has to reach the race as well as the label, so the test goes on with the key
        // and asks who the opponent is.
        game.Tap(Key.Enter);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerRoundScreen);
        Assert.Equal("Juno", Game.MultiplayerManager.Username);
    }

    /// <summary>On the way to the yellow button, the mouse moves over other duels.</summary>
    [Fact]
    public void A_passing_mouse_changes_nothing_about_whom_the_player_races()
    {
        var rivalry = new Rivalry();
        var another = rivalry.Duel.DeepClone().AsObject();
        another["challengeId"] = "77aa";
        another["opponentName"] = "Pip";
        rivalry.Service.Answers[EventName.k_getMPStatus]["challenges"]!.AsArray().Add(another);
        using var game = rivalry.Open();
        Enter(game);
        var screen = game.Find<UIMultiplayerScreen>();
        var row = screen.m_racePanels[1].Owner.Require<Box>().AreaInWindow;
        // The pointer rests on the middle of the second row, which isn't the chosen one. The short
        // run lets the screen react to it before the click.
        game.World.Input.FeedPointer(row.Min + row.Size / 2);
        game.Run(0.2);
        game.Click(screen.m_continueButton.Owner);
        // The yellow button must still mean Juno. If hovering were enough to select, Pip would be
        // the opponent here.
        Assert.Equal("Juno", Game.MultiplayerManager.AliasName);
    }

    /// <summary>On the screen before the race, and on the track.</summary>
    [Fact]
    public void The_other_one_wears_the_honours_that_he_drives_with()
    {
        var metal = Color.Rgb(0xffc53a);
        // The table has a single entry, with the same metal for its three colours, so the
        // comparison on the track doesn't depend on which of them is used.
        var rivalry = new Rivalry { Prepare = world => world.Resources.Add("prestige", new PrestigeData([new("Vossik", [new(1, metal, metal, metal)])])) };
        rivalry.Duel["opponentPerformance"]!["prestigeValue"] = 1;
        rivalry.Tell();
        using var game = rivalry.Open();
        Enter(game);
        // Single is asked twice: there must be exactly one side named "Rival", and exactly one
        // crown among the models below it.
        Assert.Single(game.World.FindAll<DuelVehicle>().Single(static side => side.Owner.Name == "Rival").Owner.FindAllBelow<ModelView>(),
            static part => part.Owner.Name == "Crown");
        game.Tap(Key.Enter);
        GoToRace(game);
        Assert.Equal(metal, Game.Level!.OpponentTruckController!.Metal);
    }

    /// <summary>Leaving would cost a try, so the keys open the pause menu, like the button.</summary>
    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.P)]
    public void The_start_of_a_duel_can_be_left_by_keys(Key key)
    {
        using var game = new Rivalry().Open();
        Enter(game);
        game.Tap(Key.Enter);
        GoToRace(game);
        game.Run(0.5);
        game.Tap(key);
        game.Run(0.5);
        // A popup is expected, so the race is still there beneath it and the player can decide.
        Assert.Equal(nameof(UIPauseScreen), Game.ScreenManager.TopPopupName);
    }

    /// <summary>In the meantime, the player may have selected another rival.</summary>
    [Fact]
    public void A_picture_that_comes_late_shows_only_whom_it_is_of()
    {
        // The pictures are held back until SendPictures is called, which lets the test move the
        // selection in between.
        var network = new ScriptedNetwork { HasSlowPictures = true,
            Picture = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "content/icons/gem.png")) };
        var rivalry = new Rivalry { Prepare = network.Join };
        var duels = rivalry.Service.Answers[EventName.k_getMPStatus]["challenges"]!.AsArray();
        // Copied before the next line changes the first duel, so only Juno's has the "FB:2" whose
        // picture arrives late.
        duels.Add(duels[0]!.DeepClone());
        duels[0]!["fbid"] = "FB:2";
        duels[1]!["challengeId"] = "77aa";
        duels[1]!["opponentName"] = "Pip";
        using var game = rivalry.Open();
        Game.Player.IsChild = false;
        Enter(game);
        var screen = game.Find<UIMultiplayerScreen>();
        // Moves the selection from Juno to Pip while Juno's picture is still on its way.
        game.Tap(Key.Down);
        Assert.Equal("Pip", screen.m_rivalName.Text);
        network.SendPictures();
        var face = Game.AvatarSprite(2);
        // The first row must show something other than this sprite after the delivery, while the
        // second, now selected, must show it. A late picture that went to the selected row would
        // turn both values round.
        Assert.Equal((false, true), (screen.m_racePanels[0].m_rightImage.Sprite == face, screen.m_racePanels[1].m_rightImage.Sprite == face));
    }

    [Fact]
    public void A_filmed_run_can_be_watched_until_the_player_goes_on()
    {
        var camera = new RecordingTests.Camera();
        // The camera is handed over in Prepare, so the game has it as its provider for broadcasts
        // when recording starts.
        using var game = new Rivalry("Create") { Prepare = world => world.Own<Providers>().Use<IBroadcastProvider>(camera) }.Open();
        Enter(game);
        game.Tap(Key.Enter);
        GoToRace(game);
        var recorder = Game.Player.RecordingManager;
        // StartRecording reports whether it began, and the flag takes over that result instead of
        // being set to true regardless.
        recorder.RecordingEnabled = recorder.StartRecording(null);
        Crash(game);
        var screen = game.Find<UIMultiplayerRetryScreen>();
        // The end of the run has stopped the camera, and what was filmed can be watched from the
        // retry screen.
        Assert.Equal((false, true, true), (camera.IsRecording, screen.m_recordingPreview.Button.IsUsable, recorder.IsRecordingPreviewAvailable));
        screen.OnRestart();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        // Starting again gives up the film: the preview is gone, and recording isn't carried over
        // into the new run.
        Assert.Equal((false, false), (recorder.RecordingEnabled, recorder.IsRecordingPreviewAvailable));
    }

    /// <summary>
    /// Refusals 1 to 4 have texts of their own. 500 has none and falls back to the general text,
    /// which 0 also shows, but 0 has the title of a connection error.
    /// </summary>
    [Theory]
    [InlineData(0, "CONNECTION_ERROR_TITLE", "FAIL_TO_GENERATE_CHALLENGE")]
    [InlineData(1, "POPUP_SORRY", "MP_TOO_MANY")]
    [InlineData(2, "POPUP_SORRY", "MP_NO_RIVAL")]
    [InlineData(3, "POPUP_SORRY", "MP_NO_ROOM")]
    [InlineData(4, "POPUP_SORRY", "MP_HAS_DUEL")]
    [InlineData(500, "POPUP_SORRY", "FAIL_TO_GENERATE_CHALLENGE")]
    public void Who_gets_no_new_duel_hears_why(int refusal, string title, string reason)
    {
        var rivalry = new Rivalry();
        using var game = rivalry.Open();
        Enter(game);
        // Set after the list has loaded, and for one event only, so nothing but the request for a
        // new duel is refused.
        rivalry.Service.Refusals[EventName.k_createChallenge] = refusal;
        game.Find<UIMultiplayerScreen>().OnNewRandomChallenge();
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIConfirmationPopup { HasTransitionedIn: true });
        var popup = (UIConfirmationPopup)Game.ScreenManager.TopPopup!;
        // Title and text are compared by their keys' translations, so the test holds whatever
        // language is in use.
        Assert.Equal((BraskCore.Localise(title), BraskCore.Localise(reason)), (popup.TitleText!.Text, popup.BodyText!.Text));
    }

    /// <summary>The rival has ended it, or the player's other machine has gone on with it. Trying again would lead nowhere.</summary>
    [Theory]
    [InlineData("list", 5, "MP_OVER")]
    [InlineData("garage", 5, "MP_OVER")]
    [InlineData("garage", 6, "MP_MOVED_ON")]
    [InlineData("race", 5, "MP_OVER")]
    [InlineData("results", 5, "MP_OVER")]
    public void Who_cannot_go_on_with_a_duel_hears_why_and_is_shown_the_others(string place, int refusal, string reason)
    {
        // From the list, only a duel in the state "Replay" asks the service for something at once,
        // namely the recording. The other places are refused at the start of a race, which
        // "Respond" leads to.
        var rivalry = new Rivalry(place == "list" ? "Replay" : "Respond", rivalsWay: 55);
        using var game = rivalry.Open();
        Enter(game);
        // For these two places, the first start must succeed. The refusal is set afterwards and
        // meets the second start, which a restart asks for.
        if (place is "race" or "results")
        {
            game.Tap(Key.Enter);
            GoToRace(game);
            if (place == "results") Crash(game);
        }
        rivalry.Service.Refusals[place == "list" ? EventName.k_getChallengeReplayInformation : EventName.k_startRace] = refusal;
        // The duel disappears from the list at the same moment, so the screen after the popup must
        // say that there are no duels.
        rivalry.Service.Answers[EventName.k_getMPStatus]["challenges"] = new JsonArray();
        if (place == "results") game.Find<UIMultiplayerRetryScreen>().OnRestart();
        else if (place == "race")
        {
            game.Tap(Key.P);
            game.Run(0.5);
            ((UIPauseScreen)Game.ScreenManager.TopPopup!).OnRestartClicked();
        }
        else game.Tap(Key.Enter);
        // The key has only led to the garage so far. The start is asked for, and refused, when its
        // button is pressed.
        if (place == "garage")
        {
            game.RunUntil(() => Game.ScreenManager.TopScreen is UIVehicleScreen { HasTransitionedIn: true });
            game.Run(1);
            game.Find<UIVehicleScreen>().OnSelectButtonClicked();
        }
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIConfirmationPopup { HasTransitionedIn: true });
        Assert.Equal(BraskCore.Localise(reason), ((UIConfirmationPopup)Game.ScreenManager.TopPopup!).BodyText!.Text);
        game.Run(0.5);
        game.Tap(Key.Enter);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerScreen { HasTransitionedIn: true } list && list.m_noActiveChallengesTitle.Owner.IsActive
            && !Game.ScreenManager.IsPopupShowing);

        // The refused duel must leave nothing behind that blocks the next one. A new duel is
        // created, and the vehicle has to move past 5 to prove that the race truly runs.
        rivalry.Service.Refusals.Clear();
        rivalry.Tell();
        game.Run(1);
        game.Find<UIMultiplayerScreen>().OnNewRandomChallenge();
        GoToRace(game);
        game.Hold(Key.Right);
        game.RunUntil(() => Game.Level!.PlayerPosition > 5);
    }

    [Fact]
    public void A_list_that_cannot_be_had_is_asked_for_again()
    {
        var rivalry = new Rivalry();
        using var game = rivalry.Open();
        // Kept aside so that the same answer can be put back later. With the entry removed, the
        // request for the list fails.
        var answer = rivalry.Service.Answers[EventName.k_getMPStatus];
        rivalry.Service.Answers.Remove(EventName.k_getMPStatus);
        Game.ScreenManager.SwitchTo(Game.k_multiplayerScreenName);
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIConfirmationPopup { HasTransitionedIn: true });
        // Must happen before the key: Enter confirms the popup, and that asks for the list again.
        rivalry.Service.Answers[EventName.k_getMPStatus] = answer;
        game.Tap(Key.Enter);
        var screen = game.Find<UIMultiplayerScreen>();
        game.RunUntil(() => screen.m_racePanels.Count == 1);
        game.Run(1);
        Assert.False(Game.ScreenManager.IsPopupShowing);
    }

    /// <summary>The friend does it while the player is away, also over a restart of the game. Who has ended a duel himself needs no word.</summary>
    [Theory]
    [InlineData(false, "Juno")]
    [InlineData(true, null)]
    public void A_duel_that_a_friend_has_ended_isn_t_gone_without_a_word(bool endsItself, string? title)
    {
        // Both games use this folder, which is how the second one can know the duels that the
        // first has seen.
        using var folder = new TestFolder();
        var rivalry = new Rivalry("Waiting");
        // The first game is closed at the end of this block, before the second opens on the same
        // folder.
        using (var game = rivalry.Open(folder.Path))
        {
            Enter(game);
            if (endsItself) KnownDuels.Forget(Rivalry.Id);
        }
        rivalry.Service.Answers[EventName.k_getMPStatus] = new() { ["challenges"] = new JsonArray() };
        using var next = rivalry.Open(folder.Path);
        // The word is given on the first visit only. On the second, no popup may appear, even
        // where the first had one.
        for (int visit = 0; visit < 2; visit++)
        {
            Game.ScreenManager.SwitchTo(Game.k_multiplayerScreenName);
            // A fixed time, since a popup that must not come can't be waited for.
            next.Run(4);
            Assert.Equal(visit == 0 ? title : null, (Game.ScreenManager.TopPopup as UIConfirmationPopup)?.TitleText!.Text);
            // Closes the popup where there is one. The home screen is then opened explicitly, so
            // both visits begin from the same place.
            next.Tap(Key.Escape);
            next.Run(1);
            Game.ScreenManager.SwitchTo(Game.k_homeScreenName);
            next.Run(1);
        }
    }

    /// <summary>The list of duels arrives while the player is already on the way to a race.</summary>
    [Fact]
    public void A_list_that_is_on_its_way_holds_nobody_up()
    {
        using var game = new Rivalry().Open();
        Enter(game);
        game.Find<UIMultiplayerScreen>().OnContinue();
        // Asked for right after the player has gone on, so the answer arrives while the screens
        // are changing.
        game.Find<UIMultiplayerScreen>().RefreshRaces();
        GoToRace(game);
        Assert.False(Game.ScreenManager.IsPopupShowing);
    }

    [Fact]
    public void A_race_that_cannot_begin_leaves_the_player_in_the_garage()
    {
        var rivalry = new Rivalry();
        using var game = rivalry.Open();
        Enter(game);
        game.Tap(Key.Enter);
        // The start is first asked for in the garage, so removing its answer here still lets the
        // player get that far.
        rivalry.Service.Answers.Remove(EventName.k_startRace);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIVehicleScreen { HasTransitionedIn: true });
        game.Run(1);
        var garage = game.Find<UIVehicleScreen>();
        garage.OnSelectButtonClicked();
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIConfirmationPopup { HasTransitionedIn: true });
        game.Tap(Key.Enter);
        game.Run(1);
        // Once the message is closed, the button must be usable again, or the player would be
        // stuck in the garage.
        Assert.Equal((false, true), (Game.ScreenManager.IsPopupShowing, garage.SelectButton.IsInteractable));
        // Brings back the missing answer. The second press then starts the race without leaving
        // the garage.
        rivalry.Tell();
        garage.OnSelectButtonClicked();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
    }

    /// <summary>A friend who has come by invitation has begun a duel. The question comes before it, and without an answer the player can go on all the same.</summary>
    [Theory]
    [InlineData("Mia", Key.Enter, "Mia")]
    [InlineData(" ", Key.Enter, k_madeUp)]
    [InlineData("", Key.PadA, k_madeUp)]
    public void Once_the_player_is_asked_what_a_guest_is_called(string typed, Key answer, string name)
    {
        var rivalry = new Rivalry();
        rivalry.Duel["opponentName"] = k_madeUp;
        rivalry.Tell();
        using var game = rivalry.Open();
        Enter(game);
        game.Tap(Key.Enter);
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIFriendAddedPopup { HasTransitionedIn: true });
        game.Run(0.3);
        // A blank or empty text isn't taken as a name: in those cases the made-up one stays, and
        // the duel goes on.
        game.World.Input.FeedText(typed);
        game.Run(0.1);
        game.Tap(answer);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerRoundScreen);
        Assert.Equal((name, Rivalry.Id), (Game.MultiplayerManager.AliasName, Game.MultiplayerManager.ChallengeID));
        // The same duel is begun a second time to show that the question doesn't return, even when
        // no name was given.
        Enter(game);
        game.Tap(Key.Enter);
        // Waits for whichever comes first. Waiting for the round alone would end in a timeout
        // instead of a clear failure if the question came again.
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerRoundScreen || Game.ScreenManager.TopPopup is UIFriendAddedPopup);
        Assert.False(Game.ScreenManager.IsPopupShowing);
    }

    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.PadB)]
    public void Who_goes_back_from_that_question_doesn_t_race(Key back)
    {
        var rivalry = new Rivalry();
        rivalry.Duel["opponentName"] = k_madeUp;
        rivalry.Tell();
        using var game = rivalry.Open();
        Enter(game);
        // Going back isn't an answer, so the question must appear on the second try just as on the
        // first.
        for (int i = 0; i < 2; i++)
        {
            game.Tap(Key.Enter);
            game.RunUntil(() => Game.ScreenManager.TopPopup is UIFriendAddedPopup { HasTransitionedIn: true });
            game.Run(0.3);
            game.Tap(back);
            game.Run(1);
            Assert.Equal((nameof(UIMultiplayerScreen), false), (Game.ScreenManager.TopScreenName, Game.ScreenManager.IsPopupShowing));
        }
        // No name may have been stored on the way out, not even the made-up one.
        Assert.False(Game.Player.HasFriendAlias(k_madeUp));
    }

    [Theory]
    [InlineData(k_madeUp, true)]
    [InlineData("Pip (CPU)", false)]
    [InlineData("Anna", false)]
    public void Among_friends_only_a_guest_needs_a_name_before_the_duel_begins(string friend, bool isAsked)
    {
        var rivalry = new Rivalry();
        // The service offers a single friend, so the key below can only choose this one.
        rivalry.Service.Answers[EventName.k_getChallengers] = new() { ["challengers"] = new JsonArray(new JsonObject { ["opponentName"] = friend, ["opponentId"] = "7" }) };
        using var game = rivalry.Open();
        Enter(game);
        game.Find<UIMultiplayerScreen>().OnShowNewChallenges();
        game.RunUntil(() => Game.ScreenManager.TopPopup is UINewMultiplayerChallengePopup { HasTransitionedIn: true, m_racePanels.Count: 1 });
        game.Run(0.5);
        game.Tap(Key.Enter);
        game.Run(0.5);
        Assert.Equal(isAsked, Game.ScreenManager.TopPopup is UIFriendAddedPopup);
        // The duel may be created only after the question is answered. Friends who need no name
        // get theirs at once.
        Assert.Equal(!isAsked, rivalry.Asked.Contains(EventName.k_createChallenge));
        if (isAsked)
        {
            // Going back leads to the list of friends, not out of it. Then the first key brings
            // the question again, and the second answers it without a name.
            game.Tap(Key.Escape);
            game.Run(0.5);
            Assert.IsType<UINewMultiplayerChallengePopup>(Game.ScreenManager.TopPopup);
            game.Tap(Key.Enter);
            game.Run(0.5);
            game.Tap(Key.Enter);
        }
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerRoundScreen);
        // The id shows that the duel was created with the chosen friend, whatever he is called.
        Assert.Equal("7", rivalry.LastAsked(EventName.k_createChallenge)["opponentId"]!.GetValue<string>());
    }

    /// <summary>
    /// Opens the list of duels from any screen and returns when it can be used. At least one row is
    /// needed and no popup may be open, so it never finishes for an empty or failed list; such
    /// tests switch screens themselves.
    /// </summary>
    private static void Enter(HeadlessGame game)
    {
        Game.ScreenManager.SwitchTo(Game.k_multiplayerScreenName);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerScreen { HasTransitionedIn: true } screen && screen.m_racePanels.Count > 0
            && !Game.ScreenManager.IsPopupShowing);
        game.Run(0.5);
    }

    /// <summary>
    /// Takes the player from the screen of the round to the track. The caller must already have
    /// chosen a duel, as the wait begins with that screen. It gives way to the garage by itself,
    /// and the garage's button then asks the service for the start.
    /// </summary>
    private static void GoToRace(HeadlessGame game)
    {
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerRoundScreen { HasTransitionedIn: true });
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIVehicleScreen { HasTransitionedIn: true });
        game.Run(1);
        game.Find<UIVehicleScreen>().OnSelectButtonClicked();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
    }

    /// <summary>
    /// Drives for half a second and ends the run by force, so its length doesn't depend on the
    /// track. It waits for the retry screen, and therefore suits only runs that lead there; a won
    /// race shows the end-of-run screen instead.
    /// </summary>
    private static void Crash(HeadlessGame game)
    {
        game.Hold(Key.Right);
        game.Run(0.5);
        game.Release(Key.Right);
        Game.Player.Truck!.TruckController!.ForceAntennaBreak(0);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerRetryScreen { HasTransitionedIn: true });
        game.Run(3.5);
    }
}
