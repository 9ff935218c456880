using System.Globalization;

namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    private static DailyChallengeManager Daily => Game.DailyChallengeManager;

    public void DailyChallengeRaceComplete(CauseOfDeath causeOfDeath) =>
        Log("DailyRace.Complete", [.. DescribeRace(causeOfDeath, gotLeaderboard: false, 0, false), .. DescribeDay(), ("AttemptsRemaining", Daily.LifeCount)]);

    public void DailyChallengeLivesPurchased() => Log("Lives.Purchased", DescribeDay());

    public void DailyChallengePrizeClaimed(IReadOnlyDictionary<string, int> truckCurrencies, int tokens) => Log("DailyRace.PrizeClaimed",
        ("DailySetNumber", Daily.SetNumber),
        ("TruckCurrency", string.Concat(truckCurrencies.Where(static coins => coins.Key != Currency.k_premium)
            .Select(static coins => string.Create(CultureInfo.InvariantCulture, $"{coins.Key}{coins.Value},")))),
        ("Premium", truckCurrencies.GetValueOrDefault(Currency.k_premium)),
        ("Tokens", tokens));

    private static (string, object)[] DescribeDay() =>
    [
        ("RoundNumber", Daily.RoundNumber),
        ("DailySetNumber", Daily.SetNumber),
        ("LivesBought", Daily.LivesBought),
        ("NumberOfTokens", Currency.GetBalance("SuperchargedCoins")),
        ("SuperchargeNumber", Game.SetLibrary.Trucks.Count(static truck => truck.IsSupercharged)),
    ];
}
