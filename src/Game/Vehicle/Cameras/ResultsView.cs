using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>When a run is over, the camera goes around to the front of the winner, or to what is left of the vehicle.</summary>
[Order(TouchLook.k_order + 2)]
public sealed class ResultsView : Component
{
    private const float k_fieldOfView = 36, k_usualAspect = 16 / 9f;
    private const float k_way = 0.9f;       // seconds

    // From the mascot's middle to its ears, and how high above the ground they may be before the camera steps back for them.
    private const float k_ears = 1.15f, k_highest = 4.4f;

    private static readonly Vector3 s_place = new(7.4f, 2.5f, -10.2f), s_target = new(2.25f, 1.62f, 0);

    private GameCamera m_gameCamera = null!;
    private TouchLook m_raceLook = null!;
    private Camera m_camera = null!;
    private TruckController? m_truck;
    private WreckView? m_wreck;
    private bool m_isWinner;
    private float m_elapsed, m_distance;
    private Pose m_start;
    private float m_startAngle;

    /// <param name="truck">The vehicle whose run is over.</param>
    /// <param name="isBack">The player has seen the camera's way there before.</param>
    /// <param name="freeShare">How much of the picture's width nothing covers, from the left.</param>
    public void Enter(TruckController truck, bool isWinner, bool isBack, Func<float> freeShare)
    {
        Leave();
        m_truck = truck;
        m_isWinner = isWinner;
        var seat = truck.Owner.FindAllBelow<AntennaSection>().LastOrDefault();
        m_wreck = new WreckView(truck, seat?.Owner.Children[0], freeShare);
        m_distance = MathF.Max((truck.m_spawnHeight + (seat?.RestHeight ?? 0) + k_ears) / k_highest, 1);
        m_start = Owner.Pose;
        m_startAngle = m_camera.FieldOfView;
        m_elapsed = isBack ? k_way : 0;
        truck.WasReset += Leave;
    }

    /// <summary>Back to the race camera, at once: the vehicle is somewhere else by then.</summary>
    public void Leave()
    {
        if (m_truck == null) return;
        m_truck.WasReset -= Leave;
        m_truck = null;
        m_wreck!.Leave();
        var race = m_gameCamera.m_mainCameraGameRotation;
        Owner.LocalRotation = Pose.Turn(race.X, race.Y, race.Z);
        m_raceLook.HorizontalFov = m_raceLook.m_horizontalFov;
        Owner.Jump();
    }

    protected override void OnCreated()
    {
        m_gameCamera = Owner.Require<GameCamera>();
        m_raceLook = Owner.Require<TouchLook>();
        m_camera = Owner.Require<Camera>();
        m_gameCamera.CameHome += Leave;
        m_gameCamera.LeftHome += Leave;
    }

    protected override void OnAfterFrame()
    {
        if (m_truck == null) return;
        if (!m_truck.IsAlive())
        {
            Leave();
            return;
        }
        m_elapsed += Time.RealDelta;
        float share = Ease.CubicOut(Math.Clamp(m_elapsed / k_way, 0, 1)), angle = FindAngle();
        var view = LookAtWinner(m_truck);
        if (!m_isWinner || m_truck.IsDead) (view, angle) = m_wreck!.Advance(angle, World.Screen.Aspect, Time.RealDelta);
        Owner.Pose = Pose.Blend(m_start, view, share);
        m_camera.FieldOfView = float.Lerp(m_startAngle, angle, share);
    }

    private Pose LookAtWinner(TruckController truck)
    {
        var vehicle = truck.m_artShell!.Position;
        if (Game.Course is { } course) vehicle.Y = course.Line.HeightAt(vehicle.X);        // it still bounces
        return Pose.Looking(vehicle + m_distance * s_place, vehicle + m_distance * s_target);
    }

    /// <summary>Narrow windows show as much to the sides as usual ones, and more above and below.</summary>
    private float FindAngle()
    {
        float taller = MathF.Max(k_usualAspect / World.Screen.Aspect, 1);
        return 2 * float.RadiansToDegrees(MathF.Atan(taller * MathF.Tan(float.DegreesToRadians(k_fieldOfView) / 2)));
    }
}
