namespace Engine;

/// <summary>A flat disc of light that faces the viewer: a lamp out of focus.</summary>
public sealed class LightDisc : Component
{
    public Color Color { get; set; } = Color.White;

    /// <summary>Across, in pixels of a picture 720 high. 0 hides it.</summary>
    public float Size { get; set; }

    /// <summary>So much nearer to the viewer than its object, or what the lamp hangs on would cut it off.</summary>
    public float Nearer { get; set; }
}
