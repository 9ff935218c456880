using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>
/// How high a mountain is where a line along the track cuts it, through its middle. What stands behind it is seen only above that.
/// </summary>
internal sealed class Crest
{
    private const int k_places = 64;
    private const float k_askew = 1e-4f;        // of its place along the track: mountains at the very same depth would count as one

    private readonly (float Height, bool IsTop)[] m_faces = new (float, bool)[k_places];        // the lowest one at each place
    private readonly Vector3[] m_points = new Vector3[k_places];
    private float m_left, m_step, m_depth;

    /// <summary>From left to right. Good until the next mountain.</summary>
    /// <param name="pose">Of the mountain in the world.</param>
    public ReadOnlySpan<Vector3> Find(Mesh mountain, in Pose pose)
    {
        Measure(mountain, pose);
        m_depth = pose.Position.Z + k_askew * pose.Position.X;
        m_faces.AsSpan().Fill((float.MaxValue, false));
        for (int i = 0; i < mountain.IndexCount; i += 3)
        {
            var face = mountain.Indices.Slice(i, 3);
            var (a, b, c) = (mountain.Positions[face[0]], mountain.Positions[face[1]], mountain.Positions[face[2]]);
            Cut(pose.ToWorld(a), pose.ToWorld(b), pose.ToWorld(c));
        }
        for (int i = 0; i < k_places; i++)
        {
            // There may be a step between two places.
            float height = MathF.Min(HeightAt(i, pose), MathF.Min(HeightAt(i - 1, pose), HeightAt(i + 1, pose)));
            m_points[i] = new Vector3(m_left + i * m_step, height, m_depth);
        }
        return m_points;
    }

    private void Measure(Mesh mountain, in Pose pose)
    {
        float right = float.MinValue;
        m_left = float.MaxValue;
        foreach (var place in mountain.Positions)
        {
            float x = pose.ToWorld(place).X;
            (m_left, right) = (MathF.Min(m_left, x), MathF.Max(right, x));
        }
        m_step = (right - m_left) / (k_places - 1);
    }

    private void Cut(Vector3 a, Vector3 b, Vector3 c)
    {
        float size = Turn(a, b, c);
        if (size == 0) return;
        int first = (int)MathF.Ceiling((MathF.Min(a.X, MathF.Min(b.X, c.X)) - m_left) / m_step);
        int last = (int)MathF.Floor((MathF.Max(a.X, MathF.Max(b.X, c.X)) - m_left) / m_step);
        for (int i = first; i <= Math.Min(last, k_places - 1); i++)
        {
            var place = new Vector3(m_left + i * m_step, 0, m_depth);
            float ofA = Turn(b, c, place) / size, ofB = Turn(c, a, place) / size, ofC = 1 - ofA - ofB;
            float height = ofA * a.Y + ofB * b.Y + ofC * c.Y;
            if (ofA >= 0 && ofB >= 0 && ofC >= 0 && height < m_faces[i].Height) m_faces[i] = (height, size > 0);
        }
    }

    /// <summary>Seen from above; over 0 for faces that look up.</summary>
    private static float Turn(Vector3 a, Vector3 b, Vector3 c) => (b.X - a.X) * (c.Z - a.Z) - (b.Z - a.Z) * (c.X - a.X);

    // One sees through under an arch.
    private float HeightAt(int place, in Pose pose) =>
        place is >= 0 and < k_places && m_faces[place].IsTop ? m_faces[place].Height : pose.Position.Y;
}
