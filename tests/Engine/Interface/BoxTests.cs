/*
 * Checks the layout of boxes: how anchors, pivot, SizeDelta and AnchoredPosition give an area, how
 * a box follows changes of its parent, and how the canvas scales to the window. Interface.New
 * takes no world as an argument, so each test enters its own first.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class BoxTests
{
    [Theory]
    [InlineData(0, 0, 0, 0, 0, 0, 10, 20)]              // its lower left corner stays at that of the parent
    [InlineData(1, 1, 1, 1, 1, 1, 350, 320)]            // its upper right corner stays at that of the parent: 400 + 10 - 60, 300 + 20 - 0
    [InlineData(0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 180, 170)]
    [InlineData(0, 0, 1, 1, 0, 0, 10, 20)]              // as large as the parent, and larger by its own size
    public void Anchors_and_pivot_place_a_box_in_its_parent(
        float minX, float minY, float maxX, float maxY, float pivotX, float pivotY, float x, float y)
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var parent = Interface.New<Box>("Parent");
        parent.Pivot = Vector2.Zero;
        parent.SizeDelta = new(400, 300);
        var child = Interface.New<Box>("Child").In(parent);
        child.AnchorMin = new(minX, minY);
        child.AnchorMax = new(maxX, maxY);
        child.Pivot = new(pivotX, pivotY);
        child.SizeDelta = new(60, 0);
        child.AnchoredPosition = new(10, 20);
        // With all anchors and the pivot at 0.5, x is 400 * 0.5 + 10 - 60 * 0.5 = 180 and y is 300
        // * 0.5 + 20 - 0 = 170.
        Assert.Equal(new Vector2(x, y), child.AreaOnCanvas.Min);
        Assert.Equal(new Vector2(60 + 400 * (maxX - minX), 300 * (maxY - minY)), child.Size);
    }

    [Fact]
    public void A_box_follows_its_parent_and_keeps_moves_made_past_it()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var parent = Interface.New<Box>("Parent");
        parent.SizeDelta = new(200, 100);
        var child = Interface.New<Box>("Child").In(parent).At(Corner.TopRight, 10, 5, 40, 20);
        // The parent lies around its middle, so its upper right corner is at (100, 50): 100 - 10 -
        // 40 = 50 and 50 - 5 - 20 = 25.
        Assert.Equal(new Vector2(50, 25), child.AreaOnCanvas.Min);

        child.Owner.LocalPosition += new Vector3(3, 4, 0);      // as animations do
        // Counted from the corner of the parent to the middle of the child: -10 - 20 + 3 = -27 and
        // -5 - 10 + 4 = -11.
        Assert.Equal(new Vector2(-7, -1) + new Vector2(-20, -10) + new Vector2(0, 0), child.AnchoredPosition);
        parent.SizeDelta = new(400, 100);
        // The right edge of the parent went from 100 to 200, so x is 50 + 3 + 100.
        Assert.Equal(new Vector2(153, 29), child.AreaOnCanvas.Min);

        var other = Interface.New<Box>("Other");
        other.SizeDelta = new(50, 50);
        other.AnchoredPosition = new(1000, 0);
        child.Owner.SetParent(other.Owner, keepPlaceInWorld: true);
        Assert.Equal(new Vector2(153, 29), child.AreaOnCanvas.Min);
        other.SizeDelta = new(60, 50);
        // The child is still tied to the upper right corner: 10 more in width move that edge by 5.
        Assert.Equal(new Vector2(158, 29), child.AreaOnCanvas.Min);
    }

    [Theory]
    [InlineData(1280, 720, 1280, 720)]
    [InlineData(2560, 1080, 1706.667f, 720)]
    [InlineData(1024, 768, 1280, 960)]
    public void The_canvas_shows_at_least_its_reference_size_in_every_window(float width, float height, float shownX, float shownY)
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        var canvas = Interface.New<Canvas>("Canvas");
        var pause = Interface.New<Picture>("Pause").In(canvas).At(Corner.TopRight, 20, 10, 60, 60);
        world.Screen.Size = new(width, height);
        world.Frame();
        Assert.Equal((shownX, shownY), (MathF.Round(canvas.Box.Size.X, 3), canvas.Box.Size.Y));
        // The smaller of width / 1280 and height / 720: 1.5 for 2560 x 1080, and 0.8 for 1024 x
        // 768.
        float scale = width / canvas.Box.Size.X;
        var inWindow = pause.Box.AreaInWindow;
        Assert.Equal(width - 80 * scale, inWindow.Min.X, 2);
        // Places in the window count down from its top, so the distance from the upper edge is
        // Min.Y itself.
        Assert.Equal(10 * scale, inWindow.Min.Y, 2);
        Assert.Equal(60 * scale, inWindow.Width, 2);
    }
}
