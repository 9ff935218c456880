using BobbleRally.Backend.Duels;

namespace BobbleRally.Backend.Events;

/// <summary>
/// Duels that guests have begun and the player hasn't driven in. They stand behind his own, and there are few of them at a time, however many
/// people know his code.
/// </summary>
internal static class Invitations
{
    private const int k_most = 5;

    /// <summary>Whether the player may begin a duel with this one now. Friends always may.</summary>
    public static bool HasRoom(Call call, string opponent) => HousePlayers.Has(opponent) || Friends.Has(call, opponent, call.Player)
        || Friends.IsGuest(call, call.Player, of: opponent) && DuelTable.Of(call.Session, opponent).Count(duel => Is(call, duel, opponent)) < k_most;

    public static bool Is(Call call, Duel duel, string player) => duel.Round == 1 && duel.Opponent == player
        && Friends.IsGuest(call, duel.Creator, of: player) && DuelTable.FindLeg(call.Session, duel, 1, player).Attempts == 0;
}
