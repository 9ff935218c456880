/*
 * Treats the service as a rude or cheating client would, through raw sockets and plain web calls,
 * and checks that it gets nowhere and, in many cases, that a well-behaved player is still served.
 * Each test starts a service of its own, so that what one test uses up of a limit isn't missing in
 * another. Most log in through RawClient and send events as JSON text. Where a limit refills with
 * time, a stopwatch runs along and the highest allowed count grows with it.
 */
using System.Diagnostics;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Text.Json.Nodes;

namespace BobbleRally.Tests;

public sealed class HostileClientTests
{
    [Fact]
    public async Task Nobody_gets_at_what_belongs_to_others()
    {
        await using var host = await Host.Programs.Start(1);
        using var anna = await RawClient.Connect(host.Address);
        using var thief = await RawClient.Connect(host.Address);
        await anna.Enter("Anna");
        await anna.AskEvent("SetUserProfile", """ "userProfile": {"version": 1, "device": "desk", "iPremium": 50} """);
        // Anna's id is no secret, since a leaderboard shows ids to players. The test takes it from
        // there and then checks that knowing it opens nothing.
        string id = JsonNode.Parse(
            (await anna.AskEvent("GetLeaderboard", """ "track": "Forest1", "scopeSize": 4 """))!)!["scriptData"]!["leaderboardData"]!["playerId"]!
            .GetValue<string>();

        // The thief hasn't logged in yet, so each of these must be answered with 401. The
        // quotation mark and the percent sign would have a meaning of their own if the text became
        // part of a database query.
        foreach (string secret in (string[])["", id, new('0', 32), "' OR 1=1 --", "%"])
            Assert.Contains("\"CODE\":401", await thief.Ask($$"""{"@class": ".LogEventRequest", "eventKey": "GetUserProfile", "secret": "{{secret}}"}"""));
        await thief.Enter("Thief");
        // Now the thief is a player without a profile. The answer must be his own, null, although
        // three fields name Anna.
        Assert.Contains("\"userProfile\":null", await thief.AskEvent("GetUserProfile", $$""" "userId": "{{id}}", "playerId": "{{id}}", "player": "{{id}}" """));
        // Shows that the null above didn't come from a lost profile.
        Assert.Contains("50", await anna.AskEvent("GetUserProfile"));
    }

    [Fact]
    public async Task Who_talks_nonsense_is_hung_up_on_and_others_notice_nothing()
    {
        await using var host = await Host.Programs.Start(1);
        // Each message breaks one rule: the first is text but far too long, the second is short,
        // valid JSON but sent as binary. Ask returns null when the connection ends without a
        // reply.
        foreach (var (message, type) in new[] { (new string(' ', 300_000), WebSocketMessageType.Text), ("{}", WebSocketMessageType.Binary) })
        {
            using var client = await RawClient.Connect(host.Address);
            Assert.Null(await client.Ask(message, type));
        }
        // These connections send nothing.
        var silent = await Task.WhenAll(Enumerable.Range(0, 1000).Select(_ => RawClient.Connect(host.Address)));
        using var anna = await RawClient.Connect(host.Address);
        await anna.Enter("Anna");
        Assert.Contains("serverTime", await anna.AskEvent("GetServerTime"));
        // Only now, because the silent connections must stay open while Anna logs in and gets her
        // answer.
        foreach (var client in silent) client.Dispose();
    }

    /// <summary>Each connection needs an open file, and without free files, the service would crash.</summary>
    [Fact]
    public async Task Silent_connections_take_all_places_for_twenty_seconds_at_most()
    {
        const int Files = 600;
        // The service may open 600 files, and twice as many connections are attempted, so they
        // would use up all of them.
        using var service = new ServiceProcess(Files);
        var silent = new List<TcpClient>();
        for (int i = 0; i < 2 * Files; i++)
        {
            silent.Add(new TcpClient());
            try { silent[i].Connect(service.Address.Host, service.Address.Port); }
            catch (SocketException) { }     // the service has already refused this connection
        }
        RawClient? anna = null;
        // Tries once a second until the service takes a new connection or patience runs out. The
        // silent clients are still held open here, so room can only come from the service hanging
        // up on them. If none appears, anna stays null and the next line fails.
        for (var clock = Stopwatch.StartNew(); anna == null && clock.Elapsed < Patience.Limit; await Task.Delay(1000, TestContext.Current.CancellationToken))
            anna = await RawClient.TryToConnect(service.Address);
        await anna!.Enter("Anna");
        Assert.Contains("serverTime", await anna.AskEvent("GetServerTime"));
        anna.Dispose();
        foreach (var client in silent) client.Dispose();
    }

    /// <summary>A whole school may play behind one address. Calls from this machine itself aren't limited, so these come through its network.</summary>
    [Fact]
    public async Task Who_leaves_makes_room_for_others_from_the_same_address()
    {
        const int Visits = 1100;         // more than one address may have at a time
        var here = HomeNetwork.FindOwnAddress();
        // Calls over the loopback address aren't limited, so without an address in a network there
        // would be nothing to test.
        Assert.SkipWhen(here == null, "This machine has no network.");
        await using var host = await Host.Programs.Start(1, null, "--listen", "0.0.0.0");
        var address = new UriBuilder(host.Address) { Host = here!.ToString() }.Uri;
        for (int i = 0; i < Visits; i++)
        {
            // Each guest is disposed at the end of his turn, so hardly more than one is there at a
            // time. Only if the service forgot to count them out would 1100 visits fill the
            // places.
            using var guest = new TcpClient();
            await guest.ConnectAsync(here, address.Port, TestContext.Current.CancellationToken);
        }
        RawClient? anna = null;
        // The service may notice the last departures a little late, so one refusal isn't a failure
        // yet.
        for (var clock = Stopwatch.StartNew(); anna == null && clock.Elapsed < Patience.Limit; await Task.Delay(100, TestContext.Current.CancellationToken))
            anna = await RawClient.TryToConnect(address);
        Assert.NotNull(anna);
        await anna.Enter("Anna");
        anna.Dispose();
    }

    [Fact]
    public async Task One_address_fills_neither_the_database_nor_the_list_of_players()
    {
        const int MostPlayers = 400, MostSaves = 200;       // twice as many as are allowed at once
        await using var host = await Host.Programs.Start(1);
        int players = 0, saves = 0;
        var clock = Stopwatch.StartNew();
        // Goes on until a login is refused or MostPlayers is reached. Each turn uses a new name,
        // so a refusal can't come from a limit for a single player.
        while (players < MostPlayers && await TryToEnter(players) is { } player)
        {
            players++;
            // Only saves that the service confirms are counted. A refused one doesn't end the
            // loop, as players and saves have separate limits.
            if (saves < MostSaves
                && (await player.AskEvent("SetUserProfile", $$""" "userProfile": {"version": 1, "device": "desk", "Name": "{{new string('x', 250_000)}}"} """))!
                    .Contains("success"))
                saves++;
            player.Dispose();
        }
        double seconds = clock.Elapsed.TotalSeconds;            // more are allowed as time goes by
        // The lower bounds make sure that a crowd behind one address still gets in; the upper ones
        // grow with time. After 20 seconds, up to 230 players and 92 saves are fine.
        Assert.InRange(players, 200, 210 + seconds);
        Assert.InRange(saves, 50, 90 + seconds / 10);
        // Another address must not suffer from what the first has used up.
        using var other = await RawClient.Connect(host.Address, "203.0.113.9");
        await other.Enter("Ben");

        async Task<RawClient?> TryToEnter(int number)
        {
            // The number of new connections is limited, too. So this waits until there is another one.
            RawClient? client = null;
            for (; client == null; await Task.Delay(10))
                try { client = await RawClient.Connect(host.Address, "203.0.113.7"); }
                catch (WebSocketException) { }
            // A refused login has no userId in its reply, or there is no reply at all. Both end
            // the loop of the caller.
            return (await client.LogIn($"Player {number}"))?["userId"] == null ? null : client;
        }
    }

    [Fact]
    public async Task Nobody_wins_a_whole_day_or_a_first_place_with_some_quick_words()
    {
        await using var host = await Host.Programs.Start(1);
        using var anna = await RawClient.Connect(host.Address);
        using var thief = await RawClient.Connect(host.Address);
        await anna.Enter("Anna");
        await thief.Enter("Thief");
        const string Run = """ "vehicleId": 1, "prestigeValue": 0, "timeTaken": 30, """;
        // An ordinary run, 30 in 30 seconds. The thief then claims ten times the distance in the
        // same time, both where a result exists and where there is none to compare with.
        await anna.AskEvent("FinishRace", Run + """ "track": "Forest1", "distanceCovered": 30 """);
        foreach (string stage in (string[])["Forest1", "Forest2"])      // nobody has raced on the second one yet
            Assert.Contains("\"error\"", await thief.AskEvent("FinishRace", Run + $""" "track": "{stage}", "distanceCovered": 300 """));
        // The reply to DCStartRace is ignored on purpose. A day begins with two lives, so the
        // later starts are refused, and the claim of victory is tested both right after a start
        // and without one.
        for (int race = 0; race < 6; race++)
        {
            await thief.AskEvent("DCStartRace");
            Assert.Contains("\"error\"", await thief.AskEvent("DCProgressChallenge"));
        }
        Assert.Contains("\"challengeIndex\":0", await thief.AskEvent("DCGetStatus"));
    }

    /// <summary>Otherwise, a single client could fill the memory with replies that wait for it.</summary>
    [Fact]
    public async Task Who_asks_for_much_and_reads_nothing_gets_no_more()
    {
        const int Requests = 90;
        await using var host = await Host.Programs.Start(1);
        using var anna = await RawClient.Connect(host.Address);
        using var glutton = await RawClient.Connect(host.Address);
        await anna.Enter("Anna");
        // Logs in under Anna's name, so both connections belong to one player, and Anna can read
        // what the glutton's requests have stored.
        await glutton.Enter("Anna");
        // System.Text.Json by default writes an apostrophe as six characters, so each reply with
        // this profile may be about 1.5 million characters long.
        await anna.AskEvent("SetUserProfile", $$""" "userProfile": {"version": 1, "device": "desk", "Name": "{{new string('\'', 250_000)}}"} """);
        // Each request for the big profile is followed by a small one that stores its number. As
        // the glutton never reads, "answered" tells how far the service has come with his
        // requests.
        for (int i = 1; i <= Requests; i++)
        {
            await glutton.Say("""{"@class": ".LogEventRequest", "eventKey": "GetUserProfile"}""");
            await glutton.Say($$$"""{"@class": ".LogEventRequest", "eventKey": "SetUserData", "data": {"answered": {{{i}}}}}""");
        }
        int before, answered = 0;
        // Ends when two readings in a row are equal and not 0: after 0, 7, 12 and 12 it stops with
        // 12. At most half of the 90 may have been handled by then.
        do
        {
            before = answered;
            await Task.Delay(1500, TestContext.Current.CancellationToken);
            answered = (int?)JsonNode.Parse((await anna.AskEvent("GetUserData"))!)!["scriptData"]!["answered"] ?? 0;
        }
        while (answered > before || answered == 0);         // a busy machine may need some time to begin
        Assert.InRange(answered, 1, Requests / 2);
    }

    [Fact]
    public async Task Who_has_a_whole_network_of_addresses_calls_no_more_often_than_others()
    {
        const int Calls = 600;
        await using var host = await Host.Programs.Start(1);
        using var web = new HttpClient(new SocketsHttpHandler { MaxConnectionsPerServer = 50 });
        var page = new UriBuilder(host.Address) { Scheme = "http" }.Uri;
        var clock = Stopwatch.StartNew();
        // These 600 addresses differ only in their last part, so they lie in one /64 network and
        // must count as one caller. The calls are awaited before the clock is read, so the bound
        // includes their time: after 2 seconds it is 250.
        Assert.InRange(await CountAnswers(i => $"2001:db8:0:1::{i:x}"), 1, 210 + 20 * clock.Elapsed.TotalSeconds);
        // Here the fourth group differs, which gives each call a network of its own, so none may
        // be refused.
        Assert.Equal(Calls, await CountAnswers(i => $"2001:db8:1:{i:x}::1"));

        // The calls must come at the same time. One after the other, they might be too slow to reach the limit.
        async Task<int> CountAnswers(Func<int, string> address) =>
            (await Task.WhenAll(Enumerable.Range(0, Calls).Select(i => IsAnswered(address(i))))).Count(static isAnswered => isAnswered);

        async Task<bool> IsAnswered(string address)
        {
            // All calls really come from this machine; the header names the address that the
            // service shall count them under.
            using var call = new HttpRequestMessage(HttpMethod.Get, page) { Headers = { { "X-Forwarded-For", address } } };
            using var reply = await web.SendAsync(call, TestContext.Current.CancellationToken);
            return reply.IsSuccessStatusCode;
        }
    }

    [Fact]
    public async Task Ghosts_that_nobody_wants_are_taken_without_a_word_and_forgotten()
    {
        await using var host = await Host.Programs.Start(1);
        using var anna = await RawClient.Connect(host.Address);
        await anna.Enter("Anna");
        const string Run = """ "track": "Forest1", "distanceCovered": 30, "timeTaken": 20, "vehicleId": 1, "prestigeValue": 0 """;
        string address = JsonNode.Parse((await anna.AskEvent("FinishRace", Run))!)!["scriptData"]!["uploadUrl"]!.GetValue<string>();
        using var web = new HttpClient();
        // In turn: a ghost of fitting size but without sense, one that is far too big, one for an
        // address that was never given out, and an empty one.
        foreach (var (to, length) in new[] { (address, 200_000), (address, 5_000_000), (address[..^3] + "000", 10), (address, 0) })
        {
            using var form = new MultipartFormDataContent { { new ByteArrayContent(new byte[length]), "file", "file" } };
            // The service answers all of them with success, so a client can't tell which were
            // dropped. Only the big one may end in an exception; for the others it fails the test.
            try { Assert.True((await web.PostAsync(to, form, TestContext.Current.CancellationToken)).IsSuccessStatusCode); }
            catch (HttpRequestException) when (length > 1_000_000) { }      // the service may close the connection early
        }
        // The run itself counts, but no ghost may be offered with it.
        Assert.DoesNotContain("downloadUrl", await anna.AskEvent("GetReplay", """ "track": "Forest1" """));
        // The same id under "ghosts" is where an accepted upload would be found.
        Assert.Equal(System.Net.HttpStatusCode.NotFound,
            (await web.GetAsync(new Uri(address.Replace("uploads", "ghosts", StringComparison.Ordinal)), TestContext.Current.CancellationToken)).StatusCode);
    }
}
