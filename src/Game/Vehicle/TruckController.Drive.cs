using Engine;

namespace BobbleRally;

public sealed partial class TruckController
{
    private float m_currentFuel;
    private bool m_reversing, m_isMotorOn;

    /// <summary>Shared by all wheels; each makes its own of it. Driving forwards is a turn to the right, so the speed is below 0.</summary>
    private Motor m_motor;

    /// <summary>1 is a full tank.</summary>
    public float FuelLevel => m_currentFuel / m_maxFuel;

    public float NormalizedEngineLoad => m_motor.Strength / m_maxTorque;

    public void RefillFuel()
    {
        m_currentFuel = m_maxFuel;
        Refuelled?.Invoke();
    }

    private void BurnFuel(float seconds)
    {
        if (IsDead || m_currentFuel <= 0) RightInput = LeftInput = false;
        else if (IsPlayer && Game.Course is { BurnsFuel: true }) m_currentFuel -= seconds;
    }

    // The torque starts anew when the driver changes from gas to brake, but not the other way.
    private void CommandMotor(float seconds)
    {
        float torque = Ramp(seconds);
        if (RightInput) (m_motor, m_reversing) = (new Motor(-m_forwardSpeed, torque), false);
        else if (LeftInput)
        {
            if (!m_reversing)
            {
                m_motor = default;
                torque = Ramp(seconds);
            }
            (m_motor, m_reversing) = (new Motor(m_forwardSpeed * m_reverseSpeedScalar, torque), true);
        }
        else (m_motor, m_reversing) = (default, false);
        m_isMotorOn = RightInput || LeftInput;
        SwitchFlames(RightInput);
        UsedBrake |= LeftInput;
    }

    private void StopMotor()
    {
        (m_motor, m_reversing) = (default, false);
        foreach (var joint in m_wheelJoints) (joint.Motor, joint.UsesMotor) = (default, false);
    }

    private float Ramp(float seconds)
    {
        if (m_motor.Strength >= m_maxTorque || m_throttleTime <= 0) return m_maxTorque;
        return m_motor.Strength + m_maxTorque * seconds / m_throttleTime;
    }

    private void Drive(Axle axle, AxleWheel side)
    {
        if (side.m_wheelJoint is not { } joint) return;
        joint.Frequency = m_suspensionStiffness * HardeningAt(joint.Translation);
        if (axle.m_broken) (joint.Motor, joint.UsesMotor) = (new Motor(0, 0.05f), true);
        else (joint.Motor, joint.UsesMotor) = (MotorOf(joint.Connected!), m_isMotorOn);
    }

    // Soft over bumps, hard in landings: a spring that is equal to both would press the wheels through the body.
    private float HardeningAt(float travel)
    {
        float pressed = MathF.Max(travel, 0) / m_suspensionTravel;
        return 1 + pressed * pressed * pressed;
    }

    // Small wheels turn faster with less torque, so every size drives at the same speed. The target lies far beyond it: the torque
    // curve, not the motor, ends the acceleration.
    private Motor MotorOf(Body wheel)
    {
        float diameter = wheel.Owner.Get<CircleCollider>() is { } circle ? 2 * circle.Radius : 1;
        float speed = m_motor.Speed / diameter, torque = m_motor.Strength * diameter;
        float ratio = speed == 0 ? 0 : wheel.AngularVelocity / speed;
        float share = speed == 0 ? 1 : ratio > 1 ? 0 : m_torqueCurve.At(Math.Clamp(ratio, 0, 1));
        return new Motor(speed * 10, torque * share);
    }

    private void TurnInAir()
    {
        float torque = 0.5f * (AreShellsGrounded ? 0.4f : 1) * m_midAirTorque;
        bool isInverted = Game.Settings is { InvertedControls: true };
        var (noseUp, noseDown) = isInverted ? (LeftInput, RightInput) : (RightInput, LeftInput);
        if (noseUp && RigidBodyNear.AngularVelocity < m_midAirMaxRotate) TurnShells(torque);
        if (noseDown && RigidBodyNear.AngularVelocity > -m_midAirMaxRotate) TurnShells(-torque);
    }

    private void TurnShells(float torque)
    {
        RigidBodyNear.AddTorque(torque * RigidBodyNear.Mass);
        RigidBodyFar.AddTorque(torque * RigidBodyFar.Mass);
    }
}
