// The display of a race, and the player's control of the pedals. The screen exists as long as the game runs, and can show many races in one
// visit.
//   UIHudScreen.Parts       its parts; the classes that control them are in the folder Hud
//   UIHudScreen.Drive       gas and brake; the first press starts the race
//   UIHudScreen.Readings    shows coins, time, and the way to the finish
//   UIHudScreen.Fuel        an empty tank ends the run
//   UIHudScreen.Pause       pauses the race, also when the player leaves the window
//   UIHudScreen.Events      reacts to coins, stunts and messages
//   UIHudScreen.Recording   records the race
//   HudLayout               arranges the screen
using Engine;

namespace BobbleRally;

public sealed partial class UIHudScreen : ScreenBase
{
    /// <summary>True until the first race since the start of the game.</summary>
    private bool m_isPreFirstRace = true;

    public override bool StaysBehindPopups => true;

    private bool IsShowingRace => !IsIdle && !IsTransitioningOut && Time.Scale > 0;

    private static Level? Level => Game.Level;
    private static TruckController? Vehicle => Game.Player.Truck?.TruckController is { } truck && truck.IsAlive() ? truck : null;

    public override void OnWillBecomeActive()
    {
        base.OnWillBecomeActive();
        m_canvas.Owner.SetActive(true);
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        Level?.SetupRace();
        ShowOpponent();
        m_isWatchingReplay = Game.RaceMode.IsReplay;
        ActivateRaceHud(m_isWatchingReplay);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, true);
        EventRouter.Global.RouteEvent(UIEventCode.ShowPGSButton, true);
        UpdateShowControls(mayDrive: true);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Race);
        // The results let the coins fly there, and the garage may have shown another vehicle last.
        if (Game.Player.Truck is { } truck && !Game.RaceMode.LendsVehicle) EventRouter.Global.RouteEvent(UIEventCode.SwitchVehicleCoinColour, truck);
        ShowPurpose();
        m_pedalControl.IgnoreHeldKeys();
        ShowReplayButton(ShouldShowReplayButton);
        EnableReplayButton(ShouldShowReplayButton);
        World.Audio.TransitionTo(Game.InGameAudioSnapshot, seconds: 0.1f);
        OnBrakeUp();
        OnGasUp();
        m_pedalControl.IgnoreHeldBrake();
        ShowStage();
        UpdateRecordingState(true);
        Game.GameCamera?.StartCameraPan();
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        Subscribe();
        if (m_isWatchingReplay) StartReplay();
        if (Level is { } level) level.IsInRace = true;
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        BobbleRally.Level.OnLevelInitiated -= AutoStartRace;
        EndLessons();
        if (!m_canvas.IsRunning) m_canvas.Owner.SetActive(false);      // it is already hidden, so it needn't fade out
        Prefs.m_blockAutoSave = false;
        EventRouter.Global.RouteEvent(UIEventCode.ShowPGSButton, false);
        if (Level is not { } level) return;
        if (!level.HasRaceStarted) StopRecording();
        level.IsInRace = false;
    }

    public override void OnHasTransitionedOut()
    {
        base.OnHasTransitionedOut();
        m_pickupEffects.ReturnAll();
    }

    public override void OnFocus(FocusMethod method)
    {
        base.OnFocus(method);
        m_emptyTank.Focus();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Race);
    }

    protected override void StartCallback()
    {
        base.StartCallback();
        ListenToRecorder();
        if (UIBetaPopup.ShouldShow) Game.ScreenManager.OpenPopup(UIBetaPopup.k_name);
    }

    protected override void UpdateCallback()
    {
        if (IsShowingRace && Level is { } level && Vehicle is { } truck)
        {
            ShowReadings(level, truck);
            WatchFuel(truck);
            ShowHint();
            m_flipLesson.Follow(level, truck, Time);
            if (!m_flipLesson.IsTurning) m_landingLesson.Follow(level, truck, Time);
            m_noseLesson.Follow(level, truck, Time);
            m_standstillLesson.Follow(level, truck, Time);
            m_bridgeLesson.Follow(level, truck, Time);
            m_stopLesson.Follow(level, truck);
            m_pedalControl.NameKeys();
            m_pedalControl.StepAside(World.Input, mayStep: level.HasRaceStarted && !m_fingers.AreShown);
            TakeTurns(truck);
            if (Game.RaceMode.HasLessons) m_shownSkills.Follow(truck, Time.Now);
            ReadStartAndPause(level, truck);
        }
        if (Game.ScreenManager.IsPopupShowing) m_controls.Vanish();
        else m_controls.Appear();
        m_stuntChest.Follow(Game.Player.StuntTracker, Time);
        m_pedalControl.NoticeReleasedKeys();
        if (m_pause.HasLostPlayer(World)) PauseUnwatched();
    }

    protected override void OnDisableCallback()
    {
        base.OnDisableCallback();
        Prefs.m_blockAutoSave = false;
    }

    private void Subscribe()
    {
        SubscribeToEvent((_, screen) => Game.ScreenManager.SwitchTo((string)screen!), UIEventCode.TopBar_SwitchTabClicked);
        SubscribeToEvent((_, pickup) => OnPickupCollected((UIPickupObject.PickupData)pickup!), UIEventCode.PickupCollected);
        SubscribeToEvent((_, message) => OnShowHudMessage((string)message!), UIEventCode.ShowHudMessage);
        SubscribeToEvent((_, stunt) => OnStuntStart((string)stunt!), UIEventCode.StuntStart);
        SubscribeToEvent((_, stunt) => OnStuntEnd((string)stunt!), UIEventCode.StuntEnd);
        SubscribeToEvent(OnStuntAirStart, UIEventCode.StuntAirStart);
        SubscribeToEvent(OnStuntAirEnd, UIEventCode.StuntAirEnd);
        SubscribeToEvent(m_pedalControl.IgnoreNextFrame, UIEventCode.Popup_Closed);
        SubscribeToEvent(OnDecided, GameEventCode.Race_Decided);
        SubscribeToEvent(OnRestart, GameEventCode.Level_Reset);
        SubscribeToEvent(OnToggleReplayButton, UIEventCode.ToggleRecordButton);
        SubscribeToEvent(OnToggleReplayButton, UIEventCode.ToggleBroadcastButton);
    }

    /// <summary>Called when a race starts, and when the screen waits for one.</summary>
    private void ActivateRaceHud(bool isActive)
    {
        if (isActive)
        {
            m_isPreFirstRace = false;
            Game.GameController?.EnableUIControl(false);
            ShowBest();
            m_multiplayerRunMessageText?.Owner.SetActive(m_isWatchingReplay);
        }
        if (m_isPreFirstRace) m_preFirstRaceHud.Appear();
        else m_preFirstRaceHud.Vanish();
        ShowHint();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowStoreButton, UITopBar.Tab.Race);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowGiftButton, UITopBar.Tab.Race);
    }

    /// <summary>Those that slow down time. It runs on normally.</summary>
    private void EndLessons()
    {
        m_flipLesson.End();
        m_landingLesson.End();
        m_noseLesson.End();
    }

    /// <summary>Players with a remote control don't need pedals on the screen.</summary>
    private void UpdateShowControls(bool mayDrive)
    {
        if (mayDrive && !m_isWatchingReplay && !BraskCore.IsDeviceAmazonTV && !BraskCore.IsDeviceTVOS) m_pedals.Appear();
        else m_pedals.Vanish();
    }

    private void OnRestart()
    {
        UpdateShowControls(mayDrive: true);
        m_pickupEffects.ReturnAll();
        m_pedalControl.IgnoreHeldBrake();
        ShowStage();
        ShowOpponent();
        ShowReplayButton(ShouldShowReplayButton);
        EnableReplayButton(ShouldShowReplayButton);
        UpdateRecordingState(true);
        ShowPurpose();
    }

    private void ShowOpponent()
    {
        bool isShown = Level is { OpponentReplayDesc: not null, OpponentTruckController: not null } && Game.RaceMode.NamesOpponent;
        m_ghostLabel.Owner.SetActive(isShown);
        m_ghostPin.Owner.SetActive(isShown);
        if (isShown) m_ghostLabel.SetupData();
    }

    private void ShowPurpose()
    {
        if (m_multiplayerRunMessageText == null) return;
        m_multiplayerRunMessageText.Owner.SetActive(Game.RaceMode.Purpose != null);
        m_multiplayerRunMessageText.Text = Game.RaceMode.Purpose ?? "";
    }
}
