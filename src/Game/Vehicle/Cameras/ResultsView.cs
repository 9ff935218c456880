using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// When a run is over, the camera goes around to the front of the winner. After an accident it comes as near as it can while wreck and
/// mascot stay in the part of the picture that the results leave free.
/// </summary>
[Order(TouchLook.k_order + 2)]
public sealed class ResultsView : Component
{
    private const float k_fieldOfView = 36, k_usualAspect = 16 / 9f;
    private const float k_way = 0.9f, k_calm = 0.35f;                                        // seconds

    // Shares of half the picture, from its middle: below the headline, above the buttons.
    private const float k_left = -0.9f, k_foot = -0.5f, k_head = 0.62f;
    private const float k_nearest = 11.5f, k_furthest = 34, k_deepest = 3;
    private const float k_vehicleSize = 2.3f, k_mascotSize = 1.5f;                           // from its middle, and from its feet

    // From the mascot's middle to its ears, and how high above the ground they may be before the camera steps back for them.
    private const float k_ears = 1.15f, k_highest = 4.4f;

    private static readonly Vector3 s_place = new(7.4f, 2.5f, -10.2f), s_target = new(2.25f, 1.62f, 0);
    private static readonly Quaternion s_onWreck = Pose.Turn(7, -3);

    private GameCamera m_gameCamera = null!;
    private TouchLook m_raceLook = null!;
    private Camera m_camera = null!;
    private TruckController? m_truck;
    private SceneObject? m_mascot;
    private bool m_isWinner, m_hasWreck;
    private Func<float> m_freeShare = static () => 1;
    private float m_elapsed, m_distance;
    private Pose m_start;
    private float m_startAngle;
    private Vector3 m_place, m_speed;

    /// <param name="truck">Whose run is over.</param>
    /// <param name="freeShare">How much of the picture's width nothing covers, from the left.</param>
    public void Enter(TruckController truck, bool isWinner, Func<float> freeShare)
    {
        Leave();
        (m_truck, m_isWinner, m_freeShare) = (truck, isWinner, freeShare);
        var seat = truck.Owner.FindAllBelow<AntennaSection>().LastOrDefault();
        m_mascot = seat?.Owner.Children[0];
        m_distance = MathF.Max((truck.m_spawnHeight + (seat?.RestHeight ?? 0) + k_ears) / k_highest, 1);
        (m_start, m_startAngle) = (Owner.Pose, m_camera.FieldOfView);
        (m_elapsed, m_hasWreck) = (0, false);
        truck.WasReset += Leave;
    }

    /// <summary>Back to the race camera, at once: the vehicle is somewhere else by then.</summary>
    public void Leave()
    {
        if (m_truck == null) return;
        m_truck.WasReset -= Leave;
        m_truck = null;
        var race = m_gameCamera.m_mainCameraGameRotation;
        Owner.LocalRotation = Pose.Turn(race.X, race.Y, race.Z);
        m_raceLook.HorizontalFov = m_raceLook.m_horizontalFov;
        Owner.Jump();
    }

    protected override void OnCreated()
    {
        (m_gameCamera, m_raceLook, m_camera) = (Owner.Require<GameCamera>(), Owner.Require<TouchLook>(), Owner.Require<Camera>());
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
        var view = m_isWinner && !m_truck.IsDead ? LookAtWinner(m_truck) : LookAtWreck(m_truck, angle);
        Owner.Pose = Pose.Blend(m_start, view, share);
        m_camera.FieldOfView = float.Lerp(m_startAngle, angle, share);
    }

    private Pose LookAtWinner(TruckController truck)
    {
        var vehicle = truck.m_artShell!.Position;
        if (Game.Course is { } course) vehicle.Y = course.Line.HeightAt(vehicle.X);        // it still bounces
        return Pose.Looking(vehicle + m_distance * s_place, vehicle + m_distance * s_target);
    }

    private Pose LookAtWreck(TruckController truck, float angle)
    {
        float up = MathF.Tan(float.DegreesToRadians(angle / 2)), across = up * World.Screen.Aspect;
        float right = 2 * m_freeShare() - 1;
        var (least, most) = Surround(truck);
        var size = most - least;
        float distance = Math.Clamp(MathF.Max(size.X / (across * (right - k_left)), size.Y / (up * (k_head - k_foot))), k_nearest, k_furthest);
        var middle = (least + most) / 2 - new Vector3(across * (right + k_left) / 2, 0, 1) * distance;
        middle.Y = least.Y - up * k_foot * distance;        // what is free above shows the land, and not the wall below the track
        m_place = m_hasWreck ? Damping.Step(m_place, middle, ref m_speed, k_calm, Time.RealDelta) : middle;
        if (!m_hasWreck) (m_hasWreck, m_speed) = (true, Vector3.Zero);
        return new Pose(Vector3.Transform(m_place, s_onWreck), s_onWreck, Vector3.One);
    }

    /// <summary>The room that wreck and mascot take, as the camera sees it.</summary>
    private (Vector3 Least, Vector3 Most) Surround(TruckController truck)
    {
        var (least, most) = SeenAround(truck.SeenBody, k_vehicleSize);
        if (!m_mascot.IsAlive()) return (least, most);
        var mascot = SeenAround(m_mascot, k_mascotSize);
        return (Vector3.Min(least, mascot.Least), Vector3.Max(most, mascot.Most));
    }

    private static (Vector3 Least, Vector3 Most) SeenAround(SceneObject thing, float size)
    {
        var place = thing.Position;
        if (Game.Course is { } course) place.Y = MathF.Max(place.Y, course.WaterAt(place.X) ?? course.Line.HeightAt(place.X) - k_deepest);
        var seen = Vector3.Transform(place, Quaternion.Conjugate(s_onWreck));
        return (seen - new Vector3(size), seen + new Vector3(size));
    }

    /// <summary>Narrow windows show as much to the sides as usual ones, and more above and below.</summary>
    private float FindAngle()
    {
        float taller = MathF.Max(k_usualAspect / World.Screen.Aspect, 1);
        return 2 * float.RadiansToDegrees(MathF.Atan(taller * MathF.Tan(float.DegreesToRadians(k_fieldOfView) / 2)));
    }
}
