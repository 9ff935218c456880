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

    private readonly Dictionary<(Mesh, Look, int, bool, bool), DrawBatch> m_batches = [];

    public List<DrawBatch> Solid { get; } = [];
    public List<DrawBatch> Ghosts { get; } = [];

    public void Clear()
    {
        foreach (var batch in Solid) batch.Clear();
        foreach (var batch in Ghosts) batch.Clear();
        Solid.Clear();
        Ghosts.Clear();
    }

    public DrawBatch Add(Mesh mesh, Look look, in Instance copy, float distance, float foot, int order = 0, bool isMirrored = false, bool isGhost = false)
    {
        if (!m_batches.TryGetValue((mesh, look, order, isMirrored, isGhost), out var batch))
            batch = m_batches[(mesh, look, order, isMirrored, isGhost)] = new DrawBatch(mesh, look, order, isMirrored);
        if (batch.Count == 0) (isGhost ? Ghosts : Solid).Add(batch);
        batch.Add(copy, distance, foot);
        return batch;
    }

    public void Sort()
    {
        Solid.Sort(s_inOrder);
        Ghosts.Sort(s_ghostsInOrder);
    }

    /// <summary>Forgets what belongs to meshes that are gone.</summary>
    public void Forget(Mesh mesh)
    {
        foreach (var key in m_batches.Keys)
            if (key.Item1 == mesh) m_batches.Remove(key);
    }
}
