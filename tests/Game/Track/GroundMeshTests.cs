/*
 * Lays a wall of stones under a level road, a climb and a descent, and checks that its courses
 * stay level, stop half a unit below the road and run on from bay to bay. The laid points are
 * split by the order in which MakeBay sets them, first into bays of 90, then into courses of 9.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class GroundMeshTests
{
    private const int k_bay = 8, k_lowest = -6, k_highest = 3;
    private const float k_close = 0.01f;

    /// <summary>Stones stay in level courses below a climb, end below the road, and leave no gap between bays.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.6f)]
    [InlineData(-0.9f)]
    public void A_wall_is_laid_in_level_courses_under_any_slope(float slope)
    {
        const float Length = 37;
        var wall = GroundMesh.Lay([MakeBay()], 0, Length, x => slope * x);
        int stones = (k_bay + 1) * (k_highest - k_lowest + 1);
        var bays = wall.Positions.ToArray().Chunk(stones).ToList();

        Assert.True(bays.Count > 1);
        Assert.All(wall.Positions.ToArray(), stone => Assert.InRange(stone.Y, float.MinValue, slope * stone.X - 0.5f + k_close));
        foreach (var course in bays.SelectMany(bay => bay.Chunk(k_bay + 1)))
        {
            // Stones cut off by the road follow its slope, so only those clearly below the limit
            // are compared. A course that is cut all along leaves none, and Max would throw on it.
            float[] whole = [.. course.Where(stone => stone.Y < slope * stone.X - 0.5f - k_close).Select(stone => stone.Y)];
            if (whole.Length > 0) Assert.InRange(whole.Max() - whole.Min(), 0, k_close);
        }
        Assert.All(bays.Zip(bays.Skip(1)), pair => Assert.Equal(pair.First.Max(stone => stone.X), pair.Second.Min(stone => stone.X), k_close));
        // 37 is no multiple of the bay's 8, so the bays must be fitted to end with the section.
        Assert.Equal(Length, bays[^1].Max(stone => stone.X), k_close);
    }

    /// <summary>The corners of its stones, course by course. They stand upright beside its middle.</summary>
    private static Mesh MakeBay()
    {
        var bay = new Mesh((k_bay + 1) * (k_highest - k_lowest + 1), 0);
        for (int i = 0; i < bay.VertexCount; i++)
        {
            // Corner 10 is the second of the second course, at x 1 and height -5.
            int x = i % (k_bay + 1), height = k_lowest + i / (k_bay + 1);
            bay.Positions[i] = new Vector3(x, height, 0);
            // The first number leads from the corner back to the middle of the bay: x plus it is
            // always 4.
            bay.SecondUv[i] = new Vector2(k_bay / 2 - x, height);
            bay.Colors[i] = new Rgba(255, 255, 255, 0);
        }
        bay.Changed();
        return bay;
    }
}
