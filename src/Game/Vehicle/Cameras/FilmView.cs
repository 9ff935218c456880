using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// Where a race is watched, two recordings drive: the camera stands between them, and steps back as far as it must to have both in the picture.
/// </summary>
[Order(TouchLook.k_order + 1)]
public sealed class FilmView : Component
{
    private const float k_way = 0.9f, k_calm = 0.45f, k_lively = 0.16f;       // seconds

    // Shares of half the picture, from its middle: beside the buttons, and above them.
    private const float k_side = 0.72f, k_foot = -0.36f, k_height = 0.95f;
    private const float k_vehicle = 3.4f;                   // from its middle, with the mascot
    private const float k_nearest = 17, k_furthest = 110;

    private static readonly Quaternion s_look = Pose.Turn(7, 0);

    private GameCamera m_gameCamera = null!;
    private TouchLook m_raceLook = null!;
    private Camera m_camera = null!;
    private Pose? m_start;
    private float m_elapsed, m_distance, m_distanceSpeed, m_height, m_heightSpeed;

    /// <summary>The race that begins now is watched.</summary>
    internal bool m_isOn;

    private bool IsFilming => m_isOn && m_raceLook.m_truckControllerPlayer.IsAlive() && m_raceLook.m_truckControllerOpponent.IsAlive();

    protected override void OnCreated()
    {
        m_gameCamera = Owner.Require<GameCamera>();
        m_raceLook = Owner.Require<TouchLook>();
        m_camera = Owner.Require<Camera>();
    }

    protected override void OnAfterFrame()
    {
        if (!IsFilming)
        {
            Leave();
            return;
        }
        var one = PlaceOf(m_raceLook.m_truckControllerPlayer!);
        var other = PlaceOf(m_raceLook.m_truckControllerOpponent!);
        bool isFirst = m_start == null;
        if (isFirst)
        {
            m_start = Owner.Pose;
            m_elapsed = 0;
            m_distanceSpeed = 0;
            m_heightSpeed = 0;
        }
        float across = m_camera.HalfWidth, up = across / World.Screen.Aspect;
        float gap = MathF.Abs(one.X - other.X), low = MathF.Min(one.Y, other.Y);
        float distance = Math.Clamp(MathF.Max((gap / 2 + k_vehicle) / (across * k_side), (MathF.Abs(one.Y - other.Y) + k_vehicle) / (up * k_height)), k_nearest,
            k_furthest);
        m_distance = isFirst ? distance : Damping.Step(m_distance, distance, ref m_distanceSpeed, k_calm, Time.Delta);
        m_height = isFirst ? low : Damping.Step(m_height, low, ref m_heightSpeed, k_lively, Time.Delta);
        // When the vehicles are too far apart for one picture, the star stays in it.
        float seen = MathF.Max(m_distance * across * k_side - k_vehicle, 0), star = PlaceOf(FindStar()).X;
        float middle = Math.Clamp((one.X + other.X) / 2, star - seen, star + seen);
        var target = new Vector3(middle, m_height - up * k_foot * m_distance, MathF.Min(one.Z, other.Z));
        m_elapsed += Time.Delta;
        var view = new Pose(target - Vector3.Transform(Vector3.UnitZ, s_look) * m_distance, s_look, Vector3.One);
        Owner.Pose = Pose.Blend(m_start!.Value, view, Ease.CubicOut(Math.Clamp(m_elapsed / k_way, 0, 1)));
    }

    /// <summary>The vehicle that is ahead. But a wreck may fly far, when the other vehicle has won.</summary>
    private TruckController FindStar()
    {
        var player = m_raceLook.m_truckControllerPlayer!;
        var opponent = m_raceLook.m_truckControllerOpponent!;
        if (player.IsDead != opponent.IsDead) return player.IsDead ? opponent : player;
        return player.PlayerPosition > opponent.PlayerPosition ? player : opponent;
    }

    private void Leave()
    {
        if (m_start == null) return;
        m_start = null;
        var race = m_gameCamera.m_mainCameraGameRotation;
        Owner.LocalRotation = Pose.Turn(race.X, race.Y, race.Z);
        Owner.Jump();
    }

    private static Vector3 PlaceOf(TruckController truck)
    {
        var place = truck.SeenBody.Position;
        if (Game.Course is { } course) place.Y = MathF.Max(place.Y, course.Line.HeightAt(place.X));
        return place;
    }
}
