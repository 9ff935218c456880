using Engine;

namespace BobbleRally;

public sealed partial class UIHudScreen
{
    /// <summary>A text event: the way on has appeared, and keys and gamepad may select it.</summary>
    internal const string k_outOfFuelContinueButtonEvent = "EndOfScreenOutOfFuelContinueButton";

    private const float k_low = 0.25f;

    internal Bar m_fuelBar = null!;
    internal Picture m_fuelIcon = null!;
    internal Component m_outOfFuelHud = null!;

    private bool m_isFuelLow;

    private bool IsOutOfFuel => m_outOfFuelHud.IsThere();

    /// <summary>The run ends here, though the vehicle may still roll.</summary>
    public void OnOutOfFuelContinue()
    {
        if (Vehicle is not { HasFinished: false, IsDead: false } truck) return;
        Level?.FinishRace();
        BobbleRally.Level.ShowResults(CauseOfDeath.NoFuel);
        truck.HasFinished = true;
    }

    public void EnableOutOfFuelHUD(bool isEnabled)
    {
        if (isEnabled) m_outOfFuelHud.Appear();
        else m_outOfFuelHud.Vanish();
    }

    private void ShowFuel(float level)
    {
        m_fuelBar.Show(level);
        Warn(level < k_low);
        m_outOfFuelHud.Switch(false);
        EnablePauseButton(true);
    }

    private void WatchFuel(TruckController truck)
    {
        float level = truck.FuelLevel;
        if (level <= 0 && m_fuelBar.Value > 0) EventRouter.Global.RouteEvent(AudioEventCode.RunOutOfFuel);
        m_fuelBar.Value = level;
        if (level < k_low != m_isFuelLow) Warn(level < k_low);
        UpdateShowControls(outOfFuel: level <= 0);
        ActivateOutOfFuelHud(level <= 0 && !truck.IsDead && !truck.HasFinished);
    }

    /// <summary>A can at the last moment takes the player back into the race.</summary>
    private void ActivateOutOfFuelHud(bool isActive)
    {
        if (isActive == IsOutOfFuel) return;
        EnableOutOfFuelHUD(isActive);
        EnablePauseButton(Vehicle is { FuelLevel: > 0 });
        FocusOnWayOut();
        if (!isActive) return;
        OnGasUp();
        OnBrakeUp();
    }

    /// <summary>Keys choose only when there is something to choose. In a race they drive.</summary>
    private void FocusOnWayOut()
    {
        Game.GameController?.EnableUIControl(IsOutOfFuel);
        if (IsOutOfFuel) EventRouter.Global.RouteEvent(k_outOfFuelContinueButtonEvent);
    }

    private void Warn(bool isLow)
    {
        m_isFuelLow = isLow;
        m_fuelBar.Fill.Style = isLow ? Kit.RedFill : Kit.GreenFill;
        m_fuelIcon.Owner.Require<Shaking>().IsEnabled = isLow;
    }
}
