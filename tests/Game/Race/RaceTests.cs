/*
 * Checks the course of a race on a small artificial track: start, pay, finish, restart, and the
 * handling of coins along the way. Open puts a track in the place of Forest1, lets the player in
 * and waits until the level stands. Tests vary the shared track with copies made by "with", so
 * none of them alters it for another. Some drive with the gas held, while others set the vehicle
 * down where they need it.
 */
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class RaceTests
{
    private static readonly LevelData s_track = new("")
    {
        Environment = EnvironmentType.Forest, Noise = new(),
        Sections =
        [
            new(LevelSectionType.Hill)
            {
                // The three coins lie at 10, 20 and 30, so all have been passed well before the
                // finish at 60.
                Curve = [new(0, 0), new(60, 0)],
                Coins = [new(10, 30, 3, 1, 0, 2)], Fuel = [new(40, 1)],
            },
            new(LevelSectionType.Checkpoint),
        ],
    };

    [Fact]
    public void A_race_pays_is_won_and_begins_again_beside_the_best_run()
    {
        using var game = Open(s_track);
        var level = Game.Level!;
        var truck = Game.Player.Truck!.TruckController!;
        var stage = level.StageInfo!;
        // The race waits for the player: the clock stands at zero until the gas is held.
        Assert.Equal((0, false), (level.RaceTime, level.HasRaceStarted));

        game.Hold(Key.Right);
        game.Run(3);
        Assert.True(level.HasRaceStarted && truck.FuelLevel < 1);
        while (truck.PlayerPosition < 58) game.World.Frame();
        Assert.Equal((3 * Game.CoinValues[1], 3 * Game.CoinValues[1]), (Currency.GetBalance("VossikCoins"), level.NormalCurrencyCollected));
        while (!level.PlayerHasFinished) game.World.Frame();
        // The time is kept right after the finish, because the broken antenna below must change
        // neither it nor the victory.
        float time = level.RaceTime;
        game.Run(0.5);
        Assert.IsType<UIEndOfRunScreen>(Game.ScreenManager.TopScreen);
        truck.ForceAntennaBreak(1);
        game.Run(2);
        Assert.Equal((true, time, time, 60), (level.PlayerHasFinished, level.RaceTime, stage.BestTime, stage.BestDistance));

        // The gas has to be released first, or the new run would start at once and the vehicle
        // would have left its starting place.
        game.Release(Key.Right);
        game.Click(game.World.FindObject("Again")!);
        game.Run(1);
        // The cast cuts off decimals, so any place above -6 and up to -5 will do.
        Assert.Equal((false, -5, 0), (level.HasRaceStarted, (int)truck.PlayerPosition, level.NormalCurrencyCollected));
        Assert.Equal("PB", level.OpponentReplayDesc!.DisplayName);
        game.Hold(Key.Right);
        while (truck.PlayerPosition < 58) game.World.Frame();
        // The best run was driven with the same key held all the way, so its ghost must keep level
        // with the player.
        Assert.InRange(level.OpponentPosition - truck.PlayerPosition, -1, 1);
        // The balance grows over both runs, three coins each, while the level's own count began
        // again at zero.
        Assert.Equal(6 * Game.CoinValues[1], Currency.GetBalance("VossikCoins"));
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal) || line.StartsWith("Error", StringComparison.Ordinal));
    }

    /// <summary>Otherwise, the best time on this machine would differ from the one at the service.</summary>
    [Fact]
    public void A_time_is_the_same_after_it_has_been_saved()
    {
        using var folder = new TestFolder();
        using var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path });
        var level = game.World.Create("Level").Add<Level>();
        var times = new Prefs("times", false);
        for (int i = 0; i < 12_000; i++)
        {
            // These times, 0.005, 0.015 and so on up to 119.995, lie halfway between two
            // hundredths, where the slightest inaccuracy tips the rounding.
            level.m_raceTime = (i + 0.5f) / 100;
            times.SetFloat($"{i}", level.RaceTime);
        }
        times.Save(force: true);
        // A second Prefs of the same name has to take its values from what was saved. They are
        // compared exactly, without tolerance.
        var read = new Prefs("times", false);
        Assert.Equal(12_000, read.Count);
        Assert.DoesNotContain(times, time => read.GetFloat(time.Key, 0) != (float)time.Value);
    }

    [Fact]
    public void A_push_at_the_start_ends_with_the_run_that_it_belongs_to()
    {
        using var game = Open(s_track with { Start = new() { Launcher = true, Force = 40 } });
        var level = Game.Level!;
        var truck = Game.Player.Truck!.TruckController!;
        level.StartRace();
        game.World.Frame();
        Assert.True(truck.RigidBodyNear.Velocity.X > 0.5f);
        // The reset comes one frame after the start, while the push is still under way.
        level.Reset();
        // Both bodies are made free to move, since a body that is held would hide a push that
        // still goes on.
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
        game.Run(0.5);
        Assert.InRange(truck.RigidBodyNear.Velocity.X, -0.1f, 0.1f);

        level.StartRace();
        game.Run(0.3);
        // By now the push must be over: in the next frame the vehicle may roll on or slow down a
        // little, but not leap ahead again.
        float thrown = truck.RigidBodyNear.Velocity.X;
        game.World.Frame();
        Assert.InRange(truck.RigidBodyNear.Velocity.X, thrown * 0.8f, thrown + 0.5f);
    }

    [Fact]
    public void A_track_without_its_finish_is_reported_once_and_driven_on()
    {
        using var game = Open(s_track with { Sections = [s_track.Sections[0]] });
        // This is far behind the end of the track at 60. The level meets the missing finish in
        // each frame of the next second, yet may log it only once.
        Game.Player.Truck!.TruckController!.ResetPosition(200, 2, isReplay: false);
        game.Run(1);
        Assert.False(Game.Level!.PlayerHasFinished);
        Assert.Single(game.Log, line => line.StartsWith("Error: Forest1 ends at checkpoint 1", StringComparison.Ordinal));
    }

    // The track has thirty coins, but only twenty objects for them. Those behind the player are moved ahead.
    [Fact]
    public void Coins_lie_around_the_player_and_stay_away_once_collected()
    {
        // Each hill is 60 long, so its ten coins lie from 5 to 55, 65 to 115 and 125 to 175.
        // Twenty objects are enough for two hills.
        var hill = s_track.Sections[0] with { Coins = [new(5, 55, 10, 1)] };
        using var game = Open(s_track with { Sections = [hill, hill, hill, s_track.Sections[1]] });
        var level = Game.Level!;
        var truck = Game.Player.Truck!.TruckController!;
        Assert.Equal((5, 115), Lying(game));
        truck.ResetPosition(5, 1.1f, isReplay: false);
        game.Run(0.1);
        Assert.Equal(Game.CoinValues[0], Currency.GetBalance("VossikCoins"));
        // This lies between the coins at 115 and 125, so none is collected by accident. The
        // objects of the first hill now serve the third.
        truck.ResetPosition(121.5f, 1.1f, isReplay: false);
        game.Run(1);        // the collected coin is played to its end
        Assert.Equal((65, 175), Lying(game));
        truck.ResetPosition(5, 1.1f, isReplay: false);
        game.Run(0.1);
        Assert.Equal(Game.CoinValues[0], Currency.GetBalance("VossikCoins"));
        level.Reset();
        game.Run(0.1);
        Assert.Equal((5, 115), Lying(game));
    }

    /// <summary>
    /// Objects without a record, or whose coin is collected, don't count. At least one coin must
    /// lie there, as Min and Max throw on an empty sequence.
    /// </summary>
    private static (int First, int Last) Lying(HeadlessGame game)
    {
        var places = game.World.FindAll<CoinObject>().Where(coin => ((CoinObject)coin).Record is { m_collected: false })
            .Select(coin => (int)MathF.Round(coin.Owner.Position.X));
        return (places.Min(), places.Max());
    }

    private static HeadlessGame Open(LevelData track)
    {
        var game = HeadlessGame.Open(prepare: world =>
        {
            world.Resources.Add("tracks/Forest1", track);
            // Without stored ghosts, the opponent of a second run can only come from the player's
            // own best.
            world.Resources.Add<StageInfo.Ghost[]>("ghosts/Forest1", []);
            world.Own<DeveloperStart>().Stage = "Forest1";
        });
        game.LetPlayerIn();
        game.Run(1);
        return game;
    }
}
