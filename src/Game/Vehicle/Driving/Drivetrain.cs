using Engine;

namespace BobbleRally;

/// <summary>Makes of gas and brake what turns the wheels.</summary>
internal sealed class Drivetrain
{
    // Written as they are; each physics step reads them.
    internal float m_forwardSpeed = 1600, m_maxTorque = 200, m_throttleTime = 1;
    internal float m_reverseSpeedScalar = 0.85f;

    /// <summary>The share of the torque that is left when the wheel turns at a share of its full speed.</summary>
    internal Curve m_torqueCurve = new(new CurveKey(0, 1), new CurveKey(0.95f, 1), new CurveKey(1, 0));

    /// <summary>Shared by all wheels; each makes its own of it. Driving forwards is a turn to the right, so the speed is below 0.</summary>
    private Motor m_motor;
    private bool m_reversing, m_isOn;

    /// <summary>What the motor alone can reach on level ground, in metres a second.</summary>
    public float TopSpeed => TopSpeedOf(m_forwardSpeed);

    /// <summary>The torque that is asked for, from 0 to 1.</summary>
    public float Load => m_motor.Strength / m_maxTorque;

    /// <param name="forwardSpeed">In degrees a second, of wheels one unit high.</param>
    public static float TopSpeedOf(float forwardSpeed) => float.DegreesToRadians(forwardSpeed) / 2;

    /// <summary>The share of the brake that the vehicle bears, from 0 to 1.</summary>
    public float BrakeLeft { get; set; } = 1;

    // The torque starts anew when the driver changes from gas to brake, but not the other way.
    public void Command(bool gas, bool brake, float seconds)
    {
        m_isOn = gas || brake;
        if (!gas && brake && !m_reversing) m_motor = default;
        m_reversing = brake && !gas;
        if (gas) m_motor = new Motor(-m_forwardSpeed, Ramp(seconds));
        else if (brake) m_motor = new Motor(m_forwardSpeed * m_reverseSpeedScalar, Ramp(seconds));
        else m_motor = default;
    }

    public void Stop()
    {
        m_motor = default;
        m_reversing = false;
    }

    public void Drive(TruckController.Axle axle)
    {
        foreach (var side in axle.m_sides)
        {
            if (side.m_wheelJoint is not { } joint) continue;
            joint.Motor = axle.m_broken ? new Motor(0, 0.05f) : MotorOf(joint.Connected!, side.m_circle);
            joint.UsesMotor = axle.m_broken || m_isOn;
        }
    }

    private float Ramp(float seconds)
    {
        if (m_motor.Strength >= m_maxTorque || m_throttleTime <= 0) return m_maxTorque;
        return m_motor.Strength + m_maxTorque * seconds / m_throttleTime;
    }

    // Small wheels turn faster with less torque, so every size drives at the same speed. The target lies far beyond it: the torque
    // curve, not the motor, ends the acceleration.
    private Motor MotorOf(Body wheel, CircleCollider? circle)
    {
        float diameter = circle != null ? 2 * circle.Radius : 1;
        float speed = m_motor.Speed / diameter, torque = m_motor.Strength * diameter * (m_reversing ? BrakeLeft : 1);
        float ratio = speed == 0 ? 0 : wheel.AngularVelocity / speed;
        float share = speed == 0 ? 1 : ratio > 1 ? 0 : m_torqueCurve.At(Math.Clamp(ratio, 0, 1));
        return new Motor(speed * 10, torque * share);
    }
}
