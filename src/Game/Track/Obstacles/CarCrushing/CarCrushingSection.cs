using Engine;

namespace BobbleRally;

/// <summary>Arrangements of parked cars, of which one is there at a time.</summary>
public sealed class CarCrushingSection : Component
{
    internal Configuration[] m_configurations = [];

    /// <summary>Numbers beyond the last one show that.</summary>
    public void SetConfiguration(int configID)
    {
        if (m_configurations.Length == 0)
        {
            World.Log(LogKind.Warning, $"No car crushing configurations found on {Owner.Name}");
            return;
        }
        foreach (var configuration in m_configurations) configuration.Root?.SetActive(false);
        m_configurations[Math.Clamp(configID, 0, m_configurations.Length - 1)].Root?.SetActive(true);
    }

    /// <param name="Root">None: the road is free.</param>
    /// <param name="Length">Of the track that it takes.</param>
    public sealed record Configuration(SceneObject? Root, float Length);
}
