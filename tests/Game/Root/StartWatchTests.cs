/*
 * Checks which saved game wins when a start breaks and is tried again. Save leaves three saved
 * games that differ in their coins: 9000 in the newest, 500 in the previous, 100 in the old one.
 * StartUntilItWorks opens one game after another on the same folder and hands each new StartWatch
 * the last one. A start breaks because PatchyContent lacks or holds a file, or because a test
 * destroys the owner of the screen manager. Afterwards, the coins, the watch and the remaining
 * files tell what happened.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class StartWatchTests
{
    private const int k_newest = 9000, k_previous = 500, k_old = 100;

    /// <summary>One of each kind without which there is no first screen. The last one is there, but another program holds it.</summary>
    [Theory]
    [InlineData("sets.json", 1)]
    [InlineData("effects.json", 2)]
    [InlineData("stages/City20.json", 4)]
    [InlineData("vehicles/Tank.json", 6)]
    [InlineData("tracks/Forest1.json", 8)]
    [InlineData("models/ground_forest.glb", 10)]
    [InlineData("stages/Forest1.json", 10, true)]
    public void The_newest_saved_game_wins_whatever_the_game_itself_lacks_for_some_seconds(string file, int seconds, bool isHeld = false)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Only administrators can make links there.");
        using var folder = new TestFolder();
        using var content = new PatchyContent(file, isHeld);
        Save(folder);
        int frames = 0;
        var setup = new WorldSetup { DataFolder = folder.Path, ContentFolder = content.Path };
        // The frames are counted across all starts, 30 to a second: for 4 seconds, the content is
        // mended at frame 120. The comparison is exact because Mend may copy the file only once; a
        // second copy would find it there and throw.
        var start = StartUntilItWorks(setup, afterFrame: () => { if (++frames == seconds * 30) content.Mend(); }, out int coins);
        // A lack of content must not be blamed on the saved game, so none may have been set aside
        // as damaged.
        Assert.Equal((k_newest, null, false), (coins, start.Failure, File.Exists(folder.FileOf("user.dat.damaged"))));
    }

    [Fact]
    public void What_the_game_lacks_for_good_is_named_and_no_saved_game_suffers()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Only administrators can make links there.");
        using var folder = new TestFolder();
        using var content = new PatchyContent("vehicles/Tank.json", isHeld: false);
        Save(folder);
        string before = Describe(folder);
        // Nothing is mended here, so the loop ends only when the watch no longer asks for another
        // start.
        var start = StartUntilItWorks(new WorldSetup { DataFolder = folder.Path, ContentFolder = content.Path }, () => { }, out _);
        Assert.Equal(("vehicles/Tank.json", before), (start.MissingFile, Describe(folder)));
    }

    /// <summary>The start breaks with these saved games, or is one of the first that break with any.</summary>
    [Theory]
    [InlineData(0, 1, k_newest)]
    [InlineData(0, 2, k_newest)]
    [InlineData(0, 3, k_newest)]
    [InlineData(k_newest, 0, k_previous)]
    [InlineData(k_previous, 0, k_old)]
    [InlineData(k_old, 0, 0)]
    [InlineData(0, 99, -1)]
    public void An_older_saved_game_wins_only_if_the_newest_fails_again_after_it_has_worked(int leastThatBreaks, int brokenStarts, int winner)
    {
        using var folder = new TestFolder();
        Save(folder);
        string before = Describe(folder);
        int starts = 0;
        var start = StartUntilItWorks(new WorldSetup { DataFolder = folder.Path }, () => { }, out int coins, world =>
        {
            // Runs once for each opened game, so it is the number of the current start. With two
            // broken starts, the third is the first that can work.
            starts++;
            world.Scenes.Add(StageLoader.k_sharedScene, _ =>
            {
                // A limit of 9000 breaks only the newest game and 500 wins; a limit of 100 breaks
                // all three and a game with 0 coins remains. Zero means no limit, and without the
                // check for it, every balance would break the start.
                if (starts <= brokenStarts || (leastThatBreaks > 0 && Coins() >= leastThatBreaks)) Game.ScreenManager.Owner.Destroy();
            });
        });
        Assert.Equal((winner, winner < 0), (coins, start.Failure != null));
        // A damaged copy is expected for 500, 100 and 0, where a newer game had to give way, but
        // not if the newest won or nobody was let in (-1).
        Assert.Equal(winner is not -1 and not k_newest, File.Exists(folder.FileOf("user.dat.damaged")));
        if (winner < 0) Assert.Equal(before, Describe(folder));
    }

    /// <summary>As the program does it: again and again, until the player is let in or nothing helps.</summary>
    private static StartWatch StartUntilItWorks(WorldSetup setup, Action afterFrame, out int coins, Action<World>? prepare = null)
    {
        StartWatch? start = null;
        coins = -1;
        do
        {
            using var game = HeadlessGame.Open(GameScenes.First, setup, world =>
            {
                // Each watch receives the one before it, which is how a start can know about the
                // earlier ones. The variable outlives the loop body, so the condition at the end
                // sees the latest.
                start = new StartWatch(world, start);
                prepare?.Invoke(world);
            });
            while (!game.World.WantsToQuit && !GameRoot.HasLetPlayerIn(game.World))
            {
                game.World.Frame();
                afterFrame();
            }
            // The balance has to be read while this game is open. It stays -1 if no start lets the
            // player in.
            if (GameRoot.HasLetPlayerIn(game.World)) coins = Coins();
        }
        while (start!.IsToBeRepeated);
        return start;
    }

    private static int Coins() => Currency.GetBalance(Game.Player.Truck!.CurrencyName);

    /// <summary>Three saved games: the newest, the one before the last save, and one of the week.</summary>
    private static void Save(TestFolder folder)
    {
        // Files and contents belong together by position, oldest first. Each game continues from
        // the one before, and its file is read only after the inner block has closed it.
        string[] files = ["copies/Monday.dat", "user.dat.previous", "user.dat"], contents = [.. new[] { k_old, k_previous, k_newest }.Select(coins =>
        {
            using (var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path }))
            {
                game.LetPlayerIn();
                game.Run(1);
                Game.Currency.SetBalance(Game.Player.Truck!.CurrencyName, coins);
            }
            return File.ReadAllText(folder.FileOf("user.dat"));
        })];
        // Removes the copies that the games made themselves, so that Monday.dat is the only one
        // left to fall back on.
        Directory.Delete(folder.FileOf("copies"), recursive: true);
        Directory.CreateDirectory(folder.FileOf("copies"));
        foreach (var (file, content) in files.Zip(contents)) File.WriteAllText(folder.FileOf(file), content);
    }

    /// <summary>
    /// Covers user.dat and its neighbours but not the folder of copies. Sorting makes two
    /// descriptions comparable, as GetFiles promises no order.
    /// </summary>
    private static string Describe(TestFolder folder) => string.Join('\n', Directory.GetFiles(folder.Path, "user.dat*").Order().Select(File.ReadAllText));
}
