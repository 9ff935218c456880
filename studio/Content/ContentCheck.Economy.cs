/*
 * Checks all that is earned and spent: currencies, upgrade prices, prestige, gifts and adverts.
 * CheckEconomy is the way in and calls the others, which don't depend on each other's results.
 * When a table of adverts, offers or gifts isn't found, an empty one takes its place, so that the
 * demands fail with a complaint instead of an exception.
 */
using Engine;
using Part = BobbleRally.UpgradeLibrary.UpgradePart;

namespace BobbleRally.Studio;

public sealed partial class ContentCheck
{
    /// <summary>
    /// CheckDaily also uses k_levels as the limit for the parts of rivals, so a change here moves
    /// both checks.
    /// </summary>
    private const int k_levels = 20, k_leastMeanFinalPrice = 500;

    private void CheckEconomy()
    {
        foreach (string name in (string[])[Currency.k_premium, Currency.k_free, "SuperchargedCoins"])
            Demand(Currency.GetBalance(name) >= 0, $"currencies.json: {name} is missing.");
        foreach (var truck in Game.SetLibrary.Trucks) CheckUpgrades(truck);
        CheckPrestige();
        CheckGifts();
        CheckAdverts();
    }

    /// <summary>The wallet takes "Premium" by itself, so a place that pays by itself too would pay twice.</summary>
    private void CheckAdverts()
    {
        var zones = World.Current.Resources.Find<BraskAds.AdZone[]>("adverts") ?? [];
        foreach (var place in Enum.GetValues<AdsManager.ZoneType>().Where(place => place != AdsManager.ZoneType.RainbowReward))
        {
            var zone = Array.Find(zones, zone => zone.Name == place.ToString());
            Demand(zone?.IsValid() == true && zone.Amount > 0, $"adverts.json: {place} is missing, or has no placement or amount.");
            // Read from left to right, this compares two answers: whether the place pays premium,
            // and whether it is Default. So Default must pay it and the others must not. If
            // Default is missing, it gets this complaint as well as the one above.
            Demand(zone?.Reward == Currency.k_premium == (place == AdsManager.ZoneType.Default), $"adverts.json: only Default pays {Currency.k_premium}.");
        }
        foreach (var twins in zones.GroupBy(zone => zone.Placement).Where(twins => twins.Count() > 1))
            Demand(false, $"adverts.json: two places are {twins.Key}.");
        var offers = World.Current.Resources.Find<UITimedOfferPopup.Offers>("timed-offer")?.Options ?? [];
        // Sums of floats are seldom exact, hence the small tolerance. Chances of 0.5, 0.3 and 0.1
        // make 0.9 and fail.
        Demand(MathF.Abs(offers.Sum(offer => offer.Chance) - 1) < 0.001f, "timed-offer.json: the chances don't make 1 together.");
    }

    /// <summary>After the last one they go on in the middle, which has to be there.</summary>
    private void CheckGifts()
    {
        // The gift at k_cycleIndex exists from k_cycleIndex + 1 gifts on; the one more leaves
        // another behind it.
        const int Least = GiftManager.k_cycleIndex + 2;
        var gifts = World.Current.Resources.Find<GiftData>("gifts")?.GiftLists.FirstOrDefault()?.Items ?? [];
        Demand(gifts.Length >= Least, $"gifts.json: with fewer than {Least} gifts they end for good.");
        for (int i = 0; i < gifts.Length; i++)
        {
            foreach (string type in gifts[i].Rewards.Keys.Except(GiftItem.Currencies)) Demand(false, $"gifts.json, gift {i + 1}: nobody can be given {type}.");
            // Some rewards may be 0 as long as one is more. A gift without rewards fails.
            Demand(gifts[i].Time > 0 && gifts[i].Rewards.Values.Any(quantity => quantity > 0),
                $"gifts.json, gift {i + 1}: it needs a time and something in it.");
        }
    }

    private void CheckUpgrades(Truck truck)
    {
        var library = Game.UpgradeLibrary;
        foreach (var part in Enum.GetValues<Part>()) DemandText(library.GetDescription(truck.Name, part, level: 1));
        foreach (var part in Enum.GetValues<Part>())
            for (int level = 1; level <= k_levels; level++)
                Demand(library.GetItem(truck.Name, part, level) is { } item && item.Cost > 0 == level > 1,
                    $"upgrades.json, {truck.Name}, {part}: level {level} must {(level == 1 ? "cost nothing" : "have a price")}.");
        // Only the mean counts, before any discount: last levels at 400 and 600 make 500 and pass,
        // though one is below the limit.
        double mean = Enum.GetValues<Part>().Average(part => library.GetFinalUpgradeCost(truck.Name, part, applyDiscount: false).Quantity);
        Demand(mean >= k_leastMeanFinalPrice,
            $"upgrades.json: the last levels of {truck.Name} cost {mean:0} in the mean; below {k_leastMeanFinalPrice} prestige is free.");
    }

    /// <summary>After the last upgrade only prestige gives coins a use, and only metal that differs from the last one can be seen.</summary>
    private void CheckPrestige()
    {
        var table = World.Current.Resources.Find<PrestigeData>("prestige") ?? PrestigeData.Empty;
        foreach (var list in table.Lists)
            Demand(Game.SetLibrary.GetTruck(list.TruckType) != null, $"prestige.json: there is no vehicle {list.TruckType}.");
        foreach (var truck in Game.SetLibrary.Trucks)
        {
            // Without a list there are 0 levels, so the loop doesn't run and the vehicle gets one
            // complaint, not one for each level.
            int levels = table.GetList(truck.Name)?.MaxLevel ?? 0;
            Demand(levels > 0, $"prestige.json: {truck.Name} is missing.");
            for (int level = 1; level <= levels; level++)
            {
                Demand(table.GetItem(truck.Name, level) != null, $"prestige.json, {truck.Name}: level {level} is missing.");
                // Level 1 is compared with level 0, the vehicle before any prestige. Only
                // neighbours are compared, so a metal may come back later.
                Demand(truck.HonoursAt(level) != truck.HonoursAt(level - 1), $"prestige.json, {truck.Name}: level {level} has the metal of the one before.");
            }
        }
    }
}
