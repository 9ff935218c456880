using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Turns around a vehicle that is shown close up: a swipe gives it a push, the wheel brings it nearer.</summary>
[Order(TouchLook.k_order)]
public sealed class CollectionLook : Component
{
    private const float k_notch = 5;

    /// <summary>Without it the camera goes back to where it was.</summary>
    internal SceneObject? m_target;

    internal float m_distance = 10, m_distanceMin = 0.5f, m_distanceMax = 15;
    internal float m_xSpeed = 20, m_ySpeed = 20, m_swipeSensitivity = 1;

    /// <summary>In degrees.</summary>
    internal float m_yMinLimit = -20, m_yMaxLimit = 80;

    /// <summary>The share of its spin that it loses in a second.</summary>
    internal float m_smoothTime = 0.2f;
    internal float m_horizontalFOV = 70;
    internal Vector3 m_resetAngle = new(12, -52, 0);

    /// <summary>The picture hangs a little askew.</summary>
    internal float m_dutchAngle = -6;

    private Camera? m_thisCamera;
    private Vector3 m_originalPosition;
    private float m_rotationXAxis, m_rotationYAxis;

    // A frame.
    private float m_velocityX, m_velocityY;

    /// <summary>-1 without a camera.</summary>
    public float HorizontalFov
    {
        get => m_thisCamera == null ? -1 : m_thisCamera.FieldOfView / GetScreenRatio();
        set
        {
            if (m_thisCamera != null) m_thisCamera.FieldOfView = GetScreenRatio() * value;
        }
    }

    public static float ClampAngle(float angle, float min, float max) =>
        Math.Clamp(angle < -360 ? angle + 360 : angle > 360 ? angle - 360 : angle, min, max);

    public float GetScreenRatio() => TouchLook.RatioOf(World.Screen.Size);

    /// <summary>The next vehicle is seen from the usual side.</summary>
    [ForPhones] public void Reset()
    {
        Owner.Pose = Owner.Pose with { Position = m_originalPosition, Rotation = Pose.Turn(m_resetAngle.X, m_resetAngle.Y, m_resetAngle.Z) };
        Owner.Jump();
        ReadAngles();
        m_velocityX = 0;
        m_velocityY = 0;
    }

    protected override void OnStarted()
    {
        ReadAngles();
        m_originalPosition = Owner.Position;
        m_thisCamera = Owner.Get<Camera>();
        HorizontalFov = m_horizontalFOV;
    }

    protected override void OnAfterFrame()
    {
        if (m_target.IsAlive()) Orbit(m_target);
        else if (Owner.Position != m_originalPosition) Owner.Position = m_originalPosition;
    }

    private void ReadAngles()
    {
        var ahead = Vector3.Transform(Vector3.UnitZ, Owner.Pose.Rotation);
        m_rotationXAxis = float.RadiansToDegrees(-MathF.Asin(Math.Clamp(ahead.Y, -1, 1)));
        m_rotationYAxis = float.RadiansToDegrees(MathF.Atan2(ahead.X, ahead.Z));
    }

    private void Orbit(SceneObject target)
    {
        Push();
        m_rotationYAxis += m_velocityX;
        m_rotationXAxis = ClampAngle(m_rotationXAxis - m_velocityY, m_yMinLimit, m_yMaxLimit);
        if (m_rotationXAxis == m_yMinLimit || m_rotationXAxis == m_yMaxLimit) m_velocityY = 0;
        m_distance = Math.Clamp(m_distance - k_notch * World.Input.Scroll, m_distanceMin, m_distanceMax);
        var rotation = Pose.Turn(m_rotationXAxis, m_rotationYAxis, m_dutchAngle);
        Owner.Pose = Owner.Pose with { Position = target.Position - Vector3.Transform(Vector3.UnitZ, rotation) * m_distance, Rotation = rotation };
        float kept = 1 - Math.Clamp(Time.RealDelta * m_smoothTime, 0, 1);
        m_velocityX *= kept;
        m_velocityY *= kept;
    }

    private void Push()
    {
        if (!World.Input.IsHeld(Key.MouseLeft) || World.Input.WentDown(Key.MouseLeft)) return;
        var move = World.Input.PointerMove / World.Screen.Size;
        m_velocityX += m_swipeSensitivity * move.X * m_xSpeed * m_distance;
        m_velocityY -= m_swipeSensitivity * move.Y * m_ySpeed;
    }
}
