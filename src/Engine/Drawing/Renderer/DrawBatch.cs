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

    /// <summary>Nothing of it is seen below this height of the picture, from -1 to 1.</summary>
    public float Foot { get; private set; }

    public ReadOnlySpan<Instance> Copies => m_copies.AsSpan(0, Count);

    /// <summary>Which of the mesh's indices are drawn. Unless somebody knows better, all of them.</summary>
    public List<(int First, int Count)> Runs { get; } = [];

    public void Add(in Instance copy, float distance, float foot)
    {
        if (Count == 0) ShowAll();
        if (Count == m_copies.Length) Array.Resize(ref m_copies, Count * 2);
        m_copies[Count++] = copy;
        (Distance, Foot) = Count == 1 ? (distance, foot) : (MathF.Min(Distance, distance), MathF.Min(Foot, foot));
    }

    public void Clear() => Count = 0;

    private void ShowAll()
    {
        Runs.Clear();
        Runs.Add((0, Mesh.IndexCount));
    }
}
