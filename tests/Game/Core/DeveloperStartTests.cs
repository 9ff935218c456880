using BobbleRally.Tests.Track;
using Engine;

namespace BobbleRally.Tests.Core;

public sealed class DeveloperStartTests
{
    [Fact]
    public void A_track_that_no_stage_has_yet_can_be_driven_to_its_finish()
    {
        using var game = HeadlessGame.Open(prepare: world =>
        {
            SectionData[] sections = [Tracks.Hill(60), new(LevelSection.LevelSectionType.Checkpoint)];
            world.Resources.Add("tracks/Trial", new LevelData("") { Environment = Level.EnvironmentType.Forest, Sections = sections });
            world.Own<DeveloperStart>().Stage = "Trial";
        });
        Game.Get.LetPlayerIn();
        game.Run(1);
        game.Hold(Key.Right);
        game.Run(9);
        Assert.True(Game.Level!.PlayerHasFinished);
        Assert.Equal(("Trial", 60), (Game.Level.StageInfo!.Name, Game.Level.StageInfo.BestDistance));
    }
}
