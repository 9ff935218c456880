/*
 * Sets a fake machine's clock while a SteadyClock reads it, and checks that the game's waits don't
 * follow the jump. Machine keeps Ahead, the error of its clock, apart from Seconds, which a change
 * of the clock leaves alone, and SteadyClock gets both. The first test runs a whole World with an
 * embedded service on that clock; the second lets a remote service's time vouch for the mended
 * clock.
 */
using BobbleRally.Desktop;
using Engine;

namespace BobbleRally.Tests;

/// <summary>The whole game and the service inside of it, on a machine whose clock is set while they run.</summary>
public sealed class SetClockTests
{
    /// <summary>Who cheats wins no time by it, and who mends a clock loses none: waits go on, a gift can be opened, and there is a day to race on.</summary>
    [Theory]
    [InlineData("forward to open the chest", 0, 23)]
    [InlineData("right, after it was behind", -90, 0)]
    [InlineData("right, after it was ahead", 9000, 0)]
    [InlineData("by hand on a journey west", 0, -6)]
    public void A_clock_is_set(string how, int hoursBefore, int hoursThen)
    {
        string folder = Directory.CreateTempSubdirectory("bobble-rally-").FullName;
        var machine = new Machine { Ahead = hoursBefore };
        using (var clock = new SteadyClock(Path.Combine(folder, "clock"), machine, () => ("run", machine.Seconds), (_, _) => { }))
        using (var world = new World(new WorldSetup { Clock = clock, PatientClock = clock.Patient, Log = (_, _) => { } }))
        {
            using var visit = world.Enter();
            LogIn(world, new EmbeddedService(folder, Path.Combine(AppContext.BaseDirectory, "content"), (_, text) => Assert.Fail(text)) { Clock = clock });
            Game.Player.StuntTracker.IssueReward();
            // One second past the countdown, so that a gift is there. This moves the machine's
            // clock and its running seconds together, as real time does.
            machine.Seconds += Game.Player.GiftManager.SecondsUntilNextGift + 1;
            var before = LookAtWaits();
            Assert.Equal((true, 1), (before.IsLocked, before.Gifts));
            // Only the machine's clock jumps. In the case from -90 to 0 it leaps 90 hours forward,
            // yet the chest's wait must stay the same to a tenth of an hour.
            machine.Ahead = hoursThen;
            world.Frame();
            Assert.Equal((how, before), (how, LookAtWaits()));
            bool? isValid = null;
            DateTimeOffset? endOfDay = null;
            world.Find<GameRoot>()!.Run(Game.ValidateClientTime(valid => isValid = valid));
            new HomeScreenStatusRequest().Send(status => endOfDay = status.Daily!.Value.Expires, (_, _) => { });
            // Both answers arrive through callbacks, so frames have to run until they are in.
            Patience.Await(() => isValid != null && endOfDay != null, world.Frame);
            Assert.True(isValid);
            Assert.InRange((endOfDay!.Value - world.Time.UtcNow).TotalHours, 0, 24);
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task A_service_on_another_machine_shows_that_the_clock_is_right_now()
    {
        await using var host = await Host.Programs.Start(1);
        string folder = Directory.CreateTempSubdirectory("clock-").FullName;
        var machine = new Machine { Start = DateTimeOffset.UtcNow, Ahead = -90 };
        using (var clock = new SteadyClock(Path.Combine(folder, "clock"), machine, () => ("run", machine.Seconds), (_, _) => { }))
        using (var line = new RemoteService(host.Address, (_, _) => { }) { TimeTold = clock.Compare })
        {
            // The clock has to see the wrong time once; otherwise there would be nothing from
            // which the mended time differs.
            clock.GetUtcNow();
            machine.Ahead = 0;
            // The mended time isn't believed yet, until the service's time reaches Compare through
            // TimeTold.
            Assert.True(clock.GetUtcNow() < machine.GetUtcNow());
            line.Open();
            Patience.Await(() => clock.GetUtcNow() == machine.GetUtcNow());
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Without a player, the default has no locked chest and no gift, which the first assertion in
    /// the test rejects.
    /// </summary>
    private static (bool IsLocked, double Hours, int Gifts) LookAtWaits() => Game.Player is { StuntTracker: var stunts, GiftManager: var gifts }
        ? (stunts.IsLocked, Math.Round(stunts.SecondsUntilNextStuntChest / 3600, 1), gifts.NumGiftChargesAvailable)
        : default;

    private static void LogIn(World world, EmbeddedService service)
    {
        world.Preferences.SetInt("IsChild", 1);
        world.Own<ServiceAccess>().Connection = service;
        GameScenes.AddTo(world);
        world.Scenes.Load(GameScenes.Main);
        Patience.Await(() => BraskBackend.Get is { IsLoggedIn: true }, world.Frame);
    }

    private sealed class Machine : TimeProvider
    {
        public DateTimeOffset Start { get; init; } = new(2026, 5, 1, 8, 30, 0, TimeSpan.Zero);

        /// <summary>In hours.</summary>
        public int Ahead { get; set; }

        public double Seconds { get; set; } = 100;

        public override DateTimeOffset GetUtcNow() => Start.AddHours(Ahead).AddSeconds(Seconds);
    }
}
