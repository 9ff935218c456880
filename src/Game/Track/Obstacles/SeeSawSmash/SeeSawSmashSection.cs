using Engine;

namespace BobbleRally;

/// <summary>
/// One vehicle's ladle; this component belongs to the ladle itself. It begins to turn when a vehicle stands on its
/// plate, and goes on for a while afterwards.
/// </summary>
public sealed class SeeSawSmashSection : Component
{
    private const float k_rotateForce = 1500;
    private const float k_rotateDelay = 2;          // seconds

    internal PressPad m_button = null!;

    private Body m_arm = null!;
    private float m_armTimer;

    /// <summary>A factor for the torque, for the vehicle in this lane. 4 is enough for the first vehicle.</summary>
    public float RotateForceScale { get; set; } = 4;

    public bool IsTurning => m_armTimer > 0;

    protected override void OnCreated() => m_arm = Owner.Require<Body>();

    protected override void OnEnabled() => m_armTimer = -1;

    protected override void OnPhysicsStep(float seconds)
    {
        if (m_button.IsPressed) m_armTimer = k_rotateDelay;
        if (m_armTimer <= 0) return;
        m_arm.AddTorque(-RotateForceScale * k_rotateForce);
        m_armTimer -= seconds;
    }
}
