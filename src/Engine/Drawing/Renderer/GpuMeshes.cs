namespace Engine;

/// <summary>The meshes that were drawn lately. What isn't seen for a while leaves the graphics card and comes back when needed.</summary>
internal sealed class GpuMeshes : IDisposable
{
    // Milliseconds. What comes back in a race must be sent anew; a place that was left behind rarely comes back.
    private const int k_keptFor = 120_000, k_placeKeptFor = 10_000, k_sweepEvery = 4000;

    private readonly Dictionary<Mesh, GpuMesh> m_meshes = [];
    private readonly List<Mesh> m_old = [];
    private readonly MeshArrays m_arrays = new();
    private long m_now = Environment.TickCount64, m_nextSweep;

    public GpuMesh Find(DrawBatch batch)
    {
        var mesh = batch.Mesh;
        var found = batch.OnCard ??= m_meshes.GetValueOrDefault(mesh) ?? (m_meshes[mesh] = new GpuMesh());
        if (!found.Has(mesh)) Send(mesh, found);
        found.LastUse = m_now;
        return found;
    }

    /// <summary>Once for each picture. Answers with the meshes that have gone.</summary>
    public List<Mesh> Sweep()
    {
        m_old.Clear();
        m_now = Environment.TickCount64;
        if (m_now < m_nextSweep) return m_old;
        m_nextSweep = m_now + k_sweepEvery;
        foreach (var (mesh, onCard) in m_meshes)
            if (m_now - onCard.LastUse > (mesh.IsPlace ? k_placeKeptFor : k_keptFor)) m_old.Add(mesh);
        foreach (var mesh in m_old)
        {
            m_meshes[mesh].Dispose();
            m_meshes.Remove(mesh);
        }
        return m_old;
    }

    private void Send(Mesh mesh, GpuMesh toCard)
    {
        mesh.Borrow(m_arrays);
        toCard.Update(mesh);
        mesh.Forget();
    }

    public void Dispose()
    {
        foreach (var mesh in m_meshes.Values) mesh.Dispose();
        m_meshes.Clear();
    }
}
