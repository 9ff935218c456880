using System.Numerics;
using Engine;

namespace BobbleRally;

// A track ends with its last checkpoint. Checkpoints before that come from joined tracks, and are replaced by fuel.
public sealed partial class Track
{
    private static readonly Vector3 s_fuelForCheckpoint = new(0, 2.5f, 0);

    /// <summary>The x of each checkpoint.</summary>
    public IReadOnlyList<int> CheckpointDistances { get; private set; } = [];

    private void Assemble()
    {
        if (m_levelType == LevelType.Randomised) BuildRandomisedLevel();
        else AppendMarathonLevels();
        UpdateCarCrushingConfigs();
        UpdateLevelSectionPositions(0);
        string coins = FlightData.PathOf(Name);
        if (World.Resources.Has<FlightData>(coins) && World.Resources.Find<FlightData>(coins) is { } flights && flights.Fits(this)) LayCoins(flights.Coins);
        BuildCombinedHillCurve();
        UpdateLevelSectionFilters();
    }

    /// <summary>Assigns each coin to the section below it, which is always there when a vehicle comes by.</summary>
    private void LayCoins(Vector3[] coins)
    {
        foreach (var section in m_levelSections) section.m_coins.RemoveAll(coin => !coin.m_lockToProp);
        foreach (var coin in coins)
        {
            var section = m_levelSections.Find(section => coin.X < section.m_endPos.X) ?? m_levelSections[^1];
            float x = coin.X - section.m_startPos.X + section.HillCurve.Keys[0].Time;
            section.m_coins.Add(new LevelSection.Coin { m_position = new Vector3(x, section.HillCurve.At(x) + coin.Y, 0), m_value = (int)coin.Z });
        }
    }

    /// <summary>Assigns the sections to the pools of their kinds.</summary>
    private void UpdateLevelSectionFilters()
    {
        foreach (var pool in m_pools) pool.Collect(m_levelSections);
        CheckpointDistances = [.. m_levelSections.Where(IsCheckpoint).Select(section => (int)section.m_startPos.X)];
    }

    private void AppendMarathonLevels()
    {
        foreach (string name in m_levelsToAppend)
            if (World.Resources.Has<LevelData>(PathOf(name)) && World.Resources.Find<LevelData>(PathOf(name)) is { } other)
                m_levelSections.AddRange(other.ReadSections(name));
        int last = m_levelSections.FindLastIndex(IsCheckpoint);
        for (int i = last - 1; i >= 0; i--)
        {
            if (!IsCheckpoint(m_levelSections[i])) continue;
            m_levelSections[i + 1].m_fuel.Add(new LevelSection.Fuel(s_fuelForCheckpoint));
            m_levelSections.RemoveAt(i);
        }
    }

    private static bool IsCheckpoint(LevelSection section) => section.m_type == LevelSection.LevelSectionType.Checkpoint;
}
