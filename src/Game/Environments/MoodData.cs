using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>An hour and a weather of a world, from content/moods: another light and other colours over the same land.</summary>
public sealed record MoodData(Air Air)
{
    /// <summary>What is heard of it, instead of the world's own: content/sounds has "place-forest-night".</summary>
    public string? Place { get; init; }

    /// <summary>Clouds lie where other moods have water.</summary>
    public bool HasCloudSea { get; init; }

    public PaletteColours? Colours { get; init; }
    public FallingData[] Falling { get; set; } = [];

    public static IEnumerable<string> AllNames(World world) => world.Resources.RecordsIn("moods").Select(path => path["moods/".Length..]);

    public static MoodData? Find(World world, string? name) =>
        name != null && world.Resources.Has<MoodData>($"moods/{name}") ? world.Resources.Find<MoodData>($"moods/{name}") : null;
}

/// <summary>Rain, snow, leaves, dust or fireflies, wherever the camera is.</summary>
/// <param name="Rate">How many a second.</param>
/// <param name="Life">Seconds.</param>
/// <param name="Height">Where they appear, above the middle of the picture.</param>
/// <param name="Depth">Behind the middle of the track.</param>
public sealed record FallingData(float Rate, float Size, float Life, Vector3 Speed, float Height, float Depth)
{
    /// <summary>In content/models. None: soft puffs.</summary>
    public string? Model { get; init; }

    /// <summary>Of puffs.</summary>
    public Color Colour { get; set; } = Color.White;

    /// <summary>Degrees a second, to either side.</summary>
    public float Spin { get; init; }
}
