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

    /// <summary>
    /// Tells the player how to start, with the keys of the device in use. After the first races, it appears only
    /// if the player doesn't start for a while.
    /// </summary>
    private void ShowHint()
    {
        if (Level is { HasRaceStarted: true } || !HasTransitionedIn) m_waitsSince = Time.RealNow;
        else if (Time.RealNow > m_waitsSince + k_patience) m_preFirstRaceHud.Appear();
        if (m_preFirstRaceHud.IsThere()) m_preFirstRaceHud.Say(ControlTexts.HowToGo);
    }

    private bool MayDrive(TruckController truck) =>
        m_pedalControl.IsMeantForVehicle && truck is { FuelLevel: > 0, IsDead: false, HasFinished: false }
        && !Game.ScreenManager.IsPopupShowing && !m_isWatchingReplay;

    /// <summary>Reads the pedals before each physics step, so that the vehicle reacts at once.</summary>
    protected override void OnInput()
    {
        if (IsShowingRace && Level is { HasRaceStarted: true } && Vehicle is { } truck && MayDrive(truck))
            Press(BraskInput.DragRacer.IsAcceleratePressed, m_pedalControl.ReadBrake());
    }

    private void ReadStartAndPause(Level level, TruckController truck)
    {
        if (MayDrive(truck))
        {
            if (BraskInput.UI.WasPausePressed) OnPausedClicked();
            else if (!level.HasRaceStarted) StartWithPedal(level);
        }
        m_pedalControl.EndFrame();
    }

    private void StartWithPedal(Level level)
    {
        bool gas = BraskInput.DragRacer.IsAcceleratePressed, brake = m_pedalControl.ReadBrake();
        if (!gas && !brake || PedalControl.IsTooHasty) return;
        EventRouter.Global.RouteEvent(GameEventCode.Race_PedalPressed, gas ? "Gas" : "Brake");
        StartRace(level);
        Press(gas, brake);
    }

    private void Press(bool gas, bool brake)
    {
        if (gas) OnGasDown();
        else OnGasUp();
        if (brake) OnBrakeDown();
        else OnBrakeUp();
    }

    // Saves before the race, as saving is paused while it runs: each coin would otherwise write the file.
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

    /// <summary>A replay starts without any input.</summary>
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
