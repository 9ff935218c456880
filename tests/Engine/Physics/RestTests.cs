/*
 * Checks that the engine saves work on resting or switched-off bodies without anyone noticing: a
 * resting ball doesn't change by a single bit, yet moves as soon as something happens to it. The
 * ways to disturb it are in a table of named actions, and the theory runs once for each name. Two
 * further tests look at the number of steps a second and at bodies whose objects are nested.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class RestTests
{
    // Each of these must wake a ball that has been at rest for a long time.
    private static readonly Dictionary<string, Action<Body>> s_pushes = new()
    {
        ["struck"] = ball => ball.World.AddBall(ball.Position.X - 2, 0.5f).Velocity = new Vector2(20, 0),
        ["given speed"] = ball => ball.Velocity = new Vector2(5, 0),
        ["pushed"] = ball => ball.AddForce(new Vector2(500, 0)),
        ["placed"] = ball => ball.Place(ball.Position + Vector2.UnitX, 0),
        ["its object placed"] = ball => ball.Owner.Position += Vector3.UnitX,
        ["what it lies in placed"] = ball => ball.Owner.Parent!.Position += Vector3.UnitX,
        ["switched on elsewhere"] = ball =>
        {
            ball.Owner.SetActive(false);
            ball.Owner.Position += Vector3.UnitX;
            ball.Owner.SetActive(true);
        },
    };

    /// <summary>
    /// Hands out only the names; the test looks up the action by its name, which also tells in the
    /// results what failed.
    /// </summary>
    public static TheoryData<string> Pushes => [.. s_pushes.Keys];

    [Fact]
    public void A_wheel_switched_off_in_a_fast_spin_no_longer_asks_for_shorter_steps()
    {
        using var world = new World(new WorldSetup());
        var wheel = world.AddBall(0, 0);
        // More than one whole turn in a frame of 1/30 second, enough for the world to take more
        // steps.
        wheel.AngularVelocity = 12000;
        world.Run(0.1);
        Assert.True(world.Physics.StepsPerSecond > 1 / World.StepSeconds);
        wheel.IsSimulated = false;
        world.Run(0.1);
        Assert.Equal(1 / World.StepSeconds, world.Physics.StepsPerSecond);
    }

    [Fact]
    public void A_body_below_one_that_has_come_up_in_the_tree_falls_no_faster()
    {
        using var world = new World(new WorldSetup());
        SceneObject CreateBall(SceneObject parent, float x) =>
            world.Create("Ball", ball => { ball.Add<Body>(); ball.Add<CircleCollider>(); }, parent, Pose.At(x, 0));
        var above = CreateBall(world.Create("Lower", world.Create("Upper")), 0);
        // The ball began two levels down and is now at the top, with a child that has a body of
        // its own. If the two were updated in the wrong order, the fall of the parent would be
        // added to that of the child.
        above.SetParent(null, keepPlaceInWorld: true);
        var below = CreateBall(above, 5);
        float start = above.Position.Y;
        world.Run(1);
        // Free fall for a second is about 4.9; the upper ball must not fall faster either.
        Assert.InRange(above.Position.Y - start, -8, -4);
        Assert.Equal(above.Position.Y, below.Position.Y, 0.05f);
    }

    [Theory]
    [MemberData(nameof(Pushes))]
    public void A_ball_that_has_rested_for_long_lies_still_to_the_last_bit_and_goes_when_it_is(string push)
    {
        using var world = new World(new WorldSetup());
        world.AddFlatGround();
        // Has no body, only a pose that binary fractions can't hold exactly, so that converting
        // between world and parent again and again would show as tiny changes.
        var box = world.Create("Box", _ => { }, localPose: Pose.At(1.7f, 0.3f));
        var ball = world.AddBall(100.1f, 0.6f);
        ball.Owner.SetParent(box);
        world.Run(3);
        var place = ball.Owner.Pose;
        int moves = ball.Owner.Moves;
        world.Run(0.2);
        // Compares without tolerance, and Moves also reveals a pose that was written again with
        // the same value.
        Assert.Equal((place, moves), (ball.Owner.Pose, ball.Owner.Moves));

        s_pushes[push](ball);
        world.Run(0.5);
        // The pushes in the table go to the right, by one unit where the ball is placed.
        Assert.InRange(ball.Position.X - place.Position.X, 0.5f, 20);
        // The object has to follow its body, whichever of them was moved.
        Assert.Equal(ball.Position.X, ball.Owner.Position.X, 0.3f);
    }
}
