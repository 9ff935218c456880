using System.Numerics;

namespace Engine.Tests.Drawing;

public sealed class HuskTests
{
    [Fact]
    public void The_skin_of_a_box_grows_by_the_same_on_all_sides_and_stays_closed()
    {
        var husk = Husk.Of(Box(sides: 6));

        Assert.Equal(8, husk.VertexCount);      // the box has four for each of its sides
        for (int i = 0; i < husk.VertexCount; i++) AssertNear(husk.Positions[i], husk.Normals[i] * Husk.Longest);
    }

    [Fact]
    public void A_surface_without_a_back_grows_beyond_its_border()
    {
        var husk = Husk.Of(Box(sides: 1));

        foreach (var way in husk.Normals) AssertNear(new Vector3(1), Vector3.Abs(way * Husk.Longest));
    }

    [Theory]
    [InlineData(6, 0, 0, -9, 4)]        // before one of its sides: around that
    [InlineData(6, 9, 9, -9, 6)]        // before a corner: around three of them
    [InlineData(1, 0, 0, -9, 4)]        // a surface without a back ends at its border
    [InlineData(1, 0, 0, 9, 0)]         // and can't be seen from behind
    public void The_contour_runs_where_what_one_sees_of_a_box_ends(int sides, float x, float y, float z, int edges)
    {
        const int Corners = 6;      // of the two triangles beside an edge
        var band = new Mesh();

        new Contour(Husk.Of(Box(sides))).Trace(new Vector3(x, y, z), band);

        Assert.Equal((edges * Corners, edges * 2), (band.IndexCount, band.VertexCount));
    }

    private static void AssertNear(Vector3 expected, Vector3 actual) => Assert.InRange(Vector3.Distance(expected, actual), 0, 0.01f);

    /// <summary>Two units long, high and deep around its origin; each side has corners of its own, as in a model with hard edges.</summary>
    private static Mesh Box(int sides)
    {
        Vector3[] outwards = [-Vector3.UnitZ, Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitX, -Vector3.UnitY, Vector3.UnitY];
        var mesh = new Mesh(sides * 4, sides * 6);
        for (int side = 0; side < sides; side++)
        {
            var normal = outwards[side];
            var right = normal.Y == 0 ? Vector3.UnitY : Vector3.UnitX;
            var up = Vector3.Cross(right, normal);
            int first = side * 4;
            (mesh.Positions[first], mesh.Positions[first + 1]) = (normal - right - up, normal + right - up);
            (mesh.Positions[first + 2], mesh.Positions[first + 3]) = (normal + right + up, normal - right + up);
            ReadOnlySpan<int> corners = [0, 1, 2, 0, 2, 3];
            for (int i = 0; i < corners.Length; i++) mesh.Indices[side * 6 + i] = (ushort)(first + corners[i]);
        }
        return mesh;
    }
}
