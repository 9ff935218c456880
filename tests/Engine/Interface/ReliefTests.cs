/*
 * Checks that a relief draws its panels as one graphic while they can still be hit one by one, and
 * that the painter lays later layers over earlier ones.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class ReliefTests
{
    private static readonly PanelStyle s_plate = PanelStyle.Flat(0xff0000, 0), s_inlay = PanelStyle.Flat(0x00ff00, 0);

    [Fact]
    public void Panels_of_a_relief_are_drawn_as_one_and_still_hit()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        stage.World.Screen.HasWindow = true;
        var plate = Interface.New<Panel>("Plate").In(stage.Canvas).At(Corner.BottomLeft, 100, 100, 60, 40);
        var inlay = Interface.New<Panel>("Inlay").In(plate).At(Corner.TopRight, 10, 5, 20, 10);
        var relief = plate.Owner.Add<Relief>();
        relief.Take(plate, inlay);
        stage.World.Frame();
        Assert.Equal([relief], stage.World.Own<GraphicList>().Graphics);
        var hits = new List<Graphic>();
        // The inlay covers 130 to 150 across and 125 to 135 up, so this point lies in both panels,
        // and the upper one has to come first.
        stage.Events.FindHits(new Vector2(135, 130), hits);
        Assert.Equal([inlay, plate], hits);

        // Set by hand, so that only the change of style can have cleared it again.
        relief.Mesh.IsBuilt = true;
        inlay.Style = s_inlay;
        Assert.False(relief.Mesh.IsBuilt);
    }

    [Fact]
    public void Upper_layers_cover_the_lower_ones_where_they_lie()
    {
        var key = ReliefKey.For(
            [new ReliefLayer(new Rect(-30, -20, 60, 40), s_plate), new ReliefLayer(new Rect(0, 5, 20, 10), s_inlay)], new Rect(-30, -20, 60, 40), scale: 1);
        var picture = ReliefPainter.Paint(key);
        (byte Red, byte Green) At(int x, int y)
        {
            int place = ((y + key.Margin) * picture.Width + x + key.Margin) * 4;
            return (picture.Pixels[place], picture.Pixels[place + 1]);
        }

        // Layers count upwards from the plate's middle, the picture counts down from its top: the
        // inlay's 5 to 15 become rows 20 - 15 = 5 to 20 - 5 = 15, in columns 30 to 50.
        Assert.Equal(((byte)255, (byte)0), At(5, 5));
        Assert.Equal(((byte)0, (byte)255), At(40, 10));
        Assert.Equal(((byte)255, (byte)0), At(40, 20));
        Assert.InRange(At(-1, 5).Red, 0, 10);
    }
}
