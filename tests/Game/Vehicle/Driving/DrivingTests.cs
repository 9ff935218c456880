/*
 * Tests the feel and the soundness of driving with whole vehicles: long runs over hills,
 * differences between vehicles, suspension, engine load, wheelies, turning in the air and tracks.
 * Most tests build a Drive on flat ground, place the truck, set its pedals and run for some
 * seconds before they read its bodies. The long runs come from Hills and the comparisons from
 * Measurements. The pedals keep their state between runs, so each test has to release one before
 * it tries the other alone.
 */
using System.Numerics;
using BobbleRally.Studio;
using Engine;

namespace BobbleRally.Tests;

public sealed class DrivingTests
{
    public static TheoryData<string> Vehicles => [.. Drive.Vehicles];

    [Theory]
    [MemberData(nameof(Vehicles))]
    public void A_minute_of_hills_leaves_wheels_body_and_mascot_whole(string vehicle)
    {
        var run = new Hills(seed: 1).Run(vehicle, seconds: 60);
        Assert.Null(run.MascotLostAt);
        Assert.InRange(run.DeepestWheel, 0, 0.45f);     // from 0.46 on, the middle of the smallest wheel would be in the ground
        Assert.InRange(run.Distance, 400, 1000);
    }

    [Fact]
    public void Any_two_vehicles_to_win_differ_by_a_fifth_in_three_ways_or_more()
    {
        // This world only serves to read the sets of vehicles.
        using var world = new World(new WorldSetup());
        var toWin = world.Resources.Find<SetLibraryData>("sets")!.Sets.SelectMany(set => set.Vehicles);
        // The array holds on to the results: as a lazy query, it would measure again in each pass
        // of the loops below.
        var vehicles = toWin.AsParallel().Select(vehicle => Measurements.Of(vehicle.Name)).ToArray();
        foreach (var one in vehicles)
            foreach (var other in vehicles.Where(other => other != one))
            {
                // The larger is divided by the smaller, so the order doesn't matter: 5 and 4 give
                // 1.25 and count as different, 5 and 4.5 give 1.11 and don't.
                var ratios = Skills(one).Zip(Skills(other), (a, b) => MathF.Max(a, b) / MathF.Min(a, b));
                Assert.True(ratios.Count(ratio => ratio >= 1.2f) >= 3, $"{one.Vehicle} and {other.Vehicle} feel alike.");
            }

        static float[] Skills(Measurements of) =>
        [
            of.TopSpeed, of.SecondsTo10, of.ReverseSpeed, of.SteepestClimb, of.SecondsForAirTurn, of.NoseLift, of.Drift, of.Rebound,
        ];
    }

    [Fact]
    public void An_awning_lets_its_vehicle_down_slowly() =>
        Assert.True(Measurements.Of("SandHopper").SecondsToFall >= 1.08f * Measurements.Of("Buggy").SecondsToFall);

    /// <summary>
    /// The results are records, so two runs have to agree in every number exactly, without any
    /// tolerance.
    /// </summary>
    [Fact]
    public void The_same_driving_always_ends_at_the_same_place() =>
        Assert.Equal(new Hills(seed: 2).Run("Buggy", seconds: 15), new Hills(seed: 2).Run("Buggy", seconds: 15));

    [Theory]
    [InlineData(0)]
    [InlineData(180)]       // on the roof
    public void The_body_stands_still_and_the_mascot_survives_only_the_right_way_up(float angle)
    {
        using var drive = new Drive("Vossik", Drive.Flat);
        drive.Truck.m_settling = 0;     // or it would land on its wheels
        drive.Place(5, ground: 2);
        drive.Truck.Owner.Pose = Pose.At(0, 0) with { Position = drive.Truck.Owner.Position };
        foreach (var body in drive.Truck.Owner.FindAllBelow<Body>())
        {
            // Each body is turned around the point (5, 4), so the vehicle keeps its shape: at 180
            // degrees, a body at (5, 3) goes to (5, 5).
            var arm = Vector2.Transform(body.Position - new Vector2(5, 4), Matrix3x2.CreateRotation(float.DegreesToRadians(angle)));
            body.Place(new Vector2(5, 4) + arm, body.Angle + angle);
        }
        drive.Run(4);
        Assert.Equal(angle != 0, drive.Truck.IsDead);
        // On the roof the mascot is lost, and there is no rest to measure.
        if (angle != 0) return;
        var before = drive.Truck.m_artShell!.Position;
        float leaning = drive.Truck.RigidBodyNear.Angle;
        drive.Run(1);
        // Four seconds have let the springs settle. In the fifth, the picture and the body may
        // hardly move.
        Assert.InRange(Vector3.Distance(before, drive.Truck.m_artShell.Position), 0, 0.002f);
        Assert.InRange(drive.Truck.RigidBodyNear.Angle - leaning, -0.1f, 0.1f);
    }

    [Fact]
    public void Gas_lifts_the_nose_and_its_torque_grows_with_the_throttle_time()
    {
        using var drive = new Drive("Vossik", Drive.Flat);
        var truck = drive.Truck;
        drive.Place(5);
        drive.Run(2);
        float rest = truck.RigidBodyNear.Angle;
        truck.m_throttleTime = 1;
        truck.RightInput = true;
        drive.Run(0.5f);
        // The load grows evenly over the throttle time: half of one second gives 0.5, and after
        // 1.5 seconds it has stopped at 1.
        Assert.Equal(0.5f, truck.NormalizedEngineLoad, 0.05f);
        drive.Run(1);
        Assert.Equal(1, truck.NormalizedEngineLoad);
        Assert.InRange(truck.RigidBodyNear.Angle - rest, 2, 15);

        truck.RightInput = false;
        truck.LeftInput = true;
        drive.Run(0.1f);
        // The brake doesn't take over the full load of the gas but starts anew: 0.1 of one second
        // gives about 0.1.
        Assert.InRange(truck.NormalizedEngineLoad, 0.05f, 0.2f);
        truck.LeftInput = false;
        drive.Run(0.1f);
        Assert.Equal(0, truck.NormalizedEngineLoad);
        // With no throttle time the load is full at once, so zero is a valid setting.
        truck.m_throttleTime = 0;
        truck.RightInput = true;
        drive.Run(0.1f);
        Assert.Equal(1, truck.NormalizedEngineLoad);
    }

    [Fact]
    public void In_the_air_gas_turns_the_nose_up_the_brake_down_and_neither_beyond_the_limit()
    {
        using var drive = new Drive("Micro", Drive.Flat);
        var truck = drive.Truck;
        var body = drive.Truck.RigidBodyNear;
        drive.Place(5, ground: 500);
        // The wait makes sure that the gas is pressed in the air and not while taking off, which
        // would turn the vehicle less.
        drive.Run(0.4f);
        truck.RightInput = true;
        drive.Run(3);
        Assert.InRange(body.AngularVelocity, truck.m_midAirMaxRotate * 0.9f, truck.m_midAirMaxRotate * 1.1f);
        truck.RightInput = false;
        truck.LeftInput = true;
        drive.Run(4);
        // The brake has to undo the whole spin from the gas first and then reach the same limit
        // the other way.
        Assert.InRange(body.AngularVelocity, -truck.m_midAirMaxRotate * 1.1f, -truck.m_midAirMaxRotate * 0.9f);
    }

    [Theory]
    [MemberData(nameof(Vehicles))]
    public void A_fall_of_ten_metres_presses_no_wheel_through_the_body_and_ends_where_the_next_start_begins(string vehicle)
    {
        using var drive = new Drive(vehicle, Drive.Flat);
        var truck = drive.Truck;
        float pressed = 0;
        drive.Place(5, ground: 10);
        // The condition never holds, so Until runs for all 7 seconds and serves to look at the
        // wheels at every check.
        drive.Until(() =>
        {
            pressed = MathF.Max(pressed, truck.m_axles.SelectMany(axle => axle.m_sides).Max(side => side.m_wheelJoint!.Translation));
            return false;
        }, atMost: 7);
        // At least 0.3 shows that the springs gave way at all. The upper limit is the vehicle's
        // own stop and a little tolerance.
        Assert.InRange(pressed, 0.3f, VehicleData.Find(drive.World, vehicle)!.SuspensionStop + 0.03f);
        Assert.False(truck.IsDead);
        // The middle between both shells has to come to rest at the height at which a truck is
        // placed at the start.
        Assert.Equal(truck.m_spawnHeight, (truck.RigidBodyNear.Position.Y + truck.RigidBodyFar.Position.Y) / 2, 0.02f);
    }

    [Fact]
    public void Gas_holds_a_MonsterRod_on_its_rear_wheels_for_thirty_metres_and_letting_go_puts_it_down()
    {
        using var drive = new Drive("MonsterRod", Drive.Flat);
        var truck = drive.Truck;
        drive.Place(5);
        drive.Run(1);
        truck.RightInput = true;
        Assert.NotNull(drive.Until(() => !truck.StandsInFront, atMost: 1));
        float start = truck.PlayerPosition, highest = 0;
        // Notes the highest angle until the front wheels are down again, or for 20 seconds.
        drive.Until(() =>
        {
            highest = MathF.Max(highest, truck.RigidBodyNear.Angle);
            return truck.StandsInFront;
        }, atMost: 20);
        Assert.InRange(highest, 22, 30);
        Assert.InRange(truck.PlayerPosition - start, 30, 60);

        // Two seconds on the brake end the first wheelie, so that the second starts afresh.
        truck.RightInput = false;
        truck.LeftInput = true;
        drive.Run(2);
        truck.RightInput = true;
        truck.LeftInput = false;
        Assert.NotNull(drive.Until(() => truck.RigidBodyNear.Angle > 20, atMost: 2));
        truck.RightInput = false;
        Assert.NotNull(drive.Until(() => truck.StandsInFront, atMost: 0.7f));
    }

    [Theory]
    [InlineData(false, true, 360, 900)]     // the player presses the gas in the air: the vehicle flips
    [InlineData(true, true, 30, 120)]       // the gas is held since before the jump: it turns slowly
    [InlineData(true, false, -5, 25)]       // without gas, it keeps its angle
    public void A_spinning_vehicle_in_the_air_does_what_the_pedal_asks(bool gasOnGround, bool gasInAir, float least, float most)
    {
        using var drive = new Drive("Vossik", Drive.Flat);
        drive.Place(5);
        drive.Run(1);
        drive.Truck.RightInput = gasOnGround;
        drive.Run(1);
        drive.Place(5, ground: 400);
        // Only the player without gas on the ground waits, so that his press counts as one in the
        // air.
        if (!gasOnGround) drive.Run(0.4f);
        // Both shells get the same spin, as they are the two halves of one vehicle and would
        // otherwise work against each other.
        foreach (var shell in (Body[])[drive.Truck.RigidBodyNear, drive.Truck.RigidBodyFar]) shell.AngularVelocity = 60;
        drive.Truck.RightInput = gasInAir;
        drive.Run(3);
        Assert.InRange(drive.Truck.RigidBodyNear.Angle, least, most);
    }

    [Fact]
    public void Gas_in_small_portions_throws_no_MonsterRod_on_its_back()
    {
        using var drive = new Drive("MonsterRod", Drive.Flat);
        drive.Place(5, ground: 400);
        // Four times half a second with gas and half a second without, 4 seconds in all.
        for (int tap = 0; tap < 4; tap++)
            foreach (bool gas in (bool[])[true, false])
            {
                drive.Truck.RightInput = gas;
                drive.Run(0.5f);
            }
        Assert.InRange(drive.Truck.RigidBodyNear.Angle, 0, 60);
    }

    [Theory]
    [InlineData(-0.5f, -0.2f)]      // the wheel was pressed into the ground
    [InlineData(2.1f, 0.4f)]        // the wheel was pushed out of its spring
    public void A_wheel_out_of_place_comes_back_above_the_ground(float travel, float height)
    {
        using var drive = new Drive("Vossik", Drive.Flat);
        var truck = drive.Truck;
        drive.Place(5);
        // The shells are held in place, so that only the wheels can move to put things right.
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Kinematic;
        var wheel = truck.m_axles[0].m_right.m_wheelJoint!;
        // Solved for the wheel: the shell's height, the anchor and the travel add up to the wanted
        // height, such as -0.2 for a wheel in the ground.
        foreach (var shell in (Body[])[truck.RigidBodyNear, truck.RigidBodyFar]) shell.Place(new Vector2(5, height - wheel.Anchor.Y - travel), 0);
        foreach (var axle in truck.m_axles)
            foreach (var side in (TruckController.AxleWheel[])[axle.m_left, axle.m_right])
            {
                var joint = side.m_wheelJoint!;
                // The wheels are moved after the shells, because their places are derived from the
                // shell's new pose.
                joint.Connected!.Place(truck.RigidBodyNear.ToWorld(joint.Anchor + new Vector2(0, travel)), 0);
            }
        drive.Run(0.1f);
        Assert.InRange(wheel.Connected!.Position.Y, 0.1f, 2);
    }

    [Fact]
    public void The_wheels_of_a_track_turn_as_fast_as_the_slowest_on_the_ground()
    {
        using var drive = new Drive("Vossik", Drive.Flat);
        var truck = drive.Truck;
        truck.m_tank = true;
        truck.m_throttleTime = 1;
        drive.Place(5);
        drive.Run(1);
        truck.RightInput = true;
        drive.Run(0.5f);
        var spins = truck.m_axles.SelectMany(axle => new[] { axle.m_left, axle.m_right })
            .Select(side => side.m_wheelJoint!.Connected!.AngularVelocity).ToList();
        Assert.InRange(spins.Max() - spins.Min(), 0, 150);
        // Driving forward is a negative spin, so the maximum is the slowest wheel, and even that
        // one has to turn.
        Assert.True(spins.Max() < -50);
    }
}
