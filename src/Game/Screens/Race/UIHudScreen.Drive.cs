using Engine;

namespace BobbleRally;

public sealed partial class UIHudScreen
{
    internal Pedal m_gasPedal = null!, m_brakePedal = null!;
    internal Label m_hintText = null!;

    /// <summary>False while the key that opened the race is still going down: it isn't meant as gas.</summary>
    private bool m_allowInput;

    /// <summary>The press that closed a popup isn't meant for the vehicle either.</summary>
    private bool m_waitFrameBeforeAllowingInput;

    /// <summary>A brake that was held when the race appeared has to be let go first.</summary>
    private bool m_allowBrakeInput = true;

    private bool m_isWatchingReplay;

    public void OnGasDown()
    {
        m_gasPedal.IsPressed = true;
        if (Vehicle is { } truck) truck.RightInput = true;
        m_allowBrakeInput = true;
    }

    public void OnBrakeDown()
    {
        m_brakePedal.IsPressed = true;
        if (Vehicle is { } truck) truck.LeftInput = true;
    }

    public void OnGasUp()
    {
        m_gasPedal.IsPressed = false;
        if (Vehicle is { } truck) truck.RightInput = false;
    }

    public void OnBrakeUp()
    {
        m_brakePedal.IsPressed = false;
        if (Vehicle is { } truck) truck.LeftInput = false;
    }

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        World.Find<BraskInputProvider_TouchDragRacer>()?.AssignTouchRegions(m_gasPedal.Owner.Require<Box>(), m_brakePedal.Owner.Require<Box>());
    }

    /// <summary>How to go, with what the player has in hand.</summary>
    private void ShowHint()
    {
        if (m_preFirstRaceHud.IsThere())
            m_hintText.Text = BraskCore.Localise(
                BraskCore.IsDeviceTV ? "RACE_HINT_TV"
                : BraskInput.Get.HasType(EBraskInputProviderType.GAMEPAD) ? "RACE_HINT_GAMEPAD"
                : BraskInput.Get.HasType(EBraskInputProviderType.KEYBOARD) ? "RACE_HINT_KEYBOARD"
                : "RACE_HINT");
    }

    private void ReadDriveInput(Level level, TruckController truck)
    {
        bool mayDrive = truck.FuelLevel > 0 && m_allowInput && !m_waitFrameBeforeAllowingInput && !Game.ScreenManager.IsPopupShowing && !m_isWatchingReplay;
        m_waitFrameBeforeAllowingInput = false;
        if (!mayDrive || truck.IsDead || truck.HasFinished) return;
        bool gas = BraskInput.DragRacer.IsAcceleratePressed, brake = ReadBrake();
        bool pause = level.HasRaceStarted && Game.RaceMode.HasPauseKey && BraskInput.UI.WasPausePressed;
        if (!level.HasRaceStarted)
        {
            if (!gas && !brake) return;
            EventRouter.Global.RouteEvent(GameEventCode.Race_PedalPressed, gas ? "Gas" : "Brake");
            StartRace(level);
        }
        if (gas) OnGasDown();
        else OnGasUp();
        if (brake) OnBrakeDown();
        else OnBrakeUp();
        if (pause) OnPausedClicked();
    }

    private void HoldBrake()
    {
        if (BraskInput.UI.HasNavigableType) m_allowBrakeInput = !BraskInput.DragRacer.IsBrakePressed;
    }

    private bool ReadBrake()
    {
        bool isPressed = BraskInput.DragRacer.IsBrakePressed;
        if (m_allowBrakeInput || !BraskInput.UI.HasNavigableType) return isPressed;
        m_allowBrakeInput = !isPressed;
        return false;
    }

    // Every coin would write the saved game otherwise. What was won before doesn't wait for it.
    private void StartRace(Level level)
    {
        if (BraskPlayerPrefs.LocalPrefs.Dirty) BraskPlayerPrefs.LocalPrefs.Save(force: false);
        Prefs.m_blockAutoSave = true;
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Race);
        level.StartRace();
        ActivateRaceHud(true);
        ShowReplayButton(false);
        UpdateRecordingState(true);
    }

    /// <summary>Nobody has to press anything: it is a film.</summary>
    private void StartReplay()
    {
        if (Level is { IsInitiated: true } level) StartRace(level);
        else BobbleRally.Level.OnLevelInitiated += AutoStartRace;
    }

    private void AutoStartRace()
    {
        BobbleRally.Level.OnLevelInitiated -= AutoStartRace;
        if (Level is { } level) StartRace(level);
    }
}
