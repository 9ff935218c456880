namespace Engine;

/// <summary>Shows a model where its object is.</summary>
public class ModelView : Component
{
    private PoseTrail m_trail;
    private string? m_model;
    private Mesh? m_mesh;

    /// <summary>In the content folder: "models/truck".</summary>
    public string? Model
    {
        get => m_model;
        set => (m_model, m_mesh) = (value, null);
    }

    /// <summary>Made in code, or what <see cref="Model"/> stands for once it has been drawn.</summary>
    public Mesh? Mesh
    {
        get => m_mesh;
        set => (m_model, m_mesh) = (null, value);
    }

    public Look Look { get; set; } = Look.Toy;

    /// <summary>Multiplies the model's colours. With an alpha below 1 it is a ghost: one colour, see-through.</summary>
    public Color Tint { get; set; } = Color.White;

    public bool CastsShadow { get; set; } = true;

    internal Pose PoseAt(float blend) => m_trail.At(blend);

    internal Mesh? FindMesh() => m_mesh ??= m_model == null ? null : ModelStore.Find(World, m_model);

    private protected override void OnCapture() => m_trail.Capture(Owner);
}
