/*
 * Checks that the interface is painted for the real pixels of a window. One test compares the
 * placed corners from two worlds whose windows have equally many pixels; the other grows a panel
 * that never rests and looks at the scale of its mesh.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class FineDisplayTests
{
    [Fact]
    public void A_window_with_two_pixels_for_each_point_looks_as_one_that_is_twice_as_large()
    {
        var large = Paint(new Vector2(2560, 1440), pixelsPerPoint: 1);
        Assert.NotEmpty(large);
        Assert.Equal(large, Paint(new Vector2(1280, 720), pixelsPerPoint: 2));
    }

    /// <summary>Such as the hand that points at a button all the time, and toys in popups, which grow and then sway.</summary>
    [Fact]
    public void What_never_rests_is_as_sharp_as_all_else_once_it_or_a_small_window_has_grown()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        world.Screen.HasWindow = true;
        var painter = new InterfaceRenderer();
        var panel = Interface.New<Panel>("Panel").In(Interface.New<Canvas>("Canvas")).At(Corner.BottomLeft, 10, 20, 200, 100);
        foreach (var size in (ReadOnlySpan<Vector2>)[new(64, 36), new(2560, 1440)])
        {
            world.Screen.Size = size;
            // In frames 0 to 2 the panel has half its size. In frames 3 to 5 it is full-sized and
            // moves by one unit each time, so it is not at rest when checked.
            for (int i = 0; i < 6; i++)
            {
                bool isGrown = i > 2;
                panel.Owner.LocalScale = new Vector3(isGrown ? 1 : 0.5f);
                if (isGrown) panel.Box.AnchoredPosition += Vector2.One;
                world.Frame();
                painter.IsStill(world, blend: 0.5f);
            }
            Assert.False(panel.Trail.IsAtRest);
            Assert.Equal(new Surface(size).Scale, panel.Mesh.Scale);
        }
    }

    /// <summary>Where each piece lies in the window, and where in the atlas: there it has its size in pixels.</summary>
    private static PieceCorner[] Paint(Vector2 size, float pixelsPerPoint)
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        world.Screen.HasWindow = true;
        world.Screen.Size = size;
        world.Screen.PixelsPerPoint = pixelsPerPoint;
        var painter = new InterfaceRenderer();
        var canvas = Interface.New<Canvas>("Canvas");
        // Uneven numbers make edges fall between pixels: 10.3 units are 20.6 pixels in both
        // windows, so different rounding would show.
        Interface.New<Panel>("Panel").In(canvas).At(Corner.BottomLeft, 10.3f, 20.7f, 201, 99).Style = PanelStyle.Flat(0xFF0000, radius: 20);
        world.Frame();
        painter.PaintAhead(world);
        Assert.True(painter.HasPaintedAhead);
        return [.. world.Own<GraphicList>().Graphics.SelectMany(graphic => graphic.Mesh.Placed)];
    }
}
