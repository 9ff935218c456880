namespace Engine;

/// <summary>Everything that one view shows, gathered into batches: near ones first, so that what they cover is never shaded.</summary>
internal sealed class DrawList
{
    private static readonly Comparison<DrawBatch> s_inOrder = (a, b) =>
        a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Depth.CompareTo(b.Depth);

    // Sorted ones cover the others without knowing how deep they lie.
    private static readonly Comparison<DrawBatch> s_ghostsInOrder = (a, b) =>
        a.Order == b.Order && a.Mesh.SortedCount > 0 != b.Mesh.SortedCount > 0 ? b.Mesh.SortedCount.CompareTo(a.Mesh.SortedCount) : s_inOrder(a, b);

    private readonly Dictionary<Mesh, List<DrawBatch>> m_batches = [];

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
    /// <param name="last">Most likely it is this one.</param>
    public DrawBatch Find(
        DrawBatch? last, Mesh mesh, Look look, int order = 0, bool isMirrored = false, bool isGhost = false, bool mayBeInShade = false)
    {
        bool isSame = last?.List == this && last.Has(mesh, look, order, isMirrored, isGhost, mayBeInShade);
        var batch = isSame ? last! : Find(mesh, look, order, isMirrored, isGhost, mayBeInShade);
        if (batch.Count == 0) (isGhost ? Ghosts : Solid).Add(batch);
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
        if (!m_batches.Remove(mesh, out var batches)) return;
        foreach (var batch in batches) batch.List = null;
    }

    private DrawBatch Find(Mesh mesh, Look look, int order, bool isMirrored, bool isGhost, bool mayBeInShade)
    {
        if (!m_batches.TryGetValue(mesh, out var batches)) batches = m_batches[mesh] = [];
        foreach (var batch in batches)
            if (batch.Has(mesh, look, order, isMirrored, isGhost, mayBeInShade)) return batch;
        batches.Add(new DrawBatch(mesh, look, order, isMirrored, isGhost, mayBeInShade) { List = this });
        return batches[^1];
    }
}
