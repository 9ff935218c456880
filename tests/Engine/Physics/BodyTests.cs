/*
 * Checks how bodies move and how they keep in step with the objects they belong to. Most tests
 * build a world, add balls or boxes, let time pass by frames or a run, and compare places and
 * speeds. Physics goes on in fixed steps and the objects are shown once per frame, so some tests
 * read the body's own position and others that of its owner. Angles and spins are in degrees.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class BodyTests
{
    [Fact]
    public void Mass_inertia_and_centre_outlast_a_change_of_motion_and_a_new_mass_brings_its_inertia()
    {
        using var world = new World(new WorldSetup());
        var body = world.AddBox(0, 0, 4, 1);
        body.Mass = 3;
        body.AddTorque(100);
        world.Run(0.1);
        // The torque acts for one step only, however long the run is. A box of 4 by 1 with mass 3
        // has the inertia 3 * (16 + 1) / 12 = 4.25.
        Assert.Equal(float.RadiansToDegrees(100 * World.StepSeconds / (3 * (16 + 1) / 12f)), body.AngularVelocity, 1);
        body.CentreOfMass = new Vector2(1, -0.5f);
        var before = Spun();

        // A kinematic body has no use for mass, so the way there and back is where the set values
        // could get lost.
        body.Motion = BodyMotion.Kinematic;
        body.Motion = BodyMotion.Dynamic;
        Assert.Equal(before, Spun());

        // Measures the real behaviour: a force beside the centre of mass moves and turns the body.
        (Vector2, float) Spun()
        {
            // Both measurements have to start from the same place and at rest, or they couldn't be
            // compared exactly.
            body.Place(Vector2.Zero, 0);
            body.Stop();
            // The force points up, 1 to the right of the centre of mass, and so also turns the
            // body.
            body.AddForce(new Vector2(0, 30), new Vector2(2, 0));
            world.Run(0.1);
            return (body.Velocity, body.AngularVelocity);
        }
    }

    [Fact]
    public void What_is_moved_while_it_is_off_is_there_as_soon_as_it_is_on()
    {
        using var world = new World(new WorldSetup());
        var ball = world.AddBall(0, 0);
        ball.Owner.SetActive(false);
        ball.Owner.Position = new Vector3(50, 0, 0);
        ball.Owner.SetActive(true);
        // No frame runs in between: the ray has to find the ball as soon as it is active, and
        // nothing where it was.
        Assert.True(world.Physics.RayCast(new Vector2(50, 5), -Vector2.UnitY, 10, LayerMask.All, out _));
        Assert.False(world.Physics.RayCast(new Vector2(0, 5), -Vector2.UnitY, 10, LayerMask.All, out _));
    }

    [Fact]
    public void A_steady_body_moves_equally_far_in_every_frame()
    {
        using var world = new World(new WorldSetup());
        world.Physics.Gravity = Vector2.Zero;
        var body = world.AddBall(0, 0);
        body.Velocity = new Vector2(10, 0);
        world.Run(0.5);
        for (int frame = 0; frame < 12; frame++)
        {
            float before = body.Owner.Position.X;
            world.Frame();
            // The owner has to move evenly although a body itself moves in whole steps, of which
            // not every frame has equally many.
            Assert.Equal(10 * World.FrameSeconds, body.Owner.Position.X - before, 3);
        }
    }

    [Fact]
    public void A_game_that_places_the_object_places_the_body_and_its_depth_alone_moves_nothing()
    {
        using var world = new World(new WorldSetup());
        world.Physics.Gravity = Vector2.Zero;
        var body = world.AddBall(0, 0);
        body.Velocity = new Vector2(10, 0);
        world.Run(1);
        float x = body.Position.X;
        body.Owner.Position = body.Owner.Position with { Z = 3 };
        world.Frame();
        // The body goes on by one or two steps of 0.2, as if nothing had been set. A greater or
        // smaller way would mean that the new depth had moved it.
        Assert.InRange(body.Position.X - x, 0.19f, 0.41f);
        Assert.Equal(3, body.Owner.Position.Z);

        body.Owner.Position = new Vector3(-50, 7, 3);
        world.Frame();
        // The body starts from its new place and keeps its speed, so it is already one or two
        // steps further.
        Assert.InRange(body.Position.X, -49.9f, -49.5f);
        Assert.Equal(7, body.Position.Y, 3);
    }

    [Fact]
    public void A_body_above_in_the_tree_moves_but_doesnt_drag_the_bodies_below()
    {
        using var world = new World(new WorldSetup());
        world.Physics.Gravity = Vector2.Zero;
        Body lower = null!;
        // The callback runs while the ball is made and hands out the lower body, whose object is a
        // child of the ball, 5 above it.
        var upper = world.AddBall(0, 0, more: ball => lower = ball.World.Create("Lower", below =>
        {
            below.Add<Body>();
            below.Add<CircleCollider>();
        }, ball, Pose.At(0, 5)).Require<Body>());
        upper.Velocity = new Vector2(4, 0);
        upper.AngularVelocity = 90;
        world.Run(1);
        Assert.Equal(4, upper.Owner.Position.X, 0.1f);
        // An ordinary child would have been carried along and swung round by the quarter turn. One
        // with a body of its own stays where that body is.
        Assert.Equal(0, Vector3.Distance(new Vector3(0, 5, 0), lower.Owner.Position), 3);
    }

    [Theory]
    [InlineData(1000)]
    [InlineData(12000)]     // 240 degrees per step; Aether alone would slow the wheel down to 4500
    public void A_free_wheel_keeps_its_spin(float spin)
    {
        using var world = new World(new WorldSetup());
        world.Physics.Gravity = Vector2.Zero;
        var wheel = world.AddBall(0, 0);
        wheel.AngularVelocity = spin;
        world.Run(1);
        Assert.Equal(spin, wheel.AngularVelocity, 0);
        // The angle isn't cut at 360: after one second, it is as great as the spin, give or take a
        // thousandth.
        Assert.Equal(spin, wheel.Angle, spin / 1000);
    }

    [Fact]
    public void A_kinematic_body_is_where_it_was_sent_and_stays_there()
    {
        using var world = new World(new WorldSetup());
        var lift = world.AddBox(0, 0, 4, 1, box => box.Require<Body>().Motion = BodyMotion.Kinematic);
        var rider = world.AddBall(0, 1);
        for (int step = 1; step <= 3; step++)
        {
            lift.MoveTo(new Vector2(0, step * 0.1f), 0);
            world.Frame();
        }
        world.Run(1);
        // No further move is asked for during the last second, so the lift must not drift on with
        // the speed of its last move.
        Assert.Equal(0.3f, lift.Position.Y, 4);
        // The rider rests 1 above the lift's middle and has to be carried up with it.
        Assert.Equal(1.3f, rider.Position.Y, 1);
    }

    [Fact]
    public void Eight_worlds_on_eight_threads_end_exactly_as_one_alone()
    {
        var alone = Tumble();
        var ends = new Vector3[8];
        // A thread writes only its own place in the array, and the results are read after all have
        // been joined.
        var threads = ends.Select((_, i) => new Thread(() => ends[i] = Tumble())).ToList();
        threads.ForEach(thread => thread.Start());
        threads.ForEach(thread => thread.Join());
        // Compared without tolerance, so state shared between worlds would show as soon as it
        // changed a digit.
        Assert.All(ends, end => Assert.Equal(alone, end));

        static Vector3 Tumble()
        {
            using var world = new World(new WorldSetup());
            // The ground is a wavy slope, on which balls and boxes keep hitting each other and
            // small differences grow.
            world.AddGround([.. Enumerable.Range(-50, 400).Select(i => new Vector2(i, MathF.Sin(i * 0.7f) * 2 - i * 0.3f))]);
            var bodies = Enumerable.Range(0, 20).Select(i => i % 2 == 0 ? world.AddBall(i, 9) : world.AddBox(i, 9, 1, 0.7f)).ToList();
            world.Run(20);
            return bodies.Aggregate(Vector3.Zero, (sum, body) => sum + new Vector3(body.Position, body.Angle));
        }
    }
}
