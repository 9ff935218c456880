/*
 * Runs a headless game against scripted services and checks what it makes of the wake-up answer,
 * of endless messages and of the service's clock. Mostly a FakeService is joined to the world
 * before the game opens; the test then sets answers by event name, lets the line come up and runs
 * the game for a moment so that requests and replies can pass. Chatterbox and Clock replace the
 * service and the time where a test needs a flood of messages or a fixed hour.
 */
using System.Diagnostics.CodeAnalysis;
using Engine;

namespace BobbleRally.Tests;

public sealed class GameServiceTests
{
    [Fact]
    public void The_service_hears_of_every_arrival_until_it_answers()
    {
        // The line stays down at first, so that the handler below is attached before an answer can
        // arrive.
        var service = new FakeService { IsUp = false };
        var heard = new List<bool>();
        using var game = HeadlessGame.Open(prepare: service.Join);
        Game.OnWakeup += heard.Add;
        // "WakeUp" has no answer yet, so the fake refuses it and the game reports false.
        service.ComeUp();
        game.Run(0.2);
        service.Answers["WakeUp"] = new() { ["validClientVersion"] = true, ["friendCode"] = "ABC", ["serverVersion"] = "7",
            ["StuntTrackerTime"] = "2030-01-02T03:04:05.000Z", ["RewardPopupTime"] = "2031-01-01T00:00:00.000Z" };
        service.ComeUp();
        game.Run(0.2);
        service.ComeUp();                       // the game has this answer already
        game.Run(0.2);
        Assert.Equal([false, true], heard);
        Assert.Equal((true, "ABC", "7"), (Game.ValidClientVersion, Game.FriendCode, Game.ServerVersion));
        Assert.Equal((new DateTimeOffset(2030, 1, 2, 3, 4, 5, TimeSpan.Zero), 2031),
            (Game.Player.StuntTracker.UnlockTime, Game.AdsManager.RewardPopupTimer?.Year));

        // Coming back from the background asks the service anew, even on the same line, and so
        // adds another true.
        game.World.SetBackground(true);
        game.World.SetBackground(false);
        game.Run(0.2);
        Assert.Equal([false, true, true], heard);
    }

    [Fact]
    public void A_service_that_never_stops_talking_doesnt_stop_the_game()
    {
        var service = new Chatterbox();
        using var game = HeadlessGame.Open(prepare: world => world.Own<ServiceAccess>().Connection = service);
        // The game must have read something but not all of the million messages. A reader that
        // went on until nothing was left would fail here.
        Assert.True(service.HasBeenHeard);
        Assert.False(service.IsOutOfBreath);
    }

    [Theory]
    [InlineData("https://example.com", nameof(UIConfirmationPopup), nameof(UINewVersionPopup))]       // whether to leave the game
    [InlineData("", "", "")]
    public void An_old_version_is_told_so_once_there_is_a_screen_and_stays_told_where_there_is_a_new_one(string page, string after, string afterThat)
    {
        // The empty answer lacks "validClientVersion", and the game then counts as outdated.
        var service = new FakeService { Answers = { ["WakeUp"] = [] } };
        using var game = HeadlessGame.Open(prepare: world =>
        {
            service.Join(world);
            world.Resources.Add("game", world.Resources.Find<GameData>("game")! with { StorePage = page });
        });
        game.Run(0.2);
        // The game knows by now that it is outdated, but has to hold the popup back until the
        // player is let in.
        Assert.False(Game.ValidClientVersion || Game.ScreenManager.IsPopupShowing);
        game.LetPlayerIn();
        game.Run(1);
        Assert.IsType<UINewVersionPopup>(Game.ScreenManager.TopPopup);
        // This brings a second wake-up answer, which must not put another popup on top of the
        // first.
        game.World.SetBackground(true);
        game.World.SetBackground(false);
        game.Run(0.5);
        Assert.Single(game.World.FindAll<UINewVersionPopup>());
        // With a store page, Escape first asks whether to leave, and a second Escape leads back to
        // the notice. Without one, the first Escape closes the notice, no popup is left and the
        // loop ends.
        foreach (string popup in (string[])[after, afterThat])
        {
            game.Tap(Key.Escape);
            game.Run(0.5);
            Assert.Equal(popup, Game.ScreenManager.TopPopup?.GetType().Name ?? "");
            if (popup == "") break;
        }
    }

    [Theory]
    [InlineData(30, true)]
    [InlineData(60, false)]         // minutes ahead of the service
    [InlineData(-300, true)]
    [InlineData(null, null)]        // the service doesn't answer
    public void A_clock_may_be_behind_the_service_but_not_an_hour_ahead(int? minutesAhead, bool? isValid)
    {
        var service = new FakeService();
        // The clock stands still, so the difference to the service is exactly the given number of
        // minutes.
        using var game = HeadlessGame.Open(setup: new WorldSetup { Clock = new Clock() }, prepare: service.Join);
        game.Run(0.2);
        // The service's time is the game's minus the given minutes: at 18:00, 60 gives 17:00 and
        // is refused, 30 gives 17:30 and passes, and -300 gives 23:00 and passes too.
        if (minutesAhead is { } minutes)
            service.Answers["GetServerTime"] = new() { ["serverTime"] = $"{game.World.Time.UtcNow.AddMinutes(-minutes):yyyy-MM-dd'T'HH:mm:ss.fff'Z'}" };
        // Stays null if no verdict comes, which is what is expected when the service fails to
        // answer.
        bool? result = null;
        game.Find<GameRoot>().Run(Game.ValidateClientTime(valid => result = valid));
        game.Run(0.2);
        Assert.Equal(isValid, result);
    }

    private sealed class Clock : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(2026, 3, 4, 18, 0, 0, TimeSpan.Zero);
    }

    private sealed class Chatterbox : IServiceConnection
    {
        private int m_messages = 1_000_000;

        public string Address => "chatterbox";
        public int Line => 1;
        public bool HasBeenHeard { get; private set; }
        public bool IsOutOfBreath => m_messages == 0;

        public void Open() { }
        public void Close() { }
        public void Dispose() { }
        public void Send(string message) { }

        public bool TryReceive([MaybeNullWhen(false)] out IReadOnlyDictionary<string, object?> message)
        {
            message = new Dictionary<string, object?>();
            HasBeenHeard = true;
            // The first check keeps the counter from falling below zero, so IsOutOfBreath stays
            // true once everything has been read.
            return m_messages > 0 && m_messages-- > 0;
        }
    }
}
