using Engine;

namespace BobbleRally;

/// <summary>content/sets.json</summary>
internal sealed record SetLibraryData(int ActiveSets, SetData[] Sets)
{
    public static SetLibraryData Empty { get; } = new(0, []);
}

/// <summary>What belongs together: a world, the vehicles that are won there, and its stages by name.</summary>
public sealed record SetData(
    string Name,
    EnvironmentType Environment,
    Color Colour,
    Color HighlightColour,
    SetVehicle[] Vehicles,
    string[] Stages)
{
    /// <summary>A picture's path.</summary>
    public string Sprite { get; set; } = "";

    /// <summary>Heard in its races, instead of its world's own: content/sounds has "music-night".</summary>
    public string[]? Music { get; init; }

    /// <summary>How it looks on the map: a record in content/maps. None: the one that is called like its environment.</summary>
    public string Map { get; set; } = "";

    /// <summary>In premium currency, for players who don't want to earn the stars.</summary>
    public int Cost { get; init; }
    public int StarRequirement { get; init; }

    /// <summary>Kinds of sections and props that random tracks of this set do without.</summary>
    public Obstacle[] Without { get; set; } = [];
}
