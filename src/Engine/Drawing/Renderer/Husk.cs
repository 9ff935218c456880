using System.Numerics;

namespace Engine;

/// <summary>
/// The surface of a model as one skin: all faces that meet in a corner share one way outwards. If every corner takes the same step along it, the skin
/// grows evenly and doesn't tear at hard edges.
/// </summary>
internal sealed class Husk
{
    /// <summary>Shaders get no normal longer than 1, but at an edge the way outwards is longer.</summary>
    public const float Longest = 2;

    private readonly Mesh m_source;
    private readonly Dictionary<Vector3, int> m_numbers = [];
    private readonly int[] m_corners;           // of each triangle
    private readonly List<Vector3> m_sums = [];
    private readonly List<float> m_weights = [];

    private Husk(Mesh source)
    {
        m_source = source;
        m_corners = new int[source.IndexCount];
        for (int i = 0; i < m_corners.Length; i++) m_corners[i] = NumberOf(source.Positions[source.Indices[i]]);
    }

    public static Mesh Of(Mesh source)
    {
        var husk = new Husk(source);
        husk.AddFaces();
        husk.AddBorders();
        return husk.Build();
    }

    private int NumberOf(Vector3 place)
    {
        if (m_numbers.TryGetValue(place, out int number)) return number;
        m_sums.Add(default);
        m_weights.Add(0);
        return m_numbers[place] = m_numbers.Count;
    }

    private void AddFaces()
    {
        for (int first = 0; first < m_corners.Length; first += 3)
        {
            var normal = NormalOf(first);
            for (int k = 0; k < 3; k++)
            {
                Vector3 here = Place(first, k), next = Place(first, k + 1) - here, last = Place(first, k + 2) - here;
                Add(m_corners[first + k], normal, MathF.Atan2(Vector3.Cross(next, last).Length(), Vector3.Dot(next, last)));
            }
        }
    }

    /// <summary>Where a surface ends, because nobody sees how it goes on, it grows beyond its border.</summary>
    private void AddBorders()
    {
        var edges = new HashSet<(int, int)>();
        for (int i = 0; i < m_corners.Length; i++) edges.Add((m_corners[i], m_corners[NextOf(i)]));
        for (int i = 0; i < m_corners.Length; i++)
        {
            int from = m_corners[i], to = m_corners[NextOf(i)];
            if (edges.Contains((to, from))) continue;
            int first = i - i % 3;
            var outwards = Unit(Vector3.Cross(NormalOf(first), Place(first, i - first + 1) - Place(first, i - first)));
            Add(from, outwards, MathF.PI / 2);
            Add(to, outwards, MathF.PI / 2);
        }
    }

    private static int NextOf(int corner) => corner - corner % 3 + (corner + 1) % 3;

    private Vector3 Place(int first, int k) => m_source.Positions[m_source.Indices[first + k % 3]];

    private Vector3 NormalOf(int first) => Unit(Vector3.Cross(Place(first, 2) - Place(first, 0), Place(first, 1) - Place(first, 0)));

    private void Add(int corner, Vector3 direction, float weight)
    {
        m_sums[corner] += direction * weight;
        m_weights[corner] += weight;
    }

    private Mesh Build()
    {
        var vertices = new Dictionary<(int Corner, float Column), ushort>();
        var husk = new Mesh(m_source.VertexCount, m_source.IndexCount);
        for (int i = 0; i < m_corners.Length; i++)
        {
            int source = m_source.Indices[i];
            var key = (m_corners[i], m_source.Uv[source].X);
            if (!vertices.TryGetValue(key, out ushort vertex))
            {
                vertices[key] = vertex = (ushort)vertices.Count;
                husk.Positions[vertex] = m_source.Positions[source];
                husk.Normals[vertex] = WayOut(m_corners[i]) / Longest;
                husk.Uv[vertex] = m_source.Uv[source];
            }
            husk.Indices[i] = vertex;
        }
        husk.Resize(vertices.Count, m_source.IndexCount);
        husk.Changed();
        return husk;
    }

    /// <summary>As long as it takes for the faces beside it to move by 1.</summary>
    private Vector3 WayOut(int corner)
    {
        var mean = m_sums[corner] / MathF.Max(m_weights[corner], 1e-6f);
        return Unit(mean) / MathF.Max(mean.Length(), 1 / Longest);
    }

    private static Vector3 Unit(Vector3 way) => way.LengthSquared() > 1e-12f ? Vector3.Normalize(way) : default;
}
