namespace BobbleRally;

// What comes with the news that vehicles have: see GameEventCode.

/// <param name="Price">In premium currency; 0 for one that was given or won.</param>
/// <param name="Location">Where it was bought.</param>
/// <param name="IsReported">Statistics count it. Vehicles that everybody has from the start don't count.</param>
public sealed record VehicleUnlock(Truck Truck, int Price, Truck.TruckPurchaseLocation Location, bool IsReported);

/// <param name="Level">The new one.</param>
/// <param name="FromAd">An advertisement has paid.</param>
public sealed record PartUpgrade(string Vehicle, UpgradeLibrary.UpgradePart Part, int Level, bool FromAd);

/// <param name="Level">The new one.</param>
public sealed record PrestigeStep(string Vehicle, int Level);

/// <param name="TimedUnlock">It was time; otherwise the player has paid.</param>
public sealed record StuntChestReset(bool TimedUnlock, int PremiumSpent);

/// <summary>What was in a stunt chest.</summary>
/// <param name="PrizeVehicle">The vehicle whose coins were in it; "None" for premium currency.</param>
public sealed record StuntChestClaim(bool IsFirst, StuntTracker.StuntReward Reward, string PrizeVehicle);
