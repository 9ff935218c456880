/*
 * Checks that the pieces into which RoundCorners cuts a rectangle turn the same way as the
 * rectangle itself.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class RoundCornersTests
{
    /// <summary>What is seen from behind isn't drawn: the soft edge would be missing there, and the corner would have steps.</summary>
    [Fact]
    public void All_pieces_of_a_picture_with_round_corners_face_the_viewer()
    {
        using var world = new World(new WorldSetup());
        var effect = world.Create("Picture").Add<RoundCorners>();
        effect.Radius = 20;
        world.Frame();
        List<MeshCorner> corners = [At(0, 80), At(0, 0), At(120, 0), At(120, 80)];
        effect.ModifyMesh(corners);
        // Without this line, an effect that left the four corners alone would pass, as they turn
        // the right way already.
        Assert.True(corners.Count > 4);
        Assert.All(corners.Chunk(4), static piece => Assert.True(Turn(piece[0], piece[1], piece[2]) > 0 && Turn(piece[0], piece[2], piece[3]) > 0));
    }

    /// <summary>
    /// Gives twice the signed area of the triangle, positive if a, b and c run anticlockwise with y
    /// upwards: (0, 80), (0, 0), (120, 0) give 9600.
    /// </summary>
    private static float Turn(MeshCorner a, MeshCorner b, MeshCorner c)
    {
        Vector2 first = b.Position - a.Position, second = c.Position - a.Position;
        return first.X * second.Y - first.Y * second.X;
    }

    private static MeshCorner At(float x, float y) => new(new Vector2(x, y), Vector2.Zero, Color.White);
}
