using Engine;

namespace BobbleRally.Tests;

public sealed class RaceEndTests
{
    // Each case uses another device, from the start of the race to the next one.
    [Theory]
    [InlineData("finish", "YOU MADE IT!", Key.Right, Key.Q)]
    [InlineData("mascot", "YOUR MASCOT FELL OFF!", Key.PadA, Key.PadA)]
    [InlineData("ravine", "IT'S A LONG WAY DOWN", Key.D, Key.Enter)]
    [InlineData("fuel", "OUT OF FUEL", Key.Right, Key.Enter)]
    [InlineData("mascot", "YOUR MASCOT FELL OFF!", Key.MouseLeft, Key.MouseLeft)]
    public void However_a_race_ends_it_says_so_and_the_next_is_a_press_away(string end, string words, Key gas, Key again)
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        if (gas == Key.MouseLeft) PointAt(game, "Gas");
        var truck = Game.Player.Truck!.TruckController!;
        if (end != "fuel") game.Hold(gas);
        game.Run(end is "finish" or "fuel" ? 0.1 : 1.5);
        Assert.Equal(end != "fuel", Game.Level!.HasRaceStarted && truck.RightInput);
        if (end == "mascot") truck.ForceAntennaBreak(0);
        if (end == "ravine") game.AddTrigger(Tags.k_ravineDeathTrigger, truck.RigidBodyNear.Position);
        if (end == "fuel") RunOutOfFuel(game);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { HasTransitionedIn: true });
        game.Release(gas);
        Assert.Equal(words, game.World.FindObject("Headline")!.Require<Label>().Text);
        Assert.False(Game.Level!.PlayerRaceRecorder.IsEnabled);

        game.Run(0.5);
        if (again == Key.MouseLeft) PointAt(game, "Again");
        game.Tap(again);
        game.Release(again);
        game.Hold(Key.D);
        game.Run(0.7);      // after less than a second, it drives again
        Assert.IsType<UIHudScreen>(Game.ScreenManager.TopScreen);
        Assert.True(Game.Level!.HasRaceStarted && truck.RigidBodyNear.Velocity.X > 0.3f);
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal) || line.StartsWith("Error", StringComparison.Ordinal));
    }

    [Fact]
    public void A_can_of_fuel_at_the_last_moment_takes_the_player_back_into_the_race()
    {
        using var game = Races.Open();
        var truck = Game.Player.Truck!.TruckController!;
        Drain(game);
        var message = game.World.FindObject("OutOfFuel")!;
        var pause = game.World.FindObject("Pause")!.Require<Button>();
        Assert.False(pause.IsInteractable || game.World.FindObject("Pedals")?.IsActive == true);
        game.Tap(Key.P);
        game.Tap(Key.Escape);
        Assert.False(Game.ScreenManager.IsPopupShowing);
        truck.RefillFuel();
        game.Run(0.2);
        Assert.True(!message.IsActive && pause.IsInteractable);
        game.Hold(Key.Right);
        game.Run(1);
        Assert.True(truck.RightInput);
    }

    [Fact]
    public void Who_stands_at_the_start_with_an_empty_tank_reads_without_a_press_where_to_go()
    {
        using var game = Races.Open();
        Drain(game);
        game.Run(1);
        Assert.IsType<UIHudScreen>(Game.ScreenManager.TopScreen);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { HasTransitionedIn: true });
        Assert.Equal(("OUT OF FUEL", "The finish is the other way!"),
            (game.World.FindObject("Headline")!.Require<Label>().Text, ((UIEndOfRunScreen)Game.ScreenManager.TopScreen!).m_explanation.Text));
    }

    [Theory]
    [InlineData("finish")]
    [InlineData("accident")]
    public void A_last_tap_on_the_gas_doesnt_skip_the_results(string end)
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        game.Hold(Key.PadA);
        game.Run(1);
        if (end == "accident") Game.Player.Truck!.TruckController!.ForceAntennaBreak(0);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { HasTransitionedIn: true });
        game.Release(Key.PadA);
        game.Tap(Key.PadA);
        game.Run(1);
        Assert.IsType<UIEndOfRunScreen>(Game.ScreenManager.TopScreen);
        game.Tap(Key.PadA);
        game.Run(1);
        Assert.IsNotType<UIEndOfRunScreen>(Game.ScreenManager.TopScreen);
    }

    [Fact]
    public void What_a_vehicle_rolls_over_behind_the_results_is_not_counted()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        game.Hold(Key.Right);
        game.RunUntil(() => Game.Player.Truck!.TruckController!.PlayerPosition > 7);
        Game.Level!.ShowResults(CauseOfDeath.NoFuel);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen);
        int coins = Game.Level!.NormalCurrencyCollected;
        game.RunUntil(() => Game.Player.Truck!.TruckController!.PlayerPosition > 16);
        Assert.Equal((coins, coins), (Game.Level!.NormalCurrencyCollected, Currency.GetBalance(Game.Player.Truck!.CurrencyName)));
    }

    [Fact]
    public void The_first_finish_is_reported_once_and_opens_the_next_stage()
    {
        using var game = Races.Open();
        Races.SkipTutorials();
        for (int run = 0; run < 2; run++)
        {
            game.Hold(Key.Right);
            game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { State: UIEndOfRunScreen.EndState.Results });
            game.Release(Key.Right);
            Assert.Equal(1, BraskPlayerPrefs.GetInt("LevelsComplete", 0));
            if (run == 0) game.Click(game.World.FindObject("Again")!);
            game.Run(0.5);
        }
        game.Click(game.World.FindObject("Continue")!);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIMapScreen { HasTransitionedIn: true });
        game.RunUntil(() => Game.SelectedStage is { Name: "Forest2", IsUnlocked: true });
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]      // the fuel is used up, but the vehicle still rolls
    public void A_run_counts_though_the_window_is_closed_before_the_results_come(bool isOutOfFuel)
    {
        using var folder = new TestFolder();
        int distance, coins;
        using (var game = Races.Open(setup: new WorldSetup { DataFolder = folder.Path, LoadsInBackground = true }))
        {
            var truck = Game.Player.Truck!.TruckController!;
            game.Hold(Key.Right);
            game.RunUntil(() => truck.PlayerPosition > 25);
            game.Release(Key.Right);
            if (isOutOfFuel)
            {
                truck.m_maxFuel = 0.01f;
                truck.RefillFuel();
            }
            else truck.ForceAntennaBreak(0);
            game.Run(0.1);
            Assert.IsType<UIHudScreen>(Game.ScreenManager.TopScreen);
            distance = Game.Level!.Result.Distance;
            coins = Game.Level!.NormalCurrencyCollected;
        }
        using var next = Races.Open(setup: new WorldSetup { DataFolder = folder.Path });
        var stage = Game.Level!.StageInfo!;
        Assert.Equal((distance, 1, coins + Game.OvertakeBraskReward(0)),
            (stage.BestDistance, stage.NumStars, Currency.GetBalance(Game.Player.Truck!.CurrencyName)));
        Assert.Equal((distance, 2), (Game.ReplayManager.GetBestLocalReplay(stage.Name)?.DistanceCovered, stage.GetLeaderboard().PlayerIndex));
    }

    private static void RunOutOfFuel(HeadlessGame game)
    {
        Drain(game);
        game.World.SetBackground(true);     // the keys must still work after a pause
        game.World.SetBackground(false);
        game.Run(0.5);
        game.Tap(Key.Escape);
        game.Run(0.5);
        game.Tap(Key.Enter);
        game.Tap(Key.Enter);
    }

    [Fact]
    public void A_race_leaves_no_garbage_behind()
    {
        using var game = Races.Open();
        game.Hold(Key.Right);
        game.Run(5);
        Game.Level!.Reset();        // the first race has already created the texts
        game.Run(4);
        Assert.InRange(Garbage.OfFrames(game.World, 7), 0, 500);
    }

    // Waits until the fuel is used up. The engine burns it even without gas.
    private static void Drain(HeadlessGame game)
    {
        game.Tap(Key.Left);
        game.RunUntil(() => Game.Player.Truck!.TruckController!.FuelLevel <= 0);
        game.Run(0.2);
    }

    private static void PointAt(HeadlessGame game, string element)
    {
        var area = game.World.FindObject(element)!.Require<Box>().AreaInWindow;
        game.World.Input.FeedPointer(area.Min + area.Size / 2);
        game.World.Frame();
    }
}
