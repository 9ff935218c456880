/*
 * Tests RaceRecorder on both sides: recording a vehicle, and driving one from the recorded bytes.
 * Drive steers the truck by a fixed plan and notes its state per physics step; AddGhost then lets
 * a recorder move the truck itself, and the first test compares the two across a restart of the
 * game. The other tests build or damage the bytes directly. In these, the version is at offset 0,
 * the number of samples at 28, and the samples of five floats each follow from 32.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class GhostTests
{
    // In a tenth of a second, a vehicle drives further than a unit.
    private const float k_tolerance = 0.1f;

    [Fact]
    public void A_saved_ghost_drives_as_the_player_drove()
    {
        using var folder = new TestFolder();
        Dictionary<long, Moment> drive;
        using (var game = Open(folder))
        {
            var recorder = AddRecorder(game, Game.Player.Truck!);
            drive = Drive(game, Game.Player.Truck!.TruckController!);
            Game.ReplayManager.UpdateLocalReplay(Game.SetLibrary.Stages[0], isNewRecord: true, 100, 12, recorder.Data);
        }
        using var next = Open(folder);
        var ghost = AddGhost(next, Game.ReplayManager.GetBestLocalReplay("Forest1")!.GhostData);
        var truck = Game.Player.Truck!.TruckController!;
        // Steps are counted from here, as they were in Drive, so that both runs share a clock that
        // stops when the time does.
        long start = next.World.Physics.Steps;
        for (int frame = 0; !ghost.HasCompletedReplay; frame++)
        {
            // Time stands still for frames 51 to 69. The step count then stays the same, so the
            // ghost is compared with the same moment again and must not have moved.
            next.World.Time.Scale = frame is > 50 and < 70 ? 0 : 1;
            next.World.Frame();
            // A frame may end on a step that Drive never noted, which leaves nothing to compare
            // with.
            if (!drive.TryGetValue(next.World.Physics.Steps - start, out var moment)) continue;
            Assert.InRange(Vector2.Distance(moment.Place, truck.RigidBodyNear.Position), 0, k_tolerance);
            Assert.Equal((moment.IsGas, moment.IsBrake), (truck.RightInput, truck.LeftInput));
        }
        float end = truck.PlayerPosition;
        // With no samples left, physics takes over: the truck must get more than one unit further
        // in half a second.
        next.Run(0.5);
        Assert.True(ghost.IsFinished && truck.PlayerPosition > end + 1, "It rolls on from its last sample.");
    }

    [Fact]
    public void Bytes_that_are_no_whole_ghost_change_nothing()
    {
        using var game = HeadlessGame.Open();
        var recorder = AddRecorder(game, Game.Player.Truck!);
        game.Run(1);
        byte[] whole = recorder.Serialize();
        Assert.Equal(whole.Length, recorder.Data.Length);
        // Every shorter length is tried, from no bytes at all to one byte too few.
        for (int length = 0; length < whole.Length; length++) Assert.Null(RaceRecorder.ExtractData(whole[..length]));
        // In turn: two unknown versions, a negative and a huge number of samples, and a first
        // sample whose time isn't a number.
        foreach (var (offset, number) in new[] { (0, 5), (0, 8), (28, -1), (28, int.MaxValue), (32, BitConverter.SingleToInt32Bits(float.NaN)) })
        {
            byte[] damaged = [.. whole];
            BitConverter.TryWriteBytes(damaged.AsSpan(offset), number);
            recorder.Data = damaged;
            // Refused data leaves the recorder with the recording it had before.
            Assert.Equal(whole, recorder.Serialize());
        }
        // Version 6 lacks the eight bytes from 12 to 19, among them the track's version, and must
        // still be read.
        byte[] old = [6, 0, 0, 0, .. whole[4..12], .. whole[20..]];
        Assert.Equal(recorder.TruckModel, RaceRecorder.ExtractData(old)!.m_truckModel);
    }

    // Impossible positions and times in a recording. Each of them once broke the physics of the race, even for the player's vehicle.
    [Theory]
    [InlineData(true, 0, 1, 1, 0.02f, 1.9f, 1)]               // the last sample may follow after a single step
    [InlineData(false, 0, 1, 1, 1e-30f, 1, 1)]
    [InlineData(false, 0, 1, 1, 0, 1, 1)]
    [InlineData(false, 0, 1, 1, -0.1f, 1, 1)]
    [InlineData(false, 0, 1, 1, 0.1f, 900, 1)]
    [InlineData(false, 0, 1, 500, 0.1f, 1, 500)]
    [InlineData(false, 900000, 1, 1, 0.1f, 900001, 1)]
    [InlineData(false, 0, 900000, 900000, 0.1f, 1, 900000)]
    public void A_ghost_drives_as_a_vehicle_can_or_is_none(bool isGhost, float firstX, float near, float far, float time, float x, float height)
    {
        using var game = HeadlessGame.Open();
        // Two samples of time, x, the heights of both bodies, and a last number. The accepted case
        // covers 1.9 units in 0.02 seconds, or 95 a second; 900 units in 0.1 seconds would be 9000
        // a second and is refused.
        float[] samples = [0, firstX, near, far, 0, time, x, height, far, 0];
        // The head of a blank recording, then 2 as the number of samples, the 40 bytes of the
        // samples and four closing bytes: 76 in all.
        byte[] bytes = [.. RaceRecorder.CreateBlankRace("Micro")[..28], 2, 0, 0, 0, .. samples.SelectMany(BitConverter.GetBytes), 0, 0, 0, 0];
        Assert.Equal(isGhost, RaceRecorder.ExtractData(bytes) != null);
    }

    [Fact]
    public void Whoever_stands_still_for_ten_minutes_is_told_once()
    {
        using var game = HeadlessGame.Open();
        var recorder = AddRecorder(game, Game.Player.Truck!);
        // At ten samples a second, ten minutes make 6000. The vehicle doesn't move, so each sample
        // is forced, and those that no longer fit must not each write a line.
        for (int i = 0; i < 6010; i++) recorder.AddSample(force: true);
        Assert.Single(game.Log, line => line.Contains("BUFFER FULL", StringComparison.Ordinal));
    }

    [Fact]
    public void A_vehicle_that_never_moved_has_a_ghost_of_36_bytes()
    {
        using var game = HeadlessGame.Open();
        byte[] blank = RaceRecorder.CreateBlankRace("Buggy");
        // Twelve bytes of head and 24 zeros. The number of samples is among the zeros.
        Assert.Equal([7, 0, 0, 0, 0, 0, 0, 0, 3, 0, 0, 0, .. new byte[24]], blank);
        var ghost = AddGhost(game, blank);
        game.Run(1.5);
        Assert.True(ghost.IsFinished && Game.Player.Truck!.TruckController!.IsDead);
    }

    private static HeadlessGame Open(TestFolder folder)
    {
        var game = HeadlessGame.Open(
            setup: new WorldSetup { DataFolder = folder.Path },
            prepare: world => world.Resources.Add("stages/Forest1", new StageData("Forest1", 60, []) { UnlockByDefault = true }));
        // One point per unit from -20 to 379. It is flat up to 5, where the sine starts at 0 and
        // so leaves no step; the first top, almost 2 high, is near 15.
        game.World.Create("Hills", hills => hills.Add<EdgeCollider>().SetPoints(
            [.. Enumerable.Range(-20, 400).Select(x => new Vector2(x, x < 5 ? 0 : 2 * MathF.Sin((x - 5) * 0.15f)))]));
        return game;
    }

    private static RaceRecorder AddRecorder(HeadlessGame game, Truck truck) => game.World.Create("Recorder", thing =>
    {
        var recorder = thing.Add<RaceRecorder>();
        recorder.Target = truck;
    }).Require<RaceRecorder>();

    private static RaceRecorder AddGhost(HeadlessGame game, byte[] data)
    {
        var ghost = AddRecorder(game, Game.Player.Truck!);
        ghost.Replay = true;
        ghost.SelfApply = true;
        ghost.Data = data;
        // The recorder is given its mode and its data first, and only then starts from the
        // beginning.
        ghost.Restart();
        return ghost;
    }

    /// <summary>Brakes first, and then drives.</summary>
    /// <returns>The vehicle's state after each frame, by physics step.</returns>
    private static Dictionary<long, Moment> Drive(HeadlessGame game, TruckController truck)
    {
        // Both bodies are handed to physics, or the inputs below would move nothing.
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
        long start = game.World.Physics.Steps;
        var drive = new Dictionary<long, Moment>();
        for (int frame = 0; frame < 360; frame++)
        {
            // Brakes in frames 0 to 4 and 201 to 219, gives gas in 5 to 200 and from 230 on, and
            // rolls freely in between, so the recording has changes of both inputs.
            truck.LeftInput = frame is < 5 or (> 200 and < 220);
            truck.RightInput = frame is >= 5 and not (> 200 and < 230);
            game.World.Frame();
            // If a frame brings no new step, it replaces the entry of the frame before.
            drive[game.World.Physics.Steps - start] = new Moment(truck.RigidBodyNear.Position, truck.RightInput, truck.LeftInput);
        }
        return drive;
    }

    private readonly record struct Moment(Vector2 Place, bool IsGas, bool IsBrake);
}
