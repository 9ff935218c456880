namespace BobbleRally;

// Enough tokens supercharge a vehicle. Where all are supercharged already, coins take its place.
public sealed partial class DailyChallengeManager
{
    private const string k_firstSuperchargedTruck = "SandHopper", k_superchargedCoins = "SuperchargedCoins";

    private int m_maxSuperchargeTokens = 7, m_normalCurrencyRewardQuantity = 2000;
    private float m_superchargedRewardMultiplier = 3;

    public int MaxSuperchargedTokens => m_maxSuperchargeTokens;

    public bool IsEligibleForQuellonPrize => Currency.GetBalance(k_superchargedCoins) >= MaxSuperchargedTokens;

    /// <param name="onComplete">The vehicle's name, its coins before, and those that it has got. No name: the player hasn't enough tokens.</param>
    public void AwardSuperchargedPrize(Action<string, int, int>? onComplete)
    {
        var tokens = new Currency.Amount(k_superchargedCoins, MaxSuperchargedTokens);
        if (!IsEligibleForQuellonPrize || !Game.Currency.RemoveFromBalance(tokens, "DailyChallenge", "SuperchargedReward", useRainbow: false, logAnalytics: true))
        {
            onComplete?.Invoke("", 0, 0);
            return;
        }
        var truck = FindPrizeVehicle();
        int before = Currency.GetBalance(truck.CurrencyName);
        int coins = truck.IsSupercharged ? (int)(m_normalCurrencyRewardQuantity * m_superchargedRewardMultiplier) : 0;
        if (coins > 0) Game.Currency.AddToBalance(new(truck.CurrencyName, coins), logAnalytics: false, isPurchase: false);
        else truck.IsSupercharged = true;
        onComplete?.Invoke(truck.Name, before, coins);
    }

    private Truck FindPrizeVehicle()
    {
        if (Game.SetLibrary.GetTruck(k_firstSuperchargedTruck) is { IsSupercharged: false } first) return first;
        var all = Game.SetLibrary.Sets.Where(set => !set.IsLocked).SelectMany(set => set.Trucks).ToList();
        var plain = all.FindAll(truck => !truck.IsSupercharged);
        return World.Random.Pick(plain.Count > 0 ? plain : all);
    }
}
