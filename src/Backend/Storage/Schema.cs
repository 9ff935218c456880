using System.Data.Common;
using BobbleRally.Backend.Accounts;

namespace BobbleRally.Backend.Storage;

/// <summary>
/// The tables, as numbered steps. A new one is added at the end, and none is ever changed: each database has taken those before it.
/// Times are milliseconds since 1970.
/// </summary>
internal static class Schema
{
    // These steps were written side by side, and some databases have taken them in another order. There, the number says nothing: what is missing
    // is found out by looking.
    private const int k_firstUnordered = 5, k_lastUnordered = 8;

    private static readonly FormattableString[][] s_steps =
    [
        [
            $"""
            CREATE TABLE players (
                id text PRIMARY KEY,
                name text NOT NULL UNIQUE,
                friend_code text NOT NULL UNIQUE,
                avatar bigint NOT NULL DEFAULT 0,
                created bigint NOT NULL,
                seen bigint NOT NULL,
                data text,
                push_id text)
            """,
            $"""
            CREATE TABLE identities (
                provider text NOT NULL,
                external text NOT NULL,
                player text NOT NULL REFERENCES players (id),
                PRIMARY KEY (provider, external))
            """,
            $"CREATE INDEX identities_of_player ON identities (player)",
            $"CREATE TABLE passwords (user_name text PRIMARY KEY, player text NOT NULL REFERENCES players (id), hash text NOT NULL)",
            $"CREATE TABLE secrets (hash text PRIMARY KEY, player text NOT NULL REFERENCES players (id), seen bigint NOT NULL)",
            $"CREATE INDEX passwords_of_player ON passwords (player)",
            $"CREATE INDEX secrets_of_player ON secrets (player, seen)",

            $"CREATE TABLE replies (player text NOT NULL, request text NOT NULL, reply text NOT NULL, at bigint NOT NULL, PRIMARY KEY (player, request))",
            $"CREATE TABLE timers (player text NOT NULL, timer text NOT NULL, time bigint NOT NULL, PRIMARY KEY (player, timer))",
            $"CREATE TABLE profiles (player text PRIMARY KEY, version bigint NOT NULL, device text NOT NULL, document text NOT NULL)",
            $"CREATE TABLE friends (player text NOT NULL, friend text NOT NULL, PRIMARY KEY (player, friend))",
            $"CREATE TABLE config (name text PRIMARY KEY, value text NOT NULL)",

            $"""
            CREATE TABLE runs (
                stage text NOT NULL,
                player text NOT NULL,
                score bigint NOT NULL,
                distance bigint NOT NULL,
                seconds double precision NOT NULL,
                vehicle bigint NOT NULL,
                prestige bigint NOT NULL,
                ghost text,
                PRIMARY KEY (stage, player))
            """,
            $"CREATE UNIQUE INDEX runs_by_score ON runs (stage, score, player)",
            $"CREATE INDEX runs_of_player ON runs (player)",
            $"""
            CREATE TABLE standings (
                stage text NOT NULL,
                step bigint NOT NULL,
                block bigint NOT NULL,
                runs bigint NOT NULL,
                PRIMARY KEY (stage, step, block))
            """,
            $"CREATE TABLE uploads (token text PRIMARY KEY, player text NOT NULL, stage text NOT NULL, score bigint NOT NULL, until bigint NOT NULL)",
            $"CREATE INDEX uploads_by_end ON uploads (until)",
            $"CREATE INDEX uploads_of_player ON uploads (player, stage)",
            $"CREATE TABLE ghosts (id text PRIMARY KEY, bytes bytea NOT NULL)",
        ],
        [
            $"CREATE TABLE daily (player text PRIMARY KEY, progress text NOT NULL)",
            $"ALTER TABLE players ADD COLUMN open_sets bigint NOT NULL DEFAULT 1",
        ],
        [
            $"""
            CREATE TABLE duels (
                id text PRIMARY KEY,
                stage text NOT NULL,
                creator text NOT NULL,
                opponent text,
                round bigint NOT NULL,
                is_answering bigint NOT NULL,
                is_unwatched bigint NOT NULL,
                creator_wins bigint NOT NULL,
                opponent_wins bigint NOT NULL,
                created bigint NOT NULL,
                due bigint NOT NULL)
            """,
            $"CREATE INDEX duels_of_creator ON duels (creator)",
            $"CREATE INDEX duels_of_opponent ON duels (opponent)",
            $"CREATE INDEX duels_by_due ON duels (due)",
            $"CREATE INDEX open_duels ON duels (created) WHERE opponent IS NULL",
            $"""
            CREATE TABLE legs (
                duel text NOT NULL,
                round bigint NOT NULL,
                player text NOT NULL,
                attempts bigint NOT NULL,
                retries bigint NOT NULL,
                started bigint NOT NULL,
                distance bigint,
                seconds double precision,
                vehicle bigint,
                ghost text,
                upload text,
                PRIMARY KEY (duel, round, player))
            """,
            $"CREATE UNIQUE INDEX legs_by_upload ON legs (upload)",
            $"ALTER TABLE players ADD COLUMN duel_sets bigint NOT NULL DEFAULT 1",
            $"ALTER TABLE players ADD COLUMN is_house bigint NOT NULL DEFAULT 0",
        ],
        [
            // House players. Codes are looked up in capital letters, and players' names have no brackets: so these belong to nobody else.
            $"""
            INSERT INTO players (id, name, friend_code, avatar, created, seen, is_house)
            VALUES
                ('house-1', 'Pip (CPU)', 'house 1', 1, 0, 253402300799000, 1),
                ('house-2', 'Juno (CPU)', 'house 2', 2, 0, 253402300799000, 1),
                ('house-3', 'Bolt (CPU)', 'house 3', 3, 0, 253402300799000, 1),
                ('house-4', 'Momo (CPU)', 'house 4', 4, 0, 253402300799000, 1),
                ('house-5', 'Tuck (CPU)', 'house 5', 0, 0, 253402300799000, 1)
            """,
        ],
        [
            // The person is an id that the game has chosen: players may hear of other games before they have an account.
            $"""
            CREATE TABLE promotions (
                person text NOT NULL,
                promotion text NOT NULL,
                impressions bigint NOT NULL,
                clicks bigint NOT NULL,
                seen bigint NOT NULL,
                PRIMARY KEY (person, promotion))
            """,
            $"CREATE INDEX promotions_by_time ON promotions (seen)",
        ],
        [
            $"CREATE TABLE IF NOT EXISTS given_up_profiles (player text PRIMARY KEY, at bigint NOT NULL, document text NOT NULL)",
        ],
        [
            // When the player has last reported a run: the next one has begun after it.
            $"ALTER TABLE players ADD COLUMN raced bigint NOT NULL DEFAULT 0",
        ],
        [
            // So much comes together in a new player's first six to ten races.
            $"INSERT INTO config (name, value) VALUES ('StuntXpNeededForFirstStuntChest', '4000') ON CONFLICT (name) DO NOTHING",
        ],
        [
            // The opponent wanted a duel against anybody, and has taken this one.
            $"ALTER TABLE duels ADD COLUMN is_taken bigint NOT NULL DEFAULT 0",
        ],
        [
            $"ALTER TABLE legs ADD COLUMN prestige bigint NOT NULL DEFAULT 0",
        ],
        [
            // Its rows are written by PublicKeys.
            $"ALTER TABLE identities RENAME TO identities_with_secrets",
            $"""
            CREATE TABLE identities (
                provider text NOT NULL,
                external text NOT NULL,
                player text NOT NULL REFERENCES players (id),
                PRIMARY KEY (provider, external))
            """,
            // Players are logged in as long as their line lasts.
            $"DROP TABLE IF EXISTS secrets",
        ],
        [
            // Who has asked for the player, and not the other way round. Whom the player has sent away.
            $"ALTER TABLE friends ADD COLUMN is_guest bigint NOT NULL DEFAULT 0",
            $"CREATE TABLE IF NOT EXISTS sent_away (player text NOT NULL, guest text NOT NULL, PRIMARY KEY (player, guest))",
        ],
        [
            // What the service saves to see whether it can.
            $"CREATE TABLE IF NOT EXISTS trials (number bigint PRIMARY KEY, bytes bytea NOT NULL)",
        ],
        [
            // The first chest pays for the first vehicle, so it has to come while that is still driven.
            $"UPDATE config SET value = '3000' WHERE name = 'StuntXpNeededForFirstStuntChest' AND value = '4000'",
        ],
        [
            // For whoever is removed: others have asked for him, or sent him away.
            $"CREATE INDEX IF NOT EXISTS friends_by_friend ON friends (friend)",
            $"CREATE INDEX IF NOT EXISTS sent_away_by_guest ON sent_away (guest)",
        ],
    ];

    // What takes more than statements, by the number of its step.
    private static readonly Dictionary<int, Action<Session>> s_work = new() { [10] = PublicKeys.Replace };

    public static void BringUpToDate(Session session)
    {
        session.Run($"CREATE TABLE IF NOT EXISTS steps (step bigint PRIMARY KEY)");
        int taken = (int)session.Sum($"SELECT COUNT(*) FROM steps");
        if (taken > s_steps.Length) throw new NewerDatabaseException();
        if (taken is > k_firstUnordered and <= k_lastUnordered) taken = k_firstUnordered;
        for (int step = taken; step < s_steps.Length; step++)
        {
            foreach (var statement in s_steps[step])
                if (!HasColumn(session, statement)) session.Run(statement);
            s_work.GetValueOrDefault(step)?.Invoke(session);
            session.Run($"INSERT INTO steps (step) VALUES ({step}) ON CONFLICT (step) DO NOTHING");
        }
    }

    private static bool HasColumn(Session session, FormattableString statement) =>
        statement.Format.Split(' ') is ["ALTER", "TABLE", var table, "ADD", "COLUMN", var column, ..] && session.ColumnsOf(table).Contains(column);
}

/// <summary>An older program could damage it.</summary>
public sealed class NewerDatabaseException() : DbException("The database belongs to a newer version of this program.");
