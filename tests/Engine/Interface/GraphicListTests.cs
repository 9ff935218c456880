/*
 * Checks the list of graphics that the world gathers in each frame: what gets into it, in which
 * order, and from which looks a picture between two frames is blended.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class GraphicListTests
{
    [Fact]
    public void What_can_be_seen_is_gathered_in_its_order_without_garbage()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        stage.World.Screen.HasWindow = true;
        var below = stage.Add<Button>("Below", 200, 200);
        var above = stage.Add<Button>("Above", 200, 200);
        var hidden = Interface.New<Canvas>("Hidden");
        Interface.New<Picture>("Unseen").In(hidden);
        hidden.IsEnabled = false;
        var faded = stage.Add<Group>("Faded", 200, 200);
        faded.Alpha = 0;
        stage.World.Frame();
        // Read again after the next frame, so it has to stay the same list, filled anew.
        var graphics = stage.World.Own<GraphicList>().Graphics;
        Assert.Equal([below.Owner, above.Owner], graphics.Select(graphic => graphic.Owner));

        // Moves Below behind its siblings, so it comes last in the list.
        below.Owner.SetSiblingIndex(5);
        faded.Alpha = 1.7f;                                     // more than 1 counts as 1
        stage.World.Frame();
        Assert.Equal(["Above", "Faded", "Below"], graphics.Select(graphic => graphic.Owner.Name));
        Assert.Equal(1, graphics[1].Trail.Now.Tint.A);

        // Lets everything settle first, so that only the garbage of resting frames is measured.
        for (int frame = 0; frame < 30; frame++) stage.World.Frame();
        Assert.Equal(0, Garbage.OfFrames(stage.World, 100));
    }

    [Fact]
    public void Pictures_lie_between_two_frames_unless_a_thing_has_just_come()
    {
        using var stage = new Stage();
        using var visit = stage.World.Enter();
        stage.World.Screen.HasWindow = true;
        var thing = stage.Add<Box>("Thing", 200, 200);
        var picture = thing.Owner.Require<Picture>();
        stage.World.Frame();
        Assert.True(picture.Trail.IsAtRest);
        thing.AnchoredPosition += new Vector2(10, 0);
        stage.World.Frame();
        // Half way between 200 and 210.
        Assert.Equal(205, GraphicLook.Blend(picture.Trail.Before, picture.Trail.Now, 0.5f).Position.X, 3);
        thing.Owner.SetActive(false);
        stage.World.Frame();
        thing.Owner.SetActive(true);
        thing.AnchoredPosition += new Vector2(500, 0);
        stage.World.Frame();
        // Off for one frame, the thing has no earlier look, so even a jump of 500 is not blended.
        Assert.True(picture.Trail.IsAtRest);
    }
}
