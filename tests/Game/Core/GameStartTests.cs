/*
 * Starts the game from its first scene, then loads another one, and checks that the same Game
 * object is there throughout and that no error was logged.
 */
using Engine;

namespace BobbleRally.Tests.Core;

public sealed class GameStartTests
{
    [Fact]
    public void The_boot_scene_makes_way_for_the_game_which_outlives_every_scene()
    {
        using var game = HeadlessGame.Open(GameScenes.First);
        game.Run(seconds: 0.1);
        var root = game.Find<Game>();
        Assert.Same(root, Game.Get);
        Assert.True(BraskCore.Exists);
        // Finding nothing proves that the boot scene was unloaded, not just covered.
        Assert.Null(game.World.FindObject("Boot"));
        Assert.True(Game.ScreenManager.TopScreen!.IsParentScreen);

        game.World.Scenes.Load(GameScenes.Environment);
        game.Run(seconds: 0.1);
        Assert.Same(root, game.Find<Game>());
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Error", StringComparison.Ordinal) || line.StartsWith("Exception", StringComparison.Ordinal));
    }
}
