/*
 * Checks the joints between bodies, or between a body and a fixed point, by results that can be
 * worked out by hand: the force that carries a weight, the way of a free fall, the speed of a
 * driven wheel. The joints are set up while their object is created, then the world runs and the
 * bodies are measured. Several tests change something in between, such as a switch, a pose or an
 * anchor, to see that the joint goes on from the new state.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class JointTests
{
    [Fact]
    public void A_hinge_carries_the_weight_and_lets_go_and_takes_hold_again_without_a_kick()
    {
        using var world = new World(new WorldSetup());
        var weight = world.AddBall(3, 0, more: ball =>
        {
            ball.Require<Body>().Mass = 2;
            // The anchor is relative to the ball, so the hinge is at (3, 4) and the ball hangs
            // straight below it, at rest from the start.
            ball.Add<HingeJoint>().Anchor = new Vector2(0, 4);
        });
        var hinge = weight.Owner.Require<HingeJoint>();
        world.Run(1);
        Assert.Equal(2 * 9.81f, hinge.ReactionForce.Length(), 0.1f);

        hinge.IsEnabled = false;
        world.Run(0.5);
        Assert.True(weight.Position.Y < -1 && hinge.ReactionForce == Vector2.Zero);

        // Place and Stop come before the hinge is switched on: a ball that had fallen away or was
        // still moving would be pulled or swing, and the test couldn't tell that from a kick.
        weight.Place(new Vector2(3, 0), 0);
        weight.Stop();
        hinge.IsEnabled = true;
        world.Run(1);
        Assert.InRange(weight.Velocity.Length(), 0, 0.01f);
        Assert.Equal(0, weight.Position.Y, 2);
    }

    [Fact]
    public void A_rope_lets_a_body_fall_freely_to_its_end_and_no_further()
    {
        using var world = new World(new WorldSetup());
        var weight = world.AddBall(0, 0, more: ball =>
        {
            var rope = ball.Add<RopeJoint>();
            rope.Anchor = Vector2.Zero;
            rope.ConnectedAnchor = Vector2.Zero;
            rope.Length = 5;
        });
        world.Run(0.9);
        // Free fall for 0.9 seconds is 9.81 * 0.81 / 2, about 4. A rope that pulled before it was
        // taut would leave the ball higher.
        Assert.InRange(weight.Position.Y, -4.2f, -3.7f);
        world.Run(1);
        Assert.Equal(-5, weight.Position.Y, 0.05f);
    }

    [Fact]
    public void Two_bodies_that_rolled_over_can_be_placed_upright_without_their_joint_winding_back()
    {
        using var world = new World(new WorldSetup());
        world.Physics.Gravity = Vector2.Zero;
        var left = world.AddBox(0, 0, 4, 1);
        var right = world.AddBox(0, 3, 4, 1, box =>
        {
            var slider = box.Add<SliderJoint>();
            slider.Connected = left;
            slider.Angle = 90;
            slider.Limits = (-1, 1);
        });
        left.AngularVelocity = right.AngularVelocity = 360;
        world.Run(6);
        // The angle counts on beyond 360, so the pair has made more than one whole turn, which is
        // what the next part needs.
        Assert.InRange(left.Angle, 400, 800);

        left.Place(Vector2.Zero, 0);
        left.Stop();
        // One degree short of a full turn, and set through the object rather than the body. The
        // joint must take it as -1 beside the 0 of the other box, not as 359 degrees to wind back.
        right.Owner.Pose = Pose.At(0, 3, 0, degrees: 359);
        right.Stop();
        world.Run(1);
        Assert.InRange(right.Velocity.Length() + MathF.Abs(right.AngularVelocity), 0, 20);
        // The remainder brings an angle to the nearest whole turn, so that 359 counts as -1.
        Assert.InRange(MathF.IEEERemainder(left.Angle, 360), -5, 5);
    }

    [Fact]
    public void A_wheel_hangs_on_its_spring_and_its_motor_drives_towards_x_in_degrees_a_second()
    {
        using var world = new World(new WorldSetup());
        world.AddFlatGround();
        var wheel = world.AddBall(0, 0.5f);
        var cart = world.AddBox(0, 1.5f, 0.5f, 0.5f, box =>
        {
            var joint = box.Add<WheelJoint>();
            joint.Connected = wheel;
            // One below the middle of the cart, which is exactly the middle of the wheel.
            joint.Anchor = new Vector2(0, -1);
            joint.Frequency = 5;
            joint.Motor = new Motor(-720, 5);
            joint.UsesMotor = true;
        });
        // The motor also turns the cart the other way; with so much inertia it hardly does.
        cart.Inertia = 1000;
        var spring = cart.Owner.Require<WheelJoint>();
        world.Run(3);
        Assert.InRange(spring.Translation, 0.01f, 0.1f);
        Assert.Equal(-720, wheel.AngularVelocity - cart.AngularVelocity, 1f);
        // 720 degrees are two turns a second, and a wheel of radius 0.5 rolls pi in a turn, which
        // makes 2 pi.
        Assert.Equal(MathF.Tau, cart.Velocity.X, 0.1f);
    }

    [Fact]
    public void A_spring_follows_an_anchor_that_moves()
    {
        using var world = new World(new WorldSetup());
        var ball = world.AddBall(0, 0, more: ball =>
        {
            var spring = ball.Add<SpringJoint>();
            spring.Frequency = 4;
            // Critical damping: the ball comes to the anchor without swinging around it, so two
            // seconds are enough.
            spring.DampingRatio = 1;
            spring.Distance = 0;
        });
        ball.Owner.Require<SpringJoint>().ConnectedAnchor = new Vector2(6, 2);
        world.Run(2);
        // The tolerance leaves room for the ball to hang a little below the anchor by its weight.
        Assert.InRange(Vector2.Distance(ball.Position, new Vector2(6, 2)), 0, 0.5f);
    }
}
