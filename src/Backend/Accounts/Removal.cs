/*
 * Deletes a player's rows table by table, after ending his duels. Remove gets here by friend code,
 * and Strangers calls Forget for players who stayed away. Both update the player's row first, so
 * that other requests which hold this player wait, and then find him gone.
 */
using BobbleRally.Backend.Duels;
using BobbleRally.Backend.Events;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Accounts;

/// <summary>Forgets a player, with all that he has here and all that others have with him.</summary>
public static class Removal
{
    /// <summary>For the operator.</summary>
    /// <returns>What the player was called; null when nobody has this code.</returns>
    public static Task<string?> Remove(Database database, string friendCode) => database.Run(session =>
    {
        // Codes are made of capital letters and digits, so one typed in small letters is found
        // too.
        var (id, name) = session.First($"SELECT id, name FROM players WHERE friend_code = {friendCode.ToUpperInvariant()}",
            row => (row.GetString(0), row.GetString(1)));
        // The player may have been removed between the search and the hold; then no row is
        // updated, and the answer is null as for an unknown code.
        if (id == null || !Players.HoldOther(session, id)) return null;
        Forget(session, id);
        return name;
    });

    internal static void Forget(Session session, string player)
    {
        // A listed duel that can't be held any more is skipped.
        foreach (var listed in DuelTable.Of(session, player))
            if (DuelTable.Hold(session, listed.Id) is { } duel) Rounds.End(session, duel, by: null);
        Runs.Forget(session, player);
        // A row here names two players, so both columns are searched; otherwise others would keep
        // a friend who no longer exists.
        session.Run($"DELETE FROM friends WHERE player = {player} OR friend = {player}");
        session.Run($"DELETE FROM sent_away WHERE player = {player} OR guest = {player}");
        session.Run($"DELETE FROM uploads WHERE player = {player}");
        session.Run($"DELETE FROM profiles WHERE player = {player}");
        session.Run($"DELETE FROM given_up_profiles WHERE player = {player}");
        session.Run($"DELETE FROM daily WHERE player = {player}");
        session.Run($"DELETE FROM timers WHERE player = {player}");
        session.Run($"DELETE FROM replies WHERE player = {player}");
        session.Run($"DELETE FROM passwords WHERE player = {player}");
        session.Run($"DELETE FROM identities WHERE player = {player}");
        session.Run($"DELETE FROM players WHERE id = {player}");
    }
}
