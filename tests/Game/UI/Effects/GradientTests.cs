/*
 * Checks that a gradient colours the corners of a graphic by their place between its outer edges,
 * using the colours it has by default.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class GradientTests
{
    [Theory]
    [InlineData(Gradient.Direction.Vertical, 0, 0, 1, 1)]
    [InlineData(Gradient.Direction.Horizontal, 0, 1, 0, 1)]
    public void It_runs_from_the_bottom_colour_to_the_top_colour_over_the_whole_graphic(
        Gradient.Direction direction, float lowerLeft, float lowerRight, float upperLeft, float upperRight)
    {
        using var world = new World(new WorldSetup());
        var gradient = world.Create("Graphic").Add<Gradient>();
        gradient.m_direction = direction;
        // The corners begin at x = -20 and y = 5, not at 0, so the gradient must measure the
        // graphic itself. Their red of 0.5 must give way entirely, as 0 and 1 are expected.
        List<MeshCorner> corners = [At(-20, 5), At(80, 5), At(-20, 45), At(80, 45)];
        gradient.ModifyMesh(corners);
        Assert.Equal([lowerLeft, lowerRight, upperLeft, upperRight], corners.Select(corner => corner.Color.R));
    }

    private static MeshCorner At(float x, float y) => new(new Vector2(x, y), Vector2.Zero, new Color(0.5f, 0, 0, 1));
}
