/*
 * Maps duels, their legs and the ghosts of those legs to three tables, and leaves the rules of the
 * game to its callers. A leg is one player's part in one round, found by duel, round and player,
 * and it points to its ghost by id. A change goes from a locked row through a new Duel record to
 * Save, because Save writes back the whole state. Ghosts can arrive after their leg: the leg then
 * keeps an upload key until TakeGhost swaps it for a ghost id.
 */
using System.Data.Common;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Duels;

/// <summary>Duels as the database keeps them.</summary>
internal static class DuelTable
{
    /// <summary>In the order in which they were made.</summary>
    public static List<Duel> Of(Session session, string player) => session.All(
        $"""
        SELECT id, stage, creator, opponent, round, is_answering, is_unwatched, creator_wins, opponent_wins
        FROM duels
        WHERE creator = {player} OR opponent = {player}
        ORDER BY created, id
        """,
        Read);

    /// <summary>Locks the duel for a change. Other requests for it wait until this one is done.</summary>
    /// <returns>Null when it is over.</returns>
    public static Duel? Hold(Session session, string id) => session.Run($"UPDATE duels SET due = due WHERE id = {id}") == 0 ? null : Find(session, id);

    /// <summary>
    /// Takes no lock of its own, so the duel may change right after. Before a change, lock the row
    /// with Hold or with an update of due, as HousePlayers.LookAfter does.
    /// </summary>
    public static Duel? Find(Session session, string id) => session.First(
        $"SELECT id, stage, creator, opponent, round, is_answering, is_unwatched, creator_wins, opponent_wins FROM duels WHERE id = {id}",
        Read);

    /// <param name="due">When the service has to look after the duel, in milliseconds since 1970.</param>
    public static void Add(Session session, Duel duel, long now, long due) => session.Run(
        $"""
        INSERT INTO duels (id, stage, creator, opponent, round, is_answering, is_unwatched, creator_wins, opponent_wins, created, due)
        VALUES (
            {duel.Id}, {duel.Stage}, {duel.Creator}, {duel.Opponent},
            {duel.Round}, {Bit(duel.IsAnswering)}, {Bit(duel.IsUnwatched)}, {duel.CreatorWins}, {duel.OpponentWins},
            {now}, {due})
        """);

    /// <summary>
    /// Overwrites all that can change with what the record holds, so a record read before somebody
    /// else's change would undo that change. Stage, creator and time of creation stay as Add wrote
    /// them. A new due also tells other instances that the duel has been looked after, since they
    /// update only where the old value still stands.
    /// </summary>
    public static void Save(Session session, Duel duel, long due) => session.Run(
        $"""
        UPDATE duels
        SET opponent = {duel.Opponent},
            round = {duel.Round},
            is_answering = {Bit(duel.IsAnswering)},
            is_unwatched = {Bit(duel.IsUnwatched)},
            creator_wins = {duel.CreatorWins},
            opponent_wins = {duel.OpponentWins},
            due = {due}
        WHERE id = {duel.Id}
        """);

    public static void Remove(Session session, Duel duel)
    {
        // Round numbers stay below this limit, so the legs of all rounds go.
        RemoveLegs(session, duel, before: long.MaxValue);
        session.Run($"DELETE FROM duels WHERE id = {duel.Id}");
    }

    /// <summary>With their ghosts, which no player will watch again.</summary>
    public static void RemoveLegs(Session session, Duel duel, long before)
    {
        // Ghosts go first, because only the legs tell which ones belong to the duel. The limit
        // itself is kept: with before = 5, rounds 1 to 4 are removed.
        session.Run($"DELETE FROM ghosts WHERE id IN (SELECT ghost FROM legs WHERE duel = {duel.Id} AND round < {before})");
        session.Run($"DELETE FROM legs WHERE duel = {duel.Id} AND round < {before}");
    }

    /// <returns>A fresh one when the player hasn't started yet.</returns>
    public static Leg FindLeg(Session session, Duel duel, long round, string player) =>
        session.First(
            $"""
            SELECT attempts, retries, started, distance, seconds, vehicle, ghost, upload, prestige
            FROM legs
            WHERE duel = {duel.Id} AND round = {round} AND player = {player}
            """,
            row => new Leg(round, player)
            {
                Attempts = row.GetInt64(0),
                Retries = row.GetInt64(1),
                Started = row.GetInt64(2),
                Run = row.IsDBNull(3) ? null : new(row.GetInt64(3), row.GetDouble(4), row.GetInt64(5), row.GetInt64(8)),
                Ghost = TextOrNull(row, 6),
                Upload = TextOrNull(row, 7),
            })
        ?? new Leg(round, player);

    /// <summary>
    /// Inserts the leg or replaces all its values, so start from what FindLeg returned to keep the
    /// counts. Without a run, distance, seconds and vehicle become null and prestige 0; FindLeg
    /// takes the null distance as the sign that there is no run.
    /// </summary>
    public static void SaveLeg(Session session, Duel duel, Leg leg) => session.Run(
        $"""
        INSERT INTO legs (duel, round, player, attempts, retries, started, distance, seconds, vehicle, ghost, upload, prestige)
        VALUES (
            {duel.Id}, {leg.Round}, {leg.Player}, {leg.Attempts}, {leg.Retries}, {leg.Started},
            {leg.Run?.Distance}, {leg.Run?.Seconds}, {leg.Run?.Vehicle}, {leg.Ghost}, {leg.Upload}, {leg.Run?.Prestige ?? 0})
        ON CONFLICT (duel, round, player) DO UPDATE
        SET attempts = excluded.attempts,
            retries = excluded.retries,
            started = excluded.started,
            distance = excluded.distance,
            seconds = excluded.seconds,
            vehicle = excluded.vehicle,
            ghost = excluded.ghost,
            upload = excluded.upload,
            prestige = excluded.prestige
        """);

    /// <returns>Whether a leg has been waiting for this ghost.</returns>
    public static bool TakeGhost(Session session, string upload, byte[] ghost)
    {
        string id = Secrets.Random();
        // Clearing the key in the same statement lets each upload count once: a repeated one
        // matches no leg and returns false. The ghost is stored only after a leg has taken its id,
        // so an unknown key leaves no bytes behind.
        if (session.Run($"UPDATE legs SET ghost = {id}, upload = NULL WHERE upload = {upload}") == 0) return false;
        session.Run($"INSERT INTO ghosts (id, bytes) VALUES ({id}, {ghost})");
        return true;
    }

    /// <summary>
    /// Goes by position: the queries in Of and Find must select the same columns in this order.
    /// </summary>
    private static Duel Read(DbDataReader row) => new(row.GetString(0), row.GetString(1), row.GetString(2), TextOrNull(row, 3))
    {
        Round = row.GetInt64(4),
        IsAnswering = row.GetInt64(5) != 0,
        IsUnwatched = row.GetInt64(6) != 0,
        CreatorWins = row.GetInt64(7),
        OpponentWins = row.GetInt64(8),
    };

    private static string? TextOrNull(DbDataReader row, int column) => row.IsDBNull(column) ? null : row.GetString(column);

    /// <summary>
    /// Flags are kept as whole numbers; Read takes anything but 0 as true.
    /// </summary>
    private static long Bit(bool value) => value ? 1 : 0;
}
