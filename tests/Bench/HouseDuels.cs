using System.Diagnostics;
using System.Text.Json.Nodes;
using BobbleRally.Backend;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Bench;

/// <summary>Three thousand players challenge the service's own players at once, who all answer within seconds. Others shouldn't notice.</summary>
internal static class HouseDuels
{
    private const int k_duels = 3000, k_pace = 5;       // milliseconds

    public static IEnumerable<Row> Measure()
    {
        var (slowest, last) = Play().Result;
        yield return new($"Changes while house players answer in {k_duels} duels: 99 % within", $"{slowest:F0} ms", "50 ms");
        yield return new("The last of them has answered after", $"{last:F0} s", "12 s");
    }

    private static async Task<(double Slowest, double Last)> Play()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        var clock = new EarlyClock();
        await using var database = new SqliteDatabase(Path.Combine(folder, "service.db"), readers: 4);
        var service = new Service(database, new ServiceSetup(Catalogue.Read(Path.Combine(AppContext.BaseDirectory, "content"))) { Clock = clock });
        var duels = await Task.WhenAll(Enumerable.Range(0, k_duels).Select(number => Challenge(service, $"{number}")));
        clock.Ahead = TimeSpan.FromMinutes(2);
        await Task.WhenAll(duels.Select(duel => Drive(service, duel.Secret, duel.Id)));
        var times = new List<Task<double>>();
        long start = Stopwatch.GetTimestamp();
        for (; await database.Ask(session => session.Any($"SELECT 1 FROM duels WHERE is_answering = 1 AND round = 1")); await Task.Delay(k_pace))
            times.Add(Race(service, duels[times.Count % k_duels].Secret));
        double last = Stopwatch.GetElapsedTime(start).TotalSeconds;
        var sorted = (await Task.WhenAll(times)).Order().ToArray();
        await database.DisposeAsync();
        Directory.Delete(folder, recursive: true);
        return (sorted[sorted.Length * 99 / 100], last);
    }

    private static async Task<(string Secret, string Id)> Challenge(Service service, string name)
    {
        var player = JsonNode.Parse(
            (await service.Answer($$"""{"@class": ".DeviceAuthenticationRequest", "deviceKey": "{{name.PadRight(40, '.')}}"}""", "")).Reply)!;
        string secret = player["secret"]!.GetValue<string>();
        var duel = await Ask(service, secret, "CreateChallenge", "\"opponentId\": \"house-1\"");
        string id = $"\"challengeId\": {duel["scriptData"]!["challengeStatus"]!["challengeId"]!.ToJsonString()}";
        await Ask(service, secret, "StartRace", id);
        return (secret, id);
    }

    private static async Task Drive(Service service, string secret, string duel)
    {
        await Ask(service, secret, "PostChallengeResult", $"{duel}, \"distanceCovered\": 500, \"timeTaken\": 50, \"vehicleId\": 1");
        await Ask(service, secret, "ProgressChallenge", duel);
    }

    private static async Task<double> Race(Service service, string secret)
    {
        long start = Stopwatch.GetTimestamp();
        await Ask(service, secret, "FinishRace", "\"track\": \"Forest1\", \"distanceCovered\": 20, \"timeTaken\": 5, \"vehicleId\": 1, \"prestigeValue\": 0");
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    private static async Task<JsonNode> Ask(Service service, string secret, string name, string arguments) => JsonNode.Parse(
        (await service.Answer($$"""{"@class": ".LogEventRequest", "eventKey": "{{name}}", "secret": "{{secret}}", {{arguments}}}""", "")).Reply)!;

    // Lets the service's players answer without waiting.
    private sealed class EarlyClock : TimeProvider
    {
        public TimeSpan Ahead { get; set; }

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + Ahead;
    }
}
