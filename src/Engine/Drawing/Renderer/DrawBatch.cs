using System.Numerics;

namespace Engine;

/// <summary>The copies of one model with one look in one picture. It lives on, so that drawing makes no garbage.</summary>
internal sealed class DrawBatch(Mesh mesh, Look look, int order, bool isMirrored)
{
    private Instance[] m_copies = new Instance[1];

    public Mesh Mesh { get; } = mesh;
    public Look Look { get; } = look;

    /// <summary>Larger ones are drawn later.</summary>
    public int Order { get; } = order;

    /// <summary>A scale below 0 turns every face round.</summary>
    public bool IsMirrored { get; } = isMirrored;

    public int Count { get; private set; }

    /// <summary>How far ahead the nearest copy is.</summary>
    public float Distance { get; private set; }

    public ReadOnlySpan<Instance> Copies => m_copies.AsSpan(0, Count);

    public void Add(in Instance copy, float distance)
    {
        if (Count == m_copies.Length) Array.Resize(ref m_copies, Count * 2);
        m_copies[Count++] = copy;
        Distance = Count == 1 ? distance : MathF.Min(Distance, distance);
    }

    public void Clear() => Count = 0;
}
