using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using static Engine.VertexLayout;

namespace Engine;

/// <summary>A mesh on the graphics card.</summary>
internal sealed unsafe class GpuMesh : IDisposable
{
    private readonly uint m_array = Rlgl.LoadVertexArray();
    private uint m_vertices, m_indices;
    private int m_vertexRoom, m_indexRoom, m_version = -1;

    public int IndexCount { get; private set; }

    /// <summary>When a picture last showed it, in milliseconds.</summary>
    public long LastUse { get; set; }

    public bool Has(Mesh mesh) => m_version == mesh.Version;

    public void Update(Mesh mesh)
    {
        (m_version, IndexCount) = (mesh.Version, mesh.IndexCount);
        Rlgl.EnableVertexArray(m_array);
        FillVertices(mesh);
        FillIndices(mesh);
        Rlgl.DisableVertexArray();
    }

    /// <param name="copies">A buffer of instances.</param>
    /// <param name="first">The first of them to draw.</param>
    /// <param name="runs">Of its indices.</param>
    public void Draw(uint copies, int first, int count, ReadOnlySpan<(int First, int Count)> runs)
    {
        Rlgl.EnableVertexArray(m_array);
        Rlgl.EnableVertexBuffer(copies);
        for (uint row = 0; row < Instance.Rows; row++)
            Rlgl.SetVertexAttribute(4 + row, 4, Floats, false, sizeof(Instance), first * sizeof(Instance) + (int)row * sizeof(Vector4));
        foreach (var run in runs) Rlgl.DrawVertexArrayElementsInstanced(run.First, run.Count, null, count);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(m_array);
        Rlgl.UnloadVertexBuffer(m_vertices);
        Rlgl.UnloadVertexBuffer(m_indices);
    }

    private void FillVertices(Mesh mesh)
    {
        var packed = (Vertex*)NativeMemory.Alloc((nuint)(mesh.VertexCount * sizeof(Vertex)));
        Span<Vector3> positions = mesh.Positions, normals = mesh.Normals;
        var uv = mesh.Uv;
        var colors = mesh.Colors;
        for (int i = 0; i < positions.Length; i++) packed[i] = new Vertex(positions[i], normals[i], uv[i], colors[i]);
        if (mesh.VertexCount > m_vertexRoom)
        {
            if (m_vertices != 0) Rlgl.UnloadVertexBuffer(m_vertices);
            m_vertices = Rlgl.LoadVertexBuffer(packed, mesh.VertexCount * sizeof(Vertex), true);
            m_vertexRoom = mesh.VertexCount;
            DescribeVertices();
        }
        else Rlgl.UpdateVertexBuffer(m_vertices, packed, mesh.VertexCount * sizeof(Vertex), 0);
        NativeMemory.Free(packed);
    }

    private void FillIndices(Mesh mesh)
    {
        fixed (ushort* data = mesh.Indices)
        {
            if (mesh.IndexCount > m_indexRoom)
            {
                if (m_indices != 0) Rlgl.UnloadVertexBuffer(m_indices);
                m_indices = Rlgl.LoadVertexBufferElement(data, mesh.IndexCount * sizeof(ushort), true);
                m_indexRoom = mesh.IndexCount;
            }
            else Rlgl.UpdateVertexBufferElements(m_indices, data, mesh.IndexCount * sizeof(ushort), 0);
        }
    }

    private static void DescribeVertices()
    {
        Describe<Vertex>(0, 3, Floats, 0);
        Describe<Vertex>(1, 3, Shorts, 12);
        Describe<Vertex>(2, 2, WholeShorts, 20);
        Describe<Vertex>(3, 4, Bytes, 16);       // red and green aren't drawn: the end of the normal lies there
        for (uint row = 0; row < Instance.Rows; row++)
        {
            Rlgl.EnableVertexAttribute(4 + row);
            Rlgl.SetVertexAttributeDivisor(4 + row, 1);
        }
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
