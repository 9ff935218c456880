/*
 * Checks the parts from which the interface is drawn: how PieceList groups pieces into calls, when
 * two lists look the same, and how AtlasPicture trims its empty edges.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class PieceTests
{
    [Fact]
    public void Pieces_join_an_earlier_call_of_their_look_unless_they_lie_over_something_in_between()
    {
        PieceLook resting = new(null, true, null), moving = new(null, false, null);
        var pieces = new PieceList();
        void Add(PieceLook look, float left) => pieces.Add(look, [Corner(left, 0), Corner(left, -0.1f), Corner(left + 0.1f, -0.1f), Corner(left + 0.1f, 0)]);
        // The second round shows that Clear leaves nothing behind in a list that is used again.
        for (int picture = 0; picture < 2; picture++)
        {
            pieces.Clear();
            Add(resting, 0);
            Add(moving, 0.05f);
            Add(resting, 0.2f);         // only touches it
            Assert.Equal([(resting, 8), (moving, 4)], Groups());
            // Covers 0.1 to 0.2, over the moving piece at 0.05 to 0.15. Joining the first call
            // would put it underneath, so it starts a third.
            Add(resting, 0.1f);
            Add(moving, 0.5f);
            Assert.Equal([(resting, 8), (moving, 8), (resting, 4)], Groups());
        }

        (PieceLook, int)[] Groups() => [.. pieces.Groups.ToArray().Select(group => (group.Look, group.Corners.Count))];
    }

    /// <summary>Then the window needn't be drawn again.</summary>
    [Theory]
    [InlineData(0, 0u, true)]
    [InlineData(0.4f, 0x020001u, true)]
    [InlineData(-0.6f, 0u, false)]
    [InlineData(0, 0x030000u, false)]
    public void What_moves_by_less_than_half_a_pixel_looks_the_same(float pixels, uint color, bool isSame)
    {
        var window = new Vector2(1280, 720);
        PieceList Show(float x, uint tint)
        {
            var pieces = new PieceList();
            // The window is 2 units wide here, so 0.4 pixels are 0.4 / 1280 * 2 = 0.000625.
            pieces.Add(new(null, true, null), [new(new(x / window.X * 2, 0), default, tint), new(default, default, 0), new(default, default, 0), new(default, default, 0)]);
            return pieces;
        }
        // A difference of 2 in one byte of the colour still passes, one of 3 doesn't.
        Assert.Equal(isSame, Show(pixels, color).LooksLike(Show(0, 0), window));
    }

    [Fact]
    public void Pictures_keep_their_place_without_what_is_clear_around_them()
    {
        byte[] pixels = new byte[5 * 4 * 4];
        pixels[(1 * 5 + 3) * 4 + 3] = 7;
        // The last byte of this pixel stays 0, yet it counts as not clear: any byte is enough.
        pixels[(2 * 5 + 1) * 4] = 9;
        var picture = new AtlasPicture(5, 4, pixels).Trim();
        Assert.Equal((1, 1, 3, 2), (picture.Left, picture.Top, picture.Width, picture.Height));
        // Column 3 of row 1 is now column 2 of row 0, and column 1 of row 2 is now column 0 of row
        // 1.
        Assert.Equal((7, 9), (picture.Pixels[2 * 4 + 3], picture.Pixels[3 * 4]));
        Assert.Equal(0, new AtlasPicture(5, 4, new byte[80]).Trim().Width);
    }

    private static PieceCorner Corner(float x, float y) => new(new Vector2(x, y), Vector2.Zero, 0);
}
