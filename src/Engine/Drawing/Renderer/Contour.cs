using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The edges at which a model ends for somebody who looks at it: its near side meets its far side there, and nothing of it lies behind. Only there a
/// line around it can be seen, so nothing else of the <see cref="Husk"/> needs to be painted.
/// </summary>
internal sealed class Contour
{
    private const float k_bent = 0.9999f;       // where faces meet so evenly, the edge is left out
    private const float k_nearest = 0.01f, k_touching = 0.01f;
    private const float k_steady = 0.9997f;     // as long as one looks so nearly the same way, the same edges may lie outside

    private readonly Mesh m_husk;
    private readonly Vector3[] m_places;
    private readonly ushort[] m_corners;        // of each face
    private readonly Plane[] m_faces;           // the last one stands for what isn't there: it is never seen
    private readonly Edge[] m_edges;
    private readonly List<Edge> m_outside = [];
    private readonly Vector2[] m_cells;         // of the footprint, in which the places lie
    private readonly int[] m_numbers;           // that they have in the band
    private readonly Footprint m_footprint = new();
    private Vector3 m_ahead;

    /// <param name="husk">See <see cref="Husk.Of"/>.</param>
    public Contour(Mesh husk)
    {
        m_husk = husk;
        m_places = husk.Positions.ToArray();
        m_corners = husk.Indices.ToArray();
        m_cells = new Vector2[m_places.Length];
        m_numbers = new int[m_places.Length];
        m_faces = new Plane[m_corners.Length / 3 + 1];
        m_faces[^1] = new Plane(Vector3.Zero, -1);
        for (int i = 0; i < m_faces.Length - 1; i++) m_faces[i] = Plane.CreateFromVertices(Place(3 * i), Place(3 * i + 2), Place(3 * i + 1));
        m_edges = [.. FindEdges()];
    }

    /// <summary>Makes a band along the contour. Blue of its colours is 1 on the side that is to step outwards, and 0 on the other.</summary>
    /// <param name="eye">In the model's own space.</param>
    public void Trace(Vector3 eye, Mesh band)
    {
        var ahead = Vector3.Normalize(m_husk.Bounds.Center - eye);
        if (Vector3.Dot(ahead, m_ahead) < k_steady) FindOutside(eye, ahead);
        m_numbers.AsSpan().Fill(-1);
        band.Resize(2 * m_places.Length, 6 * m_outside.Count);
        Span<Vector3> places = band.Positions, ways = band.Normals, ownWays = m_husk.Normals;
        Span<Vector2> uv = band.Uv, ownUv = m_husk.Uv;
        var sides = band.Colors;
        var corners = band.Indices;
        int vertices = 0, indices = 0;
        foreach (ref readonly var edge in CollectionsMarshal.AsSpan(m_outside))
        {
            if (!IsSeen(edge.Face, eye) || IsSeen(edge.Beyond, eye)) continue;
            foreach (int vertex in (ReadOnlySpan<int>)[edge.From, edge.To])
            {
                if (m_numbers[vertex] >= 0) continue;
                m_numbers[vertex] = vertices;
                for (byte side = 0; side <= 1; side++, vertices++)
                {
                    places[vertices] = m_places[vertex];
                    ways[vertices] = ownWays[vertex];
                    uv[vertices] = ownUv[vertex];
                    sides[vertices] = new Rgba(0, 0, (byte)(side * byte.MaxValue), 0);
                }
            }
            int from = m_numbers[edge.From], to = m_numbers[edge.To];
            foreach (int corner in (ReadOnlySpan<int>)[from, to, to + 1, from, to + 1, from + 1]) corners[indices++] = (ushort)corner;
        }
        band.Resize(vertices, indices);
        band.Changed();
    }

    /// <summary>The edges that don't lie before or behind the model itself.</summary>
    private void FindOutside(Vector3 eye, Vector3 ahead)
    {
        m_ahead = ahead;
        var right = Vector3.Normalize(Vector3.Cross(MathF.Abs(ahead.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX, ahead));
        var up = Vector3.Cross(ahead, right);
        for (int i = 0; i < m_places.Length; i++)
        {
            var way = m_places[i] - eye;
            m_cells[i] = new Vector2(Vector3.Dot(way, right), Vector3.Dot(way, up)) / MathF.Max(Vector3.Dot(way, ahead), k_nearest);
        }
        m_footprint.Begin(m_cells);
        for (int i = 0; i < m_corners.Length; i += 3)
            if (IsSeen(i / 3, eye)) m_footprint.Cover(m_cells[m_corners[i]], m_cells[m_corners[i + 1]], m_cells[m_corners[i + 2]]);
        m_footprint.Shrink();
        m_outside.Clear();
        foreach (var edge in m_edges)
        {
            Vector2 from = m_cells[edge.From], to = m_cells[edge.To];
            if (!m_footprint.Has(from) || !m_footprint.Has(to) || !m_footprint.Has((from + to) / 2)) m_outside.Add(edge);
        }
    }

    private bool IsSeen(int face, Vector3 eye) => Plane.DotCoordinate(m_faces[face], eye) > 0;

    private Vector3 Place(int corner) => m_places[m_corners[corner]];

    private IEnumerable<Edge> FindEdges()
    {
        var corners = new Dictionary<(Vector3, Vector3), int>();        // at which each way along an edge begins
        for (int i = 0; i < m_corners.Length; i++) corners[(Place(i), Place(NextOf(i)))] = i;
        var open = corners.Values.Where(i => !corners.ContainsKey((Place(NextOf(i)), Place(i)))).ToArray();
        for (int i = 0; i < m_corners.Length; i++)
        {
            int face = i / 3, beyond = m_faces.Length - 1;
            if (corners.TryGetValue((Place(NextOf(i)), Place(i)), out int other) || FindBeside(i, open, out other))
            {
                beyond = other / 3;
                // What stands on the near side of a fold inwards covers the far one.
                bool isFold = Plane.DotCoordinate(m_faces[face], Place(NextOf(NextOf(other)))) >= 0;
                if (isFold || Plane.DotNormal(m_faces[face], m_faces[beyond].Normal) > k_bent) continue;
            }
            yield return new Edge(m_corners[i], m_corners[NextOf(i)], face, beyond);
        }
    }

    /// <summary>Where a long edge meets several short ones they have no corners in common, but there is no gap either. A line would shine through.</summary>
    private bool FindBeside(int edge, int[] open, out int found)
    {
        Vector3 from = Place(edge), way = Place(NextOf(edge)) - from;
        float length = way.Length();
        way /= MathF.Max(length, k_nearest);
        int place = Array.FindIndex(open, other =>
        {
            float start = On(Place(other)), end = On(Place(NextOf(other)));
            return MathF.Min(start, length) - MathF.Max(end, 0) > k_touching;
        });
        found = place < 0 ? 0 : open[place];
        return place >= 0;

        // How far along the edge a place lies, if it lies on its line.
        float On(Vector3 place)
        {
            float along = Vector3.Dot(place - from, way);
            return Vector3.Distance(place, from + along * way) < k_touching ? along : float.NaN;
        }
    }

    private static int NextOf(int corner) => corner - corner % 3 + (corner + 1) % 3;

    /// <summary>Of one face. The one beyond it has the same edge the other way round.</summary>
    private readonly record struct Edge(int From, int To, int Face, int Beyond);
}
