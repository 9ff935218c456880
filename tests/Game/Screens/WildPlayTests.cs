/*
 * Plays at random with keys, clicks and sudden events, then checks that a player could still get
 * into a race and that no error was logged. Nobody_gets_stuck calls Act for each random step,
 * which passes the rarer events to Suffer, and afterwards presses a fixed round of keys until
 * CanDrive succeeds. The random numbers come from one seeded source, so a seed that fails can be
 * played again.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class WildPlayTests
{
    private static readonly Key[] s_keys =
    [
        Key.Right, Key.Left, Key.Up, Key.Down, Key.Enter, Key.Escape, Key.P, Key.Q, Key.Space,
        Key.PadA, Key.PadB, Key.PadX, Key.PadY, Key.PadStart, Key.PadLeft, Key.PadRight, Key.PadUp, Key.PadDown,
    ];

    // After random input from keyboard, gamepad and mouse, the player must be able to start a race with a few keys.
    [Theory]
    [InlineData(13)]
    [InlineData(29)]
    [InlineData(35)]
    public void Nobody_gets_stuck(int seed)
    {
        using var game = HeadlessGame.Open(GameScenes.First);
        game.Run(2);
        var luck = new SeededRandom((ulong)seed);
        for (int i = 0; i < 600; i++)
        {
            Act(game, luck);
            // The first choice may give 0 frames, so that two actions fall into the same frame;
            // the second gives at least one.
            int frames = luck.Between(0, 3) == 0 ? luck.Between(0, 60) : luck.Between(0, 5) + 1;
            for (int frame = 0; frame < frames; frame++) game.World.Frame();
        }
        // Act leaves keys held down, which would disturb the orderly presses that follow.
        foreach (var key in s_keys) game.Release(key);
        Key[] ways = [Key.Escape, Key.Escape, Key.Enter, Key.Enter, Key.Down, Key.Enter, Key.Right];
        // CanDrive is tried before each key, and after 60 keys the player counts as stuck.
        for (int i = 0; !CanDrive(game); i++)
        {
            Assert.True(i < 60, $"Stuck at {Game.ScreenManager.TopScreenName} {Game.ScreenManager.TopPopupName}, {EventSystem.Current!.Selected?.Name}.");
            game.Tap(ways[i % ways.Length]);
            game.Run(1);
        }
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal) || line.StartsWith("Error", StringComparison.Ordinal));
    }

    private static void Act(HeadlessGame game, SeededRandom luck)
    {
        switch (luck.Between(0, 8))
        {
            case 0 or 1 or 2:
                game.Hold(luck.Pick(s_keys));
                break;
            case 3 or 4:
                game.Release(luck.Pick(s_keys));
                break;
            case 5 or 6:
                var usable = game.World.FindAll<Selectable>().Cast<Selectable>().Where(element => element.IsUsable).ToArray();
                if (usable.Length > 0) game.Click(luck.Pick(usable).Owner);
                break;
            default:
                Suffer(game, luck);
                break;
        }
    }

    /// <summary>Events that would take long in a race: an accident, coins, another window.</summary>
    private static void Suffer(HeadlessGame game, SeededRandom luck)
    {
        // May send the game to the background, but the next line brings it back at once, so that
        // later steps don't run there.
        game.World.SetBackground(luck.Between(0, 2) == 0);
        game.World.SetBackground(false);
        // Coins and accidents need a vehicle that is in the level.
        if (Game.Player.Truck is not { TruckController: { } vehicle } truck) return;
        Game.Currency.AddToBalance(new Currency.Amount(truck.CurrencyName, luck.Between(0, 200)), logAnalytics: false, isPurchase: false);
        if (Game.Level is { HasRaceStarted: true } && luck.Between(0, 2) == 0) vehicle.ForceAntennaBreak(0);
    }

    /// <summary>
    /// Being on the race screen isn't enough: the vehicle must really move after 1.5 seconds of
    /// Right. This check itself starts the race.
    /// </summary>
    private static bool CanDrive(HeadlessGame game)
    {
        if (Game.ScreenManager.TopScreen is not UIHudScreen || Game.ScreenManager.IsPopupShowing) return false;
        game.Hold(Key.Right);
        game.Run(1.5);
        game.Release(Key.Right);
        return Game.Level!.HasRaceStarted && Game.Player.Truck!.TruckController!.RigidBodyNear.Velocity.Length() > 0.2f;
    }
}
