/*
 * Puts the online service, in a process of its own, under the load of a thousand simulated players
 * and reports answers per second, response times, processor time and memory. The same connected
 * players go through three phases: a warm-up whose results are dropped, a steady phase at a wanted
 * rate, and one without pauses. During the steady phase, a second copy of this program runs Onlook
 * with a few players and prints one number, which Measure reads from its output. All phases go
 * through Play, which starts a task for each player and gathers their response times in one shared
 * bag.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text.Json.Nodes;
using BobbleRally.Tests;

namespace BobbleRally.Bench;

/// <summary>A thousand players at once use one service with SQLite: each logs in, races, sends a ghost and opens the leaderboard.</summary>
internal static class OnlinePlayers
{
    /// <summary>
    /// The first argument by which the program knows that it was started as the onlookers' process.
    /// The address of the service follows it.
    /// </summary>
    public const string k_onlookers = "onlookers";

    /// <summary>
    /// Forty players with a request every 200 ms add only about 200 requests a second to the load.
    /// </summary>
    private const int k_onlookingPlayers = 40, k_onlookingPace = 200;       // milliseconds

    private const int k_players = 1000, k_seconds = 12, k_warmUp = 6, k_wantedPerSecond = 5000;

    public static IEnumerable<Row> Measure()
    {
        using var service = new ServiceProcess();
        var players = Enter(service.Address, k_players, "Player").Result;
        // The time between two requests of one player: 1000 players / 5000 requests a second = 0.2
        // s.
        var pace = TimeSpan.FromSeconds((double)k_players / k_wantedPerSecond);
        Play(players, pace, k_warmUp).Wait();
        // Must start before the steady phase, as it measures during it. Its 2 s of warm-up and 7 s
        // of measuring leave about 3 of the 12 s for starting and connecting; with longer times,
        // it would outlast the load.
        using var onlookers = Process.Start(
            new ProcessStartInfo("dotnet", [typeof(OnlinePlayers).Assembly.Location, k_onlookers, $"{service.Address}"]) { RedirectStandardOutput = true })!;
        var steady = Play(players, pace, k_seconds).Result;
        yield return new($"{k_players} players who want {k_wantedPerSecond} requests a second: answered", $"{steady.PerSecond:F0}", $"{k_wantedPerSecond}");
        // Waits here until the other process has printed its result.
        yield return new("  99 % within, as others see it who share no process with them", $"{onlookers.StandardOutput.ReadLine()} ms", "20 ms");
        yield return new("  99 % within, with what the thousand wait for each other", $"{steady.Slowest:F0} ms", "20 ms");
        // Taken just before the fast phase, so that the difference below holds only the work for
        // that phase. Were it 24 s for 10,000 requests a second over 12 s, a request would cost
        // 24,000 ms / 120,000 = 0.2 ms.
        double used = service.ProcessorTime;
        var fast = Play(players, TimeSpan.Zero, k_seconds).Result;
        yield return new($"{k_players} players as fast as they can: requests a second", $"{fast.PerSecond:F0}", "more");
        yield return new("Processor time for a request",
            $"{(service.ProcessorTime - used) * 1000 / (fast.PerSecond * k_seconds):F2} ms", "what the cores allow");
        yield return new("Memory of the service", $"{service.Memory >> 20} MB", "under 500 MB");
        foreach (var player in players) player.Dispose();
    }

    /// <summary>Measures the response time with a few players in another process, because the thousand players also wait for each other.</summary>
    public static async Task<string> Onlook(Uri service)
    {
        var players = await Enter(service, k_onlookingPlayers, "Onlooker");
        var pace = TimeSpan.FromMilliseconds(k_onlookingPace);
        await Play(players, pace, 2);
        return $"{(await Play(players, pace, k_seconds - 5)).Slowest:F0}";
    }

    private static async Task<RawClient[]> Enter(Uri service, int count, string name)
    {
        var players = new List<RawClient>();
        // Players connect in groups of 50, and the next group waits for the whole one before, so
        // that the service doesn't get a thousand logins at once.
        foreach (var some in Enumerable.Range(0, count).Chunk(50))
            players.AddRange(await Task.WhenAll(some.Select(async number =>
            {
                var player = await RawClient.Connect(service);
                await player.Enter($"{name} {number}");
                return player;
            })));
        return [.. players];
    }

    /// <param name="pace">The time between two requests of a player.</param>
    private static async Task<(double PerSecond, double Slowest)> Play(RawClient[] players, TimeSpan pace, int seconds)
    {
        // Players add their times from many threads at once, which a plain list wouldn't bear.
        var times = new ConcurrentBag<double>();
        using var web = new HttpClient(new SocketsHttpHandler { MaxConnectionsPerServer = 50 });
        long start = Stopwatch.GetTimestamp();
        await Task.WhenAll(players.Select(
            (player, number) => Task.Run(() => Play(player, number, pace, seconds - Stopwatch.GetElapsedTime(start).TotalSeconds, web, times))));
        var sorted = times.Order().ToArray();
        // The rate uses the time that really passed, including the last answers. Of 60,000 sorted
        // times, the one at index 59,400 is taken, which leaves out the slowest hundredth. At
        // least one request must have been answered, or there is nothing at that index.
        return (sorted.Length / Stopwatch.GetElapsedTime(start).TotalSeconds, sorted[sorted.Length * 99 / 100]);
    }

    private static async Task Play(RawClient player, int number, TimeSpan pace, double seconds, HttpClient web, ConcurrentBag<double> times)
    {
        // Seeded with the player's number, so players differ from each other but make the same
        // draws in each run.
        var luck = new Random(number);
        long start = Stopwatch.GetTimestamp();
        await Task.Delay(pace * luck.NextDouble());
        // The random start spreads the players, so that they don't all race at the same moment.
        for (int turn = luck.Next(50); Stopwatch.GetElapsedTime(start).TotalSeconds < seconds; turn++)
        {
            long asked = Stopwatch.GetTimestamp();
            // Of five turns in a row, one is a race, one asks for the time and three open a
            // leaderboard.
            var reply = await (turn % 5 == 0 ? Race(player, luck)
                : turn % 5 == 1 ? player.AskEvent("GetServerTime")
                : player.AskEvent("GetLeaderboard", $""" "track": "Forest{1 + luck.Next(10)}", "scopeSize": 10 """));
            // Noted before the upload, so that a ghost's way to the service doesn't count as
            // response time.
            times.Add(Stopwatch.GetElapsedTime(asked).TotalMilliseconds);
            // A multiple of 50 is also one of 5, so this reply belongs to a race. One race in ten
            // thus sends a ghost, if the reply has an address for it.
            if (turn % 50 == 0 && AddressIn(reply) is { } address) await Upload(web, address);
            // Waits only for what is left of the pace: with 200 ms and an answer after 30 ms, 170
            // ms. A player who is late goes on at once but doesn't make up for lost turns, so a
            // slow service shows as a lower rate.
            if (pace - Stopwatch.GetElapsedTime(asked) is var rest && rest > TimeSpan.Zero) await Task.Delay(rest);
        }
    }

    private static Task<string?> Race(RawClient player, Random luck) => player.AskEvent(
        "FinishRace",
        $""" "track": "Forest{1 + luck.Next(10)}", "distanceCovered": {luck.Next(900)}, "timeTaken": {20 + luck.Next(60)}.25, "vehicleId": 1, "prestigeValue": 0 """);

    /// <summary>
    /// No reply, or one without script data or address, gives null, and then nothing is sent.
    /// </summary>
    private static string? AddressIn(string? reply) => JsonNode.Parse(reply ?? "{}")!["scriptData"]?["uploadUrl"]?.GetValue<string>();

    private static async Task Upload(HttpClient web, string address)
    {
        using var form = new MultipartFormDataContent { { new ByteArrayContent(new byte[16_000]), "file", "file" } };
        using var answer = await web.PostAsync(new Uri(address), form);
    }
}
