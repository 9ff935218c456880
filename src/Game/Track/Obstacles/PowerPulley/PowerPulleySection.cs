/*
 * Keeps the visible parts of a lift in step with its deck, whose height sets both ropes and the
 * counterweight in each frame. Physics steps wait for the deck to near the bottom and then open
 * the gate. Enabling shuts it again by removing its motor, which doubles as the mark that it is
 * open.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>One vehicle's lift: moves rope and counterweight with the deck, and opens the gate at the bottom.</summary>
internal sealed class PowerPulleySection : Component
{
    private const float k_arrived = 0.4f, k_openAngle = 98;
    private const float k_openSpeed = 120, k_openStrength = 4;

    // As studio/models/lift.py builds it, from the deck's near end.
    private const float k_wheels = 6.2f, k_ring = 4, k_ropeX = 6.3f, k_weightX = 10.4f, k_behind = 1.9f, k_weightRing = 1.5f;

    internal float m_depth;
    internal SceneObject m_deck = null!, m_rope = null!, m_weightRope = null!, m_weight = null!;

    /// <summary>Connects deck and gate.</summary>
    internal HingeJoint m_gate = null!;

    protected override void OnEnabled()
    {
        m_gate.Limits = (-0.01f, 0);
        m_gate.Motor = null;
        Hang();
    }

    protected override void OnPhysicsStep(float seconds)
    {
        // With a depth of 20, the gate opens once the deck is at -19.6 or lower.
        if (m_gate.Motor != null || m_deck.LocalPosition.Y > k_arrived - m_depth) return;
        m_gate.Limits = (-k_openAngle, 0);
        m_gate.Motor = new Motor(-k_openSpeed, k_openStrength);
    }

    protected override void OnFrame() => Hang();

    private void Hang()
    {
        // The rope lengths keep a constant sum: with a depth of 20 they go from 2.2 and 24.7 at
        // the top to 22.2 and 4.7 at the bottom.
        float height = m_deck.LocalPosition.Y, start = m_deck.LocalPosition.X, weight = k_weightRing - m_depth - height;
        Stretch(m_rope, start + k_ropeX, k_wheels - height - k_ring);
        Stretch(m_weightRope, start + k_weightX, k_wheels - weight);
        m_weight.LocalPosition = new Vector3(start + k_weightX, weight - k_weightRing, k_behind);
    }

    private static void Stretch(SceneObject rope, float x, float length) =>
        rope.LocalPose = Pose.At(x, k_wheels, k_behind) with { Scale = new Vector3(1, length, 1) };
}
