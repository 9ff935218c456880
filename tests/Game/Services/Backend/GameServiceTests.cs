using Engine;

namespace BobbleRally.Tests;

public sealed class GameServiceTests
{
    [Fact]
    public void The_service_hears_of_every_arrival_until_it_answers()
    {
        using var game = HeadlessGame.Open();
        var (backend, heard) = (Connect(), new List<bool>());
        Game.OnWakeup += heard.Add;
        backend.LogIn();
        game.World.Frame();
        backend.Answers["WakeUp"] = new() { ["validClientVersion"] = true, ["friendCode"] = "ABC", ["serverVersion"] = "7" };
        backend.LogIn();
        game.World.Frame();
        backend.LogIn();                        // it knows already
        game.World.Frame();
        Assert.Equal([false, true], heard);
        Assert.Equal((true, "ABC", "7"), (Game.ValidClientVersion, Game.FriendCode, Game.ServerVersion));

        game.World.SetBackground(true);
        game.World.SetBackground(false);
        game.World.Frame();
        Assert.Equal([false, true, true], heard);
    }

    [Fact]
    public void An_old_version_is_told_so_once_there_is_a_screen_and_stays_told()
    {
        using var game = HeadlessGame.Open();
        var backend = Connect();
        backend.Answers["WakeUp"] = [];
        backend.LogIn();
        game.Run(0.2);
        Assert.False(Game.ValidClientVersion || Game.ScreenManager.IsPopupShowing);
        game.LetPlayerIn();
        game.Run(1);
        Assert.IsType<UINewVersionPopup>(Game.ScreenManager.TopPopup);
        game.Tap(Key.Escape);
        game.Run(0.5);
        Assert.IsType<UIConfirmationPopup>(Game.ScreenManager.TopPopup);        // whether to leave the game
        game.Tap(Key.Escape);
        game.Run(0.5);
        Assert.IsType<UINewVersionPopup>(Game.ScreenManager.TopPopup);
    }

    [Theory]
    [InlineData(30, true)]
    [InlineData(60, false)]         // minutes ahead
    [InlineData(-300, true)]
    [InlineData(null, false)]       // no answer
    public void A_clock_may_be_behind_the_service_but_not_an_hour_ahead(int? minutesAhead, bool isValid)
    {
        using var game = HeadlessGame.Open(setup: new WorldSetup { Clock = new Clock() });
        var backend = Connect();
        backend.LogIn();
        if (minutesAhead is { } minutes)
            backend.Answers["GetServerTime"] = new() { ["serverTime"] = $"{game.World.Time.UtcNow.AddMinutes(-minutes):yyyy-MM-dd'T'HH:mm:ss.fff'Z'}" };
        bool? result = null;
        game.Find<GameRoot>().Run(Game.ValidateClientTime(valid => result = valid));
        game.Run(0.2);
        Assert.Equal(isValid, result);
    }

    private static FakeBackend Connect()
    {
        var backend = new FakeBackend();
        BraskBackend.Get.Init(backend);
        return backend;
    }

    private sealed class Clock : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(2026, 3, 4, 18, 0, 0, TimeSpan.Zero);
    }
}
