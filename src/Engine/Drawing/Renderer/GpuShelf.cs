using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using static Engine.VertexLayout;

namespace Engine;

/// <summary>Room for many meshes in the same buffers of the graphics card: its driver would rather draw than turn to another buffer.</summary>
internal sealed unsafe class GpuShelf : IDisposable
{
    private const uint k_triangles = 4, k_shorts = 0x1403;

    private static readonly delegate* unmanaged<uint, int, uint, nint, int, int, void> s_draw =
        (delegate* unmanaged<uint, int, uint, nint, int, int, void>)GraphicsCard.Find("glDrawElementsInstancedBaseVertex");

    // A newer card is told with each call where the copies begin. An older one looks for them where the attributes say.
    private static readonly delegate* unmanaged<uint, int, uint, nint, int, int, uint, void> s_drawFrom = GraphicsCard.Version() < new Version(4, 2) ? null
        : (delegate* unmanaged<uint, int, uint, nint, int, int, uint, void>)GraphicsCard.Find("glDrawElementsInstancedBaseVertexBaseInstance");

    private readonly uint m_array = Rlgl.LoadVertexArray(), m_vertices, m_indices;
    private readonly Gaps m_vertexGaps, m_indexGaps;
    private (int Edition, int First) m_copies;      // to which the attributes point
    private FaceBuffer? m_faces;        // whose indices are in use instead of its own

    /// <param name="changes">It is made for one mesh that is sent again for each picture.</param>
    public GpuShelf(int vertices, int indices, bool changes = false)
    {
        Changes = changes;
        m_vertexGaps = new Gaps(vertices);
        m_indexGaps = new Gaps(indices);
        Rlgl.EnableVertexArray(m_array);
        m_vertices = Rlgl.LoadVertexBuffer(null, vertices * sizeof(Vertex), true);
        Describe<Vertex>(0, 3, Floats, 0);
        Describe<Vertex>(1, 3, Shorts, 12);
        Describe<Vertex>(2, 2, WholeShorts, 20);
        Describe<Vertex>(3, 4, Bytes, 16);       // red and green aren't drawn: the end of the normal lies there
        for (uint row = 0; row < Instance.Rows; row++)
        {
            Rlgl.EnableVertexAttribute(4 + row);
            Rlgl.SetVertexAttributeDivisor(4 + row, 1);
        }
        m_indices = Rlgl.LoadVertexBufferElement(null, indices * sizeof(ushort), true);
        Rlgl.DisableVertexArray();
    }

    /// <summary>It has one mesh, which is sent again for each picture.</summary>
    public bool Changes { get; }

    public bool IsEmpty => m_vertexGaps.AreAll;

    /// <summary>None where it has no room.</summary>
    public GpuPlace? Take(int vertices, int indices)
    {
        if (m_vertexGaps.Take(vertices) is not { } vertex) return null;
        if (m_indexGaps.Take(indices) is { } index) return new GpuPlace(this, vertex, vertices, index, indices);
        m_vertexGaps.Give(vertex, vertices);
        return null;
    }

    public void Give(GpuPlace place)
    {
        m_vertexGaps.Give(place.Vertex, place.Vertices);
        m_indexGaps.Give(place.Index, place.Indices);
    }

    public void Fill(GpuPlace place, Mesh mesh)
    {
        Rlgl.EnableVertexArray(m_array);
        TakeFrom(null);
        var packed = (Vertex*)NativeMemory.Alloc((nuint)(mesh.VertexCount * sizeof(Vertex)));
        Span<Vector3> positions = mesh.Positions, normals = mesh.Normals;
        var uv = mesh.Uv;
        var colors = mesh.Colors;
        for (int i = 0; i < positions.Length; i++) packed[i] = new Vertex(positions[i], normals[i], uv[i], colors[i]);
        fixed (ushort* indices = mesh.Indices)
        {
            if (Changes)
            {
                FreshBuffer.Store(m_vertices, packed, mesh.VertexCount * sizeof(Vertex));
                FreshBuffer.StoreIndices(m_indices, indices, mesh.IndexCount * sizeof(ushort));
            }
            else
            {
                Rlgl.UpdateVertexBuffer(m_vertices, packed, mesh.VertexCount * sizeof(Vertex), place.Vertex * sizeof(Vertex));
                Rlgl.UpdateVertexBufferElements(m_indices, indices, mesh.IndexCount * sizeof(ushort), place.Index * sizeof(ushort));
            }
        }
        NativeMemory.Free(packed);
        Rlgl.DisableVertexArray();
    }

    /// <param name="faces">Where the runs lie. None: among the mesh's own indices.</param>
    public void Draw(GpuPlace place, InstanceBuffer copies, int first, int count, ReadOnlySpan<(int First, int Count)> runs, FaceBuffer? faces = null)
    {
        GraphicsCard.Settings++;
        Rlgl.EnableVertexArray(m_array);
        PointTo(copies, s_drawFrom == null ? first : 0);
        TakeFrom(faces);
        int begin = faces == null ? place.Index : 0;
        foreach (var run in runs)
        {
            int start = (begin + run.First) * sizeof(ushort);
            if (s_drawFrom == null) s_draw(k_triangles, run.Count, k_shorts, start, count, place.Vertex);
            else s_drawFrom(k_triangles, run.Count, k_shorts, start, count, place.Vertex, (uint)first);
        }
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(m_array);
        Rlgl.UnloadVertexBuffer(m_vertices);
        Rlgl.UnloadVertexBuffer(m_indices);
    }

    private void TakeFrom(FaceBuffer? faces)
    {
        if (m_faces == faces) return;
        m_faces = faces;
        Rlgl.EnableVertexBufferElement(faces?.Id ?? m_indices);
    }

    private void PointTo(InstanceBuffer copies, int first)
    {
        if (m_copies == (copies.Edition, first)) return;
        m_copies = (copies.Edition, first);
        Rlgl.EnableVertexBuffer(copies.Id);
        for (uint row = 0; row < Instance.Rows; row++)
            Rlgl.SetVertexAttribute(4 + row, 4, Floats, false, sizeof(Instance), first * sizeof(Instance) + (int)row * sizeof(Vector4));
    }

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct Vertex(Vector3 position, Vector3 normal, Vector2 uv, Rgba color)
    {
        private readonly Vector3 m_position = position;
        private readonly short m_normalX = Share(normal.X), m_normalY = Share(normal.Y), m_normalZ = Share(normal.Z);
        private readonly byte m_sky = color.B, m_gloss = color.A;
        private readonly ushort m_u = WholeShare(uv.X), m_v = WholeShare(uv.Y);

        private static short Share(float value) => (short)(Math.Clamp(value, -1, 1) * short.MaxValue);

        private static ushort WholeShare(float value) => (ushort)(Math.Clamp(value, 0, 1) * ushort.MaxValue + 0.5f);
    }
}

/// <summary>The place of one mesh on a shelf.</summary>
internal sealed record GpuPlace(GpuShelf Shelf, int Vertex, int Vertices, int Index, int Indices);
