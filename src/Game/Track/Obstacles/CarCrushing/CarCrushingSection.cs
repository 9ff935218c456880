using Engine;

namespace BobbleRally;

/// <summary>Holds several arrangements of parked cars, and shows one of them.</summary>
public sealed class CarCrushingSection : Component
{
    internal Configuration[] m_configurations = [];

    /// <summary>A number beyond the last arrangement shows the last one.</summary>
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

    /// <param name="Root">Null for a free road.</param>
    /// <param name="Length">The length of track that it needs.</param>
    public sealed record Configuration(SceneObject? Root, float Length);
}
