/*
 * Opens the gallery scene and checks that its pages can be used with keys alone, that a popup
 * holds the selection while it is open, and that a still screen allocates next to nothing.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class GalleryTests
{
    [Theory]
    [InlineData("Buttons")]
    [InlineData("Gauges")]
    [InlineData("Lists")]
    [InlineData("Windows")]
    [InlineData("Race")]
    public void Direction_keys_reach_everything_on_a_page(string page)
    {
        using var game = HeadlessGame.Open(Gallery.Scene);
        var tab = game.World.FindObject($"{page} tab")!;
        game.Click(tab);
        game.Run(0.5);
        var reached = new HashSet<Selectable>();
        Walk(tab.Require<Selectable>(), reached);
        var all = game.World.FindAll<Selectable>().Cast<Selectable>().Where(element => element.IsUsable);
        // Compares by what is left over, so a failure names the elements that no key reaches.
        Assert.Empty(all.Except(reached).Select(element => element.Owner.Name));
        Assert.DoesNotContain(game.Log, line => !line.StartsWith("Plain", StringComparison.Ordinal));
    }

    [Fact]
    public void A_popup_takes_the_keys_and_gives_them_back()
    {
        using var game = HeadlessGame.Open(Gallery.Scene);
        game.Click(game.World.FindObject("Windows tab")!);
        game.Run(0.5);
        var ask = game.World.FindObject("Ask")!;
        game.Click(ask);
        game.Run(0.4);
        game.Tap(Key.Right);
        Assert.Equal("Leave", EventSystem.Current!.Selected!.Name);
        // This click must change nothing: Left and Enter still go to the popup and close it. The
        // selection then returns to Ask, so the next Enter opens the question again.
        game.Click(ask);                                        // it is behind the popup now
        game.Tap(Key.Left);
        game.Tap(Key.Enter);
        game.Run(0.4);
        Assert.Null(game.World.FindObject("Question"));
        game.Tap(Key.Enter);
        game.Run(0.4);
        Assert.NotNull(game.World.FindObject("Question"));
    }

    [Fact]
    public void A_still_screen_makes_no_garbage()
    {
        using var game = HeadlessGame.Open(Gallery.Scene);
        // Lets the opening movements end first, as only the frames of a still screen are to be
        // measured.
        game.Run(3);
        Assert.InRange(Garbage.OfFrames(game.World, 90), 0, 500);
    }

    /// <summary>
    /// Visits every element that can be reached from this one. Add returns false for one already
    /// seen, which ends the recursion where neighbours point back at each other.
    /// </summary>
    private static void Walk(Selectable from, HashSet<Selectable> reached)
    {
        if (!reached.Add(from)) return;
        foreach (var direction in (ReadOnlySpan<MoveDirection>)[MoveDirection.Left, MoveDirection.Up, MoveDirection.Right, MoveDirection.Down])
            if (from.FindNeighbour(direction) is { } next) Walk(next, reached);
    }
}
