namespace BobbleRally;

/// <summary>What the player has paid, and what for: "Upgrade", "Engine".</summary>
/// <param name="TotalPremiumCost">0 for what costs coins.</param>
/// <param name="PremiumSpent">Also what has made up for missing coins.</param>
/// <param name="Amount">What was taken of its own currency.</param>
public sealed record Payment(string ItemType, string Item, int TotalPremiumCost, int PremiumSpent, Currency.Amount Amount);
