/*
 * Checks that UIElementUV2 spreads the second texture coordinates over the bounds of the whole
 * mesh, not over each piece.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class UIElementUV2Tests
{
    /// <summary>
    /// Only a forced square changes the tall graphic: 50 of 100 leaves (100 - 50) / 2 / 100 = 0.25
    /// at each side, so it runs from 0.25 to 0.75.
    /// </summary>
    [Theory]
    [InlineData(100, 50, false, 0, 0)]
    [InlineData(100, 50, true, 0, 0)]
    [InlineData(50, 100, false, 0, 0)]
    [InlineData(50, 100, true, 0.25f, 0)]
    public void A_graphic_is_one_surface_however_many_pieces_it_has(float width, float height, bool forceSquare, float left, float low)
    {
        using var world = new World(new WorldSetup());
        var effect = world.Create("Graphic").Add<UIElementUV2>();
        effect.ForceSquare = forceSquare;
        // Starts at (10, 20), so the position must be taken off first.
        List<MeshCorner> corners = [At(10, 20), At(10 + width / 2, 20 + height / 2), At(10 + width, 20 + height)];
        effect.ModifyMesh(corners);
        Assert.Equal([new(left, low), new(0.5f, 0.5f), new(1 - left, 1 - low)], corners.Select(corner => corner.SecondTexture));
    }

    private static MeshCorner At(float x, float y) => new(new Vector2(x, y), Vector2.Zero, Color.White);
}
