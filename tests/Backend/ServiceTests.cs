/*
 * Sends requests to the whole service and checks the JSON that players would get back. Each test
 * opens its own TestService, on a database in memory unless it needs a file, and lets guests
 * enter, which runs the login by riddle and signature. Events then go through Guest.Ask or
 * Guest.Race on the guest's line; logins of other kinds and malformed text go through
 * TestService.Ask or Service.Answer. The clock stands still, so a test that needs time to pass
 * moves it. Exceptions that the service reports gather in Failures, which the tests with bad input
 * expect to stay empty.
 */
using System.Text.Json.Nodes;
using BobbleRally.Backend;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Tests;

public sealed class ServiceTests
{
    [Fact]
    public async Task A_request_that_arrives_twice_is_done_once()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        // The last argument is the request id. The repeat below carries the same one and must get
        // the same answer to the letter, while the same run under id 8 counts as new work.
        var first = await anna.Race("Hill", 400, 50, "7");
        var again = await anna.Race("Hill", 400, 50, "7");
        Assert.Equal(first.ToJsonString(), again.ToJsonString());
        Assert.NotEqual(first.ToJsonString(), (await anna.Race("Hill", 400, 50, "8")).ToJsonString());
    }

    [Fact]
    public async Task Only_who_knows_the_newest_profile_writes_the_next()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        (int Version, string Device, string Result)[] saves =
            [(1, "desk", "success"), (1, "desk", "success"), (1, "sofa", "sync"), (2, "sofa", "success"), (2, "desk", "sync"),
                (4, "desk", "sync"), (3, "desk", "success")];
        // A save must be one version ahead, or repeat the newest from the same device. After
        // desk's 1, sofa's 1 is refused; after sofa's 2, desk's 2 is refused; 4 would skip 3, so
        // only 3 goes through.
        foreach (var (version, device, result) in saves)
        {
            // Built anew for each save, because a JsonNode can have only one parent.
            var profile = new JsonObject { ["version"] = version, ["device"] = device, ["iPremium"] = 50, ["Name"] = "Anna" };
            Assert.Equal(result, (await anna.Ask("SetUserProfile", new() { ["userProfile"] = profile }))["result"]!.GetValue<string>());
        }
        // The refused version 4 must have left nothing behind.
        Assert.Equal(3, (await anna.Ask("GetUserProfile"))["userProfile"]!["version"]!.GetValue<int>());
    }

    [Fact]
    public async Task The_saved_game_that_a_player_has_given_up_is_kept_and_can_be_offered_again()
    {
        // The test holds the database itself, since it reads a table and calls GivenUpProfiles
        // without going through the service. TestService disposes of it.
        var database = new SqliteDatabase(":memory:");
        await using var service = new TestService(database);
        var anna = await service.Enter("Anna");
        // The second save has keepOther set, so the profile it replaces, with 50, is put aside.
        // The third replaces the one with 7 without the flag, and mustn't disturb what was put
        // aside.
        foreach (var (version, premium, keeps) in new[] { (1, 50, false), (2, 7, true), (3, 8, false) })
            await anna.Ask("SetUserProfile",
                new() { ["userProfile"] = new JsonObject { ["version"] = version, ["iPremium"] = premium }, ["keepOther"] = keeps });
        // Offer looks a player up by friend code and not by id, so the code is read from the
        // table.
        string code = (await database.Ask(session => session.Text($"SELECT friend_code FROM players WHERE id = {anna.Id}")))!;
        // The first call makes the offer, which the next GetUserProfile delivers; a code that
        // nobody has gives false.
        Assert.Equal((true, false), (await GivenUpProfiles.Offer(database, code), await GivenUpProfiles.Offer(database, "nobody")));
        var offered = (await anna.Ask("GetUserProfile"))["userProfile"]!;
        // The game takes version 4 for its own last save, and wouldn't ask.
        Assert.Equal((50, true), (offered["iPremium"]!.GetValue<int>(), offered["version"]!.GetValue<int>() > 4));
    }

    [Fact]
    public async Task Others_see_the_face_that_a_player_has_chosen()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        var ben = await service.Enter("Ben");
        // Puts Anna on the board; without a run there would be no first entry to read below.
        await anna.Race("Hill", 400, 50);
        (JsonNode Chosen, int Seen)[] faces = [(3, 3), (-1, 3), ("4", 3), (5, 5)];
        for (int i = 0; i < faces.Length; i++)
        {
            await anna.Ask("SetUserProfile",
                new() { ["userProfile"] = new JsonObject { ["version"] = i + 1, ["device"] = "desk", ["iAvatarId"] = faces[i].Chosen } });
            var board = await ben.Ask("GetLeaderboard", new() { ["track"] = "Hill", ["scopeSize"] = 4 });
            Assert.Equal(faces[i].Seen, board["leaderboardData"]!["entries"]![0]!["avatarId"]!.GetValue<int>());
        }
    }

    [Fact]
    public async Task Timers_come_back_under_their_other_names_and_the_clock_is_the_services()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        // The timer is set under one name and read from the WakeUp reply under another,
        // W2EUpgradeCooldownTime.
        await anna.Ask("SetServerTrackedTimer", new() { ["timer"] = "Watch2Upgrade", ["time"] = "2026-05-01T10:00:00.000Z" });
        var reply = await anna.Ask("WakeUp", new() { ["clientInformation"] = new JsonObject { ["version"] = 0 } });
        Assert.True(reply["validClientVersion"]!.GetValue<bool>());
        Assert.Equal("2026-05-01T10:00:00.000Z", reply["W2EUpgradeCooldownTime"]!.GetValue<string>());
        // This is where TestClock starts, so the answer comes from the service's clock and not
        // from that of the machine.
        Assert.Equal("2026-05-01T08:30:00.000Z", (await anna.Ask("GetServerTime"))["serverTime"]!.GetValue<string>());
    }

    [Fact]
    public async Task An_account_is_linked_to_who_plays_and_belongs_to_one_player()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        var ben = await service.Enter("Ben");
        // Nobody has account 7 yet and Anna is logged in on this line, so the account is added to
        // her and no new player is made.
        var linked = await service.Ask(Social("test:7:Anna"), anna.Line);
        Assert.Equal((anna.Id, false), (linked["userId"]!.GetValue<string>(), linked["newPlayer"]!.GetValue<bool>()));
        // The account is Anna's by now. With errorOnSwitch, Ben gets an error that names the
        // player he would become; with switchIfPossible, he is let in as her.
        var refused = await service.Ask(Social("test:7:Anna", "errorOnSwitch"), ben.Line);
        Assert.Equal(anna.Id, refused["error"]!["switchSummary"]!["id"]!.GetValue<string>());
        Assert.Equal(anna.Id, (await service.Ask(Social("test:7:Anna", "switchIfPossible"), ben.Line))["userId"]!.GetValue<string>());
        Assert.True((await service.Ask(Social("invented")))["error"] != null);
    }

    [Fact]
    public async Task Friends_from_a_network_meet_on_boards_and_in_duels_as_they_are_there()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Zuvo0000001");
        var ben = await service.Enter("Zuvo0000002");
        // Anna names account 8 before anyone has linked it, so the friendship must also hold when
        // the friend arrives later. The flag replaces the Zuvo names by those of the network.
        await service.Ask(Social("test:7:Anna:8", "syncDisplayName"), anna.Line);
        await service.Ask(Social("test:8:Ben:7,9", "syncDisplayName"), ben.Line);
        await anna.Race("Hill", 900, 40);
        await ben.Race("Hill", 800, 40);
        var rows = (await anna.Ask("GetLeaderboard", new() { ["track"] = "Hill", ["scopeSize"] = 4, ["scope"] = "social" }))["leaderboardData"]!["entries"]!
            .AsArray();
        // The longer run comes first, 900 before 800. Account 9, which Ben names too, has no
        // player yet and so no row.
        Assert.Equal([("Anna", "7"), ("Ben", "8")], rows.Select(row => (row!["userName"]!.GetValue<string>(), row["fbid"]!.GetValue<string>())));

        var duel = (await anna.Ask("CreateChallenge", new() { ["opponentId"] = ben.Id }))["challengeStatus"]!;
        var rivals = (await anna.Ask("GetChallengers"))["challengers"]!.AsArray();
        Assert.Equal(("8", "8"), (duel["fbid"]!.GetValue<string>(), rivals[0]!["fbid"]!.GetValue<string>()));

        // A stranger may race against Anna's ghost, and doesn't learn who she is elsewhere.
        var dora = await service.Enter("Dora");
        // 950 beats Anna's 900, and a new best is answered with an address for the upload. Its
        // last part is the token that Upload takes.
        string place = (await anna.Race("Hill", 950, 40))["uploadUrl"]!.GetValue<string>().Split('/')[^1];
        await service.Service.Upload(place, [1]);
        // Ben is a friend and sees account 7. Dora gets the same ghost and name, but no account.
        foreach (var (guest, account) in new[] { (ben, "7"), (dora, null) })
        {
            var ghost = (await guest.Ask("GetReplay", new() { ["track"] = "Hill", ["userId"] = anna.Id }))["replay"]!;
            Assert.Equal(("Anna", account), (ghost["displayName"]!.GetValue<string>(), ghost["fbid"]?.GetValue<string>()));
        }

        // Carl logs in on Anna's machine.
        var carl = await service.Ask(Social("test:9:Carl"), anna.Line);
        Assert.Equal((true, false), (carl["newPlayer"]!.GetValue<bool>(), carl["userId"]!.GetValue<string>() == anna.Id));
    }

    [Fact]
    public async Task Passwords_let_only_their_owner_in()
    {
        await using var service = new TestService();
        // Without a line given, each request comes on a new one, so the login below can't profit
        // from the registration.
        var registered = await service.Ask(WithPassword(".RegistrationRequest", "anna", "correct horse"));
        Assert.Equal(registered["userId"]!.GetValue<string>(),
            (await service.Ask(WithPassword(".AuthenticationRequest", "anna", "correct horse")))["userId"]!.GetValue<string>());
        // In turn: a wrong password, an unknown name, a name already taken, and a free name with a
        // password of only five characters.
        foreach (var request in (JsonObject[])[
            WithPassword(".AuthenticationRequest", "anna", "wrong horse"),
            WithPassword(".AuthenticationRequest", "nobody", "correct horse"),
            WithPassword(".RegistrationRequest", "anna", "another horse"),
            WithPassword(".RegistrationRequest", "carl", "short")])
            Assert.NotNull((await service.Ask(request))["error"]);
    }

    /// <summary>
    /// The cases are text and not JsonObject, which couldn't hold the same key twice. They cover no
    /// object at all, a class of the wrong type, events without a login, invented signatures,
    /// halves of surrogate pairs and a zero character.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("[1]")]
    [InlineData("{\"@class\": 7}")]
    [InlineData("{\"@class\": \".LogEventRequest\", \"eventKey\": \"GetUserProfile\"}")]
    [InlineData("{\"@class\": \".LogEventRequest\", \"eventKey\": \"GetUserProfile\", \"secret\": \"' OR 1=1 --\"}")]
    [InlineData("{\"@class\": \".LogEventRequest\", \"@class\": \".AccountDetailsRequest\"}")]
    [InlineData("{\"@class\": \".DeviceAuthenticationRequest\", \"publicKey\": \"guessed\", \"place\": \"guessed\", \"signedPlace\": \"guessed\"}")]
    [InlineData("{\"@class\": \".DeviceAuthenticationRequest\", \"publicKey\": \"half a character \\ud800\"}")]
    [InlineData("{\"@class\": \".RegistrationRequest\", \"userName\": \"the end of a text \\u0000\", \"password\": \"12345678\"}")]
    [InlineData("{\"@class\": \".LogEventRequest\", \"eventKey\": \"GetServerTime\", \"requestId\": \"\\ud800\"}")]
    [InlineData("{\"@class\": \".LogEventRequest\", \"eventKey\": \"GetServerTime\", \"\\uDC00\": [1]}")]
    public async Task Nonsense_is_refused_and_nothing_breaks(string request)
    {
        await using var service = new TestService();
        await service.Enter("Anna");
        Assert.Contains("\"error\"", await service.Service.Answer(request, new Line(TestService.k_address)));
        // An unexpected exception would show here, even if the player got a proper error for it.
        Assert.Empty(service.Failures);
    }

    /// <summary>Whoever listens, and has a copy of the database, knows the public key and every signature.</summary>
    [Fact]
    public async Task A_signature_lets_in_once_on_its_line_and_soon()
    {
        await using var service = new TestService();
        using var anna = new DeviceIdentity("Anna");
        using var thief = new DeviceIdentity("Thief");
        var line = new Line(TestService.k_address);
        string heard = anna.Sign(await Proof(line));
        Assert.Null(await LogIn(line, heard));
        // Tries the line that is already logged in and a fresh one. 402 comes where no valid
        // riddle waits: it was used up, never given or, at the end, too old.
        foreach (var other in new[] { line, new Line(TestService.k_address) })
        {
            Assert.Equal(402, await LogIn(other, heard));
            Assert.Equal(0, await LogIn(other, heard));         // it answers another riddle
            Assert.Equal(0, await LogIn(other, thief.Sign(await Proof(other))));
        }
        // The signature itself is right and made for this line; only the two minutes make it
        // worthless.
        string late = anna.Sign(await Proof(line));
        service.Clock.Now += TimeSpan.FromMinutes(2);
        Assert.Equal(402, await LogIn(line, late));

        // A request without a signature is refused with a riddle. What gets signed joins that
        // riddle with the address.
        async Task<string> Proof(Line on) => LogInProof.Of((await Ask(on, null))["error"]!["riddle"]!.GetValue<string>(), TestService.k_address);

        // Null means logged in; an error without a CODE counts as 0.
        async Task<int?> LogIn(Line on, string signature) => (await Ask(on, signature))["error"] is { } error ? error["CODE"]?.GetValue<int>() ?? 0 : null;

        // The public key is Anna's even when the thief signs, so his signature is checked against
        // her key.
        Task<JsonObject> Ask(Line on, string? signature) =>
            service.Ask(new() { ["@class"] = ".DeviceAuthenticationRequest", ["publicKey"] = anna.PublicKey, ["place"] = TestService.k_address,
                ["signedPlace"] = signature }, on);
    }

    /// <summary>If a machine has two operating systems, its clock may jump by an hour at each start.</summary>
    [Fact]
    public async Task A_clock_that_is_set_back_locks_nobody_out()
    {
        await using var service = new TestService();
        // These logins are dated 8:30 and the next two 7:30. If logins were dropped by age alone,
        // the new ones would count as the oldest, and entering on the sofa could lock out the
        // desk.
        for (int start = 0; start < 20; start++) await service.Enter("Anna");
        service.Clock.Now -= TimeSpan.FromHours(1);
        var desk = await service.Enter("Anna");
        var sofa = await service.Enter("Anna");
        foreach (var device in new[] { desk, sofa }) Assert.True((await device.Ask("GetServerTime")).ContainsKey("serverTime"));
    }

    [Fact]
    public async Task Impossible_runs_and_wrong_uploads_leave_no_trace()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        // Each run breaks one rule: 5000 is beyond Hill's 1000, 50.5 isn't whole, 400 in half a
        // second is too fast, 1e999 is too large for a double, and neither vehicle 99 nor Moon is
        // in the catalogue.
        foreach (string run in (string[])[
            "\"track\": \"Hill\", \"distanceCovered\": 5000, \"timeTaken\": 10, \"vehicleId\": 1, \"prestigeValue\": 0",
            "\"track\": \"Hill\", \"distanceCovered\": 50.5, \"timeTaken\": 10, \"vehicleId\": 1, \"prestigeValue\": 0",
            "\"track\": \"Hill\", \"distanceCovered\": 400, \"timeTaken\": 0.5, \"vehicleId\": 1, \"prestigeValue\": 0",
            "\"track\": \"Hill\", \"distanceCovered\": 50, \"timeTaken\": 1e999, \"vehicleId\": 1, \"prestigeValue\": 0",
            "\"track\": \"Hill\", \"distanceCovered\": 50, \"timeTaken\": 10, \"vehicleId\": 99, \"prestigeValue\": 0",
            "\"track\": \"Moon\", \"distanceCovered\": 50, \"timeTaken\": 10, \"vehicleId\": 1, \"prestigeValue\": 0"])
            Assert.Contains("\"error\"",
                await service.Service.Answer($$"""{"@class": ".LogEventRequest", "eventKey": "FinishRace", {{run}}}""", anna.Line));
        // This run is valid, so its token is real. What follows fails for an unknown token, for
        // size, and for coming an hour late.
        string token = (await anna.Race("Hill", 400, 50))["uploadUrl"]!.GetValue<string>().Split('/')[^1];
        await service.Service.Upload("invented", [1]);
        await service.Service.Upload(token, new byte[200_000]);
        service.Clock.Now += TimeSpan.FromHours(1);
        await service.Service.Upload(token, [1]);
        Assert.False((await anna.Ask("GetReplay", new() { ["track"] = "Hill" })).ContainsKey("replay"));
        Assert.Empty(service.Failures);
    }

    /// <summary>
    /// Characters that aren't allowed are dropped and the rest is cut, here to 24 characters in the
    /// third case. Letters of other scripts stay, and a name of which nothing remains becomes
    /// Player.
    /// </summary>
    [Theory]
    [InlineData("a=b\nc", "abc")]
    [InlineData("<b>Bob</b>", "bBobb")]
    [InlineData("Robert'); DROP TABLE players;--", "Robert' DROP TABLE playe")]
    [InlineData("Zoë 小明", "Zoë 小明")]
    [InlineData("\u202e\u0007\ufffe\u3164", "Player")]
    public async Task Names_can_be_shown_and_saved_anywhere(string wanted, string name)
    {
        await using var service = new TestService();
        var first = await service.Enter(wanted);
        Assert.Equal(name, await NameOf(first));
        // Another machine means another player, who can't have the same name as the first.
        Assert.NotEqual(name, await NameOf(await service.Enter(wanted, machine: "another")));
    }

    [Fact]
    public async Task What_was_answered_is_there_after_a_new_start()
    {
        string file = Path.Combine(Directory.CreateTempSubdirectory().FullName, "service.db");
        // The first service must be closed before the second opens the file. The name gives the
        // same identity, so Anna is known again, and her 300 earns no upload because the 400 was
        // saved.
        await using (var service = new TestService(new SqliteDatabase(file))) await (await service.Enter("Anna")).Race("Hill", 400, 50);
        await using (var service = new TestService(new SqliteDatabase(file)))
            Assert.False((await (await service.Enter("Anna")).Race("Hill", 300, 40)).ContainsKey("uploadUrl"));
    }

    [Fact]
    public async Task Who_never_did_anything_is_forgotten_after_a_month_and_nobody_else()
    {
        await using var service = new TestService();
        var racer = await service.Enter("Anna");
        var friend = await service.Enter("Ben");
        var stranger = await service.Enter("Carl");
        await racer.Race("Hill", 400, 50);
        await friend.Ask("SetUserProfile", new() { ["userProfile"] = new JsonObject { ["version"] = 1, ["device"] = "desk" } });
        // A timer alone doesn't count as having done something, whereas a race or a saved profile
        // does.
        await stranger.Ask("SetServerTrackedTimer", new() { ["timer"] = "Gift", ["time"] = "2026-05-01T10:00:00.000Z" }, "1");
        service.Clock.Now += TimeSpan.FromDays(31);
        // Called by hand, because the timers of TestClock never fire.
        await service.Service.TidyUp();
        // The lines are still those from before the month; a forgotten player gets an error on
        // his.
        foreach (var (player, isKnown) in new[] { (racer, true), (friend, true), (stranger, false) })
            Assert.Equal(isKnown, (await player.Ask("GetServerTime")).ContainsKey("serverTime"));
    }

    private static async Task<string> NameOf(Guest guest) =>
        (await guest.Host.Ask(new() { ["@class"] = ".AccountDetailsRequest" }, guest.Line))["displayName"]!.GetValue<string>();

    /// <summary>
    /// The token reads test, account, name and, after a third colon, the accounts of friends.
    /// </summary>
    private static JsonObject Social(string token, string? flag = null)
    {
        var request = new JsonObject { ["@class"] = ".FacebookConnectRequest", ["accessToken"] = token };
        if (flag != null) request[flag] = true;
        return request;
    }

    private static JsonObject WithPassword(string kind, string name, string password) =>
        new() { ["@class"] = kind, ["userName"] = name, ["password"] = password };
}
