namespace Engine;

/// <summary>A flat disc of light that faces the viewer: a lamp out of focus.</summary>
public sealed class LightDisc : Component
{
    public Color Color { get; set; } = Color.White;

    /// <summary>Across, in pixels of a picture 720 high. 0 hides it.</summary>
    public float Size { get; set; }

    /// <summary>Across, in the world: from afar it is smaller. Instead of <see cref="Size"/>.</summary>
    public float Width { get; set; }

    /// <summary>From a glow at 0 to a disc with an edge at 1.</summary>
    public float Hardness { get; set; } = 0.85f;

    /// <summary>It brightens what is behind it instead of covering it: a glow in the dark without haze.</summary>
    public bool IsAdded { get; set; }

    /// <summary>So much nearer to the viewer than its object, or what the lamp hangs on would cut it off.</summary>
    public float Nearer { get; set; }
}
