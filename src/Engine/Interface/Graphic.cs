using System.Numerics;

namespace Engine;

/// <summary>Something to see in a box.</summary>
public abstract class Graphic : Widget
{
    /// <summary>Colours everything it draws; shares above 1 brighten.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>The pointer stops here instead of reaching what lies behind. It needn't be visible.</summary>
    public bool IsHitTarget { get; set; } = true;

    /// <summary>A second tint to show states with, so that the first stays as it was designed.</summary>
    internal Color StateTint { get; set; } = Color.White;

    /// <summary>What is drawn of it. Kept until it changes.</summary>
    internal GraphicMesh Mesh { get; } = new();

    internal GraphicTrail Trail;

    public bool Contains(Vector2 onCanvas) => Box.Contains(onCanvas);

    /// <summary>In units of its box, seen from the pivot.</summary>
    internal abstract void Build(MeshBuilder mesh);

    internal override void RunningChanged() => World.Own<CanvasOrder>().Forget();

    /// <summary>Has it built anew before the next picture.</summary>
    private protected void Change() => Mesh.IsBuilt = false;

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Change();
    }
}
