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

    public readonly Whereabouts Whereabouts => new(
        m_now.Position, Vector3.Distance(m_before.Position, m_now.Position), MathF.Max(LargestOf(m_before.Scale), LargestOf(m_now.Scale)));

    /// <summary>Once in each game frame while the thing is there; whoever missed one appears afresh.</summary>
    /// <returns>Whether it is on its way.</returns>
    public bool Capture(SceneObject thing)
    {
        long frame = thing.World.Time.Frame;
        bool moves = m_resting != thing || m_moves != thing.Moves;
        if (moves) Follow(thing, isAfresh: m_frame == 0 || m_frame != frame - 1 || thing.JumpedIn == frame);
        m_frame = frame;
        return moves;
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

    private static float LargestOf(Vector3 scale) => MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z)));
}
