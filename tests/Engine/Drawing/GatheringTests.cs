using System.Numerics;

namespace Engine.Tests.Drawing;

public sealed class GatheringTests
{
    // A ball of radius 1 lies at the origin. The camera looks at it from somewhere.
    [Theory]
    [InlineData(0, 0, -10, 0, 1, "side")]
    [InlineData(5, 2, -12, 0, 1, "side")]
    [InlineData(5, 2, -12, 170, 1, "side")]         // turned over
    [InlineData(12, 0, -10, 0, 1, "all")]           // its front is seen, too
    [InlineData(0, 0, 10, 0, 1, "all")]
    [InlineData(0, 0, -10, 0, -1, "all")]           // mirrored: its back is in front
    public void Who_stands_before_a_model_is_shown_only_its_side(float x, float y, float z, float degrees, float scale, string expected)
    {
        using var world = new World(new WorldSetup { Quality = 0 });
        var meshes = new Dictionary<string, Mesh> { ["all"] = Box(world, "models/ball_low"), ["side"] = Box(world, "models/ball_low_side") };
        world.Create("Ball", ball => ball.Add<ModelView>().Model = "models/ball", null, Pose.At(0, 0, 0, degrees) with { Scale = new Vector3(1, 1, scale) });
        world.Frame();
        var seen = new DrawList();
        var view = new View(Pose.Looking(new Vector3(x, y, z), Vector3.Zero), new Vector2(720, 720), 90, 0.5f, 900, isFlipped: false);

        new Gathering(world, seen, new DrawList(), null, new Horizon(world)).Gather(view, LayerMask.All, blend: 1);

        Assert.Same(meshes[expected], Assert.Single(seen.Solid).Mesh);
    }

    private static Mesh Box(World world, string path)
    {
        var mesh = new Mesh(2, 0);
        (mesh.Positions[0], mesh.Positions[1]) = (new Vector3(-0.6f), new Vector3(0.6f));
        mesh.Changed();
        world.Resources.Add(path, mesh);
        return mesh;
    }
}
