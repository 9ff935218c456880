using Engine;

namespace BobbleRally.Tests;

/// <summary>The way from the last race of a set into the next set.</summary>
public sealed class NewSetTests
{
    private static SetLibrary.Set NewSet => Game.SetLibrary.Sets[1];

    [Fact]
    public void A_set_that_a_race_has_opened_is_announced_and_its_vehicle_leads_there()
    {
        using var game = Races.Open(world => Races.AddSecondSet(world, stars: 3));
        game.Finish();
        Assert.Equal(("Hills is open!", "ONWARDS"),
            (game.Find<UIEndOfRunScreen>().Card.m_goal.Text.Text, game.World.FindObject("Continue")!.Require<ButtonLook>().Caption!.Text));
        game.Click(game.World.FindObject("Again")!);        // it will still be new
        game.Run(1);
        game.DriveAndDie(metres: 5);
        game.Run(1);
        game.Click(game.World.FindObject("Continue")!);
        TakeVehicle(game);
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal) || line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Fact]
    public void The_coins_of_its_first_race_fly_into_the_purse_of_its_vehicle()
    {
        using var game = Races.Open(world => Races.AddSecondSet(world, stars: 3));
        game.Finish();
        game.Click(game.World.FindObject("Continue")!);
        TakeVehicle(game);
        Game.ScreenManager.SwitchTo(Game.k_hudScreenName);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        game.DriveAndDie(metres: 30);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { State: UIEndOfRunScreen.EndState.Results });
        game.Run(1);
        int coins = Currency.GetBalance("BuggyCoins");
        var bar = UITopBar.Instance!;
        Assert.True(coins > 0);
        Assert.Equal((Kit.Number(coins), Game.Player.Truck!.CoinColours), (bar.Coins.Label.Text, bar.CoinIcon.Colours));
    }

    [Theory]
    [InlineData(typeof(UIWorldOpening))]
    [InlineData(typeof(UICarUnlock))]
    public void Who_closes_the_game_while_a_set_opens_sees_it_at_the_next_start(Type popup)
    {
        using var folder = new TestFolder();
        var setup = new WorldSetup { DataFolder = folder.Path };
        using (var game = Races.Open(world => Races.AddSecondSet(world, stars: 3), setup))
        {
            game.Finish();
            game.Click(game.World.FindObject("Continue")!);
            game.Run(3);
            if (popup == typeof(UICarUnlock)) game.Click(game.Find<UIWorldOpening>().m_enterButton.Owner);
            game.Run(1);
            Assert.IsType(popup, Game.ScreenManager.TopPopup);
        }
        foreach (bool isDue in (ReadOnlySpan<bool>)[true, false])
        {
            using var game = HeadlessGame.Open(setup: setup, prepare: world =>
            {
                Races.AddTrack(world);
                Races.AddSecondSet(world, stars: 3);
            });
            game.LetPlayerIn();
            game.Run(1);
            if (isDue) TakeVehicle(game);
            Assert.False(Game.ScreenManager.IsPopupShowing);
        }
    }

    [Fact]
    public void A_set_that_has_opened_is_seen_right_after_a_vehicle_that_was_missed()
    {
        using var game = Races.Open(world => Races.AddSecondSet(world, stars: 0));
        Game.SetLibrary.GetTruck("Micro")!.Unlock(sendAnalytics: true);
        Game.ScreenManager.SwitchTo(Game.k_homeScreenName);
        game.Run(5);
        game.Click(game.Find<UICarUnlock>().ContinueButton.Owner);
        TakeVehicle(game);
    }

    // The set isn't in use yet, or there are too few stars. In the last case, the service lowers their number while the results are shown.
    [Theory]
    [InlineData(1, 0, false)]
    [InlineData(2, 4, false)]
    [InlineData(2, 4, true)]
    public void Nobody_enters_a_set_before_its_vehicle_has_arrived(int activeSets, int stars, bool isLowered)
    {
        using var game = Races.Open(world => Races.AddSecondSet(world, stars, activeSets));
        game.Finish();
        if (isLowered) BraskAnalytics.Get.Receive(new Dictionary<string, string> { ["SetLibrary.Set2.Stars"] = "0" });
        Assert.False(NewSet.Stages[0].IsOpen);
        Game.ScreenManager.SwitchTo(Game.k_homeScreenName);
        game.Run(1);
        if (isLowered) TakeVehicle(game);
        // Where no other set is in use, the player has seen the whole game.
        else Assert.Equal(("Forest1", "Vossik", activeSets == 1 ? nameof(UIFinale) : ""),
            (Game.Level!.StageInfo!.Name, Game.Player.Truck!.Name, Game.ScreenManager.TopPopupName));
    }

    [Fact]
    public void A_vehicle_that_is_locked_is_never_loaded()
    {
        using var game = Races.Open(world => Races.AddSecondSet(world, stars: 3));
        Game.SetLibrary.Sets[0].LastLoadedTruckIndex = 1;
        Game.Player.LastLoadedTruck = "Buggy";
        Game.Player.LoadLastLoadedTruck();
        Assert.Equal("Vossik", Game.Player.Truck!.Name);
        Game.LoadStage(NewSet.Stages[0], saveAsLastLoadedStage: false);     // as developers can do
        game.Run(1);
        Assert.Equal(("Forest2", "Vossik"), (Game.Level!.StageInfo!.Name, Game.Player.Truck!.Name));
    }

    private static void TakeVehicle(HeadlessGame game)
    {
        game.Run(3);
        game.Click(game.Find<UIWorldOpening>().m_enterButton.Owner);
        game.Run(3);
        game.Click(game.Find<UICarUnlock>().ContinueButton.Owner);
        game.Run(2);
        if (Game.ScreenManager.TopScreen is UIMapScreen) game.Tap(Key.Escape);
        game.Run(1);
        Assert.IsType<UIHomeScreen>(Game.ScreenManager.TopScreen);
        Assert.Equal(("Forest2", "Buggy"), (Game.Level!.StageInfo!.Name, Game.Player.Truck!.Name));
        Assert.True(Game.Player.Truck.IsUnlocked && Game.Level!.StageInfo.IsUnlocked);
    }
}
