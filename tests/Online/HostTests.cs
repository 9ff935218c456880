/*
 * Plays one fixed conversation between two players, Anna and Ben, with the service inside of the
 * game, as one program and as two programs on one database, and compares each reply as text. Tell
 * starts a host, and Play walks through s_story in order: Fill puts values from earlier replies
 * into a request, and Hide replaces what changes by "*" while it notes the real values. So a row
 * may only use a placeholder that the start of Play or an earlier reply has filled. The other
 * tests check messages that a player gets without asking, duels answered by the service itself,
 * and the pictures for other games.
 */
using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using BobbleRally.Backend;
using BobbleRally.Backend.Storage;
using BobbleRally.Desktop;

namespace BobbleRally.Tests;

/// <summary>The service must give the same answers wherever it runs. Only ids and times may differ.</summary>
public sealed partial class HostTests
{
    /// <summary>
    /// Only the fields and no braces, because the rows of s_story put distance and time in front of
    /// them and add the braces. Anna and Ben share this track, so their runs meet on one
    /// leaderboard.
    /// </summary>
    private const string k_race = """ "track": "Forest1", "vehicleId": 1, "prestigeValue": 0 """;

    /// <summary>
    /// The first is a whole request, the second only fields for one. "{challengeId}" is plain text
    /// here, as these strings aren't interpolated. Fill replaces it when the request is sent, so
    /// both follow the last duel that a reply has named.
    /// </summary>
    private const string k_duel = """{"challengeId": "{challengeId}"}""",
        k_duelRun = """ "challengeId": "{challengeId}", "vehicleId": 1, "prestigeValue": 2 """;

    // The player, the request with its values, and the expected answer. "{Anna}" is her id, and "{code of Anna}" her friend code.
    // "*" stands for a value that always differs, such as an id or a time; the expressions at the end of this file name those fields.
    private static readonly (string Who, string What, string Arguments, string Reply)[] s_story =
    [
        ("Anna", "WakeUp", """{"clientInformation": {"version": 0}}""", """{"validClientVersion":true,"friendCode":"*","serverVersion":"1.0.0"}"""),
        ("Ben", "WakeUp", """{"clientInformation": {"version": 0}}""", """{"validClientVersion":true,"friendCode":"*","serverVersion":"1.0.0"}"""),
        ("Anna", "GetServerTime", "{}", """{"serverTime":"*"}"""),
        ("Anna", "SetServerTrackedTimer", """{"timer": "Gift", "time": "2030-01-01T00:00:00.000Z"}""", "{}"),
        ("Anna", "WakeUp", """{"clientInformation": {"version": 0}}""",
            """{"validClientVersion":true,"friendCode":"*","serverVersion":"1.0.0","GiftTime":"2030-01-01T00:00:00.000Z"}"""),
        ("Anna", "GetUserProfile", "{}", """{"userProfile":null}"""),
        ("Anna", "SetUserProfile", """{"userProfile": {"version": 1, "device": "desk", "iPremium": 5, "fTime": 1.5, "Name": "Zo\u00eb"}}""",
            """{"result":"success"}"""),
        ("Anna", "SetUserProfile", """{"userProfile": {"version": 1, "device": "sofa"}}""",
            """{"result":"sync","currentProfile":{"version":1,"device":"desk","iPremium":5,"fTime":1.5,"Name":"Zo\u00EB"}}"""),
        ("Anna", "FinishRace", $$"""{"distanceCovered": 30, "timeTaken": 20.25, {{k_race}}}""", """{"uploadUrl":"*"}"""),
        ("Anna", "Upload", "", ""),
        ("Anna", "FinishRace", $$"""{"distanceCovered": 20, "timeTaken": 10, {{k_race}}}""", "{}"),
        ("Ben", "FinishRace", $$"""{"distanceCovered": 25, "timeTaken": 15.5, {{k_race}}}""", """{"uploadUrl":"*"}"""),
        ("Ben", "FinishRace", $$"""{"distanceCovered": 1e9, "timeTaken": 15.5, {{k_race}}}""", "error 0"),
        ("Ben", "GetReplay", """{"userId": "{Anna}", "track": "Forest1"}""",
            """{"replay":{"distanceCovered":30,"timeTaken":20.25,"displayName":"Anna","avatarId":0,"downloadUrl":"*"}}"""),
        ("Ben", "Download", "", ""),
        ("Ben", "AddFriend", """{"friendCode": "{code of Ben}"}""", """{"result":"unknown"}"""),
        ("Ben", "AddFriend", """{"friendCode": "{code of Anna}"}""", """{"result":"success","friendInfo":{"avatarId":0,"displayName":"Anna"}}"""),
        ("Ben", "GetLeaderboard", """{"track": "Forest1", "scope": "social", "scopeSize": 4}""", """
            {"leaderboardData":{"playerId":"*","entries":[{"rank":1,"userId":"*","userName":"Anna","avatarId":0,"distanceCovered":30,"timeTaken":20.25,"vehicleId":1,"prestigeValue":0},{"rank":2,"userId":"*","userName":"Ben","avatarId":0,"distanceCovered":25,"timeTaken":15.5,"vehicleId":1,"prestigeValue":0}],"replays":{"social":"*"}}}
            """),
        ("Anna", "UpdateUserData", """{"update": {"colour": "red", "size": 2}, "clear": []}""", "{}"),
        ("Anna", "UpdateUserData", """{"update": {}, "clear": ["size"]}""", "{}"),
        ("Anna", "GetUserData", "{}", """{"colour":"red"}"""),
        ("Anna", "RemoveMeFromLeaderboards", "{}", "{}"),
        ("Anna", "GetLeaderboard", """{"track": "Forest1", "scopeSize": 4}""", """
            {"leaderboardData":{"playerId":"*","entries":[{"rank":1,"userId":"*","userName":"Ben","avatarId":0,"distanceCovered":25,"timeTaken":15.5,"vehicleId":1,"prestigeValue":0}],"replays":{}}}
            """),
        ("Anna", "GetHomeScreenStatus", "{}",
            """{"dailyChallenge":{"available":true,"expires":"*","challengeSet":0,"complete":false},"multiPlayer":{"flagCount":0,"proposalPresent":true}}"""),
        ("Anna", "DCGetStatus", """{"reset": 0, "cohort": 0}""", """
            {"available":true,"challengeSet":0,"challengeIndex":0,"lifeCount":2,"lifePurchaseCount":0,"adAvailable":true,"complete":false,"cacheCode":"*","challenges":"*","rewards":"*"}
            """),
        ("Anna", "DCGetStatus", """{"reset": 0, "cohort": 0, "cacheCode": "{cacheCode}"}""", """
            {"available":true,"challengeSet":0,"challengeIndex":0,"lifeCount":2,"lifePurchaseCount":0,"adAvailable":true,"complete":false,"cacheCode":"*"}
            """),
        ("Anna", "DCGetReplay", "{}", """{"replayInformation":"*"}"""),
        ("Anna", "DownloadRival", "", ""),
        ("Anna", "DCStartRace", "{}", """{"lifeCount":1}"""),
        ("Anna", "DCProgressChallenge", "{}", "error 0"),       // nobody wins so soon
        ("Anna", "DCStartRace", "{}", """{"lifeCount":0}"""),
        ("Anna", "DCStartRace", "{}", "error 0"),
        ("Anna", "DCIncreaseLives", """{"count": 2, "purchased": true}""", """{"lifeCount":2,"lifePurchaseCount":1,"adAvailable":true}"""),
        ("Anna", "DCDebugOperations", """{"operation": {"verb": "lives", "noun": 9}}""", "error 0"),
        ("Ben", "DCStartRace", "{}", """{"lifeCount":1}"""),

        // A duel with a bad connection: some messages arrive twice, and one arrives after the end.
        ("Anna", "CreateChallenge", """{"opponentId": "{Ben}"}""", $$"""{"challengeStatus":{{Challenge("Create", 1, "Ben", 0, 0)}}}"""),
        ("Anna", "CreateChallenge", """{"opponentId": "{Ben}"}""", $$"""{"challengeStatus":{{Challenge("Create", 1, "Ben", 0, 0)}}}"""),
        ("Anna", "GetChallengeReplayInformation", k_duel, """{"replayInformation":{}}"""),
        ("Anna", "StartRace", k_duel, """{"retriesAvailable":1,"attempts":1}"""),
        ("Anna", "StartRace", k_duel, """{"retriesAvailable":1,"attempts":1}"""),
        ("Anna", "PostChallengeResult", $$"""{"distanceCovered": 30, "timeTaken": 20.25, {{k_duelRun}}}""", """{"uploadURL":"*"}"""),
        ("Anna", "UploadRound", "", ""),
        ("Anna", "PostChallengeResult", $$"""{"distanceCovered": 30, "timeTaken": 20.25, {{k_duelRun}}}""", "{}"),
        ("Anna", "ProgressChallenge", k_duel, $$"""{"challenge":{{Challenge("Waiting", 1, "Ben", 0, 0, own: 30)}}}"""),
        ("Anna", "ProgressChallenge", k_duel, $$"""{"challenge":{{Challenge("Waiting", 1, "Ben", 0, 0, own: 30)}}}"""),
        ("Ben", "GetHomeScreenStatus", "{}",
            """{"dailyChallenge":{"available":true,"expires":"*","challengeSet":0,"complete":false},"multiPlayer":{"flagCount":1}}"""),
        ("Ben", "GetMPStatus", """{"acceptChallenge": 0}""", $$"""{"challenges":[{{Challenge("Respond", 1, "Anna", 0, 0, other: 30)}}],"friendCode":"*"}"""),
        ("Ben", "GetChallengeReplayInformation", k_duel,
            """{"replayInformation":{"challenger":{"distanceCovered":30,"timeTaken":20.25,"displayName":"Anna","avatarId":0,"downloadUrl":"*"}}}"""),
        ("Ben", "Download", "", ""),
        ("Ben", "StartRace", k_duel, """{"retriesAvailable":1,"attempts":1}"""),
        ("Ben", "PostChallengeResult", $$"""{"distanceCovered": 31, "timeTaken": 20.25, {{k_duelRun}}}""", """{"uploadURL":"*"}"""),
        ("Ben", "ProgressChallenge", k_duel, $$"""{"challenge":{{Challenge("Create", 2, "Anna", 1, 0)}}}"""),
        ("Ben", "ProgressChallenge", k_duel, $$"""{"challenge":{{Challenge("Create", 2, "Anna", 1, 0)}}}"""),
        ("Anna", "GetMPStatus", """{"acceptChallenge": 0}""", $$"""{"challenges":[{{Challenge("Replay", 1, "Ben", 0, 1, 30, 31)}}],"friendCode":"*"}"""),
        ("Anna", "ProgressChallenge", k_duel, $$"""{"challenge":{{Challenge("Waiting", 2, "Ben", 0, 1)}}}"""),
        ("Anna", "StartRace", k_duel, "error 6"),
        ("Ben", "StartRace", k_duel, """{"retriesAvailable":1,"attempts":1}"""),
        ("Ben", "AddRetries", """{"competitionId": "{challengeId}", "retryCount": 1}""", """{"newRetryCount":2}"""),
        ("Anna", "DeleteChallenge", k_duel, "{}"),
        ("Ben", "PostChallengeResult", $$"""{"distanceCovered": 10, "timeTaken": 20.25, {{k_duelRun}}}""", "{}"),
        ("Ben", "ProgressChallenge", k_duel, """{"challenge":{"state":"Waiting"}}"""),
        ("Ben", "GetMPStatus", """{"acceptChallenge": 0}""", """{"challenges":[],"friendCode":"*"}"""),
        ("Ben", "GetChallengers", "{}", """
            {"challengers":[{"opponentName":"Anna","opponentId":"*","fbid":"","gpid":"","avatarId":0},{"opponentName":"Bolt (CPU)","opponentId":"*","fbid":"","gpid":"","avatarId":3},{"opponentName":"Juno (CPU)","opponentId":"*","fbid":"","gpid":"","avatarId":2},{"opponentName":"Momo (CPU)","opponentId":"*","fbid":"","gpid":"","avatarId":4},{"opponentName":"Pip (CPU)","opponentId":"*","fbid":"","gpid":"","avatarId":1},{"opponentName":"Tuck (CPU)","opponentId":"*","fbid":"","gpid":"","avatarId":0}]}
            """),

        ("Anna", "GetXPromoEvents", "{}", """{"events":[]}"""),
        ("Anna", "GetGold", "{}", "error 0"),
    ];

    /// <summary>
    /// The type argument is needed: a Task of Host.Embedded can't be passed as a Task of Host, even
    /// though the one class derives from the other.
    /// </summary>
    [Fact]
    public Task Inside_of_the_game() => Tell(Task.FromResult<Host>(new Host.Embedded()));

    /// <summary>
    /// Runs the same check against both kinds of host. The program's own address is for sockets, so
    /// its scheme changes from ws to http for these web calls, while host and port stay.
    /// </summary>
    [Fact]
    public async Task Developers_hear_of_one_game_after_the_other()
    {
        await using var embedded = new Host.Embedded();
        HearOfOtherGame(embedded, EmbeddedService.k_address);
        await using var program = await Host.Programs.Start(1, null, "--test-accounts");
        HearOfOtherGame(program, program.Address.ToString().Replace("ws:", "http:", StringComparison.Ordinal));
    }

    [Fact]
    public Task As_a_program() => Tell(Start(1));

    /// <summary>
    /// Both programs work on one PostgreSQL server, and the story must still come out word for word
    /// the same. Where PostgreSQL isn't installed, the test is skipped before it tries to create a
    /// server.
    /// </summary>
    [Fact]
    public Task As_several_programs_on_one_database()
    {
        Assert.SkipUnless(PostgresServer.IsInstalled, PostgresServer.k_absence);
        return Tell(Start(2, new PostgresServer()));
    }

    /// <summary>
    /// The test plays the second program itself: it opens its own PostgresDatabase with the same
    /// connection string. What it tells Anna must then travel through the database to the program
    /// that holds her connection.
    /// </summary>
    [Fact]
    public async Task What_one_program_tells_a_player_reaches_him_through_another()
    {
        Assert.SkipUnless(PostgresServer.IsInstalled, PostgresServer.k_absence);
        var database = new PostgresServer();
        await using var host = await Start(1, database);
        await using var other = new PostgresDatabase(database.Connection);
        HearFrom(other, host);
    }

    /// <summary>
    /// Two services with a database connection each take their turns at the same moment, next to
    /// the program that Anna talks to. Their clock is five minutes ahead, so her duel looks five
    /// minutes older to them than it is. That it was answered only once shows in the score that
    /// AnswerAtOnce checks.
    /// </summary>
    [Fact]
    public async Task Several_programs_answer_a_duel_once_and_the_player_hears_of_it()
    {
        Assert.SkipUnless(PostgresServer.IsInstalled, PostgresServer.k_absence);
        var server = new PostgresServer();
        await using var host = await Start(1, server);
        var setup = new ServiceSetup(Catalogue.Read(Path.Combine(AppContext.BaseDirectory, "content"))) { Clock = new LaterClock() };
        await using PostgresDatabase one = new(server.Connection), other = new(server.Connection);
        using var anna = host.Enter("Anna");
        Service[] services = [new(one, setup), new(other, setup)];
        // Task.Run puts each service on a thread of the pool. Without it, the second would begin
        // only when the first reaches an await that really waits, and the two might not meet at
        // all.
        AnswerAtOnce(anna, () => Task.WhenAll(services.Select(service => Task.Run(service.TakeTurns))));
    }

    /// <summary>
    /// The same duel with the embedded service. There is one clock for everything here, so it
    /// starts without a lead while Anna creates her duel and races, and jumps five minutes ahead
    /// just before the service takes its turns.
    /// </summary>
    [Fact]
    public async Task Inside_of_the_game_the_player_hears_of_an_answer_too()
    {
        var folder = Directory.CreateTempSubdirectory("bobble-rally-");
        var clock = new LaterClock { Minutes = 0 };
        // Whatever the service reports through this callback makes the test fail with that text.
        var embedded = new EmbeddedService(folder.FullName, Path.Combine(AppContext.BaseDirectory, "content"), (_, text) => Assert.Fail(text)) { Clock = clock };
        using (var anna = new OnlinePlayer("Anna", embedded, new EmbeddedWeb(embedded)))
        {
            var service = await embedded.Service;
            AnswerAtOnce(anna, () =>
            {
                clock.Minutes = 5;
                return service.TakeTurns();
            });
        }
        // Stands after the block, so that the player is disposed before the folder disappears.
        folder.Delete(recursive: true);
    }

    /// <summary>
    /// Anna opens a duel without naming an opponent, races, and must be told that she is awaiting
    /// one. Then takeTurns has to bring the answer. She must hear of it without asking, and only
    /// afterwards does she ask for the state of the duel.
    /// </summary>
    private static void AnswerAtOnce(OnlinePlayer anna, Func<Task> takeTurns)
    {
        IReadOnlyDictionary<string, object?>? heard = null;
        // The handler is added while Anna's World is entered, so that BraskBackend.Get yields her
        // backend. Play does the same for Ben, where two players live in one process.
        using (anna.World.Enter()) BraskBackend.Get.IncomingNotification += message => heard = message;
        var known = new Dictionary<string, string>();
        // Fill runs before Hide, so a request sees only what earlier replies have brought. The
        // reply to CreateChallenge thus supplies the id for all that follow with k_duel.
        string Ask(string name, string arguments) => Hide(anna.Ask(name, Fill(arguments, known)), known, "Anna");
        Ask("CreateChallenge", "{}");
        Ask("StartRace", k_duel);
        Ask("PostChallengeResult", $$"""{"distanceCovered": 30, "timeTaken": 20.25, {{k_duelRun}}}""");
        Assert.Contains("\"AwaitingOpponent\"", Ask("ProgressChallenge", k_duel), StringComparison.Ordinal);
        takeTurns().Wait();
        anna.Wait(() => heard != null);
        Assert.Equal(true, heard!["refreshMpScreen"]);
        // Hide has already put stars in place of the track, hence the escaped star. The opponent's
        // run isn't fixed, so Anna may have won or lost, but the duel must still be in round 1
        // with exactly one decision: 1 to 0 or 0 to 1. A score of 1 to 1 would not match.
        Assert.Matches("""
            "state":"Replay","track":"\*","round":1,.*("wins":1,"losses":0|"wins":0,"losses":1),
            """.Trim(), Ask("GetMPStatus", "{}"));
    }

    /// <summary>
    /// Shifts only the time of day. Timers and timestamps of the base class go on at their real
    /// pace, so nothing that waits for a timer is woken by a change of Minutes.
    /// </summary>
    private sealed class LaterClock : TimeProvider
    {
        /// <summary>
        /// May change while a service is using the clock; the next call of GetUtcNow already sees
        /// it. The default suits services that shall be ahead from their start.
        /// </summary>
        public int Minutes { get; set; } = 5;

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + TimeSpan.FromMinutes(Minutes);
    }

    /// <summary>
    /// Sends Anna a message straight through the database and waits until her client raises it. She
    /// has to be connected and listening before the message is sent.
    /// </summary>
    private static void HearFrom(PostgresDatabase other, Host host)
    {
        using var anna = host.Enter("Anna");
        IReadOnlyDictionary<string, object?>? heard = null;
        using (anna.World.Enter()) BraskBackend.Get.IncomingNotification += message => heard = message;
        other.Run(session => session.Tell(anna.Id, "Duel", new() { ["refreshMpScreen"] = true })).Wait();
        anna.Wait(() => heard != null);
        // The client gets one dictionary that holds both the data and the name of the message:
        // "Duel", the second argument of Tell, arrives as ExtCode.
        Assert.Equal((true, "Duel", false), (heard!["refreshMpScreen"], heard["ExtCode"], heard["Notification"]));
    }

    /// <summary>
    /// Awaits instead of handing on the task, because a task of Host.Programs doesn't convert to a
    /// task of Host, but its result does.
    /// </summary>
    private static async Task<Host> Start(int count, PostgresServer? database = null) => await Host.Programs.Start(count, database);

    /// <summary>
    /// Takes the task and not the host, so that this method owns the host and disposes it even if a
    /// reply in the story is wrong.
    /// </summary>
    private static async Task Tell(Task<Host> starting)
    {
        await using var host = await starting;
        Play(host);
    }

    // Everything runs on one thread, as in a game.
    private static void Play(Host host)
    {
        using var anna = host.Enter("Anna");
        using var ben = host.Enter("Ben");
        // Holds two kinds of keys. Those in braces, such as "{Anna}", are placeholders that Fill
        // replaces in requests. Those without, such as "uploadUrl", are bare field names, from
        // which the transfers below take their addresses. Hide adds to both and overwrites older
        // values.
        var known = new Dictionary<string, string> { ["{Anna}"] = anna.Id, ["{Ben}"] = ben.Id };
        bool hasBenHeard = false;
        using (ben.World.Enter()) BraskBackend.Get.IncomingNotification += _ => hasBenHeard = true;
        // The bytes count from 0 to 255 and start again, as the cast drops the higher bits: place
        // 256 becomes 0. So a lost or shifted byte shows when the download is compared.
        byte[] ghost = [.. Enumerable.Range(0, 50_000).Select(place => (byte)place)];
        foreach (var (who, what, arguments, reply) in s_story)
        {
            var player = who == "Anna" ? anna : ben;
            // Four names in the story are no requests but web transfers, which use the address
            // from the latest reply. "uploadURL" comes from a duel and "uploadUrl" from a single
            // race. The dictionary minds the case, so the two never overwrite each other.
            if (what == "UploadRound") player.Transfer(() => WebClient.PostFile(known["uploadURL"], "file", ghost));
            else if (what == "Upload") player.Transfer(() => WebClient.PostFile(known["uploadUrl"], "file", ghost));
            else if (what == "Download") Assert.Equal(ghost, player.Transfer(() => WebClient.Get(known["downloadUrl"])));
            else if (what == "DownloadRival") Assert.NotEmpty(player.Transfer(() => WebClient.Get(known["downloadUrl"])));
            else Assert.Equal($"{who} {what}: {reply.Trim()}", $"{who} {what}: {Hide(player.Ask(what, Fill(arguments, known)), known, who)}");
        }
        // Anna's moves in the duel. Inside of the game each player has a service of his own, which knows nobody else's line.
        if (host is Host.Programs) ben.Wait(() => hasBenHeard);
    }

    // These requests go to the same address as ghosts.
    private static void HearOfOtherGame(Host host, string address)
    {
        using var player = host.Enter("Anna");
        // The path begins with a slash, so it replaces any path that the given address has and
        // keeps only scheme, host and port.
        var place = new Uri(new Uri(address), "/promotion/v1/");
        byte[] question = Encoding.UTF8.GetBytes("""{"userId": "Anna", "sourceTitle": "here", "promotionType": "VideoOrImage"}""");
        // Asks anew at each call and returns the address of the picture that the service has
        // chosen for this player.
        string Choose() => JsonNode.Parse(
            player.Transfer(() => WebClient.Post(new Uri(place, "getPromotions").ToString(), question)))!["promotion"]!["assetUrl"]!.GetValue<string>();
        string first = Choose();
        // A PNG file starts with one byte that is no letter, followed by the letters PNG at places
        // 1 to 3.
        Assert.Equal("PNG", Encoding.Latin1.GetString(player.Transfer(() => WebClient.Get(first))[1..4]));
        // Reports that the player has seen the picture, whose file name without its ending serves
        // as the id. After that, the next choice must be a different one.
        Assert.Equal("true",
            Encoding.UTF8.GetString(
                player.Transfer(() =>
                    WebClient.Get(new Uri(place, $"promoImpression?userId=Anna&promoId={Path.GetFileNameWithoutExtension(first)}").ToString()))));
        Assert.NotEqual(first, Choose());
    }

    // The duel as one of its players sees it, before any try has begun.
    private static string Challenge(string state, int round, string opponent, int wins, int losses, int own = 0, int other = 0)
    {
        // A distance of 0 stands for a run that hasn't happened, and then all its values are 0.
        // Any other run has the vehicle, prestige and time of the duel runs in s_story, so only
        // the distance has to be given.
        string Run(int distance) => distance == 0
            ? """{"vehicleId":0,"prestigeValue":0,"timeTaken":0,"distanceCovered":0}"""
            : $$"""{"vehicleId":1,"prestigeValue":2,"timeTaken":20.25,"distanceCovered":{{distance}}}""";
        // The stars are already in place because this is compared with a reply that has gone
        // through Hide. Wins and losses belong to the player who asks: after Ben's victory, the
        // same duel is 1 and 0 for him, but 0 and 1 for Anna.
        return $$"""{"challengeId":"*","state":"{{state}}","track":"*","round":{{round}},"opponentName":"{{opponent}}","opponentId":"*","fbid":"","gpid":"","avatarId":0,"isFriend":true"""
            + $$""","wins":{{wins}},"losses":{{losses}},"retriesAvailable":2,"attempts":0,"opponentPerformance":{{Run(other)}},"yourPerformance":{{Run(own)}}}""";
    }

    /// <summary>
    /// Only keys in braces may be replaced. Hide also notes bare names such as "track", and
    /// replacing those would destroy the field names of the request itself.
    /// </summary>
    private static string Fill(string arguments, Dictionary<string, string> known) =>
        known.Where(word => word.Key[0] == '{').Aggregate(arguments, (text, word) => text.Replace(word.Key, word.Value, StringComparison.Ordinal));

    /// <summary>
    /// Besides returning the reply with stars, this fills the dictionary, so it has to see each
    /// reply before the next request is built. Changing runs before Long for a reason: the address
    /// of a rival's replay lies inside of replayInformation, and must be noted before that whole
    /// value turns into a star.
    /// </summary>
    private static string Hide(string reply, Dictionary<string, string> known, string who) => Long().Replace(Changing().Replace(reply, match =>
    {
        string name = match.Groups[1].Value;
        // A friend code is kept under the name of the player who asked: Ben's becomes "{code of
        // Ben}". The codes for cache and duel get braces too, as later requests contain them.
        // Other values keep their bare field name.
        known[name == "friendCode" ? $"{{code of {who}}}" : name is "cacheCode" or "challengeId" ? $"{{{name}}}" : name] = match.Groups[2].Value;
        // Long then looks at how a value begins. A list must start with a field in t and an object
        // with one in d. The duels in GetMPStatus and the "challenger" of a duel start with c, so
        // they stay and are compared in full.
        return $"\"{name}\":\"*\"";
    }), "$1\"*\"");

    /// <summary>
    /// The quotation marks belong to the pattern, so only whole names match: GiftTime and
    /// opponentName stay visible and are compared. Values match only if they are strings; lists and
    /// objects are left to Long.
    /// </summary>
    [GeneratedRegex("\"(track|friendCode|serverTime|userId|playerId|social|uploadUrl|uploadURL|downloadUrl|expires|cacheCode|challengeId|opponentId)\":\"([^\"]*)\"")]
    private static partial Regex Changing();

    // The races differ from day to day.
    [GeneratedRegex("""("(?:challenges|rewards|replayInformation)":)(?:\[\{"t.*?\](?=,"|}$)|\{"d.*?\})""")]
    private static partial Regex Long();
}
