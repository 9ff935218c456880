using Engine;

namespace BobbleRally;

/// <summary>What lives as long as the game: its root, and on it and below it the managers. They wake in this order, the root first.</summary>
internal static class MainScene
{
    public static void Build(World world) => world.Create(nameof(Game), root =>
    {
        root.Add<GameRoot>();
        root.Add<SteadyPicture>();
        root.Add<ServiceLogIn>();
        root.Add<ServiceWakeUp>();
        root.Add<ServiceMove>();
        root.Add<StageLoader>();
        root.Add<ServerTrackedTimerManager>();
        root.Add<XPromoEvents>();
        root.Add<ProfilePictures>();
        root.Add<SetLibrary>();
        root.Add<UpgradeLibrary>();
        root.Add<Currency>();
        root.Add<PlayerLevel>();
        root.Add<Player>();
        root.Add<StuntTracker>().LowPassFilterEnabled = true;
        root.Add<GiftManager>();
        root.Add<Products>();
        root.Add<RecordingManager>();
        root.Add<CloudProfileManager>();
        root.Add<OnlineBoards>();
        root.Add<DailyChallengeManager>();
        root.Add<MultiplayerManager>();
        root.Add<ReplayManager>();
        root.Add<AdsManager>();
        root.Add<PushNotificationManager>();
        root.Add<GameSettings>();
        root.Add<NotificationsManager>();
        root.Add<PrivacyConsent>();
        world.Create(nameof(EventSystem), BuildEvents, root);
        world.Create(nameof(GamepadController), controller => Controls.AddTo(controller), root);
        world.Create(nameof(MainCamera), MainCamera.Build, root);
        GameSounds.AddTo(root);
        GameMusic.AddTo(root);
        GameAmbience.AddTo(root);
        VehicleTemplate.AddTo(world);
        TrackTemplates.AddTo(world);
        PickupTemplates.AddTo(world);
        PickupPools.AddTo(root);
        ScreenTemplates.AddTo(world);
        world.Create(nameof(ScreenManager), screens => screens.Add<ScreenManager>().ScreenCollectionName = ScreenTemplates.Collection, root);
    });

    private static void BuildEvents(SceneObject events)
    {
        events.Add<EventSystem>();
        events.Add<BraskInputModule>();
    }
}
