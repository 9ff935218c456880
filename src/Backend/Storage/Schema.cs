/*
 * Builds the database's tables and brings an existing database up to the level this program knows.
 * The steps stand in a list, and the table "steps" inside the database holds one row for each step
 * taken, so comparing the two tells what is still to be done. SqliteDatabase calls BringUpToDate
 * whenever its writing thread opens a connection, between BEGIN IMMEDIATE and COMMIT, so a failure
 * leaves the database as it was and two programs can't upgrade it at once. A database that doesn't
 * fit ends the opening with one of the two exceptions instead of being changed.
 */
using System.Data.Common;

namespace BobbleRally.Backend.Storage;

/// <summary>
/// The tables, as numbered steps. A new one is added at the end, and none is ever changed: each database has taken those before it.
/// Times are milliseconds since 1970.
/// </summary>
internal static class Schema
{
    // Databases from before version 1 have taken lower ones.
    private const int k_firstStep = 100;

    /// <summary>
    /// The position in the outer list is a step's identity: index 0 is recorded as 100, and a
    /// second entry would be recorded as 101. Inserting or reordering entries would make existing
    /// databases skip one step and repeat another. Within a step the statements run from top to
    /// bottom, so a table has to come before its indexes and its first rows. Only identities and
    /// passwords refer to players by a foreign key, which the writer's connection enforces; in the
    /// other tables nothing ties a player's id to a row in players. Uploads in legs are unique, but
    /// many rows may have none, as NULLs don't collide.
    /// </summary>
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
                push_id text,
                open_sets bigint NOT NULL DEFAULT 1,
                duel_sets bigint NOT NULL DEFAULT 1,
                is_house bigint NOT NULL DEFAULT 0,
                -- When the player has last reported a run: the next one has begun after it.
                raced bigint NOT NULL DEFAULT 0)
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
            $"CREATE INDEX passwords_of_player ON passwords (player)",

            $"CREATE TABLE replies (player text NOT NULL, request text NOT NULL, reply text NOT NULL, at bigint NOT NULL, PRIMARY KEY (player, request))",
            $"CREATE TABLE timers (player text NOT NULL, timer text NOT NULL, time bigint NOT NULL, PRIMARY KEY (player, timer))",
            $"CREATE TABLE profiles (player text PRIMARY KEY, version bigint NOT NULL, device text NOT NULL, document text NOT NULL)",
            $"CREATE TABLE given_up_profiles (player text PRIMARY KEY, at bigint NOT NULL, document text NOT NULL)",
            $"CREATE TABLE daily (player text PRIMARY KEY, progress text NOT NULL)",

            // Guests have asked for the player, and not the other way round. Some have been sent away.
            $"CREATE TABLE friends (player text NOT NULL, friend text NOT NULL, is_guest bigint NOT NULL DEFAULT 0, PRIMARY KEY (player, friend))",
            $"CREATE INDEX friends_by_friend ON friends (friend)",
            $"CREATE TABLE sent_away (player text NOT NULL, guest text NOT NULL, PRIMARY KEY (player, guest))",
            $"CREATE INDEX sent_away_by_guest ON sent_away (guest)",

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
                due bigint NOT NULL,
                -- The opponent wanted a duel against anybody, and has taken this one.
                is_taken bigint NOT NULL DEFAULT 0)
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
                prestige bigint NOT NULL DEFAULT 0,
                ghost text,
                upload text,
                PRIMARY KEY (duel, round, player))
            """,
            $"CREATE UNIQUE INDEX legs_by_upload ON legs (upload)",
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

            $"CREATE TABLE config (name text PRIMARY KEY, value text NOT NULL)",
            // The first chest pays for the first vehicle, so it has to come while that is still driven.
            $"INSERT INTO config (name, value) VALUES ('StuntXpNeededForFirstStuntChest', '3000')",
            // What the service saves to see whether it can.
            $"CREATE TABLE trials (number bigint PRIMARY KEY, bytes bytea NOT NULL)",
        ],
    ];

    /// <exception cref="NewerDatabaseException"/>
    /// <exception cref="OlderDatabaseException"/>
    public static void BringUpToDate(Session session)
    {
        // This runs at each opening by the writer, hence IF NOT EXISTS. It has to come first,
        // because the queries below would fail in a new file without the table.
        session.Run($"CREATE TABLE IF NOT EXISTS steps (step bigint PRIMARY KEY)");
        // This has to come before the counting, which looks only at how many rows there are. With
        // one step in the list, an old database holding the single row 1 would count as up to
        // date, and one holding 1 to 3 would be reported as newer.
        if (IsOlder(session)) throw new OlderDatabaseException();
        // The count serves as the index of the next step, which works because steps are taken in
        // order and without gaps. A new database gives 0.
        int taken = (int)session.Sum($"SELECT COUNT(*) FROM steps");
        // An equal count is the usual case: the loop below then has nothing to do. The exception
        // is no SqliteException, so OpenOrReplace doesn't take a newer database for a damaged one
        // and set it aside.
        if (taken > s_steps.Length) throw new NewerDatabaseException();
        // With two steps in the list and one row in the table, it would run only index 1.
        for (int step = taken; step < s_steps.Length; step++)
        {
            // A failing statement throws out of the loop, and the caller closes the connection
            // without a COMMIT, which undoes the earlier ones as well.
            foreach (var statement in s_steps[step]) session.Run(statement);
            // The row is written in the same transaction as the step's tables, so neither can
            // exist without the other. The primary key refuses a number that is already there.
            session.Run($"INSERT INTO steps (step) VALUES ({k_firstStep + step})");
        }
    }

    /// <summary>
    /// One row below 100 is enough: 99 makes a database older, 100 doesn't. An empty table gives
    /// false, so a new database passes. Without the table the query throws; SetAsideOlder, which
    /// asks before anything has created it, catches that and leaves the file where it is.
    /// </summary>
    public static bool IsOlder(Session session) => session.Any($"SELECT 1 FROM steps WHERE step < {k_firstStep}");
}

/// <summary>An older program could damage it.</summary>
public sealed class NewerDatabaseException() : DbException("The database belongs to a newer version of this program.");

/// <summary>It is from before the first version that players got.</summary>
public sealed class OlderDatabaseException() : DbException("The database was made before version 1 of this program, which needs a new one.");
