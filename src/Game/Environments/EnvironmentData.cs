using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A world to drive through, from content/worlds.</summary>
public sealed record EnvironmentData(Air Air, LandData Land, GroundData Ground, SkylineData Clouds, GrowthData[] Growth)
{
    private const float k_glowOnLand = 0.5f;        // how much the sky's low colour is in the land's sunlight: a red evening reddens snow
    private const float k_landByDay = 0.7f;

    /// <summary>The ending of the names of the models from which tracks in this world are built. Null for a world that has no such models yet.</summary>
    public string? Track { get; init; }

    /// <summary>The tunes for races, which take turns from stage to stage. Each is named after its sound: "music-forest".</summary>
    public string[] Music { get; set; } = [];

    /// <summary>The ambient sound of the world, before and during races. Each is named after its sound: "place-forest-day".</summary>
    public string? Place { get; init; }

    /// <summary>A sound that may be heard when a race starts.</summary>
    public CallData? Call { get; init; }

    public RowData[] Rows { get; set; } = [];

    /// <summary>
    /// How soon fog thickens, as a share of the way that world and moods say. Where fog starts stays the same, or it would lie before the vehicle.
    /// </summary>
    public float FogShare { get; set; } = 1;

    /// <summary>From which distance on corners lose their shade, and where they have none left.</summary>
    public Vector2 CornerFade { get; set; } = Atmosphere.UsualCornerFade;

    /// <summary>
    /// The power of the sun over the land when it is dark, so that slopes and trees show by light and shade. A mood can have its own for an
    /// evening. By day land gets less sun than vehicles, or grass and sand would burn out. None where streets have lamps.
    /// </summary>
    public float? LandLight { get; set; }

    /// <summary>Sights near the track, for tracks that don't name their own.</summary>
    public LandmarkData[] Landmarks { get; set; } = [];

    /// <summary>Sights in the distance, for tracks that don't name their own.</summary>
    public LandmarkData[] Sights { get; set; } = [];

    /// <summary>What stands between the sights that a track names, so that there is something to look at everywhere.</summary>
    public LandmarkData[] Wayside { get; set; } = [];

    /// <summary>What belongs to the race, right behind the far lane.</summary>
    public TracksideData[] Trackside { get; set; } = [];

    /// <summary>What lies side by side on the hills behind the track.</summary>
    public FieldData[] Fields { get; set; } = [];

    /// <summary>Mountains or towers on the horizon.</summary>
    public SkylineData[] Skyline { get; set; } = [];

    /// <summary>Sights by name, for tracks that choose them: "see mill".</summary>
    public Dictionary<string, LandmarkData> Places { get; set; } = [];

    public RailwayData? Railway { get; init; }
    public TravellerData[] Travellers { get; set; } = [];
    public FlockData? Flock { get; init; }
    public OnlookerData[] Onlookers { get; set; } = [];

    /// <summary>The model of a boat on each river that the track crosses. Null for none.</summary>
    public string? Ferry { get; init; }

    /// <summary>The model of a group of leaves that lie on rivers. Null for none.</summary>
    public string? Lilies { get; init; }

    public BuriedData[] Buried { get; set; } = [];

    /// <summary>The air at the hour and in the weather of a mood; without one, as it usually is.</summary>
    public Air AirIn(MoodData? mood)
    {
        var air = mood?.Air ?? Air;
        return air with
        {
            FogReach = air.FogReach * FogShare,
            LandSun = air.LandSun ?? Color.Blend(air.Sun, air.SkyLow, k_glowOnLand),
            LandSunPower = air.LandSunPower
                ?? (LandLight is { } dark ? float.Lerp(air.SunPower * k_landByDay, MathF.Max(air.SunPower, dark), air.Lamps) : null),
        };
    }

    public static IEnumerable<string> AllNames(World world) => world.Resources.RecordsIn("worlds").Select(path => path["worlds/".Length..]);

    /// <summary>Null when there is no world of this name.</summary>
    public static EnvironmentData? Find(World world, string name) =>
        world.Resources.Has<EnvironmentData>(PathOf(name)) ? world.Resources.Find<EnvironmentData>(PathOf(name)) : null;

    internal static string PathOf(string name) => $"worlds/{name}";
}

/// <param name="Chance">From 0 to 1.</param>
public sealed record CallData(AudioEventCode Sound, float Chance);
