namespace BobbleRally;

// The more the vehicle before it is upgraded, the cheaper a vehicle gets, down to a third. None that costs something is ever free.
public sealed partial class Truck
{
    private const int k_priceStep = 500;

    public enum TruckPurchaseLocation { None, Gallery, Popup, VehicleScreen, MPVehicleScreen }

    public enum TruckPurchaseResult { NotEnoughCurrency = -1, ReadyButNeedsRainbowCurrency, ReadyToProcess }

    /// <summary>The price before anything makes the vehicle cheaper. In premium currency, as all prices here.</summary>
    public int FullPrice => m_data.Cost;

    public int PurchaseCost => CostAfter(coins: 0);

    /// <summary>What it will cost when the vehicle before it has got parts for so many more coins.</summary>
    public int CostAfter(int coins)
    {
        if (Game.Fleet.FindBefore(this) is not { } previous) return FullPrice;
        float ratio = coins == 0 ? previous.UpgradeRatio : MathF.Min(previous.UpgradeRatio + (float)coins / previous.GetTotalNonSuperchargedUpgradeCost(), 1);
        return Math.Max(k_priceStep * (int)MathF.Round(FullPrice * (3 - 2 * ratio) / (3 * k_priceStep)), Math.Min(FullPrice, k_priceStep));
    }

    /// <summary>Compares with the full price.</summary>
    [ForPhones] public TruckPurchaseResult CanPurchaseWithPremium =>
        Currency.GetBalance(Currency.k_premium) < FullPrice ? TruckPurchaseResult.NotEnoughCurrency : TruckPurchaseResult.ReadyToProcess;

    /// <summary>How much of the coins that go into it before it is supercharged have been spent, from 0 to 1.</summary>
    public float UpgradeRatio => GetRemainingNonSuperchargedUpgradeCost() is > 0 and var remaining
        ? 1 - (float)remaining / GetTotalNonSuperchargedUpgradeCost()
        : 1;

    public int GetTotalNonSuperchargedUpgradeCost() => UpgradeComponents.Sum(component =>
        Game.UpgradeLibrary.GetTotalUpgradeCostBeforeSC(Name, component.UpgradePart, NumOfUpgradesBeforeSC));

    public int GetRemainingNonSuperchargedUpgradeCost() => UpgradeComponents.Sum(component =>
        Game.UpgradeLibrary.GetRemainingUpgradeCostBeforeSC(Name, component.UpgradePart, component.Level, NumOfUpgradesBeforeSC));

    /// <summary>False, and nothing has happened, when the player can't pay or owns it.</summary>
    public bool Purchase(int cost, TruckPurchaseLocation purchaseLocation)
    {
        if (IsUnlocked) return false;
        var price = new Currency.Amount(Currency.k_premium, cost);
        if (!Game.Currency.RemoveFromBalance(price, "Car", Name, useRainbow: true, logAnalytics: true)) return false;
        ComeHome(new VehicleUnlock(this, cost, purchaseLocation, IsReported: true));
        Game.FrontEndAudio.UnlockTruck.Play();
        EventRouter.Global.RouteEvent(UIEventCode.ItemPurchased, this);
        return true;
    }
}
