using Engine;

namespace BobbleRally;

/// <summary>
/// In the air, the pedals turn the whole vehicle. A player who presses one there wants to turn, and nothing slows that. A pedal that is
/// still held from the ground is meant for the road: it turns the vehicle gently. And who lets go comes down on the wheels, however late, but
/// not well: a landing that wins speed is the player's own.
/// </summary>
internal sealed class AirControl
{
    private const float k_shareOnShell = 0.4f;          // a vehicle that lies on its roof, or leans somewhere, is turned with less force
    private const float k_dampingWhilePressed = 0.4f, k_dampingWithoutPedal = 10;
    private const float k_brisk = 20, k_least = 0.55f;  // metres a second, and the share of it below which no vehicle gets less steady
    private const float k_safe = 35, k_step = 20;       // degrees
    private const float k_diving = 2;                   // seconds in which swapped gas that is still held turns it more and more quickly
    private const float k_furthest = 22, k_soon = 0.2f; // degrees that a brake meant for the road turns it, and seconds to look ahead

    internal float m_midAirTorque = 5;

    /// <summary>The pedals turn the vehicle no faster than this.</summary>
    internal float m_midAirMaxRotate = 2;

    /// <summary>How strongly the turn is slowed at a brisk speed while a pedal is still held from the ground: above 1, it hardly turns.</summary>
    internal float m_calm = 0.8f;

    /// <summary>While there is no pedal, this torque brings a vehicle that leans too far to either side back onto its wheels.</summary>
    internal float m_settling;

    /// <summary>As the shells were built.</summary>
    internal float m_dampingOnGround;

    public AirPedals Pedals { get; } = new();

    /// <param name="isSwapped">For players who want to lower the nose with the gas.</param>
    public void Step(Body near, Body far, bool gas, bool brake, bool isSwapped, bool areWheelsGrounded, bool isShellGrounded, float seconds)
    {
        Pedals.Step(gas, brake, areWheelsGrounded, seconds);
        int turn = isSwapped ? -Pedals.Turning : Pedals.Turning;
        if (Pedals.HeldFromGround < 0 && turn * LeanSoon(near) > k_furthest) turn = 0;
        near.AngularDamping = far.AngularDamping =
            areWheelsGrounded ? m_dampingOnGround : DampingOf(turn, Pedals.HeldFromGround, near.Velocity.Length(), Pedals.AirTime);
        if (areWheelsGrounded) return;
        if (turn == 0)
        {
            // What already lies somewhere has come down.
            if (!isShellGrounded) Turn(near, far, -m_settling * LeanOf(near.Angle));
        }
        else if (turn * near.AngularVelocity < m_midAirMaxRotate) Turn(near, far, turn * (isShellGrounded ? k_shareOnShell : 1) * m_midAirTorque);
    }

    /// <summary>
    /// What slows the turn in the air. The faster a vehicle flies, the steadier it lies: better parts throw it further, and a pedal that is
    /// still held mustn't turn it further for that.
    /// </summary>
    /// <param name="heldFromGround">As <see cref="AirPedals.HeldFromGround"/>.</param>
    internal float DampingOf(int turn, int heldFromGround, float speed, float airTime)
    {
        if (turn == 0) return k_dampingWithoutPedal;
        if (heldFromGround == 0) return k_dampingWhilePressed;
        float calm = m_calm * m_midAirTorque * MathF.Max(speed / k_brisk, k_least);
        // Ramps throw the nose up. Gas that always lowered it gently would bring the vehicle down on its wheels without any hand.
        bool isDiving = heldFromGround > 0 && turn < 0;
        return isDiving ? MathF.Max(calm * (1 - airTime / k_diving), k_dampingWhilePressed) : calm;
    }

    /// <summary>The same in steps of twenty degrees.</summary>
    internal static float LeanOf(float angle) => ExcessOf(angle) / k_step;

    /// <summary>How far it leans beyond what its wheels can catch, in degrees: above 0 on its tail, below 0 on its nose.</summary>
    internal static float ExcessOf(float angle)
    {
        angle = MathF.IEEERemainder(angle, 360);
        return MathF.CopySign(MathF.Max(MathF.Abs(angle) - k_safe, 0), angle);
    }

    private static float LeanSoon(Body shell) => MathF.IEEERemainder(shell.Angle, 360) + shell.AngularVelocity * k_soon;

    private static void Turn(Body near, Body far, float torque)
    {
        near.AddTorque(0.5f * torque * near.Mass);
        far.AddTorque(0.5f * torque * far.Mass);
    }
}
