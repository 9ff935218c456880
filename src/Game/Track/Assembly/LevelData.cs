// What a designer writes in content/tracks: a stage's track, a chunk of which other tracks are made, or a gate between chunks.
using System.Numerics;
using System.Text.Json;
using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

public enum LevelType { Standard, Randomised }

/// <param name="Idea">What makes it different from every other track, in a sentence or two.</param>
public sealed record LevelData(string Idea) : IJsonOnDeserialized
{
    // Far more than any section needs. Building what goes beyond would take hours before anybody could say what is wrong with it.
    private const float k_furthest = 1000;

    public EnvironmentType Environment { get; init; } = EnvironmentType.City;
    public LevelType LevelType { get; init; }

    /// <summary>Every section stands from the start. Without it, only what is near the vehicle: for very long tracks.</summary>
    public bool PreBuild { get; init; } = true;

    public NoiseData? Noise { get; init; }
    public StartData Start { get; init; } = new();
    public SectionData[] Sections { get; init; } = [];

    /// <summary>Other tracks by name, whose sections follow.</summary>
    public string[] Append { get; init; } = [];

    /// <summary>Lets it be a part of random tracks.</summary>
    public ChunkData? Chunk { get; init; }

    /// <summary>How a random track is made.</summary>
    public RandomData Random { get; init; } = new();

    void IJsonOnDeserialized.OnDeserialized()
    {
        int endless = Array.FindIndex(Sections, IsEndless);
        if (endless >= 0) throw new JsonException($"section {endless + 1} is endless. Lengths, heights and numbers of coins end at {k_furthest}.", "", null, null);
    }

    private static bool IsEndless(SectionData section)
    {
        float[] sizes = [section.Width ?? 0, section.CarsLength, .. section.Curve.SelectMany(key => new[] { key.Time, key.Value }), .. section.Coins.Select(row => row.Count)];
        return Array.Exists(sizes, size => !(MathF.Abs(size) <= k_furthest));
    }
}

/// <summary>Small bumps on the hills.</summary>
public sealed record NoiseData
{
    /// <summary>Bumps in a unit.</summary>
    public float Frequency { get; init; } = 0.2f;

    /// <summary>Their height.</summary>
    public float Amplitude { get; init; } = 0.6f;

    /// <summary>Other bumps, and another land behind the track.</summary>
    public float Seed { get; init; }
}

public sealed record StartData
{
    /// <summary>Degrees.</summary>
    public float Angle { get; init; }

    /// <summary>A push at the start.</summary>
    public bool Launcher { get; init; }
    public float Force { get; init; } = 20;

    /// <summary>From and to, for random tracks that begin with this chunk.</summary>
    public Vector2 AngleRange { get; init; }
    public Vector2 ForceRange { get; init; } = new(10, 20);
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
    public int MinChunks { get; init; } = 3;
    public int MaxChunks { get; init; } = 4;

    /// <summary>From the first chunk, at 0, to the last, at 1: 1 is difficulty A.</summary>
    public CurveKey[] Difficulty { get; init; } = [new(0, 0), new(1, 5)];

    /// <summary>The shortest way between two cans of fuel.</summary>
    public float FuelSpacing { get; init; } = 300;
    public Vector2 NoiseFrequency { get; init; } = new(0.05f, 0.3f);
    public Vector2 NoiseAmplitude { get; init; } = new(0.2f, 2);
}

/// <summary>
/// Places are measured from the section's start. A curve is made of points: [x, height] where the ground is track, [x, height, slope]
/// where it isn't, and [x, height, slope on the left, slope on the right] for a corner.
/// </summary>
public sealed record SectionData(LevelSection.LevelSectionType Type)
{
    /// <summary>Of a hill.</summary>
    public CurveKey[] Curve { get; init; } = [];

    /// <summary>The height of its own bumps.</summary>
    public float? Noise { get; init; }

    public CoinRow[] Coins { get; init; } = [];
    public FuelPlace[] Fuel { get; init; } = [];
    public PropPlace[] Props { get; init; } = [];

    /// <summary>Of a ravine or a boulder's pit.</summary>
    public float? Width { get; init; }

    /// <summary>How much higher the far edge of a ravine is.</summary>
    public float Offset { get; init; }
    public LevelSection.BridgeType Bridge { get; init; }
    public float CrumbleDelay { get; init; } = 0.4f;
    public float PlatformOffset { get; init; } = -2;

    public LevelSection.LoopType Loop { get; init; }

    /// <summary>Of a booster.</summary>
    public float Force { get; init; } = 50;

    public DrawbridgeData? Drawbridge { get; init; }

    /// <summary>Which arrangement of parked cars, and its length.</summary>
    public int Cars { get; init; }
    public float CarsLength { get; init; } = 30;

    /// <summary>The line that frees a wrecking ball.</summary>
    public float Trigger { get; init; } = -20;
}

public sealed record DrawbridgeData
{
    public DrawBridgeSection.Length Length { get; init; } = DrawBridgeSection.Length.Medium;

    /// <summary>Seconds of the four parts of its round.</summary>
    public float Opening { get; init; } = 3;
    public float Open { get; init; } = 3;
    public float Closing { get; init; } = 3;
    public float Closed { get; init; } = 3;

    public float Angle { get; init; } = 90;
    public float BreakForce { get; init; } = 100;
    public bool HingeFromRight { get; init; }
    public bool StartOpen { get; init; }
    public bool InstantRotate { get; init; }
    public bool WaitForTrigger { get; init; } = true;
    public float Trigger { get; init; } = -10;
}

/// <summary>Coins at even distances, this far above the ground.</summary>
/// <param name="Arch">How much higher the middle of the row is: where vehicles fly.</param>
/// <param name="Prop">The number of a prop in this section, from 1, by which they hang: the bumps of the ground don't lift them then.</param>
public sealed record CoinRow(float From, float To, int Count, float Above = 2, float Arch = 0, int Value = 1, int Prop = 0);

public sealed record FuelPlace(float X, float Above = 2);

public sealed record PropPlace(LevelSection.Prop.PropType Type, float X, float Above = 2)
{
    public float Rotation { get; init; }
    public bool WaitForTrigger { get; init; }
    public float Trigger { get; init; } = -10;
    public float WindForce { get; init; } = 0.5f;
    public float WindDistance { get; init; } = 20;
}
