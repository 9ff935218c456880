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

    private bool MayDrive(TruckController truck) =>
        m_pedalControl.IsMeantForVehicle && truck is { FuelLevel: > 0, IsDead: false, HasFinished: false }
        && !Game.ScreenManager.IsPopupShowing && !m_isWatchingReplay;

    /// <summary>In a race that runs, a foot is felt in the very next step.</summary>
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
