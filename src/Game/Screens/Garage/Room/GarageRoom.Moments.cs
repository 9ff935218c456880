using System.Collections;
using System.Numerics;
using Engine;
using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally;

// What happens to the vehicle on the turntable.
public sealed partial class GarageRoom
{
    /// <summary>From the first note of the fanfare, when a new vehicle begins to fall, to its great chord, on which it is celebrated.</summary>
    public const float ArrivalSeconds = 2;

    private const float k_dropHeight = 2.6f, k_arrivalHeight = 6, k_falling = 0.7f, k_charging = 1.1f, k_paper = 0.23f;

    private Truck? m_truck;

    /// <summary>The vehicle drops in, and the one before it drives off.</summary>
    public void Show(Truck truck)
    {
        if (truck != m_truck) Place(truck, k_dropHeight);
    }

    /// <summary>The vehicle greets the player with its motor.</summary>
    public void Rev()
    {
        EventRouter.Global.RouteEvent(AudioEventCode.UIEngineRev);
        Vehicle?.Rock(2.2f);
    }

    /// <summary>A new vehicle has the room to itself: it falls, turns around and stands in a rain of paper.</summary>
    public void Present(Truck truck)
    {
        m_camera.IsAlone = true;
        m_light.Shadows = s_fineShadows;
        Place(truck, k_arrivalHeight);
        m_turntable.Spin(2, k_restHeading);
        Run(Welcome(Vehicle!));
    }

    /// <summary>The camera looks past the panel again.</summary>
    public void EndPresentation()
    {
        m_camera.IsAlone = false;
        m_light.Shadows = s_shadows;
    }

    /// <summary>The vehicle shows which of its parts has just got better.</summary>
    public void Celebrate(Part part)
    {
        if (!Vehicle.IsAlive()) return;
        Vehicle.Kick(part == Part.Suspension ? 6.5f : 4);
        if (part == Part.Engine) Rev();
        if (part == Part.Tilt) Vehicle.Rock(-5);
        var before = Vehicle.Honours.Growth;
        Vehicle.Honours = m_truck!.Honours;
        if (part == Part.Tyres) PulseWheels(Vehicle.Model);
        else if (Vehicle.Model.Fittings.CopyNewest(before) is { } piece) ShowOff(piece);
        else Pulse.Start(Vehicle.Model.Body);
        GarageEffects.ThrowSparks(Vehicle.Owner, PlaceOf(part));
    }

    /// <summary>A new piece pops out of the vehicle.</summary>
    private static void ShowOff(SceneObject piece)
    {
        Pulse.Start(piece);
        piece.Add<Vanishing>().Seconds = Pulse.k_seconds;
        GarageEffects.ThrowSparks(piece, Vector3.Zero);
    }

    /// <summary>The vehicle spins until its colours have changed.</summary>
    public void Supercharge(Action then)
    {
        if (Vehicle.IsAlive()) Run(Charge(Vehicle, then));
    }

    /// <summary>The vehicle wears honours that the player hasn't earned yet, and sparkles.</summary>
    public void TryOn(Honours honours)
    {
        if (!Vehicle.IsAlive()) return;
        if (honours.Metal != m_truck!.Honours.Metal) m_glints.Play();
        else m_glints.Stop();
        Vehicle.Honours = honours;
        Pulse.Start(Vehicle.Model.Body);
        m_turntable.Spin(1, k_restHeading);
    }

    /// <summary>The vehicle is celebrated with a rain of paper.</summary>
    public void Honour()
    {
        if (!Vehicle.IsAlive()) return;
        Vehicle.Kick(6);
        foreach (float side in (ReadOnlySpan<float>)[-2.4f, -0.8f, 0.8f, 2.4f])         // out of the vehicle, and all behind the mascot's face
            Confetti.Shoot(World, Pose.Looking(new(0.6f * side, 1, 2), new(1.5f * side, 5, 3.8f)), m_turntable.Owner.Parent, k_paper);
        Rev();
    }

    private void Place(Truck truck, float height)
    {
        if (Vehicle.IsAlive()) Vehicle.Owner.Add<DrivingOff>();
        m_glints.Stop();
        m_truck = truck;
        Vehicle = World.Create("Vehicle", vehicle => DisplayVehicle.AddTo(vehicle, truck.Data), m_turntable.Owner, Pose.At(0, k_top)).Require<DisplayVehicle>();
        Vehicle.Honours = truck.Honours;
        Vehicle.Drop(height);
        m_camera.Height = truck.Data.Height;
    }

    private IEnumerator Welcome(DisplayVehicle vehicle)
    {
        yield return Wait.RealSeconds(k_falling);
        GarageEffects.ThrowSparks(m_turntable.Owner, Vector3.Zero);
        yield return Wait.RealSeconds(ArrivalSeconds - k_falling);
        if (Vehicle == vehicle) Honour();
    }

    private IEnumerator Charge(DisplayVehicle vehicle, Action then)
    {
        var honours = vehicle.Honours;
        vehicle.Honours = honours with { IsSupercharged = false };
        m_turntable.Spin(2, k_restHeading);
        yield return Wait.RealSeconds(k_charging);
        if (!vehicle.IsAlive()) yield break;
        vehicle.Honours = honours with { IsSupercharged = true };
        vehicle.Kick(6);
        GarageEffects.ThrowSparks(vehicle.Owner, PlaceOf(Part.Suspension));
        Rev();
        yield return Wait.RealSeconds(k_charging);
        then();
    }

    private static Vector3 PlaceOf(Part part) => part switch
    {
        Part.Engine => new(1.4f, 1.3f, 0),
        Part.Tyres => new(-1.3f, 0.5f, -0.9f),
        Part.Suspension => new(0, 0.5f, -0.6f),
        _ => new(0, 1.9f, 0),
    };

    private static void PulseWheels(VehicleModel model)
    {
        foreach (var axle in model.Axles)
        {
            Pulse.Start(axle.Right);
            Pulse.Start(axle.Left);
        }
    }
}
