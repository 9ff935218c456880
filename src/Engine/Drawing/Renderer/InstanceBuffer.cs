namespace Engine;

/// <summary>The copies of all models that one view draws, in one buffer on the graphics card.</summary>
internal sealed class InstanceBuffer : IDisposable
{
    private static int s_editions;

    private readonly FreshBuffer m_buffer = new();
    private Instance[] m_copies = new Instance[1024];

    public uint Id => m_buffer.Id;

    /// <summary>No two buffers ever share it, as they may their id.</summary>
    public int Edition { get; } = ++s_editions;

    /// <summary>Tells each batch where its copies begin.</summary>
    public void Fill(params ReadOnlySpan<List<DrawBatch>> passes)
    {
        int count = 0;
        foreach (var batches in passes)
            foreach (var batch in batches)
            {
                if (count + batch.Count > m_copies.Length) Array.Resize(ref m_copies, Math.Max(m_copies.Length * 2, count + batch.Count));
                batch.Copies.CopyTo(m_copies.AsSpan(count));
                batch.First = count;
                count += batch.Count;
            }
        m_buffer.Fill<Instance>(m_copies.AsSpan(0, count));
    }

    public void Dispose() => m_buffer.Dispose();
}
