/*
 * Plays with random keys, clicks, window changes and broken antennas, and lets a random number of
 * frames pass after each action. Three counters follow states that may last only so long, and
 * FindFault looks for contradictions between screen, clock, vehicle and recorder. The first fault
 * ends the test and prints the latest actions.
 */
using Engine;

namespace BobbleRally.Tests;

/// <summary>Presses and clicks hundreds of times at random, and crashes sometimes. The game must always stay in a valid state.</summary>
public sealed class HastyPlayerTests
{
    /// <summary>
    /// The patience is in frames, too: a run may be over for 60 of them in a row, and 61 count as
    /// stuck.
    /// </summary>
    private const int k_actions = 400, k_patience = 60;

    // In frames. Lessons slow down time for up to eight seconds.
    private const int k_lesson = 250;

    // After a pause, the race waits for its camera.
    private const int k_wayBack = 20;

    /// <summary>
    /// Right fills three of the ten places, so the gas is drawn more often than any other key.
    /// </summary>
    private static readonly Key[] s_keys = [Key.Right, Key.Right, Key.Right, Key.Left, Key.P, Key.Escape, Key.Enter, Key.Q, Key.Up, Key.Down];
    private static readonly string[] s_buttons = ["Again", "Continue", "Home", "Resume", "Restart", "Leave", "Pause", "Play"];

    [Theory]
    [InlineData(13)]
    [InlineData(2004)]
    [InlineData(2027)]
    public void Nothing_gets_stuck(int seed)
    {
        using var game = Races.Open();
        // A fixed seed repeats the same choices, so a failure can be played again.
        var chance = new Random(seed);
        var story = new List<string>();
        int over = 0, slow = 0, still = 0;
        for (int i = 0; i < k_actions; i++)
        {
            story.Add($"{Game.ScreenManager.TopScreenName} {Game.ScreenManager.TopPopupName}: {Act(game, chance)}");
            // About one wait in four lasts 0 to 89 frames, the others 1 to 15.
            for (int frames = chance.Next(4) == 0 ? chance.Next(90) : chance.Next(1, 16); frames > 0; frames--)
            {
                game.World.Frame();
                // Each counter carries over from one action to the next and falls to zero on the
                // first frame that breaks its condition. Outside a race, none of them grows.
                over = IsRacing && Vehicle is { IsDead: true } or { HasFinished: true } ? over + 1 : 0;
                slow = IsRacing && game.World.Time.Scale < 1 ? slow + 1 : 0;
                still = IsRacing && game.World.Time.Scale == 0 ? still + 1 : 0;
            }
            string? fault = over > k_patience ? "The run is over and nothing follows." : slow > k_lesson ? "Time stays slow."
                : still > k_wayBack ? "The race stands still." : FindFault(game);
            Assert.True(fault == null, $"{fault}\n{string.Join('\n', story.TakeLast(10))}");
        }
    }

    private static TruckController Vehicle => Game.Player.Truck!.TruckController!;
    private static bool IsRacing => Game.ScreenManager is { TopScreen: UIHudScreen { HasTransitionedIn: true }, IsPopupShowing: false };

    /// <summary>
    /// Returns null if nothing is wrong. The order matters: the level is known to exist before its
    /// recorder is read, and IsRacing is known to hold before the last line casts the top screen.
    /// </summary>
    private static string? FindFault(HeadlessGame game)
    {
        if (game.Log.Find(line => line.StartsWith("Exception", StringComparison.Ordinal) || line.StartsWith("Error", StringComparison.Ordinal)) is { } error)
            return error;
        if (Game.Level is not { } level) return null;       // the next stage is loading
        if (Game.ScreenManager.TopPopup is UIPauseScreen { HasTransitionedIn: true } && game.World.Time.Scale != 0) return "The race runs behind the pause.";
        if (Game.ScreenManager.TopScreen is UIEndOfRunScreen && level.PlayerRaceRecorder.IsEnabled) return "The run is over and still recorded.";
        if (!IsRacing) return null;
        // The truck waits at -5, so anything from -5.6 to -4.4 is accepted.
        if (!level.HasRaceStarted && MathF.Abs(Vehicle.PlayerPosition + 5) > 0.6f) return "The race waits, but not at its start.";
        if (level.HasRaceStarted && Vehicle.RigidBodyNear.Motion != BodyMotion.Dynamic) return "The vehicle is held.";
        if (level.HasRaceStarted && Vehicle is { IsDead: false, HasFinished: false } && !level.PlayerRaceRecorder.IsEnabled) return "Nobody records the run.";
        return Vehicle.IsDead || ((UIHudScreen)Game.ScreenManager.TopScreen!).m_canvas.IsEnabled ? null : "The display is gone.";
    }

    private static string Act(HeadlessGame game, Random chance)
    {
        var key = s_keys[chance.Next(s_keys.Length)];
        // Of twenty possible draws, eight press a key, four release one and four click a button.
        // Draw 18 breaks the mascot off only once the race has started; before that it ends up in
        // the default and lets go of all keys.
        switch (chance.Next(20))
        {
            case < 8:
                game.Hold(key);
                return $"{key} down";
            case < 12:
                game.Release(key);
                return $"{key} up";
            case < 16:
                return Click(game, s_buttons[chance.Next(s_buttons.Length)]);
            case 16:
                game.World.SetBackground(true);
                game.World.SetBackground(false);
                return "minimised";
            case 17:
                game.World.Screen.HasFocus = !game.World.Screen.HasFocus;
                return "another window";
            case 18 when Game.Level is { HasRaceStarted: true }:
                Vehicle.ForceAntennaBreak(chance.Next(3));
                return "mascot";
            default:
                foreach (var held in s_keys) game.Release(held);
                return "hands off";
        }
    }

    private static string Click(HeadlessGame game, string name)
    {
        if (game.World.FindObject(name) is not { IsActive: true } button) return "nothing";
        foreach (var held in s_keys) game.Release(held);
        game.Click(button);
        return name;
    }
}
