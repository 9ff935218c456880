using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally;

// Speed, grip, stability and tilt as numbers that grow with the upgrades.
public sealed partial class Truck
{
    /// <summary>The most that any upgrade gives before the vehicle is supercharged.</summary>
    public float MaxMidAirTorque => Data.Handling.MidAirTorque + UpgradeComponents.Sum(component =>
        Game.UpgradeLibrary.GetItem(Name, component.UpgradePart, NumOfUpgradesBeforeSC)?.MidAirTorque ?? 0);

    public int GetUpgradeDisplayValue(UpgradeItem item, Part part) => GetDisplayValue(item, part, Handling.MidAirTorque);

    [ForPhones] public int GetMaxUpgradeDisplayValue(UpgradeItem item, Part part) => GetDisplayValue(item, part, MaxMidAirTorque);

    /// <summary>The ends of the part's bar are set by hand.</summary>
    public bool IsUpgradeUIOverridden(UpgradeComponent component) =>
        Array.IndexOf(UpgradeComponents, component) >= 0 && Data.Bars.ContainsKey(component.UpgradePart);

    public float GetMinOverrideValue(Part part) => Data.Bars.GetValueOrDefault(part)?.Min ?? -1;
    public float GetMaxOverrideValuePreSC(Part part) => Data.Bars.GetValueOrDefault(part)?.MaxPreSC ?? -1;
    public float GetMaxOverrideValuePostSC(Part part) => Data.Bars.GetValueOrDefault(part)?.MaxPostSC ?? -1;

    private int GetDisplayValue(UpgradeItem item, Part part, float midAirTorque)
    {
        var handling = Data.Handling;
        return (int)(part switch
        {
            Part.Engine => (handling.ForwardSpeed + item.ForwardSpeed) / 10,
            Part.Tyres => (handling.WheelFriction + item.WheelFriction) * 100,
            Part.Suspension => 100 - 1000 * (handling.CentreOfMassOffset.Y + item.CentreOfMassOffset.Y) / MathF.Pow(WheelSeparation, 3),
            Part.Tilt => 5 * (handling.MidAirMaxRotate + midAirTorque + item.MidAirMaxRotate + item.MidAirTorque),
            _ => -1,
        });
    }

    private float WheelSeparation => Data.Axles[0].Mount.X - Data.Axles[^1].Mount.X;
}
