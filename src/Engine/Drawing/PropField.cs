using System.Numerics;

namespace Engine;

/// <summary>Static instances of one model: a wood, a row of lamps. Drawn in one go, and only those in the picture.</summary>
public sealed class PropField : Visible
{
    private static readonly Comparison<Instance> s_fromLeftToRight = (a, b) => a.X.CompareTo(b.X);

    private Ball m_places;
    private float m_largest;        // scale of a copy
    private Instance[] m_copies = [];
    private Vector2[] m_slopes = [];
    private int m_count, m_quality;
    private Mesh? m_mesh, m_shadowMesh, m_plainMesh;

    public string Model
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            m_mesh = m_plainMesh = m_shadowMesh = null;
        }
    } = "";
    public Look Look { get; set; } = Look.Toy;
    public bool CastsShadow { get; set; } = true;

    /// <summary>A plainer model whose shadow serves as well.</summary>
    public string? ShadowModel { get; set; }

    /// <summary>How far the shade under a copy reaches, for its size 1, where the sun throws no real shadows. 0 without one.</summary>
    public float Shade { get; set; }

    /// <summary>How much lighter and warmer some copies are than others, from 0 to 1. Neighbours are more alike.</summary>
    public float Variety { get; set; }

    /// <summary>How the ground under each copy rises to the right and to the back.</summary>
    internal ReadOnlySpan<Vector2> Slopes => m_slopes.AsSpan(0, m_count);

    internal ReadOnlySpan<Instance> Copies => m_copies.AsSpan(0, m_count);

    internal override Ball BallAround(Mesh mesh) => m_places with { Radius = m_places.Radius + (mesh.Reach + Shade) * m_largest };

    public override Mesh? FindMesh()
    {
        if (m_quality != World.Quality)
        {
            m_quality = World.Quality;
            m_mesh = null;
        }
        return m_mesh ??= ModelStore.Find(World, Model);
    }

    /// <summary>What is seen of it from afar.</summary>
    internal Mesh? FindPlain() => m_plainMesh ??= ModelStore.FindPlain(World, Model);

    internal Mesh? FindShadowMesh() => m_shadowMesh ??= ModelStore.Find(World, ShadowModel ?? Model);

    /// <summary>To be called before copies are placed. Up to so many of them make no garbage then.</summary>
    public void MakeRoom(int copies)
    {
        if (copies > m_copies.Length) m_copies = new Instance[copies];
        if (copies > m_slopes.Length) m_slopes = new Vector2[copies];
    }

    /// <summary>In the world's space.</summary>
    /// <param name="slopeAt">How the ground rises to the right and to the back, for the shade.</param>
    public void Place(IReadOnlyList<Pose> poses, Func<Vector3, Vector2>? slopeAt = null)
    {
        m_count = poses.Count;
        if (m_count > m_copies.Length) MakeRoom(m_count + m_count / 4);
        Vector3 min = new(float.MaxValue), max = -min;
        float scale = 0;
        for (int i = 0; i < m_count; i++)
        {
            m_copies[i] = new Instance(poses[i], Variety == 0 ? Color.White : TintAt(poses[i].Position));
            min = Vector3.Min(min, poses[i].Position);
            max = Vector3.Max(max, poses[i].Position);
            scale = MathF.Max(scale, m_copies[i].Scale);
        }
        m_places = new Ball((min + max) / 2, Vector3.Distance(min, max) / 2);
        m_largest = scale;
        m_copies.AsSpan(0, m_count).Sort(s_fromLeftToRight);
        for (int i = 0; i < m_count; i++) m_slopes[i] = slopeAt?.Invoke(m_copies[i].Position) ?? Vector2.Zero;
        Renew();
    }

    private Color TintAt(Vector3 place)
    {
        float wood = Noise.At(place.X * 0.09f, place.Z * 0.09f) - 0.5f, own = Noise.At(place.X * 3.1f, place.Z * 2.7f) - 0.5f;
        float light = 1 + Variety * (0.3f * wood + 0.4f * own), warmth = Variety * (0.3f * wood + 0.2f * own);
        return new Color(light + warmth, light, light - warmth);
    }
}
