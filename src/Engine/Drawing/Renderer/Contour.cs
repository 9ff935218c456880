using System.Numerics;

namespace Engine;

/// <summary>
/// The edges at which a model's near side meets its far side, for somebody who looks at it. Only there a line around it can be seen, so nothing else
/// of the <see cref="Husk"/> needs to be painted.
/// </summary>
internal sealed class Contour
{
    private const float k_bent = 0.9999f;       // where faces meet so evenly, the edge is left out

    private readonly Mesh m_husk;
    private readonly Plane[] m_faces;
    private readonly bool[] m_areSeen;          // the last one stands for what isn't there
    private readonly List<Edge> m_edges = [];
    private readonly int[] m_places;            // of the husk's vertices in the line

    /// <param name="husk">See <see cref="Husk.Of"/>.</param>
    public Contour(Mesh husk)
    {
        m_husk = husk;
        m_places = new int[husk.VertexCount];
        m_faces = new Plane[husk.IndexCount / 3];
        m_areSeen = new bool[m_faces.Length + 1];
        for (int i = 0; i < m_faces.Length; i++) m_faces[i] = Plane.CreateFromVertices(Place(3 * i), Place(3 * i + 2), Place(3 * i + 1));
        FindEdges();
    }

    /// <summary>Makes a band along the contour. Blue of its colours is 1 on the side that is to step outwards, and 0 on the other.</summary>
    /// <param name="eye">In the model's own space.</param>
    public void Trace(Vector3 eye, Mesh band)
    {
        for (int i = 0; i < m_faces.Length; i++) m_areSeen[i] = Plane.DotCoordinate(m_faces[i], eye) > 0;
        m_places.AsSpan().Fill(-1);
        band.Resize(2 * m_husk.VertexCount, 6 * m_edges.Count);
        int vertices = 0, indices = 0;
        foreach (var edge in m_edges)
        {
            if (!m_areSeen[edge.Face] || m_areSeen[edge.Beyond]) continue;
            int from = Add(edge.From), to = Add(edge.To);
            ReadOnlySpan<int> corners = [from, to, to + 1, from, to + 1, from + 1];
            foreach (int corner in corners) band.Indices[indices++] = (ushort)corner;
        }
        band.Resize(vertices, indices);
        band.Changed();

        int Add(int vertex)
        {
            if (m_places[vertex] >= 0) return m_places[vertex];
            for (int side = 0; side < 2; side++)
            {
                band.Positions[vertices + side] = m_husk.Positions[vertex];
                band.Normals[vertices + side] = m_husk.Normals[vertex];
                band.Uv[vertices + side] = m_husk.Uv[vertex];
                band.Colors[vertices + side] = new Rgba(0, 0, (byte)(side * byte.MaxValue), 0);
            }
            vertices += 2;
            return m_places[vertex] = vertices - 2;
        }
    }

    private Vector3 Place(int corner) => m_husk.Positions[m_husk.Indices[corner]];

    private void FindEdges()
    {
        var corners = new Dictionary<(Vector3, Vector3), int>();        // at which each way along an edge begins
        for (int i = 0; i < m_husk.IndexCount; i++) corners[(Place(i), Place(NextOf(i)))] = i;
        for (int i = 0; i < m_husk.IndexCount; i++)
        {
            int face = i / 3, beyond = m_faces.Length;
            if (corners.TryGetValue((Place(NextOf(i)), Place(i)), out int other))
            {
                beyond = other / 3;
                // What stands on the near side of a fold inwards covers the far one.
                bool isFold = Plane.DotCoordinate(m_faces[face], Place(NextOf(NextOf(other)))) >= 0;
                if (isFold || Plane.DotNormal(m_faces[face], m_faces[beyond].Normal) > k_bent) continue;
            }
            m_edges.Add(new Edge(m_husk.Indices[i], m_husk.Indices[NextOf(i)], face, beyond));
        }
    }

    private static int NextOf(int corner) => corner - corner % 3 + (corner + 1) % 3;

    /// <summary>Of one face. The one beyond it has the same edge the other way round.</summary>
    private readonly record struct Edge(int From, int To, int Face, int Beyond);
}
