using System.Data.Common;
using System.Text.Json.Nodes;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Events;

/// <summary>Each player's best run on each stage, with its ghost.</summary>
internal static class Runs
{
    public const int k_mostPrestige = 1000;

    // Vehicles roll on behind the finish.
    private const int k_runOff = 100;
    private const double k_longest = 100_000;       // seconds
    private const int k_topSpeed = 100;             // metres in a second, on whatever stage

    /// <summary>Places go by the score, which knows hundredths of a second. Of two runs with the same score, the faster one is still the better.</summary>
    private sealed record Run(long Score, double Seconds, string? Ghost)
    {
        public bool IsBetterThan(Run? other) => other == null || Score > other.Score || (Score == other.Score && Seconds < other.Seconds);
    }

    public static JsonObject Finish(Call call)
    {
        string stage = Stage(call);
        int length = call.Catalogue.Stages[stage];
        var (distance, seconds, vehicle) = Read(call, length);
        int prestige = call.Arguments.Int(RunField.k_prestigeValue, 0, k_mostPrestige);
        if (!call.CanBeDriven(stage, distance, seconds)) throw new Refusal($"Nobody drives {distance} m in {seconds} s there.");

        var run = new Run(Standings.Score(Math.Min(distance, length), seconds), seconds, null);
        var best = Find(call, stage);
        bool isBest = run.IsBetterThan(best);
        if (isBest && IsFirst(call, stage, run) && !MayBeTrue(call, stage, distance)) throw new Refusal("Nobody has driven that so soon.");
        call.Session.Run($"UPDATE players SET raced = {call.Now} WHERE id = {call.Player}");
        if (!isBest && (best!.IsBetterThan(run) || best.Ghost != null)) return [];
        string upload = Ghosts.Ask(call, stage, run.Score);
        if (isBest)
        {
            Remove(call.Session, call.Player, stage, best);
            call.Session.Run(
                $"""
                INSERT INTO runs (stage, player, score, distance, seconds, vehicle, prestige)
                VALUES ({stage}, {call.Player}, {run.Score}, {distance}, {seconds}, {vehicle}, {prestige})
                """);
            Standings.Replace(call.Session, stage, best?.Score, run.Score);
        }
        return new() { [RunField.k_uploadUrl] = upload };
    }

    /// <summary>What a game says of a run on a stage of this length.</summary>
    public static (int Distance, double Seconds, int Vehicle) Read(Call call, int length)
    {
        int distance = call.Arguments.Int(RunField.k_distanceCovered, 0, length + k_runOff);
        double seconds = call.Arguments.Number(RunField.k_timeTaken, 0, k_longest);
        if (distance > k_topSpeed * (seconds + 1)) throw new Refusal($"Nobody drives {distance} m in {seconds} s.");
        int vehicle = call.Arguments.Int(RunField.k_vehicleId, 0, int.MaxValue);
        return call.Catalogue.Vehicles.Contains(vehicle) ? (distance, seconds, vehicle) : throw new Refusal($"There is no vehicle {vehicle}.");
    }

    public static JsonObject GetReplay(Call call)
    {
        string stage = Stage(call), player = call.Arguments.TextOrNull(PlayerField.k_userId) ?? call.Player;
        var replay = call.Session.First(
            $"""
            SELECT distance, seconds, name, avatar, ghost, (
                SELECT MIN(external)
                FROM identities JOIN friends ON friends.player = {call.Player} AND friend = identities.player
                WHERE provider = {Identities.k_network} AND identities.player = runs.player)
            FROM runs JOIN players ON id = player
            WHERE stage = {stage} AND player = {player} AND ghost IS NOT NULL
            """,
            row => new Replay(row.GetInt64(0), row.GetDouble(1), row.GetString(2), row.GetInt64(3), row.GetString(4))
            {
                Account = row.IsDBNull(5) ? null : row.GetString(5),
            });
        return replay == null ? [] : new() { [RunField.k_replay] = replay.Describe(call) };
    }

    public static JsonObject Forget(Call call)
    {
        Forget(call.Session, call.Player);
        return [];
    }

    /// <summary>Forgets the player's runs on all stages.</summary>
    public static void Forget(Session session, string player)
    {
        var runs = session.All(
            $"SELECT score, seconds, ghost, stage FROM runs WHERE player = {player} ORDER BY stage",
            row => (Stage: row.GetString(3), Run: Read(row)));
        foreach (var (stage, run) in runs)
        {
            Remove(session, player, stage, run);
            Standings.Replace(session, stage, run.Score, null);
        }
    }

    public static string Stage(Call call)
    {
        string stage = call.Arguments.Text(RunField.k_track);
        return call.Catalogue.Stages.ContainsKey(stage) ? stage : throw new Refusal($"There is no stage \"{stage}\".");
    }

    private static bool IsFirst(Call call, string stage, Run run) =>
        !call.Session.Any($"SELECT 1 FROM runs WHERE stage = {stage} AND player <> {call.Player} AND score >= {run.Score}");

    // Since their first log-in, or the last run that was reported, players must have had the time for this one. Games that have driven without
    // the service send their best runs again whenever the player looks at the board, so none is lost by it. Inside of the game, where there is
    // no allowance, a player could only deceive himself.
    private static bool MayBeTrue(Call call, string stage, int distance) =>
        call.Line.Allowance == null
            || call.CanBeDrivenSince(call.Session.Sum($"SELECT CASE WHEN raced > created THEN raced ELSE created END FROM players WHERE id = {call.Player}"),
                stage, distance);

    private static Run? Find(Call call, string stage) => call.Session.First(
        $"SELECT score, seconds, ghost FROM runs WHERE stage = {stage} AND player = {call.Player}",
        Read);

    private static Run Read(DbDataReader row) => new(row.GetInt64(0), row.GetDouble(1), row.IsDBNull(2) ? null : row.GetString(2));

    private static void Remove(Session session, string player, string stage, Run? run)
    {
        if (run == null) return;
        session.Run($"DELETE FROM runs WHERE stage = {stage} AND player = {player}");
        if (run.Ghost != null) session.Run($"DELETE FROM ghosts WHERE id = {run.Ghost}");
    }
}
