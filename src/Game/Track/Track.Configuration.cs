/*
 * Holds the settings of a track and copies them from its level data. Configure only stores them;
 * Assemble then turns them into a finished track. For a randomised level, that step replaces the
 * sections, environment, bump values and start set here.
 */
namespace BobbleRally;

public sealed partial class Track
{
    internal List<LevelSection> m_levelSections = [];
    internal EnvironmentType m_environmentType = EnvironmentType.City;
    internal string? m_mood;
    private (int Number, Waymark Mark)[] m_waymarks = [];
    internal LevelType m_levelType;

    /// <summary>All sections are built at the start. Otherwise there are only three pieces of each kind, which follow the vehicle.</summary>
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
        m_environmentType = data.Environment;
        m_levelType = data.LevelType;
        m_preBuildTrack = data.PreBuild;
        m_mood = data.Mood;
        // Pieces are numbered from 1 before those without a mark are dropped, so a mark on the
        // third piece has number 3 even if it is the only one.
        m_waymarks = [.. data.Pieces.Index().Where(part => part.Item.Waymark != null).Select(part => (part.Index + 1, part.Item.Waymark!))];
        m_levelSections = data.ReadSections(name);
        m_levelsToAppend = data.Append;
        m_random = data.Random;
        m_startAngle = data.Start.Angle;
        m_useLauncher = data.Start.Launcher;
        m_launcherForce = data.Start.Force;
        // Keep this last, as a level without noise leaves here. Its bumps stay off, and
        // CalculateNoise gives 0.
        if (data.Noise is not { } noise) return;
        m_addNoise = true;
        m_noiseFrequency = noise.Frequency;
        m_noiseAmplitude = noise.Amplitude;
        m_noiseSeed = noise.Seed;
    }
}
