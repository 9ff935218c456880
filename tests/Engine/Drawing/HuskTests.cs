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
