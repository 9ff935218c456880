using Engine;

namespace BobbleRally;

/// <summary>Head-to-head races. There are none yet.</summary>
public sealed class MultiplayerManager : Component
{
    public bool IsInChallenge => false;

    public string Track => "";

    /// <summary>Free ones that are left in this round.</summary>
    public int NumRetries => 0;

    /// <summary>Both runs are watched, side by side.</summary>
    public bool IsReplaying => false;

    public bool HasPlayerWonLevel(bool endResult) => false;

    public void ApplyLatestABTestData() { }
}
