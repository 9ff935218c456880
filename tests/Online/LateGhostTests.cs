/*
 * Forces one order of events between a ghost's upload and a better run of the same player. The
 * test holds a table lock so that the upload stops halfway, finishes the better run meanwhile, and
 * then lets the upload go on. Afterwards the replay must not offer the ghost, which belongs to the
 * run of 20 and not to that of 30.
 */
using System.Text.Json.Nodes;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Tests;

public sealed class LateGhostTests
{
    /// <summary>With a database server, two requests of a player are worked on at the same time. The better run comes while the ghost is being stored.</summary>
    [Fact]
    public async Task A_ghost_that_comes_at_the_same_time_as_a_better_run_isnt_taken_for_its()
    {
        Assert.SkipUnless(PostgresServer.IsInstalled, PostgresServer.k_absence);
        var server = new PostgresServer();
        await using var host = await Host.Programs.Start(1, server);
        await using var database = new PostgresDatabase(server.Connection);
        using var anna = await RawClient.Connect(host.Address);
        await anna.Enter("Anna");
        string place = await Finish(20);
        using var web = new HttpClient();
        using var ghost = new MultipartFormDataContent { { new ByteArrayContent([1]), "file", "file" } };
        using ManualResetEventSlim isHeld = new(), mayGoOn = new();
        // Ghosts are first looked for among duels, and have to wait there.
        var holding = database.Run(session =>
        {
            // PostgreSQL keeps this lock until the transaction ends, so the session has to stay
            // open until mayGoOn is set. Plain reads still pass.
            session.Run($"LOCK TABLE legs IN EXCLUSIVE MODE");
            isHeld.Set();
            mayGoOn.Wait();
        });
        isHeld.Wait(TestContext.Current.CancellationToken);
        var sending = web.PostAsync(place, ghost, TestContext.Current.CancellationToken);
        // A lock that isn't granted shows that the upload has arrived and is waiting. Without this
        // loop, the better run could come first.
        while (!await database.Ask(session => session.Any($"SELECT 1 FROM pg_locks WHERE NOT granted")))
            await Task.Delay(10, TestContext.Current.CancellationToken);
        await Finish(30);
        mayGoOn.Set();
        await holding;
        (await sending).Dispose();
        Assert.DoesNotContain("downloadUrl", await anna.AskEvent("GetReplay", """ "track": "Forest1" """));

        async Task<string> Finish(int distance) => JsonNode.Parse((await anna.AskEvent("FinishRace",
            $$""" "track": "Forest1", "distanceCovered": {{distance}}, "timeTaken": 20, "vehicleId": 1, "prestigeValue": 0 """))!)!["scriptData"]!["uploadUrl"]!
            .GetValue<string>();
    }
}
