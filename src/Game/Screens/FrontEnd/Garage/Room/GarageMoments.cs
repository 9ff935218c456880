using System.Numerics;
using Engine;
using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally;

// What happens to the vehicle on the turntable.
public sealed partial class GarageRoom
{
    private const float k_dropHeight = 2.6f;

    private Truck? m_truck;

    /// <summary>It drops in, and the one before it drives off.</summary>
    public void Show(Truck truck)
    {
        if (truck == m_truck && Vehicle.IsAlive()) return;
        if (Vehicle.IsAlive()) Vehicle.Owner.Add<DrivingOff>();
        m_truck = truck;
        Vehicle = World.Create("Vehicle", vehicle => DisplayVehicle.AddTo(vehicle, truck.Data), m_turntable.Owner, Pose.At(0, k_top)).Require<DisplayVehicle>();
        Vehicle.IsSupercharged = truck.IsSupercharged;
        Vehicle.Drop(k_dropHeight);
    }

    /// <summary>The vehicle shows which of its parts has just got better.</summary>
    public void Celebrate(Part part)
    {
        if (!Vehicle.IsAlive()) return;
        Vehicle.Kick(part == Part.Suspension ? 6.5f : 4);
        if (part == Part.Engine) Vehicle.Rock(3.2f);
        if (part == Part.Tilt) Vehicle.Rock(-5);
        if (part == Part.Tyres) PulseWheels(Vehicle.Model);
        else Pulse.Start(Vehicle.Model.Body);
    }

    private static void PulseWheels(VehicleModel model)
    {
        foreach (var axle in model.Axles)
        {
            Pulse.Start(axle.Right);
            Pulse.Start(axle.Left);
        }
    }
}
