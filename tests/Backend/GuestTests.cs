/*
 * Checks what somebody can do who has added Anna's code without being added by her, and how the
 * service keeps such guests from crowding her out. In these tests who.Befriend(whom) works in one
 * direction, so a guest becomes a friend only when Anna befriends him in turn. Challenge asks for
 * a duel and gives 0 or the code of the refusal, List reads a player's duels, and Drive makes a
 * full move in one of them. The limits depend on who has driven and when, so the order of the
 * calls and the clock changes matters.
 */
using System.Text.Json.Nodes;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Tests;

/// <summary>Anna's friend code gets around. Whoever types it in without being asked for is her guest.</summary>
public sealed class GuestTests
{
    /// <summary>
    /// The CODE of a refusal: the rival can't be challenged, too many guests are waiting already,
    /// or the guest has driven in a duel with this rival that is still open.
    /// </summary>
    private const int k_noRival = 2, k_noRoom = 3, k_hasDuel = 4;

    [Fact]
    public async Task Accounts_that_only_add_a_code_shut_nobody_out_and_arent_kept()
    {
        var database = new SqliteDatabase(":memory:");
        await using var service = new TestService(database);
        var (anna, zoe, early) = (await service.Enter("Anna"), await service.Enter("Zoe"), await service.Enter("Early"));
        await anna.Befriend(zoe);
        await anna.Race("Hill", 400, 50);
        await early.Befriend(anna);
        var busy = await service.Enter("Busy");
        await busy.Befriend(anna);
        Assert.Equal(0, await Challenge(busy, anna));
        for (int i = 0; i < 100; i++)
        {
            // The second between them gives the newcomers a clear order, in which Crowd 99 is the
            // latest.
            service.Clock.Now += TimeSpan.FromSeconds(1);
            await (await service.Enter($"Crowd {i}")).Befriend(anna);
        }
        var known = (await anna.Ask("GetChallengers"))["challengers"]!.AsArray().Select(static row => row!["opponentName"]!.GetValue<string>()).ToList();
        // Zoe, whom Anna has added herself, comes first. Busy is older than the whole crowd but
        // stays because he has a duel; Early, who has none, drops out. Not being listed doesn't
        // shut him out, as his challenge below still succeeds.
        Assert.Equal("Zoe", known[0]);
        Assert.Equal((true, false, true, false), (known.Contains("Busy"), known.Contains("Early"), known.Contains("Crowd 99"), known.Contains("Crowd 50")));
        Assert.InRange(known.Count, 10, 50);

        var late = await service.Enter("Late");
        await late.Befriend(anna);
        foreach (var guest in new[] { early, late }) Assert.Equal(0, await Challenge(guest, anna));
        service.Clock.Now += TimeSpan.FromDays(31);
        await service.Service.TidyUp();
        // Of the 105 accounts that have entered, two are left after a month. House players are
        // rows of the same table and have to be left out.
        Assert.Equal(2, await database.Ask(static session => session.Sum($"SELECT COUNT(*) FROM players WHERE is_house = 0")));
    }

    /// <summary>They may be a whole class, or many accounts of one person who never means to race.</summary>
    [Fact]
    public async Task Guests_have_a_duel_each_until_too_many_wait_and_then_there_is_still_a_way_in()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        var guests = new List<Guest>();
        for (int i = 0; i < 54; i++)
        {
            guests.Add(await service.Enter($"Guest {i}"));
            await guests[i].Befriend(anna);
        }
        for (int i = 0; i < 50; i++) Assert.Equal(0, await Challenge(guests[i], anna));
        Assert.Equal(0, await Challenge(guests[0], anna));      // pressed twice
        await Drive(guests[0], anna);
        Assert.Equal(k_hasDuel, await Challenge(guests[0], anna));
        Assert.Equal(k_noRoom, await Challenge(guests[50], anna));

        await Drive(anna, guests[0]);                           // whom she has answered isn't waiting any more
        // The calls in the tuple run from left to right: Guest 50 takes the one place that has
        // become free, so Guest 51 finds none.
        Assert.Equal((0, k_noRoom), (await Challenge(guests[50], anna), await Challenge(guests[51], anna)));
        await anna.Befriend(guests[51]);                        // for a friend there is always room
        Assert.Equal((0, k_noRoom), (await Challenge(guests[51], anna), await Challenge(guests[52], anna)));
        var rows = await List(anna);
        // Guests 0 to 51 have a duel each, and the second press of Guest 0 has added none. Guests
        // 1 to 50 are invitations; Guest 0, whom Anna has answered, and Guest 51, now her friend,
        // aren't, and stand first.
        Assert.Equal((52, 50), (rows.Count, rows.Count(static row => row.ContainsKey("isInvitation"))));
        Assert.Equal(["Guest 0", "Guest 51"], rows.Take(2).Select(static row => row["opponentName"]!.GetValue<string>()));

        // The range ends before 51, so Guest 1 is the only one waiting who hasn't driven, and
        // Guest 52 gets his place. Then all fifty have driven: after half a day nobody gives way,
        // but after a whole day Guest 2, the first of them to drive, does.
        foreach (var guest in guests[2..51]) await Drive(guest, anna);
        Assert.Equal((0, 0), (await Challenge(guests[52], anna), (await List(guests[1])).Count));       // who never drives loses his place
        await Drive(guests[52], anna);
        service.Clock.Now += TimeSpan.FromHours(12);
        Assert.Equal(k_noRoom, await Challenge(guests[53], anna));
        service.Clock.Now += TimeSpan.FromHours(12);
        Assert.Equal((0, 0), (await Challenge(guests[53], anna), (await List(guests[2])).Count));
        Assert.Empty(service.Failures);
    }

    [Fact]
    public async Task Who_was_sent_away_stays_away_though_he_presses_on_an_old_list()
    {
        await using var service = new TestService();
        var (anna, ben) = (await service.Enter("Anna"), await service.Enter("Ben"));
        await ben.Befriend(anna);
        Assert.Equal(0, await Challenge(ben, anna));
        await anna.Ask("DeleteChallenge", new() { ["challengeId"] = (await List(anna))[0]["challengeId"]!.GetValue<string>() });
        await ben.Befriend(anna);
        // Adding the code again doesn't undo Anna's deletion: Ben is refused, and nothing new
        // appears in her list.
        Assert.Equal((k_noRival, 0), (await Challenge(ben, anna), (await List(anna)).Count));
    }

    /// <returns>Why there is no duel; 0 when there is one.</returns>
    private static async Task<int> Challenge(Guest who, Guest whom)
    {
        var reply = await who.Ask("CreateChallenge", new() { ["opponentId"] = whom.Id });
        return reply.ContainsKey("challengeStatus") ? 0 : reply["CODE"]!.GetValue<int>();
    }

    private static async Task<List<JsonObject>> List(Guest player) =>
        [.. (await player.Ask("GetMPStatus"))["challenges"]!.AsArray().Select(static row => row!.AsObject())];

    /// <summary>
    /// Finds the duel by its opponent, so one must exist between the two. The minute between start
    /// and report moves the clock for all players, which adds up when many drive in turn.
    /// </summary>
    private static async Task Drive(Guest who, Guest against)
    {
        string duel = (await List(who)).Find(row => row["opponentId"]!.GetValue<string>() == against.Id)!["challengeId"]!.GetValue<string>();
        await who.Ask("StartRace", new() { ["challengeId"] = duel });
        who.Host.Clock.Now += TimeSpan.FromMinutes(1);
        await who.Ask("PostChallengeResult", new() { ["challengeId"] = duel, ["distanceCovered"] = 300, ["timeTaken"] = 30, ["vehicleId"] = 1 });
        await who.Ask("ProgressChallenge", new() { ["challengeId"] = duel });
    }
}
