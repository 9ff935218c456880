using System.Numerics;

namespace Engine;

/// <summary>The piece of the world in which the sun throws shadows. The smaller it is, the finer they are.</summary>
public sealed record ShadowArea
{
    /// <summary>From its middle to its edge.</summary>
    public float Size { get; init; } = 22;

    /// <summary>How far ahead of the camera its middle lies.</summary>
    public float Distance { get; init; } = 18.5f;

    /// <summary>Its middle, wherever the camera looks.</summary>
    public Vector3? Middle { get; init; }

    /// <summary>Off, there are none; what has a <see cref="SoftShadow"/> keeps that.</summary>
    public bool IsShadowed { get; init; } = true;
}
