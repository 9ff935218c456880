/*
 * Checks that the game finds its newest saved game although files of the data folder are held by
 * somebody or can't be read at all. PlayForAnEvening fills the folder with two games, a test then
 * spoils it, starts from the first scene and allows 300 frames until the player is let in. The
 * balance tells which saved game was loaded: 9000 coins for the newest, 500 for the one before.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class HeldFilesTests
{
    private const int k_coins = 9000;

    /// <summary>
    /// Bare names, as HeldFiles.Wanted has them. The start must have tried to open each one;
    /// otherwise the test could pass because a file was never touched. Further names in Wanted
    /// don't matter.
    /// </summary>
    private static readonly string[] s_neededForStart = ["device.json", "deviceid.dat", "stats.dat", "user.dat", "Forest1", "Forest2", "Best", "Social"];

    /// <summary>Each file can't be read when the game first wants it, or for a whole second from then on.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void The_newest_saved_game_wins_in_one_start_whatever_another_program_holds(int seconds)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only there can a test see who wants a file.");
        using var folder = new TestFolder();
        PlayForAnEvening(folder);
        string[] files = FilesIn(folder);
        var failures = new List<string>();
        // The files may be held only after the evening, whose games write to them, and before the
        // start that is tested.
        using var held = new HeldFiles(folder.Path, TimeSpan.FromSeconds(seconds));
        // This block closes the game before the failures and the files are compared, so whatever
        // it does while closing counts as well.
        using (var game = HeadlessGame.Open(GameScenes.First, new WorldSetup { DataFolder = folder.Path }, world => world.Failed += failures.Add))
        {
            for (int frame = 0; frame < 300 && !GameRoot.HasLetPlayerIn(game.World); frame++) game.World.Frame();
            Assert.True(GameRoot.HasLetPlayerIn(game.World));
            Assert.Equal(k_coins, Currency.GetBalance(Game.Player.Truck!.CurrencyName));
        }
        Assert.Empty(failures);
        Assert.Empty(s_neededForStart.Except(held.Wanted));
        Assert.Equal(files, FilesIn(folder));       // none was set aside
    }

    /// <summary>Every reading of it ends in an error, now and for ever. Nobody knows the saved game of another machine, so one of its two ids is left.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_file_on_a_bad_sector_costs_only_itself(bool isSavedGame)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only there is a file that can be opened and never read.");
        using var folder = new TestFolder();
        PlayForAnEvening(folder);
        // The last two comparisons read as (name == "user.dat") == isSavedGame: true picks the
        // saved game alone, false picks everything except it and device.json.
        foreach (string file in FilesIn(folder).Where(file => Path.GetFileName(file) is var name && name != "device.json" && name == "user.dat" == isSavedGame))
        {
            File.Delete(file);
            // The link can be opened, but nothing is mapped at the start of that memory, so
            // reading from there gives an error.
            File.CreateSymbolicLink(file, "/proc/self/mem");
        }
        using var game = HeadlessGame.Open(GameScenes.First, new WorldSetup { DataFolder = folder.Path });
        for (int frame = 0; frame < 300 && !GameRoot.HasLetPlayerIn(game.World); frame++) game.World.Frame();
        Assert.True(GameRoot.HasLetPlayerIn(game.World));
        // If the newest saved game is unreadable, 500 to 9000 will do. Otherwise both ends of the
        // range are 9000, and no older one passes.
        Assert.InRange(Currency.GetBalance(Game.Player.Truck!.CurrencyName), isSavedGame ? 500 : k_coins, k_coins);
    }

    private static string[] FilesIn(TestFolder folder) => [.. Directory.GetFiles(folder.Path, "*", SearchOption.AllDirectories).Order()];

    /// <summary>Races on two stages, a friend's ghost, the races of the day, and a duel whose result the service doesn't have yet.</summary>
    private static void PlayForAnEvening(TestFolder folder)
    {
        // The second game continues in the folder of the first. Each sets its balance last, so
        // what the race earns doesn't change the numbers.
        foreach (int coins in (int[])[500, k_coins])
        {
            using var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path });
            game.LetPlayerIn();
            game.Run(1);
            Race(game);
            // Needs the race just driven, for without it there might be no best replay to take the
            // ghost from.
            var best = Game.ReplayManager.GetBestLocalReplay("Forest1")!;
            Game.ReplayManager.SetTrackReplay("Forest1",
                new(best.DistanceCovered, best.TimeTaken, "Anna", ReplayManager.ReplayType.Social, best.TrackVersion, best.GhostData), Truck.PlayerType.Opponent);
            Game.SetLibrary.Stages[1].GetLeaderboard().Save();
            var race = new DailyChallengeManager.RaceInfo();
            race.SetInfo(Game.SetLibrary.Stages[0], "", isCurrentChallenge: true, isCompleted: false);
            DailyCache.Write("today", [race], []);
            ResultBackup.Write("duel", round: 1, prestige: 0, best.GhostData);
            Game.Currency.SetBalance(Game.Player.Truck!.CurrencyName, coins);
        }
    }

    private static void Race(HeadlessGame game)
    {
        Game.ScreenManager.SwitchTo(Game.k_hudScreenName);
        game.Run(0.5);
        game.Hold(Key.Right);
        game.Run(3);
        game.Release(Key.Right);
        // Ending the run directly makes the race finish at a known moment, wherever the truck has
        // got to.
        Game.Level!.EndRun(Game.Player.Truck!.TruckController!, CauseOfDeath.Exploded);
        game.Run(2);
    }
}
