/*
 * Runs an operator's work on a live service, namely changing a figure, backup, update and restore,
 * while 25 players keep saving. Both tests hand Run an address and a way to drop the data; Run
 * starts one Play task for each player and then acts as the operator. The tasks share m_saved,
 * which holds the last confirmed version of each player. SaveOnce watches it to wait until
 * everybody has saved again, and Compare holds the stored games against it.
 */
using System.Net;
using System.Text.Json.Nodes;

namespace BobbleRally.Tests;

/// <summary>Follows the instructions in src/Server/README.md, in the same order, while others play all the time.</summary>
public sealed class PageTests
{
    private const int k_players = 25;

    /// <summary>
    /// Only the Play task of a player writes that player's element, and only after a successful
    /// answer. The stored version may be one ahead of it, but must not be behind.
    /// </summary>
    private readonly int[] m_saved = new int[k_players];
    private readonly CancellationTokenSource m_end = new();

    [Fact]
    public async Task One_machine()
    {
        using var service = new ServiceProcess();
        await Run(service.Address, service, () => service.PutDataAside());
    }

    [Fact]
    public async Task Two_programs_on_one_database_behind_a_proxy()
    {
        Assert.SkipUnless(PostgresServer.IsInstalled, PostgresServer.k_absence);
        using var server = new PostgresServer();
        using ServiceProcess service = new(database: server.Connection), other = new(database: server.Connection);
        using var proxy = new SecureProxy(service.Address, other.Address);
        // Both programs get the new, empty database, but use it only from the next process that Do
        // or Restart starts.
        await Run(proxy.Address, service, () => service.Database = other.Database = server.MakeDatabase("again"), other);
    }

    private async Task Run(Uri address, ServiceProcess service, Action putAside, ServiceProcess? other = null)
    {
        string folder = Directory.CreateTempSubdirectory("bobble-rally-").FullName, backup = Path.Combine(folder, "backup.db");
        // ToList starts the tasks now; the lazy query alone would start nobody before WhenAll.
        var players = Enumerable.Range(0, k_players).Select(number => Task.Run(() => Play(address, number))).ToList();
        await SaveOnce();

        await SeeHowItDoes(address, service);
        await service.Do("set", "Vossik.TopSpeed", "1500");
        await PassOnAGhost(address);
        // Taken before the backup, so the backup must hold at least these versions. Players go on
        // saving meanwhile, so it can hold newer ones.
        int[] before = [.. m_saved];
        await service.Do("backup", backup);
        // Without a value, the command takes the figure back. The backup still has it, so its
        // return at the end proves the restore.
        await service.Do("set", "Vossik.TopSpeed");
        Assert.DoesNotContain("TopSpeed", await ReadFigures(address));

        // Players must lose nothing while the service is updated, or while one of two instances is missing.
        service.Kill();
        // Only the other instance can answer now. With a single program nobody could save, and
        // this would wait in vain.
        if (other != null) await SaveOnce();
        service.Restart();
        await SaveOnce();
        // Players look at this only between requests, so a last answer is still counted and the
        // stored versions must match exactly. WhenAll also passes on a player's failed assertion.
        await m_end.CancelAsync();
        await Task.WhenAll(players);
        await Compare(address, m_saved, m_saved);

        service.Kill();
        other?.Kill();
        putAside();
        await service.Do("restore", backup);
        service.Restart();
        other?.Restart();
        await Compare(address, before, m_saved);
        Assert.Contains("\"Vossik.TopSpeed\":\"1500\"", await ReadFigures(address));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Like the game, the player connects again after a break, and repeats requests without an answer.</summary>
    private async Task Play(Uri address, int number)
    {
        while (!m_end.IsCancellationRequested)
        {
            using var player = await RawClient.TryToConnect(address);
            if (player == null || !await player.TryToEnter($"Player {number}")) continue;
            // Null means that the connection is lost. With 7 confirmed, version 8 is sent; if the
            // service dies before it answers, the count stays 7 and 8 is sent again after
            // connecting.
            while (!m_end.IsCancellationRequested && await player.AskEvent("SetUserProfile", Profile(m_saved[number] + 1)) is { } answer)
            {
                Assert.Contains("\"result\":\"success\"", answer);
                m_saved[number]++;
            }
        }
    }

    private static string Profile(int version) => $$""" "userProfile": {"version": {{version}}, "device": "desk", "Name": "{{new string('x', 5000)}}"} """;

    private async Task SaveOnce()
    {
        // A copy, because the players go on changing the array. A single player without a new save
        // keeps this waiting.
        int[] before = [.. m_saved];
        while (m_saved.Zip(before).Any(player => player.First == player.Second)) await Task.Delay(20, TestContext.Current.CancellationToken);
    }

    private static async Task SeeHowItDoes(Uri address, ServiceProcess service)
    {
        using var web = NewWeb();
        foreach (var place in (Uri[])[address, service.Address]) Assert.Equal(HttpStatusCode.OK, (await web.GetAsync(In(place, "health"))).StatusCode);
        string[] figures = (await web.GetStringAsync(In(service.Address, "figures"))).Split('\n', StringSplitOptions.RemoveEmptyEntries);
        Assert.All(figures, line => Assert.Matches(@"^rally_\w+ [\d.]+$", line));
        if (address.Scheme == "wss") Assert.Equal(HttpStatusCode.NotFound, (await web.GetAsync(In(address, "figures"))).StatusCode);
    }

    /// <summary>Sends a ghost through the proxy, and fetches it again.</summary>
    private static async Task PassOnAGhost(Uri address)
    {
        using var anna = await RawClient.Connect(address);
        await anna.Enter("Anna");
        using var web = NewWeb();
        using var form = new MultipartFormDataContent { { new ByteArrayContent([1, 2, 3]), "file", "ghost" } };
        string run = """ "track": "Forest1", "distanceCovered": 30, "timeTaken": 30, "vehicleId": 1, "prestigeValue": 0 """;
        var upload = JsonNode.Parse((await anna.AskEvent("FinishRace", run))!)!["scriptData"]!["uploadUrl"]!.GetValue<string>();
        // The link has to start with the address that the player used, so behind the proxy with
        // https and the proxy's port.
        Assert.StartsWith(In(address, "").ToString(), upload);
        await web.PostAsync(upload, form);
        var replay = JsonNode.Parse((await anna.AskEvent("GetReplay", """ "track": "Forest1" """))!)!["scriptData"]!["replay"]!;
        Assert.Equal([1, 2, 3], await web.GetByteArrayAsync(replay["downloadUrl"]!.GetValue<string>()));
    }

    /// <summary>Checks that each player's saved game is between these two versions.</summary>
    private static async Task Compare(Uri address, int[] least, int[] most)
    {
        for (int number = 0; number < k_players; number++)
        {
            using var player = await RawClient.Connect(address);
            await player.Enter($"Player {number}");
            var profile = JsonNode.Parse((await player.AskEvent("GetUserProfile"))!)!["scriptData"]!["userProfile"]!;
            Assert.InRange(profile["version"]!.GetValue<int>(), least[number], most[number]);
        }
    }

    private static async Task<string> ReadFigures(Uri address)
    {
        using var player = await RawClient.Connect(address);
        await player.Enter("Ben");
        return (await player.Ask("""{"@class": ".GetPropertyRequest", "propertyShortCode": "GameConfig"}"""))!;
    }

    /// <summary>
    /// Keeps host and port and changes only the scheme: wss becomes https, and ws becomes http.
    /// </summary>
    private static Uri In(Uri address, string path) => new(new UriBuilder(address) { Scheme = address.Scheme == "wss" ? "https" : "http" }.Uri, path);

    // Accepts the proxy's certificate, which nobody has signed.
    private static HttpClient NewWeb() => new(new SocketsHttpHandler { SslOptions = { RemoteCertificateValidationCallback = RawClient.IsFromHere } });
}
