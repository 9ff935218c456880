using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Slows down vehicles that come in too fast. Without it, long vehicles would rear up against the gate of a lift.</summary>
internal sealed class SoftStop : Component
{
    private const float k_height = 3, k_entry = 2.5f;   // a vehicle is slowed down once all of its wheels are inside
    private const float k_braking = 50;                 // the speed that it takes per second

    private float m_length, m_calm;
    private TruckController? m_vehicle;

    /// <param name="calm">Slower vehicles aren't braked.</param>
    public static void AddTo(SceneObject floor, float length, float calm)
    {
        var above = floor.Add<BoxCollider>();
        above.Size = new Vector2(length, k_height);
        above.Offset = new Vector2(length, k_height) / 2;
        above.IsTrigger = true;
        var stop = floor.Add<SoftStop>();
        stop.m_length = length;
        stop.m_calm = calm;
    }

    protected override void OnEnabled() => m_vehicle = null;

    protected override void OnTrigger(in Overlap overlap) => m_vehicle ??= overlap.Other.Owner.FindAbove<TruckController>();

    protected override void OnPhysicsStep(float seconds)
    {
        if (m_vehicle.IsAlive()) Slow(m_vehicle, seconds);
        m_vehicle = null;
    }

    private void Slow(TruckController vehicle, float seconds)
    {
        float way = vehicle.PlayerPosition - Owner.Position.X;
        if (vehicle.RigidBodyNear.Velocity.X <= m_calm || way <= k_entry || way >= m_length) return;
        var bodies = vehicle.AllRigidbodies;
        for (int i = 0; i < bodies.Count; i++) bodies[i].Velocity -= new Vector2(k_braking * seconds, 0);        // in each step, so without an enumerator
    }
}
