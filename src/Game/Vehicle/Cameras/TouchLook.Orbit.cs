using System.Numerics;
using Engine;

namespace BobbleRally;

// The left button turns the view, the middle one moves it and the right one zooms. In a race all three are switched off.
public sealed partial class TouchLook
{
    private const float k_nearestFocus = 1, k_turnShare = 2, k_zoomShare = 0.01f;

    internal bool m_enableRotate = true, m_enablePan = true, m_enableZoom = true;

    /// <summary>Degrees for a pixel, a second long.</summary>
    internal float m_sensitivityX = 5, m_sensitivityY = 5;

    /// <summary>Units for a pixel, a second long.</summary>
    internal float m_sensitivityPanX = 1, m_sensitivityPanY = 1;

    /// <summary>How far the view may be tilted down.</summary>
    internal float m_maxY = 90, m_minY = -5;
    internal bool m_invertX, m_invertY;

    /// <summary>How far the point is that the view turns around. At 0 the camera turns where it stands.</summary>
    internal float m_focusDistance = 10;

    /// <summary>Turns around the vehicle instead.</summary>
    internal bool m_focusOnTarget;

    private Vector2 m_lastClickPos;

    private Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Owner.Pose.Rotation);

    public void RotateCamera(float dx, float dy)
    {
        if (!m_enableRotate) return;
        float yaw = dx * m_sensitivityX * Time.Delta * (m_invertX ? -1 : 1);
        float pitch = dy * m_sensitivityY * Time.Delta * (m_invertY ? 1 : -1);
        float tilt = float.RadiansToDegrees(MathF.Asin(Math.Clamp(-Forward.Y, -1, 1)));
        if (pitch < 0 && tilt > m_maxY || pitch > 0 && tilt < m_minY) pitch = 0;
        if (m_focusDistance <= 0) Owner.LocalRotation = Pose.Turn(0, yaw) * Owner.LocalRotation * Pose.Turn(pitch, 0);
        else TurnAround(m_focusOnTarget && m_target.IsAlive() ? m_target.Position + TurnedOffset : Owner.Position + Forward * m_focusDistance, yaw, pitch);
    }

    public void PanCamera(float dx, float dy)
    {
        if (!m_enablePan || m_lookAtTarget) return;
        float right = dx * m_sensitivityPanX * Time.Delta * (m_invertX ? -1 : 1), up = dy * m_sensitivityPanY * Time.Delta * (m_invertY ? -1 : 1);
        Owner.Position += Vector3.Transform(new Vector3(right, up, 0), Owner.Pose.Rotation);
    }

    public void ZoomCamera(float delta)
    {
        if (!m_enableZoom) return;
        float way = delta * k_zoomShare;
        Owner.Position += Forward * way;
        m_focusDistance = MathF.Max(m_focusDistance - way, k_nearestFocus);
    }

    private void TurnAround(Vector3 pivot, float yaw, float pitch)
    {
        var pose = Owner.Pose;
        var rotation = Pose.Turn(0, -yaw) * pose.Rotation * Pose.Turn(-pitch, 0);
        var arm = Vector3.Transform(pose.Position - pivot, Quaternion.Conjugate(pose.Rotation));
        Owner.Pose = pose with { Position = pivot + Vector3.Transform(arm, rotation), Rotation = rotation };
    }

    private void MoveByHand()
    {
        var input = World.Input;
        var pointer = input.Pointer with { Y = -input.Pointer.Y };
        if (input.WentDown(Key.MouseLeft) || input.WentDown(Key.MouseRight) || input.WentDown(Key.MouseMiddle)) m_lastClickPos = pointer;
        var move = m_lastClickPos - pointer;
        if (input.IsHeld(Key.MouseLeft)) RotateCamera(move.X * k_turnShare, move.Y * k_turnShare);
        else if (input.IsHeld(Key.MouseMiddle)) PanCamera(move.X, move.Y);
        else if (input.IsHeld(Key.MouseRight)) ZoomCamera(-move.X);
        m_lastClickPos = pointer;
    }
}
