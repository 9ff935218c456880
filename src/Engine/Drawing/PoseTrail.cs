using System.Numerics;

namespace Engine;

/// <summary>For interpolation: the last two poses of a thing that is drawn, or of a camera. Every picture lies somewhere between them.</summary>
internal struct PoseTrail
{
    // 4 units in a frame are 120 a second: nothing drives that fast, so it was placed there.
    private const float k_furthestMove = 4;

    private Pose m_before, m_now;
    private long m_frame;

    /// <summary>Once in each game frame while the thing is there; whoever missed one appears afresh.</summary>
    public void Capture(SceneObject thing)
    {
        long frame = thing.World.Time.Frame;
        var pose = thing.Pose;
        bool hasMoved = m_frame != 0 && m_frame == frame - 1 && thing.JumpedIn != frame
            && Vector3.DistanceSquared(pose.Position, m_now.Position) < k_furthestMove * k_furthestMove;
        m_before = hasMoved ? m_now : pose;
        m_now = pose;
        m_frame = frame;
    }

    /// <summary>For each picture: 0 is one frame ago, 1 is the last frame.</summary>
    public readonly Pose At(float share) => Pose.Blend(m_before, m_now, share);
}
