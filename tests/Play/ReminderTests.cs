/*
 * Checks the reminder for a waiting gift by running two minimised games, one after the other, on
 * the same data folder. The folder is prepared first, with a gift that becomes ready after a given
 * time, and a notification service records what the games tell the desktop. The first game ends
 * before the gift is ready and must stay silent; the second tells of it once and withdraws the
 * notice when its window comes back. If the machine was too slow to minimise both in time, the
 * round proves nothing and is repeated with more time.
 */
using System.Diagnostics;
using Engine;

namespace BobbleRally.Play;

public sealed class ReminderTests
{
    /// <summary>
    /// In seconds; the first attempt's time until the gift is ready.
    /// </summary>
    private const double k_usual = 60;

    /// <summary>Two games must be minimised before the gift is ready. On a busy machine, the test may need to try again with more time.</summary>
    [Fact]
    public void A_gift_that_gets_ready_while_the_game_is_minimised_is_told_once_and_not_by_a_game_that_has_ended()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "The session bus is Linux's.");
        // Ends when both games were minimised in time. If 60 seconds were given and 75 needed, the
        // next round gets 150.
        for (double secondsLeft = k_usual, needed; (needed = MinimiseTwoGames(secondsLeft)) > secondsLeft;) secondsLeft = 2 * needed;
    }

    /// <returns>The seconds until both games were minimised. If the gift was ready before, the result says nothing about reminders.</returns>
    private static double MinimiseTwoGames(double secondsLeft)
    {
        using var desktop = new NotificationService();
        using var screen = new VirtualScreen(640, 360);
        string data = Directory.CreateTempSubdirectory("bobble-rally-").FullName;
        // Started before the gift is charged, so the measured time is at least as long as the
        // gift's own. An error can void a good round, but can't make a late one count.
        var clock = Stopwatch.StartNew();
        ChargeGift(data, secondsLeft);
        double needed = 0;
        foreach (bool endsAtOnce in (bool[])[true, false])
        {
            using var game = GameProcess.WithAgent($"--mute --data \"{data}\" --size 640x360", out var agent, screen.Name, environment: new()
            {
                ["DBUS_SESSION_BUS_ADDRESS"] = desktop.Address, ["LANG"] = "de_DE.UTF-8", ["LC_ALL"] = "de_DE.UTF-8",
            });
            using var done = agent;
            nint window = Minimise(screen, agent);
            // Read before the clock. If the time is not yet over afterwards, the silence was
            // surely seen before the gift was ready.
            bool isSilent = desktop.Heard.IsEmpty;
            needed = clock.Elapsed.TotalSeconds;
            if (needed > secondsLeft) break;
            Assert.True(isSilent);
            if (!endsAtOnce)
            {
                while (desktop.Heard.IsEmpty && clock.Elapsed.TotalSeconds < secondsLeft) Thread.Sleep(50);
                // The loop above sleeps through the known delay, so this has to cover just the
                // time that the game takes to react.
                Patience.Await(() => !desktop.Heard.IsEmpty);
                // The text is German because of LANG and LC_ALL above. A second notice would make
                // the list longer and fail here.
                Assert.Equal(["1 Ein Geschenk! Ein Geschenk wartet auf dich."], desktop.Heard);
                screen.Restore(window);
                Patience.Await(() => desktop.Heard.Count == 2);
                Assert.Equal("1 closed", desktop.Heard.Last());
            }
            game.Terminate();
            Assert.Equal((0, ""), (game.WaitForEnd(), game.Errors));
        }
        // One notice and its closing, both from the second game. Ending the games must not have
        // added anything.
        if (needed <= secondsLeft) Assert.Equal(2, desktop.Heard.Count);
        Directory.Delete(data, recursive: true);
        return needed;
    }

    private static nint Minimise(VirtualScreen screen, Agent agent)
    {
        string screens = agent.Await("ScreenManager:ScreenManager");
        Patience.Await(() => agent.Read(screens, "TopScreenName") == nameof(UIHomeScreen), () => agent.Wait(frames: 5));
        nint window = screen.FindWindow("Bobble Rally") ?? throw new InvalidOperationException("There is no window.");
        screen.Minimise(window);
        // The window's state changes at once, but the game notices it in a later frame.
        Patience.Await(() => agent.Read(screens, "World.IsInBackground") == "True");
        return window;
    }

    /// <summary>
    /// Writes the saved state by running the game's own world inside the test. The world must be
    /// left and disposed before a real game opens the folder, which the two using declarations do
    /// on return.
    /// </summary>
    private static void ChargeGift(string data, double secondsLeft)
    {
        using var world = new World(new WorldSetup { DataFolder = data, Log = static (_, _) => { } });
        using var visit = world.Enter();
        GameScenes.AddTo(world);
        world.Preferences.SetInt("IsChild", 0);
        world.Scenes.Load(GameScenes.Main);
        world.Frame();
        var gifts = Game.Player.GiftManager;
        // With a maximum of 300 seconds, a gift that takes 100 and 60 seconds left, the timer is
        // set 260 seconds ahead. After those 60 seconds it is 200 ahead, which is the maximum less
        // the gift's time.
        gifts.GiftTimer = world.Time.UtcNow.AddSeconds(gifts.CurrentMaxChargeTime - gifts.CurrentGift!.Time + secondsLeft);
        Game.Settings.EnableNotifications = true;
    }
}
