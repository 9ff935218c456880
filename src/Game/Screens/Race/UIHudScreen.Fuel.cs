namespace BobbleRally;

public sealed partial class UIHudScreen
{
    /// <summary>A text event for keys and gamepad: the button for going on has appeared.</summary>
    internal const string k_outOfFuelContinueButtonEvent = "EndOfScreenOutOfFuelContinueButton";

    // Nothing can happen any more to a vehicle that stands still with an empty tank: the results come without a press.
    private const float k_still = 0.3f, k_stranded = 4;     // metres a second, and seconds

    private float m_stranded;

    /// <summary>Ends the run, although the vehicle may still be rolling.</summary>
    public void OnOutOfFuelContinue()
    {
        if (Vehicle is not { HasFinished: false, IsDead: false } truck) return;
        Level?.ShowResults(CauseOfDeath.NoFuel);
        truck.Strand();
    }

    public void EnableOutOfFuelHUD(bool isEnabled) => m_emptyTank.Show(isEnabled);

    private void WatchFuel(TruckController truck)
    {
        m_fuelGauge.Follow(truck.FuelLevel);
        UpdateShowControls(mayDrive: truck is { FuelLevel: > 0, HasFinished: false });
        ActivateOutOfFuelHud(truck is { FuelLevel: <= 0, IsDead: false, HasFinished: false });
        m_stranded = m_emptyTank.IsShown && truck.RigidBodyNear.Velocity.Length() < k_still ? m_stranded + Time.Delta : 0;
        if (m_stranded > k_stranded) OnOutOfFuelContinue();
    }

    /// <summary>If the player finds a can of fuel at the last moment, the message disappears and the race goes on.</summary>
    private void ActivateOutOfFuelHud(bool isActive)
    {
        if (isActive == m_emptyTank.IsShown) return;
        EnableOutOfFuelHUD(isActive);
        EnablePauseButton(Vehicle is { FuelLevel: > 0 });
        m_emptyTank.Focus();
        if (!isActive) return;
        OnGasUp();
        OnBrakeUp();
    }
}
