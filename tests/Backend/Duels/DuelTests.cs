/*
 * Plays duels through the requests that a game sends, and checks what both sides see after each
 * step. A_duel reads a story line by line: it moves the test clock, hands the step to Do, and
 * compares what Describe reads for Anna and Ben with the text after the colon. The other tests use
 * the same helpers to check access, limits, matching, news and ghosts. Each test opens a
 * TestService of its own and moves its clock by hand, so the order of steps and clock changes
 * decides the result.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace BobbleRally.Tests;

/// <summary>
/// Duels between Anna and Ben, on a stage of 1000 m. The state of a player is written as state, round, wins-losses, and retries. "anna 300" is a
/// run of 300 m, "anna 60s" a finish in 60 s. "anna goes on" accepts the result, and "anna stays away" lets an hour pass.
/// </summary>
public sealed class DuelTests
{
    /// <summary>
    /// A start costs a try at once, so "anna 300" leaves 1 of 2. Going on after the answer closes
    /// the round, gives 2 tries again, and lets the one who answered begin the next round. Ben's
    /// 200 m against Anna's 300 m therefore make it 1-0 for Anna, who sees Replay 1, while Ben is
    /// already in Create 2.
    /// </summary>
    [Theory]
    [InlineData("Sides take turns to begin a round", """
        anna begins: Create 1 0-0 2, Waiting 1 0-0 2
        anna 300: Create 1 0-0 1, Waiting 1 0-0 2
        anna goes on: Waiting 1 0-0 2, Respond 1 0-0 2
        ben 200: Waiting 1 0-0 2, Respond 1 0-0 1
        ben goes on: Replay 1 1-0 2, Create 2 0-1 2
        ben 900: Replay 1 1-0 2, Create 2 0-1 1
        ben goes on: Replay 1 1-0 2, Waiting 2 0-1 2
        anna goes on: Respond 2 1-0 2, Waiting 2 0-1 2
        anna 60s: Respond 2 1-0 0, Waiting 2 0-1 2
        anna goes on: Create 3 2-0 2, Replay 2 0-2 2
        """)]
    [InlineData("Who goes on twice has gone on once", """
        anna 60s: Create 1 0-0 1, Waiting 1 0-0 2
        anna goes on: Waiting 1 0-0 2, Respond 1 0-0 2
        anna goes on: Waiting 1 0-0 2, Respond 1 0-0 2
        ben 59s: Waiting 1 0-0 2, Respond 1 0-0 0
        ben goes on: Replay 1 0-1 2, Create 2 1-0 2
        ben goes on: Replay 1 0-1 2, Create 2 1-0 2
        anna goes on: Waiting 2 0-1 2, Create 2 1-0 2
        anna goes on: Waiting 2 0-1 2, Create 2 1-0 2
        """)]
    [InlineData("The best of all tries counts, and equal runs don't win", """
        anna 60s: Create 1 0-0 1, Waiting 1 0-0 2
        anna 500: Create 1 0-0 0, Waiting 1 0-0 2
        anna goes on: Waiting 1 0-0 2, Respond 1 0-0 2
        ben 60s: Waiting 1 0-0 2, Respond 1 0-0 1
        ben 800: Waiting 1 0-0 2, Respond 1 0-0 0
        ben pays: Waiting 1 0-0 2, Respond 1 0-0 1
        ben goes on: Replay 1 1-0 2, Create 2 0-1 2
        """)]
    [InlineData("Equal runs are equal, however a game writes its numbers of single precision", """
        anna 59.900001525878906s: Create 1 0-0 1, Waiting 1 0-0 2
        anna goes on: Waiting 1 0-0 2, Respond 1 0-0 2
        ben 59.9s: Waiting 1 0-0 2, Respond 1 0-0 1
        ben goes on: Replay 1 1-0 2, Create 2 0-1 2
        """)]
    [InlineData("Who starts and never comes back with a run hasn't moved", """
        anna 100: Create 1 0-0 1, Waiting 1 0-0 2
        anna goes on: Waiting 1 0-0 2, Respond 1 0-0 2
        ben starts: Waiting 1 0-0 2, Respond 1 0-0 1
        ben goes on: Waiting 1 0-0 2, Respond 1 0-0 1
        ben starts: Waiting 1 0-0 2, Respond 1 0-0 0
        ben goes on: Replay 1 1-0 2, Create 2 0-1 2
        ben starts: Replay 1 1-0 2, Create 2 0-1 1
        ben starts: Replay 1 1-0 2, Create 2 0-1 0
        ben goes on: over, over
        """)]
    [InlineData("A start that is repeated at once, and a run of another round, don't count", """
        anna starts: Create 1 0-0 1, Waiting 1 0-0 2
        anna starts again: Create 1 0-0 1, Waiting 1 0-0 2
        anna reports 300: Create 1 0-0 1, Waiting 1 0-0 2
        anna goes on: Waiting 1 0-0 2, Respond 1 0-0 2
        anna reports 900: Waiting 1 0-0 2, Respond 1 0-0 2
        ben reports 900: Waiting 1 0-0 2, Respond 1 0-0 2
        """)]
    [InlineData("Another machine of Ben's has kept a run of the first round, and tells of it in the second", """
        anna 300: Create 1 0-0 1, Waiting 1 0-0 2
        anna goes on: Waiting 1 0-0 2, Respond 1 0-0 2
        ben 200: Waiting 1 0-0 2, Respond 1 0-0 1
        ben goes on: Replay 1 1-0 2, Create 2 0-1 2
        ben starts: Replay 1 1-0 2, Create 2 0-1 1
        ben reports 900 of 1: Replay 1 1-0 2, Create 2 0-1 1
        ben goes on: Replay 1 1-0 2, Create 2 0-1 1
        ben reports 100 of 2: Replay 1 1-0 2, Create 2 0-1 1
        ben goes on: Replay 1 1-0 2, Waiting 2 0-1 2
        """)]
    [InlineData("Nobody comes so far in a moment. Who has had the time for it may pay for another try first", """
        anna starts: Create 1 0-0 1, Waiting 1 0-0 2
        anna reports 900 again: Create 1 0-0 1, Waiting 1 0-0 2
        anna reports 900 again: Create 1 0-0 1, Waiting 1 0-0 2
        anna goes on: Create 1 0-0 1, Waiting 1 0-0 2
        anna pays: Create 1 0-0 2, Waiting 1 0-0 2
        anna reports 900: Create 1 0-0 2, Waiting 1 0-0 2
        anna goes on: Waiting 1 0-0 2, Respond 1 0-0 2
        """)]
    [InlineData("Who has won and stays away keeps nobody waiting", """
        anna 300: Create 1 0-0 1, Waiting 1 0-0 2
        anna goes on: Waiting 1 0-0 2, Respond 1 0-0 2
        ben 200: Waiting 1 0-0 2, Respond 1 0-0 1
        ben stays away: Waiting 1 0-0 2, Respond 1 0-0 1
        ben 900: Waiting 1 0-0 2, Respond 1 0-0 0
        ben stays away: Replay 1 0-1 2, Create 2 1-0 2
        ben goes on: Replay 1 0-1 2, Create 2 1-0 2
        """)]
    [InlineData("Either side may end it at any time", """
        anna 100: Create 1 0-0 1, Waiting 1 0-0 2
        ben deletes: over, over
        anna reports 100: over, over
        anna goes on: over, over
        """)]
    public async Task A_duel(string rule, string story)
    {
        // A tie goes to the one who drove first in the round: Ben's 60 s against Anna's 60 s give
        // her the win. So do his 59.9 s against 59.900001525878906 s, which is 59.9 widened from
        // single to double precision. The best try stands, so Anna's 500 m after a finish change
        // nothing.
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        var ben = await service.Enter("Ben");
        await anna.Befriend(ben);
        string id = (await anna.Ask("CreateChallenge", new() { ["opponentId"] = ben.Id }))["challengeStatus"]!["challengeId"]!.GetValue<string>();
        foreach (string line in story.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            // A line without exactly one ": " stops the test and is named in the exception, so a
            // badly written story can't pass unnoticed.
            var (step, expected) = line.Split(": ") is [var first, var second] ? (first, second) : throw new ArgumentException(line);
            var who = step.StartsWith("anna", StringComparison.Ordinal) ? anna : ben;
            string what = step[(step.IndexOf(' ') + 1)..];
            // Time decides what counts, so a minute passes before a step unless it ends in
            // "again". At an unchanged clock, a second start costs no further try, and 900 m
            // reported at the instant of the start don't count. Three minutes after that start the
            // same 900 m do, even with a payment in between.
            if (!what.EndsWith("again", StringComparison.Ordinal)) service.Clock.Now += TimeSpan.FromMinutes(1);
            if (what == "stays away")
            {
                // With the minute from above, 61 minutes pass before TakeTurns lets the service
                // act by itself. Ben stays in Respond 1 after 200 m against 300 m, but once he has
                // driven 900 m the same wait closes the round for him.
                service.Clock.Now += TimeSpan.FromHours(1);
                await service.Service.TakeTurns();
            }
            else await Do(who, id, what);
            // Rule and step stand on both sides, so they can't cause a difference but are named in
            // the message when the views differ.
            Assert.Equal($"{rule}: {step}: {expected}", $"{rule}: {step}: {await Describe(anna)}, {await Describe(ben)}");
        }
        Assert.Empty(service.Failures);
    }

    [Fact]
    public async Task Only_its_players_can_touch_a_duel_and_only_friends_be_challenged()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        var ben = await service.Enter("Ben");
        var carl = await service.Enter("Carl");
        await anna.Befriend(ben);
        string id = (await anna.Ask("CreateChallenge", new() { ["opponentId"] = ben.Id }))["challengeStatus"]!["challengeId"]!.GetValue<string>();
        // Carl isn't part of this duel. His "900" also makes Do assert that the report is answered
        // without "message", so his run is ignored rather than refused, and Anna's view has to
        // stay as it was.
        foreach (string what in (string[])["starts", "pays", "900", "goes on", "deletes"]) await Do(carl, id, what);
        Assert.Equal("Create 1 0-0 2", await Describe(anna));
        foreach (string stranger in (string[])[carl.Id, anna.Id, "house-99", "' OR 1=1 --"])
            Assert.True((await anna.Ask("CreateChallenge", new() { ["opponentId"] = stranger })).ContainsKey("message"));
    }

    /// <summary>Otherwise, friends could use up all the duels that a player may have.</summary>
    [Fact]
    public async Task Nobody_begins_more_duels_than_he_can_follow_and_those_that_others_begin_dont_count()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        var ben = await service.Enter("Ben");
        await anna.Befriend(ben);
        // Ben uses up his ten first, all against Anna. If those counted for her, the first duel
        // that she begins afterwards would be refused.
        foreach (var (who, rival) in new[] { (ben, anna.Id), (anna, "") })
            for (int i = 0; i < 12; i++)
            {
                var reply = await who.Ask("CreateChallenge", new() { ["opponentId"] = rival });
                Assert.Equal(i < 10 ? null : 1, reply["CODE"]?.GetValue<int>());
                // Refused requests carry no challengeStatus and are skipped. The run also moves
                // the clock by a minute, which keeps the next request from being a second press at
                // the same instant.
                if (reply["challengeStatus"] is { } row) await Do(who, row["challengeId"]!.GetValue<string>(), "300");
            }
        await anna.Ask("DeleteChallenge");
        Assert.Equal("over", await Describe(anna));
    }

    /// <summary>Anna's duel is open to anybody. Soon after the first press, Ben may want another one.</summary>
    [Fact]
    public async Task Two_presses_for_a_stranger_give_one_duel()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        var ben = await service.Enter("Ben");
        string open = await Begin(anna);
        await Do(anna, open, "300");
        await Do(anna, open, "goes on");
        // The clock stands still between the two presses, so both give Anna's duel. A minute later
        // a press gives a new one, and pressing again at that instant repeats it.
        Assert.Equal((open, open), (await Begin(ben), await Begin(ben)));
        service.Clock.Now += TimeSpan.FromMinutes(1);
        string next = await Begin(ben);
        Assert.Equal((true, next), (next != open, await Begin(ben)));

        static async Task<string> Begin(Guest who) => (await who.Ask("CreateChallenge"))["challengeStatus"]!["challengeId"]!.GetValue<string>();
    }

    [Fact]
    public async Task Each_player_hears_when_the_other_has_moved_and_nobody_of_his_own_moves()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        var ben = await service.Enter("Ben");
        await anna.Befriend(ben);
        string id = (await anna.Ask("CreateChallenge", new() { ["opponentId"] = ben.Id }))["challengeStatus"]!["challengeId"]!.GetValue<string>();
        // A run alone is no news; going on after it is, and so is deleting. Anna's second "goes
        // on" only leaves the replay, so Ben hears nothing. The null after Ben's run also shows
        // that HearNews doesn't repeat what it told a step earlier.
        foreach (var (who, what, hears) in new[]
            { (anna, "300", null), (anna, "goes on", ben), (ben, "900", null), (ben, "goes on", anna), (anna, "goes on", null), (ben, "deletes", anna) })
        {
            await Do(who, id, what);
            Assert.Equal((what, hears?.Id), (what, await service.HearNews()));
        }
    }

    /// <summary>The game still sends the recording of its first run when the second one, a better one, has been reported.</summary>
    [Fact]
    public async Task A_rival_never_meets_the_ghost_of_a_run_that_has_been_replaced()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        var ben = await service.Enter("Ben");
        await anna.Befriend(ben);
        string id = (await anna.Ask("CreateChallenge", new() { ["opponentId"] = ben.Id }))["challengeStatus"]!["challengeId"]!.GetValue<string>();
        List<string> places = [];
        foreach (string run in (string[])["300", "400"])
        {
            await Do(anna, id, "starts");
            service.Clock.Now += TimeSpan.FromMinutes(1);
            places.Add((await Report(anna, id, run))["uploadURL"]!.GetValue<string>().Split('/')[^1]);
        }
        await Do(anna, id, "goes on");
        foreach (var (place, isThere) in new[] { (0, false), (1, true) })
        {
            // Both recordings arrive after the better run has been reported. Each is a single
            // byte, the index of its run, so the ghost's byte tells where it came from: the upload
            // for 300 m must leave Ben without a ghost, and the one for 400 m must come back as 1.
            await service.Service.Upload(places[place], [(byte)place]);
            var ghost = (await ben.Ask("GetChallengeReplayInformation", new() { ["challengeId"] = id }))["replayInformation"]!["challenger"];
            Assert.Equal(isThere, ghost != null);
            if (isThere) Assert.Equal(place, (await service.Service.Ghost(ghost!["downloadUrl"]!.GetValue<string>().Split('/')[^1]))!.Single());
        }
    }

    /// <summary>
    /// Turns a step into requests. The order of the cases matters: "reports 900 of 1" has to meet
    /// the case with a round before the general one, and a single word is a run only when it is no
    /// command. A misspelled command of one word thus starts a race and then fails when Report
    /// parses it as a number.
    /// </summary>
    private static async Task Do(Guest who, string id, string what)
    {
        switch (what.Split(' '))
        {
            case ["begins"]: break;
            case ["goes", "on"]: await who.Ask("ProgressChallenge", new() { ["challengeId"] = id }); break;
            case ["starts", ..]: await who.Ask("StartRace", new() { ["challengeId"] = id, ["vehicleId"] = 1 }); break;
            case ["reports", var run, "of", var round]: await Report(who, id, run, int.Parse(round, CultureInfo.InvariantCulture)); break;
            // A run that doesn't count, or that comes after the end of the duel, is still answered
            // without "message". Whether it counted shows only in later descriptions.
            case ["reports", var run, ..]: Assert.False((await Report(who, id, run)).ContainsKey("message")); break;
            case ["pays"]: await who.Ask("AddRetries", new() { ["competitionId"] = id, ["retryCount"] = 1 }); break;
            case ["deletes"]: await who.Ask("DeleteChallenge", new() { ["challengeId"] = id }); break;
            case [var run]:
                // A bare run such as "300" costs a try through its start and takes a minute, so in
                // A_duel two minutes pass for it.
                await Do(who, id, "starts");
                who.Host.Clock.Now += TimeSpan.FromMinutes(1);
                await Do(who, id, $"reports {run}");
                break;
            default: throw new ArgumentException(what);
        }
    }

    /// <summary>
    /// "60s" is sent as 1000 m in 60 s, and "300" as 300 m in 30 s. The invariant culture keeps
    /// 59.9 the same on machines that write a decimal comma. Without a round, null is sent for it.
    /// </summary>
    private static Task<JsonObject> Report(Guest who, string id, string run, int? round = null)
    {
        bool arrives = run.EndsWith('s');
        double number = double.Parse(run.TrimEnd('s'), CultureInfo.InvariantCulture);
        return who.Ask("PostChallengeResult",
            new() { ["challengeId"] = id, ["distanceCovered"] = arrives ? 1000 : (int)number, ["timeTaken"] = arrives ? number : 30,
                ["vehicleId"] = 1, ["round"] = round });
    }

    /// <summary>
    /// Asks with acceptChallenge 0, because 1 can take up a new duel, as in HouseDuelTests. Exactly
    /// one row is described; a list of any other length reads as "over", so a story has to keep to
    /// a single duel.
    /// </summary>
    private static async Task<string> Describe(Guest who)
    {
        var list = (await who.Ask("GetMPStatus", new() { ["acceptChallenge"] = 0 }))["challenges"]!.AsArray();
        return list is [{ } row] ? $"{row["state"]} {row["round"]} {row["wins"]}-{row["losses"]} {row["retriesAvailable"]}" : "over";
    }
}
