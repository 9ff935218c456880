using System.Text.Json.Nodes;

namespace BobbleRally.Tests;

/// <summary>
/// Simulates a game that plays duels. Requests and replies get lost, and the player closes the game at any moment. What the game has saved
/// on the disk survives that.
/// </summary>
internal sealed class DuelGame(Guest guest, Random chance, int length, int rounds)
{
    private const int k_mostPasses = 4, k_mostTries = 3;

    private readonly Dictionary<string, Run> m_backups = [];
    private int m_requests;

    public readonly record struct Run(int Distance, double Seconds)
    {
        public byte[] Ghost => [.. BitConverter.GetBytes(Distance), .. BitConverter.GetBytes(Seconds)];

        public bool Beats(Run other, int length) => Distance >= length ? other.Distance < length || Seconds < other.Seconds : Distance > other.Distance;
    }

    /// <summary>The rounds in which the game has told this player of a win.</summary>
    public HashSet<(string Duel, int Round)> Wins { get; } = [];

    /// <summary>Duels that this player has ended, or begun without driving. If the reply was lost, the game doesn't know whether that worked.</summary>
    public HashSet<string> Ended { get; } = [];

    public async Task<bool> Delete(string duel)
    {
        Ended.Add(duel);
        return await Ask("DeleteChallenge", new() { ["challengeId"] = duel }) != null;
    }

    /// <summary>Does the same as the list of duels: first settles what is left over from earlier, and then asks again.</summary>
    /// <returns>The duels that the player can go on with. Empty if too many messages were lost.</returns>
    public async Task<List<JsonObject>> Refresh()
    {
        for (int pass = 0; pass < k_mostPasses; pass++)
        {
            if (await Ask("GetMPStatus", new() { ["acceptChallenge"] = 0 }) is not { } reply) return [];
            var rows = reply["challenges"]!.AsArray().Select(row => row!.AsObject())
                .Where(row => !State(row).Contains("waiting", StringComparison.OrdinalIgnoreCase)).ToList();
            foreach (var row in rows.Where(row => State(row) == "Replay")) m_backups.Remove(Duel(row));
            var dirty = rows.FindAll(row => NeedsProgressing(row) || NeedsRemoving(row) || m_backups.ContainsKey(Duel(row)));
            if (dirty.Count == 0) return rows.FindAll(IsWanted);
            foreach (var row in dirty)
                if (!await Settle(row)) return [];
        }
        Assert.Fail("The list loops.");
        return [];
    }

    /// <summary>Plays until it is the other player's turn, or this one stops.</summary>
    public async Task Play(JsonObject row)
    {
        for (JsonObject? next = row; next != null && State(next) != "Waiting" && IsWanted(next) && Happens(0.8);)
        {
            string state = State(next);
            next = state == "Replay" ? await Watch(next) : await Race(next);
            if (state == "Create") return;
        }
    }

    /// <summary>False after the last round. Then the player still watches its replay.</summary>
    private bool IsWanted(JsonObject row) => Number(row, "round") <= rounds;

    private static string State(JsonObject row) => row["state"]!.GetValue<string>();

    private static string Duel(JsonObject row) => row["challengeId"]!.GetValue<string>();

    private static int Number(JsonObject row, string name) => row[name]!.GetValue<int>();

    private static Run Performance(JsonObject row, string name) =>
        new(Number(row[name]!.AsObject(), "distanceCovered"), row[name]!["timeTaken"]!.GetValue<double>());

    private static bool NeedsProgressing(JsonObject row) => State(row) != "Replay" && Number(row, "retriesAvailable") < 1;

    private static bool NeedsRemoving(JsonObject row) =>
        State(row) == "Create" && row["opponentName"]!.GetValue<string>() == "" && row["opponentId"]!.GetValue<string>() == "";

    private async Task<bool> Settle(JsonObject row)
    {
        if (NeedsProgressing(row)) return await Progress(row) != null;
        if (NeedsRemoving(row)) return await Delete(Duel(row));
        return await PostBackup(Duel(row));
    }

    private async Task<JsonObject?> Watch(JsonObject row)
    {
        if (await FetchReplays(row) is not { } replays) return null;
        Compare(replays["opponent"], Performance(row, "yourPerformance"));
        if (Performance(row, "yourPerformance").Beats(Performance(row, "opponentPerformance"), length)) Wins.Add((Duel(row), Number(row, "round")));
        return await GoOn(row);
    }

    private async Task<JsonObject?> Race(JsonObject row)
    {
        if (await FetchReplays(row) is not { } replays) return null;
        Assert.False(replays.ContainsKey("opponent"));
        string duel = Duel(row);
        var rival = Performance(row, "opponentPerformance");
        bool isAnswer = State(row) == "Respond";
        for (int attempt = 0; ; attempt++)
        {
            if (await Ask("StartRace", new() { ["challengeId"] = duel, ["vehicleId"] = 1 }) is not { } start || start.ContainsKey("message")) return null;
            if (Happens(0.02)) return null;         // the player's machine crashes
            var run = Drive(isAnswer ? rival : null);
            guest.Host.Clock.Now += TimeSpan.FromSeconds(run.Seconds);
            m_backups[duel] = run;
            if (isAnswer && run.Beats(rival, length))
            {
                Wins.Add((duel, Number(row, "round")));
                if (Happens(0.05)) return null;
                await PostBackup(duel);
                break;
            }
            if (Happens(0.05)) return null;
            if (attempt == k_mostTries || Happens(0.6)) break;
            if (Number(start, "retriesAvailable") == 0 && await Ask("AddRetries", new() { ["competitionId"] = duel, ["retryCount"] = 1 }) == null) break;
            if (!await PostBackup(duel)) break;
        }
        return await GoOn(row);
    }

    // First runs have even results and answers odd ones, so that two runs are never equal.
    private Run Drive(Run? rival)
    {
        int odd = rival == null ? 0 : 1;
        var run = Happens(0.4) ? new Run(length, 60 + chance.Next(1000) * 0.02 + odd * 0.01)
            : new Run(2 * chance.Next(1, length / 2 - 1) + odd, chance.Next(30, 60));
        // If the rival hasn't finished, the race ends as soon as the player has come further.
        return rival is { } other && other.Distance < length && run.Distance > other.Distance ? run with { Distance = other.Distance + 1 } : run;
    }

    /// <summary>If it fails, the player tries again a few times.</summary>
    private async Task<JsonObject?> GoOn(JsonObject row)
    {
        for (int i = 0; i < k_mostTries; i++)
            if (await Progress(row) is { } next) return next;
        return null;
    }

    private async Task<JsonObject?> Progress(JsonObject row)
    {
        if (!await PostBackup(Duel(row))) return null;
        var next = (await Ask("ProgressChallenge", new() { ["challengeId"] = Duel(row) }))?["challenge"]!.AsObject();
        // The player hasn't deleted the duel. So the game has used up the first run without driving.
        if (next == null ? State(row) == "Create" : !next.ContainsKey("challengeId")) Ended.Add(Duel(row));
        return next;
    }

    private async Task<JsonObject?> FetchReplays(JsonObject row)
    {
        if (await Ask("GetChallengeReplayInformation", new() { ["challengeId"] = Duel(row) }) is not { } reply || reply.ContainsKey("message")) return null;
        var replays = reply["replayInformation"]!.AsObject();
        Compare(replays["challenger"], Performance(row, "opponentPerformance"));
        return replays;
    }

    // The recording must belong to the run that the player has to beat.
    private void Compare(JsonNode? replay, Run run)
    {
        if (run.Distance == 0) return;
        string address = replay!["downloadUrl"]!.GetValue<string>();
        Assert.Equal(run.Ghost, guest.Host.Service.Ghost(address.Split('/')[^1]).Result);
    }

    private async Task<bool> PostBackup(string duel)
    {
        if (!m_backups.TryGetValue(duel, out var run)) return true;
        var reply = await Ask("PostChallengeResult",
            new() { ["challengeId"] = duel, ["distanceCovered"] = run.Distance, ["timeTaken"] = run.Seconds, ["vehicleId"] = 1 });
        if (reply == null) return false;
        Assert.False(reply.ContainsKey("message"));
        if (reply["uploadURL"] is { } address && !await Upload(address.GetValue<string>(), run)) return false;
        m_backups.Remove(duel);
        return true;
    }

    private async Task<bool> Upload(string address, Run run)
    {
        if (Happens(0.03)) return false;
        await guest.Host.Service.Upload(address.Split('/')[^1], run.Ghost);
        return !Happens(0.03);
    }

    /// <returns>Null if the request or its reply was lost. Some requests arrive twice.</returns>
    private async Task<JsonObject?> Ask(string name, JsonObject arguments)
    {
        guest.Host.Clock.Now += TimeSpan.FromSeconds(1);
        string id = $"{m_requests++}";
        if (Happens(0.03)) return null;
        var reply = await guest.Ask(name, (JsonObject)arguments.DeepClone(), id);
        if (Happens(0.03)) Assert.Equal(reply.ToJsonString(), (await guest.Ask(name, arguments, id)).ToJsonString());
        return Happens(0.03) ? null : reply;
    }

    private bool Happens(double share) => chance.NextDouble() < share;
}
