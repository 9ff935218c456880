// Triangles in the game's own space, counter-clockwise seen from the front. Their colours come from the palette: u is a column
// of it, v runs from shadow to light. Code may rewrite all of it in place and then says Changed().
using System.Numerics;

namespace Engine;

public sealed class Mesh
{
    private Vector3[] m_positions = [], m_normals = [];
    private Vector2[] m_uv = [], m_secondUv = [];
    private Rgba[] m_colors = [];
    private ushort[] m_indices = [];

    public Mesh() { }

    public Mesh(int vertices, int indices) => Resize(vertices, indices);

    public int VertexCount { get; private set; }
    public int IndexCount { get; private set; }

    public Span<Vector3> Positions => m_positions.AsSpan(0, VertexCount);
    public Span<Vector3> Normals => m_normals.AsSpan(0, VertexCount);
    public Span<Vector2> Uv => m_uv.AsSpan(0, VertexCount);

    /// <summary>Free for whoever rewrites the mesh; it isn't drawn.</summary>
    public Span<Vector2> SecondUv => m_secondUv.AsSpan(0, VertexCount);

    /// <summary>Blue is how much sky the vertex sees, alpha its gloss. Red and green are free and aren't drawn.</summary>
    public Span<Rgba> Colors => m_colors.AsSpan(0, VertexCount);

    public Span<ushort> Indices => m_indices.AsSpan(0, IndexCount);

    /// <summary>Others that it can be bent into: for each vertex the way there.</summary>
    public List<Vector3[]> Shapes { get; } = [];

    public Bounds Bounds { get; private set; }

    internal int Version { get; private set; }

    /// <summary>Keeps what fits. Room once taken is kept, so a mesh that is refilled again and again makes no garbage.</summary>
    public void Resize(int vertices, int indices)
    {
        if (vertices > ushort.MaxValue) throw new ArgumentOutOfRangeException(nameof(vertices), $"A mesh has room for {ushort.MaxValue} vertices.");
        if (vertices > m_positions.Length)
        {
            Array.Resize(ref m_positions, vertices);
            Array.Resize(ref m_normals, vertices);
            Array.Resize(ref m_uv, vertices);
            Array.Resize(ref m_secondUv, vertices);
            Array.Resize(ref m_colors, vertices);
        }
        if (indices > m_indices.Length) Array.Resize(ref m_indices, indices);
        (VertexCount, IndexCount) = (vertices, indices);
    }

    /// <summary>After any change: works out the bounds, and the next picture shows it.</summary>
    public void Changed()
    {
        Bounds = Bounds.Of(Positions);
        Version++;
    }
}

public readonly record struct Rgba(byte R, byte G, byte B, byte A);
