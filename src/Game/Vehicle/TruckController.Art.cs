using System.Numerics;
using Engine;

namespace BobbleRally;

// What is seen follows what is simulated, after every frame and before the camera looks.
public sealed partial class TruckController
{
    private const float k_clearTurn = 12, k_hiddenShare = 0.75f;

    private string m_previousEnvironmentType = "Default";

    protected override void OnAfterFrame()
    {
        if (EnvironmentType != m_previousEnvironmentType) EnterEnvironment();
        FollowShells();
        foreach (var axle in m_axles) FollowWheels(axle);
        if (!IsDead) CourseDistance = MathF.Max(CourseDistance, PlayerPosition);
    }

    private void EnterEnvironment()
    {
        m_previousEnvironmentType = EnvironmentType;
        LoadWheelEffect();
        LoadImpactEffects();
        SetFrictionScale();
    }

    /// <summary>The visible body stands between the shells and leans when one of them is higher.</summary>
    private void FollowShells()
    {
        if (!m_artShell.IsAlive()) return;
        Vector3 near = m_nearPhysicsShell!.Position, far = m_farPhysicsShell!.Position;
        var up = Vector3.Transform(Vector3.UnitY, m_nearPhysicsShell.Pose.Rotation);
        m_artShell.Pose = m_artShell.Pose with { Position = (near + far) / 2, Rotation = Pose.Facing(far - near, up) };
    }

    private static void FollowWheels(Axle axle)
    {
        if (!axle.m_axleTransform.IsAlive())
        {
            Follow(axle.m_left);
            Follow(axle.m_right);
            return;
        }
        Vector3 near = axle.m_right.m_wheelCollider.Position, far = axle.m_left.m_wheelCollider.Position;
        var up = Vector3.Transform(Vector3.UnitY, axle.m_axleTransform.Parent!.Pose.Rotation);
        axle.m_axleTransform.Pose = axle.m_axleTransform.Pose with { Position = (near + far) / 2, Rotation = Pose.Facing(far - near, up) };
        Spin(axle.m_left, axle.m_axleTransform);
        Spin(axle.m_right, axle.m_axleTransform);
    }

    private static void Follow(AxleWheel side)
    {
        if (!side.m_wheel.IsAlive()) return;
        var body = side.m_wheelCollider.Pose;
        side.m_wheel.Pose = side.m_wheel.Pose with { Position = body.Position, Rotation = body.Rotation };
    }

    private static void Spin(AxleWheel side, SceneObject bar)
    {
        if (!side.m_wheel.IsAlive()) return;
        float angle = side.m_wheelCollider.Pose.Angle;
        side.m_shownAngle += ForEyes(MathF.IEEERemainder(angle - side.m_lastAngle, 360));
        side.m_lastAngle = angle;
        side.m_wheel.LocalRotation = Pose.Turn(side.m_shownAngle - bar.Parent!.Pose.Angle) * side.m_wheelStartRotation;
    }

    /// <summary>In a frame a fast wheel turns so far that the eye would see it roll backwards, so it is shown slower than it is.</summary>
    private static float ForEyes(float turn)
    {
        float beyond = MathF.Max(MathF.Abs(turn) - k_clearTurn, 0);
        return turn - MathF.CopySign(beyond * k_hiddenShare, turn);
    }
}
