using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class TouchLook
{
    private const float k_toMascot = 2.6f;      // from the middle of the vehicle

    /// <summary>A moving average over the last points.</summary>
    internal bool m_useSmoothing;

    /// <summary>Seconds that the average covers.</summary>
    internal float m_smoothTime = 0.2f;

    /// <summary>How much the average counts in each direction, 0 to 1.</summary>
    internal float m_smoothX = 0.8f, m_smoothY;

    /// <summary>It wins over the average.</summary>
    internal bool m_useSpring;
    internal Vector3 m_stiffness = new(350, 250, 100), m_damping = new(30, 30, 30);

    /// <summary>The next step puts the spring on the vehicle at once.</summary>
    internal bool m_resetSpring;

    private Vector3[] m_targetPosArray = [];
    private bool m_smoothingEnabled, m_hasJumped;
    private Vector3 m_averageFixedPos, m_springFixedPos, m_cameraVelocity;
    private Vector3 m_targetLastFrame, m_lookAtLastFrame;
    private readonly LookAhead m_lookAhead = new();

    /// <summary>Fills the average with where the vehicle is.</summary>
    public void EnableSmoothCamera()
    {
        var truck = m_truckController!;
        var middle = (truck.RigidBodyNear.Position + truck.RigidBodyFar.Position) / 2;
        float depth = (truck.TransformNear!.Position.Z + truck.TransformFar!.Position.Z) / 2;
        m_averageFixedPos = new Vector3(middle, depth) + TurnedOffset;
        m_targetPosArray = [.. Enumerable.Repeat(m_averageFixedPos, Math.Max((int)MathF.Ceiling(m_smoothTime / World.StepSeconds), 1))];
        m_smoothingEnabled = true;
    }

    public Vector3 SmoothFollowCamera(Vector3 point)
    {
        Array.Copy(m_targetPosArray, 1, m_targetPosArray, 0, m_targetPosArray.Length - 1);
        m_targetPosArray[^1] = point;
        return m_targetPosArray.Aggregate(Vector3.Add) / m_targetPosArray.Length;
    }

    /// <summary>One step of the spring. A wreck pulls only half as hard.</summary>
    public Vector3 SpringFollowCamera(Vector3 point, float dt)
    {
        var stiffness = m_truckController is { IsDead: true } ? m_stiffness * 0.5f : m_stiffness;
        m_cameraVelocity += (stiffness * (point - m_springFixedPos) - m_damping * m_cameraVelocity) * dt;
        return m_springFixedPos + m_cameraVelocity * dt;
    }

    private void StartAtTarget()
    {
        if (!m_target.IsAlive()) return;
        m_targetLastFrame = m_springFixedPos = m_target.Position;
        m_lookAtLastFrame = m_target.Position + TurnedOffset;
    }

    private void Smooth(Vector3 point, float seconds)
    {
        m_smoothingEnabled &= m_useSmoothing;
        if (m_useSmoothing)
        {
            if (!m_smoothingEnabled) EnableSmoothCamera();
            m_averageFixedPos = SmoothFollowCamera(point);
        }
        if (!m_useSpring) return;
        m_hasJumped |= m_resetSpring;
        m_springFixedPos = m_resetSpring ? point : SpringFollowCamera(point, seconds) with { Z = point.Z };
        m_resetSpring = false;
    }

    private void Follow(TruckController truck)
    {
        var point = FindPoint(truck);
        var place = SmoothInFrame(point);
        var move = place - m_targetLastFrame;
        m_targetLastFrame = place;
        m_lookAtLastFrame += move;
        if (m_trackTarget)
        {
            // Whichever lane is followed, the camera keeps its distance to the near one.
            Owner.Position = m_lockCameraOffset
                ? place with { Z = -MathF.Abs(place.Z) } + m_cameraOffset + Breathe(truck, new Vector2(place.X, place.Y), point.X - place.X)
                : Owner.Position + move;
        }
        m_lookAhead.Show(Owner);
        m_camera.Subject = place + Vector3.UnitY * k_toMascot;
        if (m_lookAtTarget) Owner.Pose = Pose.Looking(Owner.Position, m_lookAtLastFrame);
    }

    private Vector3 Breathe(TruckController truck, Vector2 place, float lag)
    {
        if (m_breath == null) return Vector3.Zero;
        float fall = CameraPlace.FallOf(truck);
        var spectacle = CameraPlace.SpectacleOf(truck, place);
        m_lookAhead.Advance(truck, fall, spectacle, m_camera, Time.Delta);
        return m_breath.Advance(truck, place, fall, spectacle, lag, m_lookAhead, m_camera.HalfWidth, Time.Delta);
    }

    private Vector3 SmoothInFrame(Vector3 point)
    {
        if (m_useSpring) return SpringInFrame(point);
        if (!m_smoothingEnabled) return point;
        var average = m_averageFixedPos + point - m_targetPosArray[^1];
        return new Vector3(
            float.Lerp(point.X, average.X, Math.Clamp(m_smoothX, 0, 1)), float.Lerp(point.Y, average.Y, Math.Clamp(m_smoothY, 0, 1)), point.Z);
    }

    // Frames lie between two steps. The spring goes on from the last one at its own speed: with the vehicle's, a landing would shake it.
    private Vector3 SpringInFrame(Vector3 point)
    {
        if (m_resetSpring || m_hasJumped) Jump();
        return m_resetSpring ? point : m_springFixedPos + m_cameraVelocity with { Z = 0 } * (World.StepSeconds * World.Physics.ShareOfStep);
    }

    private void Jump()
    {
        m_hasJumped = false;
        m_breath?.Rest();
        m_lookAhead.Rest();
        Owner.Jump();
    }
}
