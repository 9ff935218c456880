/*
 * Keeps the truck's ownership flags as integers in BraskPlayerPrefs; no field caches them, so each
 * read goes to the store. Unlock is the full path to a new truck: it sets the flag, applies the
 * upgrades, stores the new count with its achievements, and syncs last so that the count is
 * written before the sync. Setting IsUnlocked alone only saves the vehicle sets.
 */
namespace BobbleRally;

public sealed partial class Truck
{
    public const string k_hasCoinMagnet = "HasCoinMagnet";
    public const int k_superchargeValue = 1;

    internal const string k_numCarsOwned = "NumCarsOwned";

    private readonly string m_purchasedKey, m_superchargedKey;

    public bool IsUnlocked
    {
        get => BraskPlayerPrefs.GetInt(m_purchasedKey, 0) > 0;
        set
        {
            BraskPlayerPrefs.SetInt(m_purchasedKey, value ? 1 : 0);
            Game.Player.SaveVehicleSets(forceCloudSync: true);
        }
    }

    /// <summary>Its parts go to level 20. Only the daily race gives that.</summary>
    public bool IsSupercharged
    {
        get => BraskPlayerPrefs.GetInt(m_superchargedKey, 0) == k_superchargeValue;
        set
        {
            // Compared before the write, because the getter reads the store and afterwards would
            // give the new value.
            bool hasChanged = IsSupercharged != value;
            BraskPlayerPrefs.SetInt(m_superchargedKey, value ? k_superchargeValue : 0);
            if (hasChanged) Game.DailyChallengeManager.ClearCachedRewards();
        }
    }

    /// <summary>The garage has shown it supercharged.</summary>
    public bool HasSCAnimBeenShown
    {
        get => BraskPlayerPrefs.GetInt(Name + "SCAnim", 0) == 1;
        set => BraskPlayerPrefs.SetInt(Name + "SCAnim", value ? 1 : 0);
    }

    public bool HasCoinMagnet
    {
        // The name comes last in this key but first in the animation key; swapping either order
        // would make saved flags read as 0.
        get => BraskPlayerPrefs.GetInt(k_hasCoinMagnet + Name, 0) == 1;
        set => BraskPlayerPrefs.SetInt(k_hasCoinMagnet + Name, value ? 1 : 0);
    }

    public void Lock() => IsUnlocked = false;

    public void Unlock(bool sendAnalytics)
    {
        IsUnlocked = true;
        ApplyUpgrades();
        ReportCollection();
        BraskPlayerPrefs.CloudSync();
        if (sendAnalytics) AnalyticsCollector.Get.TruckUnlock(Name, 0, TruckPurchaseLocation.None);
    }

    private static void ReportCollection()
    {
        int owned = Game.SetLibrary.NumItemsOwned;
        BraskPlayerPrefs.SetInt(k_numCarsOwned, owned);
        // A child's count is stored, but nothing is reported.
        if (Game.Player.IsChild) return;
        AchievementManager.TruckPurchased();
        if (owned == 2) BraskSocial.Get.ReportAchievement("UnlockFirstCar", 100);
        // Index counts from 0, so the set with index 0 reports "UnlockAllSet1".
        if (Game.SelectedSet is { AllTrucksUnlocked: true } set) BraskSocial.Get.ReportAchievement($"UnlockAllSet{set.Index + 1}", 100);
    }
}
