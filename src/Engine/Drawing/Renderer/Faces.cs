using System.Numerics;
using System.Runtime.Intrinsics;

namespace Engine;

/// <summary>Knows which faces of a mesh show from where. Four of them are asked at once.</summary>
internal sealed class Faces
{
    private const int k_group = 4;
    private const float k_edgeOn = 0.002f;      // units: rounding must take no face away that shows

    private ushort[] m_corners = [];
    private Group[] m_groups = [];
    private byte[] m_seen = [];                 // a bit for each face of a group

    public void Learn(Mesh mesh)
    {
        int count = mesh.IndexCount / 3, groups = (count + k_group - 1) / k_group;
        if (m_groups.Length < groups) (m_groups, m_seen, m_corners) = (new Group[groups], new byte[groups], new ushort[groups * k_group * 3]);
        mesh.Indices.CopyTo(m_corners);
        m_corners.AsSpan(3 * count).Clear();
        for (int i = 0; i < groups; i++) m_groups[i] = new Group(mesh.Positions, m_corners.AsSpan(3 * k_group * i));
    }

    public void Forget() => m_seen.AsSpan().Clear();

    /// <summary>Remembers all that looks at the viewer and lies inside of the picture.</summary>
    /// <param name="eye">In the model's own space, as the edges are.</param>
    /// <param name="edges">Of the picture: the way inwards, and how far away the model's origin is.</param>
    /// <param name="scale">Of the model, to the units of those distances.</param>
    public void See(Vector3 eye, ReadOnlySpan<Vector4> edges, float scale)
    {
        for (int i = 0; i < m_groups.Length; i++) m_seen[i] |= (byte)m_groups[i].See(eye, edges, scale);
    }

    /// <summary>Copies the corners of what has been seen.</summary>
    /// <returns>How many there are.</returns>
    public int Copy(int first, int count, Span<ushort> to)
    {
        int copied = 0, face = first / 3, end = (first + count) / 3;
        while (face < end)
        {
            uint seen = (uint)m_seen[face / k_group] >> face % k_group;
            for (int next = Math.Min(face - face % k_group + k_group, end); face < next; face++, seen >>= 1)
            {
                if ((seen & 1) == 0) continue;
                m_corners.AsSpan(3 * face, 3).CopyTo(to[copied..]);
                copied += 3;
            }
        }
        return copied;
    }

    private readonly struct Group
    {
        private readonly Vector128<float> m_x, m_y, m_z, m_far;                         // the plane of each face
        private readonly Vector128<float> m_middleX, m_middleY, m_middleZ, m_reach;     // the ball around it

        public Group(ReadOnlySpan<Vector3> places, ReadOnlySpan<ushort> corners)
        {
            for (int i = 0; i < k_group; i++)
            {
                Vector3 a = places[corners[3 * i]], b = places[corners[3 * i + 1]], c = places[corners[3 * i + 2]];
                var plane = Plane.CreateFromVertices(a, c, b);
                Vector3 middle = (Vector3.Min(a, Vector3.Min(b, c)) + Vector3.Max(a, Vector3.Max(b, c))) / 2;
                float reach = MathF.Max(Vector3.Distance(middle, a), MathF.Max(Vector3.Distance(middle, b), Vector3.Distance(middle, c)));
                (m_x, m_y, m_z) = (m_x.WithElement(i, plane.Normal.X), m_y.WithElement(i, plane.Normal.Y), m_z.WithElement(i, plane.Normal.Z));
                m_far = m_far.WithElement(i, plane.D + k_edgeOn);
                (m_middleX, m_middleY, m_middleZ) =
                    (m_middleX.WithElement(i, middle.X), m_middleY.WithElement(i, middle.Y), m_middleZ.WithElement(i, middle.Z));
                m_reach = m_reach.WithElement(i, reach);
            }
        }

        public uint See(Vector3 eye, ReadOnlySpan<Vector4> edges, float scale)
        {
            var seen = Vector128.GreaterThan(m_x * eye.X + m_y * eye.Y + m_z * eye.Z + m_far, Vector128<float>.Zero);
            foreach (var edge in edges)
                seen &= Vector128.GreaterThan(m_middleX * edge.X + m_middleY * edge.Y + m_middleZ * edge.Z + m_reach * scale, Vector128.Create(-edge.W));
            return seen.ExtractMostSignificantBits();
        }
    }
}
