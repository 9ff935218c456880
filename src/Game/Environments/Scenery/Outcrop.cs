using System.Numerics;
using System.Runtime.InteropServices;
using Engine;

namespace BobbleRally;

/// <summary>The part of a mountain that stands out of the land. The rest isn't drawn, as it would never be visible.</summary>
internal sealed class Outcrop(Country country)
{
    private const float k_rooted = 0.5f;        // how deep the mesh reaches into the ground

    private const float k_cuts = 1.5f;          // where a face is cut, there are more corners than in the whole mountain

    private readonly LandSurface m_land = new(country, LandBand.Coarse);
    private readonly Dictionary<Vector3, float> m_heights = [], m_dips = [];         // heights above the land, by place in the mountain's mesh
    private readonly List<Corner> m_corners = [], m_outline = [];
    private readonly List<ushort> m_indices = [];
    private readonly Dictionary<int, ushort> m_known = [];

    private int m_mostCorners, m_mostIndices;

    /// <summary>Takes the memory that this mountain needs, before the race: none that comes into sight later makes garbage.</summary>
    public void MakeRoom(Mesh mountain)
    {
        m_mostCorners = Math.Max(m_mostCorners, (int)(k_cuts * mountain.VertexCount));
        m_mostIndices = Math.Max(m_mostIndices, (int)(k_cuts * mountain.IndexCount));
        m_heights.EnsureCapacity(m_mostCorners);
        m_dips.EnsureCapacity(m_mostCorners);
        m_known.EnsureCapacity(m_mostCorners);
        m_corners.EnsureCapacity(m_mostCorners);
        m_indices.EnsureCapacity(m_mostIndices);
    }

    /// <summary>With room for the largest mountain.</summary>
    public Mesh Make() => new(m_mostCorners, m_mostIndices);

    /// <param name="pose">The mountain's pose in the world.</param>
    public void Fill(Mesh mesh, Mesh mountain, in Pose pose)
    {
        Measure(mountain, pose);
        m_corners.Clear();
        m_indices.Clear();
        m_known.Clear();
        for (int i = 0; i < mountain.IndexCount; i += 3) Cut(mountain, mountain.Indices.Slice(i, 3));
        mesh.Resize(m_corners.Count, m_indices.Count);
        for (int i = 0; i < m_corners.Count; i++)
            (_, mesh.Positions[i], mesh.Normals[i], mesh.Uv[i], mesh.Colors[i]) = m_corners[i];
        CollectionsMarshal.AsSpan(m_indices).CopyTo(mesh.Indices);
        mesh.Changed();
    }

    private void Measure(Mesh mountain, in Pose pose)
    {
        m_land.Begin();
        m_heights.Clear();
        m_dips.Clear();
        foreach (var place in mountain.Positions)
            if (!m_heights.ContainsKey(place)) m_heights[place] = HeightOver(pose, place);
        for (int i = 0; i < mountain.IndexCount; i++)
        {
            Vector3 from = mountain.Positions[mountain.Indices[i]], to = mountain.Positions[mountain.Indices[i % 3 == 2 ? i - 2 : i + 1]];
            float start = m_heights[from], end = m_heights[to];
            if (start >= 0 && end >= 0) continue;
            float dip = HeightOver(pose, (from + to) / 2) - (start + end) / 2;      // an edge may be above the land although both of its ends are below
            m_dips[from] = MathF.Max(m_dips.GetValueOrDefault(from), dip);
            m_dips[to] = MathF.Max(m_dips.GetValueOrDefault(to), dip);
        }
        foreach (var (place, dip) in m_dips) m_heights[place] += dip;
    }

    private float HeightOver(in Pose pose, Vector3 place)
    {
        var world = pose.ToWorld(place);
        return world.Y - m_land.FootAt(world.X, world.Z, reach: 0) + k_rooted;
    }

    private void Cut(Mesh mountain, ReadOnlySpan<ushort> face)
    {
        m_outline.Clear();
        for (int i = 0; i < 3; i++)
        {
            Corner from = Corner.Of(mountain, face[i]), to = Corner.Of(mountain, face[(i + 1) % 3]);
            float start = m_heights[from.Place], end = m_heights[to.Place];
            if (start >= 0) m_outline.Add(from);
            // Always calculated from the end above the land, or rounding would leave a gap between two faces.
            if (start >= 0 && end < 0) m_outline.Add(Corner.Between(from, to, start / (start - end)));
            if (start < 0 && end >= 0) m_outline.Add(Corner.Between(to, from, end / (end - start)));
        }
        for (int i = 2; i < m_outline.Count; i++)
        {
            Add(m_outline[0]);
            Add(m_outline[i - 1]);
            Add(m_outline[i]);
        }
    }

    private void Add(in Corner corner)
    {
        if (corner.Number < 0 || !m_known.TryGetValue(corner.Number, out ushort index))
        {
            index = (ushort)m_corners.Count;
            m_corners.Add(corner);
            if (corner.Number >= 0) m_known[corner.Number] = index;
        }
        m_indices.Add(index);
    }

    /// <param name="Number">The vertex in the mountain's mesh; negative for a new one at the cut.</param>
    private readonly record struct Corner(int Number, Vector3 Place, Vector3 Normal, Vector2 Uv, Rgba Color)
    {
        public static Corner Of(Mesh mesh, int number) =>
            new(number, mesh.Positions[number], mesh.Normals[number], mesh.Uv[number], mesh.Colors[number]);

        public static Corner Between(in Corner a, in Corner b, float share) => new(
            -1, Vector3.Lerp(a.Place, b.Place, share), Vector3.Lerp(a.Normal, b.Normal, share), Vector2.Lerp(a.Uv, b.Uv, share),
            new Rgba(0, 0, Mix(a.Color.B, b.Color.B, share), Mix(a.Color.A, b.Color.A, share)));

        private static byte Mix(byte a, byte b, float share) => (byte)MathF.Round(float.Lerp(a, b, share));
    }
}
