/*
 * Tours the gallery of screens in a headless game, as a hasty player would. The first test mixes
 * random keys and buttons from a seeded source, leaves whatever popups are up, and checks that
 * exactly one screen remains and that its Next button still leads elsewhere. The second measures
 * how long input stays disabled after a click.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class ScreenTourTests
{
    private static readonly string[] s_buttons = ["Next", "Next", "Back", "Ask", "Tell", "Wait", "Confirm", "Cancel"];
    /// <summary>
    /// Escape fills three of the six places, so half of the keys picked try to go back.
    /// </summary>
    private static readonly Key[] s_keys = [Key.Escape, Key.Escape, Key.Escape, Key.Enter, Key.Left, Key.PadA];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Whatever_is_pressed_in_a_hurry_one_screen_is_left_and_works(ulong seed)
    {
        using var game = ScreenTour.Open();
        var luck = new SeededRandom(seed);
        for (int round = 0; round < 60; round++)
        {
            for (int left = luck.Between(1, 9); left > 0; left--) PressAnything(game, luck);
            game.Run(3);        // the loading popup closes after 2 seconds
            while (Game.ScreenManager.IsPopupShowing) Leave(game);
            // The screen must be noted before the click, since the assertion below compares it
            // with the one that follows.
            var screen = Showing(game);
            game.Click(game.World.FindObject("Next")!);
            game.Run(0.5f);
            Assert.NotSame(screen, Showing(game));
        }
        Assert.DoesNotContain(game.Log, line => line.StartsWith("Exception", StringComparison.Ordinal));
    }

    [Fact]
    public void Nobody_waits_longer_than_a_third_of_a_second_to_act()
    {
        using var game = ScreenTour.Open();
        game.Run(1);
        foreach (string way in new[] { "Next", "Ask", "Confirm" })
        {
            game.Click(game.World.FindObject(way)!);
            // One frame is taken off, so the frame of the click counts as waiting too.
            double since = game.World.Time.RealNow - World.FrameSeconds;
            while (!game.Find<InputModule>().IsEnabled) game.World.Frame();
            Assert.InRange(game.World.Time.RealNow - since, 0, 0.35);
            game.Run(1);
        }
    }

    private static void PressAnything(HeadlessGame game, SeededRandom luck)
    {
        // A button that the present screen lacks isn't found, and then only time passes.
        if (luck.Share() < 0.4f) game.Tap(luck.Pick(s_keys));
        else if (game.World.FindObject(luck.Pick(s_buttons)) is { } button) game.Click(button);
        game.Run(luck.Between(-0.3f, 0.3f));
    }

    private static void Leave(HeadlessGame game)
    {
        game.Tap(Key.Escape);
        game.Run(0.5f);
    }

    /// <summary>
    /// Assert.Single fails on no screen as well as on two. The parent screen is left out, as it is
    /// a ScreenBase too.
    /// </summary>
    private static Component Showing(HeadlessGame game) =>
        Assert.Single(game.World.FindAll<ScreenBase>(), screen => screen.Owner.IsActive && screen is not UIParentScreen);
}
