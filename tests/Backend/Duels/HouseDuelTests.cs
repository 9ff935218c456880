/*
 * Lets Anna play against the service's own players and checks when they answer, how strong they
 * are, and how long a duel is kept. Drive sends a whole run with its recording and goes on, which
 * passes the turn; Answer then moves the clock and calls TakeTurns, in which the house player
 * makes his move. Nothing happens on the house's side until a test calls TakeTurns, so its place
 * between the clock changes matters. The last test needs no service and calls HouseDriver
 * directly.
 */
using System.Text.Json.Nodes;
using BobbleRally.Backend.Duels;

namespace BobbleRally.Tests;

/// <summary>Anna is the only player on her machine, so she plays against the service's own players.</summary>
public sealed class HouseDuelTests
{
    private const int k_length = 1000;

    [Fact]
    public async Task A_new_player_finds_a_challenge_and_a_rival_of_his_strength_for_every_round()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        Assert.True((await anna.Ask("GetHomeScreenStatus"))["multiPlayer"]!["proposalPresent"]!.GetValue<bool>());
        var taken = await anna.Ask("GetMPStatus", new() { ["acceptChallenge"] = 1 });
        string duel = taken["takenChallengeId"]!.GetValue<string>();
        // Asking a second time must give the same duel and not take up another one.
        Assert.Equal(duel, (await anna.Ask("GetMPStatus", new() { ["acceptChallenge"] = 1 }))["takenChallengeId"]!.GetValue<string>());

        var row = await Row(anna);
        Assert.Equal(("Respond", "Pip (CPU)"), (row["state"]!.GetValue<string>(), row["opponentName"]!.GetValue<string>()));
        for (int round = 1; round <= 20; round++)
        {
            // Anna finishes two races of three. She is sometimes faster and sometimes slower than all recordings.
            (int distance, double seconds) = round % 3 == 0 ? (300, 20) : (k_length, 52 + 1.5 * round);
            // A pass begins in Respond. Answering brings Anna to Create for the next round, so she
            // drives the same run once more before she has to wait. The variable round therefore
            // counts passes and not the rounds of the duel.
            row = await Drive(anna, duel, distance, seconds);
            if (row["state"]!.GetValue<string>() == "Create") row = await Drive(anna, duel, distance, seconds);
            Assert.Equal("Waiting", row["state"]!.GetValue<string>());
            row = await Answer(service, anna);
            Assert.Equal("Replay", row["state"]!.GetValue<string>());
            // For Anna's 300 m the rival has to come 210 to 360 m far. When he finishes, his time
            // counts too: against her 53.5 s of the first pass it must lie between 48.15 and 58.85
            // s.
            Assert.InRange(Distance(row), 0.7 * distance, 1.2 * distance);
            if (Distance(row) == k_length) Assert.InRange(row["opponentPerformance"]!["timeTaken"]!.GetValue<double>(), 0.9 * seconds, 1.1 * seconds);
            row = (await anna.Ask("ProgressChallenge", new() { ["challengeId"] = duel }))["challenge"]!.AsObject();
            Assert.Equal("Respond", row["state"]!.GetValue<string>());
        }
        Assert.InRange(row["losses"]!.GetValue<int>(), 5, 30);
        Assert.InRange(row["wins"]!.GetValue<int>(), 10, 35);
        Assert.Empty(service.Failures);
    }

    [Fact]
    public async Task Whom_nobody_else_challenges_is_answered_once_whoever_looks_after_it()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        var other = service.Open();
        string duel = (await anna.Ask("CreateChallenge"))["challengeStatus"]!["challengeId"]!.GetValue<string>();
        Assert.Equal("AwaitingOpponent", (await Drive(anna, duel, 400, 30))["state"]!.GetValue<string>());
        service.Clock.Now += TimeSpan.FromMinutes(1);
        // Two services look after the same duel at the same time. Only one answer may be stored,
        // so wins and losses add up to 1 whoever of the two was first; which side wins is left
        // open.
        await Task.WhenAll(service.Service.TakeTurns(), other.TakeTurns());
        var row = await Row(anna);
        Assert.Equal(("Replay", 1, 1),
            (row["state"]!.GetValue<string>(), row["round"]!.GetValue<int>(), row["wins"]!.GetValue<int>() + row["losses"]!.GetValue<int>()));
    }

    [Fact]
    public async Task A_duel_that_its_maker_has_left_half_way_isnt_thrown_away()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        string duel = (await anna.Ask("CreateChallenge"))["challengeStatus"]!["challengeId"]!.GetValue<string>();
        Assert.Equal("", (await Row(anna))["opponentName"]!.GetValue<string>());
        // Until the first start the row has an empty opponentName. Starting alone, without any
        // run, is enough to give the duel a named opponent.
        await anna.Ask("StartRace", new() { ["challengeId"] = duel });
        Assert.NotEqual("", (await Row(anna))["opponentName"]!.GetValue<string>());
    }

    [Fact]
    public async Task After_two_weeks_without_a_move_nothing_is_left()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        var ben = await service.Enter("Ben");
        await anna.Befriend(ben);
        string duel = (await anna.Ask("CreateChallenge", new() { ["opponentId"] = ben.Id }))["challengeStatus"]!["challengeId"]!.GetValue<string>();
        await Drive(anna, duel, 400, 30);
        var replays = await ben.Ask("GetChallengeReplayInformation", new() { ["challengeId"] = duel });
        string ghost = replays["replayInformation"]!["challenger"]!["downloadUrl"]!.GetValue<string>().Split('/')[^1];
        // The days add up: at 13 both the duel and its ghost are there, at 15 both must be gone.
        // TakeTurns does the clearing, so it has to follow each change of the clock.
        foreach (var (days, isThere) in new[] { (13, true), (2, false) })
        {
            service.Clock.Now += TimeSpan.FromDays(days);
            await service.Service.TakeTurns();
            Assert.Equal((isThere, isThere), ((await ben.Ask("GetMPStatus"))["challenges"]!.AsArray().Count == 1, await service.Service.Ghost(ghost) != null));
        }
    }

    /// <summary>With equal distances, nobody would know who has won. No recording is longer than 600 m.</summary>
    [Fact]
    public void A_house_player_never_comes_exactly_as_far_as_the_player()
    {
        // Each distance short of the finish is tried with 20 fixed seeds, so a failure can be
        // repeated. Above 600 m the house player has to go on beyond his recordings. The full 1000
        // m are left out, because two finishers are told apart by their times.
        Recording[] recordings = [TestService.Recorded(300, 20), TestService.Recorded(600, 40)];
        for (int distance = 0; distance < k_length; distance++)
            for (int seed = 0; seed < 20; seed++)
                Assert.NotEqual(distance, HouseDriver.Drive(recordings, new(distance, 30, 1), k_length, new Random(seed)).Run.Distance);
    }

    private static double Distance(JsonObject row) => row["opponentPerformance"]!["distanceCovered"]!.GetValue<double>();

    /// <summary>
    /// The rival mustn't answer within a second of Anna's move, but must have done so 16 seconds
    /// after it. The first TakeTurns is there to show that he still waits.
    /// </summary>
    private static async Task<JsonObject> Answer(TestService service, Guest player)
    {
        service.Clock.Now += TimeSpan.FromSeconds(1);
        await service.Service.TakeTurns();
        Assert.Equal("Waiting", (await Row(player))["state"]!.GetValue<string>());
        service.Clock.Now += TimeSpan.FromSeconds(15);
        await service.Service.TakeTurns();
        return await Row(player);
    }

    private static async Task<JsonObject> Row(Guest player) => (await player.Ask("GetMPStatus"))["challenges"]![0]!.AsObject();

    /// <summary>
    /// The first minute sets this start apart from an earlier one, as a start repeated at once
    /// doesn't count. The second gives the run time to have been driven. The recording goes to the
    /// place named by the last segment of uploadURL, before going on passes the turn.
    /// </summary>
    private static async Task<JsonObject> Drive(Guest player, string duel, int distance, double seconds)
    {
        player.Host.Clock.Now += TimeSpan.FromMinutes(1);
        await player.Ask("StartRace", new() { ["challengeId"] = duel });
        player.Host.Clock.Now += TimeSpan.FromMinutes(1);
        var reply = await player.Ask("PostChallengeResult",
            new() { ["challengeId"] = duel, ["distanceCovered"] = distance, ["timeTaken"] = seconds, ["vehicleId"] = 1 });
        await player.Host.Service.Upload(reply["uploadURL"]!.GetValue<string>().Split('/')[^1], [1, 2, 3]);
        return (await player.Ask("ProgressChallenge", new() { ["challengeId"] = duel }))["challenge"]!.AsObject();
    }
}
