/*
 * Checks what settings received from outside may change: the first stage, the tuning of vehicles,
 * prices and stars, and a present. The tests hand them to BraskAnalytics as pairs of text, as a
 * service would send them, and let the game run for a moment where it has to act on them. Open
 * changes the game's own data before the world starts. Values that make no sense must leave the
 * old ones in force.
 */
using System.Globalization;
using Engine;

namespace BobbleRally.Tests;

public sealed class GameRemoteTests
{
    [Fact]
    public void Another_first_stage_comes_unless_somebody_is_against_it_but_never_into_a_race()
    {
        // Here nothing is received at all, so the alternative stage has to come from the game's
        // data alone.
        using (var untouched = Open(new WorldSetup(), data => data with { AlternativeFirstStage = "Forest3" }))
        {
            untouched.LetPlayerIn();
            untouched.Run(0.5);
            Assert.Equal("Forest3", Game.Level!.StageInfo!.Name);
        }
        using var game = Open(new WorldSetup(), data => data with { AlternativeFirstStage = "Forest3" });
        BraskAnalytics.Get.Receive(new Dictionary<string, string> { ["UseAltLevel1"] = "false" });
        game.LetPlayerIn();
        game.Run(0.5);
        Game.Level!.IsInRace = true;
        // The value that isn't a number must not keep the other one in the same message from
        // taking effect.
        BraskAnalytics.Get.Receive(new Dictionary<string, string> { ["UseAltLevel1"] = "true", ["RacesBeforeFirstAd"] = "many" });
        game.Run(0.5);
        Assert.Equal("Forest1", Game.Level!.StageInfo!.Name);
        // Nothing new is received after this. The change held back during the race has to follow
        // by itself.
        Game.Level!.IsInRace = false;
        game.Run(0.5);
        Assert.Equal(("Forest3", "Forest3"), (Game.Level!.StageInfo!.Name, Game.SetLibrary.Stages[0].Name));
    }

    /// <summary>
    /// In the first case, the price of 150 becomes 120 by the four fifths, and the factor of 2 then
    /// makes it 240. The tyres have no new price, so theirs only doubles. Null means that the old
    /// value stays.
    /// </summary>
    [Theory]
    [InlineData("1500.5", "150", "2", "7", 1500.5f, 120, 2, 7)]         // the first vehicle's parts cost four fifths
    [InlineData("1500,5", "-120", "-2", "seven", null, null, null, null)]
    [InlineData("0", "12.5", "1e30", "-7", null, null, null, null)]
    [InlineData("NaN", "", "Infinity", "100000", null, null, null, null)]
    [InlineData("100000", "2000000000", "1000000", "-1", null, null, null, null)]       // four such prices together are no number any more
    public void Whoever_runs_the_game_tunes_vehicles_prices_and_stars_but_nonsense_changes_nothing(
        string speed, string price, string factor, string stars, float? newSpeed, int? newPrice, int? newFactor, int? newStars)
    {
        var before = CultureInfo.CurrentCulture;
        // German writes decimals with a comma. Under this culture, a careless reading would accept
        // "1500,5" and misread "1500.5".
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
        try
        {
            using var game = HeadlessGame.Open();
            game.LetPlayerIn();
            game.Run(0.5);
            var engine = Game.Player.Truck!.EngineUpgrade;
            var tyres = Game.Player.Truck.TyresUpgrade;
            // Both costs would get the name Quantity, so the compiler names neither, and they are
            // read as Item2 and Item3 below.
            var old = (Game.Player.Truck.Handling.ForwardSpeed, engine.CostForNextLevel.Quantity, tyres.CostForNextLevel.Quantity,
                Game.SetLibrary.Sets[1].StarRequirement);
            BraskAnalytics.Get.Receive(new Dictionary<string, string>
            {
                ["Vossik.TopSpeed"] = speed,
                ["UpgradeLibrary.Vossik.Engine[1].Cost"] = price,
                ["UpgradeCostScale"] = factor,
                ["SetLibrary.Set2.Stars"] = stars,
            });
            game.Run(0.1);
            int scale = newFactor ?? 1;
            Assert.Equal(
                (newSpeed ?? old.ForwardSpeed, (newPrice ?? old.Item2) * scale, old.Item3 * scale, newStars ?? old.StarRequirement),
                (Game.Player.Truck.Handling.ForwardSpeed, engine.CostForNextLevel.Quantity, tyres.CostForNextLevel.Quantity,
                    Game.SetLibrary.Sets[1].StarRequirement));
            // A refused number of stars must be named in the log, and an accepted one must not.
            Assert.Equal(newStars == null,
                game.Log.Exists(line => line.StartsWith("Error", StringComparison.Ordinal) && line.Contains("SetLibrary.Set2.Stars")));
        }
        finally { CultureInfo.CurrentCulture = before; }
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
        // An empty text stands for a message that doesn't mention the store, which leaves the
        // present allowed.
        BraskAnalytics.Get.Receive(isEnabled == "" ? [] : new Dictionary<string, string> { ["StoreEnabled"] = isEnabled });
        Assert.Equal(given > 0, Game.CheckBonus());
        game.Run(0.5);
        if (given > 0) game.Click(game.World.FindObject("Confirm")!);
        Assert.Equal(premium + given, Currency.GetBalance(Currency.k_premium));
        // The player is made poor again, so that a second present can only be refused because the
        // first was given.
        Game.Currency.SetBalance(Currency.k_premium, 0);
        BraskAnalytics.Get.Receive(new Dictionary<string, string>());
        Assert.True(given == 0 || !Game.CheckBonus());
    }

    private static HeadlessGame Open(WorldSetup setup, Func<GameData, GameData> change) => HeadlessGame.Open(setup: setup, prepare: world =>
    {
        var data = change(GameData.Empty);
        world.Resources.Add("game", data);
    });

    /// <summary>
    /// Stands still at noon on the first of December, so the year alone decides whether the first
    /// weeks are over.
    /// </summary>
    private sealed class Clock(int year) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(year, 12, 1, 12, 0, 0, TimeSpan.Zero);
    }
}
