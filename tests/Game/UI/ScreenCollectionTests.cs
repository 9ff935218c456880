/*
 * Checks when a ScreenCollection builds its screens and how quickly button presses may follow each
 * other. The first test lists four good names and two bad ones, then follows the collection from
 * its creation to the last lookup, while the log gathers the complaints. The second needs no
 * collection, as the limit on presses is static.
 */
using Engine;

namespace BobbleRally.Tests;

public sealed class ScreenCollectionTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Screens_are_built_early_or_when_first_asked_for_and_then_kept(bool isAsync)
    {
        var log = new List<string>();
        using var world = new World(new WorldSetup { Log = (_, text) => log.Add(text) });
        using var visit = world.Enter();
        foreach (string name in new[] { "A", "B", "C", "D" }) world.Templates.Add(name, owner => owner.Add<UIParentScreen>());
        world.Templates.Add("Bare", _ => { });
        var collection = world.Create("Collection", owner =>
        {
            var built = owner.Add<ScreenCollection>();
            built.ScreenNames = ["A", "Lost", "B", "C", "D", "Bare"];
            // The count covers A, the first name, and C is asked for by name below, so B and D
            // have to wait.
            built.NumScreensToPreInstantiate = 1;
            built.IsAsyncLoad = isAsync;
            built.ScreensToPreInstantiate.Add("C");
        }).Require<ScreenCollection>();
        Assert.Equal(!isAsync, collection.AreScreensLoaded);
        for (int frame = 0; frame < 9; frame++) world.Frame();
        Assert.True(collection.AreScreensLoaded);
        Assert.Equal(["A", "C"], collection.Owner.Children.Select(screen => screen.Name));

        var screen = collection.FindScreen("D")!;
        Assert.Same(screen, collection.FindScreen("D"));
        Assert.False(screen.Owner.IsActive);
        // B counts although it hasn't been built, while Lost is listed but has no template.
        Assert.Equal((true, false), (collection.HasScreen("B"), collection.HasScreen("Lost")));
        Assert.Null(collection.FindScreen("Lost"));
        Assert.Null(collection.FindScreen("Bare"));
        Assert.Equal(["Screen (Lost) failed to load.", "Screen (Bare) does not have a ScreenBase derived behaviour at its root."], log);
    }

    [Fact]
    public void One_press_counts_in_a_quarter_of_a_second()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        // With the game's time standing still, the wait must be measured in real time to end at
        // all.
        world.Time.Scale = 0;
        // The calls run from left to right: the first uses up the press, and the same wait then
        // refuses the swipe too.
        Assert.Equal((true, false, false), (ScreenCollection.CanPressButton(), ScreenCollection.CanPressButton(), ScreenCollection.CanSwipeSelect()));
        for (int frame = 0; frame < 8; frame++) world.Frame();
        Assert.True(ScreenCollection.CanPressButton());
    }
}
