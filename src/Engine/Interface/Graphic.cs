using System.Numerics;

namespace Engine;

/// <summary>Something to see in a box.</summary>
public abstract class Graphic : Widget
{
    /// <summary>Colours everything it draws; shares above 1 brighten.</summary>
    public Color Tint { get; set; } = Color.White;

    /// <summary>The pointer stops here instead of reaching what lies behind. It needn't be visible.</summary>
    public bool IsHitTarget { get; set; } = true;

    /// <summary>A second tint for whoever shows states, so that the first stays as it was designed.</summary>
    internal Color StateTint { get; set; } = Color.White;

    public bool Contains(Vector2 onCanvas) => Box.Contains(onCanvas);
}
