using System.Numerics;
using BobbleRally.Studio;
using Engine;

namespace BobbleRally.Tests;

public sealed class SamePlaceTests
{
    private const string k_vehicle = "Vossik";

    /// <summary>The numbers must be the same on every machine. They may change only if you change how vehicles drive.</summary>
    [Fact]
    public void The_same_pedals_lead_to_the_same_place_to_the_last_digit()
    {
        using var drive = new Drive(k_vehicle, Hills, prepare: world => world.Resources.Add($"vehicles/{k_vehicle}", MakeVehicle(world)));
        drive.Place(0);
        for (int second = 0; second < 20; second++)
        {
            drive.Truck.RightInput = second % 5 != 3;
            drive.Truck.LeftInput = second % 5 == 4;
            drive.Run(1);
        }
        var body = drive.Truck.RigidBodyNear;
        Assert.Equal((225.746536f, 2.81078124f, 19.8590469f), (body.Position.X, body.Position.Y, body.Angle));
    }

    private static Vector2[] Hills => [new(-50, 0), .. from i in Enumerable.Range(0, 200) select new Vector2(i * 2, 3 * Noise.At(i * 0.3f, 0)), new(1000, 0)];

    // Uses a vehicle of its own, because those in the content are often changed.
    private static VehicleData MakeVehicle(World world) => new(k_vehicle, "", "",
        new()
        {
            CentreOfMassOffset = new(0.2f, -0.25f), ForwardSpeed = 1500, MaxTorque = 3, ThrottleTime = 0.25f, WheelFriction = 1.3f, WheelMass = 0.15f,
            SuspensionStiffness = 2, SuspensionDamping = 0.6f, MidAirTorque = 17, MidAirMaxRotate = 180,
        },
        new([new(-2.2f, 0), new(-1.9f, -0.3f), new(1.9f, -0.3f), new(2.3f, 0), new(0.4f, 1.2f), new(-0.6f, 1.2f)]) { AngularDamping = 2.5f },
        [new(new(1.3f, -0.65f), 0.6f), new(new(-1.3f, -0.65f), 0.6f)],
        new(new(-1.5f, 0.5f)) { BreakForce = 1000 },
        VehicleData.Find(world, k_vehicle)!.Art);
}
