using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>What is seen follows what is simulated: the body stands between the shells, each axle between its wheels.</summary>
internal sealed class VisibleVehicle
{
    private const float k_clearTurn = 12, k_hiddenShare = 0.75f;

    private readonly SceneObject? m_body;
    private readonly SceneObject m_near, m_far;
    private readonly List<TruckController.Axle> m_axles;
    private readonly List<ModelView> m_parts;
    private readonly Jets? m_jets;
    private readonly Squash? m_squash;

    public VisibleVehicle(SceneObject? body, SceneObject near, SceneObject far, List<TruckController.Axle> axles)
    {
        m_body = body;
        m_near = near;
        m_far = far;
        m_axles = axles;
        m_parts = body?.FindAllBelow<ModelView>(withInactive: true) ?? [];
        m_jets = body?.FindBelow<Jets>(withInactive: true);
        m_squash = body?.Child("Body") is { } painted ? new Squash(painted) : null;
        foreach (var axle in axles)
            foreach (var side in axle.m_sides)
                if (side.m_wheel != null)
                {
                    side.m_wheelStartPos = side.m_wheel.LocalPosition;
                    side.m_wheelStartRotation = side.m_wheel.LocalRotation;
                }
    }

    public void Show(bool isVisible)
    {
        foreach (var part in m_parts) part.IsEnabled = isVisible;
        if (m_jets != null) m_jets.IsSeen = isVisible;
    }

    /// <param name="force">Of a landing, from 0 to 1.</param>
    public void Press(float force) => m_squash?.Press(force);

    public void Follow(float seconds)
    {
        m_squash?.Swing(seconds);
        FollowShells();
        foreach (var axle in m_axles) FollowWheels(axle);
    }

    /// <summary>It leans when one of them is higher.</summary>
    public void FollowShells()
    {
        if (!m_body.IsAlive()) return;
        Vector3 near = m_near.Position, far = m_far.Position;
        var up = Vector3.Transform(Vector3.UnitY, m_near.Pose.Rotation);
        m_body.Pose = m_body.Pose with { Position = (near + far) / 2, Rotation = Pose.Facing(far - near, up) };
    }

    public void Reset()
    {
        m_squash?.Rest();
        foreach (var axle in m_axles)
        {
            if (axle.m_axleTransform.IsAlive()) continue;       // its wheels never leave it
            foreach (var side in axle.m_sides)
                if (side.m_wheel.IsAlive()) side.m_wheel.LocalPosition = side.m_wheelStartPos;
        }
    }

    private static void FollowWheels(TruckController.Axle axle)
    {
        if (!axle.m_axleTransform.IsAlive())
        {
            foreach (var side in axle.m_sides) Follow(side);
            return;
        }
        Vector3 near = axle.m_right.m_wheelCollider.Position, far = axle.m_left.m_wheelCollider.Position;
        var up = Vector3.Transform(Vector3.UnitY, axle.m_axleTransform.Parent!.Pose.Rotation);
        axle.m_axleTransform.Pose = axle.m_axleTransform.Pose with { Position = (near + far) / 2, Rotation = Pose.Facing(far - near, up) };
        foreach (var side in axle.m_sides) Spin(side, axle.m_axleTransform);
    }

    private static void Follow(TruckController.AxleWheel side)
    {
        if (!side.m_wheel.IsAlive()) return;
        var body = side.m_wheelCollider.Pose;
        side.m_wheel.Pose = side.m_wheel.Pose with { Position = body.Position, Rotation = body.Rotation };
    }

    private static void Spin(TruckController.AxleWheel side, SceneObject bar)
    {
        if (!side.m_wheel.IsAlive()) return;
        float angle = side.m_wheelCollider.Pose.Angle;
        float turn = MathF.IEEERemainder(angle - side.m_lastAngle, 360);
        side.m_hub?.Spin(turn / World.FrameSeconds);
        side.m_shownAngle += ForEyes(turn);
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
