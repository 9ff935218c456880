using Engine;

namespace BobbleRally;

/// <summary>The track of the loaded stage, and the race on it.</summary>
public sealed partial class Level : Component
{
    public enum EnvironmentType { City, Canyon, Forest }
}
