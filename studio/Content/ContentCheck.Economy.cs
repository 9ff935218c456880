using Engine;
using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    private const int k_levels = 20, k_leastMeanFinalPrice = 500;

    private void CheckEconomy()
    {
        foreach (string name in (string[])[Currency.k_premium, Currency.k_free, "SuperchargedCoins"])
            Demand(Currency.GetBalance(name) >= 0, $"currencies.json: {name} is missing.");
        foreach (var truck in Game.SetLibrary.Trucks) CheckUpgrades(truck);
    }

    private void CheckUpgrades(Truck truck)
    {
        var library = Game.UpgradeLibrary;
        foreach (var part in Enum.GetValues<Part>())
            for (int level = 1; level <= k_levels; level++)
                Demand(library.GetItem(truck.Name, part, level) is { } item && item.Cost > 0 == level > 1,
                    $"upgrades.json, {truck.Name}, {part}: level {level} must {(level == 1 ? "cost nothing" : "have a price")}.");
        double mean = Enum.GetValues<Part>().Average(part => library.GetFinalUpgradeCost(truck.Name, part, applyDiscount: false).Quantity);
        Demand(mean >= k_leastMeanFinalPrice,
            $"upgrades.json: the last levels of {truck.Name} cost {mean:0} in the mean; below {k_leastMeanFinalPrice} prestige is free.");
        var prestige = World.Current.Resources.Find<PrestigeData>("prestige")?.GetList(truck.Name);
        for (int level = 1; level <= prestige?.MaxLevel; level++)
            Demand(prestige.GetItemFromLevel(level) != null, $"prestige.json, {truck.Name}: level {level} is missing.");
    }
}
