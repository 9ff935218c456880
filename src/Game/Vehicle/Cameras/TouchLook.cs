// The race camera: it keeps a point of the followed vehicle at the same place of the picture, softened by a spring.
//   TouchLook.Target   which vehicle is followed, and which point of it
//   TouchLook.Follow   springs, averages and the camera's place
//   TouchLook.Orbit    turning, moving and zooming by hand
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>After the visible vehicles have taken their places.</summary>
[Order(k_order)]
public sealed partial class TouchLook : Component
{
    internal const int k_order = 200;

    internal TrackingMode m_trackingMode = TrackingMode.TrackPlayer;
    internal TruckController? m_truckControllerPlayer, m_truckControllerOpponent;

    /// <summary>It moves with the followed point; off, it stays where it is.</summary>
    internal bool m_trackTarget;

    internal bool m_lookAtTarget;

    /// <summary>From the vehicle's middle to the followed point, in the vehicle's own space.</summary>
    internal Vector3 m_targetOffset;

    /// <summary>The camera stands at a fixed offset from the followed point instead of copying its movement.</summary>
    internal bool m_lockCameraOffset;
    internal Vector3 m_cameraOffset;

    internal float m_horizontalFov = 70;

    /// <summary>None: the camera keeps its distance and direction, however fast the vehicle is.</summary>
    internal CameraBreath? m_breath;

    private Camera m_camera = null!;
    private Vector2 m_screenSize;

    public enum TrackingMode { TrackPlayer, TrackOpponent, TrackLeader, TrackLeaderUnlessDead, TrackPlayerUnlessDead }

    /// <summary>In degrees, on a screen as wide as it is high; wider ones show more.</summary>
    public float HorizontalFov
    {
        get => m_camera.FieldOfView / GetScreenRatio();
        set
        {
            m_horizontalFov = value;
            m_screenSize = World.Screen.Size;
            m_camera.FieldOfView = GetScreenRatio() * value;
        }
    }

    public float GetScreenRatio() => RatioOf(World.Screen.Size);

    /// <summary>Height over width. Two old shapes of tablets see a little more than that.</summary>
    internal static float RatioOf(Vector2 screen)
    {
        float ratio = screen.Y / screen.X;
        return MathF.Abs(ratio - 0.66667f) < 0.0001f ? 0.6607f : MathF.Abs(ratio - 0.75f) < 0.0001f ? 0.7286f : ratio;
    }

    protected override void OnCreated()
    {
        m_camera = Owner.Require<Camera>();
        HorizontalFov = m_horizontalFov;
        foreach (var component in World.FindAll<TruckController>()) Register((TruckController)component);
        UpdateTrackingTarget();
        StartAtTarget();
    }

    protected override void OnPhysicsStep(float seconds)
    {
        UpdateTrackingTarget();
        if (m_truckController.IsAlive()) Smooth(FindFixedPoint(m_truckController), seconds);
    }

    protected override void OnAfterFrame()
    {
        if (m_screenSize != World.Screen.Size) HorizontalFov = m_horizontalFov;
        MoveByHand();
        if (m_truckController.IsAlive() && m_target.IsAlive()) Follow(m_truckController);
    }
}
