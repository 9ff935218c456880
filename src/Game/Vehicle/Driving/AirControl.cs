using Engine;

namespace BobbleRally;

/// <summary>
/// In the air, the pedals turn the whole vehicle. A player who presses one there wants to turn, and nothing slows that; a pedal that is
/// still held from the ground turns the vehicle gently; and without a pedal the vehicle comes down on its wheels, but not well: a landing that
/// wins speed is the player's own.
/// </summary>
internal sealed class AirControl
{
    private const float k_shareOnShell = 0.4f;
    private const float k_dampingWhilePressed = 0.4f, k_dampingWithoutPedal = 7;
    private const float k_leaving = 0.3f;                                  // seconds in which a pedal is still meant for the road
    private const float k_brisk = 20, k_least = 0.4f;                      // metres a second, and the share of the slowest
    private const float k_safe = 35, k_step = 20;     // degrees

    internal float m_midAirTorque = 5;

    /// <summary>The pedals turn the vehicle no faster than this.</summary>
    internal float m_midAirMaxRotate = 2;

    /// <summary>How much of the torque is taken back while a pedal is still held from the ground.</summary>
    internal float m_calm = 0.8f;

    /// <summary>Lowers a nose that is raised too far while there is no pedal: who lets go, however late, isn't lost.</summary>
    internal float m_settling;

    /// <summary>As the shells were built.</summary>
    internal float m_dampingOnGround;

    /// <summary>1 lifts the nose, -1 lowers it. In the air it is 0 once that pedal has been let go.</summary>
    private int m_heldFromGround;

    private float m_airTime;

    public void Step(Body near, Body far, bool noseUp, bool noseDown, bool areWheelsGrounded, bool isShellGrounded, float seconds)
    {
        int turn = (noseUp ? 1 : 0) - (noseDown ? 1 : 0);
        m_airTime = areWheelsGrounded ? 0 : m_airTime + seconds;
        if (areWheelsGrounded || m_airTime < k_leaving && turn != 0) m_heldFromGround = turn;
        else if (turn != m_heldFromGround) m_heldFromGround = 0;
        near.AngularDamping = far.AngularDamping = areWheelsGrounded ? m_dampingOnGround : DampingOf(turn, turn == m_heldFromGround, m_calm * m_midAirTorque, near.Velocity.Length());
        if (areWheelsGrounded) return;
        // A vehicle that lies on its roof, or leans somewhere, is turned with less force.
        float share = isShellGrounded ? k_shareOnShell : 1;
        if (turn == 0) Turn(near, far, -share * m_settling * LeanOf(near.Angle));
        else if (turn * near.AngularVelocity < m_midAirMaxRotate) Turn(near, far, turn * share * m_midAirTorque);
    }

    /// <summary>
    /// What slows the turn in the air. The faster it flies, the steadier it lies: from the same ramp a pedal that is still held turns it as far
    /// with better parts, which throw it further.
    /// </summary>
    /// <param name="whileHeld">At a brisk speed.</param>
    internal static float DampingOf(int turn, bool isHeldFromGround, float whileHeld, float speed) =>
        turn == 0 ? k_dampingWithoutPedal : isHeldFromGround ? whileHeld * MathF.Max(speed / k_brisk, k_least) : k_dampingWhilePressed;

    /// <summary>How far it leans beyond what its wheels can catch, in steps of twenty degrees: above 0 on its tail, below 0 on its nose.</summary>
    internal static float LeanOf(float angle)
    {
        angle = MathF.IEEERemainder(angle, 360);
        return MathF.CopySign(MathF.Max(MathF.Abs(angle) - k_safe, 0), angle) / k_step;
    }

    private static void Turn(Body near, Body far, float torque)
    {
        near.AddTorque(0.5f * torque * near.Mass);
        far.AddTorque(0.5f * torque * far.Mass);
    }
}
