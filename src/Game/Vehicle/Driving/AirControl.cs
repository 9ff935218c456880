using Engine;

namespace BobbleRally;

/// <summary>
/// In the air, the pedals turn the whole vehicle. A player who presses one there wants to turn, and nothing slows that; a pedal that is
/// still held from the ground turns the vehicle gently; and without a pedal it keeps its attitude, or lowers a raised nose.
/// </summary>
internal sealed class AirControl
{
    private const float k_shareOnShell = 0.4f;
    private const float k_dampingWhilePressed = 0.4f, k_dampingWithoutPedal = 7;
    private const float k_raised = 20, k_onItsBack = 130;      // degrees

    internal float m_midAirTorque = 5;

    /// <summary>The pedals turn the vehicle no faster than this.</summary>
    internal float m_midAirMaxRotate = 2;

    /// <summary>How much of the torque is taken back while a pedal is still held from the ground.</summary>
    internal float m_calm = 0.8f;

    /// <summary>Lowers a raised nose while there is no pedal, so that gas in small portions doesn't add up to a fall on the back.</summary>
    internal float m_settling;

    /// <summary>As the shells were built.</summary>
    internal float m_dampingOnGround;

    /// <summary>1 lifts the nose, -1 lowers it. In the air it is 0 once that pedal has been let go.</summary>
    private int m_heldFromGround;

    public void Step(Body near, Body far, bool noseUp, bool noseDown, bool areWheelsGrounded, bool isShellGrounded)
    {
        int turn = (noseUp ? 1 : 0) - (noseDown ? 1 : 0);
        if (areWheelsGrounded) m_heldFromGround = turn;
        else if (turn != m_heldFromGround) m_heldFromGround = 0;
        near.AngularDamping = far.AngularDamping = areWheelsGrounded ? m_dampingOnGround : DampingOf(turn, turn == m_heldFromGround, m_calm * m_midAirTorque);
        if (areWheelsGrounded) return;
        // A vehicle that lies on its roof, or leans somewhere, is turned with less force.
        if (turn == 0) Turn(near, far, -m_settling * RaisedNose(near));
        else if (turn * near.AngularVelocity < m_midAirMaxRotate) Turn(near, far, turn * (isShellGrounded ? k_shareOnShell : 1) * m_midAirTorque);
    }

    /// <summary>What slows the turn in the air.</summary>
    internal static float DampingOf(int turn, bool isHeldFromGround, float whileHeld) =>
        turn == 0 ? k_dampingWithoutPedal : isHeldFromGround ? whileHeld : k_dampingWhilePressed;

    /// <summary>From 0 to 1; none when it is on its back, where that would be the long way round.</summary>
    private static float RaisedNose(Body shell) =>
        MathF.IEEERemainder(shell.Angle, 360) is > 0 and < k_onItsBack and var angle ? MathF.Min(angle / k_raised, 1) : 0;

    private static void Turn(Body near, Body far, float torque)
    {
        near.AddTorque(0.5f * torque * near.Mass);
        far.AddTorque(0.5f * torque * far.Mass);
    }
}
