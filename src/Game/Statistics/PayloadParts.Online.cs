using System.Globalization;

namespace BobbleRally;

internal static partial class PayloadParts
{
    public static int NumSupercharged => Game.SetLibrary.Trucks.Count(static truck => truck.IsSupercharged);

    extension(Payload payload)
    {
        public Payload AddDailyLives() => payload
            .With("LivesBought", Game.DailyChallengeManager.LivesBought)
            .With("NumberOfTokens", Currency.GetBalance("SuperchargedCoins"))
            .With("SuperchargeNumber", NumSupercharged);

        /// <summary>Adds the score and the state of a duel.</summary>
        public Payload AddDuelScore(int wins, int losses, MultiplayerManager.ChallengeState state) => payload
            .With("CurrentScore", string.Create(CultureInfo.InvariantCulture, $"{wins}-{losses}"))
            .With("CurrentWins", wins)
            .With("CurrentLosses", losses)
            .With("Challenge", state)
            .With("Opponent", Game.MultiplayerManager.IsOpponentAFriend ? "Friend" : "Random");
    }
}
