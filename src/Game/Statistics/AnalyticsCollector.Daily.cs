/*
 * Reports the daily challenge, and also the supercharging of a vehicle. Round, set and lives are
 * read from the manager during the call, so an event shows the state at that moment, not at the
 * start of the race.
 */
using System.Globalization;

namespace BobbleRally;

public sealed partial class AnalyticsCollector
{
    private static DailyChallengeManager Daily => Game.DailyChallengeManager;

    /// <summary>
    /// DescribeRace also counts the race and takes its earnings, so call this once per race. The
    /// null board leaves out the comparison with friends.
    /// </summary>
    public void DailyChallengeRaceComplete(CauseOfDeath causeOfDeath) => Log("DailyRace.Complete", DescribeRace(Basic, causeOfDeath, null)
        .With("RoundNumber", Daily.RoundNumber)
        .With("DailySetNumber", Daily.SetNumber)
        .With("AttemptsRemaining", Daily.LifeCount)
        .AddDailyLives());

    public void DailyChallengeLivesPurchased() => Log("Lives.Purchased", Basic
        .With("RoundNumber", Daily.RoundNumber)
        .With("DailySetNumber", Daily.SetNumber)
        .AddDailyLives());

    /// <summary>
    /// Coins are joined into one text with a comma after each pair: 50 of "a" and 20 of "b" give
    /// "a50,b20,". The premium currency is kept out of it and has its own field, 0 if there is
    /// none.
    /// </summary>
    public void DailyChallengePrizeClaimed(IReadOnlyDictionary<string, int> truckCurrencies, int tokens) => Log("DailyRace.PrizeClaimed", Basic
        .With("DailySetNumber", Daily.SetNumber)
        .With("TruckCurrency", string.Concat(truckCurrencies.Where(static coins => coins.Key != Currency.k_premium)
            .Select(static coins => string.Create(CultureInfo.InvariantCulture, $"{coins.Key}{coins.Value},"))))
        .With("Premium", truckCurrencies.GetValueOrDefault(Currency.k_premium))
        .With("Tokens", tokens));

    /// <summary>
    /// SetNumber is 0 if the vehicle belongs to no set.
    /// </summary>
    public void TruckSupercharged(Truck truck) => Log("Supercharge.Unlock", Basic
        .With("CarType", truck.Name)
        .With("SuperchargeNumber", PayloadParts.NumSupercharged)
        .With("Available", truck.IsUnlocked)
        .With("SetNumber", Game.SetLibrary.GetSetForTruck(truck)?.Index ?? 0));
}
