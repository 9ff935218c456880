/*
 * Builds a small house of single triangles, each coloured through its place in the palette, and
 * checks which of them ModelLights turns into lights.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class ModelLightsTests
{
    private static readonly Palette s_palette = new(new() { ["wall"] = 1, ["lamp"] = 2, ["windowLit"] = 3 });

    [Fact]
    public void Windows_side_by_side_are_one_light_that_shines_ahead_and_walls_are_none()
    {
        var house = new Mesh(12, 12);
        AddPane(house, 0, new Vector3(-10, 0, 0), "wall");
        AddPane(house, 1, new Vector3(0, 2, 0), "windowLit");
        AddPane(house, 2, new Vector3(1, 2, 0), "windowLit");
        AddPane(house, 3, new Vector3(10, 2, 0), "lamp");
        house.Changed();
        var lights = ModelLights.Of(house, s_palette);
        // The lit windows at x = 0 and x = 1 give one light in their middle, 0.5, and the lamp
        // gives its own at 10.
        Assert.Equal([0.5f, 10], lights.Select(static light => MathF.Round(light.Place.X, 3)));
        Assert.All(lights, static light => Assert.Equal(1, Vector3.Dot(light.Ahead, -Vector3.UnitZ), 0.001f));
        Assert.True(lights[0].Size > lights[1].Size);
    }

    // A triangle that looks at the viewer.
    private static void AddPane(Mesh mesh, int number, Vector3 middle, string colour)
    {
        // The order of the corners decides the side: (0.5, 1.5, 0) × (1, 0, 0) points to -Z, where
        // the lights are expected to shine.
        ReadOnlySpan<Vector3> corners = [new(-0.5f, -0.5f, 0), new(0, 1, 0), new(0.5f, -0.5f, 0)];
        for (int i = 0; i < 3; i++)
        {
            int corner = number * 3 + i;
            mesh.Positions[corner] = middle + corners[i];
            mesh.Uv[corner] = new Vector2(s_palette.PlaceOf(colour), 0.5f);
            mesh.Indices[corner] = (ushort)corner;
        }
    }
}
