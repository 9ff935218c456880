/*
 * Runs small scenes in a real World and checks what contacts, collision shapes, layers, friction
 * and ray casts come to after some simulated time. A test builds its scene with the helpers
 * AddBall, AddBox and AddGround, lets time pass with Run or single calls of Frame, and then
 * compares positions, velocities or recorded events. Events are recorded by two nested components:
 * Diary keeps the contacts themselves, while Counter only counts, for the test that measures
 * garbage. Tolerances are wide where the result depends on how time is cut into steps.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class ContactTests
{
    [Fact]
    public void A_contact_begins_with_the_speed_of_the_impact_stays_and_ends()
    {
        using var world = new World(new WorldSetup());
        world.AddFlatGround();
        var ball = world.AddBall(0, 3, more: ball => ball.Add<Diary>());
        var diary = ball.Owner.Require<Diary>();
        world.Run(2);
        // Contacts go on being reported while the ball lies there, but only the first may be
        // marked as new.
        Assert.Single(diary.Contacts, contact => contact.IsNew);
        // The ball's centre falls from 3 to 0.5, its radius, so it lands with the square root of 2
        // * 9.81 * 2.5, about 7. The minus sign shows that the velocity is that of the ball as
        // seen from the ground.
        Assert.Equal(-MathF.Sqrt(2 * 9.81f * 2.5f), diary.Contacts[0].RelativeVelocity.Y, 0.3f);
        Assert.Equal(0, diary.Contacts[^1].RelativeVelocity.Length(), 2);
        Assert.Equal(Vector2.UnitY, diary.Contacts[^1].Normal);
        Assert.Equal(0, diary.Ends);

        // Inside its own events, Aether allows none of this.
        diary.Act = () =>
        {
            // Runs within OnContact, at the next contact of the resting ball. Changing the motion,
            // moving the body and creating another one must all work from there.
            ball.Motion = BodyMotion.Kinematic;
            ball.Place(new Vector2(0, 5), 0);
            world.AddBall(8, 8);
        };
        world.Run(0.2);
        // One contact has ended because the ball was taken away, and a kinematic ball stays at the
        // height of 5 where it was put.
        Assert.Equal((1, 5), (diary.Ends, ball.Position.Y));
    }

    [Fact]
    public void A_plank_that_ignores_the_ground_lies_on_it_and_hears_only_what_comes()
    {
        using var world = new World(new WorldSetup());
        world.AddFlatGround();
        var plank = world.AddBox(0, 1, 4, 0.2f, plank => plank.Add<Diary>());
        plank.Owner.Require<BoxCollider>().IgnoresGround = true;
        world.Run(2);
        // Half the plank's thickness is 0.1, so it is carried by the ground although no contact
        // with the ground was reported.
        Assert.Equal((0.1, 0), (Math.Round(plank.Position.Y, 1), plank.Owner.Require<Diary>().Contacts.Count));
        var ball = world.AddBall(0, 2);
        world.Run(1);
        // Assert.All also passes on an empty list, so the check for NotEmpty after it is needed.
        Assert.All(plank.Owner.Require<Diary>().Contacts, contact => Assert.Equal(ball, contact.Other.Body));
        Assert.NotEmpty(plank.Owner.Require<Diary>().Contacts);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(-900, -7.85)]       // the wheel spins in place, and would drive to the right
    public void Slip_is_what_the_surfaces_do_to_each_other(float spin, double slip)
    {
        using var world = new World(new WorldSetup());
        world.AddFlatGround();
        var wheel = world.AddBall(0, 0.5f, more: ball => ball.Add<Diary>());
        world.Run(0.5);
        // The speed is in degrees: -900 a second are -15.7 radians, which at a radius of 0.5 move
        // the lowest point of the wheel by -7.85 a second, to the left.
        wheel.AngularVelocity = spin;
        // Drops what was recorded while the wheel settled, so that index 0 is the first contact
        // after the change of spin, before friction has used much of it up.
        wheel.Owner.Require<Diary>().Contacts.Clear();
        world.Frame();
        Assert.Equal(slip, wheel.Owner.Require<Diary>().Contacts[0].Slip.X, 0.05);
    }

    [Fact]
    public void A_wheel_doesnt_hop_where_one_piece_of_ground_meets_the_next()
    {
        // Joined pieces must give a smooth ride. The second call proves that the scene can show
        // the fault at all: without neighbours the wheel does hop.
        Assert.InRange(HighestHop(isJoined: true), 0, 0.05f);
        Assert.InRange(HighestHop(isJoined: false), 0.3f, 10);

        static float HighestHop(bool isJoined)
        {
            using var world = new World(new WorldSetup());
            // The points before and after continue the slope of -1/2 beyond both ends of a piece,
            // where its neighbours lie. Null leaves the piece without knowledge of them.
            Vector2? before = isJoined ? new Vector2(-1, 0.5f) : null, after = isJoined ? new Vector2(3, -1.5f) : null;
            // A piece is 2 wide and falls by 1, so number i starts at (2i, -i), exactly where the
            // one before it ends. Thirty of them reach to x = 60.
            for (int i = 0; i < 30; i++)
                world.Create("Ground", ground => ground.Add<EdgeCollider>().SetLine(before, [new(0, 0), new(1, -0.5f), new(2, -1)], after),
                    localPose: Pose.At(i * 2, -i));
            var wheel = world.AddBall(1, 0.1f);
            // At right angles to the slope, whose direction is (2, -1). Velocity along it is
            // movement away from the ground, not along it.
            var up = Vector2.Normalize(new Vector2(1, 2));
            float hop = 0;
            for (int frame = 0; frame < 90; frame++)
            {
                world.Frame();
                // The first frames are left out because the wheel starts slightly above the slope
                // and has to settle, and beyond 55 the end of the ground at 60 is near.
                if (frame > 20 && wheel.Position.X < 55) hop = MathF.Max(hop, Vector2.Dot(wheel.Velocity, up));
            }
            return hop;
        }
    }

    [Theory]
    [InlineData(15)]
    [InlineData(95)]
    public void Nothing_falls_through_the_ground(float speed)
    {
        using var world = new World(new WorldSetup());
        world.AddFlatGround();
        var ball = world.AddBall(0, 30, radius: 0.4f);
        // At 95 the ball moves more than 3 units in a frame of 1/30 second, several times its
        // diameter of 0.8, so looking only at where it is after a frame would miss the ground.
        ball.Velocity = new Vector2(0, -speed);
        world.Run(4);
        Assert.Equal(0.4f, ball.Position.Y, 1);
    }

    // The shapes are off-centre so that the middle of the whole body stays above the ground even if the middle of a part doesn't.
    [Theory]
    [InlineData(30, 0)]
    [InlineData(60, 0)]
    [InlineData(60, 30)]
    [InlineData(95, 60)]
    public void Nothing_flies_through_a_wall(float speed, float fall)
    {
        using var world = new World(new WorldSetup());
        // One line makes both the floor and, at x = 50, a wall 100 high.
        world.AddGround(new(-1000, 0), new(-7, 0), new(50, 0), new(50, 100));
        for (int i = 0; i < 20; i++)
        {
            // Shifting the start by 0.07 each time lets the body reach the wall at different
            // moments within a step. The body has two shapes, a ball and a long thin box, and
            // neither may get through.
            var thing = world.AddBall(i * 0.07f, 15, radius: 0.3f, more: thing => thing.Add<BoxCollider>().Size = new Vector2(3, 0.3f));
            thing.Velocity = new Vector2(speed, -fall);
            world.Run(3);
            Assert.True(thing.Position is { X: < 50, Y: > 0 }, $"Number {i} is at {thing.Position}.");
            // Otherwise the next body could be stopped by this one instead of the wall.
            thing.Owner.Destroy();
        }
    }

    [Fact]
    public void A_hollow_outline_stays_hollow()
    {
        using var world = new World(new WorldSetup());
        // The outline runs around a cup with walls 0.5 thick and an inner floor at 0.5. It isn't
        // convex, so filling it up to its rim would close the opening.
        world.Create("Cup", cup => cup.Add<PolygonCollider>().SetOutline(
            new(-2, 0), new(2, 0), new(2, 3), new(1.5f, 3), new(1.5f, 0.5f), new(-1.5f, 0.5f), new(-1.5f, 3), new(-2, 3)));
        var ball = world.AddBall(0, 5);
        world.Run(3);
        // Inner floor plus radius: 0.5 + 0.5. On a cup that was filled up the ball would lie at
        // 3.5.
        Assert.Equal(1, ball.Position.Y, 1);
    }

    [Theory]
    [InlineData(-1, 0)]         // mirrored, like the far side of a ravine
    [InlineData(1, 180)]        // turned around
    public void Ground_stops_things_where_it_is_seen(float scale, float turn)
    {
        using var world = new World(new WorldSetup());
        // Both cases turn x into -x before the ledge is moved by 10, so that its outline from 1 to
        // 5 covers 5 to 9 in the world. Left as it was, it would cover 11 to 15.
        var ledge = world.Create("Ledge", ledge => ledge.Add<PolygonCollider>().SetOutline(new(1, 0), new(5, 0), new(5, 2), new(1, 2)), localPose: new Pose(
            new Vector3(10, 0, 0), Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(turn)), new Vector3(scale, 1, 1)));
        Assert.Equal(7, ledge.Pose.ToWorld(new Vector3(3, 0, 0)).X, 0.001f);
        var above = world.AddBall(7, 4);
        var beside = world.AddBall(13, 4);
        world.Run(2);
        Assert.Equal(2.5f, above.Position.Y, 1);
        // This ball is above the place where the ledge would be without the mirroring, and has to
        // find nothing there.
        Assert.True(beside.Position.Y < -5);
    }

    [Fact]
    public void Layers_kept_apart_pass_through_each_other_and_an_object_can_change_its_layer()
    {
        using var world = new World(new WorldSetup());
        world.AddFlatGround().Owner.Layer = "Floor";
        var ghost = world.AddBall(0, 1, more: ball => ball.Layer = "Ghosts");
        var stone = world.AddBall(5, 1);
        // The rule is set after the objects exist, and has to hold for them too.
        world.Physics.Layers.SetMeeting("Floor", "Ghosts", false);
        world.Run(1);
        Assert.True(ghost.Position.Y < -2 && stone.Position.Y > 0);
        // The stone already lies on the floor, so the change must also end a touch that exists.
        stone.Owner.Layer = "Ghosts";
        world.Run(1);
        Assert.True(stone.Position.Y < -2);

        var sleeper = world.AddBall(9, 1);
        // The layer changes while the object is switched off, and must count once it is on again.
        sleeper.Owner.SetActive(false);
        sleeper.Owner.Layer = "Ghosts";
        sleeper.Owner.SetActive(true);
        world.Run(1);
        Assert.True(sleeper.Position.Y < -2);
    }

    [Fact]
    public void New_friction_counts_for_what_touches_already()
    {
        using var world = new World(new WorldSetup());
        // A slope of 1/2, on which a box holds still if friction is above 0.5.
        world.AddGround(new(-1000, 500), new(0, 0), new(1000, -500)).Friction = 1;
        var box = world.AddBox(2, -0.4f, 1, 1, box => box.Require<BoxCollider>().Friction = 9);
        world.Run(2);
        Assert.InRange(box.Velocity.Length(), 0, 0.1f);
        box.Owner.Require<BoxCollider>().Friction = 0;
        world.Run(1);
        // Without friction the box gains 9.81 * sin(26.6°), about 4.4 a second. The ground still
        // has a friction of 1, so a zero on one side is enough to let it slide.
        Assert.InRange(box.Velocity.Length(), 3, 5);
    }

    [Fact]
    public void A_ray_finds_the_nearest_thing_on_its_layers()
    {
        using var world = new World(new WorldSetup());
        world.AddFlatGround();
        world.AddBox(0, 3, 2, 2, box => box.Layer = "Boxes");
        // A trigger lies in the way of the ray, above the box, and must not stop it.
        world.AddBall(0, 6, more: ball => ball.Require<CircleCollider>().IsTrigger = true);
        var physics = world.Physics;
        Assert.True(physics.RayCast(new(0, 9), new(0, -2), 20, LayerMask.All, out var box));
        // The top of the box is at 4, so the distance from 9 is 5. The direction has a length of
        // 2, which must not scale the distance.
        Assert.Equal((new Vector2(0, 4), Vector2.UnitY, 5), (box.Point, box.Normal, box.Distance));
        Assert.True(physics.RayCast(new(0, 9), new(0, -2), 20, physics.Layers["Default"], out var ground));
        Assert.Equal(9, ground.Distance, 3);
        // Only 4 long, the ray ends at a height of 5, short of the box.
        Assert.False(physics.RayCast(new(0, 9), new(0, -2), 4, LayerMask.All, out _));
        float[] grounds = new float[3];
        // Searches downwards from 9 by 8, thus to a height of 1. The box covers 0 and 0.9; at 5
        // there is only the ground at 0, out of reach, which gives negative infinity.
        physics.FindGround(9, [0, 0.9f, 5], 8, LayerMask.All, grounds);
        Assert.Equal([4, 4, float.NegativeInfinity], grounds);
        physics.FindGround(9, [0, 0.9f, 5], 18, physics.Layers["Default"], grounds);
        Assert.Equal([0, 0, 0], grounds);
    }

    [Fact]
    public void A_steady_step_makes_no_garbage()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        world.AddGround([.. Enumerable.Range(-500, 1500).Select(i => new Vector2(i, MathF.Sin(i * 0.3f)))]);
        for (int i = 0; i < 10; i++) world.AddBall(i * 3, 5, more: ball => ball.Add<Counter>());
        world.Create("Gate", gate => gate.Add<EdgeCollider>().SetPoints(new(10, -5), new(10, 5))).Require<EdgeCollider>().IsTrigger = true;
        // Time for the balls to land and for whatever is allocated only once, before the frames
        // that are measured.
        world.Run(20);
        Assert.Equal(0, Garbage.OfFrames(world, 300));
    }

    [Fact]
    public void Nor_does_a_fast_drive_along_the_ground()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        world.Physics.Gravity = new Vector2(0, -60);        // so much gravity keeps the ball on the ground
        world.AddGround([.. Enumerable.Range(-500, 3500).Select(i => new Vector2(i, MathF.Sin(i * 0.1f)))]);
        var wheel = world.AddBall(0, 0.6f);
        wheel.Velocity = new Vector2(60, 0);
        world.Run(1);
        Assert.Equal(0, Garbage.OfFrames(world, 30));
        // Makes sure that the measured frames were a fast drive: the lowest ground is at -1, so a
        // ball that fell through would be below that.
        Assert.True(wheel.Velocity.X > 30 && wheel.Position.Y > -1, $"It is at {wheel.Position} with {wheel.Velocity}.");
    }

    [Fact]
    public void Nor_does_what_flies_along_before_a_fast_body()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        world.Physics.Gravity = Vector2.Zero;
        // The balls have a radius of 0.5 and are 1 apart, so they touch while they fly at the same
        // speed.
        foreach (int place in (int[])[0, 1]) world.AddBall(place, 0).Velocity = new Vector2(60, 0);
        world.Run(0.2f);
        Assert.Equal(0, Garbage.OfFrames(world, 30));
    }

    private sealed class Diary : Component
    {
        public readonly List<Contact> Contacts = [];
        public int Ends;
        /// <summary>
        /// Is run once, at the next contact, and then cleared; a test uses it to act from within
        /// the event.
        /// </summary>
        public Action? Act;

        protected override void OnContact(in Contact contact)
        {
            Contacts.Add(contact);
            Act?.Invoke();
            Act = null;
        }

        protected override void OnContactEnd(Collider own, Collider other) => Ends++;
    }

    /// <summary>
    /// Adds up numbers instead of keeping contacts, because a growing list would itself make
    /// garbage.
    /// </summary>
    private sealed class Counter : Component
    {
        public int Contacts, Overlaps;

        protected override void OnContact(in Contact contact) => Contacts++;
        protected override void OnTrigger(in Overlap overlap) => Overlaps++;
    }
}
