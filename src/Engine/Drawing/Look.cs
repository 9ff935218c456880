namespace Engine;

/// <summary>The material of a model: how its surface takes the light. Things with equal looks and the same model are drawn together.</summary>
public sealed record Look
{
    public static readonly Look Toy = new(), Terrain = new() { Grain = 0.8f }, Water = new() { Grain = 2 }, Bright = new() { Lift = 0.5f };

    /// <summary>For signs: white stays white in the red of the evening.</summary>
    public static readonly Look Reflecting = new() { Lift = 0.5f, Glow = 0.7f };

    /// <summary>0 for toys, up to 1 for land, 2 for water.</summary>
    public float Grain { get; init; }

    /// <summary>Least sunlight, 0 to 1: keeps what must be seen bright in shadow.</summary>
    public float Lift { get; init; }

    /// <summary>The least white light that falls on it.</summary>
    public float Glow { get; init; }

    /// <summary>Its colour changes more often than its triangles, as land does with height.</summary>
    public bool HasLayers { get; init; }

    internal bool IsLand => Grain > 0 || HasLayers;

    internal Paints Paints { get; init; }
}
