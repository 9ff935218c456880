/*
 * Compares the time the service takes to answer a leaderboard question when the stage has a
 * thousand runs and when it has a million. For each size, a new SQLite database in a temporary
 * folder is filled directly through a session, then one test player connects, finishes a race and
 * asks for the same board again and again. The result is the mean time of an answer, and the goal
 * is that both sizes give about the same.
 */
using System.Diagnostics;
using BobbleRally.Backend;
using BobbleRally.Backend.Accounts;
using BobbleRally.Backend.Events;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Bench;

/// <summary>Measures whether players have to wait on a stage with a very long leaderboard.</summary>
internal static class LargeBoards
{
    private const int k_asks = 2000;

    private static readonly int[] s_sizes = [1_000, 1_000_000];

    public static IEnumerable<Row> Measure() => s_sizes.Select(static runs =>
        new Row($"A place on a board of {runs:N0} runs", $"{MillisecondsOn(runs).Result:F2} ms", "the same on both"));

    private static async Task<double> MillisecondsOn(int runs)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        await using (var database = new SqliteDatabase(Path.Combine(folder, "service.db")))
        {
            var catalogue = new Catalogue(new Dictionary<string, int> { ["Hill"] = 1000 }, new HashSet<int> { 1 });
            var service = new Service(database, new ServiceSetup(catalogue) { Networks = new TestSocialNetworks() });
            // The rows go in without the service, as sending a million races through it would take
            // far longer than the measurement.
            await database.Run(session => Fill(session, runs));
            var line = new Line("");
            await service.Answer("""{"@class": ".FacebookConnectRequest", "accessToken": "test:1:Anna"}""", line);
            const string Run = """ "distanceCovered": 500, "timeTaken": 50, "vehicleId": 1, "prestigeValue": 0 """;
            await service.Answer($$"""{"@class": ".LogEventRequest", "eventKey": "FinishRace", "track": "Hill", {{Run}}}""", line);
            const string Question = """{"@class": ".LogEventRequest", "eventKey": "GetLeaderboard", "track": "Hill", "scopeSize": 10}""";
            // This first answer isn't timed, so that work done only once doesn't count in the
            // mean.
            await service.Answer(Question, line);
            long start = Stopwatch.GetTimestamp();
            for (int i = 0; i < k_asks; i++) await service.Answer(Question, line);
            double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds / k_asks;
            // The database must be closed before its folder is deleted. The "await using" above
            // disposes it once more at the end of the block, so DisposeAsync has to bear a second
            // call.
            await database.DisposeAsync();
            Directory.Delete(folder, recursive: true);
            return time;
        }
    }

    private static void Fill(Session session, int runs)
    {
        // The fixed seed gives the same runs each time, and the small board equals the first
        // thousand runs of the large one.
        var luck = new Random(1);
        for (int i = 0; i < runs; i++)
        {
            string player = $"player {i}";
            int distance = luck.Next(1000);
            // Hundredths of a second, from 0 to 99.99: a draw of 1234 gives 12.34.
            double seconds = luck.Next(10_000) / 100.0;
            long score = Standings.Score(distance, seconds);
            session.Run($"INSERT INTO players (id, name, friend_code, created, seen) VALUES ({player}, {player}, {player}, 0, 0)");
            session.Run($"INSERT INTO runs (stage, player, score, distance, seconds, vehicle, prestige) VALUES ('Hill', {player}, {score}, {distance}, {seconds}, 1, 0)");
            // The standings are kept apart from the runs, so each inserted run must be entered
            // here too. Null stands for the old score, as each player has only this one run.
            Standings.Replace(session, "Hill", null, score);
        }
    }
}
