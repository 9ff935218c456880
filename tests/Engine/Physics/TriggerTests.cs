using System.Numerics;

namespace Engine.Tests;

public sealed class TriggerTests
{
    [Theory]
    [InlineData(BodyMotion.Dynamic, false)]
    [InlineData(BodyMotion.Kinematic, false)]
    [InlineData(BodyMotion.Kinematic, true)]        // a trigger too, as a magnet is
    public void A_thin_line_sees_everything_that_crosses_it_however_fast(BodyMotion motion, bool isTrigger)
    {
        foreach (float speed in (float[])[5, 95])
        {
            using var world = new World(new WorldSetup());
            world.Physics.Gravity = Vector2.Zero;
            var line = world.Create("Line", line =>
            {
                line.Add<EdgeCollider>().SetPoints(new(0, -50), new(0, 50));
                line.Require<EdgeCollider>().IsTrigger = true;
                line.Add<Watcher>();
            }).Require<Watcher>();
            var ball = world.AddBall(-10, 0, 0.3f, ball =>
            {
                ball.Require<Body>().Motion = motion;
                ball.Require<CircleCollider>().IsTrigger = isTrigger;
                ball.Add<Watcher>();
            });
            ball.Velocity = new Vector2(speed, 0);
            world.Run(20 / speed);
            Assert.Equal((1, 1), (line.Entered, ball.Owner.Require<Watcher>().Entered));
            Assert.InRange(ball.Position.X, 5, 20);
        }
    }

    [Fact]
    public void Zones_push_once_a_step_whatever_overlaps_them_on_their_layers()
    {
        using var world = new World(new WorldSetup());
        world.Physics.Gravity = Vector2.Zero;
        world.Create("Wind", wind =>
        {
            wind.Add<BoxCollider>().Size = new Vector2(10, 10);
            wind.Require<BoxCollider>().IsTrigger = true;
            var force = wind.Add<DirectionalForce>();
            (force.Force, force.Angle, force.Layers) = (2, 90, world.Physics.Layers["Kites"]);
        });
        var stone = world.AddBall(-3, 0);
        var kite = world.AddBall(3, 0, more: ball =>
        {
            ball.Layer = "Kites";
            ball.Add<BoxCollider>();
        });
        world.Run(1);
        Assert.Equal(0, stone.Velocity.Length());
        Assert.Equal(2, kite.Velocity.Y, 0.1f);
    }

    private sealed class Watcher : Component
    {
        public int Entered;

        protected override void OnTrigger(in Overlap overlap) => Entered += overlap.IsNew ? 1 : 0;
    }
}
