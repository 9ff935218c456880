using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Takes the speed of who comes too fast: against the gate of a lift, long vehicles would rear up.</summary>
internal sealed class SoftStop : Component
{
    private const float k_height = 3, k_entry = 2.5f;   // it holds whoever has all wheels in it
    private const float k_braking = 50;                 // how much speed it takes in a second

    private float m_length, m_calm;
    private TruckController? m_vehicle;

    /// <param name="calm">The speed that it leaves.</param>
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
        if (m_vehicle.IsAlive() && m_vehicle.RigidBodyNear.Velocity.X > m_calm && m_vehicle.PlayerPosition - Owner.Position.X is var way
            && way > k_entry && way < m_length)
            foreach (var body in m_vehicle.AllRigidbodies) body.Velocity -= new Vector2(k_braking * seconds, 0);
        m_vehicle = null;
    }
}
