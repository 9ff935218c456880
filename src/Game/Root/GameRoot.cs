// The game's root: it starts before all managers, and lets the player in when they stand.
//   GameRoot.Screens   from the splash to the first screen
//   GameRoot.News      what the player has to know, whatever screen is open
//   GameRoot.Remote    values that come from outside
using Engine;

namespace BobbleRally;

[Order(-1000)]
public sealed partial class GameRoot : Component
{
    private bool m_isWired;

    /// <summary>Something has broken on the way to the first screen: it will never come, or the game behind it would be half wired.</summary>
    public static bool HasFailed(World world) => world.Find<GameRoot>() is { m_isWired: false } || world.Find<UISplashScreen>() is { HasBrokenOff: true };

    protected override void OnCreated()
    {
        Begin();
        m_isWired = true;
    }

    protected override void OnStarted()
    {
        Owner.IsKept = true;
        EventRouter.Global.Subscribe((_, _) => SwapToAltLevel1(), GameEventCode.Level_AlternateWanted);
        BraskPlayerPrefs.SetInt(Truck.k_numCarsOwned, Game.SetLibrary.NumItemsOwned);
        if (World.Own<DeveloperStart>().Vehicle is { } vehicle) Game.Player.LoadTruck(vehicle, saveAsLastLoadedTruck: false);
        if (Game.Player.Truck == null) Game.Player.LoadLastLoadedTruck();
        Game.ScreenManager.PushScreen(Game.k_parentScreenName);
    }

    // Each step needs those before it. No manager has been woken yet: they may be asked, but some don't know the answer before they wake.
    private void Begin()
    {
        BraskPlayerPrefs.RequestCloudPrefsInstance += static () => BraskPlayerPrefs.SetCloudPrefsInstance(Game.CloudProfileManager);
        UsageCounters.Create();
        AnalyticsCollector.Create();        // before anything happens
        Game.SetLibrary.Init();
        World.Own<DeveloperStart>().AddVehicle(World);
        VehicleProgress.Listen();
        CreatePlatform();
        TellOfSavedGame();
        Game.Manager<SteadyPicture>().Choose();
        var player = Game.Player;
        if (!player.IsChild) Game.SwapToNonCoppaBackend();
        Game.Manager<ServiceLogIn>().Begin();
        Game.ServerTrackedTimerManager.TimerReceived += OnTimerReceived;
        Game.Manager<ServiceWakeUp>().ListenToBackend();
        Game.OnWakeup += OnWakeup;
        BraskAds.Create();
        PrepareConsent(player);
        StartAnalytics(player);
        BraskSupport.Create();
        BraskSupport.Get.IsForChildren = player.IsChild;
        BraskSupport.Get.MetadataWanted += OnUpdateSupportMetadata;
        StartSocial(player);
        GiveVehicles();
        AnalyticsCollector.Get.Status();
    }

    private static void CreatePlatform()
    {
        BraskCore.Create();
        BraskPlayerPrefs.Create();
        BraskNotifications.Create();
        CrossPromo.Create().InitCrossPromo();
    }

    // The saved game doesn't have the player's age, only whether the player is a child: so any age on that side of the limit will do. Consent is
    // kept with the machine, and a child may play where a grown-up has agreed.
    private void PrepareConsent(Player player)
    {
        var consent = Game.Manager<PrivacyConsent>();
        consent.CoppaAge = player.IsChild ? consent.CoppaMaxChildAge : consent.CoppaMaxChildAge + 1;
        if (player.IsChild) BraskAds.Get.SetGDPRConsent(BraskAds.GDPRConsent.NotGiven);
        else PrivacyConsent.Restore();
        PrivacyConsent.AskForConsent += () => Run(AskForConsentAtHome());
    }

    private void StartAnalytics(Player player)
    {
        var analytics = BraskAnalytics.Create();
        if (!player.IsChild) analytics.InitAttribution();
        analytics.ABTestDataReceived += ApplyLatestABTestData;
        BraskAnalytics.StartSession();
        BraskGiftCodes.Create();
    }

    private void StartSocial(Player player)
    {
        var providers = World.Own<Providers>();
        if (providers.Find<IGameServices>() == null) providers.Use<IGameServices>(new LocalGameServices(World));
        var social = BraskSocial.Create();
        foreach (var stage in Game.SetLibrary.Stages) social.AddLeaderboard(
            stage.LeaderboardName, BraskSocial.EUserScope.k_eGlobal, BraskSocial.ETimeScope.k_eAllTime, nFrom: 1, nTo: 10,
            BraskSocial.EScoreFormatType.k_eElapsedTimeHun, BraskSocial.EScoreSortOrder.k_eLowToHigh, Game.DeviceSocialProvider);
        if (player.IsChild) return;
        AchievementManager.LookBack();
        social.Begin();
    }

    private static void GiveVehicles()
    {
        foreach (var truck in Game.SetLibrary.Trucks)
        {
            Game.Currency.AddCurrency(truck.CurrencyName);
            if (truck is { Name: Truck.k_defaultTruckType, IsUnlocked: false }) truck.Unlock(sendAnalytics: false);
        }
    }
}
