using System.Numerics;

namespace Engine;

/// <summary>The light of a lamp in the air, from its object on: it gets wider and paler on its way.</summary>
public sealed class LightBeam : Component
{
    /// <summary>Where it ends, in the world.</summary>
    public Vector3 Goal { get; set; }

    /// <summary>Across, at the lamp and at its end.</summary>
    public Vector2 Width { get; set; } = new(0.5f, 4);

    /// <summary>At the lamp. At its end, nothing is left of it.</summary>
    public Color Color { get; set; } = Color.White;
}
