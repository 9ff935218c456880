/*
 * Adds a track of a single hill, names it as the developer's stage and holds the right key for
 * nine seconds, which must bring the player to a finish.
 */
using BobbleRally.Tests.Track;
using Engine;

namespace BobbleRally.Tests.Core;

public sealed class DeveloperStartTests
{
    [Fact]
    public void A_part_of_a_track_can_be_driven_alone_and_gets_a_finish()
    {
        using var game = HeadlessGame.Open(prepare: world =>
        {
            world.Resources.Add("tracks/Trial", new LevelData("") { Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(60)] });
            world.Own<DeveloperStart>().Stage = "Trial";
        });
        game.LetPlayerIn();
        game.Run(1);
        game.Hold(Key.Right);
        game.Run(9);
        Assert.True(Game.Level!.PlayerHasFinished);
        // The finish lies where the only section ends, at 60.
        Assert.Equal(("Trial", 60), (Game.Level!.StageInfo!.Name, Game.Level!.StageInfo.BestDistance));
    }
}
