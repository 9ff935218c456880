using Engine;

namespace BobbleRally;

/// <summary>
/// The faster the vehicle drives, the further the race camera turns ahead, so that what comes is in the distance of the picture. Where the land falls away
/// ahead, it also looks down, and in a long jump it turns to the road on which the vehicle will land. On a climb it looks up, to more sky than road.
/// </summary>
internal sealed class LookAhead
{
    /// <summary>At the start of a race, in degrees to the right of straight across the track.</summary>
    public const float k_start = 24;

    private const float k_speedTurn = 1.15f, k_most = 44, k_backTurn = 2;       // degrees
    private const float k_mostBesideSpectacle = 37;                             // seen from there, loops are round

    // Towards something that has to be waited for. The last degrees show a third more of the road, for vehicles that are faster than k_slow.
    private const float k_stop = 47, k_mostToStop = 50, k_slow = 15, k_stopTurn = 0.3f;

    // How long a turn takes. Faster, the land would swing.
    internal const float k_secondsAhead = 1;
    private const float k_secondsBack = 1.5f, k_secondsToGap = 0.8f;

    // Land counts as lower only if it is so at both these distances: over a gap, the camera doesn't nod.
    private const float k_near = 19, k_far = 31;
    private const float k_shallow = 2, k_depthDown = 0.7f, k_mostDown = 7, k_secondsDown = 0.8f;       // degrees for each unit of depth beyond the first
    private const float k_heightUp = 0.8f, k_mostUp = 7.5f;                                            // the same on a climb

    // In a jump, so far below the vehicle the place to land is: from the first on, the camera also turns there, and from the second on as far as it may.
    private const float k_hop = 7, k_highJump = 20;
    private const float k_turnToLanding = 6, k_secondsToLanding = 0.6f;         // the first in degrees
    private const float k_mostDownToLanding = 9.5f;         // degrees: from there on, there would be hardly any sky

    private float m_wanted = k_start, m_speed, m_downSpeed;
    private float m_depth;              // from the present jump's highest point to the place to land
    private (float Turn, float Down) m_shown = (k_start, 0);

    /// <summary>In degrees, as at the start.</summary>
    public float Turn { get; private set; } = k_start;

    /// <summary>Below the usual view, in degrees.</summary>
    public float Down { get; private set; }

    public void Rest()
    {
        Turn = m_wanted = k_start;
        Down = m_speed = m_downSpeed = m_depth = 0;
    }

    /// <summary>
    /// To be called from the start of the race on. While the vehicle hops or is in a loop, the camera looks where it did before. When the vehicle
    /// falls into a gap, the camera looks at the water there, instead of ahead at the wall.
    /// </summary>
    /// <param name="fall">As in <see cref="CameraPlace.FallOf"/>.</param>
    /// <param name="spectacle">What the vehicle drives through.</param>
    public void Advance(TruckController truck, float fall, Course.Spectacle? spectacle, Camera camera, float seconds)
    {
        if (Game.Course is not { HasRaceStarted: true } course || Game.GameCamera is { IsSwinging: true }) return;
        float speed = truck.RigidBodyNear.Velocity.X;
        if (CameraPlace.IsBeforeStop(truck)) m_wanted = Math.Clamp(k_stop + (speed - k_slow) * k_stopTurn, k_stop, k_mostToStop);
        else if (truck.DrivesUpright) m_wanted = Math.Clamp(k_start + speed * (speed < 0 ? k_backTurn : k_speedTurn), 0, k_most);
        // A ramp that leads back does so for only a moment, and ends on the road with much speed.
        if (spectacle != null) m_wanted = Math.Clamp(m_wanted, k_start, k_mostBesideSpectacle);
        m_depth = spectacle != null || truck.IsDead || truck.AreWheelsGrounded ? 0 : MathF.Max(m_depth, DepthOfLanding(truck, course.Line));
        float height = Math.Clamp((m_depth - k_hop) / (k_highJump - k_hop), 0, 1);
        float turn = m_wanted + height * k_turnToLanding;
        float time = fall > 0 ? k_secondsToGap : height > 0 ? k_secondsToLanding : turn > Turn ? k_secondsAhead : k_secondsBack;
        Turn = Damping.Step(Turn, turn * (1 - fall), ref m_speed, time, seconds);
        float depth = spectacle != null || truck.IsDead ? 0 : DepthAhead(truck, course.Line);
        float down = height > 0 ? Math.Clamp(WholeVehicle.DownToLanding(truck, course.Line, camera, Turn) - MainCamera.RaceView.X, 0, k_mostDownToLanding)
            : depth > 0 ? Math.Clamp((depth - k_shallow) * k_depthDown, 0, k_mostDown)
            : Math.Clamp((depth + k_shallow) * k_heightUp, -k_mostUp, 0);
        Down = Damping.Step(Down, down * (1 - fall), ref m_downSpeed, height > 0 ? k_secondsToLanding : k_secondsDown, seconds);
    }

    /// <summary>Only after a change, because at home and after a race the camera is turned by other views.</summary>
    public void Show(SceneObject camera)
    {
        if ((Turn, Down) == m_shown) return;
        m_shown = (Turn, Down);
        // The swing from home ends at the view of the start by itself.
        if (Game.GameCamera is { IsSwinging: false, m_mainCameraGameRotation: var race }) camera.LocalRotation = Pose.Turn(race.X + Down, Turn, race.Z);
    }

    private static float DepthOfLanding(TruckController truck, IGroundLine line) =>
        truck.PlayerHeight - line.HeightAt(Jump.PlaceOfLanding(truck, line));

    private static float DepthAhead(TruckController truck, IGroundLine line) =>
        truck.PlayerHeight - MathF.Max(line.HeightAt(truck.PlayerPosition + k_near), line.HeightAt(truck.PlayerPosition + k_far));
}
