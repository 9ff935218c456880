/*
 * Fills a skyline 512 wide with rectangles until one finds no room below 2048, then checks that
 * they stay inside, don't overlap and cover over three quarters of the area.
 */
namespace Engine.Tests;

public sealed class SkylineTests
{
    [Fact]
    public void Nothing_lies_on_anything_else_and_little_room_is_lost()
    {
        const int Width = 512, Height = 2048;
        var skyline = new Skyline(Width);
        // The fixed seed brings the same sizes in the same order, so a failure can be repeated.
        var random = new Random(7);
        var placed = new List<(int X, int Y, int Right, int Bottom)>();
        while (true)
        {
            var (width, height) = random.Next(8) == 0 ? (random.Next(20, 200), random.Next(200, 400)) : (random.Next(4, 90), random.Next(10, 60));
            if (!skyline.TryPlace(width, height, Height, out var corner)) break;
            placed.Add((corner.X, corner.Y, corner.X + width, corner.Y + height));
        }
        Assert.All(placed, one => Assert.True(one is { X: >= 0, Y: >= 0, Right: <= Width, Bottom: <= Height }));
        // The comparisons are strict, so edges may touch: a rectangle that ends at 90 and one that
        // begins there don't overlap.
        Assert.DoesNotContain(placed, one => placed.Exists(other =>
            other != one && one.X < other.Right && other.X < one.Right && one.Y < other.Bottom && other.Y < one.Bottom));
        Assert.True(placed.Sum(one => (one.Right - one.X) * (one.Bottom - one.Y)) > 0.75 * Width * Height);
    }
}
