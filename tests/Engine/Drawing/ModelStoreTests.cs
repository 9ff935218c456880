/*
 * Checks that a view and a field that name the same model both take the mesh with _low in its name
 * once the quality falls to 0.
 */
namespace Engine.Tests.Drawing;

public sealed class ModelStoreTests
{
    [Fact]
    public void When_the_picture_gets_simpler_models_do_so_too()
    {
        using var world = new World(new WorldSetup { Quality = 1 });
        Mesh full = new(), plain = new();
        world.Resources.Add("models/ball", full);
        world.Resources.Add("models/ball_low", plain);
        var view = world.Create("Ball").Add<ModelView>();
        var field = world.Create("Balls").Add<PropField>();
        view.Model = field.Model = "models/ball";
        Assert.Equal((full, full), (view.FindMesh(), field.FindMesh()));

        // No frame runs and no model is set again afterwards.
        world.Quality = 0;

        Assert.Equal((plain, plain), (view.FindMesh(), field.FindMesh()));
    }
}
