/*
 * Breaks off the game's waiting routines at one frame after another and checks that the player
 * gets away each time. Each test passes BreakEverywhere an action that starts one kind of wait.
 * BreakAt runs it and breaks off at the chosen frame, then LeadOn presses keys and brings the game
 * back home, so that the action can begin again in the same game. The loop ends when the wait is
 * over before the chosen frame.
 */
using Engine;

namespace BobbleRally.Tests;

/// <summary>An error may break off whatever the game is waiting for. Then the loading popup and the buttons mustn't wait for it any longer.</summary>
public sealed class BrokenWaitTests
{
    private const int k_mostPoints = 200;

    [Theory]
    [InlineData("all duels")]
    [InlineData("new duel")]
    [InlineData("duel")]
    [InlineData("result")]
    public void In_duels_the_player_can_go_on_wherever_a_wait_breaks_off(string wait)
    {
        var rivalry = new Rivalry(wait == "result" ? "Create" : "Respond");
        using var game = rivalry.Open();
        BreakEverywhere(game, wait, game =>
        {
            if (wait == "result")
            {
                rivalry.Choose();
                Game.Level!.Reset();
                Game.Level!.StartRace();
                game.Run(0.5);
                Game.ScreenManager.SwitchTo(Game.k_multiplayerRetryScreenName, CauseOfDeath.Restart);
                game.Run(5);
                game.Find<UIMultiplayerRetryScreen>().OnContinue();
                return;
            }
            Game.ScreenManager.SwitchTo(Game.k_multiplayerScreenName);
            if (wait == "all duels") return;
            game.RunUntil(() => Game.ScreenManager.TopScreen is UIMultiplayerScreen { HasTransitionedIn: true } screen && screen.m_randomButton.IsInteractable);
            game.Run(0.5);
            if (wait == "new duel")
            {
                game.Find<UIMultiplayerScreen>().OnNewRandomChallenge();
                return;
            }
            game.Tap(Key.Enter);
            game.RunUntil(() => Game.ScreenManager.TopScreen is UIVehicleScreen { HasTransitionedIn: true });
            game.Run(1);
            game.Find<UIVehicleScreen>().OnSelectButtonClicked();
        });
    }

    [Theory]
    [InlineData("day")]
    [InlineData("race")]
    public void In_races_of_the_day_the_player_can_go_on_wherever_a_wait_breaks_off(string wait)
    {
        var day = new Day();
        using var game = day.Open();
        day.SendRival();
        Game.DailyChallengeManager.HasPlayerEnteredVantorScreen = true;
        BreakEverywhere(game, wait, game =>
        {
            Game.ScreenManager.SwitchTo(Game.k_dailyChallengeScreenName);
            if (wait == "day") return;
            game.RunUntil(() => Game.ScreenManager.TopScreen is UIDailyRaceScreen { HasTransitionedIn: true } screen && screen.m_continueButton.Owner.IsActive);
            game.Run(0.5);
            game.Find<UIDailyRaceScreen>().OnNextRace();
        });
    }

    /// <summary>Once for each frame in which the player has to wait.</summary>
    private static void BreakEverywhere(HeadlessGame game, string wait, Action<HeadlessGame> begin)
    {
        int point = 0;
        for (; BreakAt(game, begin, point); point++)
        {
            Assert.True(point < k_mostPoints);
            LeadOn(game, $"frame {point} of \"{wait}\"");
        }
        // By now, point is the number of breaks. Two or more are demanded, so that a wait that
        // hardly showed doesn't pass.
        Assert.True(point > 1, "Nothing was broken off.");
    }

    /// <summary>False if the wait is over before.</summary>
    private static bool BreakAt(HeadlessGame game, Action<HeadlessGame> begin, int point)
    {
        begin(game);
        for (int frame = 0, waited = 0; frame < 150; frame++)
        {
            // Only frames with the loading popup count. With point 2, the first two are let pass
            // and the break comes at the third.
            if (UILoadingPopup.IsShowing && waited++ == point)
            {
                // Routines that wait for another routine are passed over, and so are those of
                // other hosts. The list is copied, so that breaking off can't disturb the
                // enumeration.
                foreach (var routine in game.World.Routines.Waiting.Where(static routine => !routine.WaitsForAnother && IsOnline(routine.Host)).ToList())
                    routine.BreakOff(new InvalidOperationException("This is only a test."));
                return true;
            }
            game.World.Frame();
        }
        // After 150 frames without reaching the point, there is nothing left to break, which ends
        // the loop in BreakEverywhere.
        return false;
    }

    private static bool IsOnline(Component host) => host is OnlineRaces or ReplayManager or StageLoader or ScreenBase;

    /// <summary>Presses keys until the player is home or races, and then goes home.</summary>
    private static void LeadOn(HeadlessGame game, string place)
    {
        game.Run(1);
        for (int press = 0; !IsFree; press++)
        {
            Assert.True(press < 20, $"After {place}, the player is stuck on {Where}.");
            string before = Where;
            game.Tap(Key.Escape);
            game.Run(1);
            // If Escape changed the place, the next round tries Escape again. Enter is only for a
            // screen that stayed.
            if (Where != before) continue;
            game.Tap(Key.Enter);        // some screens want a decision
            game.Run(1);
        }
        // The duel, the race of the day and the level are cleared before going home, or the next
        // round would begin with what this one left behind.
        Game.MultiplayerManager.ClearMultiplayerInfo();
        Game.DailyChallengeManager.ClearChallenge();
        Game.Level?.Reset();
        if (Game.ScreenManager.TopScreen is not UIHomeScreen) Game.ScreenManager.SwitchTo(Game.k_homeScreenName);
        game.Run(1);
    }

    /// <summary>
    /// A race counts as free too, but only when its screen has come in and no popup covers it.
    /// </summary>
    private static bool IsFree =>
        Game.ScreenManager is { TopScreen: UIHomeScreen { HasTransitionedIn: true } or UIHudScreen { HasTransitionedIn: true }, IsPopupShowing: false };

    /// <summary>
    /// Names the screen and the popup together, so that closing a popup also counts as getting on.
    /// </summary>
    private static string Where => $"{Game.ScreenManager.TopScreenName} {Game.ScreenManager.TopPopupName}";
}
