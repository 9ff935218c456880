/*
 * Sets up what the game runs on, then what the player begins with. OnCreated fills the set library
 * first, because the leaderboards and the starter vehicle are read from it, and creates the
 * services in turn. OnStarted builds on that: it stores how many vehicles are owned, loads one and
 * pushes the parent screen. The stage and the first screen to act on follow later, through
 * LetPlayerIn.
 */
using Engine;

namespace BobbleRally;

// How the game starts. Each step needs those before it, and no manager has been woken yet: they may be asked, but not all know
// the answer.
public sealed partial class Game
{
    protected override void OnCreated()
    {
        SetLibrary.Init();
        CreatePlatform();
        TellOfSavedGame();
        ChooseQuality();
        var player = Player;
        if (!player.IsChild) SwapToNonCoppaBackend();
        ListenToBackend();
        BraskAds.Create().SetGDPRConsent(BraskAds.GDPRConsent.NotGiven);
        StartAnalytics(player);
        BraskSupport.Create();
        StartSocial(player);
        AnalyticsCollector.Get.Status();
        GiveVehicles();
    }

    protected override void OnStarted()
    {
        Owner.IsKept = true;
        BraskPlayerPrefs.SetInt(Truck.k_numCarsOwned, SetLibrary.NumItemsOwned);
        // Not saved as the last one loaded, so the player's own choice outlives a developer's
        // start.
        if (World.Own<DeveloperStart>().Vehicle is { } vehicle) Player.LoadTruck(vehicle, saveAsLastLoadedTruck: false);
        if (Player.Truck == null) Player.LoadLastLoadedTruck();
        ScreenManager.PushScreen(k_parentScreenName);
    }

    private static void CreatePlatform()
    {
        BraskCore.Create();
        BraskPlayerPrefs.Create();
        BraskNotifications.Create();
        CrossPromo.Create();
    }

    private void ChooseQuality()
    {
        // An index of 1 or less gives quality 0, 2 gives 1, and 3 or more gives 2.
        if (World.MayChooseQuality) World.Quality = Math.Clamp(BraskCore.GetDevicePowerIndex() - 1, 0, 2);
    }

    private void StartAnalytics(Player player)
    {
        var analytics = BraskAnalytics.Create();
        if (!player.IsChild) analytics.InitAttribution();
        // Added before the session starts, so that data arriving with it finds a listener.
        analytics.ABTestDataReceived += ApplyLatestABTestData;
        BraskAnalytics.StartSession();
    }

    private void StartSocial(Player player)
    {
        var social = BraskSocial.Create();
        if (!player.IsChild)
        {
            social.Init();
            if (World.Preferences.GetInt(k_socialRefused) == 0) social.LogIn(DeviceSocialProvider, bSilentLogInOnly: false);
        }
        foreach (var stage in SetLibrary.Stages) social.AddLeaderboard(stage.Data.LeaderboardName, DeviceSocialProvider);
    }

    private static void GiveVehicles()
    {
        foreach (var truck in SetLibrary.Trucks)
        {
            Currency.AddCurrency(truck.CurrencyName);
            // Only a locked starter is unlocked, so later starts change nothing here.
            if (truck is { Name: Truck.k_defaultTruckType, IsUnlocked: false }) truck.Unlock(sendAnalytics: false);
        }
    }
}
