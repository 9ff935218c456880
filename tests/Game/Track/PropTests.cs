/*
 * Checks loose things on the track: balls, tyres, bombs, fans and the coins that belong to them.
 * Most levels come from TrackOf, one flat stretch with the given props, on which a vehicle is
 * dropped near a prop or its trigger. The player and the opponent have their own copy of a prop,
 * so some tests pick one of two. Level.Reset starts the next run, in which the same objects are
 * used again.
 */
using Engine;
using static BobbleRally.LevelSection;

namespace BobbleRally.Tests;

public sealed class PropTests
{
    [Fact]
    public void A_loose_thing_waits_for_its_vehicle_and_is_back_in_its_place_for_the_next_run()
    {
        using var game = HeadlessGame.Open();
        // The third prop of the level has a type that does not exist. It must leave a line in the
        // log and no object, without keeping the other two from being built.
        PropPlace waiting = new(Prop.PropType.Ball, 40, Above: 6) { WaitForTrigger = true }, far = new(Prop.PropType.Ball, 190);
        var level = game.AddLevel(new LevelData("")
        {
            Environment = EnvironmentType.Forest,
            Sections = [Tracks.Hill(200) with { Props = [waiting, far, new((Prop.PropType)99, 30)] }],
        });
        var truck = game.AddVehicle(level);
        game.Run(1);
        var props = game.World.FindAll<PropObject>().Cast<PropObject>().ToList();
        // Each prop appears twice, first the player's copy and then the opponent's. With the
        // vehicle still at the start, the pair at 190 is too far away to be active.
        Assert.Equal([40, 40, 190, 190], props.Select(prop => (int)prop.PositionX));
        Assert.Equal([true, true, false, false], props.Select(prop => prop.Owner.IsActive));
        Assert.Contains(game.Log, line => line.EndsWith("No prop found with name Prop99.", StringComparison.Ordinal));

        truck.Drop(32);
        game.Run(0.7);
        // Only the player's vehicle has come near, so only props[0] may fall. The other must be at
        // exactly 6, as nothing has moved it.
        Assert.True(HeightOf(props[0]) < 5 && HeightOf(props[1]) == 6, "The opponent's copy waits for the opponent.");
        level.Reset();
        // There is no frame in between: the reset itself has to put the ball back.
        Assert.Equal(6, HeightOf(props[0]));
    }

    [Fact]
    public void Coins_by_a_loose_thing_stay_in_line_with_it_over_bumps()
    {
        using var game = HeadlessGame.Open();
        // Both rows have five coins at height 3, but only the first is tied to a prop, the first
        // one, counted from 1. It keeps to exactly 3, while the free row follows bumps of up to 2
        // either way and so lies between 1 and 5.
        game.AddLevel(new LevelData("")
        {
            Environment = EnvironmentType.Forest, Noise = new() { Amplitude = 2 },
            Sections = [Tracks.Hill(100) with { Coins = [new(20, 80, 5, 3, Prop: 1), new(20, 80, 5, 3)], Props = [new(Prop.PropType.Ball, 50)] }],
        });
        var coins = game.World.FindAll<CoinObject>().Select(coin => coin.Owner.Position).OrderBy(place => place.X).ToList();
        Assert.Equal(5, coins.Count(place => place.Y == 3));
        Assert.Equal(5, coins.Count(place => place.Y is not 3 and > 1 and < 5));
    }

    [Fact]
    public void What_a_vehicle_drives_ahead_soon_rolls_aside_and_lies_in_its_lane_again_in_the_next_run()
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(TrackOf(300, [new(Prop.PropType.Tyre, 50)]));
        var truck = game.AddVehicle(level);
        game.Run(0.5);
        // The player's lane has negative Z, which singles out the player's tyre from the two.
        var tyre = game.World.FindAll<KnockedAside>().Cast<KnockedAside>().Single(thing => thing.Owner.Position.Z < 0).Owner;
        for (int run = 0; run < 2; run++)
        {
            level.Reset();
            truck.Drop(30);
            truck.RightInput = true;
            game.Run(2);
            // After 2 s the tyre is still pushed along in its lane; after 10 s it must lie at Z =
            // 0, out of the way, with the vehicle more than 20 ahead of it.
            Assert.Equal(-Course.k_lane, tyre.Position.Z, 0.01f);
            game.Run(8);
            Assert.Equal(0, tyre.Position.Z, 0.01f);
            Assert.True(truck.PlayerPosition > tyre.Position.X + 20, $"The tyre is at {tyre.Position.X:F0}, the vehicle at {truck.PlayerPosition:F0}.");
        }
    }

    [Fact]
    public void Bombs_throw_the_vehicle_that_lights_them_and_do_so_again_in_the_next_run()
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(TrackOf(200, [.. Enumerable.Range(0, 5).Select(
            i => new PropPlace(Prop.PropType.ExplosiveShockwave, 30 + 30 * i) { WaitForTrigger = true, Trigger = -5 })]));
        var truck = game.AddVehicle(level);
        for (int run = 0; run < 2; run++)
        {
            for (int x = 30; x <= 150; x += 30)
            {
                // The trigger is 5 before the bomb, so the vehicle lands half a unit inside it.
                // For the bomb at 30 it is dropped at 25.5, has to stay between 25 and 26 for 1.8
                // s while the fuse burns, and must be thrown back below 24 within the next second.
                truck.Drop(x - 4.5f);
                game.Run(1.8);
                Assert.True(MathF.Abs(truck.PlayerPosition - x + 4.5f) < 0.5f, $"The fuse of the bomb at {x} still burns in run {run}.");
                game.Run(1);
                Assert.True(truck.PlayerPosition < x - 6, $"The bomb at {x} threw the vehicle to {truck.PlayerPosition} in run {run}.");
            }
            level.Reset();
        }
    }

    [Fact]
    public void The_camera_hears_of_a_bomb_as_soon_as_its_fuse_burns_and_until_its_smoke_is_gone()
    {
        using var game = HeadlessGame.Open();
        var level = game.AddLevel(TrackOf(100, new PropPlace(Prop.PropType.ExplosiveShockwave, 40) { WaitForTrigger = true, Trigger = -5 }));
        var truck = game.AddVehicle(level);
        truck.Drop(25);
        // The trigger is at 35, so at 25 there is nothing to show yet, and at 36 the fuse has been
        // lit.
        game.Run(0.5);
        Assert.False(level.HasShowBehind(truck.PlayerPosition));
        truck.Drop(36);
        game.Run(0.2);
        Assert.True(level.HasShowBehind(truck.PlayerPosition));
        game.Run(4);
        Assert.False(level.HasShowBehind(truck.PlayerPosition));
    }

    [Fact]
    public void Things_on_the_move_and_a_fan_leave_no_garbage()
    {
        using var game = HeadlessGame.Open();
        Prop.PropType[] kinds = [Prop.PropType.Ball, Prop.PropType.Tyre, Prop.PropType.LogB, Prop.PropType.Boulder, Prop.PropType.Trailer];
        PropPlace[] things = [.. kinds.Select((kind, i) => new PropPlace(kind, 20 + 8 * i) { Above = 6 }),
            new(Prop.PropType.Fan, 70) { WindForce = 3, WindDistance = 60 }];
        var level = game.AddLevel(TrackOf(200, things));
        game.AddVehicle(level).Drop(10);
        // Three seconds let the things, which start 6 above the ground, drop and roll before the
        // garbage of ten frames is measured.
        game.Run(3);
        Assert.InRange(Garbage.OfFrames(game.World, 10), 0, 500);
    }

    [Theory]
    [InlineData(0, -1)]
    [InlineData(180, 1)]
    public void A_fan_pushes_a_vehicle_to_its_own_left(float rotation, int way)
    {
        using var game = HeadlessGame.Open();
        var fan = new PropPlace(Prop.PropType.Fan, 50) { Rotation = rotation, WindForce = 5 };
        var level = game.AddLevel(TrackOf(100, fan));
        var truck = game.AddVehicle(level);
        // The vehicle stands 8 away on the side to which the fan blows: at 42 for a rotation of 0,
        // where it must be pushed below 41, and at 58 for 180, where it must get beyond 59.
        truck.Drop(50 + 8 * way);
        game.Run(1.5);
        Assert.True((truck.PlayerPosition - 50 - 8 * way) * way > 1, $"It stands at {truck.PlayerPosition}.");
    }

    [Theory]
    [InlineData(0.15f, false)]
    [InlineData(20, true)]
    public void Only_what_is_heavy_hits_a_vehicle_hard(float mass, bool isHard)
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle(game.AddLevel(TrackOf(100)));
        game.World.Create("Crate", crate =>
        {
            crate.Add<Body>().Mass = mass;
            crate.Add<BoxCollider>().Size = new(2, 2);
        }, localPose: Pose.At(50, 1));
        float hardest = 0;
        truck.Drop(20);
        game.Run(1);
        // Listening starts a second after the drop, so the landing of the vehicle is not taken for
        // a blow from the crate.
        truck.Impacted += blow => hardest = MathF.Max(hardest, blow);
        truck.RightInput = true;
        game.Run(4);
        Assert.Equal(isHard, hardest > 30);
    }

    /// <summary>
    /// Reads the master object, which is the one that falls and is put back.
    /// </summary>
    private static float HeightOf(PropObject prop) => prop.m_master!.Position.Y;

    private static LevelData TrackOf(float length, params PropPlace[] props) =>
        new("") { Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(length) with { Props = props }] };
}
