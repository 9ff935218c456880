/*
 * Checks that players keep their progress when the service fails, both a separate process that is
 * killed and the one embedded in the game with a damaged file. An OnlinePlayer sends requests
 * through either kind of service, and Save is the common step that stores a profile with a version
 * number. Versions have to rise by one from save to save, so each test counts them itself.
 */
using BobbleRally.Desktop;

namespace BobbleRally.Tests;

public sealed class BrokenServiceTests
{
    private const int k_kills = 4, k_savesBetween = 60;

    // The service accepts a saved game only if it follows the last one that it has confirmed. So this test fails if a save is lost or counts twice.
    [Fact]
    public void Whatever_was_answered_outlives_a_service_that_is_killed_in_the_middle()
    {
        using var service = new ServiceProcess();
        using var anna = new OnlinePlayer("Anna", new RemoteService(service.Address, (_, _) => { }));
        int version = 0;
        for (int kill = 0; kill < k_kills; kill++)
        {
            for (int save = 0; save < k_savesBetween; save++) Assert.Contains("success", Save(anna, ++version));
            // The kill runs on another thread while this one goes on saving, so it can strike at
            // any point of a request. Each of those saves must still be answered with success.
            var killing = Task.Run(service.KillAndRestart, TestContext.Current.CancellationToken);
            while (!killing.IsCompleted) Assert.Contains("success", Save(anna, ++version));
        }
        Assert.Contains($"\"version\":{version},", anna.Ask("GetUserProfile", "{}"));
    }

    /// <summary>During the break, the player missed the messages about other players.</summary>
    [Fact]
    public void Who_logs_in_after_a_break_hears_that_there_may_be_news()
    {
        using var service = new ServiceProcess();
        using var anna = new OnlinePlayer("Anna", new RemoteService(service.Address, (_, _) => { }));
        bool isBroken = false, hasHeard = false;
        // The handlers are attached while Anna's world is entered, because Get is static and works
        // on the current world.
        using (anna.World.Enter())
        {
            BraskBackend.Get.ConnectionStateChanged += isUp => isBroken = !isUp;
            BraskBackend.Get.IncomingNotification += news => hasHeard |= news.GetValueOrDefault("refreshMpScreen") is true;
        }
        service.Kill();
        anna.Wait(() => isBroken);
        // Nothing may have been heard yet, or the last wait would not prove that the message came
        // with the new login.
        Assert.False(hasHeard);
        service.Restart();
        anna.Wait(() => hasHeard);
    }

    /// <summary>Otherwise, a player without another service would stay offline forever.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(8192)]
    [InlineData(0, true)]
    public void A_damaged_file_of_the_service_inside_of_the_game_makes_way_for_a_new_one(int from, bool isOnBadSector = false)
    {
        Assert.SkipUnless(!isOnBadSector || OperatingSystem.IsLinux(), "Only there is a file that can be opened and never read.");
        string folder = Directory.CreateTempSubdirectory("bobble-rally-").FullName, file = Path.Combine(folder, EmbeddedService.k_file);
        // The first start creates the file, which is then damaged, and the second has to work in
        // spite of it.
        for (int start = 1; start <= 2; start++)
        {
            using (var anna = new OnlinePlayer("Anna",
                new EmbeddedService(folder, Path.Combine(AppContext.BaseDirectory, "content"), (_, text) => Assert.Fail(text))))
                Assert.Contains("success", Save(anna, 1));
            if (start == 2) break;
            if (isOnBadSector)
            {
                File.Delete(file);
                File.CreateSymbolicLink(file, "/proc/self/mem");
                continue;
            }
            using var damaged = File.OpenWrite(file);
            // Starting at 8192 leaves the head of the file intact, so the damage shows only
            // further inside.
            damaged.Position = from;
            while (damaged.Position < damaged.Length) damaged.Write("damaged"u8);
        }
        // The bad file is set aside under another name and not deleted.
        Assert.True(Path.Exists(file + ".damaged"));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// With three dollar signs, only triple braces insert a value, so the braces of the JSON stay
    /// as they are. The device changes with the version, so no two saves are alike.
    /// </summary>
    private static string Save(OnlinePlayer player, int version) =>
        player.Ask("SetUserProfile", $$$"""{"userProfile": {"version": {{{version}}}, "device": "desk {{{version}}}"}}""");
}
