using System.Numerics;

namespace Engine;

/// <summary>For interpolation: the last two poses of a thing that is drawn, or of a camera. Every picture lies somewhere between them.</summary>
internal struct PoseTrail
{
    // 4 units in a frame are 120 a second: nothing drives that fast, so it was placed there.
    private const float k_furthestMove = 4;

    private Pose m_before, m_now;
    private long m_frame;
    private SceneObject? m_resting;     // stands still since so many moves; none while it moves
    private int m_moves;

    /// <summary>Once in each game frame while the thing is there; whoever missed one appears afresh.</summary>
    public void Capture(SceneObject thing)
    {
        long frame = thing.World.Time.Frame;
        if (m_resting != thing || m_moves != thing.Moves) Follow(thing, isAfresh: m_frame == 0 || m_frame != frame - 1 || thing.JumpedIn == frame);
        m_frame = frame;
    }

    /// <summary>For each picture: 0 is one frame ago, 1 is the last frame.</summary>
    public readonly Pose At(float share) => Pose.Blend(m_before, m_now, share);

    private void Follow(SceneObject thing, bool isAfresh)
    {
        var pose = thing.Pose;
        bool hasMoved = !isAfresh && Vector3.DistanceSquared(pose.Position, m_now.Position) < k_furthestMove * k_furthestMove;
        (m_before, m_now) = (hasMoved ? m_now : pose, pose);
        (m_resting, m_moves) = (m_before == pose ? thing : null, thing.Moves);
    }
}
