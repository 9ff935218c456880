/*
 * Plays short headless games and checks what stands once they are up: the game root after the boot
 * scene, and the popup that tells the player of trouble with the saved game. The tests about saved
 * games first spoil a TestFolder, then open a game on it and let the player in. Game.ScreenManager
 * is static, so it is looked at while the test's own game is open.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class GameStartTests
{
    [Fact]
    public void The_boot_scene_makes_way_for_the_game_which_outlives_every_scene()
    {
        using var game = HeadlessGame.Open(GameScenes.First);
        game.Run(seconds: 0.2);
        var root = game.Find<GameRoot>();
        Assert.True(BraskCore.Exists);
        Assert.Null(game.World.FindObject("Boot"));
        Assert.NotNull(game.Find<UIParentScreen>());

        game.World.Scenes.Load(GameScenes.Environment);
        game.Run(seconds: 0.1);
        // Same compares references: a root that was destroyed and built anew by the scene change
        // would fail here.
        Assert.Same(root, game.Find<GameRoot>());
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Error", StringComparison.Ordinal) || line.StartsWith("Exception", StringComparison.Ordinal));
    }

    [Fact]
    public void A_player_whose_progress_cannot_be_saved_is_told_once()
    {
        using var folder = new TestFolder();
        // A directory under this name keeps a file from being created there, so saving fails until
        // it is deleted below.
        string inTheWay = Directory.CreateDirectory(folder.FileOf("user.dat.new")).FullName;
        using var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path });
        game.LetPlayerIn();
        game.Run(seconds: 5);
        Assert.Equal(BraskCore.Localise("SAVE_FAILED_TITLE"), ((UIConfirmationPopup)Game.ScreenManager.TopPopup!).TitleText!.Text);
        Assert.Single(game.Log, line => line.Contains("user.dat", StringComparison.Ordinal) && line.StartsWith("Error", StringComparison.Ordinal));
        game.Click(game.World.FindObject("Confirm")!);
        game.Run(seconds: 3);
        Assert.False(Game.ScreenManager.IsPopupShowing);
        Directory.Delete(inTheWay);
        game.Run(seconds: 1.1);
        Assert.True(File.Exists(folder.FileOf("user.dat")));
    }

    [Theory]
    [InlineData(true, "SAVE_DAMAGED_OLDER", 1)]
    [InlineData(false, "SAVE_DAMAGED_NEW", 0)]
    public void A_player_whose_saved_game_was_damaged_learns_what_became_of_it(bool hasOlderCopy, string news, int runs)
    {
        using var folder = new TestFolder();
        // The second run's save turns the first into user.dat.previous. So user.dat holds 2 and
        // the older copy 1; with both gone, GetInt falls back to 0.
        for (int run = 1; run <= 2; run++)
        {
            using var world = folder.NewWorld();
            using var visit = world.Enter();
            BraskPlayerPrefs.SetInt("Runs", run);
        }
        File.WriteAllText(folder.FileOf("user.dat"), "nonsense");
        if (!hasOlderCopy) File.Delete(folder.FileOf("user.dat.previous"));
        using var game = HeadlessGame.Open(setup: new WorldSetup { DataFolder = folder.Path });
        game.LetPlayerIn();
        game.Run(seconds: 1);
        Assert.Equal(BraskCore.Localise(news), ((UIConfirmationPopup)Game.ScreenManager.TopPopup!).BodyText!.Text);
        Assert.Equal(runs, BraskPlayerPrefs.GetInt("Runs", 0));
    }
}
