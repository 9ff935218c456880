namespace Engine;

/// <summary>Shows a model where its object is: the mesh renderer of a scene object.</summary>
public sealed class ModelView : Visible
{
    private const string k_tint = "_Color";

    private readonly Dictionary<string, string> m_colorNames = [];
    private PoseTrail m_trail;
    private string? m_model;
    private Mesh? m_mesh, m_plain;
    private int m_quality;      // for which the mesh has been found
    private bool m_isFollowed;      // among the moving models

    /// <summary>In the content folder: "models/truck".</summary>
    public string? Model
    {
        get => m_model;
        set
        {
            m_model = value;
            m_mesh = null;
            m_plain = null;
            Side = null;
            Renew();
        }
    }

    /// <summary>Made in code, or what <see cref="Model"/> stands for once it has been drawn.</summary>
    public Mesh? Mesh
    {
        get => m_mesh;
        set
        {
            m_model = null;
            m_mesh = value;
            m_plain = value;
            Side = null;
            Renew();
        }
    }

    /// <summary>For what players look at closely: even the plainest quality keeps most of its detail. To be said before it is first seen.</summary>
    public bool KeepsDetail { get; set; }

    /// <summary>Other things stand before it: it isn't drawn, and throws no shadow.</summary>
    public bool IsCovered { get; set; }

    public Look Look { get; set; } = Look.Toy;

    /// <summary>Multiplies the model's colours. With an alpha below 1 it is a ghost: one colour, see-through.</summary>
    public Color Tint { get; set; } = Color.White;

    public bool CastsShadow { get; set; } = true;

    /// <summary>Models with a larger one are drawn later, wherever they are.</summary>
    public int DrawOrder { get; set; }

    /// <summary>Lets <see cref="SetColor"/> replace one of the model's palette colours. Three can be replaced.</summary>
    public void NameColor(string name, string paletteColor) => m_colorNames[name] = paletteColor;

    public bool HasColor(string name) => name == k_tint || m_colorNames.ContainsKey(name);

    /// <summary>White while the palette's own colour shows.</summary>
    public Color GetColor(string name) =>
        m_colorNames.TryGetValue(name, out string? color) ? Look.Paints.Of(ColumnOf(color)) ?? Color.White : Tint;

    /// <summary>"_Color" is the tint unless it has been named otherwise.</summary>
    public void SetColor(string name, Color value)
    {
        if (m_colorNames.TryGetValue(name, out string? color))
        {
            int column = ColumnOf(color);
            if (Look.Paints.Of(column) != value) Look = Look with { Paints = Look.Paints.With(column, value) };
        }
        else if (name == k_tint) Tint = value;
    }

    /// <summary>A colour of the palette becomes another one.</summary>
    public void Repaint(string paletteColor, Color value)
    {
        NameColor(paletteColor, paletteColor);
        SetColor(paletteColor, value);
    }

    /// <summary>One of the named colours becomes polished metal, or with none what it was modelled in.</summary>
    public void SetMetal(string name, Color? metal)
    {
        int column = ColumnOf(m_colorNames[name]);
        var paints = metal is { } color ? Look.Paints.With(column, color, isMetal: true) : Look.Paints.Without(column);
        if (paints != Look.Paints) Look = Look with { Paints = paints };
    }

    /// <summary>Moves on from where the other one was seen last, instead of appearing afresh.</summary>
    public void TakePlaceOf(ModelView other)
    {
        other.Rouse();
        Rouse();
        m_trail = other.m_trail;
        Renew();
    }

    /// <summary>All of the mesh that a viewer in front of it sees, if there is such a sister.</summary>
    internal Mesh? Side { get; private set; }

    internal override bool HasOwnMesh => m_model == null;

    internal override Ball BallAround(Mesh mesh) => m_trail.BallAround(mesh);

    internal Pose PoseAt(float blend) => m_trail.At(blend);

    /// <summary>What it shows at this quality, read from the content folder when it is asked for the first time.</summary>
    public override Mesh? FindMesh()
    {
        if (m_model == null || (m_mesh != null && m_quality == World.Quality)) return m_mesh;
        m_quality = World.Quality;
        m_mesh = ModelStore.Find(World, m_model, KeepsDetail);
        Side = m_mesh == null ? null : ModelStore.FindSide(World, m_model, KeepsDetail);
        return m_mesh;
    }

    /// <summary>What throws its shadow, and what is seen of it from afar.</summary>
    internal Mesh? FindPlain() => m_plain ??= m_model == null ? null : ModelStore.FindPlain(World, m_model);

    private int ColumnOf(string color) => Palette.Of(World).Columns.GetValueOrDefault(color, -1);

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (!m_isFollowed) Follow();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Rouse();
    }

    /// <summary>To be called at the end of a frame.</summary>
    /// <returns>Whether to ask again after the next one. Otherwise it rests, and its object rouses it.</returns>
    internal bool Capture(Sights sights)
    {
        if (!IsRunning) return m_isFollowed = false;
        m_trail.Capture(Owner);
        sights.Move(this);
        if (!m_trail.IsAtRest || Owner.Sleeper != null) return true;
        Owner.Sleeper = this;
        return m_isFollowed = false;
    }

    /// <summary>Its object has moved, or may have by the next picture.</summary>
    internal void Rouse()
    {
        if (Owner.Sleeper != this) return;
        Owner.Sleeper = null;
        m_trail.RestUntil(World.Own<MovingModels>().Frame);
        Follow();
    }

    private void Follow()
    {
        m_isFollowed = true;
        World.Own<MovingModels>().Add(this);
    }
}
