// The race as the player sees it, and the player's hands on the pedals. The first press starts the race.
//   UIHudScreenDisplay   what it shows
using System.Collections;
using Engine;

namespace BobbleRally;

public sealed partial class UIHudScreen : ScreenBase
{
    // A vehicle without fuel may still roll over the line.
    private const float k_rolling = 1, k_longestRoll = 6;

    private Routine? m_rollingOut;

    private static Level? Level => Game.Level;
    private static TruckController? Vehicle => Game.Player.Truck?.TruckController;

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        Level?.SetupRace();
        ShowRace();
        Game.GameCamera?.StartCameraPan();
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        SubscribeToEvent((_, pickup) => OnPickupCollected((UIPickupObject.PickupData)pickup!), UIEventCode.PickupCollected);
        SubscribeToEvent(ShowRace, GameEventCode.Level_Reset);
        if (Level is { } level) level.IsInRace = true;
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        Prefs.m_blockAutoSave = false;
        if (Level is { } level) level.IsInRace = false;
    }

    /// <summary>From the start again; before it, there is nothing to go back to yet.</summary>
    public override bool OnBackButton()
    {
        if (Level is not { HasRaceStarted: true } level) return PrevScreen != null && base.OnBackButton();
        level.Reset();
        return true;
    }

    protected override void UpdateCallback()
    {
        if (Level is not { } level || Vehicle is not { } truck || !truck.IsAlive()) return;
        Drive(level, truck);
        Show(level, truck);
    }

    private void Drive(Level level, TruckController truck)
    {
        if (!HasTransitionedIn || truck.IsDead || truck.HasFinished || Game.ScreenManager.IsPopupShowing) return;
        bool gas = BraskInput.DragRacer.IsAcceleratePressed, brake = BraskInput.DragRacer.IsBrakePressed;
        if (!level.HasRaceStarted && (gas || brake)) StartRace(level);
        (truck.RightInput, truck.LeftInput) = (gas, brake);
        if (truck.FuelLevel <= 0 && m_rollingOut is not { IsOver: false }) m_rollingOut = Run(RollOut(level, truck));
    }

    // Every coin would write the saved game otherwise.
    private static void StartRace(Level level)
    {
        Prefs.m_blockAutoSave = true;
        level.StartRace();
    }

    private static IEnumerator RollOut(Level level, TruckController truck)
    {
        EventRouter.Global.RouteEvent(AudioEventCode.RunOutOfFuel);
        for (float left = k_longestRoll; left > 0 && truck.RigidBodyNear.Velocity.Length() > k_rolling; left -= level.World.Time.Delta)
            yield return null;
        if (truck is not { FuelLevel: <= 0, IsDead: false, HasFinished: false }) yield break;
        level.FinishRace();
        truck.HasFinished = true;
        Game.ScreenManager.SwitchTo(Game.k_endOfRunScreenName, Player.CauseOfDeath.NoFuel);
    }
}
