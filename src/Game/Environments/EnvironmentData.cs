using Engine;

namespace BobbleRally;

/// <summary>A world to drive through, from content/worlds.</summary>
public sealed record EnvironmentData(Air Air, LandData Land, GroundData Ground, CloudData Clouds, GrowthData[] Growth)
{
    /// <summary>What its track is built of: the models whose names end so. Without it, nobody can drive there yet.</summary>
    public string? Track { get; init; }

    /// <summary>Heard in its races, by turns from stage to stage: content/sounds has "music-forest".</summary>
    public string[] Music { get; set; } = [];

    /// <summary>Heard beneath its races, and before them: content/sounds has "place-forest-day".</summary>
    public string? Place { get; init; }

    /// <summary>What may be heard when a race starts.</summary>
    public CallData? Call { get; init; }

    public RowData[] Rows { get; set; } = [];

    /// <summary>What stands near a track that doesn't say what it leads past.</summary>
    public LandmarkData[] Landmarks { get; set; } = [];

    /// <summary>The same in the distance.</summary>
    public LandmarkData[] Sights { get; set; } = [];
    public RangeData[] Mountains { get; set; } = [];

    /// <summary>Sights by name, for tracks that lead past them: "see mill".</summary>
    public Dictionary<string, LandmarkData> Places { get; set; } = [];

    public RailwayData? Railway { get; init; }
    public TravellerData[] Travellers { get; set; } = [];
    public OnlookerData[] Onlookers { get; set; } = [];

    /// <summary>A boat on each river that the track crosses.</summary>
    public string? Ferry { get; init; }

    public BuriedData[] Buried { get; set; } = [];

    /// <summary>A still picture of it, to look at and to measure the drawing.</summary>
    public ShowcaseData? Showcase { get; init; }

    public static IEnumerable<string> AllNames(World world) => world.Resources.RecordsIn("worlds").Select(path => path["worlds/".Length..]);

    /// <summary>None for a name that no world has.</summary>
    public static EnvironmentData? Find(World world, string name) =>
        world.Resources.Has<EnvironmentData>(PathOf(name)) ? world.Resources.Find<EnvironmentData>(PathOf(name)) : null;

    internal static string PathOf(string name) => $"worlds/{name}";
}

/// <param name="Chance">From 0 to 1.</param>
public sealed record CallData(AudioEventCode Sound, float Chance);
