namespace BobbleRally;

/// <summary>content/upgrades.json: what each level costs, and what each part gains with it on each vehicle.</summary>
internal sealed record UpgradeTables(UpgradeTables.Level[] Levels, UpgradeTables.Vehicle[] Vehicles)
{
    public static UpgradeTables Empty { get; } = new([], []);

    public IEnumerable<UpgradeData> ToData() => Vehicles.Select(vehicle => new UpgradeData(vehicle.Name,
    [
        ListOf(vehicle, UpgradeLibrary.UpgradePart.Engine, vehicle.Engine),
        ListOf(vehicle, UpgradeLibrary.UpgradePart.Tyres, vehicle.Tyres),
        ListOf(vehicle, UpgradeLibrary.UpgradePart.Suspension, vehicle.Suspension),
        ListOf(vehicle, UpgradeLibrary.UpgradePart.Tilt, vehicle.Tilt),
    ]));

    private UpgradeList ListOf(Vehicle vehicle, UpgradeLibrary.UpgradePart part, Handling gain)
    {
        var items = Levels.Select((level, place) => new UpgradeItem(place + 1)
        {
            Cost = level.Cost,
            PurchaseXP = level.Experience,
            Gain = gain * place,
        }).ToArray();
        return new UpgradeList(part, items) { UpgradeCostMultiplier = vehicle.CostMultiplier };
    }

    public sealed record Level(int Cost, int Experience);

    /// <summary>The gains are for each level above the first.</summary>
    public sealed record Vehicle(string Name, float CostMultiplier, Handling Engine, Handling Tyres, Handling Suspension, Handling Tilt);
}
