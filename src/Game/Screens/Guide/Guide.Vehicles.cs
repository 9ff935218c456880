namespace BobbleRally;

public sealed partial class Guide
{
    /// <summary>
    /// To hear of a vehicle without buying it is half a no, to drive on in another one a whole no. After three halves, it isn't named again for so many
    /// races, also on other days.
    /// </summary>
    private const int k_clearNo = 3, k_longRest = 60;

    /// <summary>Up to this one, each level is felt in a race.</summary>
    private const int k_largeLevels = 4;

    /// <summary>The player hasn't answered yet: there has been no race since.</summary>
    private Truck? m_offeredVehicle;

    /// <summary>The garage leads on to it when coins have been spent on the vehicle before. None on other errands.</summary>
    public Truck? VehicleAfterParts { get; private set; }

    /// <summary>Coins for the vehicle before this one still buy parts that make it cheaper.</summary>
    public static bool CanGetCheaper(Truck vehicle) => FindLowestCost(vehicle) < vehicle.PurchaseCost;

    /// <summary>
    /// The order in which parts are bought, from the lowest: first the one that lags behind, as a new motor alone throws the vehicle further than its
    /// springs can land it. The last levels are too small for that, so each part gets its next look first.
    /// </summary>
    public static int RankOf(int level) => level > k_largeLevels && Growth.NextStep(level) == level + 1 ? level - 2 : level;

    /// <summary>
    /// The next vehicle in line, if there are gems for it, or else one that was left behind in another world. The very first purchase is the part that
    /// the garage has promised.
    /// </summary>
    private Way? FindVehicle(StageInfo next)
    {
        if (!HasParts || FindGarage(next) is not { } garage) return null;
        foreach (var set in ActiveSets.Where(set => set is { IsLocked: false, IsNew: false }).OrderBy(set => set != garage))
            if (set.Trucks.Find(truck => !truck.IsUnlocked) is { } vehicle && FindLowestCost(vehicle) <= SpareGems && FindStageIn(set, next) is { } stage
                && !IsResting(vehicle) && MayOffer(vehicle.Name))
                return LeadToVehicle(vehicle, stage);
        return null;
    }

    /// <summary>First to what makes it cheaper: nobody needs the coins for the vehicle before it later.</summary>
    private Way LeadToVehicle(Truck vehicle, StageInfo stage)
    {
        NoteOffer(vehicle);
        if (!CanGetCheaper(vehicle)) return ForGems(Game.k_vehicleSelectScreenName, stage, vehicle.LocalisedName) with { Vehicle = vehicle };
        VehicleAfterParts = vehicle;
        var goal = new NextGoal("wrench", BraskCore.LocaliseFormat("GOAL_CHEAPER", vehicle.LocalisedName), 1);
        return new Way(Game.k_vehicleSelectScreenName, stage, goal) { Vehicle = Game.Fleet.FindBefore(vehicle), IsForGems = true };
    }

    /// <summary>The price when all coins for the vehicle before it have been spent.</summary>
    private static int FindLowestCost(Truck vehicle) =>
        Game.Fleet.FindBefore(vehicle) is { IsUnlocked: true } before ? vehicle.CostAfter(CoinsForParts(before)) : vehicle.PurchaseCost;

    /// <summary>What the parts cost that the player can buy now, one after the other.</summary>
    private static int CoinsForParts(Truck truck)
    {
        int coins = Currency.GetBalance(truck.CurrencyName), left = coins;
        var parts = truck.UpgradeComponents;
        int[] levels = [.. parts.Select(part => part.Level)];
        while (Enumerable.Range(0, parts.Length).Where(i => levels[i] < truck.NumOfUpgradesBeforeSC && CostOfNext(i) <= left).ToArray() is [_, ..] affordable)
        {
            int next = affordable.MinBy(i => RankOf(levels[i]));
            left -= CostOfNext(next);
            levels[next]++;
        }
        return coins - left;

        int CostOfNext(int i) => parts[i].GetCost(levels[i] + 1, applyDiscount: true).Quantity;
    }

    // This is saved at once, as some players close the window instead of an answer. They may also look at the same results again.
    private void NoteOffer(Truck vehicle)
    {
        m_offeredVehicle = vehicle;
        if (WasJustNamed(vehicle)) return;
        CountHalfNo(vehicle);
        BraskPlayerPrefs.SetInt(KeyOfLastOffer(vehicle), (int)Game.SetLibrary.TotalNumRuns);
    }

    private static bool IsResting(Truck vehicle) =>
        RefusalsOf(vehicle) >= k_clearNo && !WasJustNamed(vehicle) && Game.SetLibrary.TotalNumRuns < LastOfferOf(vehicle) + k_longRest;

    private static bool WasJustNamed(Truck vehicle) => LastOfferOf(vehicle) == (int)Game.SetLibrary.TotalNumRuns;

    private static void CountHalfNo(Truck vehicle) => BraskPlayerPrefs.SetInt(KeyOfRefusals(vehicle), RefusalsOf(vehicle) + 1);

    private static int LastOfferOf(Truck vehicle) => BraskPlayerPrefs.GetInt(KeyOfLastOffer(vehicle), -1);

    private static int RefusalsOf(Truck vehicle) => BraskPlayerPrefs.GetInt(KeyOfRefusals(vehicle), 0);

    private static string KeyOfRefusals(Truck vehicle) => vehicle.Name + "Refusals";

    private static string KeyOfLastOffer(Truck vehicle) => vehicle.Name + "LastRefusal";
}
