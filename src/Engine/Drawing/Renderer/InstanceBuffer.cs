using Raylib_cs;

namespace Engine;

/// <summary>The copies of all batches in one buffer on the graphics card, filled afresh for each pass.</summary>
internal sealed unsafe class InstanceBuffer : IDisposable
{
    private static int s_editions;

    private Instance[] m_copies = new Instance[1024];
    private int m_room;

    public uint Id { get; private set; }

    /// <summary>No two buffers ever share it, as they may their id.</summary>
    public int Edition { get; private set; }

    public void Fill(List<DrawBatch> batches)
    {
        int count = 0;
        foreach (var batch in batches)
        {
            if (count + batch.Count > m_copies.Length) Array.Resize(ref m_copies, Math.Max(m_copies.Length * 2, count + batch.Count));
            batch.Copies.CopyTo(m_copies.AsSpan(count));
            count += batch.Count;
        }
        fixed (Instance* data = m_copies)
        {
            if (m_room < m_copies.Length) Grow(data);
            else if (count > 0) Rlgl.UpdateVertexBuffer(Id, data, count * sizeof(Instance), 0);
        }
    }

    public void Dispose() => Rlgl.UnloadVertexBuffer(Id);

    private void Grow(Instance* data)
    {
        if (Id != 0) Rlgl.UnloadVertexBuffer(Id);
        m_room = m_copies.Length;
        Edition = ++s_editions;
        Id = Rlgl.LoadVertexBuffer(data, m_room * sizeof(Instance), true);
    }
}
