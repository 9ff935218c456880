using Engine;

namespace BobbleRally;

/// <summary>The faster the vehicle drives, the further the race camera turns ahead, so that what comes is in the distance of the picture.</summary>
internal sealed class LookAhead
{
    /// <summary>At the start of a race, in degrees to the right of straight across the track.</summary>
    public const float k_start = 18;

    private const float k_speedTurn = 0.7f, k_most = 32, k_backTurn = 2;        // degrees
    private const float k_stop = 41;                                            // towards something that has to be waited for
    private const float k_seconds = 1.5f, k_secondsToGap = 0.8f;              // faster, the land would swing

    private float m_wanted = k_start, m_speed, m_shown = k_start;

    /// <summary>In degrees, as at the start.</summary>
    public float Turn { get; private set; } = k_start;

    public void Rest()
    {
        Turn = m_wanted = k_start;
        m_speed = 0;
    }

    /// <summary>
    /// To be called from the start of the race on. While the vehicle is in the air or in a loop, the camera looks where it did before. When the
    /// vehicle falls into a gap, the camera looks at the water there, instead of ahead at the wall.
    /// </summary>
    /// <param name="fall">As in <see cref="CameraPlace.FallOf"/>.</param>
    public void Advance(TruckController truck, float fall, float seconds)
    {
        if (Game.Course is not { HasRaceStarted: true } course || Game.GameCamera is { IsSwinging: true }) return;
        float speed = truck.RigidBodyNear.Velocity.X;
        if (course.StopAfter(truck.PlayerPosition) != null) m_wanted = k_stop;
        else if (truck.DrivesUpright) m_wanted = Math.Clamp(k_start + speed * (speed < 0 ? k_backTurn : k_speedTurn), 0, k_most);
        Turn = Damping.Step(Turn, m_wanted * (1 - fall), ref m_speed, fall > 0 ? k_secondsToGap : k_seconds, seconds);
    }

    /// <summary>Only after a change, because at home and after a race the camera is turned by other views.</summary>
    public void Show(SceneObject camera)
    {
        if (Turn == m_shown) return;
        m_shown = Turn;
        // The swing from home ends at the view of the start by itself.
        if (Game.GameCamera is { IsSwinging: false, m_mainCameraGameRotation: var race }) camera.LocalRotation = Pose.Turn(race.X, Turn, race.Z);
    }
}
