using Engine;

namespace BobbleRally;

/// <summary>The daily race. There is none yet.</summary>
public sealed class DailyChallengeManager : Component
{
    public bool IsInChallenge => false;

    /// <summary>The level that the race gives a part, whatever the player has.</summary>
    public int GetUpgradeLevel(string vehicle, UpgradeLibrary.UpgradePart part) => 1;

    /// <summary>The rewards on offer depend on what the player owns.</summary>
    public void ClearCachedRewards() { }
}
