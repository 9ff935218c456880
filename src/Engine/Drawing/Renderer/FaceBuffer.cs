using System.Numerics;

namespace Engine;

/// <summary>
/// The faces of all models that one picture shows, in one buffer on the graphics card: those that look away from the viewer, or lie outside, are left out.
/// A processor that draws takes longer to find that out.
/// </summary>
internal sealed class FaceBuffer(GpuMeshes meshes) : IDisposable
{
    private readonly FreshBuffer m_buffer = new();
    private ushort[] m_corners = new ushort[65_536];
    private int m_count;

    public uint Id => m_buffer.Id;

    /// <summary>In all copies.</summary>
    public int Triangles { get; private set; }

    /// <summary>Tells each batch where its faces lie.</summary>
    public void Fill(in View view, params ReadOnlySpan<List<DrawBatch>> passes)
    {
        m_count = Triangles = 0;
        foreach (var batches in passes)
            foreach (var batch in batches)
                // What shows through the ground turns with the viewer.
                batch.Faces = !batch.IsHidden && batch.Look.Through == 0 && meshes.Find(batch).Faces is { } faces ? Add(batch, faces, view) : null;
        m_buffer.Fill<ushort>(m_corners.AsSpan(0, m_count));
    }

    public void Dispose() => m_buffer.Dispose();

    private (int First, int Unsorted, int End) Add(DrawBatch batch, Faces faces, in View view)
    {
        var mesh = batch.Mesh;
        if (m_count + mesh.IndexCount > m_corners.Length) Array.Resize(ref m_corners, 2 * (m_count + mesh.IndexCount));
        faces.Forget();
        Span<Vector4> edges = stackalloc Vector4[View.Edges];
        foreach (ref readonly var copy in batch.Copies) faces.See(copy.ToLocal(view.Eye), edges[..view.FindEdges(copy, mesh.Bounds, edges)], copy.Scale);
        int first = m_count;
        Copy(0, mesh.SortedCount);
        int unsorted = m_count;
        if (mesh.Cells == null) Copy(mesh.SortedCount, mesh.IndexCount - mesh.SortedCount - mesh.UnseenCount);
        else foreach (var run in batch.Runs) Copy(run.First, run.Count);
        Triangles += (m_count - first) / 3 * batch.Count;
        return (first, unsorted, m_count);

        void Copy(int from, int count) => m_count += faces.Copy(from, count, m_corners.AsSpan(m_count));
    }
}
