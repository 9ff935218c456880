using Engine;

namespace BobbleRally;

/// <summary>A wheel without a spring, such as the small ones inside a track.</summary>
internal readonly record struct Runner(WheelJoint Joint, float Radius, GroundDetector GroundDetector);

/// <summary>All wheels on their mounts: how they grip, spring and weigh.</summary>
internal sealed class Wheels
{
    private const float k_out = 1.5f;

    // A runner keeps its place all the same: hard as a rock until the first tuning, and hard enough from then on.
    private const float k_rock = 10000, k_runnerFrequency = 1000, k_runnerDamping = 100;

    /// <summary>Pressed so far, a spring has four times its strength.</summary>
    internal float m_suspensionTravel = 0.5f;

    private readonly List<WheelJoint> m_joints = [];

    public List<Runner> Runners { get; } = [];

    /// <summary>The friction of the wheels alone, before the ground has its say.</summary>
    public float Friction
    {
        get;
        set
        {
            field = value;
            Grip();
        }
    } = 1;

    /// <summary>What the ground leaves of the friction.</summary>
    public float GroundGrip
    {
        get;
        set
        {
            field = value;
            Grip();
        }
    } = 1;

    public float Stiffness
    {
        get;
        set
        {
            field = value;
            foreach (var joint in m_joints) joint.Frequency = IsRunner(joint) ? k_runnerFrequency : value;
        }
    } = 1.9f;

    public float Damping
    {
        get;
        set
        {
            field = value;
            foreach (var joint in m_joints) joint.DampingRatio = IsRunner(joint) ? k_runnerDamping : value;
        }
    } = 0.3f;

    public float Mass
    {
        get;
        set
        {
            field = value;
            foreach (var joint in m_joints) joint.Connected!.Mass = value;
        }
    } = 0.05f;

    public void Add(WheelJoint joint)
    {
        m_joints.Add(joint);
        var wheel = joint.Connected!;
        float angle = wheel.Owner.LocalPose.Angle;
        if (IsRunner(joint))
        {
            joint.Frequency = k_rock;
            joint.DampingRatio = k_rock;
            Runners.Add(new Runner(joint, wheel.Owner.Get<CircleCollider>()?.Radius ?? 0, wheel.Owner.Add<GroundDetector>()));
        }
        else
        {
            joint.Frequency = Stiffness;
            joint.DampingRatio = Damping;
            wheel.Mass = Mass;
            wheel.Owner.Tag = Tags.k_truckCollider;
        }
        joint.Angle = angle == 0 ? 90 : angle;
    }

    /// <summary>Soft over bumps, hard in landings: a spring that is equal to both would press the wheels through the body.</summary>
    public void HardenSprings(TruckController.Axle axle)
    {
        foreach (var side in axle.m_sides)
        {
            if (side.m_wheelJoint is not { } joint) continue;
            float pressed = MathF.Max(joint.Translation, 0) / m_suspensionTravel;
            joint.Frequency = Stiffness * (1 + pressed * pressed * pressed);
            // A wheel that is out of its spring altogether is lifted over the ground (StrayWheels); the stop would drag it through.
            if (side.m_stop != null) side.m_stop.IsEnabled = joint.Translation < k_out;
        }
    }

    public void StopMotors()
    {
        foreach (var joint in m_joints)
        {
            joint.Motor = default;
            joint.UsesMotor = false;
        }
    }

    /// <summary>Puts each wheel back on its mount. Before the start line the wheels stand on the platform.</summary>
    public void PutOnMounts(Body shell)
    {
        foreach (var joint in m_joints)
        {
            var wheel = joint.Connected!;
            var place = shell.ToWorld(joint.Anchor);
            if (!IsRunner(joint) && shell.Position.X < 0 && wheel.Owner.Get<CircleCollider>() is { } circle)
                place = StartPlatform.StandAt(place, circle.Radius);
            wheel.Place(place, wheel.Angle);
            wheel.Stop();
            if (wheel.Owner.Tag != Tags.k_runner) wheel.Mass = Mass;
            joint.IsEnabled = true;
        }
    }

    private void Grip()
    {
        foreach (var joint in m_joints)
            if (joint.Connected?.Owner.Get<Collider>() is { } collider) collider.Friction = Friction * GroundGrip;
    }

    private static bool IsRunner(WheelJoint joint) => joint.Connected!.Owner.Tag is Tags.k_noSuspension or Tags.k_runner;
}
