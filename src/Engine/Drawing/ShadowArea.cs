using System.Numerics;

namespace Engine;

/// <summary>The piece of the world in which the sun throws shadows. The smaller it is, the finer they are.</summary>
public readonly record struct ShadowArea()
{
    /// <summary>From its middle to its edge.</summary>
    public float Size { get; init; } = 22;

    /// <summary>How far ahead of the camera its middle lies.</summary>
    public float Distance { get; init; } = 18.5f;

    /// <summary>Where its middle lies instead, on each axis that doesn't follow the camera.</summary>
    public float? X { get; init; }
    public float? Y { get; init; }
    public float? Z { get; init; }

    /// <summary>Another way to the light, for the shadows alone.</summary>
    public Vector3? ToSun { get; init; }

    /// <summary>How many points of shadow there are from edge to edge. None: as many as suit the quality.</summary>
    public int? Texels { get; init; }

    /// <summary>Off, there are none; what has a <see cref="SoftShadow"/> keeps that.</summary>
    public bool IsShadowed { get; init; } = true;

    /// <param name="ahead">The place ahead of the camera.</param>
    internal Vector3 MiddleFor(Vector3 ahead) => new(X ?? ahead.X, Y ?? ahead.Y, Z ?? ahead.Z);
}
