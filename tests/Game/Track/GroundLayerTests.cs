/*
 * Lays a tile with seven layers of points under a hill and under a dip, and checks how the layers
 * settle with depth. MakeTile arranges the points so that the index of each tells its layer, and
 * the test relies on that order to sort the laid points again.
 */
using System.Numerics;
using Engine;

namespace BobbleRally.Tests;

public sealed class GroundLayerTests
{
    private const float k_length = 64, k_crest = 5, k_tile = 16;
    private static readonly float[] s_depths = [0, 0.5f, 2, 4, 7, 11, 20];

    /// <summary>Below a crest and below a dip, layers are the calmer the deeper they lie. They never cross, and meet those of the next section.</summary>
    [Theory]
    [InlineData(k_crest)]
    [InlineData(-k_crest)]
    public void Deep_layers_are_calmer_than_the_road(float height)
    {
        // The fourth power makes the road flat and level at both ends, with the full height at 32,
        // so it joins its neighbours smoothly.
        float RoadAt(float x) => height * MathF.Pow(MathF.Sin(MathF.PI * x / k_length), 4);

        // Groups keep the order in which their depths first appear, so the first is the surface
        // and the last the deepest.
        var layers = GroundMesh.Lay([MakeTile()], 0, k_length, RoadAt).Positions.ToArray()
            .Select((point, i) => (Point: point, Depth: s_depths[i % s_depths.Length])).GroupBy(corner => corner.Depth, corner => corner.Point).ToList();

        Assert.All(layers[1], point => Assert.Equal(RoadAt(point.X) - s_depths[1], point.Y, 0.05f));
        Assert.All(layers.Zip(layers.Skip(1)), pair => Assert.True(RangeOf(pair.Second) < RangeOf(pair.First) + 0.05f));
        Assert.InRange(RangeOf(layers[^1]), 0, 0.75f * k_crest);
        Assert.All(layers.Zip(layers.Skip(1)), pair => Assert.All(pair.First.Zip(pair.Second), points => Assert.True(points.First.Y > points.Second.Y)));
        Assert.All(layers, layer => Assert.Equal(layer.First().Y, layer.Last().Y, 0.05f));
        // Where the road is at 0, the layer of depth 11 must lie at -11.
        Assert.Equal(-s_depths[^2], layers[^2].First().Y, 0.05f);
    }

    private static float RangeOf(IEnumerable<Vector3> layer) => layer.Max(point => point.Y) - layer.Min(point => point.Y);

    /// <summary>Columns of points, one in each layer.</summary>
    private static Mesh MakeTile()
    {
        var tile = new Mesh(((int)k_tile + 1) * s_depths.Length, 0);
        for (int i = 0; i < tile.VertexCount; i++)
        {
            // Points run down one column before the next begins: point 8 is in column 1 at depth
            // 0.5.
            tile.Positions[i] = new Vector3(i / s_depths.Length, -s_depths[i % s_depths.Length], 0);
            tile.Colors[i] = new Rgba(128, 0, 255, 0);
        }
        tile.Changed();
        return tile;
    }
}
