using Engine;

namespace BobbleRally;

/// <summary>
/// A vehicle that hits a loose thing, directly or with another one, drives it ahead for a moment. Then the thing rolls aside, comes to rest between both
/// lanes, and the vehicle passes it.
/// </summary>
internal sealed class KnockedAside : Component
{
    private const float k_driven = 1.8f, k_aside = 0.6f;        // seconds
    private const float k_drag = 1.5f;

    private Body m_body = null!;
    private string m_side = CollisionLayers.k_player;
    private float m_lane;
    private float? m_sinceHit;

    protected override void OnCreated() => m_body = Owner.Require<Body>();

    protected override void OnEnabled()
    {
        m_body.Damping = 0;
        if (m_sinceHit >= k_driven) Owner.Layer = CollisionLayers.Only(m_side);
        m_sinceHit = null;
    }

    protected override void OnContact(in Contact contact)
    {
        var other = contact.Other.Owner;
        if (m_sinceHit != null || other.FindAbove<TruckController>() == null && other.Get<KnockedAside>()?.m_sinceHit == null) return;
        m_side = Owner.Layer == CollisionLayers.Only(CollisionLayers.k_player) ? CollisionLayers.k_player : CollisionLayers.k_opponent;
        m_lane = Owner.Position.Z;
        m_sinceHit = 0;
    }

    protected override void OnPhysicsStep(float seconds)
    {
        if (m_sinceHit is not { } before || before > k_driven + k_aside) return;
        float now = before + seconds;
        m_sinceHit = now;
        if (now < k_driven) return;
        if (before < k_driven) LeaveLane();
        Owner.Position = Owner.Position with { Z = m_lane * (1 - CurveUtils.Smoothstep(MathF.Min((now - k_driven) / k_aside, 1))) };
    }

    private void LeaveLane()
    {
        Owner.Layer = CollisionLayers.Aside(m_side);
        m_body.Damping = k_drag;
    }
}
