/*
 * Paints seven large discs one after another in the same atlas, and checks that all their meshes
 * end with the same Edition.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class PaintedAheadTests
{
    [Fact]
    public void What_is_painted_before_a_large_window_is_there_keeps_its_place_while_the_atlas_grows()
    {
        using var world = new World(new WorldSetup());
        using var visit = world.Enter();
        world.Screen.HasWindow = true;
        world.Screen.Size = new Vector2(2560, 1440);
        var painter = new InterfaceRenderer();
        var canvas = Interface.New<Canvas>("Canvas");
        for (uint i = 0; i < 7; i++)
        {
            var panel = Interface.New<Panel>("Disc").In(canvas).At(Corner.BottomLeft, 0, 0, 400, 400);
            // The number is the colour, so each disc has another style and can't share the picture
            // of an earlier one.
            panel.Style = PanelStyle.Flat(i, radius: 200);
            world.Frame();
            painter.PaintAhead(world);
            Assert.True(painter.HasPaintedAhead);
        }

        Assert.Single(world.Own<GraphicList>().Graphics.Select(graphic => graphic.Mesh.Edition).Distinct());
    }
}
