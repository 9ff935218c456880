using Engine;

namespace BobbleRally;

/// <summary>In the air, the pedals turn the whole vehicle.</summary>
internal sealed class AirControl
{
    private const float k_shareOnShell = 0.4f;

    internal float m_midAirTorque = 5;

    /// <summary>It isn't turned faster than so.</summary>
    internal float m_midAirMaxRotate = 2;

    /// <param name="isShellGrounded">It lies on its roof or leans somewhere, and is turned with less force.</param>
    public void Turn(Body near, Body far, bool noseUp, bool noseDown, bool isShellGrounded)
    {
        float torque = 0.5f * (isShellGrounded ? k_shareOnShell : 1) * m_midAirTorque;
        if (noseUp && near.AngularVelocity < m_midAirMaxRotate) Turn(near, far, torque);
        if (noseDown && near.AngularVelocity > -m_midAirMaxRotate) Turn(near, far, -torque);
    }

    private static void Turn(Body near, Body far, float torque)
    {
        near.AddTorque(torque * near.Mass);
        far.AddTorque(torque * far.Mass);
    }
}
