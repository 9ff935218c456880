/*
 * Tests what the detectors on wheels, crates, balls and props report after real physics frames:
 * ground contact, slip, the strength of a blow, a touched ravine and a touching vehicle. Each test
 * opens its own headless game, places a few bodies, lets the world run and reads the detector's
 * state. The values depend on the frames that ran before, so the order of running and asserting
 * matters.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class DetectorTests
{
    [Fact]
    public void A_wheel_rolls_without_slip_and_spins_with_it()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        var detector = truck.m_axles[0].m_right.m_groundDetector!;
        game.Run(1);
        Assert.True(detector.IsGrounded);
        Assert.InRange(detector.Slip.Length(), 0, 0.05f);
        Assert.Equal(0, detector.Contact.Y, 0.02f);
        Assert.Equal(Vector3.UnitY, detector.GroundNormal);
        // One frame with a forced spin is enough: the rim now outruns the road, which shows as
        // negative slip along x.
        detector.Rbody!.AngularVelocity = -1000;
        game.World.Frame();
        Assert.InRange(detector.Slip.X, -11, -4);

        // After a tenth of a second the truck is still falling. Without contact, the slip is zero
        // and the contact's x is that of the detector's owner.
        truck.Drop(5, ground: 10);
        game.Run(0.1);
        Assert.Equal((false, Vector3.Zero, detector.Owner.Position.X), (detector.IsGrounded, detector.Slip, detector.Contact.X));
    }

    [Fact]
    public void What_falls_is_hit_once_and_not_while_it_scrapes_along()
    {
        using var game = HeadlessGame.Open();
        game.World.Create("Ground", ground => ground.Add<BoxCollider>().Size = new Vector2(400, 1));
        var detector = game.World.Create("Crate", crate =>
        {
            crate.Add<Body>().Velocity = new Vector2(15, 0);
            // Without friction the crate keeps its sideways speed after the landing, so the later
            // frames really test scraping.
            crate.Add<BoxCollider>().Friction = 0;
            crate.Add<GroundDetector>();
        }, localPose: Pose.At(0, 4)).Require<GroundDetector>();
        var blows = new List<float>();
        for (int frame = 0; frame < 120; frame++)
        {
            game.World.Frame();
            blows.Add(detector.Blow);
        }
        Assert.InRange(blows.Max(), 6, 9);
        // The landing is over by frame 60. From there on, sliding along must hardly count as a
        // blow.
        Assert.InRange(blows[60..].Max(), 0, 0.5f);
        Assert.True(detector.IsGrounded);
    }

    [Fact]
    public void The_first_touch_of_a_ravine_is_remembered()
    {
        using var game = HeadlessGame.Open();
        game.AddTrigger(Tags.k_ravineDeathTrigger, new Vector2(0, 5));
        var body = game.World.Create("Ball", ball =>
        {
            ball.Add<Body>().Velocity = new Vector2(0, -10);
            ball.Add<CircleCollider>();
            ball.Add<GroundDetector>();
        }, localPose: Pose.At(0, 8)).Require<Body>();
        var detector = body.Owner.Require<GroundDetector>();
        game.Run(0.3);
        Assert.InRange(detector.RavineDeathTriggeredPosition.Y, 5.5f, 6.1f);
        // The ball moves on through the trigger in this second. The remembered place must stay
        // that of the first touch, and only the flag for touching now is cleared.
        game.Run(1);
        Assert.InRange(detector.RavineDeathTriggeredPosition.Y, 5.5f, 6.1f);
        Assert.Equal((true, false), (detector.HasTouchedRavineDeathTrigger, detector.IsTouchingRavineDeathTrigger));
    }

    /// <summary>
    /// Both visitors fall onto the prop in the same way and differ only in their tag, so the tag
    /// alone decides the result.
    /// </summary>
    [Theory]
    [InlineData(Tags.k_truckCollider, true)]
    [InlineData("", false)]
    public void A_prop_on_the_ground_still_notices_a_vehicle(string tag, bool isHit)
    {
        using var game = HeadlessGame.Open();
        game.World.Create("Ground", ground => ground.Add<BoxCollider>().Size = new Vector2(20, 1));
        var prop = game.World.Create("Prop", prop =>
        {
            prop.Add<Body>();
            prop.Add<BoxCollider>();
            prop.Add<CollisionDetector>();
        }, localPose: Pose.At(0, 1)).Require<CollisionDetector>();
        // The visitor starts above the prop, which has the ground below it: that other contact
        // must not hide the vehicle's.
        game.World.Create("Visitor", visitor =>
        {
            visitor.Tag = tag;
            visitor.Add<Body>();
            visitor.Add<BoxCollider>();
        }, localPose: Pose.At(0, 2));
        game.Run(1);
        Assert.Equal(isHit, prop.Contact);
    }
}
