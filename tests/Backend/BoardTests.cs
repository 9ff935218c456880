/*
 * Tests leaderboards, ghosts, friends and duels through the replies that a game would get. Each
 * test starts its own TestService, lets guests enter it and sends their runs and questions in a
 * fixed order, since later replies depend on what was reported before. Ghosts take a second step:
 * the reply to a run that counts brings an address, and its last part is the key under which the
 * recording is uploaded and read. Board fetches the rows of the track "Hill" for the tests that
 * compare places.
 */
using System.Text.Json.Nodes;
using BobbleRally.Backend.Events;

namespace BobbleRally.Tests;

public sealed class BoardTests
{
    [Fact]
    public async Task Only_a_better_run_counts_and_brings_a_place_for_its_ghost()
    {
        // Distance goes before time: 300 in 10 seconds doesn't beat 400 in 50, while 400 in 49
        // does. The last run is worse than 1030 in 88 both ways.
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        (int Distance, double Seconds, bool Counts)[] runs =
            [(400, 50, true), (300, 10, false), (400, 49, true), (1000, 90, true), (1000, 95, false), (1030, 88, true), (1000, 88.5, false)];
        foreach (var (distance, seconds, counts) in runs)
        {
            var reply = await anna.Race("Hill", distance, seconds);
            Assert.Equal(counts, reply.ContainsKey("uploadUrl"));
            // A tenth of the distance fits into one byte and marks the recording, so the 103 at
            // the end can only come from the run over 1030.
            if (counts) await service.Service.Upload(reply["uploadUrl"]!.GetValue<string>().Split('/')[^1], [(byte)(distance / 10)]);
        }
        var replay = (await anna.Ask("GetReplay", new() { ["track"] = "Hill" }))["replay"]!;
        Assert.Equal((1030, 88), (replay["distanceCovered"]!.GetValue<int>(), replay["timeTaken"]!.GetValue<double>()));
        Assert.Equal([103], await service.Service.Ghost(replay["downloadUrl"]!.GetValue<string>().Split('/')[^1]));
    }

    /// <summary>The game still sends the recording of the first run when the second one, a better one, has been reported.</summary>
    [Fact]
    public async Task The_ghost_of_a_run_that_has_been_replaced_takes_no_place()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        List<string> places = [];
        // Both runs are reported before anything is uploaded, so the first place is already out of
        // date when its recording arrives.
        foreach (int distance in (int[])[400, 500]) places.Add((await anna.Race("Hill", distance, 50))["uploadUrl"]!.GetValue<string>().Split('/')[^1]);
        await service.Service.Upload(places[0], [1]);
        // The late upload must neither fail nor show up as the replay of the better run, which has
        // no recording yet.
        Assert.False((await anna.Ask("GetReplay", new() { ["track"] = "Hill" })).ContainsKey("replay"));
        await service.Service.Upload(places[1], [2]);
        Assert.True((await anna.Ask("GetReplay", new() { ["track"] = "Hill" })).ContainsKey("replay"));
    }

    [Fact]
    public async Task Everybody_sees_himself_among_his_neighbours_with_his_true_place()
    {
        // Players 0 to 19 cover 1000 and are ordered by time. Players 20 to 29 get only 880 down
        // to 871 and are ordered by distance. They report from the worst to the best, so the order
        // of arrival can't produce the right places by chance.
        await using var service = new TestService();
        var players = new List<Guest>();
        for (int i = 0; i < 30; i++) players.Add(await service.Enter($"Player {i}"));
        // Player 0 is the best. Players 7 and 8 have the same time.
        for (int i = 29; i >= 0; i--) await players[i].Race("Hill", i < 20 ? 1000 : 900 - i, i == 8 ? 67 : 60 + i);
        // With 40 seconds player 25 would lead the board, so any trace of him after the removal
        // would shift all the places below.
        await players[25].Race("Hill", 1000, 40);
        await players[25].Ask("RemoveMeFromLeaderboards");
        foreach (int i in (int[])[0, 3, 12, 19, 24, 29])
        {
            // Players 0 and 29 stand at the ends of the board, where neighbours are missing on one
            // side. They still get four rows.
            var entries = await Board(players[i], 4);
            int own = entries.FindIndex(entry => entry["userId"]!.GetValue<string>() == players[i].Id);
            Assert.Equal(4, entries.Count);
            // Player 24 has place 25, and player 29 has place 29 because number 25 is gone. Player
            // 12 has place 13, so the two with the same time take up two places.
            Assert.Equal(i < 25 ? i + 1 : i, entries[own]["rank"]!.GetValue<int>());
            Assert.Equal(Enumerable.Range(entries[0]["rank"]!.GetValue<int>(), 4), entries.Select(entry => entry["rank"]!.GetValue<int>()));
        }
    }

    [Fact]
    public async Task On_a_track_that_got_shorter_old_and_new_runs_are_compared_by_their_times()
    {
        // All three runs reach the new length of 900, so 65, 70 and 75 seconds decide. By
        // distance, the order would be Anna, Ben, Carl.
        await using var service = new TestService();
        var old = await service.Enter("Anna");
        var last = await service.Enter("Ben");
        var young = await service.Enter("Carl");
        await old.Race("Hill", 1000, 70);
        await last.Race("Hill", 950, 75);
        service.Restart("Hill", 900);
        await service.Service.Begin();
        await young.Race("Hill", 900, 65);
        Assert.Equal([young.Id, old.Id, last.Id], (await Board(old, 3)).Select(entry => entry["userId"]!.GetValue<string>()));
        // Anna's 60 seconds replace her 70 although she drove 1000 before and only 900 now.
        await old.Race("Hill", 900, 60);
        Assert.Equal([(old.Id, 1), (young.Id, 2), (last.Id, 3)],
            (await Board(last, 3)).Select(entry => (entry["userId"]!.GetValue<string>(), entry["rank"]!.GetValue<int>())));
    }

    [Fact]
    public void A_hundredth_of_a_second_makes_a_place()
    {
        // The times go from 0 to 59.99 seconds. If two neighbours had the same score, Distinct
        // would shorten the list, and if a slower time scored higher, the sorted list would
        // differ.
        var scores = Enumerable.Range(0, 6000).Select(hundredths => Standings.Score(1000, hundredths / 100.0)).ToList();
        Assert.Equal(scores.Distinct().OrderDescending(), scores);
    }

    [Fact]
    public async Task Friends_are_found_by_code_and_have_a_board_of_their_own()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        var ben = await service.Enter("Ben");
        var carl = await service.Enter("Carl");
        var information = new JsonObject { ["clientInformation"] = new JsonObject { ["version"] = 0 } };
        string code = (await ben.Ask("WakeUp", information))["friendCode"]!.GetValue<string>();
        foreach (var (player, seconds) in new[] { (anna, 70), (ben, 80), (carl, 75) }) await player.Race("Hill", 1000, seconds);

        // The code is sent in small letters to show that case doesn't matter.
        var added = await anna.Ask("AddFriend", new() { ["friendCode"] = code.ToLowerInvariant() });
        Assert.Equal(("success", "Ben"), (added["result"]!.GetValue<string>(), added["friendInfo"]!["displayName"]!.GetValue<string>()));
        // Ben sends his own code here, and nobody can be his own friend.
        Assert.NotEqual("success", (await ben.Ask("AddFriend", new() { ["friendCode"] = code }))["result"]!.GetValue<string>());
        // Only Anna has added a friend, yet Ben sees her too. Carl's 75 seconds would put him
        // between them if the board weren't limited to friends.
        Assert.Equal(["Anna", "Ben"], (await Board(ben, 10, "social")).Select(entry => entry["userName"]!.GetValue<string>()));
    }

    [Fact]
    public async Task Eleven_who_know_the_code_of_a_player_push_no_friend_out_of_sight_and_stay_away_when_sent()
    {
        // Anna and Zoe are friends before the crowd comes. The crowd is faster than both and asks
        // first, so neither time nor order of arrival would put Zoe in front.
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        var zoe = await service.Enter("Zoe");
        await anna.Befriend(zoe);
        var crowd = new List<Guest>();
        for (int i = 0; i < 11; i++) crowd.Add(await service.Enter($"Crowd {i}"));
        for (int i = 0; i < crowd.Count; i++) await crowd[i].Race("Hill", 1000, 60 + i);
        await zoe.Race("Hill", 1000, 90);
        await anna.Race("Hill", 1000, 95);
        foreach (var guest in crowd)
        {
            await guest.Befriend(anna);
            // The second challenge of each guest mustn't add a duel. The 23 challenges, with
            // Zoe's, leave 12 duels.
            for (int i = 0; i < 2; i++) await Challenge(guest, anna);
        }
        Assert.Null(await Challenge(zoe, anna));
        var duels = (await anna.Ask("GetMPStatus"))["challenges"]!.AsArray();
        var rivals = (await anna.Ask("GetChallengers"))["challengers"]!.AsArray();
        Assert.Equal((12, "Zoe", "Zoe"), (duels.Count, Name(duels[0]), Name(rivals[0])));
        // By time alone, ten more of the crowd would stand between Crowd 0 and Zoe and push her
        // off a board of three rows.
        Assert.Equal(["Crowd 0", "Zoe", "Anna"], (await Board(anna, 3, "social")).Select(entry => entry["userName"]!.GetValue<string>()));

        // Zoe has the first row, so the second one belongs to somebody from the crowd.
        var nuisance = crowd.Find(guest => guest.Id == duels[1]!["opponentId"]!.GetValue<string>())!;
        await anna.Ask("DeleteChallenge", new() { ["challengeId"] = duels[1]!["challengeId"]!.GetValue<string>() });
        await nuisance.Befriend(anna);
        // After Anna has deleted the duel, befriending her again from one side doesn't help. Only
        // when she does it herself, below, is a challenge accepted again.
        Assert.Equal(2, await Challenge(nuisance, anna));
        Assert.DoesNotContain($"\"{nuisance.Id}\"", (await anna.Ask("GetMPStatus")).ToJsonString() + (await anna.Ask("GetChallengers")).ToJsonString());
        await anna.Befriend(nuisance);
        await nuisance.Befriend(anna);
        Assert.Null(await Challenge(nuisance, anna));

        static string Name(JsonNode? row) => row!["opponentName"]!.GetValue<string>();

        // The number of the reason why there is no duel; null when there is one.
        static async Task<int?> Challenge(Guest who, Guest whom)
        {
            // A refusal without a number becomes 0, so that it can't be mistaken for the null of a
            // duel that was made.
            var reply = await who.Ask("CreateChallenge", new() { ["opponentId"] = whom.Id });
            return reply.ContainsKey("message") ? (int?)reply["CODE"] ?? 0 : null;
        }
    }

    /// <summary>
    /// Without a scope the request carries a JSON null in its place. The rows come back in the
    /// order of the reply, which the callers compare.
    /// </summary>
    private static async Task<List<JsonNode>> Board(Guest player, int size, string? scope = null)
    {
        var board = await player.Ask("GetLeaderboard", new() { ["track"] = "Hill", ["scopeSize"] = size, ["scope"] = scope });
        return [.. board["leaderboardData"]!["entries"]!.AsArray().Select(entry => entry!)];
    }
}
