/*
 * Hangs a deck on a static body by a vertical slider whose motor can carry the deck but not a
 * vehicle as well, so a load pushes it down to the lower limit and the motor raises it afterwards.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A floating platform that sinks a little under a vehicle, and comes up again.</summary>
internal static class Raft
{
    private const float k_thickness = 0.5f, k_dip = 0.3f;
    private const float k_massOfUnit = 0.4f, k_gravity = 9.81f;
    private const float k_riseSpeed = 1.5f, k_lift = 12;        // less than the weight of any vehicle

    public static void Build(SceneObject prop, string model, float length)
    {
        var water = prop.Add<Body>();
        water.Motion = BodyMotion.Static;
        float mass = length * k_massOfUnit;
        var deck = prop.Require<PropObject>().m_master = PropTemplates.AddBody(prop, "Deck", mass);
        var floor = deck.Owner.Add<BoxCollider>();
        floor.Size = new Vector2(length, k_thickness);
        floor.Offset = new Vector2(0, -k_thickness / 2);
        floor.Friction = TrackFloor.k_friction;
        var slider = prop.Add<SliderJoint>();
        slider.Connected = deck;
        slider.Angle = 90;
        slider.Limits = (-k_dip, 0);
        // For a length of 5 the mass is 2, so the motor's force is 2 * 9.81 + 12 = 31.62, and 12
        // of it is left to lift a load.
        slider.Motor = new Motor(k_riseSpeed, mass * k_gravity + k_lift);
        WorldLook.AddTo(deck.Owner, model);
    }
}
