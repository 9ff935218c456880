using System.Numerics;

namespace Engine;

/// <summary>What all particles of an effect have in common.</summary>
public sealed record ParticleStyle
{
    /// <summary>Flying pieces of a model, such as "models/stone". None: soft puffs.</summary>
    public string? Model { get; init; }

    /// <summary>Share of the size at the start by share of life.</summary>
    public Curve Growth { get; init; } = Curve.Straight((0, 1), (1, 1));

    /// <summary>From birth to death.</summary>
    public Color First { get; init; } = Color.White;
    public Color Last { get; init; } = Color.Clear;

    /// <summary>Seconds.</summary>
    public float ShortestLife { get; init; } = 0.6f;
    public float LongestLife { get; init; } = 1;

    /// <summary>How far they fly apart, in degrees around the emitter's z.</summary>
    public float Spread { get; init; } = 25;

    /// <summary>Width of the place where they appear.</summary>
    public float Breadth { get; init; }

    public Vector3 Pull { get; init; }

    /// <summary>Share of the speed that the air takes in a second.</summary>
    public float Drag { get; init; }

    /// <summary>Degrees a second, to either side.</summary>
    public float Spin { get; init; }

    /// <summary>1 for smoke, more for what has a clear edge.</summary>
    public float Hardness { get; init; } = 1.5f;

    /// <summary>They move with the emitter instead of staying behind.</summary>
    public bool IsCarried { get; init; }
}
