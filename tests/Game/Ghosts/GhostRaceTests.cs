/*
 * Runs whole races and compares where vehicles were at the same time of the race. Race holds the
 * gas key until the player arrives and notes the place of whichever vehicle it is given, so the
 * same drive can be watched through the player's truck or the ghost's. The first test closes the
 * game between the two races, and only the shared folder carries the ghost over. The others apply
 * a recording to the player's own vehicle and feed the level broken data.
 */
using System.Numerics;
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

/// <summary>The player's best race becomes the ghost in the next one, even after the game was closed.</summary>
public sealed class GhostRaceTests
{
    // The distance that a vehicle drives in a hundredth of a second.
    private const float k_tolerance = 0.15f;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_own_best_drives_again_as_it_drove(bool pauses)
    {
        using var folder = new TestFolder();
        List<Moment> drive;
        using (var game = Open(folder))
        {
            var truck = Game.Player.Truck!.TruckController!;
            drive = Race(game, truck, pausesIn: 0);
            // Lets the game go on after the finish before it is closed: the next one knows only
            // what has reached the folder.
            game.Run(2);
        }
        using var next = Open(folder);
        Assert.Equal("PB", Game.Level!.OpponentReplayDesc!.DisplayName);
        // The player drives again with the same keys, but this time the ghost is watched.
        var ghost = Race(next, Game.Level!.OpponentTruckController!, pausesIn: pauses ? 2 : 0);
        float end = drive[^1].Time - 0.2f;      // after the end of the recording, the ghost drives by itself
        // Guards the comparison below, which would prove little on a short or flat drive. The hill
        // is only 2.5 high, so a height above 3 means that the truck was in the air.
        Assert.True(end > 4 && drive.Exists(moment => moment.Place.Y > 3), "It drove over the jump.");
        // The frames of both races needn't fall on the same times, so each place is compared with
        // the one recorded nearest in time.
        foreach (var (time, place) in ghost.FindAll(moment => moment.Time < end))
            Assert.InRange(Vector2.Distance(place, drive.MinBy(moment => MathF.Abs(moment.Time - time)).Place), 0, k_tolerance);
    }

    [Fact]
    public void The_players_own_vehicle_shows_a_run_and_is_the_players_again()
    {
        using var game = Races.Open();
        var level = Game.Level!;
        var truck = Game.Player.Truck!.TruckController!;
        var drive = Race(game, truck, pausesIn: 0);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { HasTransitionedIn: true });
        // Has to be fetched before the reset, which empties the recorder.
        byte[] ghost = level.PlayerRaceRecorder.Data;
        level.Reset();
        level.ApplyReplayToPlayer(ghost);
        level.StartRace();
        game.Run(3);
        // The drive has one moment per frame, and three seconds are about 90 frames, so the truck
        // must be where it was then.
        Assert.InRange(truck.PlayerPosition, drive[88].Place.X, drive[91].Place.X);
        // No key is held here, so the gas comes from the recording. The recorder must still hold
        // that recording and not a new one.
        Assert.True(truck.RightInput && level.PlayerRaceRecorder.Data.AsSpan().SequenceEqual(ghost));

        level.RemovePlayerReplay();
        level.Reset();
        Assert.False(level.PlayerRaceRecorder.HasData);
        level.StartRace();
        game.Run(1);
        Assert.InRange(truck.PlayerPosition, -6, -4);       // without gas, it stays at the start
        // The body is moved by physics again and no longer by a recording.
        Assert.Equal(BodyMotion.Dynamic, truck.RigidBodyNear.Motion);
    }

    [Fact]
    public void Bytes_that_are_no_ghost_bring_nobody_along_and_a_place_that_is_no_number_pays_nothing()
    {
        using var game = Races.Open();
        var level = Game.Level!;
        var truck = Game.Player.Truck!.TruckController!;
        // The ghost data is only the first four bytes of a recording, with nothing behind them.
        Game.ReplayManager.GetTrackReplaysForTrack("Forest1").SetReplayDescription(
            ReplayManager.ReplayType.Social, new ReplayDescription(50, 9, "Mallory", ReplayManager.ReplayType.Social, 0, [7, 0, 0, 0]));
        // The opponent is chosen during the reset, so the bad replay must be in place before it.
        level.Reset();
        Assert.Equal((null, null), (level.OpponentReplayDesc, level.OpponentTruck));
        level.StartRace();
        int premium = Currency.GetBalance(Currency.k_premium);
        // Comparisons with NaN are false, so a reward that is worked out from the distance needs
        // to cope with it.
        truck.RigidBodyNear.Place(new Vector2(float.NaN, 1), 0);
        game.World.Frame();
        Assert.Equal(premium, Currency.GetBalance(Currency.k_premium));
    }

    /// <summary>Drives with the same keys each time.</summary>
    /// <returns>The positions of the given vehicle, with the time of the race.</returns>
    private static List<Moment> Race(HeadlessGame game, TruckController seen, float pausesIn)
    {
        var moments = new List<Moment>();
        var level = Game.Level!;
        game.Hold(Key.Right);
        while (!level.PlayerHasFinished)
        {
            game.World.Frame();
            // Frames before the start are left out, so index 0 is the first frame of the race
            // itself.
            if (level.HasRaceStarted) moments.Add(new Moment(level.m_raceTime, seen.RigidBodyNear.Position));
            // Ends the test if the truck gets stuck on the way.
            Assert.True(moments.Count < 1000, "It never arrives.");
            // Pause sets the variable to 0 through the reference, so it happens once per race; 0
            // from the start means no pause.
            if (pausesIn > 0 && level.RaceTime > pausesIn) Pause(game, ref pausesIn);
        }
        game.Release(Key.Right);
        return moments;
    }

    private static void Pause(HeadlessGame game, ref float pausesIn)
    {
        pausesIn = 0;
        game.Release(Key.Right);
        game.Tap(Key.P);
        // These frames aren't noted. The race time has to stand still meanwhile, or the ghost
        // would be far off afterwards.
        game.Run(1);
        game.Tap(Key.P);
        game.Hold(Key.Right);
    }

    /// <summary>
    /// Both games get this same track, without which the recorded places would mean nothing in the
    /// second one.
    /// </summary>
    private static HeadlessGame Open(TestFolder folder) => Races.Open(
        setup: new WorldSetup { DataFolder = folder.Path },
        prepare: world => world.Resources.Add("tracks/Forest1", new LevelData("")
        {
            Environment = EnvironmentType.Forest,
            Sections =
            [
                new(LevelSectionType.Hill) { Curve = [new(0, 0), new(30, 2.5f, 0.15f), new(31, 0.5f), new(60, 0)] }, new(LevelSectionType.Checkpoint),
            ],
        }));

    private readonly record struct Moment(float Time, Vector2 Place);
}
