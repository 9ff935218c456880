namespace BobbleRally;

/// <summary>What the player has paid, and what for: "Upgrade", "Engine".</summary>
/// <param name="PremiumSpent">Includes what has made up for missing coins.</param>
/// <param name="Amount">What was taken of the price's own currency.</param>
public sealed record Payment(string ItemType, string Item, int PremiumSpent, Currency.Amount Amount)
{
    /// <summary>The price, whichever currency has paid it.</summary>
    public int TotalCost => Amount.Name == Currency.k_premium ? Amount.Quantity : Amount.Quantity + PremiumSpent;
}
