namespace Engine;

/// <summary>The copies of one model with one look in one picture. It lives on, so that drawing makes no garbage.</summary>
internal sealed class DrawBatch(Mesh mesh, Look look, int order, bool isMirrored, bool isGhost, bool mayBeInShade)
{
    // What reaches over more than this share of its distance is worth a portion of its own, if nearer land hides so much more of it, or less.
    private const float k_large = 0.1f, k_worthIt = 0.04f;

    private Instance[] m_copies = new Instance[1];

    /// <summary>The list that it belongs to; none once that list has forgotten it.</summary>
    public DrawList? List { get; set; }

    public Mesh Mesh { get; } = mesh;
    public Look Look { get; } = look;

    /// <summary>Its mesh on the graphics card, once it has been drawn.</summary>
    public GpuMesh? OnCard { get; set; }

    /// <summary>Larger ones are drawn later.</summary>
    public int Order { get; } = order;

    /// <summary>A scale below 0 turns every face round.</summary>
    public bool IsMirrored { get; } = isMirrored;

    public int Count { get; private set; }

    /// <summary>Where its copies begin in the buffer on the graphics card.</summary>
    public int First { get; set; }

    /// <summary>That of the nearest copy.</summary>
    public float Depth { get; private set; }

    /// <summary>Its copies reach into the area in which the sun throws shadows.</summary>
    public bool MayBeInShade { get; } = mayBeInShade;

    public ReadOnlySpan<Instance> Copies => m_copies.AsSpan(0, Count);

    /// <summary>So many copies, one after another, of which nothing is seen below a height of the picture, from -1 to 1.</summary>
    public List<(int Count, float Foot)> Portions { get; } = [];

    /// <summary>Which of the mesh's indices are drawn, if it has cells. Otherwise it is all of them.</summary>
    public List<(int First, int Count)> Runs { get; } = [];

    /// <summary>
    /// Where the buffer of the picture's <see cref="FaceBuffer"/> has its faces: all, and from where on they don't lie in the order in which they cover
    /// each other. None: all of the mesh is drawn.
    /// </summary>
    public (int First, int Unsorted, int End)? Faces { get; set; }

    /// <summary>Nearer land covers all of it.</summary>
    public bool IsHidden => Mesh.Cells != null && Runs.Count == 0;

    public bool Has(Mesh ofMesh, Look ofLook, int atOrder, bool areMirrored, bool areGhosts, bool mayBeShaded) =>
        Mesh == ofMesh && Order == atOrder && IsMirrored == areMirrored && isGhost == areGhosts && MayBeInShade == mayBeShaded && Look == ofLook;

    public void Add(in Instance copy, float distance, float radius, float foot, float depth)
    {
        if (Count == 0) Begin();
        if (Count == m_copies.Length) Array.Resize(ref m_copies, Count * 2);
        m_copies[Count++] = copy;
        Depth = MathF.Min(Depth, depth);
        bool isLarge = radius * 2 > k_large * distance;
        if (Portions.Count == 0 || (isLarge && MathF.Abs(foot - Portions[^1].Foot) > k_worthIt)) Portions.Add((1, foot));
        else Portions[^1] = (Portions[^1].Count + 1, MathF.Min(Portions[^1].Foot, foot));
    }

    public void Clear() => Count = 0;

    private void Begin()
    {
        Depth = float.MaxValue;
        Portions.Clear();
    }
}
