using Engine;

namespace BobbleRally;

public sealed partial class UIHudScreen
{
    private const double k_patience = 4;

    private bool m_isWatchingReplay;
    private double m_waitsSince;

    public void OnGasDown() => m_pedalControl.PressGas(Vehicle, true);
    public void OnGasUp() => m_pedalControl.PressGas(Vehicle, false);
    public void OnBrakeDown() => m_pedalControl.PressBrake(Vehicle, true);
    public void OnBrakeUp() => m_pedalControl.PressBrake(Vehicle, false);

    /// <summary>How to go, with what the player has in hand. Later on only for who seems to have forgotten.</summary>
    private void ShowHint()
    {
        if (Level is { HasRaceStarted: true } || !HasTransitionedIn) m_waitsSince = Time.RealNow;
        else if (Time.RealNow > m_waitsSince + k_patience) m_preFirstRaceHud.Appear();
        if (m_preFirstRaceHud.IsThere()) m_hintText.Text = ControlTexts.HowToGo;
    }

    private void ReadDriveInput(Level level, TruckController truck)
    {
        bool mayDrive = m_pedalControl.IsMeantForVehicle() && truck.FuelLevel > 0 && !Game.ScreenManager.IsPopupShowing && !m_isWatchingReplay;
        if (!mayDrive || truck.IsDead || truck.HasFinished) return;
        bool gas = BraskInput.DragRacer.IsAcceleratePressed, brake = m_pedalControl.ReadBrake();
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

    // Every coin would write the saved game otherwise. What was won before doesn't wait for it.
    private void StartRace(Level level)
    {
        if (BraskPlayerPrefs.LocalPrefs.Dirty) BraskPlayerPrefs.LocalPrefs.Save(force: false);
        Prefs.m_blockAutoSave = true;
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Race);
        level.StartRace();
        ActivateRaceHud(true);
        if (Game.Player.Truck is { } truck) m_newPart.Tell(truck);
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
