namespace Engine;

/// <summary>The material of a model: how its surface takes the light. Things with equal looks and the same model are drawn together.</summary>
public sealed record Look
{
    public static readonly Look Toy = new(), Terrain = new() { Grain = 0.8f }, Water = new() { Grain = 2 }, Bright = new() { Lift = 0.5f };

    /// <summary>0 for toys, up to 1 for land, 2 for water.</summary>
    public float Grain { get; init; }

    /// <summary>Least sunlight, 0 to 1: keeps what must be seen bright in shadow.</summary>
    public float Lift { get; init; }

    /// <summary>Its colour changes more often than its triangles, as land does with height.</summary>
    public bool HasLayers { get; init; }

    internal Paints Paints { get; init; }
}
