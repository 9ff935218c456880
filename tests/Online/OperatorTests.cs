/*
 * Runs the operator's commands through Commands.Do, mostly against a service with connected
 * players, and checks the result in the players' answers, in the database or in the files. In the
 * theories, hasServer chooses between a database file in the data folder and a PostgreSQL server,
 * and the second case is skipped where none is installed. A server that is passed to
 * Host.Programs.Start is disposed by that host; elsewhere the test disposes it itself. Commands
 * need the same folder and connection as the service, which is why they start from the host's
 * options and replace only Command.
 */
using System.Collections.Concurrent;
using System.Data.Common;
using System.Globalization;
using System.Net;
using System.Text;
using BobbleRally.Backend.Storage;
using BobbleRally.Server;
using Microsoft.Extensions.Logging;

namespace BobbleRally.Tests;

/// <summary>The operator's commands, while others play.</summary>
public sealed class OperatorTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Backup_and_figures_work_while_everybody_plays(bool hasServer)
    {
        Assert.SkipUnless(!hasServer || PostgresServer.IsInstalled, PostgresServer.k_absence);
        // Has no using, because the host disposes the server after its programs have stopped.
        var server = hasServer ? new PostgresServer() : null;
        string folder = Directory.CreateTempSubdirectory("bobble-rally-").FullName, file = Path.Combine(folder, "backup.db");
        await using var host = await Host.Programs.Start(1, server);
        var options = host.Options;
        using var anna = await RawClient.Connect(host.Address);
        await anna.Enter("Anna");
        await anna.AskEvent("SetUserProfile", """ "userProfile": {"version": 1, "device": "desk", "fTime": 1.5} """);
        using var end = new CancellationTokenSource();
        // ToList starts all 40 players at once. Without it, the query would stay lazy and nobody
        // would be saving during the backup.
        var players = Enumerable.Range(0, 40).Select(number => Task.Run(() => Save(host.Address, number, end.Token))).ToList();

        // The order matters: the value is set, backed up and then taken back by a set without a
        // value. So the running service must have lost it, while the backup still has it.
        await Commands.Do(options with { Command = ["set", "Vossik.TopSpeed", "1500"] });
        await Commands.Do(options with { Command = ["backup", file] });
        await Commands.Do(options with { Command = ["set", "Vossik.TopSpeed"] });
        Assert.DoesNotContain("TopSpeed", await Figures(anna));
        await end.CancelAsync();
        // A failed assertion in one of the players comes to light here, after each has finished
        // its last request.
        await Task.WhenAll(players);

        // Restores into another kind of database, because players can be moved this way.
        var elsewhere = Options.Read(["--data", folder]) with { Database = null };
        await Commands.Do(elsewhere with { Command = ["restore", file] });
        // The first restore has filled this database, and the backup file exists. Both commands
        // have to refuse instead of writing over them.
        await Assert.ThrowsAsync<IOException>(() => Commands.Do(elsewhere with { Command = ["restore", file] }));
        await Assert.ThrowsAsync<IOException>(() => Commands.Do(elsewhere with { Command = ["backup", file] }));
        // The inner block ends the service before the folder is deleted. Port 0 lets the system
        // choose a free port, so the address is only read after Start.
        await using (var restored = new ServiceHost(Options.Read(["--port", "0", "--data", folder]) with { Database = null }))
        {
            await restored.Start();
            using var again = await RawClient.Connect(new Uri(restored.Address.Replace("http", "ws", StringComparison.Ordinal)));
            await again.Enter("Anna");
            Assert.Contains("\"fTime\":1.5", await again.AskEvent("GetUserProfile"));
            // The value was removed from the first service after the backup, so it can only come
            // from the file.
            Assert.Contains("\"Vossik.TopSpeed\":\"1500\"", await Figures(again));
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>In the past, these commands created an empty database and reported success.</summary>
    [Fact]
    public async Task No_command_works_on_an_empty_database_instead_of_the_service()
    {
        var folder = Directory.CreateTempSubdirectory("bobble-rally-");
        // The file has no bytes at all. It lies under another name than the service's database, so
        // the folder still counts as one without a service.
        string empty = Path.Combine(folder.FullName, "empty.db");
        await File.WriteAllBytesAsync(empty, [], TestContext.Current.CancellationToken);
        var options = Options.Read(["--data", folder.FullName]) with { Database = null };
        // The backup goes to a name that is still free, so that it can't fail just because its
        // target exists. The message has to name the option with which the operator points to the
        // right folder.
        foreach (string[] command in (string[][])[["backup", empty + "2"], ["set", "Vossik.TopSpeed", "1500"], ["give-back", "ABCD2345"], ["remove", "ABCD2345"]])
            Assert.Contains("--data DIR", (await Assert.ThrowsAsync<OptionException>(() => Commands.Do(options with { Command = command }))).Message);
        // Restoring may start without a database, so here it is the empty file that has to be
        // turned down.
        await Assert.ThrowsAsync<IOException>(() => Commands.Do(options with { Command = ["restore", empty] }));
        folder.Delete(recursive: true);
    }

    [Fact]
    public async Task A_database_that_goes_and_comes_back_is_two_lines_in_the_log()
    {
        Assert.SkipUnless(PostgresServer.IsInstalled, PostgresServer.k_absence);
        using var server = new PostgresServer();
        await using var database = new PostgresDatabase(server.Connection);
        var log = new Log();
        var watch = new DatabaseWatch(database, log);
        // A query that succeeds shows that the database could be reached. The failures below
        // therefore come from the stop.
        await database.Run(session => session.Any($"SELECT 1"));
        server.Stop();
        // 200 failures are reported, as if many requests had failed, and together they may only
        // make one line.
        for (int i = 0; i < 200; i++) watch.Hear(await Assert.ThrowsAnyAsync<DbException>(() => database.Run(session => session.Any($"SELECT 1"))));
        Assert.False(await watch.IsWell());
        // From here on the test neither reports anything nor asks the watch. It has to notice by
        // itself that the database is back, or the loop below doesn't end.
        server.Start();
        while (log.Lines.Count < 2) await Task.Delay(100, TestContext.Current.CancellationToken);
        // Collection demands exactly two lines, in this order.
        Assert.Collection(log.Lines, line => Assert.StartsWith("The database saves nothing", line), line => Assert.Equal("The database saves again", line));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_newer_database_is_left_alone(bool hasServer)
    {
        Assert.SkipUnless(!hasServer || PostgresServer.IsInstalled, PostgresServer.k_absence);
        using var server = hasServer ? new PostgresServer() : null;
        var folder = Directory.CreateTempSubdirectory("bobble-rally-");
        var options = Options.Read(["--port", "0", "--data", folder.FullName]) with { Database = server?.Connection };
        // Opening creates the tables, and step 1000 is then far above those the program knows. The
        // database is closed again before the service opens it.
        await using (var database = options.OpenDatabase()) await database.Run(session => session.Run($"INSERT INTO steps (step) VALUES (1000)"));
        await using (var older = new ServiceHost(options)) await Assert.ThrowsAsync<NewerDatabaseException>(older.Start);
        // A command must refuse as the service does, or it would read tables that it doesn't know.
        await Assert.ThrowsAsync<NewerDatabaseException>(() => Commands.Do(options with { Command = ["backup", Path.Combine(folder.FullName, "backup.db")] }));
        folder.Delete(recursive: true);
    }

    [Fact]
    public async Task A_file_has_one_service_and_is_for_its_owners_eyes_as_are_backups()
    {
        await using var host = await Host.Programs.Start(1);
        // The constructor already throws, before Start, because the running host holds the same
        // folder.
        Assert.Contains("Another service", Assert.Throws<OptionException>(() => new ServiceHost(host.Options)).Message);
        // Windows has no Unix file modes, so only the check above counts there.
        if (OperatingSystem.IsWindows()) return;
        string file = Path.Combine(host.Options.Folder, "service.db"), backup = Path.Combine(host.Options.Folder, "backup.db");
        // Others may now read the database. The command has to take this right away again, and
        // must not pass it on to the backup.
        File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.OtherRead);
        await Commands.Do(host.Options with { Command = ["backup", backup] });
        foreach (string path in (string[])[file, backup]) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(path));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_database_from_before_version_1_makes_way_for_a_new_one(bool hasServer)
    {
        Assert.SkipUnless(!hasServer || PostgresServer.IsInstalled, PostgresServer.k_absence);
        using var server = hasServer ? new PostgresServer() : null;
        var folder = Directory.CreateTempSubdirectory("bobble-rally-");
        var options = Options.Read(["--port", "0", "--data", folder.FullName]) with { Database = server?.Connection };
        // Makes a current database look old: one table is missing and the step is 0.
        await using (var database = options.OpenDatabase()) await database.Run(session =>
        {
            session.Run($"DROP TABLE config");
            session.Run($"UPDATE steps SET step = 0");
        });
        await using (var host = new ServiceHost(options))
        {
            // On a server, the service refuses to start and leaves the tables to the operator. A
            // file is put aside under the ending ".old", and the service starts with a new one, in
            // which Anna can log in.
            if (hasServer) await Assert.ThrowsAsync<OlderDatabaseException>(host.Start);
            else
            {
                await host.Start();
                using var anna = await RawClient.Connect(new Uri(host.Address.Replace("http", "ws", StringComparison.Ordinal)));
                await anna.Enter("Anna");
            }
        }
        // Only the file database leaves an old copy, so its existence must be the opposite of
        // hasServer.
        Assert.Equal(!hasServer, File.Exists(options.DatabaseFile + ".old"));
        folder.Delete(recursive: true);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Who_has_given_up_the_wrong_saved_game_may_choose_again(bool hasServer)
    {
        Assert.SkipUnless(!hasServer || PostgresServer.IsInstalled, PostgresServer.k_absence);
        // The host takes over the server and disposes it, so there is no using here.
        var server = hasServer ? new PostgresServer() : null;
        await using var host = await Host.Programs.Start(1, server);
        using var anna = await RawClient.Connect(host.Address);
        await anna.Enter("Anna");
        await Save(""" {"version": 1, "device": "desk", "iPremium": 900} """);
        // keepOther stands beside userProfile, not in it. With it, the game with 900 is given up
        // for the one with 0.
        await Save(""" {"version": 2, "device": "desk", "iPremium": 0}, "keepOther": true """);
        // Takes the text between the name and the next quotation mark, so "friendCode":"ABCD2345"
        // gives ABCD2345.
        string code = (await anna.AskEvent("WakeUp", """ "clientInformation": {"version": 0} """))!.Split("\"friendCode\":\"")[1].Split('"')[0];
        // Giving back exchanges the two games. The first time the one with 900 returns, the second
        // time the one with 0, so a mistake of the operator can be undone, too.
        foreach (int premium in (int[])[900, 0])
        {
            // Operators may type the code in small letters.
            await Commands.Do(host.Options with { Command = ["give-back", code.ToLowerInvariant()] });
            // The profile sent here has no iPremium, so the number in the answer must come from
            // the game that was given back.
            Assert.Contains($"\"iPremium\":{premium}", await Save(""" {"version": 3, "device": "desk"} """));
        }
        await Assert.ThrowsAsync<OptionException>(() => Commands.Do(host.Options with { Command = ["give-back", "nobody"] }));

        async Task<string> Save(string profile) => (await anna.AskEvent("SetUserProfile", $"\"userProfile\": {profile}"))!;
    }

    /// <summary>Ben is just driving against Anna, and her game is connected, too.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Who_is_removed_leaves_nothing_behind_and_is_new_when_he_comes_back(bool hasServer)
    {
        Assert.SkipUnless(!hasServer || PostgresServer.IsInstalled, PostgresServer.k_absence);
        await using var host = await Host.Programs.Start(1, hasServer ? new PostgresServer() : null);
        using var anna = host.Enter("Anna");
        using var ben = host.Enter("Ben");
        // Both are read before the removal, since Anna gets another id afterwards.
        string id = anna.Id, code = Find("friendCode", anna.Ask("WakeUp", """{"clientInformation": {"version": 0}}"""));
        // Run has no braces of its own, so that it can be sent alone or together with the duel's
        // id. Save and Board are complete arguments.
        const string Run = """ "track": "Forest1", "distanceCovered": 30, "timeTaken": 20, "vehicleId": 1, "prestigeValue": 0 """,
            Save = """{"userProfile": {"version": 1, "device": "desk", "iPremium": 900}}""", Board = """{"track": "Forest1", "scopeSize": 4}""";
        anna.Ask("SetUserProfile", Save);
        string address = Find("uploadUrl", anna.Ask("FinishRace", $"{{{Run}}}"));
        anna.Transfer(() => WebClient.PostFile(address, "file", [1, 2, 3]));
        ben.Ask("AddFriend", $$"""{"friendCode": "{{code}}"}""");
        string duel = Find("challengeId", ben.Ask("CreateChallenge", $$"""{"opponentId": "{{id}}"}"""));
        string inDuel = $$""" "challengeId": "{{duel}}" """;
        // Ben's race begins before the removal and ends after it, so his result arrives for a duel
        // whose opponent is gone.
        ben.Ask("StartRace", $"{{{inDuel}}}");

        await Assert.ThrowsAsync<OptionException>(() => Commands.Do(host.Options with { Command = ["remove", "nobody"] }));
        // Shows that Anna was on the board. Otherwise her absence below would prove nothing.
        Assert.Contains("Anna", ben.Ask("GetLeaderboard", Board));
        await Commands.Do(host.Options with { Command = ["remove", code.ToLowerInvariant()] });

        // Ben did nothing wrong, so his result is taken without an error. Only a new start in this
        // duel is refused.
        Assert.Equal("{}", ben.Ask("PostChallengeResult", $"{{{inDuel}, {Run}}}"));
        Assert.Contains("\"Waiting\"", ben.Ask("ProgressChallenge", $"{{{inDuel}}}"));
        Assert.Equal("error 5", ben.Ask("StartRace", $"{{{inDuel}}}"));
        Assert.DoesNotContain("Anna", ben.Ask("GetMPStatus", "{}") + ben.Ask("GetLeaderboard", Board) + ben.Ask("GetChallengers", "{}"));

        // Her connection is still open but no longer belongs to a player. If this were saved, she
        // would be back.
        Assert.Equal("error 401", anna.Ask("SetUserProfile", Save));
        // The client logs in again by itself. Its id may be empty in between, which mustn't be
        // taken for the new one.
        anna.Wait(() => anna.Id != id && anna.Id != "");
        Assert.Contains("\"userProfile\":null", anna.Ask("GetUserProfile", "{}"));

        // The service remembers its answers to Ben for some minutes.
        await using (var database = host.Options.OpenDatabase())
            Assert.False(await database.Run(static session => session.Run($"DELETE FROM replies") > 0 && session.Any($"SELECT 1 FROM ghosts")));
        string backup = Path.Combine(host.Options.Folder, "backup.db");
        await Commands.Do(host.Options with { Command = ["backup", backup] });
        // Latin-1 turns each byte into one character, so the id is found anywhere in the raw file,
        // even in remains outside the tables.
        Assert.DoesNotContain(id, Encoding.Latin1.GetString(await File.ReadAllBytesAsync(backup, TestContext.Current.CancellationToken)));

        static string Find(string name, string reply) => reply.Split($"\"{name}\":\"")[1].Split('"')[0];
    }

    /// <summary>Some requests have found the player, and wait until the removal is done.</summary>
    [Fact]
    public async Task Who_is_removed_in_the_middle_of_saving_doesnt_come_back_to_life()
    {
        Assert.SkipUnless(PostgresServer.IsInstalled, PostgresServer.k_absence);
        await using var host = await Host.Programs.Start(1, new PostgresServer());
        // Twenty connections of one player give many requests a chance to be under way at the
        // moment of the removal.
        var machines = await Task.WhenAll(Enumerable.Range(0, 20).Select(_ => RawClient.Connect(host.Address)));
        foreach (var machine in machines) await machine.Enter("Anna");
        string code = (await machines[0].AskEvent("WakeUp", """ "clientInformation": {"version": 0} """))!.Split("\"friendCode\":\"")[1].Split('"')[0];
        // Each machine saves until it is answered with 401. ToList matters: it starts them all
        // before the command runs.
        var saving = machines.Select(static async machine =>
        {
            while (!(await machine.AskEvent("SetServerTrackedTimer", """ "timer": "Gift", "time": "2030-01-01T00:00:00.000Z" """))!.Contains("401")) { }
            machine.Dispose();
        }).ToList();
        await Commands.Do(host.Options with { Command = ["remove", code] });
        await Task.WhenAll(saving);
        await using var database = host.Options.OpenDatabase();
        // Anna was the only player, so any row here was written after her removal.
        Assert.False(await database.Ask(static session => session.Any($"SELECT 1 FROM timers")));
    }

    [Fact]
    public void Who_comes_through_a_named_proxy_is_counted_for_himself()
    {
        var neighbourhood = new Neighbourhood(Options.Read(["--proxy", "10.0.0.5", "--proxy", "2001:db8::/32"]).Proxies, new Figures());
        foreach (var (address, isLimited) in new[] { ("10.0.0.5", false), ("::ffff:10.0.0.5", false), ("2001:db8::7", false),
            ("10.0.0.6", true), ("127.0.0.1", false) })
            Assert.Equal(isLimited, Enumerable.Range(0, 1000).Any(_ => !neighbourhood.MayCall(IPAddress.Parse(address))));
    }

    [Fact]
    public async Task Whoever_calls_through_a_secure_line_is_led_back_to_it_and_monitors_read_how_the_service_does()
    {
        await using var host = await Host.Programs.Start(1);
        // The client names another caller's address and "https", as a proxy in front of the
        // service would. The upload address must then begin with https, although the service
        // itself is reached without it.
        using var anna = await RawClient.Connect(host.Address, "203.0.113.7", "https");
        await anna.Enter("Anna");
        Assert.Contains("\"uploadUrl\":\"https://",
            await anna.AskEvent("FinishRace", """ "track": "Forest1", "distanceCovered": 30, "timeTaken": 30, "vehicleId": 1, "prestigeValue": 0 """));
        using var web = new HttpClient { BaseAddress = new UriBuilder(host.Address) { Scheme = "http" }.Uri };
        Assert.Equal("The service is well.\n", await web.GetStringAsync("health", TestContext.Current.CancellationToken));
        // A line is a name, a space and a number with a decimal point, which is read the same way
        // on machines of any language.
        var figures = (await web.GetStringAsync("figures", TestContext.Current.CancellationToken)).Split('\n', StringSplitOptions.RemoveEmptyEntries)
            .ToDictionary(line => line.Split(' ')[0], line => double.Parse(line.Split(' ')[1], CultureInfo.InvariantCulture));
        // Exact numbers can be expected because Anna is this host's only player.
        Assert.Equal((2, 3), (figures["rally_connections"], figures["rally_requests_total"]));
        Assert.True(figures["rally_slowest_hundredth_seconds"] > 0 && figures["rally_database_bytes"] > 10_000);
    }

    /// <summary>
    /// Saves without a pause until the end is announced. The token is only looked at between
    /// requests, so the last one is still answered and checked. The version rises each time, and
    /// 5000 letters make each save large enough to matter.
    /// </summary>
    private static async Task Save(Uri address, int number, CancellationToken end)
    {
        using var player = await RawClient.Connect(address);
        await player.Enter($"Player {number}");
        for (int version = 1; !end.IsCancellationRequested; version++)
            Assert.Contains("success",
                await player.AskEvent("SetUserProfile",
                    $$""" "userProfile": {"version": {{version}}, "device": "desk", "Name": "{{new string('x', 5000)}}"} """));
    }

    /// <summary>
    /// Reads the configuration as a game receives it, so a changed value is seen on its way to the
    /// players and not just in the database.
    /// </summary>
    private static async Task<string> Figures(RawClient player) =>
        (await player.Ask("""{"@class": ".GetPropertyRequest", "propertyShortCode": "GameConfig"}"""))!;

    private sealed class Log : ILogger
    {
        /// <summary>
        /// Lines may be added by another thread while the test counts them, so the queue has to
        /// allow both.
        /// </summary>
        public ConcurrentQueue<string> Lines { get; } = [];

        public IDisposable? BeginScope<TState>(TState state) where TState : notnull => null;

        public bool IsEnabled(LogLevel logLevel) => true;

        /// <summary>
        /// Keeps only the finished text. Level and exception are left out unless the formatter puts
        /// them in.
        /// </summary>
        void ILogger.Log<TState>(LogLevel logLevel, EventId eventId, TState state, Exception? exception, Func<TState, Exception?, string> formatter) =>
            Lines.Enqueue(formatter(state, exception));
    }
}
