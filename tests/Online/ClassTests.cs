/*
 * Sets many guests against one host at once, on a single service or on two that share a PostgreSQL
 * database, and checks that duels are neither lost, doubled nor let past the limits. The first
 * test plays whole duels through blocking OnlinePlayer calls, while the host answers from the
 * test's own flow. The other two use RawClient to count how many duels may wait for one host, in
 * total and from one network. The duel's id ties both sides together: guest and host each pass it
 * through Drive, then the guest polls its list for the result.
 */
using System.Text.Json.Nodes;
using BobbleRally.Desktop;

namespace BobbleRally.Tests;

/// <summary>Anna shows her invitation to a whole class, and all of them follow it at the same time.</summary>
public sealed class ClassTests
{
    /// <summary>
    /// k_class must be even, because half of these guests have to win. Guests 0 to 29 finish their
    /// duel, 30 to 35 only begin one, and these 36 together stay below the 50 that may wait for one
    /// host.
    /// </summary>
    private const int k_class = 30, k_leavers = 6, k_mostWaiting = 50;

    private static readonly string s_ghost = new('x', 10_000);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Everybody_begins_a_duel_with_the_host_and_finishes_it(bool hasServer)
    {
        Assert.SkipUnless(!hasServer || PostgresServer.IsInstalled, PostgresServer.k_absence);
        using var server = hasServer ? new PostgresServer() : null;
        using var service = new ServiceProcess(database: server?.Connection);
        // Without a database server there is no second service, and odd guests fall back to the
        // first one.
        using var another = hasServer ? new ServiceProcess(database: server?.Connection) : null;
        using var anna = Enter(service, "Anna");
        string code = Read(anna.Ask("WakeUp", """{"clientInformation": {"version": 0}}"""))["friendCode"]!.GetValue<string>();
        var folder = Directory.CreateTempSubdirectory("bobble-rally-");
        // Follow blocks its thread while it asks and sleeps, so LongRunning keeps the guests from
        // waiting for free threads of the pool. Each has a folder of its own, from which it can
        // come back as the same player.
        var guests = Enumerable.Range(0, k_class + k_leavers).Select(number => Task.Factory.StartNew(
            () => Follow(number % 2 == 0 ? service : another ?? service, number, code, folder.CreateSubdirectory($"{number}").FullName),
            TaskCreationOptions.LongRunning)).ToList();

        var answered = new HashSet<string>();
        // A failed guest never gets its duel ready, so the host would wait for it without end. The
        // loop stops then, and WhenAll below throws that guest's error.
        while (answered.Count < k_class && !guests.Exists(static guest => guest.IsFaulted))
            foreach (var row in List(anna).Where(static row => row["state"]!.GetValue<string>() == "Respond"))
            {
                string duel = row["challengeId"]!.GetValue<string>();
                // The host covers 29, 31, 29 and so on against the guests' 30, in the same time.
                // With 30 duels, 15 guests win and 15 lose.
                Assert.Equal("Create", Drive(anna, duel, 29 + 2 * (answered.Count % 2)));
                // Fails if a duel that has been answered asks for an answer again.
                Assert.True(answered.Add(duel));
            }
        Assert.Equal(k_class / 2, (await Task.WhenAll(guests)).Count(static hasWon => hasWon));
        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Two_guests_at_once_never_take_the_same_last_place(bool hasServer)
    {
        Assert.SkipUnless(!hasServer || PostgresServer.IsInstalled, PostgresServer.k_absence);
        await using var host = await Host.Programs.Start(hasServer ? 2 : 1, hasServer ? new PostgresServer() : null);
        using var anna = host.Enter("Anna");
        string id = anna.Id, code = Read(anna.Ask("WakeUp", """{"clientInformation": {"version": 0}}"""))["friendCode"]!.GetValue<string>();
        // WhenAll holds back the 60 guests until the last one is a friend of the host. So the
        // requests for duels below go out together and compete for the places.
        var guests = await Task.WhenAll(Enumerable.Range(0, k_mostWaiting + 10).Select(async number =>
        {
            var guest = await RawClient.Connect(host.AddressOf(number));
            await guest.Enter($"Guest {number}");
            await guest.AskEvent("AddFriend", $""" "friendCode": "{code}" """);
            return guest;
        }));
        string?[] answers = await Task.WhenAll(guests.Select(guest => guest.AskEvent("CreateChallenge", $""" "opponentId": "{id}" """)));
        foreach (var guest in guests) guest.Dispose();
        Assert.Equal(k_mostWaiting, answers.Count(static answer => answer!.Contains("challengeStatus")));
        Assert.Equal(answers.Length - k_mostWaiting, answers.Count(static answer => answer!.Contains("\"CODE\":3")));
        // The ten refused requests must not have left a duel in the host's list either.
        Assert.Equal(k_mostWaiting, List(anna).Count);
    }

    /// <summary>Somebody with the code makes up one player after the other.</summary>
    [Fact]
    public async Task Guests_from_one_network_never_take_all_places()
    {
        using var service = new ServiceProcess();
        using var anna = Enter(service, "Anna");
        string id = anna.Id, code = Read(anna.Ask("WakeUp", """{"clientInformation": {"version": 0}}"""))["friendCode"]!.GetValue<string>();
        // The guests come one after the other and leave again, so the limit of 40 must count
        // waiting duels, not open connections. Ten more from a second network then fill the 50
        // places.
        Assert.Equal(40, await Invite("203.0.113.7", k_mostWaiting));
        Assert.Equal(k_mostWaiting - 40, await Invite("198.51.100.7", k_mostWaiting - 40));

        async Task<int> Invite(string from, int count)
        {
            int begun = 0;
            for (int number = 0; number < count; number++)
            {
                using var guest = await RawClient.Connect(service.Address, from);
                await guest.Enter($"{from} {number}");
                await guest.AskEvent("AddFriend", $""" "friendCode": "{code}" """);
                if ((await guest.AskEvent("CreateChallenge", $""" "opponentId": "{id}" """))!.Contains("challengeStatus")) begun++;
            }
            return begun;
        }
    }

    /// <returns>Whether the guest has won.</returns>
    private static bool Follow(ServiceProcess service, int number, string code, string folder)
    {
        // No using here, because the guest may be replaced halfway. The finally block closes
        // whichever is the current one.
        var guest = Enter(service, $"Guest {number}", folder);
        try
        {
            // Odd guests add the host twice, and the second time must succeed as well.
            for (int i = 0; i <= number % 2; i++)
                Assert.Contains("success", guest.Ask("AddFriend", $$"""{"friendCode": "{{code}}"}"""));
            string host = Read(guest.Ask("GetChallengers", "{}"))["challengers"]![0]!["opponentId"]!.GetValue<string>(), duel = Begin(guest, host);
            // Asking again while the duel is open must bring the same duel, not a second one.
            if (number % 3 == 0) Assert.Equal(duel, Begin(guest, host));
            if (number >= k_class) return false;
            // Every fifth guest quits in the middle of a race and returns under another name. The
            // folder makes it the same player, so Drive must be able to start the same duel again.
            if (number % 5 == 0)
            {
                guest.Ask("StartRace", $$"""{"challengeId": "{{duel}}", "vehicleId": 1}""");
                guest.Dispose();
                guest = Enter(service, "Somebody", folder);
            }
            Assert.Equal("Waiting", Drive(guest, duel, 30));
            // Single also proves that the repeated requests have left just one duel.
            JsonObject row;
            while ((row = List(guest).Single())["state"]!.GetValue<string>() != "Replay") Thread.Sleep(50);
            // A draw can't happen, as 30 meets either 29 or 31.
            Assert.Equal(1, row["wins"]!.GetValue<int>() + row["losses"]!.GetValue<int>());
            Assert.Contains("\"Waiting\"", guest.Ask("ProgressChallenge", $$"""{"challengeId": "{{duel}}"}"""));
            return row["wins"]!.GetValue<int>() == 1;
        }
        finally { guest.Dispose(); }
    }

    private static OnlinePlayer Enter(ServiceProcess service, string name, string? folder = null) =>
        new(name, new RemoteService(service.Address, static (_, _) => { }), folder: folder);

    private static string Begin(OnlinePlayer guest, string host) =>
        Read(guest.Ask("CreateChallenge", $$"""{"opponentId": "{{host}}"}"""))["challengeStatus"]!["challengeId"]!.GetValue<string>();

    /// <returns>What the duel waits for then.</returns>
    private static string Drive(OnlinePlayer who, string duel, int distance)
    {
        // The order matters: the race is started, its result posted, the file sent to the address
        // from that reply, and only then is the duel moved on.
        Assert.Contains("retriesAvailable", who.Ask("StartRace", $$"""{"challengeId": "{{duel}}", "vehicleId": 1}"""));
        string run = $$"""{"challengeId": "{{duel}}", "distanceCovered": {{distance}}, "timeTaken": 20, "vehicleId": 1, "prestigeValue": 0}""";
        string address = Read(who.Ask("PostChallengeResult", run))["uploadURL"]!.GetValue<string>();
        who.Transfer(() => WebClient.PostFile(address, "file", System.Text.Encoding.ASCII.GetBytes(s_ghost)));
        return Read(who.Ask("ProgressChallenge", $$"""{"challengeId": "{{duel}}"}"""))["challenge"]!["state"]!.GetValue<string>();
    }

    private static List<JsonObject> List(OnlinePlayer who) => [.. Read(who.Ask("GetMPStatus", "{}"))["challenges"]!.AsArray().Select(static row => row!.AsObject())];

    private static JsonObject Read(string reply) => JsonNode.Parse(reply)!.AsObject();
}
