/*
 * Checks how the game copes when its data folder can't be written to. TestFolder supplies a path
 * that is blocked until Unblock is called. One test wins a race meanwhile and opens a second game
 * on the same folder to see what was kept. The others look at what the player is told, or not told
 * if the trouble passes quickly.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class FullDiskTests
{
    /// <summary>The popup promises that everything will be saved as soon as there is room.</summary>
    [Theory]
    [InlineData(1.2)]
    [InlineData(0)]         // the player closes the game at once
    public void A_race_won_while_nothing_can_be_written_is_saved_when_there_is_room(double seconds)
    {
        using var folder = new TestFolder();
        string data = folder.Blocked;
        float time;
        using (var game = Races.Open(setup: new WorldSetup { DataFolder = data }))
        {
            Races.SkipTutorials();
            game.Hold(Key.Right);
            game.RunUntil(() => Game.ScreenManager.TopScreen is UIEndOfRunScreen { HasTransitionedIn: true });
            game.Release(Key.Right);
            game.Run(5);
            time = Game.Level!.StageInfo!.BestTime;
            // Five seconds leave time for more attempts, but each name may be reported only once.
            foreach (string name in (string[])["user.dat", "stats.dat", "device.json", "Best", "Forest1"])
                Assert.Single(game.Log, line => line.StartsWith($"Error: {name} can't be written", StringComparison.Ordinal));
            folder.Unblock();
            game.Run(seconds);
            // After 1.2 seconds, the running game has made up for it by itself. With 0, nothing is
            // written yet, and closing the game at the end of this block has to do it.
            Assert.Equal(seconds > 0, File.Exists(Path.Combine(data, "ReplayManager", "Forest1", "Best")));
        }
        using var next = Races.Open(setup: new WorldSetup { DataFolder = data });
        var stage = Game.Level!.StageInfo!;
        // Stage, leaderboard and replay are stored separately, so each must have kept the 60 of
        // the whole track and the same time.
        Assert.Equal((60, time), (stage.BestDistance, stage.BestTime));
        Assert.Equal((60, time), (stage.GetLeaderboard().PlayerEntry!.Distance, stage.GetLeaderboard().PlayerEntry!.TimeInSeconds));
        var ghost = Game.ReplayManager.GetBestLocalReplay("Forest1")!;
        Assert.Equal((60, time), (ghost.DistanceCovered, ghost.TimeTaken));
        Assert.Equal(1, UsageCounters.Get.RunsComplete);
        Assert.True(File.Exists(Path.Combine(data, "Leaderboards", "Forest1")));
    }

    [Fact]
    public void Who_leaves_before_there_is_room_is_told_what_that_costs()
    {
        using var folder = new TestFolder();
        // There is no using here, because the test closes the game itself and reads the failure
        // afterwards.
        var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Blocked });
        game.LetPlayerIn();
        // The first popup must be gone, so that the one on top after Escape is the answer to
        // leaving.
        ReadNews(game);
        game.Tap(Key.Escape);
        game.Run(1);
        Assert.Equal(BraskCore.Localise("SAVE_FAILED_TITLE"), ((UIConfirmationPopup)Game.ScreenManager.TopPopup!).TitleText!.Text);
        game.Dispose();
        Assert.StartsWith("What you did last couldn't be saved", game.World.Failure, StringComparison.Ordinal);
    }

    /// <summary>Programs that look for viruses hold each new file.</summary>
    [Fact]
    public void What_is_written_a_moment_later_is_no_news()
    {
        using var folder = new TestFolder();
        using var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Blocked });
        game.LetPlayerIn();
        // Waits for the first failed attempt and makes room at once, before the game has reason to
        // tell the player.
        game.RunUntil(() => !BraskPlayerPrefs.CanSave);
        folder.Unblock();
        game.Run(5);
        Assert.Equal((true, false), (BraskPlayerPrefs.CanSave, Game.ScreenManager.IsPopupShowing));
    }

    /// <summary>
    /// Waits until the popup has fully appeared before it presses Enter, and until it has gone
    /// before it returns, so that the next key reaches the screen beneath.
    /// </summary>
    private static void ReadNews(HeadlessGame game)
    {
        game.RunUntil(() => Game.ScreenManager.TopPopup is UIConfirmationPopup { HasTransitionedIn: true });
        game.Tap(Key.Enter);
        game.RunUntil(() => !Game.ScreenManager.IsPopupShowing);
        game.Run(0.5);
    }
}
