// What a designer writes in content/tracks: a stage's track, a chunk of which other tracks are made, or a gate between chunks.
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

[JsonConverter(typeof(NameText<LevelType>))]
public enum LevelType { Standard, Randomised }

/// <param name="Idea">What makes it different from every other track, in a sentence or two.</param>
public sealed record LevelData(string Idea) : IJsonOnDeserialized
{
    // Far more than any section needs. Building what goes beyond would take hours before anybody could say what is wrong with it.
    private const float k_furthest = 1000;

    public EnvironmentType Environment { get; set; } = EnvironmentType.City;

    /// <summary>Its hour and weather, from content/moods. Without one, the world is as usual.</summary>
    public string? Mood { get; init; }
    public LevelType LevelType { get; init; }

    /// <summary>Every section stands from the start. Without it, only what is near the vehicle: for very long tracks.</summary>
    public bool PreBuild { get; set; } = true;

    public NoiseData? Noise { get; init; }
    public StartData Start { get; set; } = new();

    /// <summary>What the track is made of: pieces, such as "hop 3.5", which bring all that they need. Sections may stand among them.</summary>
    public TrackPart[] Pieces { get; set; } = [];

    /// <summary>From one can of fuel to the next, on pieces.</summary>
    public float Cans { get; set; } = 240;

    /// <summary>Ground by hand. It follows the pieces.</summary>
    public SectionData[] Sections { get; set; } = [];

    /// <summary>Other tracks by name, whose sections follow.</summary>
    public string[] Append { get; set; } = [];

    /// <summary>Lets it be a part of random tracks.</summary>
    public ChunkData? Chunk { get; init; }

    /// <summary>How a random track is made.</summary>
    public RandomData Random { get; set; } = new();

    void IJsonOnDeserialized.OnDeserialized()
    {
        if (Pieces.Any(part => part.Piece == null && part.Lay().Any(IsEndless)))
            throw new JsonException($"a section among the pieces is endless. Lengths, heights and numbers of coins end at {k_furthest}.", "", null, null);
        int endless = Array.FindIndex(Sections, IsEndless);
        if (endless >= 0) throw new JsonException($"section {endless + 1} is endless. Lengths, heights and numbers of coins end at {k_furthest}.", "", null,
            null);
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
    /// <summary>Bumps in a unit.</summary>
    public float Frequency { get; set; } = 0.2f;

    /// <summary>Their height.</summary>
    public float Amplitude { get; set; } = 0.6f;

    /// <summary>Other bumps, and another land behind the track.</summary>
    public float Seed { get; init; }
}

public sealed record StartData
{
    /// <summary>Degrees.</summary>
    public float Angle { get; init; }

    /// <summary>A push at the start.</summary>
    public bool Launcher { get; init; }
    public float Force { get; set; } = 20;

    /// <summary>From and to, for random tracks that begin with this chunk.</summary>
    public Vector2 AngleRange { get; init; }
    public Vector2 ForceRange { get; set; } = new(10, 20);
}

public sealed record ChunkData
{
    /// <summary>Random tracks may begin with it. They never do with any other.</summary>
    public bool IsStart { get; init; }
    public LevelChunk.Difficulty Difficulty { get; init; }
}

public sealed record RandomData
{
    public int Seed { get; init; }

    /// <summary>The number of the set whose world and obstacles it uses, from 0.</summary>
    public int Set { get; init; }
    public int MinChunks { get; set; } = 3;
    public int MaxChunks { get; set; } = 4;

    /// <summary>From the first chunk, at 0, to the last, at 1: 1 is difficulty A.</summary>
    public CurveKey[] Difficulty { get; set; } = [new(0, 0), new(1, 5)];

    /// <summary>The shortest way between two cans of fuel.</summary>
    public float FuelSpacing { get; set; } = 300;
    public Vector2 NoiseFrequency { get; set; } = new(0.05f, 0.3f);
    public Vector2 NoiseAmplitude { get; set; } = new(0.2f, 2);
}
