/*
 * Tests the scrolling elements in a headless game: a strip that snaps to its items, a wheel of
 * texts and list entries that fade. NewStrip builds the strip for three of the tests and the other
 * two build their own elements, all under the one canvas that the Canvas property finds or
 * creates. The tests then drag, press keys, tap or call the element directly, let time pass and
 * check which item is in the middle. They need an open HeadlessGame first, because the canvas and
 * the elements belong to the current world.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class ScrollingTests
{
    private const int k_itemWidth = 200;

    /// <summary>
    /// Looks for a canvas before it creates one, so repeated use within a test stays on the same
    /// canvas.
    /// </summary>
    private static Canvas Canvas => World.Current.Find<Canvas>() ?? Interface.New<Canvas>("Canvas");

    /// <summary>Creates a strip with a width of 600 in the middle of the screen. It has five items with a width of 200.</summary>
    private static UISnappingScrollRect NewStrip(in HeadlessGame game)
    {
        var row = Interface.New<Stack>("Row");
        row.IsAcross = true;
        row.Box.Size = new Vector2(5 * k_itemWidth, 100);
        for (int i = 1; i <= 5; i++) Interface.New<Picture>($"{i}_Car{i}").Size(k_itemWidth, 100).In(row);
        var view = Interface.New<UIScrollRect>("Strip").In(Canvas).At(Corner.Middle, 0, 0, 600, 100);
        view.Content = row.In(view).Box;
        view.ScrollsAcross = true;
        view.ScrollsAlong = false;
        var strip = view.Owner.Add<UISnappingScrollRect>();
        // Gives layout and snapping a second to settle, so that a test starts from a strip at
        // rest.
        game.Run(seconds: 1);
        return strip;
    }

    /// <summary>
    /// Zero when the item is in the middle of the strip, positive when it lies to the right. The
    /// tests allow a difference of 1.
    /// </summary>
    private static float DistanceFromMiddle(UISnappingScrollRect strip, int item) =>
        strip.GetChild(item)!.Position.X - strip.Owner.Position.X;

    [Fact]
    public void A_flick_ends_at_the_item_that_it_would_have_reached()
    {
        using var game = HeadlessGame.Open();
        var strip = NewStrip(game);
        // No item has the index -1, so a missing event can't pass for a selection.
        int selected = -1;
        strip.ChildSelected += index => selected = index;
        strip.BeginDrag();
        // Set between the begin and the end of the drag, since the end has to judge the flick by
        // the speed at that moment. A negative speed moves the row to the left, towards higher
        // indices.
        strip.Owner.Require<UIScrollRect>().Velocity = new Vector2(-700, 0);
        strip.EndDrag();
        game.Run(seconds: 1);
        Assert.Equal(4, selected);
        Assert.InRange(DistanceFromMiddle(strip, 4), -1, 1);
    }

    [Fact]
    public void A_held_direction_moves_one_item_and_the_accept_key_clicks_it()
    {
        using var game = HeadlessGame.Open();
        var strip = NewStrip(game);
        int clicks = 0;
        strip.ChildClicked += () => clicks++;
        // No neighbours are given, so that Right has no other element to go to and is left to the
        // strip.
        strip.Navigation = new Navigation(NavigationMode.Explicit);
        // A key is pressed before Select, as in ScreenHouse.FocusByKeys, so the keyboard is
        // already in use when the strip gets the focus.
        game.Hold(Key.Tab);
        game.Run(seconds: 0.1);
        game.Release(Key.Tab);
        strip.Select();
        game.Run(seconds: 0.1);
        game.Hold(Key.Right);
        // Held for a whole second, which is long enough to show a second step if holding the key
        // repeated the move.
        game.Run(seconds: 1);
        Assert.InRange(DistanceFromMiddle(strip, 1), -1, 1);

        game.Release(Key.Right);
        game.Run(seconds: 0.1);
        game.Hold(Key.Enter);
        game.Run(seconds: 0.2);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_tap_selects_another_item_and_a_name_does_too()
    {
        using var game = HeadlessGame.Open();
        var strip = NewStrip(game);
        // One item width to the right of the middle, at 840. The centred row has index 2 in the
        // middle, so this point is on index 3.
        game.World.Input.FeedPointer(new Vector2(640 + k_itemWidth, 360));
        game.Hold(Key.MouseLeft);
        game.Release(Key.MouseLeft);
        game.Run(seconds: 1);
        Assert.InRange(DistanceFromMiddle(strip, 3), -1, 1);
        // The items are called 1_Car1 to 5_Car5, so "Car" fits them all, and repeat index 0 takes
        // the first.
        strip.SelectChild("Car", repeatIndex: 0);
        game.Run(seconds: 1);
        Assert.InRange(DistanceFromMiddle(strip, 0), -1, 1);
    }

    /// <summary>
    /// The wheel has the texts 0 to 9, but 0 and 9 only fill its ends, so choices stay within 1 to
    /// 8. Index 2 scrolled by -3 would be -1 and becomes 1, while 4 scrolled by 2 gives 6.
    /// </summary>
    [Theory]
    [InlineData(0, 0, "1")]
    [InlineData(9, 0, "8")]
    [InlineData(2, -3, "1")]
    [InlineData(4, 2, "6")]
    public void A_wheel_never_chooses_what_only_fills_its_ends(int index, int scroll, string chosen)
    {
        using var game = HeadlessGame.Open();
        var wheel = World.Current.Create("Years", owner =>
        {
            owner.Add<Box>();
            var texts = Interface.New<Stack>("Texts");
            texts.Box.Size = new Vector2(100, 300);
            for (int i = 0; i < 10; i++) Interface.New<Label>($"Text {i}").Size(100, 30).In(texts).Text = $"{i}";
            var wheel = owner.Add<UISnappingCarousel>();
            wheel.Content = texts.Box;
            texts.Owner.SetParent(owner);
            // Anchors and pivot at the top left tie the upper edge of the texts to that of the
            // wheel, which shows three of the ten rows: 90 of 300.
            texts.Box.AnchorMin = Vector2.UnitY;
            texts.Box.AnchorMax = Vector2.UnitY;
            texts.Box.Pivot = Vector2.UnitY;
            texts.Box.AnchoredPosition = Vector2.Zero;
        }, Canvas.Owner).Require<UISnappingCarousel>();
        wheel.In(Canvas).At(Corner.Middle, 0, 0, 100, 90);
        wheel.Movement = ScrollMovement.Free;
        wheel.SelectIndex(index);
        game.Run(seconds: 0.2);
        wheel.Scroll(scroll);
        Assert.Equal(chosen, wheel.GetTextFromComponentAtPosition());
        // An unknown text falls back to the first one that can be chosen.
        wheel.SelectText("nowhere");
        Assert.Equal("1", wheel.GetTextFromComponentAtPosition());
    }

    /// <summary>
    /// The values fit 1 - |x| / 400: 200 gives 0.5 and -100 gives 0.75, so the side doesn't matter.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(200, 0.5f)]
    [InlineData(-100, 0.75f)]
    public void An_entry_fades_with_its_distance(float x, float alpha)
    {
        using var game = HeadlessGame.Open();
        var content = Interface.New<Box>("Content").In(Interface.New<Box>("List").In(Canvas));
        var entry = World.Current.Create("Entry", owner =>
        {
            owner.Add<Box>();
            owner.Add<Group>();
            owner.Add<UIScrollItem>();
        }, content.Owner).Require<UIScrollItem>();
        entry.At(Corner.Middle, x, 0, 200, 100);
        game.Run(seconds: 0.1);
        Assert.Equal(alpha, entry.Owner.Require<Group>().Alpha, 3);
    }
}
