using System.Numerics;

namespace Engine;

/// <summary>For interpolation: the last two poses of a thing that is drawn, or of a camera. Every picture lies somewhere between them.</summary>
internal struct PoseTrail
{
    // 4 units in a frame are 120 a second: nothing drives that fast, so it was placed there.
    private const float k_furthestMove = 4;

    private Pose m_before, m_now;
    private long m_frame;

    /// <summary>Every picture shows it at the same place.</summary>
    public readonly bool IsAtRest => m_before == m_now;

    /// <summary>The ball holds a mesh in all pictures until the next frame. What moves may also turn.</summary>
    public readonly Ball BallAround(Mesh mesh) => IsAtRest
        ? new Ball(m_now.ToWorld(mesh.Bounds.Center), mesh.Bounds.Size.Length() / 2 * LargestOf(m_now.Scale))
        : new Ball(m_now.Position, Vector3.Distance(m_before.Position, m_now.Position)
            + mesh.Reach * MathF.Max(LargestOf(m_before.Scale), LargestOf(m_now.Scale)));

    /// <summary>Once in each game frame while the object is there; one that has missed a frame appears afresh.</summary>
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

    /// <summary>It has been there until this frame, at rest, without being captured.</summary>
    public void RestUntil(long frame) => m_frame = frame;

    /// <summary>For each picture: 0 is one frame ago, 1 is the last frame.</summary>
    public readonly Pose At(float share) => IsAtRest ? m_now : Pose.Blend(m_before, m_now, share);

    private static float LargestOf(Vector3 scale) => MathF.Max(MathF.Abs(scale.X), MathF.Max(MathF.Abs(scale.Y), MathF.Abs(scale.Z)));
}
