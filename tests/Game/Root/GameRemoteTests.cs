using Engine;

namespace BobbleRally.Tests;

public sealed class GameRemoteTests
{
    [Fact]
    public void Another_first_stage_comes_when_it_is_wanted_but_never_into_a_race()
    {
        using var game = Open(new WorldSetup(), data => data with { AlternativeFirstStage = "Forest3" });
        game.LetPlayerIn();
        game.Run(0.5);
        Game.Level!.IsInRace = true;
        BraskAnalytics.Get.Receive(new Dictionary<string, string> { ["UseAltLevel1"] = "true", ["RacesBeforeFirstAd"] = "many" });
        game.Run(0.5);
        Assert.Equal("Forest1", Game.Level!.StageInfo!.Name);
        Game.Level!.IsInRace = false;
        game.Run(0.5);
        Assert.Equal(("Forest3", "Forest3"), (Game.Level!.StageInfo!.Name, Game.SetLibrary.Stages[0].Name));
    }

    [Theory]
    [InlineData(2016, 0, "", 50)]
    [InlineData(2016, 1, "", 0)]            // who has some needs none
    [InlineData(2016, 0, "false", 0)]
    [InlineData(2017, 0, "", 0)]
    public void The_present_of_the_first_weeks_is_given_once(int year, int premium, string isEnabled, int given)
    {
        using var game = Open(new WorldSetup { Clock = new Clock(year) }, data => data with { Bonus = 50 });
        Game.Currency.SetBalance(Currency.k_premium, premium);
        BraskAnalytics.Get.Receive(isEnabled == "" ? [] : new Dictionary<string, string> { ["StoreEnabled"] = isEnabled });
        Assert.Equal(given > 0, Game.CheckBonus());
        game.Run(0.5);
        if (given > 0) game.Click(game.World.FindObject("Confirm")!);
        Assert.Equal(premium + given, Currency.GetBalance(Currency.k_premium));
        Game.Currency.SetBalance(Currency.k_premium, 0);
        BraskAnalytics.Get.Receive(new Dictionary<string, string>());
        Assert.True(given == 0 || !Game.CheckBonus());
    }

    private static HeadlessGame Open(WorldSetup setup, Func<GameData, GameData> change) => HeadlessGame.Open(setup: setup, prepare: world =>
    {
        var data = change(GameData.Empty);
        world.Resources.Add("game", data);
    });

    private sealed class Clock(int year) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(year, 12, 1, 12, 0, 0, TimeSpan.Zero);
    }
}
