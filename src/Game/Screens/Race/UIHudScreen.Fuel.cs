namespace BobbleRally;

public sealed partial class UIHudScreen
{
    /// <summary>A text event: the way on has appeared, and keys and gamepad may select it.</summary>
    internal const string k_outOfFuelContinueButtonEvent = "EndOfScreenOutOfFuelContinueButton";

    /// <summary>The run ends here, though the vehicle may still roll.</summary>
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
    }

    /// <summary>A can at the last moment takes the player back into the race.</summary>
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
