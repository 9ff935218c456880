namespace Engine;

/// <summary>The material of a model: how its surface takes the light. Things with equal looks and the same model are drawn together.</summary>
public sealed record Look
{
    public static readonly Look Toy = new(), Terrain = new() { Grain = 0.8f }, Bright = new() { Lift = 0.5f };

    public static readonly Look Water = new() { Liquid = Liquid.Water }, CloudSea = new() { Liquid = Liquid.Clouds };

    /// <summary>Thin ones let the sky through, and nothing else: so they have to lie behind all other things.</summary>
    public static readonly Look SkyCloud = new() { IsSkyCloud = true };

    /// <summary>For signs: white stays white in the red of the evening.</summary>
    public static readonly Look Reflecting = new() { Lift = 0.5f, Glow = 0.7f };

    /// <summary>The cloth of cuddly toys.</summary>
    public static readonly Look Felt = new() { Grain = -1 };

    /// <summary>0 for toys, up to 1 for land, and -1 for felt.</summary>
    public float Grain { get; init; }

    /// <summary>Least sunlight, 0 to 1: keeps what must be seen bright in shadow.</summary>
    public float Lift { get; init; }

    /// <summary>The least white light that falls on it.</summary>
    public float Glow { get; init; }

    /// <summary>How much of the fog lies before it, 0 to 1. With less, clouds are lighter than the sky, however far away they are.</summary>
    public float Haze { get; init; } = 1;

    /// <summary>How strong a line sets it off from any background, if the camera draws such lines. 0: none, 1: a thin one.</summary>
    public float Outline { get; init; }

    /// <summary>Lamps that light nothing else show its edges, and the forms of what is black. All that has an outline has them as well.</summary>
    public bool HasOwnLamps { get; init; }

    /// <summary>Its colour changes more often than its triangles, as land does with height.</summary>
    public bool HasLayers { get; init; }

    /// <summary>Its walls have windows that aren't in the model: it only says how many rooms and storeys there are.</summary>
    public Rooms Rooms { get; init; }

    /// <summary>
    /// It shows through whatever lies before it, up to this share of the way to the viewer: so a cave needs no hole in the rock. What lies behind its
    /// place turns with the viewer, and so never shows beside the cave's frame.
    /// </summary>
    public float Through { get; init; }

    /// <summary>It is driven on: in the rain puddles lie there.</summary>
    public bool IsRoad { get; init; }

    public Liquid Liquid { get; init; }

    internal bool IsLand => Grain > 0 || HasLayers || Rooms != Rooms.None || Liquid != Liquid.None;

    internal Drawn Kind => HasOwnLamps || Outline > 0 ? Drawn.Vehicles
        : HasLayers || IsRoad || Liquid != Liquid.None || Grain > 0.5f ? Drawn.Land : Drawn.Sights;

    internal Paints Paints { get; init; }

    internal bool IsSkyCloud { get; private init; }
}

/// <summary>Where the rooms are whose windows are seen.</summary>
public enum Rooms { None, House, Tower }

/// <summary>What lies in hollows of the land, and moves by itself.</summary>
public enum Liquid { None, Water, Clouds }
