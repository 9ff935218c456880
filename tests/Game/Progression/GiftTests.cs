using Engine;

namespace BobbleRally.Tests;

public sealed class GiftTests
{
    /// <summary>The first gift takes an hour, the next one two.</summary>
    [Theory]
    [InlineData(0, 0, 3600)]
    [InlineData(3599, 0, 1)]
    [InlineData(3601, 1, 7199)]
    [InlineData(10801, 2, -1)]
    public void Two_gifts_charge_one_after_the_other(int secondsLater, int charges, int untilNext)
    {
        using var game = Open(3600, 7200);
        var gifts = Game.Player.GiftManager;
        gifts.GiftTimer = gifts.GiftTimer!.Value.AddSeconds(-secondsLater);
        Assert.Equal((charges, (double)untilNext), (gifts.NumGiftChargesAvailable, Math.Round(gifts.SecondsUntilNextGift)));
    }

    [Fact]
    public void After_the_last_gift_they_go_on_with_the_fifteenth()
    {
        using var game = Open([.. Enumerable.Range(100, 18)]);
        var gifts = Game.Player.GiftManager;
        gifts.StartGiftFromIndex(16);
        var times = Enumerable.Range(0, 4).Select(_ =>
        {
            gifts.StartNextGiftTimer();
            return gifts.CurrentGift!.Time;
        });
        Assert.Equal([117, 114, 115, 116], times);
    }

    [Theory]
    [InlineData(true, 100, 10)]
    [InlineData(false, 0, 60)]
    public void Coins_for_a_vehicle_that_the_player_lacks_come_as_gems(bool isOwned, int coins, int gems)
    {
        using var game = HeadlessGame.Open(prepare: world => world.Resources.Add("gifts",
            new GiftData([new GiftList([new GiftItem(5, new Dictionary<string, int> { ["MicroCoins"] = 100, [Currency.k_premium] = 10 })])])));
        Game.Fleet.Find("Micro")!.IsUnlocked = isOwned;
        Game.Player.GiftManager.AwardGift(repeatLastGift: false);
        Assert.Equal((coins, gems), (Currency.GetBalance("MicroCoins"), Currency.GetBalance(Currency.k_premium)));
    }

    [Fact]
    public void A_time_that_makes_no_sense_starts_a_full_charge()
    {
        using var folder = new TestFolder();
        using (Open(folder, null, 3600, 7200)) BraskPlayerPrefs.SetString("GiftTimer", "soon");
        using var game = Open(folder, null, 3600, 7200);
        Assert.Equal(0, Game.Player.GiftManager.NumGiftChargesAvailable);
        Assert.InRange(Game.Player.GiftManager.SecondsUntilNextGift, 3590, 3600);
        Assert.Single(game.Log, line => line.Contains("'soon' is not a valid date time", StringComparison.Ordinal));
    }

    /// <summary>
    /// The service may not know about the last gift, and mustn't open it again. Or it knows a time from a machine whose clock was a year ahead.
    /// </summary>
    [Theory]
    [InlineData(-1, 3)]
    [InlineData(4, 4)]
    [InlineData(9000, 3)]
    public void The_service_can_only_make_the_player_wait_longer_and_not_for_ever(int hoursAtService, int hours)
    {
        var end = DateTimeOffset.UtcNow.AddHours(hoursAtService).ToString("yyyy-MM-dd'T'HH:mm:ss.fff'Z'", System.Globalization.CultureInfo.InvariantCulture);
        var service = new FakeService { Answers =
            { ["WakeUp"] = new() { ["validClientVersion"] = true, ["friendCode"] = "", ["serverVersion"] = "", ["GiftTime"] = end } } };
        using var game = Open(null, service, 3600, 7200);
        game.Run(1);
        Assert.Equal(hours, Math.Round((Game.Player.GiftManager.GiftTimer!.Value - DateTimeOffset.UtcNow).TotalHours, 1));
        Assert.Equal(hoursAtService > 1000, service.Asked.Contains("SetServerTrackedTimer"));
    }

    /// <summary>Otherwise the gift would open a second time on another machine of the player.</summary>
    [Fact]
    public void The_service_hears_of_each_new_wait()
    {
        var service = new FakeService();
        using var game = Open(null, service, 3600, 7200, 600);
        game.Run(0.2);
        var gifts = Game.Player.GiftManager;
        foreach (var (begin, seconds) in new (Action, int)[] { (gifts.StartNextGiftTimer, 7800), (gifts.KeepOneCharge, 600) })
        {
            begin();
            game.Run(0.2);
            var told = service.Requests.Last(request => request["eventKey"]?.GetValue<string>() == "SetServerTrackedTimer");
            var end = DateTimeOffset.Parse(told["time"]!.GetValue<string>(), System.Globalization.CultureInfo.InvariantCulture);
            Assert.Equal(("Gift", seconds), (told["timer"]!.GetValue<string>(), (int)Math.Round((end - game.World.Time.UtcNow).TotalSeconds)));
        }
    }

    private static HeadlessGame Open(params int[] times) => Open(null, null, times);

    private static HeadlessGame Open(TestFolder? folder, FakeService? service, params int[] times) =>
        HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder?.Path }, prepare: world =>
        {
            service?.Join(world);
            world.Resources.Add("gifts",
                new GiftData([new GiftList([.. times.Select(time => new GiftItem(time, new Dictionary<string, int> { ["Premium"] = 5 }))])]));
        });
}
