// The garage: the vehicles of a set, what can be made of their parts, and the way to the start. The screen brings its parts together, and
// each of them is a class of its own:
//   VehicleChoice      which vehicle stands on the turntable
//   VehicleUnlocking   how a locked vehicle is won
//   VehicleOffer       or bought for real money
//   AdvertOffer        which upgrade can be had for watching an advertisement
//   NextPurchase       which upgrade the keys lead to
//   GarageLessons      what the player learns here, and when
//   GarageHints        how that is shown
//   RaceStart          from here into the race
//   GarageRoom         the room behind the screen, with the vehicle
// What the screen does itself:
//   UIVehicleScreen.Selection    shows the chosen vehicle and its upgrades
//   UIVehicleScreen.Navigation   links its elements for keys and gamepad
//   UIVehicleScreen.Prestige     offers prestige when there is nothing else to reach
//   UIVehicleScreen.Calls        passes on what buttons and others ask of the parts
//   UIVehicleScreen.Debug        for developers
// GarageLayout says what stands where.
using Engine;

namespace BobbleRally;

public sealed partial class UIVehicleScreen : ScreenBase
{
    public const int k_vehicleIconCount = 5;

    internal UIUpgradeInfo[] m_upgradeInfoUIs = [];
    internal UIVehicleButton[] m_vehicleButtons = [];

    /// <summary>All of them, with the way to the next one.</summary>
    internal Component m_vehicles = null!;

    private readonly GarageLessons m_lessons;
    private readonly RaceStart m_raceStart;
    private readonly AdvertOffer m_advertOffer = new();
    private readonly NextPurchase m_nextPurchase = new();

    /// <summary>Also one that a slow shop delivers when the player has gone on.</summary>
    private bool m_hasNewVehicle;

    public UIVehicleScreen()
    {
        Unlock = new VehicleUnlocking(Choice);
        Unlock.Unlocked += Welcome;
        Offer = new VehicleOffer(Choice);
        Offer.Bought += () => Welcome(Choice.Index);
        Hints = new GarageHints(this);
        m_lessons = new GarageLessons(this);
        m_raceStart = new RaceStart(this);
    }

    public Label NameLabel { get; set; } = null!;
    public Label GroupLabel { get; set; } = null!;
    public Label GroupIndexLabel { get; set; } = null!;
    public Panel GroupBackground { get; set; } = null!;
    public Picture SetIcon { get; set; } = null!;
    public Label LevelNameLabel { get; set; } = null!;
    public UISelectBottomBar BottomBar { get; set; } = null!;
    public Button SelectButton => BottomBar.SelectButton;
    public Toggle MagnetButton { get; set; } = null!;
    public UIPreviewButton PreviewButton { get; set; } = null!;

    /// <summary>All rows of parts together.</summary>
    public Component UpgradePanel { get; set; } = null!;

    /// <summary>Says when parts will be sold, as long as none are.</summary>
    public Tag OpeningSign { get; set; } = null!;

    /// <summary>Tells what an upgrade will do on the next hill.</summary>
    public Announcement Praise { get; set; } = null!;

    internal VehicleChoice Choice { get; } = new();
    internal VehicleUnlocking Unlock { get; }
    internal VehicleOffer Offer { get; }
    internal GarageHints Hints { get; }

    public override bool IsExplaining => Hints.FtuePointer.IsThere() || IsFTUEMessage1Open || IsFTUEMessage2Open || IsUpgradePromptOpen;

    /// <summary>None while the garage is closed.</summary>
    internal GarageRoom? Room { get; private set; }

    /// <summary>The player is here, and stays.</summary>
    internal bool IsReady => HasTransitionedIn && !m_raceStart.IsStarting;

    public override void OnWillBecomeActive()
    {
        base.OnWillBecomeActive();
        if (!Room.IsAlive()) Room = GarageRoom.Open(World, hasColumn: true);
        EnableVehicleButtons(true);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, true);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Vehicle);
    }

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        Choice.Enter(Game.SelectedSet ?? Game.SetLibrary.Sets[0]);
        ShowSet(Choice.Set);
        LevelNameLabel.Text = (Game.RaceMode.Stage ?? Game.SelectedStage)?.DisplayName ?? "";
        SelectButton.Owner.Require<ButtonLook>().Caption!.Text = MultiplayerManager.Current is { } duel
            ? duel.RoundText.ToUpper(Localisation.Here.Culture)
            : BraskCore.Localise("GARAGE_RACE");
        if (Game.Player.IsFirstTimeUser) Game.Player.IsAwaitingParts = true;
        SellParts(Game.Player.MayBuyParts);
        ShowVehicles();
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        EventRouter.Global.RouteEvent(UIEventCode.SwitchVehicleCoinColour, Choice.Truck);
        m_lessons.Reset();
        if (!IsBack) m_nextPurchase.StartCounting();
        MagnetButton.Owner.SetActive(Game.Player.MagnetAvailable);
        if (!Game.Player.RecordingManager.IsRecordingAvailable) PreviewButton.Owner.SetActive(false);
        SubscribeToEvent(OnBalanceChanged, Currency.Event.BalanceChanged);
        SubscribeToEvent(() => m_hasNewVehicle = true, GameEventCode.Vehicle_Unlocked);
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        SetUnlockLevelBar();
        SetSuperchargeUI();
        m_lessons.Begin();
        BraskPlayerPrefs.Get.PrefsUpdatedEvent += OnPrefsUpdated;
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        BraskPlayerPrefs.Get.PrefsUpdatedEvent -= OnPrefsUpdated;
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_EnableAll);
        m_lessons.End();
        m_raceStart.AllowInput(true);
        CloseRoom();
    }

    public override bool OnBackButton()
    {
        if (IsFTUEMessage2Open) OnFTUEFullOKClicked();
        else if (IsFTUEMessage1Open) m_lessons.DismissFirstHint();
        else if (!m_raceStart.IsStarting) GoBack();
        return true;
    }

    protected override void UpdateCallback()
    {
        base.UpdateCallback();
        if (!m_hasNewVehicle || !IsReady || !Game.ScreenManager.IsOnTop(this)) return;
        m_hasNewVehicle = false;
        Game.WelcomeLatecomers(then: ShowVehicles);
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        if (BraskPlayerPrefs.Exists) BraskPlayerPrefs.Get.PrefsUpdatedEvent -= OnPrefsUpdated;
        Room?.Close();
    }

    /// <summary>Another profile has taken the place of the player's.</summary>
    public void OnPrefsUpdated()
    {
        Game.Player.Truck?.Reload();
        RefreshSelectedVehicleInfo();
    }

    internal void TurnTable(float degrees) => Room?.Turn(degrees);

    // Home races at once, so the vehicle on the turntable comes along.
    private void GoBack()
    {
        if (IsUpgradePromptOpen)
        {
            OnUpgradePromptDismissed();
            return;
        }
        Choice.TakeUnlocked();
        EventRouter.Global.RouteEvent(UIEventCode.SwitchVehicleCoinColour, Choice.Truck);
        if (PrevScreen is UICollectionScreen) GoBackToCollection();
        else Game.ScreenManager.SwitchBackTo(IsMapClosed ? Game.k_homeScreenName : Game.RaceMode.ScreenBeforeGarage);
    }

    private static bool IsMapClosed => Game.RaceMode.ScreenBeforeGarage == Game.k_mapScreenName && !Game.Player.MaySeeMap;

    /// <summary>From the collection the player goes on to the home screen, which then loads the stage that goes with the vehicle.</summary>
    private static void GoBackToCollection()
    {
        if (Game.SelectedStage != Game.Level?.StageInfo) Game.Player.NextLevelInfo = Game.SelectedStage;
        Game.ScreenManager.SwitchBackTo(Game.k_collectionScreenName);
    }

    // The world is seen again before the room is gone, or there would be a dark picture between them.
    private void CloseRoom()
    {
        Game.GameCamera?.EnableCamera();
        Room?.Close();
        Room = null;
    }
}
