/*
 * Checks the label of the rival ghost: gap and side when the ghost is out of view, its place
 * beside the mascot, its width, face and name. Ghosts come about in two ways. Either a first game
 * records a run and a second one on the same folder races against it, or a test stores a
 * ReplayDescription and then resets the level so that the new ghost takes part.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class GhostLabelTests
{
    // The ghost drives. The player waits at the start or was moved far ahead.
    [Theory]
    [InlineData(-5, "Ahead")]
    [InlineData(52, "Behind")]
    [InlineData(110, "Behind")]     // and behind the viewer too, who looks ahead
    public void A_ghost_out_of_sight_says_how_far_away_it_is(float player, string side)
    {
        using var folder = new TestFolder();
        var setup = new WorldSetup { DataFolder = folder.Path };
        // The recorded run ends about 50 metres along, which decides the side: from -5 the ghost
        // is ahead, from 52 or 110 it is behind.
        using (var game = Races.Open(LayLongRoad, setup)) game.DriveAndDie(metres: 50);
        using var next = Races.Open(LayLongRoad, setup);
        var level = Game.Level!;
        var truck = Game.Player.Truck!.TruckController!;
        next.Tap(Key.Right);
        Assert.False(IsShown(next, "Gap"));
        next.Run(3);
        truck.ResetPosition(player, 1.2f, isReplay: false);
        next.Run(0.5);
        Assert.True(IsShown(next, "Gap") && IsShown(next, side) && !IsShown(next, side == "Ahead" ? "Behind" : "Ahead"));
        // The gap is cut to a whole number before it becomes text, so 57.9 reads as 57.
        Assert.Equal(Kit.Distance((int)MathF.Abs(level.OpponentPosition - truck.PlayerPosition)), next.World.FindObject("Gap")!.Require<Label>().Text);
        var tag = next.World.FindObject("GhostTag")!.Require<Box>().AreaInWindow;
        Assert.True(tag.Min.X >= 0 && tag.Max.X <= next.World.Screen.Size.X);
        // A ghost behind has its tag wholly in the left half of the window. Otherwise the tag
        // reaches the middle or beyond.
        Assert.Equal(side == "Behind", tag.Max.X < next.World.Screen.Size.X / 2);
        // Another 150 puts at least 145 - 50 = 95 between the truck and a ghost that gets no
        // further than about 50.
        truck.ResetPosition(player + 150, 1.2f, isReplay: false);
        next.Run(0.5);
        Assert.False(IsShown(next, "GhostTag"));        // the way to the finish shows enough
        truck.ResetPosition(player, 1.2f, isReplay: false);
        next.RunUntil(() => level.OpponentRaceRecorder.IsFinished);
        next.Run(0.1);
        Assert.False(IsShown(next, "GhostTag"));
    }

    [Fact]
    public void At_the_start_a_ghosts_name_stands_clear_of_the_players_mascot()
    {
        using var game = Races.Open();
        Game.ReplayManager.GetTrackReplaysForTrack("Forest1").SetReplayDescription(ReplayManager.ReplayType.Social,
            new ReplayDescription(50, 9, "Anna", ReplayManager.ReplayType.Social, 0, RaceRecorder.CreateBlankRace("Vossik")));
        Game.Level!.Reset();
        game.Run(2);
        const float Ears = 88, Cheek = 62;          // pixels from the middle of the mascot
        var mascot = Camera.Main!.ToScreen(Game.Player.Truck!.TruckController!.PlaceOfMascot!.Value);
        var tag = game.World.FindObject("GhostTag")!.Require<Box>().AreaInWindow;
        // Y grows downwards, so the lower edge of the tag must lie above the ears. With the mascot
        // at (400, 300), the tag has to end by x 338 and y 212.
        Assert.InRange(tag.Max.Y, 0, mascot.Y - Ears);
        Assert.InRange(tag.Max.X, 0, mascot.X - Cheek);         // the ghost is on this side
    }

    [Fact]
    public void Whatever_a_ghost_calls_itself_its_name_stays_in_the_picture()
    {
        using var game = Races.Open();
        // The emoji takes two chars, so the name has 1 + 1000 * 3 = 3001 of them, and a cut at a
        // fixed length can fall inside a surrogate pair.
        string name = "W" + string.Concat(Enumerable.Repeat("😀W", 1000));
        Game.ReplayManager.GetTrackReplaysForTrack("Forest1").SetReplayDescription(ReplayManager.ReplayType.Social,
            new ReplayDescription(50, 9, name, ReplayManager.ReplayType.Social, 0, RaceRecorder.CreateBlankRace("Micro")));
        Game.Level!.Reset();
        game.Find<UIGhostLabel>().SetupData();
        game.Run(1);
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal));
        // The lower limit keeps a tag that has collapsed to nothing from passing.
        Assert.InRange(game.World.FindObject("GhostTag")!.Require<Box>().AreaInWindow.Size.X, 50, 700);
    }

    [Fact]
    public void A_friends_ghost_has_his_face()
    {
        using var game = Races.Open();
        Game.ReplayManager.GetTrackReplaysForTrack("Forest1").SetReplayDescription(ReplayManager.ReplayType.Social,
            new ReplayDescription(50, 9, "Anna", ReplayManager.ReplayType.Social, 0, RaceRecorder.CreateBlankRace("Vossik")) { AvatarInfo = "AV:2" });
        Game.Level!.Reset();
        game.Find<UIGhostLabel>().SetupData();
        Assert.Equal("Anna", game.Find<UIGhostLabel>().m_name.Text);
        Assert.Same(Game.AvatarSprite(2), game.Find<UIGhostLabel>().m_image.Sprite);
    }

    [Theory]
    [InlineData("Vossik", true)]
    [InlineData("a vehicle of a later version", false)]
    public void Only_a_ghost_that_is_there_has_a_name_and_a_place_on_the_way(string vehicle, bool isThere)
    {
        using var game = Races.Open();
        Game.ReplayManager.GetTrackReplaysForTrack("Forest1").SetReplayDescription(ReplayManager.ReplayType.Social,
            new ReplayDescription(50, 9, "Anna", ReplayManager.ReplayType.Social, 0, RaceRecorder.CreateBlankRace(vehicle)));
        Game.Level!.Reset();
        game.Run(0.2);
        var race = game.Find<UIHudScreen>();
        // A vehicle name that the game doesn't know must switch off both the label and the pin,
        // although a replay is stored.
        Assert.Equal((isThere, isThere), (race.m_ghostLabel.Owner.IsActive, race.m_ghostPin.Owner.IsActive));
    }

    /// <summary>
    /// The length leaves room for the farthest place used above, 110 + 150 = 260.
    /// </summary>
    private static void LayLongRoad(World world) => world.Resources.Add("tracks/Forest1", new LevelData("")
    {
        Environment = EnvironmentType.Forest, Sections = [Tracks.Hill(300), new(LevelSection.LevelSectionType.Checkpoint)],
    });

    private static bool IsShown(HeadlessGame game, string name) => game.World.FindObject(name) is { IsActive: true };
}
