using System.Numerics;

namespace Engine;

/// <summary>Everything that one view shows, gathered into batches: near ones first, so that what they cover is never shaded.</summary>
internal sealed class DrawList
{
    private static readonly Comparison<DrawBatch> s_inOrder = (a, b) =>
        a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Distance.CompareTo(b.Distance);

    // Sorted ones cover the others without knowing how deep they lie.
    private static readonly Comparison<DrawBatch> s_ghostsInOrder = (a, b) =>
        a.Order == b.Order && a.Mesh.SortedCount > 0 != b.Mesh.SortedCount > 0 ? b.Mesh.SortedCount.CompareTo(a.Mesh.SortedCount) : s_inOrder(a, b);

    private readonly Dictionary<Mesh, List<DrawBatch>> m_batches = [];
    private DrawBatch? m_last;      // copies of one model come one after another

    public List<DrawBatch> Solid { get; } = [];
    public List<DrawBatch> Ghosts { get; } = [];

    public void Clear()
    {
        foreach (var batch in Solid) batch.Clear();
        foreach (var batch in Ghosts) batch.Clear();
        Solid.Clear();
        Ghosts.Clear();
    }

    /// <summary>The batch for more copies of a model.</summary>
    public DrawBatch Find(Mesh mesh, Look look, int order = 0, bool isMirrored = false, bool isGhost = false)
    {
        if (m_last?.Has(mesh, look, order, isMirrored, isGhost) != true) m_last = FindAnew(mesh, look, order, isMirrored, isGhost);
        if (m_last.Count == 0) (isGhost ? Ghosts : Solid).Add(m_last);
        return m_last;
    }

    public void Sort()
    {
        Solid.Sort(s_inOrder);
        Ghosts.Sort(s_ghostsInOrder);
    }

    /// <summary>Forgets what belongs to meshes that are gone.</summary>
    public void Forget(Mesh mesh)
    {
        m_batches.Remove(mesh);
        m_last = null;
    }

    private DrawBatch FindAnew(Mesh mesh, Look look, int order, bool isMirrored, bool isGhost)
    {
        if (!m_batches.TryGetValue(mesh, out var batches)) batches = m_batches[mesh] = [];
        foreach (var batch in batches)
            if (batch.Has(mesh, look, order, isMirrored, isGhost)) return batch;
        batches.Add(new DrawBatch(mesh, look, order, isMirrored, isGhost));
        return batches[^1];
    }
}
