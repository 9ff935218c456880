/*
 * Checks how PoseAt blends the places of the last two frames, after the model has been moved,
 * switched off or replaced in different ways.
 */
namespace Engine.Tests.Drawing;

public sealed class ModelViewTests
{
    // The model rests at x = 0, and is then moved to x = 2.
    [Theory]
    [InlineData("moved", 1)]
    [InlineData("moved with its parent", 1)]
    [InlineData("off and on within a frame", 1)]
    [InlineData("away for a frame", 2)]
    [InlineData("in another's place", 1)]
    public void A_picture_lies_between_two_frames_unless_the_model_has_just_come(string way, float halfWay)
    {
        using var world = new World(new WorldSetup());
        var parent = world.Create("Parent");
        var view = world.Create("Model", parent).Add<ModelView>();
        for (int frame = 0; frame < 5; frame++) world.Frame();

        if (way == "off and on within a frame")
        {
            view.IsEnabled = false;
            view.IsEnabled = true;
        }
        if (way == "away for a frame")
        {
            // A whole frame passes without the view, so there is no earlier place to blend from:
            // half way gives 2, not (0 + 2) / 2 = 1.
            view.IsEnabled = false;
            world.Frame();
            view.IsEnabled = true;
        }
        if (way == "in another's place")
        {
            var other = view;
            view = world.Create("Other", parent).Add<ModelView>();
            // The new view has seen no frame yet, so the earlier x = 0 has to come from the other
            // one.
            view.TakePlaceOf(other);
        }
        var moved = way == "moved with its parent" ? parent : view.Owner;
        moved.Position = new(2, 0, 0);
        world.Frame();
        Assert.Equal(halfWay, view.PoseAt(0.5f).Position.X);

        world.Frame();
        Assert.Equal(2, view.PoseAt(0.5f).Position.X);
    }
}
