/*
 * Adds the values of races of the day and of duels to a payload, read from the game's managers at
 * the moment of the call.
 */
using System.Globalization;

namespace BobbleRally;

internal static partial class PayloadParts
{
    /// <summary>
    /// Counted again at each read by going through all trucks.
    /// </summary>
    public static int NumSupercharged => Game.SetLibrary.Trucks.Count(static truck => truck.IsSupercharged);

    extension(Payload payload)
    {
        // Add refuses a name that is already there, so this works only once for each payload.
        public Payload AddDailyLives() => payload
            .With("LivesBought", Game.DailyChallengeManager.LivesBought)
            .With("NumberOfTokens", Currency.GetBalance("SuperchargedCoins"))
            .With("SuperchargeNumber", NumSupercharged);

        /// <summary>Adds the score and the state of a duel.</summary>
        public Payload AddDuelScore(MultiplayerManager.ChallengeState state) => payload
            .With("CurrentScore", string.Create(CultureInfo.InvariantCulture, $"{Game.MultiplayerManager.NumWins}-{Game.MultiplayerManager.NumLosses}"))
            .With("CurrentWins", Game.MultiplayerManager.NumWins)
            .With("CurrentLosses", Game.MultiplayerManager.NumLosses)
            .With("Challenge", state)
            .With("Opponent", Game.MultiplayerManager.IsOpponentAFriend ? "Friend" : "Random");
    }
}
