using System.Numerics;

namespace Engine.Tests.Drawing;

public sealed class HorizonTests
{
    // The camera stands at z = -10, two above level ground that reaches from z = 0 to 40, where it ends in a wall three high. The window
    // shows as much to the side as lies ahead.
    [Theory]
    [InlineData(0, 1, 60, true)]            // behind the wall
    [InlineData(0, 5, 60, false)]           // looks over it
    [InlineData(0, 1, 30, false)]           // before it
    [InlineData(0, -9, 20, true)]            // under the ground
    [InlineData(48, 1, 60, false)]          // where the wall has ended
    public void What_stands_behind_land_is_hidden_below_its_edge(float x, float y, float z, bool isHidden)
    {
        using var world = new World(new WorldSetup());
        var horizon = new Horizon(world);
        LayLand(world);
        horizon.Look(new View(Pose.Looking(new Vector3(0, 2, -10), new Vector3(0, 2, 0)), new Vector2(720, 720), 90, 0.5f, 900, isFlipped: false), LayerMask.All);

        float foot = horizon.FootOf(new Vector3(x, y, z), Vector3.UnitX, Vector3.UnitY / 2, Vector3.UnitZ);

        Assert.Equal(isHidden, foot > 1);
    }

    // The wall covers a little more than the lower half of the picture; beside it the ground's near edge does what it can.
    [Fact]
    public void The_sky_begins_over_the_land()
    {
        using var world = new World(new WorldSetup());
        var horizon = new Horizon(world);
        LayLand(world);
        horizon.Look(new View(Pose.Looking(new Vector3(0, 2, -10), new Vector3(0, 2, 0)), new Vector2(720, 720), 90, 0.5f, 900, isFlipped: false), LayerMask.All);
        float[] feet = new float[4];

        horizon.FindFeet(feet);

        Assert.Equal([-0.21f, 0.01f, 0.01f, -0.21f], feet.Select(foot => MathF.Round(foot, 2)));
    }

    private static void LayLand(World world) => world.Create("Land", land => land.Add<Ridges>().Lay(
        [new(-30, 0, 0), new(30, 0, 0), new(-30, 3, 40), new(30, 3, 40)], width: 2));
}
