using System.Numerics;

namespace Engine.Tests.Drawing;

public sealed class HorizonTests
{
    // The camera is two units above level ground, which reaches from z = 0 to 40 and ends there with a wall of height 3. The field of view is 90
    // degrees.
    [Theory]
    [InlineData(-10, 0, 1, 60, true)]           // behind the wall
    [InlineData(-10, 0, 5, 60, false)]          // looks over it
    [InlineData(-10, 0, 1, 30, false)]          // before it
    [InlineData(-10, 0, -9, 20, true)]          // under the ground
    [InlineData(-10, 48, 1, 60, false)]         // beside the wall
    [InlineData(50, 0, 1, 60, false)]           // the wall is behind the camera
    public void What_stands_behind_land_is_hidden_below_its_edge(float eye, float x, float y, float z, bool isHidden)
    {
        using var world = new World(new WorldSetup());

        float foot = LookFrom(eye, world).FootOf(new Vector3(x, y, z), Vector3.UnitX, Vector3.UnitY / 2, Vector3.UnitZ);

        Assert.Equal(isHidden, foot > 1);
    }

    // The picture's right edge then looks almost along the wall. 15 units further on, the wall still hides a box behind it.
    [Theory]
    [InlineData(40, true)]
    [InlineData(50, false)]         // the right edge looks back
    public void Land_also_hides_what_is_behind_it_from_a_camera_that_is_turned_ahead(float degrees, bool isHidden)
    {
        using var world = new World(new WorldSetup());

        float foot = LookFrom(-10, world, degrees).FootOf(new Vector3(15, 1, 60), Vector3.UnitX, Vector3.UnitY / 2, Vector3.UnitZ);

        Assert.Equal(isHidden, foot > 1);
    }

    // The wall covers a little more than the lower half of the picture. On both sides of it, only the near edge of the ground hides the sky.
    [Fact]
    public void The_sky_begins_over_the_land()
    {
        using var world = new World(new WorldSetup());
        float[] feet = new float[4];

        LookFrom(-10, world).FindFeet(feet);

        Assert.Equal([-0.21f, 0.01f, 0.01f, -0.21f], feet.Select(foot => MathF.Round(foot, 2)));
    }

    // There are two columns of cells. Behind two higher cells, the last row is visible only on the right, where it is higher.
    [Fact]
    public void Land_behind_higher_land_is_left_out()
    {
        using var world = new World(new WorldSetup());
        var land = new Mesh(12, 42);
        for (int i = 0; i < 12; i++) land.Positions[i] = new Vector3(i % 3 * 10 - 10, i == 11 ? 9 : 0, i / 3 * 20 + 20);
        for (int i = 0; i < 6; i++)
        {
            int near = i / 2 * 3 + i % 2;
            Span<int> corners = [near, near + 1, near + 4, near, near + 4, near + 3];
            for (int corner = 0; corner < 6; corner++) land.Indices[i * 6 + corner] = (ushort)corners[corner];
        }
        land.LayCells(36, rows: 4, width: 3);
        var runs = new List<(int, int)> { (0, 42) };

        LookFrom(-10, world).FindSeen(land.Cells!, land.IndexCount, runs);

        Assert.Equal([(0, 12), (30, 12)], runs);        // triangles that belong to no cell are always drawn
    }

    // Along the picture's right edge, a race's camera looks nearly along the rows. What falls steeply to the right leads back to the left there.
    [Fact]
    public void Steep_land_at_the_edge_of_the_picture_is_drawn()
    {
        using var world = new World(new WorldSetup());
        world.Create("Ditch").Add<Ridges>().Lay([new(-900, -300, 10), new(900, -300, 10)], width: 2);       // hides nothing
        var view = new View(new Pose(new Vector3(0, 20, -22), Pose.Turn(10, 46.5f), Vector3.One), new Vector2(1280, 720), 36, 1, 900, isFlipped: false);
        Assert.True(view.LooksAcross);
        var land = new Mesh(4, 6);
        ((ReadOnlySpan<ushort>)[0, 1, 3, 0, 3, 2]).CopyTo(land.Indices);
        var horizon = new Horizon(world);
        horizon.Look(view, LayerMask.All);
        var runs = new List<(int, int)>();
        int seen = 0;
        for (int x = 20; x < 900; x += 5)
            for (int fall = 0; fall < 60; fall += 5)
            {
                for (int i = 0; i < 4; i++) land.Positions[i] = new Vector3(x + i % 2 * 10, i % 2 * -fall, 12 + i / 2 * 2);
                land.LayCells(6, rows: 2, width: 2);
                horizon.FindSeen(land.Cells!, land.IndexCount, runs);
                if (!view.Shows(land.Positions[2], 0, out _)) continue;
                seen++;
                Assert.Equal([(0, 6)], runs);
            }
        Assert.True(seen > 0);
    }

    // The houses are between z = 20 and 30, and the camera is at z = -10. A column of the picture is 0.47 wide at the front of the houses.
    [Theory]
    [InlineData(new float[] { -9, -0.5f, 1.5f, 9 }, 0.5f, false)]           // a gap straight ahead
    [InlineData(new float[] { 9, 14, 15, 25 }, 15.5f, true)]                // the side of a house closes the gap
    [InlineData(new float[] { -9, 0.5f, 0.1f, 0.6f, 0.9f, 9 }, 0.7f, false)]        // a narrow gap beside houses that overlap
    public void Houses_hide_what_stands_behind_them_together(float[] sides, float x, bool isHidden)
    {
        using var world = new World(new WorldSetup());
        var walls = new List<Vector3>();
        for (int i = 0; i < sides.Length; i += 2)
            walls.AddRange([new(sides[i], 5, 30), new(sides[i], 5, 20), new(sides[i + 1], 5, 20), new(sides[i + 1], 5, 30)]);
        var ridges = world.Create("Houses").Add<Ridges>();
        ridges.Behind = 30;
        ridges.Lay([.. walls], width: 4);

        float foot = LookFrom(-10, world).FootOf(new Vector3(x * 1.5f, 2, 35), new Vector3(0.1f, 0, 0), Vector3.UnitY / 2, Vector3.UnitZ);

        Assert.Equal(isHidden, foot > 1);
    }

    private static Horizon LookFrom(float eye, World world, float degrees = 0)
    {
        world.Create("Land", land => land.Add<Ridges>().Lay([new(-30, 0, 0), new(30, 0, 0), new(-30, 3, 40), new(30, 3, 40)], width: 2));
        var horizon = new Horizon(world);
        var pose = new Pose(new Vector3(0, 2, eye), Pose.Turn(0, degrees), Vector3.One);
        horizon.Look(new View(pose, new Vector2(720, 720), 90, 0.5f, 900, isFlipped: false), LayerMask.All);
        return horizon;
    }
}
