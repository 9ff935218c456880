namespace Engine;

/// <summary>Many copies of one model that stand still: a wood, a row of lamps. Drawn in one go, and only those in the picture.</summary>
public sealed class PropField : Component
{
    private static readonly Comparison<Instance> s_fromLeftToRight = (a, b) => a.X.CompareTo(b.X);

    private Instance[] m_copies = [];
    private int m_count;
    private Mesh? m_mesh, m_shadowMesh;

    public string Model { get; set; } = "";
    public Look Look { get; set; } = Look.Toy;
    public bool CastsShadow { get; set; } = true;

    /// <summary>A plainer model whose shadow serves as well.</summary>
    public string? ShadowModel { get; set; }

    internal ReadOnlySpan<Instance> Copies => m_copies.AsSpan(0, m_count);

    internal Mesh? FindMesh() => m_mesh ??= ModelStore.Find(World, Model);

    internal Mesh? FindShadowMesh() => m_shadowMesh ??= ModelStore.Find(World, ShadowModel ?? Model);

    /// <summary>In the world's space.</summary>
    public void Place(IReadOnlyList<Pose> poses)
    {
        m_count = poses.Count;
        if (m_count > m_copies.Length) m_copies = new Instance[m_count + m_count / 4];
        for (int i = 0; i < m_count; i++) m_copies[i] = new Instance(poses[i], Color.White);
        m_copies.AsSpan(0, m_count).Sort(s_fromLeftToRight);
    }
}
