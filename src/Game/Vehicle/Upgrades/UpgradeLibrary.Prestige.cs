/*
 * Decides whether a vehicle may start over, works out the price and takes it. Prestige asks
 * CanPrestige, collects the payment, and only then saves the next level and announces it. The
 * level is kept in BraskPlayerPrefs under the vehicle's name, not in a field, so it is read afresh
 * each time.
 */
namespace BobbleRally;

// A vehicle with all parts at their last level can start over on a higher prestige level. It costs all of its coins.
public sealed partial class UpgradeLibrary
{
    private const string k_prestigeLevelKey = "PrestigeLevel";
    private const float k_defaultPrestigeCostScaler = 2;

    private float m_prestigeCostScaler = k_defaultPrestigeCostScaler;

    private PrestigeData Prestiges => World.Resources.Find<PrestigeData>("prestige") ?? PrestigeData.Empty;

    public int GetPrestigeLevel(string vehicle) => BraskPlayerPrefs.GetInt(vehicle + k_prestigeLevelKey, 0);

    public void SetPrestigeLevel(string vehicle, int level) => BraskPlayerPrefs.SetInt(vehicle + k_prestigeLevelKey, Math.Max(0, level));

    public int GetMaxPrestigeLevel(string vehicle) => Prestiges.GetMaxLevel(vehicle);

    [ForPhones] public PrestigeItem? GetPrestige(string vehicle) => GetPrestige(vehicle, GetPrestigeLevel(vehicle));
    public PrestigeItem? GetPrestige(string vehicle, int level) => Prestiges.GetItem(vehicle, level);
    public PrestigeItem? GetNextPrestige(string vehicle) => GetPrestige(vehicle, GetPrestigeLevel(vehicle) + 1);

    /// <summary>
    /// The flags concern the price alone; the other conditions hold regardless. Without
    /// checkCanAfford, checkCanAffordWithRainbow has no effect.
    /// </summary>
    public bool CanPrestige(string vehicle, bool checkCanAfford, bool checkCanAffordWithRainbow)
    {
        if (!Game.IsPrestigeEnabled || GetNextPrestige(vehicle) == null) return false;
        if (Game.Fleet.Find(vehicle) is not { IsCurrentPrestigeLevel: true } truck) return false;
        if (!Array.TrueForAll(truck.UpgradeComponents, component => component.IsMaxLevel)) return false;
        if (!checkCanAfford) return true;
        var cost = GetPrestigeCost(vehicle);
        return Game.Currency.CanAfford(cost) || checkCanAffordWithRainbow && Game.Currency.CanAffordWithRainbow(cost);
    }

    /// <summary>The mean price of the last levels in thousands, times the scaler.</summary>
    public Currency.Amount GetPrestigeCost(string vehicle)
    {
        int sum = 0;
        foreach (var part in Enum.GetValues<UpgradePart>()) sum += GetFinalUpgradeCost(vehicle, part, applyDiscount: true).Quantity;
        // Last levels at 12,000, 14,000, 15,000 and 16,500 add up to 57,500; a quarter is 14,375,
        // rounded to 14,000, and a scaler of 2 makes 28,000. The 0.25 fits the four values of
        // UpgradePart and must change with their number.
        int mean = RoundToNearest((int)MathF.Round(sum * 0.25f), 1000);
        return new(vehicle + Currency.k_normal, (int)MathF.Round(mean * m_prestigeCostScaler));
    }

    /// <summary>Pays and goes up a level; the parts are the vehicle's own matter.</summary>
    public bool Prestige(string vehicle)
    {
        if (!CanPrestige(vehicle, checkCanAfford: true, checkCanAffordWithRainbow: true)) return false;
        var cost = GetPrestigeCost(vehicle);
        // RemoveFromBalance runs only when the coins fall short. Otherwise the reset below is the
        // whole payment. A failure returns before coins or level have changed here.
        if (!Game.Currency.CanAfford(cost)
            && !Game.Currency.RemoveFromBalance(cost, "Prestige", "Rainbow", useRainbow: true, logAnalytics: false)) return false;
        Game.Currency.ResetBalance(cost.Name);
        int level = GetPrestigeLevel(vehicle) + 1;
        SetPrestigeLevel(vehicle, level);
        EventRouter.Global.RouteEvent(GameEventCode.Vehicle_PrestigeReached, new PrestigeStep(vehicle, level));
        return true;
    }

    /// <summary>To a multiple of the factor; from half on, up.</summary>
    public static int RoundToNearest(int number, int factor)
    {
        // For a factor of 1000, 1,499 gives 1,000 and 1,500 gives 2,000. The + 1 serves odd
        // factors: for 5, a rest of 2 goes down and 3 goes up. A negative number has a negative
        // rest and so moves towards 0; a factor of 0 throws.
        int rest = number % factor;
        return number - rest + (rest >= (factor + 1) / 2 ? factor : 0);
    }
}
