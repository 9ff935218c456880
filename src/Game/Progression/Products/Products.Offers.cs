namespace BobbleRally;

public sealed partial class Products
{
    private const int k_secondSet = 1, k_runsBeforeSetOffer = 4;

    /// <summary>What the player may want now: a vehicle of the set that is driven, or else the whole second set. Each is offered once.</summary>
    public Product? GetUpsell()
    {
        BraskCore.Log("[Products] - checking for individual vehicle upsells.");
        var set = Game.Player.Truck is { } driven ? Game.SetLibrary.GetSetForTruck(driven) : null;
        return Array.Find(m_products, product => product is { ProductType: Type.k_eVehicle, IsAvailable: true, CanStillBeShown: true }
            && product.Truck is { IsUnlocked: false } truck && Game.SetLibrary.GetSetForTruck(truck) == set
            && product.IsDue && product.MeetsConditions) ?? GetSetUpsell();
    }

    /// <summary>For a player who drives in the second set and has none of its vehicles but the one that came with it.</summary>
    private Product? GetSetUpsell()
    {
        BraskCore.Log("[Products] - checking for set 2 upsells.");
        if (Game.SetLibrary.GetSetByIndex(k_secondSet) is not { } set || Game.Currency.IsPayingCustomer) return null;
        if (set.Stages.Sum(stage => (long)stage.Runs) <= k_runsBeforeSetOffer || set.Trucks.Skip(1).Any(truck => truck.IsUnlocked)) return null;
        return Array.Find(m_products, product => product.IsProduct(k_upsellAllSet2) && product is { IsAvailable: true, CanStillBeShown: true });
    }

    /// <summary>The offer for this vehicle, as long as it holds and is to be had here.</summary>
    public Product? GetRunningOffer(Truck truck) =>
        Game.Player.UpsellTimerActive && BraskStore.Get.IsStoreSetup && GetActiveUpsellForTruck(truck) is { IsAvailable: true } offer
            && GetUpsellTimeRemaining(truck) > TimeSpan.Zero
            ? offer : null;

    /// <summary>Of the offer for this vehicle, or of the one that ends first. Zero when none runs.</summary>
    public TimeSpan GetTimeLeft(Truck? truck)
    {
        if (truck != null) return GetRunningOffer(truck) == null ? TimeSpan.Zero : GetUpsellTimeRemaining(truck);
        return Game.SetLibrary.Trucks.Select(GetTimeLeft).Where(left => left > TimeSpan.Zero).DefaultIfEmpty().Min();
    }
}
