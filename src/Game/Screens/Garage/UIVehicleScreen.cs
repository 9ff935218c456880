// The garage: the vehicles of a set, what can be made of their parts, and the way to the start.
//   UIVehicleScreen.Selection    which vehicle stands there, and what is said of it
//   UIVehicleScreen.Navigation   where keys and gamepad lead
//   UIVehicleScreen.Unlock       how the next vehicle is won
//   UIVehicleScreen.Offer        or bought for real money
//   UIVehicleScreen.Prestige     what is left to want when it has everything
//   UIVehicleScreen.Hints        what somebody new is told
//   UIVehicleScreen.Race         from here into the race, or back
//   UIVehicleScreen.Debug        for developers
//   GarageLayout                 what stands where
using Engine;

namespace BobbleRally;

public sealed partial class UIVehicleScreen : ScreenBase
{
    public const int k_vehicleIconCount = 5;

    internal UIUpgradeInfo[] m_upgradeInfoUIs = [];
    internal UIVehicleButton[] m_vehicleButtons = [];

    private GarageRoom? m_room;
    private StageInfo? m_selectedStageInfo;
    private SetLibrary.Set m_selectedSet = null!;
    private Truck m_selectedTruck = null!;
    private int m_selectedIndex;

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

    public override void OnWillBecomeActive()
    {
        base.OnWillBecomeActive();
        OpenRoom();
        EnableVehicleButtons(true);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, true);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Vehicle);
    }

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        m_selectedStageInfo = Game.RaceMode.Stage ?? Game.SelectedStage;
        m_selectedSet = Game.SelectedSet ?? Game.SetLibrary.Sets[0];
        UpdateVehicleButtons();
        ShowSet();
        LevelNameLabel.Text = m_selectedStageInfo?.DisplayName ?? "";
        foreach (var row in m_upgradeInfoUIs) row.IsForLater = Game.Player.IsFirstTimeUser;
        Choose(Math.Clamp(m_selectedSet.LastSelectedTruckIndex, 0, m_selectedSet.Trucks.Count - 1));
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        EventRouter.Global.RouteEvent(UIEventCode.SwitchVehicleCoinColour, m_selectedTruck);
        HideHints();
        MagnetButton.Owner.SetActive(Game.Player.MagnetAvailable);
        if (!Game.Player.RecordingManager.IsRecordingAvailable) PreviewButton.Owner.SetActive(false);
        m_allowBackButton = true;
        m_showingSCAnim = false;
        m_newParts = 0;
        SubscribeToEvent(OnBalanceChanged, Currency.Event.BalanceChanged);
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        SetUnlockLevelBar();
        SetSuperchargeUI();
        bool isHeld = GiveHint(mayHold: !m_showingSCAnim);
        if (Game.RaceMode.HasLessons && !isHeld && !Game.ScreenManager.IsPopupShowing) InviteToBuy();
        BraskPlayerPrefs.Get.PrefsUpdatedEvent += OnPrefsUpdated;
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        BraskPlayerPrefs.Get.PrefsUpdatedEvent -= OnPrefsUpdated;
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_EnableAll);
        HideHints();
        AllowInput(true);
        CloseRoom();
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        if (BraskPlayerPrefs.Exists) BraskPlayerPrefs.Get.PrefsUpdatedEvent -= OnPrefsUpdated;
        m_room?.Close();
    }

    /// <summary>Another profile has taken the place of the player's.</summary>
    public void OnPrefsUpdated()
    {
        Game.Player.Truck?.Reload();
        RefreshSelectedVehicleInfo();
    }

    internal void TurnTable(float degrees) => m_room?.Turn(degrees);

    private void OpenRoom()
    {
        if (!m_room.IsAlive()) m_room = GarageRoom.Open(World);
    }

    // The world is seen again before the room is gone, or there would be a dark picture between them.
    private void CloseRoom()
    {
        Game.GameCamera?.EnableCamera();
        m_room?.Close();
        m_room = null;
    }
}
