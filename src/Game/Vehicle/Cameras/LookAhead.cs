using Engine;

namespace BobbleRally;

/// <summary>
/// The faster the vehicle drives, the further the race camera turns ahead, so that what comes is in the distance of the picture. Where the land falls away
/// ahead, it also looks down, at the place to land.
/// </summary>
internal sealed class LookAhead
{
    /// <summary>At the start of a race, in degrees to the right of straight across the track.</summary>
    public const float k_start = 24;

    private const float k_speedTurn = 1.15f, k_most = 44, k_backTurn = 2;       // degrees
    private const float k_mostBesideSpectacle = 32;                             // seen from there, loops are round
    private const float k_stop = 47;                                            // towards something that has to be waited for
    private const float k_seconds = 1.5f, k_secondsToGap = 0.8f;                // faster, the land would swing

    // Land counts as lower only if it is so at both these distances: over a gap, the camera doesn't nod.
    private const float k_near = 19, k_far = 31;
    private const float k_shallow = 2, k_depthDown = 0.7f, k_mostDown = 7, k_secondsDown = 0.8f;       // degrees for each unit of depth beyond the first

    private float m_wanted = k_start, m_speed, m_downSpeed;
    private (float Turn, float Down) m_shown = (k_start, 0);

    /// <summary>In degrees, as at the start.</summary>
    public float Turn { get; private set; } = k_start;

    /// <summary>Below the usual view, in degrees.</summary>
    public float Down { get; private set; }

    public void Rest()
    {
        Turn = m_wanted = k_start;
        Down = m_speed = m_downSpeed = 0;
    }

    /// <summary>
    /// To be called from the start of the race on. While the vehicle is in the air or in a loop, the camera looks where it did before. When the
    /// vehicle falls into a gap, the camera looks at the water there, instead of ahead at the wall.
    /// </summary>
    /// <param name="fall">As in <see cref="CameraPlace.FallOf"/>.</param>
    /// <param name="spectacle">What the vehicle drives through.</param>
    public void Advance(TruckController truck, float fall, Course.Spectacle? spectacle, float seconds)
    {
        if (Game.Course is not { HasRaceStarted: true } course || Game.GameCamera is { IsSwinging: true }) return;
        float speed = truck.RigidBodyNear.Velocity.X;
        if (course.StopAfter(truck.PlayerPosition) != null) m_wanted = k_stop;
        else if (truck.DrivesUpright) m_wanted = Math.Clamp(k_start + speed * (speed < 0 ? k_backTurn : k_speedTurn), 0, k_most);
        if (spectacle != null) m_wanted = MathF.Min(m_wanted, k_mostBesideSpectacle);
        Turn = Damping.Step(Turn, m_wanted * (1 - fall), ref m_speed, fall > 0 ? k_secondsToGap : k_seconds, seconds);
        float down = spectacle != null || truck.IsDead ? 0 : Math.Clamp((DepthAhead(truck, course.Line) - k_shallow) * k_depthDown, 0, k_mostDown);
        Down = Damping.Step(Down, down * (1 - fall), ref m_downSpeed, k_secondsDown, seconds);
    }

    /// <summary>Only after a change, because at home and after a race the camera is turned by other views.</summary>
    public void Show(SceneObject camera)
    {
        if ((Turn, Down) == m_shown) return;
        m_shown = (Turn, Down);
        // The swing from home ends at the view of the start by itself.
        if (Game.GameCamera is { IsSwinging: false, m_mainCameraGameRotation: var race }) camera.LocalRotation = Pose.Turn(race.X + Down, Turn, race.Z);
    }

    private static float DepthAhead(TruckController truck, IGroundLine line) =>
        truck.PlayerHeight - MathF.Max(line.HeightAt(truck.PlayerPosition + k_near), line.HeightAt(truck.PlayerPosition + k_far));
}
