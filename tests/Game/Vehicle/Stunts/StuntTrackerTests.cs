/*
 * Puts a vehicle into poses that a driver would reach by stunts and checks which events and how
 * much experience the StuntTracker makes of them. Watch comes first in each test, since it gives
 * the tracker its vehicle and starts the list of events, and what happened before is not in that
 * list. Then Drop, Spin or Tilt sets the pose, and running the world lets the tracker see it frame
 * by frame. The list keeps the order of the events, so the tests also compare which stunt began or
 * ended first.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class StuntTrackerTests
{
    [Theory]
    [InlineData(1, 300)]
    [InlineData(-1, 300)]
    public void Every_full_turn_in_the_air_is_a_flip_until_the_vehicle_lands(int direction, float xp)
    {
        using var game = HeadlessGame.Open();
        var (tracker, news) = Watch(game, out var truck);
        truck.Drop(5, ground: 60);
        Spin(truck, direction * 300);
        game.Run(0.85);
        Assert.Empty(news);                                 // it has turned by 255 degrees
        // At 300 degrees per second, 0.95 seconds make 285 degrees. So the tracker counts the flip
        // somewhat before the turn is complete.
        game.Run(0.1);
        string name = direction > 0 ? "StuntBackFlip" : "StuntFlip";
        Assert.Equal([$"StuntStart {name}"], news);
        Assert.Equal((true, xp, xp), (tracker.IsFlipping, tracker.XP, tracker.LevelXP));
        // After 2.15 seconds it has turned by 645 degrees, enough for the second flip and not for
        // a third.
        game.Run(1.2);
        Assert.Equal(2, news.Count(line => line == $"StuntStart {name}"));
        truck.Drop(5);
        game.Run(0.5);
        // The end of the flip is the last entry but one, because landing brings one more event
        // after it.
        Assert.Equal($"StuntEnd {name}", news[^2]);
        Assert.False(tracker.IsFlipping);
    }

    [Theory]
    [InlineData(1.3f, 0)]
    [InlineData(2f, 200)]
    public void A_long_jump_earns_all_of_its_time(float seconds, float xp)
    {
        using var game = HeadlessGame.Open();
        var (tracker, news) = Watch(game, out var truck);
        game.Run(0.5);
        // Without gravity and speed, the vehicle hangs at its new height for exactly the chosen
        // time. Gravity has to return afterwards, or it would not settle on the ground.
        truck.RigidBodyNear.World.Physics.Gravity = Vector2.Zero;
        truck.Owner.Position += new Vector3(0, 20, 0);
        foreach (var body in truck.AllRigidbodies) body.Stop();
        game.Run(seconds);
        truck.Owner.Position -= new Vector3(0, 20, 0);
        truck.World.Physics.Gravity = new Vector2(0, -9.81f);
        game.Run(0.3);
        // The space at the end comes from Watch, which joins code and text, and these events have
        // no text.
        Assert.Equal(xp > 0 ? ["StuntAirStart ", "StuntAirEnd "] : [], news);
        // For 200 this allows 198 to 220, since time passes in whole frames. For 0 both bounds are
        // 0, so a short jump may earn nothing at all.
        Assert.InRange(tracker.LevelXP, xp * 0.99f, xp * 1.1f);
    }

    [Fact]
    public void A_wheelie_starts_after_a_second_and_lasts_until_the_front_comes_down()
    {
        using var game = HeadlessGame.Open();
        var (tracker, news) = Watch(game, out var truck);
        game.Run(0.5);
        Tilt(truck, 20);
        game.Run(0.9);
        Assert.Empty(news);
        game.Run(1);
        Assert.Equal(["StuntStart StuntWheelie"], news);
        // Of 1.9 seconds at this angle, the first one or so earns nothing, which leaves about 0.9
        // seconds that count.
        Assert.InRange(tracker.XP, 50, 110);
        truck.Drop(5);
        game.Run(0.3);
        Assert.Equal("StuntEnd StuntWheelie", news[^1]);
    }

    /// <summary>On its rear wheels, or caught on something without touching the ground.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_hangs_on_one_spot_doesnt_fill_the_chest_by_waiting(bool isInAir)
    {
        using var game = HeadlessGame.Open();
        var (tracker, news) = Watch(game, out var truck);
        game.Run(0.5);
        Tilt(truck, 20, height: isInAir ? 20 : 0);
        game.Run(180);
        // The stunt ends although the pose is still held, so the tracker itself has to stop
        // counting after a while.
        Assert.Equal(isInAir ? ["StuntAirStart ", "StuntAirEnd "] : ["StuntStart StuntWheelie", "StuntEnd StuntWheelie"], news);
        Assert.InRange(tracker.XP, 100, 500);
        float xp = tracker.XP;
        truck.Drop(40, ground: 60);
        Spin(truck, 300);
        game.Run(1.2);
        // The bodies turn by 360 degrees in 1.2 seconds, which is one flip. The exact sum also
        // shows that the waiting adds nothing more.
        Assert.Equal(xp + 300, tracker.XP);         // elsewhere, stunts count again
    }

    [Theory]
    [InlineData("Tank", false)]         // its first and last wheels never touch an even road
    [InlineData("MonsterRod", true)]    // the bar behind it does
    public void Gas_on_an_even_road_is_a_stunt_only_for_who_rears_up(string vehicle, bool rearsUp)
    {
        using var game = HeadlessGame.Open();
        var (_, news) = Watch(game, out var truck, vehicle);
        truck.RightInput = true;
        game.Run(8);
        Assert.Equal(rearsUp ? ["StuntStart StuntWheelie", "StuntEnd StuntWheelie"] : [], news);
        Assert.False(truck.IsDead);
    }

    /// <summary>With all its wheels in the air, it stands neither in front nor behind.</summary>
    [Fact]
    public void Who_has_reared_up_onto_the_bar_stands_on_no_nose()
    {
        using var game = HeadlessGame.Open();
        var (_, news) = Watch(game, out var truck, "MonsterRod");
        game.Run(0.5);
        // The centre is read before the loop, because the loop moves this body too.
        var middle = truck.RigidBodyNear.Position;
        var turn = Matrix3x2.CreateRotation(float.DegreesToRadians(75));
        foreach (var body in truck.Owner.FindAllBelow<Body>())
            body.Place(middle + Vector2.UnitY + Vector2.Transform(body.Position - middle, turn), body.Angle + 75);
        // Frames are run one by one because the turning has to be stopped before each of them. 1.6
        // seconds are more than a wheelie needs to start.
        for (float time = 0; time < 1.6f; time += World.FrameSeconds)
        {
            truck.RigidBodyNear.AngularVelocity = truck.RigidBodyFar.AngularVelocity = 0;       // or it would fall over
            game.World.Frame();
        }
        Assert.Equal((true, false, false), (truck.AreWheelsGrounded, truck.StandsInFront, truck.StandsBehind));
        Assert.Equal(["StuntStart StuntWheelie"], news);
    }

    [Fact]
    public void A_locked_chest_takes_no_experience_and_opens_when_its_time_has_come()
    {
        using var game = HeadlessGame.Open();
        var (tracker, news) = Watch(game, out var truck);
        // An XP of -1 marks the chest as locked. The flip is still announced, but neither XP nor
        // LevelXP grows.
        tracker.XP = -1;
        truck.Drop(5, ground: 60);
        Spin(truck, 300);
        game.Run(1.2);
        Assert.Equal((1, -1, 0), (news.Count, tracker.XP, tracker.LevelXP));
        tracker.UnlockTime = game.World.Time.UtcNow.AddSeconds(-1);
        game.World.Frame();
        Assert.Equal(0, tracker.XP);
        // The frame that opens the chest also sets a new UnlockTime, more than 21 hours ahead.
        Assert.True(tracker.UnlockTime > game.World.Time.UtcNow.AddHours(21));
    }

    private static (StuntTracker, List<string>) Watch(HeadlessGame game, out TruckController truck, string vehicle = "Vossik")
    {
        truck = game.AddVehicle(vehicle: vehicle);
        var tracker = Game.Player.StuntTracker;
        tracker.SetTruckController(truck);
        var news = new List<string>();
        EventRouter.Global.Subscribe((code, text) => news.Add($"{code} {text}"),
            UIEventCode.StuntStart, UIEventCode.StuntEnd, UIEventCode.StuntAirStart, UIEventCode.StuntAirEnd);
        return (tracker, news);
    }

    /// <summary>
    /// Kinematic bodies keep the speed they are given, whatever gravity does, so the angle is
    /// simply speed times time. A positive speed makes a backflip.
    /// </summary>
    private static void Spin(TruckController truck, float speed)
    {
        foreach (var shell in (Body[])[truck.RigidBodyNear, truck.RigidBodyFar])
        {
            shell.Motion = BodyMotion.Kinematic;
            shell.AngularVelocity = speed;
        }
    }

    /// <summary>Holds the vehicle at this angle, standing on its rear wheels or hanging above the ground.</summary>
    private static void Tilt(TruckController truck, float angle, float height = 0)
    {
        // The mount of the last axle's right wheel, in the coordinates of the shell, is the point
        // around which the vehicle tilts.
        var mount = truck.m_axles[^1].m_right.m_wheelJoint!.Anchor;
        var rear = truck.RigidBodyNear.ToWorld(mount) + new Vector2(0, height);
        foreach (var shell in (Body[])[truck.RigidBodyNear, truck.RigidBodyFar])
        {
            shell.Motion = BodyMotion.Kinematic;
            shell.Stop();
            // Subtracting the turned mount brings it back to the same point in the world. With the
            // mount at (-1, 0) and 90 degrees, it turns to (0, -1), so the shell is placed one
            // unit above the rear point.
            shell.Place(rear - Vector2.Transform(mount, Matrix3x2.CreateRotation(float.DegreesToRadians(angle))), angle);
        }
    }
}
