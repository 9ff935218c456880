// Triangles in the game's own space, counter-clockwise seen from the front. Their colours come from the palette: u is a column
// of it, v runs from shadow to light. Code may rewrite all of it in place and then says Changed().
using System.Numerics;

namespace Engine;

public sealed class Mesh
{
    private MeshArrays? m_arrays = new();       // none while only the graphics card needs them
    private Contour? m_contour;
    private bool m_isOld;

    public Mesh() { }

    public Mesh(int vertices, int indices) => Resize(vertices, indices);

    /// <summary>
    /// Fills all of a mesh of this size, at any time. With it, the arrays take memory only while something reads them:
    /// once the mesh is on the graphics card, they are forgotten.
    /// </summary>
    public Action<Mesh>? Maker { get; set; }

    public int VertexCount { get; private set; }
    public int IndexCount { get; private set; }

    public Span<Vector3> Positions => Arrays.Positions.AsSpan(0, VertexCount);
    public Span<Vector3> Normals => Arrays.Normals.AsSpan(0, VertexCount);
    public Span<Vector2> Uv => Arrays.Uv.AsSpan(0, VertexCount);

    /// <summary>Free for the code that rewrites the mesh; it isn't drawn.</summary>
    public Span<Vector2> SecondUv => Arrays.SecondUv.AsSpan(0, VertexCount);

    /// <summary>Blue is how much sky the vertex sees, alpha its gloss. Red and green are free and aren't drawn.</summary>
    public Span<Rgba> Colors => Arrays.Colors.AsSpan(0, VertexCount);

    public Span<ushort> Indices => Arrays.Indices.AsSpan(0, IndexCount);

    /// <summary>Others that it can be bent into: for each vertex the way there.</summary>
    public List<Vector3[]> Shapes { get; } = [];

    public Bounds Bounds
    {
        get;
        private set
        {
            field = value;
            Reach = value.Center.Length() + value.Size.Length() / 2;
            Sights?.Move(this);
        }
    }

    /// <summary>No point of it lies further from the model's origin.</summary>
    internal float Reach { get; private set; }

    /// <summary>Of land that lies where it is in the world. Where nearer land hides them, they aren't drawn.</summary>
    internal LandCells? Cells { get; private set; }

    /// <summary>
    /// So many indices at the start belong to triangles of which each comes before all that it covers for a viewer who looks along z. So a ghost
    /// can be painted in one go.
    /// </summary>
    public int SortedCount { get; internal set; }

    /// <summary>So many indices at the end belong to triangles that nobody ever sees. They only throw shadows.</summary>
    public int UnseenCount { get; internal set; }

    /// <summary>Made for one place in the world, and quickly made again.</summary>
    internal bool IsPlace { get; private set; }

    internal int Version { get; private set; }

    /// <summary>For a line around it. Whoever draws lines around meshes that change has to make it anew.</summary>
    internal Contour Contour => m_contour ??= new Contour(Husk.Of(this));

    /// <summary>Where it shines in the dark. None until somebody has looked.</summary>
    internal ModelLight[]? Lights { get; set; }

    /// <summary>Of the world in which a single model has it to itself, and changes it.</summary>
    internal Sights? Sights { get; set; }

    private MeshArrays Arrays => m_arrays ?? Make(new MeshArrays());

    /// <summary>Keeps what fits. Room once taken is kept, so a mesh that is refilled again and again makes no garbage.</summary>
    public void Resize(int vertices, int indices)
    {
        if (vertices > ushort.MaxValue) throw new ArgumentOutOfRangeException(nameof(vertices), $"A mesh has room for {ushort.MaxValue} vertices.");
        Arrays.Grow(vertices, indices);
        VertexCount = vertices;
        IndexCount = indices;
    }

    /// <summary>
    /// Says that so many indices at the start belong to cells of land, from near to far. Each has two triangles, of which the first begins at its
    /// near left corner.
    /// </summary>
    /// <param name="rows">Of corners, which come first in the mesh.</param>
    /// <param name="width">Corners in a row.</param>
    public void LayCells(int indices, int rows, int width) => (Cells ??= new LandCells()).Lay(Positions[..(rows * width)], width, Indices[..indices]);

    /// <summary>After any change: works out the bounds, and the next picture shows it.</summary>
    public void Changed()
    {
        Bounds = Bounds.Of(Positions);
        Version++;
    }

    /// <summary>What the <see cref="Maker"/> will make when it is needed.</summary>
    /// <param name="bounds">Not smaller than it will be.</param>
    public void Announce(int vertices, int indices, Bounds bounds)
    {
        m_arrays = null;
        IsPlace = true;
        VertexCount = vertices;
        IndexCount = indices;
        Bounds = bounds;
        Version++;
    }

    /// <summary>For a caller that needs it only for a moment and lends its own arrays.</summary>
    internal void Borrow(MeshArrays arrays)
    {
        if (m_arrays == null) Make(arrays);
    }

    /// <summary>To be called when the mesh is on the graphics card.</summary>
    internal void Forget()
    {
        if (Maker != null) m_arrays = null;
    }

    /// <summary>To be called for each new stage. What was read for the one before and is still not on the graphics card may never get there.</summary>
    internal void Age()
    {
        if (m_isOld) Forget();
        m_isOld = true;
    }

    private MeshArrays Make(MeshArrays arrays)
    {
        int version = Version;
        arrays.Grow(VertexCount, IndexCount);
        m_arrays = arrays;
        Maker!(this);
        Version = version;      // nothing about it is new
        return arrays;
    }
}

public readonly record struct Rgba(byte R, byte G, byte B, byte A);
