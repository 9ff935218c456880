using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>An hour and a weather for a world, from content/moods. The land stays the same, but its light and colours change.</summary>
public sealed record MoodData(Air Air)
{
    /// <summary>The ambient sound that replaces that of the world, named after its sound: "place-forest-night".</summary>
    public string? Place { get; init; }

    /// <summary>There are clouds in the place of water.</summary>
    public bool HasCloudSea { get; init; }

    public PaletteColours? Colours { get; init; }
    public FallingData[] Falling { get; set; } = [];

    /// <summary>What lies on the land, and is thrown up by wheels.</summary>
    public Weather Weather { get; init; }

    /// <summary>What comes down: snow where it lies, else rain.</summary>
    public DownfallData? Downfall { get; init; }

    public static IEnumerable<string> AllNames(World world) => world.Resources.RecordsIn("moods").Select(path => path["moods/".Length..]);

    public static MoodData? Find(World world, string? name) =>
        name != null && world.Resources.Has<MoodData>($"moods/{name}") ? world.Resources.Find<MoodData>($"moods/{name}") : null;
}

/// <param name="Count">How many drops or flakes there are in the picture, and around it.</param>
/// <param name="Wind">To the right, in units per second.</param>
public sealed record DownfallData(int Count, float Wind);

/// <summary>Leaves, dust or fireflies in the air, wherever the camera is.</summary>
/// <param name="Rate">How many appear per second.</param>
/// <param name="Life">How long each lasts, in seconds.</param>
/// <param name="Height">The height above the middle of the picture at which they appear.</param>
/// <param name="Depth">How far behind the middle of the track they appear.</param>
public sealed record FallingData(float Rate, float Size, float Life, Vector3 Speed, float Height, float Depth)
{
    /// <summary>A model from content/models; null for soft puffs.</summary>
    public string? Model { get; init; }

    /// <summary>The colour of the puffs.</summary>
    public Color Colour { get; set; } = Color.White;

    /// <summary>How much of what lies behind them they cover at first, from 0 to 1.</summary>
    public float Cover { get; set; } = 0.6f;

    /// <summary>How fast they turn, in degrees per second to either side.</summary>
    public float Spin { get; init; }
}
