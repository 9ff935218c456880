using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class Track
{
    internal List<LevelSection> m_levelSections = [];
    internal EnvironmentType m_environmentType = EnvironmentType.City;
    internal string? m_mood;
    private (int Number, Waymark Mark)[] m_waymarks = [];
    internal LevelType m_levelType;

    /// <summary>Every section has an instance of its own from the start, instead of three of each kind that follow the vehicle.</summary>
    internal bool m_preBuildTrack;

    // Bumps on the hills
    internal bool m_addNoise;
    internal float m_noiseFrequency = 0.2f, m_noiseAmplitude = 0.6f, m_noiseSeed;

    // The start
    internal float m_startAngle, m_launcherForce = 20;
    internal bool m_useLauncher;

    internal string[] m_levelsToAppend = [];
    private RandomData m_random = new();

    private void Configure(string name, LevelData data)
    {
        (m_environmentType, m_levelType, m_preBuildTrack) = (data.Environment, data.LevelType, data.PreBuild);
        m_mood = data.Mood;
        m_waymarks = [.. data.Pieces.Index().Where(part => part.Item.Waymark != null).Select(part => (part.Index + 1, part.Item.Waymark!))];
        (m_levelSections, m_levelsToAppend, m_random) = (data.ReadSections(name), data.Append, data.Random);
        (m_startAngle, m_useLauncher, m_launcherForce) = (data.Start.Angle, data.Start.Launcher, data.Start.Force);
        if (data.Noise is not { } noise) return;
        m_addNoise = true;
        (m_noiseFrequency, m_noiseAmplitude, m_noiseSeed) = (noise.Frequency, noise.Amplitude, noise.Seed);
    }
}
