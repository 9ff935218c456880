using System.Numerics;

namespace Engine.Tests.Drawing;

public sealed class GatheringTests
{
    // There is a ball of radius 1 at the origin. The numbers say where the camera is, and how the ball is turned and scaled.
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

        var seen = Look(world, new Vector3(x, y, z));

        Assert.Same(meshes[expected], Assert.Single(seen).Mesh);
    }

    // Fifty units away, half the picture is fifty units high.
    [Theory]
    [InlineData(2, 6, "full")]          // as large as a house
    [InlineData(2, 1, "plain")]
    [InlineData(1, 6, "plain")]
    public void Sights_keep_their_details_however_far_away_they_are(int quality, float size, string expected)
    {
        // At a distance of 50, a size of 6 gives a radius of 6 * √3 = 10.4, a fifth of half the
        // picture; a size of 1 gives 1.7. Only the large one at quality 2 gets its full mesh.
        using var world = new World(new WorldSetup { Quality = quality });
        var meshes = new Dictionary<string, Mesh> { ["full"] = Box(world, "models/ball", size, indices: 3000), ["plain"] = Box(world, "models/ball_low", size) };
        world.Create("Ball", ball => ball.Add<ModelView>().Model = "models/ball");
        world.Frame();

        var seen = Look(world, new Vector3(0, 0, -50));

        Assert.Same(meshes[expected], Assert.Single(seen).Mesh);
    }

    // At first, the camera sees none of the two balls, and the renderer remembers where they are.
    [Theory]
    [InlineData("moved")]
    [InlineData("switched on")]
    [InlineData("bent")]
    [InlineData("another mesh")]
    [InlineData("another model")]
    [InlineData("another quality")]
    [InlineData("another place")]
    public void What_comes_into_a_picture_is_seen_at_once(string way)
    {
        using var world = new World(new WorldSetup { Quality = 1 });
        Mesh small = Box(world, "models/ball"), large = Box(world, "models/ball_low", size: 60);
        // The picture reaches to x = 10 at this distance, so a small ball at 50 is outside. The
        // large mesh reaches from there back to -10 and is seen without being moved.
        var view = world.Create("Ball", ball => ball.Add<ModelView>(), null, Pose.At(way == "switched on" ? 0 : 50, 0)).Require<ModelView>();
        var field = world.Create("Field").Add<PropField>();
        view.Mesh = small;
        field.Model = "models/ball";
        field.Place([Pose.At(50, 0)]);
        view.Owner.SetActive(way != "switched on");
        world.Frame();
        Assert.Empty(Look(world, new Vector3(0, 0, -10)));

        // Only moving and switching on are followed by a frame; the other changes must show in the
        // very next look. Batches are counted, not balls: when the mesh is bent, both balls use
        // it.
        switch (way)
        {
            case "moved": view.Owner.Position = Vector3.Zero; world.Frame(); break;
            case "switched on": view.Owner.SetActive(true); world.Frame(); break;
            case "bent": Fill(small, 60); break;
            case "another mesh": view.Mesh = large; break;
            case "another model": view.Model = "models/ball_low"; break;
            case "another quality": world.Quality = 0; break;
            case "another place": field.Place([Pose.Identity]); break;
        }

        Assert.Single(Look(world, new Vector3(0, 0, -10)));
    }

    private static List<DrawBatch> Look(World world, Vector3 from)
    {
        var seen = new DrawList();
        var view = new View(Pose.Looking(from, Vector3.Zero), new Vector2(720, 720), 90, 0.5f, 900, isFlipped: false);
        new Gathering(world, seen, new DrawList(), null, new Horizon(world)).Gather(view, LayerMask.All, blend: 1);
        return seen.Solid;
    }

    /// <summary>
    /// Two opposite corners are enough to give the mesh its extent. The usual 0.6 puts them 1.04
    /// from the centre, about the ball's radius of 1.
    /// </summary>
    private static Mesh Box(World world, string path, float size = 0.6f, int indices = 0)
    {
        var mesh = new Mesh(2, indices);
        Fill(mesh, size);
        world.Resources.Add(path, mesh);
        return mesh;
    }

    private static void Fill(Mesh mesh, float size)
    {
        mesh.Positions[0] = new Vector3(-size);
        mesh.Positions[1] = new Vector3(size);
        // The positions are written straight into the array, so the mesh has to be told.
        mesh.Changed();
    }
}
