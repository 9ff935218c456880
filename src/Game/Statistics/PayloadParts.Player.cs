/*
 * Reads the player's progress, balances and belongings at the moment of the call and writes them
 * into a payload as texts. There is a short status and a longer profile. They share names such as
 * TotalStars, and adding a name twice throws, so one payload can take only one of the two. Lists
 * are packed into a single text, with a name and a number for each item.
 */
namespace BobbleRally;

internal static partial class PayloadParts
{
    extension(Payload payload)
    {
        public Payload AddStatusPayload() => payload
            .With("TotalDaysActive", Usage.DaysBooted)
            .With("TotalRuns", Usage.RunsComplete)
            .With("DaysSinceLastRun", Usage.DaysSinceLastRun)
            .With("CumulativeRunsToday", Usage.RunsToday)
            .With("TotalStars", Game.SetLibrary.PlayerStarCount)
            .With("NumberOfCarsOwned", Game.SetLibrary.NumItemsOwned);

        // In CarOwned a locked truck has 0 and an unlocked one its prestige level plus 1, so 1
        // means unlocked without prestige, and 3 means level 2. A leaderboard rank of 0 is sent as
        // NA. DaysSinceFirstRun drops the fraction: 2.9 becomes 2.
        public Payload AddUserUpdatePayload() => payload
            .With("PremiumCurrencyCollected", Currency.GetBalance(Currency.k_premium))
            .With(
                "CurrencyCollected",
                string.Join(',', Game.Currency.Currencies.Select(static currency => $"{currency.Name} {Currency.GetBalance(currency.Name)}")))
            .With("NumberOfPurchases", Game.Currency.NumProductsPurchased)
            .With("TotalSpend", Usage.CashSpent)
            .With("DaysSinceFirstRun", (int)Usage.DaysSinceFirstBoot)
            .With("DaysActiveToDate", Usage.DaysBooted)
            .With("DaysPlayingToDate", Usage.DaysPlaying)
            .With("RunsCompleteToDate", Usage.RunsComplete)
            .With("DaysSinceLastRun", Usage.DaysSinceLastRun)
            .With("CumulativeRunsToday", Usage.RunsToday)
            .With("NumberOfCarsOwned", Game.SetLibrary.NumItemsOwned)
            .With("NumberOfFriends", Game.Player.NumFriends)
            .With("TotalStars", Game.SetLibrary.PlayerStarCount)
            .With("CarOwned", List(
                Game.SetLibrary.Trucks,
                static truck => $"{truck.Name} {(truck.IsUnlocked ? Game.UpgradeLibrary.GetPrestigeLevel(truck.Name) + 1 : 0)}"))
            .With("TrackUnlocked", List(Game.SetLibrary.Stages, static stage => $"{stage.Name} {(stage.IsUnlocked ? 1 : 0)}"))
            .With("TrackRankings", List(Game.SetLibrary.Stages, static stage => $"{stage.Name} {(stage.PlayerLBRank == 0 ? "NA" : stage.PlayerLBRank)}"))
            .WithAny("SplitTestCohort", Game.Player.PlayerCohort)
            .WithAny("SplitTestCohort2", Game.Player.PlayerCohort2)
            .WithAny("SplitTestCohort3", Game.Player.PlayerCohort3)
            .WithAny("SubDollarExp", Game.Player.SubDollarExperience);

        // An empty value leaves the name out of the event altogether.
        private Payload WithAny(string key, string value) => value == "" ? payload : payload.With(key, value);
    }

    private static string List<T>(IEnumerable<T> items, Func<T, string> describe) => string.Join(", ", items.Select(describe));
}
