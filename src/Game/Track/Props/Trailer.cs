/*
 * Joins a bed, two wheels and one or two gates, each a body of its own, into a trailer that stands
 * on its wheels. The bed is created first, because wheels and gates are hinged to it. Heights are
 * measured from the prop's origin, where the wheels touch the ground.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A trailer whose open gate is a ramp. Fast vehicles leap off its bed; if it has a second gate, slow ones can roll down.</summary>
internal static class Trailer
{
    private const float k_length = 5, k_height = 1, k_thickness = 0.18f, k_mass = 2;
    private const float k_wheelRadius = 0.4f, k_wheelMass = 0.3f, k_wheelPlace = 1.5f;
    private const float k_gateLength = 2.6f, k_gateThickness = 0.12f, k_gateMass = 0.3f, k_gateAngle = 22, k_gatePlay = 12;

    public static void Build(SceneObject prop, string model, bool hasFarGate)
    {
        var bed = prop.Require<PropObject>().m_master = PropTemplates.AddBody(prop, "Bed", k_mass);
        var floor = bed.Owner.Add<BoxCollider>();
        floor.Size = new Vector2(k_length, k_thickness);
        floor.Offset = new Vector2(0, k_height - k_thickness / 2);
        floor.Friction = TrackFloor.k_friction;
        WorldLook.AddTo(bed.Owner, model);
        AddWheel(prop, bed, -k_wheelPlace);
        AddWheel(prop, bed, k_wheelPlace);
        AddGate(prop, bed, side: -1);
        if (hasFarGate) AddGate(prop, bed, side: 1);
    }

    private static void AddWheel(SceneObject prop, Body bed, float place)
    {
        // With its centre one radius up, the wheel reaches from 0 to 0.8, just clear of the bed's
        // underside at 0.82.
        var wheel = PropTemplates.AddBody(prop, "Wheel", k_wheelMass, Pose.At(place, k_wheelRadius));
        var tyre = wheel.Owner.Add<CircleCollider>();
        tyre.Radius = k_wheelRadius;
        tyre.Friction = TrackFloor.k_friction;
        wheel.Owner.Add<HingeJoint>().Connected = bed;
        WorldLook.AddTo(wheel.Owner, "trailerwheels");
    }

    private static void AddGate(SceneObject prop, Body bed, int side)
    {
        // The gate slopes down and away from the bed: 2.6 * sin(22°) is about 0.97, so its upper
        // face drops from 1 to nearly 0. The hinge's play lets it settle on uneven ground.
        var gate = PropTemplates.AddBody(prop, "Gate", k_gateMass, Pose.At(side * k_length / 2, k_height, 0, -side * k_gateAngle));
        var ramp = gate.Owner.Add<BoxCollider>();
        ramp.Size = new Vector2(k_gateLength, k_gateThickness);
        // Puts the body's origin at the upper corner next to the bed, so that the hinge sits there
        // and the ramp begins level with the floor.
        ramp.Offset = new Vector2(side * k_gateLength, -k_gateThickness) / 2;
        ramp.Friction = TrackFloor.k_friction;
        var hinge = gate.Owner.Add<HingeJoint>();
        hinge.Connected = bed;
        hinge.Limits = (-k_gatePlay, k_gatePlay);
        WorldLook.AddTo(gate.Owner, "trailergate", side < 0 ? Pose.Identity : Pose.Identity with { Scale = new Vector3(-1, 1, 1) });
    }
}
