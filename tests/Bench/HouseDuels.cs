/*
 * Measures how long FinishRace takes while the service's own player answers thousands of duels.
 * Play has all challengers log in, start a duel and post a result, then sends races until the
 * database shows no first-round answer outstanding. Measure turns the times into two rows.
 */
using System.Diagnostics;
using System.Text.Json.Nodes;
using BobbleRally.Backend;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Bench;

/// <summary>Three thousand players challenge the service's own players at once, who all answer within seconds. Others shouldn't notice.</summary>
internal static class HouseDuels
{
    private const int k_duels = 3000, k_pace = 5;       // milliseconds

    public static IEnumerable<Row> Measure()
    {
        // Blocks until the run is over, since an iterator of this type can't await.
        var (slowest, last) = Play().Result;
        yield return new($"Changes while house players answer in {k_duels} duels: 99 % within", $"{slowest:F0} ms", "50 ms");
        yield return new("The last of them has answered after", $"{last:F0} s", "12 s");
    }

    private static async Task<(double Slowest, double Last)> Play()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        var clock = new EarlyClock();
        await using var database = new SqliteDatabase(Path.Combine(folder, "service.db"), readers: 4);
        var catalogue = Catalogue.Read(Path.Combine(AppContext.BaseDirectory, "content"));
        var service = new Service(database, new ServiceSetup(catalogue) { Clock = clock, Networks = new TestSocialNetworks() });
        var duels = await Task.WhenAll(Enumerable.Range(0, k_duels).Select(number => Challenge(service, $"{number}")));
        // Must come after StartRace and before the results: the drives claim 50 seconds, which
        // have then passed on the clock.
        clock.Ahead = TimeSpan.FromMinutes(2);
        await Task.WhenAll(duels.Select(duel => Drive(service, duel.Line, duel.Id)));
        var times = new List<Task<double>>();
        long start = Stopwatch.GetTimestamp();
        // The races aren't awaited here, so a slow answer doesn't delay the next request. The
        // remainder goes through the players in turn, each on his own line.
        for (; await database.Ask(session => session.Any($"SELECT 1 FROM duels WHERE is_answering = 1 AND round = 1")); await Task.Delay(k_pace))
            times.Add(Race(service, duels[times.Count % k_duels].Line));
        double last = Stopwatch.GetElapsedTime(start).TotalSeconds;
        // Also waits for races still under way when the last duel was answered.
        var sorted = (await Task.WhenAll(times)).Order().ToArray();
        // Closed early, because an open file can keep the folder from being deleted.
        await database.DisposeAsync();
        Directory.Delete(folder, recursive: true);
        // With 2000 races this is number 1980 in ascending order, counted from 0.
        return (sorted[sorted.Length * 99 / 100], last);
    }

    /// <summary>
    /// Returns the duel's id as a finished JSON member, which later requests insert as it is.
    /// </summary>
    private static async Task<(Line Line, string Id)> Challenge(Service service, string name)
    {
        var line = new Line("");
        await service.Answer($$"""{"@class": ".FacebookConnectRequest", "accessToken": "test:{{name}}:{{name}}"}""", line);
        var duel = await Ask(service, line, "CreateChallenge", "\"opponentId\": \"house-1\"");
        string id = $"\"challengeId\": {duel["scriptData"]!["challengeStatus"]!["challengeId"]!.ToJsonString()}";
        await Ask(service, line, "StartRace", id);
        return (line, id);
    }

    /// <summary>
    /// The result must be in before the duel can progress.
    /// </summary>
    private static async Task Drive(Service service, Line line, string duel)
    {
        await Ask(service, line, "PostChallengeResult", $"{duel}, \"distanceCovered\": 500, \"timeTaken\": 50, \"vehicleId\": 1");
        await Ask(service, line, "ProgressChallenge", duel);
    }

    private static async Task<double> Race(Service service, Line line)
    {
        long start = Stopwatch.GetTimestamp();
        await Ask(service, line, "FinishRace", "\"track\": \"Forest1\", \"distanceCovered\": 20, \"timeTaken\": 5, \"vehicleId\": 1, \"prestigeValue\": 0");
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>
    /// The arguments are members without braces, placed inside the request's own.
    /// </summary>
    private static async Task<JsonNode> Ask(Service service, Line line, string name, string arguments) => JsonNode.Parse(
        await service.Answer($$"""{"@class": ".LogEventRequest", "eventKey": "{{name}}", {{arguments}}}""", line))!;

    // Lets the service's players answer without waiting.
    private sealed class EarlyClock : TimeProvider
    {
        /// <summary>
        /// Added to the real time, which runs on, so timers aren't affected.
        /// </summary>
        public TimeSpan Ahead { get; set; }

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead;
    }
}
