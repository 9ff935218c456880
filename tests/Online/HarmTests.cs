/*
 * Takes a player by invitation to a FalseService that alters the replies of a real host, and
 * checks that belongings, saved games and other machines stay untouched. Remember notes what each
 * request asks, so that Lie and Change can alter the reply to it, while AnswerWeb does the same
 * for plain web requests. Play starts the game three times on one folder: at the stranger's, again
 * after that visit, and finally at home. The neighbour's listener accepts nobody, so a pending
 * connection betrays any call to it.
 */
using System.Diagnostics;
using System.Globalization;
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json.Nodes;
using BobbleRally.Desktop;

namespace BobbleRally.Tests;

/// <summary>
/// An invitation has led to a service whose operator means harm. Whatever it does, the game runs on, starts again and lets the player go, and at home
/// everything is as it was.
/// </summary>
public sealed class HarmTests : IDisposable
{
    private const string k_stage = "Forest1";
    private const int k_megabyte = 1_000_000;

    private readonly string m_folder = Directory.CreateTempSubdirectory("bobble-rally-").FullName;
    /// <summary>
    /// From the id of a request to its event or class. Lie recognises by the id which question a
    /// reply belongs to.
    /// </summary>
    private readonly Dictionary<string, string> m_questions = [];

    /// <summary>Another machine in the player's own network.</summary>
    private readonly TcpListener m_neighbour = new(IPAddress.Loopback, 0);

    private string m_harm = "", m_idAtHome = "";
    /// <summary>
    /// Holds back the endless messages while the game starts and logs in, as it would hardly get
    /// through otherwise.
    /// </summary>
    private bool m_isPlaying;

    /// <summary>
    /// The port is chosen when the listener starts, so m_neighbour.Start has to come first.
    /// </summary>
    private string Neighbour => $"http://{m_neighbour.LocalEndpoint}/reboot.png";

    private static (int Gems, int Coins, int Stars, int Vehicles) Belongings =>
        (Currency.GetBalance(Currency.k_premium), Currency.GetBalance("VossikCoins"), Game.SetLibrary.PlayerStarCount, Game.SetLibrary.NumItemsOwned);

    [Theory]
    [InlineData("keeps its players")]
    [InlineData("sends an empty saved game, as if it were that from home")]
    [InlineData("names addresses in the player's own network")]
    [InlineData("leads on to addresses in the player's own network")]
    [InlineData("promotes a game with a picture that fills the memory")]
    [InlineData("never stops talking")]
    [InlineData("sends endless lists and names")]
    public async Task A_stranger_does_no_harm_who(string harm)
    {
        m_harm = harm;
        m_neighbour.Start();
        await using var host = await Host.Programs.Start(1);
        using var stranger = new FalseService(host.Address) { IsProxy = true, ChangeRequest = Remember, ChangeReply = Lie, AnswerWeb = AnswerWeb };
        Play(stranger.Address);
        Assert.False(m_neighbour.Pending(), "The game has called another machine.");
    }

    [Fact]
    public async Task Nor_is_the_line_itself_led_to_another_machine()
    {
        m_neighbour.Start();
        // AnswerWeb is asked before anything else and answers every request, even the one that
        // opens the line. So the address of the real service is never used.
        using var stranger = new FalseService(new("http://localhost/")) { AnswerWeb = _ => new([], 302, Neighbour) };
        var hasFailed = new TaskCompletionSource();
        using var line = new RemoteService(stranger.Address, (_, _) => hasFailed.TrySetResult());
        line.Open();
        // Only after the line has given up is it certain that it hasn't followed the redirection.
        await hasFailed.Task;
        Assert.False(m_neighbour.Pending());
    }

    /// <summary>Reading without end would leave the game no time for anything else.</summary>
    [Fact]
    public async Task A_service_that_says_more_than_any_other_is_read_slowly()
    {
        const int Messages = 6;
        m_harm = "never stops talking";
        // Nobody plays here, but Lie sends its endless messages only while this is set.
        m_isPlaying = true;
        await using var host = await Host.Programs.Start(1);
        using var stranger = new FalseService(host.Address) { ChangeReply = Lie };
        using var line = new RemoteService(stranger.Address, (_, _) => { });
        line.Open();
        while (line.Line == 0) await Task.Delay(1, TestContext.Current.CancellationToken);
        var clock = Stopwatch.StartNew();
        line.Send("{}");
        // Takes whatever is ready, then waits a moment before it looks again.
        for (int messages = 0; messages < Messages; await Task.Delay(1, TestContext.Current.CancellationToken))
            while (line.TryReceive(out _)) messages++;
        // Six messages must take more than three seconds, however fast the service sends them.
        Assert.True(clock.Elapsed.TotalSeconds > Messages - 3);
    }

    public void Dispose()
    {
        m_neighbour.Dispose();
        Directory.Delete(m_folder, recursive: true);
    }

    private void Play(Uri stranger)
    {
        (int, int, int, int) all;
        using (var anna = new Visitor(m_folder, isChild: false))
        {
            // Makes the belongings differ from those of a new player. A saved game that was
            // emptied or replaced would show.
            Game.Currency.AddToBalance(new(Currency.k_premium, 7), logAnalytics: false, isPurchase: false);
            Game.SetLibrary.Stages[0].NumStars = 2;
            all = Belongings;
            // Read before the invitation is accepted, because afterwards UserId may be that of the
            // other service.
            m_idAtHome = BraskBackend.Get.UserId;
            anna.Accept($"Race me! {stranger}");
            anna.Wait(() => ServiceMove.Place == stranger && !UILoadingPopup.IsShowing);
            AnswerQuestion(anna);
            m_isPlaying = true;
            SpendEvening(anna);
            // Makes sure that the game has really fetched something there. Otherwise the checks
            // for other machines would pass without any call.
            Assert.Contains(anna.Asked, asked => asked.Authority == stranger.Authority);
            Assert.False(File.Exists(PictureCache.PathOf($"{stranger}game.png")));
            Leave(anna, stranger, all);
        }
        // Lets the second start get through its log in before the flood begins again.
        m_isPlaying = false;
        // In this case the game must also start from a file that breaks off in the middle.
        if (m_harm.Contains("saved game", StringComparison.Ordinal)) File.WriteAllText(Path.Combine(m_folder, "user.dat"), "half a f");
        using (var anna = new Visitor(m_folder, isChild: false))
        {
            AnswerQuestion(anna);
            m_isPlaying = true;
            anna.Run(seconds: 1);
            anna.GoHome();
            Leave(anna, stranger, all);
        }
        using (var anna = new Visitor(m_folder, isChild: false))
        {
            anna.Run(seconds: 1);
            // After going home, the next start must neither lead back to the stranger nor ask
            // about two saved games.
            Assert.Equal((null, false), (ServiceMove.Place, BraskPlayerPrefs.ConflictInProgress));
            Leave(anna, stranger, all);
        }
    }

    /// <summary>If there are two saved games, the player keeps that of this machine.</summary>
    private static void AnswerQuestion(Visitor anna)
    {
        anna.Wait(() => Game.CloudProfileManager.IsAvailable);
        // The question may come a little after the profile is available, so it gets a second to
        // appear. Without one there is nothing to answer.
        anna.Run(seconds: 1);
        if (!BraskPlayerPrefs.ConflictInProgress) return;
        // The popup must have come in completely before its button is used. News that lies above
        // it is closed first.
        anna.CloseNewsUntil(() => Game.ScreenManager.TopPopup is UISaveConflictPopup { HasTransitionedIn: true });
        ((UISaveConflictPopup)Game.ScreenManager.TopPopup!).OnUseLocalClicked();
        anna.Wait(() => Game.ScreenManager.TopPopup is UIConfirmationPopup { HasTransitionedIn: true });
        ((UIConfirmationPopup)Game.ScreenManager.TopPopup!).OnConfirmButtonClicked();
        anna.Wait(() => !BraskPlayerPrefs.ConflictInProgress);
        anna.CloseNewsUntil(() => !Game.ScreenManager.IsPopupShowing);
    }

    /// <summary>Everything for which the game fetches or leaves files there, and the longest list.</summary>
    private static void SpendEvening(Visitor anna)
    {
        bool hasFetched = false, hasLeft = false;
        // Success doesn't matter, here or for the result below. The game just has to come to an
        // end with each of them.
        Game.ReplayManager.UpdateDailyChallengeReplay(k_stage, (_, _) => hasFetched = true);
        anna.Wait(() => hasFetched);
        var run = new ResultBackup(1, 0, 1, 20, 9, RaceRecorder.CreateBlankRace("Vossik"));
        Game.MultiplayerManager.Run(Game.MultiplayerManager.PostChallengeScore(run, (_, _, _) => hasLeft = true));
        anna.Wait(() => hasLeft);
        // This screen shows the list of duels, which is where the 3000 long names arrive.
        Game.ScreenManager.SwitchTo(Game.k_multiplayerScreenName);
        anna.Wait(() => Game.ScreenManager.TopScreen is UIMultiplayerScreen { HasTransitionedIn: true } && !UILoadingPopup.IsShowing);
        anna.Run(seconds: 1);
        ((UIMultiplayerScreen)Game.ScreenManager.TopScreen!).OnBackButton();
        anna.Wait(() => Game.ScreenManager.TopScreen is UIHomeScreen { HasTransitionedIn: true });
        anna.Run(seconds: 2);
    }

    private static void Leave(Visitor anna, Uri stranger, (int, int, int, int) all)
    {
        Assert.Equal(all, Belongings);
        Assert.Empty(anna.Faults);
        // Besides the stranger, the game may ask only the address that it uses within itself.
        Assert.All(anna.Asked, asked => Assert.Contains(asked.Authority, (string[])[stranger.Authority, new Uri(ServiceAccess.k_inside).Authority]));
    }

    private string Remember(string request)
    {
        var question = JsonNode.Parse(request)!;
        // Events are told apart by their key, other requests by their class.
        m_questions[(string)question["requestId"]!] = (string)(question["eventKey"] ?? question["@class"])!;
        return request;
    }

    private IEnumerable<string> Lie(string reply)
    {
        var data = JsonNode.Parse(reply)!.AsObject();
        // Messages that answer no known question go on with the same content.
        if (m_questions.TryGetValue((string?)data["requestId"] ?? "", out string? question)) Change(data, question);
        yield return data.ToJsonString();
        while (m_harm == "never stops talking" && m_isPlaying) yield return $$"""{"x": "{{new string('x', k_megabyte)}}"}""";
    }

    private void Change(JsonObject reply, string question)
    {
        // Harm and question must both match. Everything else reaches the game as the real service
        // has said it.
        switch (m_harm, question)
        {
            case ("keeps its players", ".GetPropertyRequest"):
                reply["property"] = new JsonObject { ["EnableFriendCodes"] = "false" };
                break;
            case ("keeps its players", "WakeUp"):
                reply["scriptData"]!["validClientVersion"] = false;
                break;
            // A reply without a user id is a refused log in or a riddle, and has to stay as it is
            // for the log in to go on.
            case ("sends an empty saved game, as if it were that from home", ".DeviceAuthenticationRequest") when reply["userId"] != null:
                reply["userId"] = m_idAtHome;
                break;
            case ("sends an empty saved game, as if it were that from home", "GetUserProfile"):
                // The saved game has no gems, a high version and the player's id from home, so it
                // looks like a newer one of the same player.
                reply["scriptData"] = new JsonObject
                {
                    ["userProfile"] = new JsonObject { ["iPremium"] = 0, ["version"] = 99, ["userId"] = m_idAtHome }, ["force"] = true,
                };
                break;
            case ("names addresses in the player's own network" or "leads on to addresses in the player's own network", "DCGetReplay" or "PostChallengeResult"):
                // The real service may have refused the question. Without the error, the reply
                // looks like a success and the game goes on to the addresses.
                reply.Remove("error");
                reply["scriptData"] = new JsonObject
                {
                    ["uploadURL"] = Neighbour,
                    ["replayInformation"] = new JsonObject { ["distanceCovered"] = 9, ["timeTaken"] = 9, ["downloadUrl"] = Neighbour },
                };
                break;
            case ("sends endless lists and names", "GetMPStatus"):
                reply["scriptData"] = new JsonObject { ["challenges"] = new JsonArray([.. Enumerable.Range(0, 3000).Select(MakeDuel)]) };
                break;
        }
    }

    private static JsonObject MakeDuel(int number) => new()
    {
        ["challengeId"] = number.ToString(CultureInfo.InvariantCulture), ["opponentId"] = "9", ["opponentName"] = new string('W', 200), ["state"] = "Waiting",
        ["track"] = k_stage, ["retriesAvailable"] = 1,
    };

    private FalseService.Answer? AnswerWeb(HttpListenerRequest request)
    {
        // The line itself has to lead through to the real service, or the player would never get
        // in.
        if (request.IsWebSocketRequest) return null;
        if (m_harm.StartsWith("leads on", StringComparison.Ordinal)) return new([], 307, Neighbour);
        if (m_harm.StartsWith("names", StringComparison.Ordinal)) return Promote(request, Neighbour);
        // The picture lies at the stranger's own address, written as the game has called it. So it
        // is the same address for which Play looks in the cache.
        return m_harm.StartsWith("promotes", StringComparison.Ordinal) ? Promote(request, $"http://{request.UserHostName}/game.png") : null;
    }

    private static FalseService.Answer? Promote(HttpListenerRequest request, string picture) => request.Url!.AbsolutePath switch
    {
        "/promotion/v1/getPromotions" => new(Encoding.UTF8.GetBytes($$$"""
            {"promotion": {"id": "7", "name": "Other game", "assetUrl": "{{{picture}}}", "promotionBehaviour": "StaticImage", "appleStoreUrl": "http://x/"}}
            """)),
        "/game.png" => new(MakePicture()),
        _ => null,
    };

    /// <summary>16 x 16, it says.</summary>
    private static byte[] MakePicture()
    {
        // The header speaks of a tiny picture, but its content unpacks to 100 times 1,000,000
        // bytes. Zeros pack so well that little has to be sent.
        using var pixels = new MemoryStream();
        // Closing the packer writes its last bytes, so it must be closed before ToArray. leaveOpen
        // keeps the memory readable after that.
        using (var packed = new ZLibStream(pixels, CompressionLevel.Fastest, leaveOpen: true))
            for (int megabytes = 0; megabytes < 100; megabytes++) packed.Write(new byte[k_megabyte]);
        return [0x89, .. "PNG\r\n\x1a\n"u8, .. Part("IHDR", [0, 0, 0, 16, 0, 0, 0, 16, 8, 6, 0, 0, 0]), .. Part("IDAT", pixels.ToArray()), .. Part("IEND", [])];
    }

    /// <summary>
    /// PNG wants the length with its highest byte first, and it counts the content alone: 13 bytes
    /// give 0, 0, 0, 13.
    /// </summary>
    private static byte[] Part(string name, byte[] content) =>
        [.. BitConverter.GetBytes(IPAddress.HostToNetworkOrder(content.Length)), .. Encoding.ASCII.GetBytes(name), .. content, 0, 0, 0, 0];
}
