// What designers write in content/tracks: the track of a stage, or a chunk or gate for random tracks.
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

[JsonConverter(typeof(NameText<LevelType>))]
public enum LevelType { Standard, Randomised }

/// <param name="Idea">What makes this track different from all others, in a sentence or two.</param>
public sealed record LevelData(string Idea) : IJsonOnDeserialized
{
    // Far more than any section needs. With a larger figure, building the track would take hours before the mistake could be reported.
    private const float k_furthest = 1000;

    public EnvironmentType Environment { get; set; } = EnvironmentType.City;

    /// <summary>The hour and weather, as named in content/moods. Null for the world's usual ones.</summary>
    public string? Mood { get; init; }
    public LevelType LevelType { get; init; }

    /// <summary>Builds all sections at the start. False for very long tracks, where only the sections near the vehicle are built.</summary>
    public bool PreBuild { get; set; } = true;

    public NoiseData? Noise { get; init; }
    public StartData Start { get; set; } = new();

    /// <summary>Set pieces such as "hop 3.5", each with all that it needs. Handmade sections may stand among them.</summary>
    public TrackPart[] Pieces { get; set; } = [];

    /// <summary>The distance between two cans of fuel, on pieces.</summary>
    public float Cans { get; set; } = 240;

    /// <summary>Handmade ground, which follows the pieces.</summary>
    public SectionData[] Sections { get; set; } = [];

    /// <summary>The names of other tracks, whose sections follow.</summary>
    public string[] Append { get; set; } = [];

    /// <summary>If it isn't null, random tracks may use this one as a part.</summary>
    public ChunkData? Chunk { get; init; }

    /// <summary>How a random track is made.</summary>
    public RandomData Random { get; set; } = new();

    void IJsonOnDeserialized.OnDeserialized()
    {
        if (Pieces.Any(part => part.Piece == null && part.Lay().Any(IsEndless)))
            throw new JsonException($"a section among the pieces is endless. Lengths, heights and numbers of coins end at {k_furthest}.", "", null, null);
        int endless = Array.FindIndex(Sections, IsEndless);
        if (endless >= 0)
            throw new JsonException($"section {endless + 1} is endless. Lengths, heights and numbers of coins end at {k_furthest}.", "", null, null);
    }

    private static bool IsEndless(SectionData section)
    {
        var line = section.ReadShape().HillCurve.Keys.SelectMany(key => new[] { key.Time, key.Value });
        return line.Concat(section.Coins.Select(row => (float)row.Count)).Any(size => !(MathF.Abs(size) <= k_furthest));
    }
}

/// <summary>Small bumps on the hills.</summary>
public sealed record NoiseData
{
    /// <summary>Bumps per unit.</summary>
    public float Frequency { get; set; } = 0.2f;

    /// <summary>The height of the bumps.</summary>
    public float Amplitude { get; set; } = 0.6f;

    /// <summary>Another seed gives other bumps, and other land behind the track.</summary>
    public float Seed { get; init; }
}

public sealed record StartData
{
    /// <summary>Degrees.</summary>
    public float Angle { get; init; }

    /// <summary>Vehicles are pushed off at the start.</summary>
    public bool Launcher { get; init; }
    public float Force { get; set; } = 20;

    /// <summary>From and to. A random track that begins with this chunk picks values in these ranges.</summary>
    public Vector2 AngleRange { get; init; }
    public Vector2 ForceRange { get; set; } = new(10, 20);
}

public sealed record ChunkData
{
    /// <summary>Random tracks only begin with chunks that allow it.</summary>
    public bool IsStart { get; init; }
    public LevelChunk.Difficulty Difficulty { get; init; }
}

public sealed record RandomData
{
    public int Seed { get; init; }

    /// <summary>The index of the set whose world and obstacles the track uses.</summary>
    public int Set { get; init; }
    public int MinChunks { get; set; } = 3;
    public int MaxChunks { get; set; } = 4;

    /// <summary>The difficulty along the track, from the first chunk (0) to the last (1). A value of 1 means difficulty A.</summary>
    public CurveKey[] Difficulty { get; set; } = [new(0, 0), new(1, 5)];

    /// <summary>The least distance between two cans of fuel.</summary>
    public float FuelSpacing { get; set; } = 300;
    public Vector2 NoiseFrequency { get; set; } = new(0.05f, 0.3f);
    public Vector2 NoiseAmplitude { get; set; } = new(0.2f, 2);
}
