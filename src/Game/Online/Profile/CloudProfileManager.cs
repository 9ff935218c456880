using Engine;

namespace BobbleRally;

/// <summary>
/// The player's profile as the online service keeps it, next to the one on this machine. Without a service nothing is fetched, so the two
/// never differ.
/// </summary>
public sealed class CloudProfileManager : Component
{
    public const string k_saveConflict = "SaveConflict";

    /// <summary>What the player sees of the two profiles before choosing one.</summary>
    public readonly record struct ConflictData(
        int CloudPremium, int LocalPremium, int CloudLifetime, int LocalLifetime, int CloudCars, int LocalCars,
        string CloudTimeStamp, string LocalTimeStamp);

    public ConflictData ConflictInfo { get; internal set; }

    public void ShowConflictPopup() => Game.ScreenManager.OpenPopup(k_saveConflict);

    public void ResolveConflictTakeCloudPrefs() => BraskPlayerPrefs.ResolveConflictTakeCloudPrefs();

    public void ResolveConflictTakeLocalPrefs() => BraskPlayerPrefs.ResolveConflictTakeLocalPrefs();
}
