/*
 * Checks the popup that celebrates the last star: it returns once if the game was closed under it,
 * a new race waits for it, and Enter reaches its button. AddOnlyStage prepares the world, then a
 * finished run and a click bring the popup up.
 */
using Engine;

namespace BobbleRally.Tests;

/// <summary>A game with a single stage, so that one race brings the last stage and the last star.</summary>
public sealed class FinaleTests
{
    [Fact]
    public void Who_closes_the_game_while_its_end_is_celebrated_sees_it_once_more()
    {
        using var folder = new TestFolder();
        var setup = new WorldSetup { DataFolder = folder.Path };
        // Leaving this block disposes the game while the popup is still open. The games below
        // share the setup and its folder, so they find what was saved.
        using (var game = Races.Open(AddOnlyStage, setup))
        {
            game.Finish();
            game.Click(game.World.FindObject("Continue")!);
            game.Run(1);
            Assert.Equal("ALL 3 STARS!", game.Find<UIFinale>().TitleText!.Text);
        }
        // The first start still owes the player the popup, and Enter closes it. The second start
        // must show the home screen without it.
        foreach (bool isDue in (ReadOnlySpan<bool>)[true, false])
        {
            using var game = HeadlessGame.Open(setup: setup, prepare: world =>
            {
                Races.AddTrack(world);
                AddOnlyStage(world);
            });
            game.LetPlayerIn();
            game.Run(5);
            Assert.Equal((nameof(UIHomeScreen), isDue), (Game.ScreenManager.TopScreenName, Game.ScreenManager.TopPopup is UIFinale));
            if (isDue) game.Tap(Key.Enter);
            game.Run(1);
            Assert.False(Game.ScreenManager.IsPopupShowing);
        }
    }

    [Fact]
    public void Another_race_begins_only_when_the_end_has_been_celebrated()
    {
        using var game = Races.Open(AddOnlyStage);
        // With the stunt chest due as well, the end screen has two things to show.
        Game.Player.StuntTracker.XP = Game.Player.StuntTracker.XPNeededForStuntChest;
        game.Finish();
        Assert.False(game.Find<UIEndOfRunScreen>().m_ftueStuntChest.IsThere());      // one thing at a time
        game.Click(game.World.FindObject("Again")!);
        game.Run(5);
        game.Click(game.Find<UIFinale>().m_goOnButton.Owner);
        game.RunUntil(() => Game.ScreenManager.TopScreen is UIHudScreen { HasTransitionedIn: true });
        Assert.False(Game.ScreenManager.IsPopupShowing);
    }

    [Fact]
    public void A_key_presses_the_button_that_can_be_seen_and_not_what_lies_below_the_mouse()
    {
        using var game = Races.Open(AddOnlyStage);
        game.Finish();
        // Kept from before the popup opens, so that the second click aims at the same button, now
        // covered, and must not close the popup.
        var covered = game.World.FindObject("Continue")!;
        game.Click(covered);
        game.Run(5);
        game.Click(covered);
        Assert.IsType<UIFinale>(Game.ScreenManager.TopPopup);
        game.Tap(Key.Enter);
        game.Run(1);
        Assert.IsNotType<UIFinale>(Game.ScreenManager.TopPopup);
    }

    private static void AddOnlyStage(World world) => Races.AddSecondSet(world, stars: 99, activeSets: 1);
}
