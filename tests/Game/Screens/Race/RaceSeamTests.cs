using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

/// <summary>Events that happen at the same time, or a moment earlier or later than usual.</summary>
public sealed class RaceSeamTests
{
    private const float k_line = 60;

    // The mascot breaks off before the line, exactly on it, or behind it.
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    [InlineData(1, 1)]
    [InlineData(1, 4)]
    [InlineData(2, 1)]
    public void Who_is_lost_at_the_line_has_finished_or_not_but_only_once(int wait, int steps)
    {
        using var game = Races.Open();
        var truck = Game.Player.Truck!.TruckController!;
        for (int i = 0; i < wait; i++) game.World.Frame();
        game.Hold(Key.Right);
        game.RunUntil(() => truck.PlayerPosition > k_line - 1);
        truck.ForceAntennaBreak(steps);
        var way = game.World.Create("Way", thing => thing.Add<Way>()).Require<Way>();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { HasTransitionedIn: true });
        game.Run(2);
        bool hasFinished = way.Furthest > k_line;
        var stage = Game.Level!.StageInfo!;
        Assert.Equal((hasFinished, hasFinished, 1), (Game.Level!.PlayerHasFinished, stage.IsCompleted, Game.Player.StuntTracker.CurrentChestRaceNum));
        Assert.Equal(hasFinished ? "YOU MADE IT!" : "YOUR MASCOT FELL OFF!", game.World.FindObject("Headline")!.Require<Label>().Text);
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal) || line.StartsWith("Error", StringComparison.Ordinal));
    }

    // A launched vehicle can be faster than with any upgrade.
    [Theory]
    [InlineData(14)]
    [InlineData(70)]
    public void The_ghost_of_a_finish_reaches_the_finish(float speed)
    {
        using var game = Races.Open();
        var truck = Game.Player.Truck!.TruckController!;
        game.Hold(Key.Right);
        game.Run(1);
        foreach (var body in truck.AllRigidbodies) body.Velocity = new Vector2(speed, 0);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { HasTransitionedIn: true });
        game.Release(Key.Right);
        var ghost = RaceRecorder.ExtractData(Game.ReplayManager.GetBestLocalReplay("Forest1")!.GhostData)!;
        Assert.True(ghost.m_samples[^1].NearPos.X > k_line);
        Assert.Equal(ghost.m_time, ghost.m_samples[^1].Time, 0.1f);
    }

    [Fact]
    public void Who_gives_up_short_of_the_line_has_not_finished_though_the_vehicle_rolls_across()
    {
        using var game = Races.Open();
        var truck = Game.Player.Truck!.TruckController!;
        game.Tap(Key.Left);
        game.RunUntil(() => truck.FuelLevel <= 0);
        truck.ResetPosition(k_line - 1.5f, truck.m_spawnHeight, isReplay: false);
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
        foreach (var body in truck.AllRigidbodies) body.Velocity = new Vector2(8, 0);
        game.World.Frame();
        ((UIHudScreen)Game.ScreenManager.TopScreen!).OnOutOfFuelContinue();
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { HasTransitionedIn: true });
        game.Run(1);
        Assert.True(truck.PlayerPosition > k_line && !Game.Level!.PlayerHasFinished && !Game.Level!.StageInfo!.IsCompleted);
    }

    [Fact]
    public void Who_still_brakes_when_the_race_begins_anew_starts_it_only_with_the_next_press()
    {
        using var game = Races.Open();
        var level = Game.Level!;
        game.Tap(Key.Right);
        game.Hold(Key.Left);
        game.Run(1.5);
        Assert.True(level.HasRaceStarted);
        level.Reset();
        game.Run(1.5);
        Assert.False(level.HasRaceStarted);
        game.Release(Key.Left);
        game.Run(0.2);
        game.Hold(Key.Left);
        game.Run(0.2);
        Assert.True(level.HasRaceStarted);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(5)]
    public void A_race_that_begins_again_at_once_leaves_nothing_behind(int frames)
    {
        using var game = Races.Open();
        var level = Game.Level!;
        var truck = Game.Player.Truck!.TruckController!;
        game.Hold(Key.Right);
        for (int i = 0; i < frames; i++) game.World.Frame();
        game.Release(Key.Right);
        level.Reset();
        game.Run(0.5);
        Assert.Equal((false, 0, -5, false), (level.HasRaceStarted, level.RaceTime, (int)MathF.Round(truck.PlayerPosition), truck.RightInput));
        game.Hold(Key.Left);
        game.Run(0.5);
        var run = RaceRecorder.ExtractData(level.PlayerRaceRecorder.Data)!;
        Assert.Equal((0, -5), (run.m_samples[0].Time, (int)MathF.Round(run.m_samples[0].NearPos.X)));
        Assert.Equal([RaceRecorder.Event.Type.LeftInputChanged], run.m_events.Select(change => change.Kind));
    }

    // Each race pays only for one checkpoint, even if there are more.
    [Fact]
    public void A_checkpoint_pays_once_and_says_so()
    {
        using var game = Races.Open(world => world.Resources.Add("stages/Forest1", new StageData("Forest1", 60, [new(10, 50), new(20, 75)])));
        int gems = Currency.GetBalance(Currency.k_premium);
        foreach (int reward in (int[])[50, 75, 0])
        {
            game.Hold(Key.Right);
            game.RunUntil(() => Game.Player.Truck!.TruckController!.PlayerPosition > 25);
            Assert.Equal(gems += reward, Currency.GetBalance(Currency.k_premium));
            var message = game.World.FindObject("Message");
            Assert.Equal(reward > 0, message is { IsActive: true });
            if (reward > 0) Assert.Contains($"{reward} gems", message!.FindBelow<Label>()!.Text, StringComparison.Ordinal);
            game.Release(Key.Right);
            Game.Level!.Reset();
            game.Run(2.1);
        }
    }

    [Fact]
    public void What_was_won_before_a_race_is_saved_before_it_begins()
    {
        using var folder = new TestFolder();
        using var game = Races.Open(setup: new WorldSetup { DataFolder = folder.Path });
        game.Run(1.1);
        BraskPlayerPrefs.SetInt("First", 1);
        game.World.Frame();                 // saves; the next save is a second later
        BraskPlayerPrefs.SetInt("Second", 1);
        game.Hold(Key.Right);
        game.Run(0.2);
        Assert.True(Game.Level!.HasRaceStarted);
        Assert.Contains("Second=", File.ReadAllText(folder.FileOf("user.dat")), StringComparison.Ordinal);
    }

    /// <summary>Notes how far the vehicle has come, before the level sees it.</summary>
    [Order(-200)]
    private sealed class Way : Component
    {
        public float Furthest { get; private set; }

        protected override void OnPhysicsStep(float seconds)
        {
            if (Game.Player.Truck!.TruckController is { IsDead: false } truck) Furthest = truck.PlayerPosition;
        }
    }
}
