/*
 * Checks which stage the player finds after the start, and what happens when loading is repeated,
 * overtaken or fails. Loading takes several frames, so the tests ask for a stage, let the game run
 * and only then look at Game.Level. What the player did earlier has to be set before LetPlayerIn,
 * which makes the choice. OnLevelLoaded is recorded where it matters how often a result is
 * announced.
 */
namespace BobbleRally.Tests;

public sealed class StageLoadingTests
{
    private static IReadOnlyList<StageInfo> Stages => Game.SetLibrary.Stages;

    /// <summary>
    /// Forest2 and Forest3 borrow the track of Forest1, so that three different stages can be
    /// loaded.
    /// </summary>
    private static HeadlessGame OpenWithTracks() => HeadlessGame.Open(prepare: world =>
    {
        var track = world.Resources.Find<LevelData>("tracks/Forest1")!;
        foreach (string stage in (ReadOnlySpan<string>)["Forest2", "Forest3"]) world.Resources.Add($"tracks/{stage}", track);
    });

    [Fact]
    public void The_player_comes_in_behind_the_splash_once_there_is_a_world()
    {
        using var game = HeadlessGame.Open(GameScenes.First);
        game.World.Frame();
        // Looks at each single frame, because a gap between splash and home screen would be
        // visible even if it lasted only one.
        while (game.World.Find<UIHomeScreen>() == null)
        {
            Assert.NotNull(game.World.Find<UISplashScreen>());
            game.World.Frame();
        }
        Assert.Equal(Stages[0], Game.Level!.StageInfo);
        game.Run(1);
        Assert.Null(game.World.Find<UISplashScreen>());
        Assert.Equal("Vossik", Game.Player.TruckName);
        Assert.Equal([nameof(UIParentScreen), nameof(UIHomeScreen)],
            game.World.FindAll<ScreenBase>().Where(screen => screen.Owner.IsActive).Select(screen => screen.GetType().Name));
    }

    [Theory]
    [InlineData("Forest2", false, false, "Forest1")]      // nobody has got so far yet
    [InlineData("Forest2", true, false, "Forest2")]       // the stage before it is finished
    [InlineData("Forest2", false, true, "Forest2")]       // bought
    [InlineData("Forest1", true, false, "Forest2")]       // the game ended before the player went on
    [InlineData("Forest1", true, true, "Forest1")]        // once more, after the second
    [InlineData("Moon", false, false, "Forest1")]
    public void The_stage_that_was_played_last_comes_again_if_it_is_still_open(string last, bool isFirstDone, bool isBought, string shown)
    {
        using var game = OpenWithTracks();
        BraskPlayerPrefs.SetString("LastLoadedStage", last);
        Stages[0].IsCompleted = isFirstDone;
        Stages[1].IsUnlocked = isBought;
        // Runs tells the two cases with Forest1 finished apart: if Forest2 has never been driven,
        // the player is sent on to it, otherwise Forest1 was chosen on purpose and stays.
        Stages[1].Runs = isBought ? 1 : 0;
        game.LetPlayerIn();
        game.Run(0.5);
        Assert.Equal(shown, Game.Level!.StageInfo!.Name);
    }

    [Fact]
    public void However_many_stages_are_asked_for_only_the_last_one_stands()
    {
        using var game = OpenWithTracks();
        var heard = new List<bool>();
        Game.OnLevelLoaded += heard.Add;
        Game.LoadStage(Stages[0], saveAsLastLoadedStage: true);
        // One frame passes, so the first request is already under way when the next one overtakes
        // it.
        game.World.Frame();
        Game.LoadStage(Stages[1], saveAsLastLoadedStage: false);
        game.World.Scenes.Load(GameScenes.Environment);          // loading another scene changes nothing
        Game.LoadStage(Stages[2], saveAsLastLoadedStage: false);
        // The same stage is asked for again, now to be remembered. This later wish must count,
        // although the stage itself doesn't change.
        Game.LoadStage(Stages[2], saveAsLastLoadedStage: true);
        Assert.Null(Game.Level);
        game.Run(1);
        Assert.Equal(Stages[2], Assert.Single(game.World.FindAll<Level>().Cast<Level>()).StageInfo);
        Assert.Equal((Stages[2], Stages[2]), (Game.LastLoadedStage, Game.SelectedStage));
        Assert.Equal([true], heard);

        // The stage is already there, so the answer comes within the call, without a frame, and
        // false says that nothing was loaded anew.
        Game.LoadStage(Stages[2], saveAsLastLoadedStage: true);
        Assert.Equal([true, false], heard);
    }

    [Fact]
    public void A_stage_that_cannot_be_loaded_makes_way_for_the_first()
    {
        using var game = OpenWithTracks();
        // A copy of the second stage whose level name has no track. It takes that stage's place in
        // the library, so only loading can fail.
        var lost = new StageInfo(Stages[1].Data with { Name = "Lost", LevelName = "Nowhere" });
        Game.SetLibrary.SwapStage(1, lost);
        var heard = new List<bool>();
        Game.OnLevelLoaded += heard.Add;
        Game.LoadStage(lost, saveAsLastLoadedStage: true);
        game.Run(1);
        Assert.Equal(Stages[0], Game.Level!.StageInfo);
        Assert.Equal([true], heard);
        Assert.Equal(Stages[0], Game.LastLoadedStage);
    }
}
