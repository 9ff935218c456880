/*
 * Checks that triggers report what enters them, whichever way it got there and however fast it is,
 * and that a zone of force pushes a body once in a step. The ways to arrive are a table of paired
 * actions: the first keeps stone and trigger apart while the world runs for a second, the second
 * brings them together, and one frame later the trigger must have heard of it. Watcher counts the
 * arrivals on either side.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class TriggerTests
{
    // Ways in which a stone gets into a trigger. The first action puts it outside, the second inside.
    private static readonly Dictionary<string, (Action<Body, CircleCollider> Before, Action<Body, CircleCollider> After)> s_arrivals = new()
    {
        ["placed"] = ((stone, _) => stone.Place(new(9, 0), 0), (stone, _) => stone.Place(Vector2.Zero, 0)),
        ["its object placed"] = ((stone, _) => stone.Owner.Position = new(9, 0, 0), (stone, _) => stone.Owner.Position = Vector3.Zero),
        ["switched on"] = ((stone, _) => stone.Owner.SetActive(false), (stone, _) => stone.Owner.SetActive(true)),
        ["moving"] = ((stone, _) => stone.Motion = BodyMotion.Static, (stone, _) => stone.Motion = BodyMotion.Kinematic),
        ["on a layer that meets"] = ((stone, _) => SetMeeting(stone, false), (stone, _) => SetMeeting(stone, true)),
        ["reached by the trigger"] = ((_, zone) => zone.Body.Place(new(9, 0), 0), (_, zone) => zone.Body.Place(Vector2.Zero, 0)),
        ["reached by a trigger that roams"] = ((_, zone) =>
        {
            // The trigger itself travels here, and roaming is switched on before it leaves.
            zone.IsRoaming = true;
            zone.Body.Place(new(9, 0), 0);
        }, (_, zone) => zone.Body.Place(Vector2.Zero, 0)),
        ["reached by its growth"] = ((_, zone) =>
        {
            // With its middle at 9 and a radius of 1 the zone covers 8 to 10, clear of the stone
            // at 0. Grown to 12 it reaches back to -3, without any body having moved.
            zone.Offset = new(9, 0);
            zone.Radius = 1;
        }, (_, zone) => zone.Radius = 12),
        ["reached by a trigger that isn't simulated"] = ((stone, zone) =>
        {
            // The trigger's body stays out of the simulation to the end, so the arrival has to be
            // noticed from the side of the stone.
            zone.Body.IsSimulated = false;
            stone.Place(new(9, 0), 0);
        }, (stone, _) => stone.Place(Vector2.Zero, 0)),
    };

    /// <summary>
    /// Only the names go to the theory, which looks up both actions by them.
    /// </summary>
    public static TheoryData<string> Arrivals => [.. s_arrivals.Keys];

    [Theory]
    [MemberData(nameof(Arrivals))]
    public void A_trigger_that_was_alone_for_long_hears_at_once_of_a_stone(string arrival)
    {
        using var world = new World(new WorldSetup());
        var watcher = world.Create("Zone", zone =>
        {
            zone.Add<CircleCollider>().IsTrigger = true;
            zone.Add<Watcher>();
        }).Require<Watcher>();
        var zone = watcher.Owner.Require<CircleCollider>();
        var stone = world.AddBall(0, 0, more: stone =>
        {
            stone.Layer = "Stones";
            stone.Require<CircleCollider>().IsTrigger = true;       // only a trigger event can report the touch
        });
        // A kinematic stone isn't pulled down by gravity and stays where an action puts it. This
        // comes first because one of the actions changes the motion again.
        stone.Motion = BodyMotion.Kinematic;
        var (before, after) = s_arrivals[arrival];
        before(stone, zone);
        world.Run(1);
        // In the case "moving" the stone lies inside the trigger all this time, but as a static
        // body it isn't reported.
        Assert.Equal(0, watcher.Entered);
        after(stone, zone);
        // A single frame: the trigger may not take longer to notice, however long it was alone.
        world.Frame();
        Assert.Equal(1, watcher.Entered);
    }

    [Theory]
    [InlineData(BodyMotion.Dynamic, false)]
    [InlineData(BodyMotion.Kinematic, false)]
    [InlineData(BodyMotion.Kinematic, true)]        // the passing body is a trigger, too, like a magnet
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
            // Time for 20 units, from -10 to about 10. At 95 a second that is 6 frames of more
            // than 3 units, while the ball is only 0.6 wide, so it can be on either side of the
            // line without ever being seen on it.
            world.Run(20 / speed);
            // Both sides must hear of it, and only once.
            Assert.Equal((1, 1), (line.Entered, ball.Owner.Require<Watcher>().Entered));
            // Shows that the ball really passed the line and wasn't stopped by it.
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
            // Covers -5 to 5, so the stone at -3 and the kite at 3 are both inside, and only the
            // layer makes a difference.
            wind.Add<BoxCollider>().Size = new Vector2(10, 10);
            wind.Require<BoxCollider>().IsTrigger = true;
            var force = wind.Add<DirectionalForce>();
            force.Force = 2;
            force.Angle = 90;
            force.Layers = world.Physics.Layers["Kites"];
        });
        var stone = world.AddBall(-3, 0);
        var kite = world.AddBall(3, 0, more: ball =>
        {
            ball.Layer = "Kites";
            // A second collider on the same body: pushed once for each of them, the kite would
            // reach a speed of 4 instead of 2.
            ball.Add<BoxCollider>();
        });
        world.Run(1);
        // Exactly zero, since there is no gravity and the stone isn't on the zone's layer.
        Assert.Equal(0, stone.Velocity.Length());
        Assert.Equal(2, kite.Velocity.Y, 0.1f);
    }

    /// <summary>
    /// Changes the rule between the stone's layer and the default one, on which the zone lies,
    /// rather than anything about the stone.
    /// </summary>
    private static void SetMeeting(Body stone, bool meet) => stone.World.Physics.Layers.SetMeeting(stone.Owner.Layer, SceneObject.DefaultLayer, meet);

    private sealed class Watcher : Component
    {
        public int Entered;

        /// <summary>
        /// An overlap that lasts is reported again with IsNew false, and must not count as another
        /// arrival.
        /// </summary>
        protected override void OnTrigger(in Overlap overlap) => Entered += overlap.IsNew ? 1 : 0;
    }
}
