using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class TruckControllerTests
{
    [Fact]
    public void A_reset_before_the_start_line_stands_on_the_tilted_platform()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        var platform = game.World.Create("Start");
        platform.Pose = Pose.At(3, 20, 0, degrees: 10);
        game.World.Create("Course").Add<TestCourse>().Platform = platform;

        truck.ResetPosition(-5, truck.m_spawnHeight, isReplay: false);
        Assert.Equal(10, truck.RigidBodyNear.Angle, 0.01f);
        var shell = platform.Pose.ToLocal(truck.m_nearPhysicsShell!.Position);
        Assert.Equal((-5, truck.m_spawnHeight), (MathF.Round(shell.X, 3), MathF.Round(shell.Y, 3)));
        foreach (var axle in truck.m_axles)
            Assert.Equal(axle.m_wheelRadius, platform.Pose.ToLocal(axle.m_left.m_wheelCollider.Position).Y, 0.001f);
        game.Run(1);
        Assert.Equal(10, truck.RigidBodyNear.Angle, 0.01f);     // the vehicle is held until the race starts
    }

    [Fact]
    public void Fuel_burns_only_for_the_player_in_a_running_race_and_without_it_nothing_drives()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        var ghost = game.AddVehicle(name: TruckController.k_opponentName);
        var course = game.World.Create("Course").Add<TestCourse>();
        game.Run(1);
        Assert.Equal(1, truck.FuelLevel);
        course.IsRacing = true;
        game.Run(0.1 * truck.m_maxFuel);
        Assert.Equal((0.9f, 1), (MathF.Round(truck.FuelLevel, 2), ghost.FuelLevel));
        game.Run(46);
        truck.RightInput = true;
        game.Run(1);
        Assert.Equal((false, false), (truck.RightInput, truck.IsDead));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void In_the_air_the_option_swaps_what_both_pedals_do(bool isInverted)
    {
        using var game = HeadlessGame.Open();
        Game.Settings.InvertedControls = isInverted;
        var truck = game.AddVehicle();
        foreach (bool gas in (bool[])[true, false])
        {
            truck.Drop(5, ground: 100);
            game.Run(0.4);      // a pedal that is pressed sooner is meant for the road, which the option doesn't change
            (truck.RightInput, truck.LeftInput) = (gas, !gas);
            game.Run(0.5);
            Assert.Equal(gas != isInverted, truck.RigidBodyNear.AngularVelocity > 0);
            Assert.InRange(MathF.Abs(truck.RigidBodyNear.AngularVelocity), 5, 1000);
        }
    }

    [Fact]
    public void A_new_environment_brings_its_grip_and_its_dust_and_an_unknown_one_keeps_the_grip()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        var wheel = truck.m_axles[0].m_left.m_wheelCollider.Require<CircleCollider>();
        truck.EnvironmentType = "Forest";
        game.Run(0.1);
        Assert.Equal(truck.WheelFriction * truck.m_forestFrictionScale, wheel.Friction);
        var dust = truck.m_axles[0].m_left.m_groundDetector!.WheelSlipParticles[0];
        Assert.Equal(3000, dust.Data.SortingBias);

        truck.RightInput = true;
        game.Run(0.7);
        Assert.True(dust.IsEmitting && truck.AverageWheelSlip > 0.5f);
        truck.EnvironmentType = "Moon";
        game.Run(0.1);
        Assert.False(dust.IsAlive());
        Assert.Equal(truck.WheelFriction * truck.m_forestFrictionScale, wheel.Friction);
    }

    [Fact]
    public void The_visible_body_stands_between_the_shells_and_leans_with_them()
    {
        using var game = HeadlessGame.Open();
        var truck = game.AddVehicle();
        truck.ResetPosition(5, 9, isReplay: false);
        truck.RigidBodyFar.Place(new Vector2(5, 9.2f), 0);
        game.World.Frame();
        var body = truck.m_artShell!.Pose;
        Assert.Equal(0, Vector3.Distance(new Vector3(5, 9.1f, 0), body.Position), 0.001f);
        Assert.Equal(9.3f, body.ToWorld(new Vector3(0, 0, 1.3f)).Y, 0.01f);
        Assert.InRange(body.ToWorld(Vector3.UnitY).Y, 10, 10.1f);
        Assert.InRange(truck.m_axles[0].m_right.m_wheel!.Position.Z, -0.9f, -0.7f);
        Assert.InRange(truck.m_axles[0].m_left.m_wheel!.Position.Z, 0.7f, 0.9f);
    }
}
