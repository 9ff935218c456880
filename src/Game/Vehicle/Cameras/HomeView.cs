using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// At home the camera stands near the player's vehicle and sways around it, so that the world behind lives. For a race it goes back to
/// where the race camera is.
/// </summary>
[Order(TouchLook.k_order + 1)]
public sealed class HomeView : Component
{
    private const float k_usualAspect = 16 / 9f;
    private const float k_way = 1;                              // seconds between home and race
    private const float k_sway = 7, k_swayBefore = 3, k_swaySeconds = 19, k_bob = 0.16f, k_bobSeconds = 7;

    /// <summary>Seen from the vehicle.</summary>
    internal Vector3 m_place = new(5.4f, 1.7f, -8.6f), m_target = new(1.05f, 0.85f, 0);

    /// <summary>Beside the question that fills the right of the picture, with the light at the start in between.</summary>
    internal Vector3 m_placeBefore = new(1.9f, 1.9f, -9.6f), m_targetBefore = new(2.25f, 1.2f, 0);

    private TouchLook m_raceLook = null!;
    private TruckController? m_hiddenGhost;
    private RouterSubscription? m_resets;
    private Pose? m_rest;
    private bool m_isAtHome, m_hasMoved;

    /// <summary>From 0 in races to 1 at home.</summary>
    public float Nearness { get; private set; }

    /// <summary>The player hasn't told their age yet, and the vehicle waits at a red light.</summary>
    public bool IsWaiting { get; set; }

    /// <summary>The vehicle may drive out of the picture.</summary>
    public bool StaysBehind
    {
        set => m_rest = value ? Owner.LocalPose : null;
    }

    public void Enter()
    {
        m_isAtHome = true;
        if (!m_hasMoved) Nearness = 1;
        if (IsRunning) OnAfterFrame();
    }

    public void Leave()
    {
        m_isAtHome = false;
        ShowGhost(true);
    }

    protected override void OnCreated()
    {
        m_raceLook = Owner.Require<TouchLook>();
        var camera = Owner.Require<GameCamera>();
        camera.CameHome += Enter;
        camera.LeftHome += Leave;
        // A ghost that is put back to the start is visible again.
        m_resets = EventRouter.Global.Subscribe(() => m_hiddenGhost = null, GameEventCode.Level_Reset);
    }

    protected override void OnDestroyed() => m_resets?.Dispose();

    protected override void OnAfterFrame()
    {
        if (m_rest is { } rest) Owner.LocalPose = rest;
        if (m_rest != null) return;
        if (!m_isAtHome && Nearness == 0 || m_raceLook.m_truckControllerPlayer is not { TransformNear: { } vehicle } truck || !truck.IsAlive()) return;
        m_hasMoved = true;
        Owner.Require<Camera>().Gentleness = Nearness = Math.Clamp(Nearness + (m_isAtHome ? Time.RealDelta : -Time.RealDelta) / k_way, 0, 1);
        float share = CurveUtils.Smoothstep(Nearness);
        Owner.Position = Vector3.Lerp(Owner.Position, vehicle.Position + Swaying((IsWaiting ? m_placeBefore : m_place) * Distance), share);
        if (!m_isAtHome) return;        // the swing to the race turns it
        if (m_raceLook.m_truckControllerOpponent != m_hiddenGhost) ShowGhost(false);
        var look = Pose.Looking(Owner.Position, vehicle.Position + (IsWaiting ? m_targetBefore : m_target) * MathF.Min(Distance, 1));
        Owner.LocalRotation = Quaternion.Slerp(Owner.LocalRotation, look.Rotation, share);
    }

    // The ghost waits at the start, too, and would stand right behind the player's vehicle in this view. It belongs to the race.
    private void ShowGhost(bool isVisible)
    {
        if (!isVisible) m_hiddenGhost = m_raceLook.m_truckControllerOpponent;
        if (m_hiddenGhost.IsAlive()) GhostLook.Show(m_hiddenGhost.Owner, isVisible);
        if (isVisible) m_hiddenGhost = null;
    }

    /// <summary>
    /// A wide window shows no more to the sides, but less above and below: there it takes a step back for the mascot's ears. A narrow one
    /// shows more to the sides: there it comes nearer.
    /// </summary>
    private float Distance =>
        World.Screen.Aspect is var aspect && aspect >= k_usualAspect ? aspect / k_usualAspect : WidthSeen(k_usualAspect) / WidthSeen(aspect);

    private float WidthSeen(float aspect) => aspect * MathF.Tan(float.DegreesToRadians(m_raceLook.HorizontalFov) / aspect / 2);

    private Vector3 Swaying(Vector3 place)
    {
        float turn = float.DegreesToRadians(IsWaiting ? k_swayBefore : k_sway) * Wave(k_swaySeconds);
        return Vector3.Transform(place, Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn)) + new Vector3(0, k_bob * Wave(k_bobSeconds), 0);
    }

    private float Wave(float seconds) => MathF.Sin((float)(Time.RealNow / seconds % 1) * MathF.Tau);
}
