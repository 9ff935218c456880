// Who the player is and what the player has.
//   Player.Truck       the vehicle loaded for driving and the one chosen in the garage
//   Player.Settings    small saved flags and counters
//   Player.Offers      offers, and the values that come from outside
//   Player.SubDollar   who may buy for less
using Engine;

namespace BobbleRally;

[Order(-800)]       // after the wallet: what is open depends on all that is saved
public sealed partial class Player : Component
{
    private const string k_vehicleSetsKey = "VehicleSets", k_multiplayerVehicleSets = "MatchmakeVehicleSets";
    private const int k_minLockFutureSetIndex = 4, k_maxLockFutureSetIndex = 5;

    public PlayerLevel PlayerLevel => Owner.Require<PlayerLevel>();

    public RecordingManager RecordingManager => Owner.Require<RecordingManager>();

    public StuntTracker StuntTracker => Owner.Require<StuntTracker>();

    public GiftManager GiftManager => Owner.Require<GiftManager>();

    /// <summary>What to drive next; none until something has been won or chosen.</summary>
    public StageInfo? NextLevelInfo { get; set; }

    protected override void OnCreated()
    {
        BraskStore.Get.PurchaseComplete += (_, _) => BraskPlayerPrefs.CloudSync();
        BraskPlayerPrefs.Get.PrefsUpdatedEvent += LoadComponents;
        LoadFromPrefs();
    }

    protected override void OnStarted()
    {
        m_cooldownTime.KeepReadable();
        FetchProfilePicture();
    }

    public void LoadFromPrefs()
    {
        LoadComponents();
        for (int i = k_minLockFutureSetIndex; i <= k_maxLockFutureSetIndex; i++) RelockOnce(i);
        SaveVehicleSets(forceCloudSync: true);
    }

    private void LoadComponents()
    {
        foreach (var part in Owner.Components.OfType<PlayerComponent>()) part.LoadFromPrefs();
    }

    /// <summary>Which sets are open, a bit for each, for the profile in the cloud.</summary>
    public void SaveVehicleSets(bool forceCloudSync)
    {
        int open = 0, openForMatches = 0;
        for (int i = 0; i < Game.SetLibrary.NumberActiveSets; i++)
        {
            if (Game.SetLibrary.Sets[i].IsLocked) continue;
            open |= 1 << i;
            if (Game.SetLibrary.IsSetUnlockedInMultiplayer(i)) openForMatches |= 1 << i;
        }
        var saved = (BraskPlayerPrefs.GetInt(k_vehicleSetsKey, -1), BraskPlayerPrefs.GetInt(k_multiplayerVehicleSets, -1));
        bool hasChanged = saved != (open, openForMatches);
        BraskPlayerPrefs.SetInt(k_vehicleSetsKey, open);
        BraskPlayerPrefs.SetInt(k_multiplayerVehicleSets, openForMatches);
        if (hasChanged || forceCloudSync) BraskPlayerPrefs.CloudSync();
    }

    // An early version let players into sets that they hadn't the stars for. A set is looked at once it is in play.
    private static void RelockOnce(int setIndex)
    {
        string key = $"LockFutureSetKey{setIndex}";
        if (BraskPlayerPrefs.GetInt(key, 0) != 0 || setIndex >= Game.SetLibrary.NumberActiveSets || Game.SetLibrary.GetSetByIndex(setIndex) is not { } set)
            return;
        if (!set.IsLocked && Game.SetLibrary.PlayerStarCount < set.StarRequirement) set.Lock();
        BraskPlayerPrefs.SetInt(key, 1);
    }
}
