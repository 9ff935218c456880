using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Sets the values that the water shaders need for each vertex.</summary>
public static class WaterSurface
{
    private const float k_behindBank = -1, k_open = 3;
    private const byte k_gloss = 224;

    /// <param name="color">The water's place in the palette.</param>
    /// <param name="bank">The distance to the bank; negative on land. Near the bank, the water is pale and has foam.</param>
    public static void Set(Mesh mesh, int vertex, Vector3 place, float color, float bank)
    {
        mesh.Positions[vertex] = place;
        mesh.Normals[vertex] = Vector3.UnitY;
        mesh.Uv[vertex] = new Vector2(color, 0.5f);
        float share = Math.Clamp((bank - k_behindBank) / (k_open - k_behindBank), 0, 1);
        mesh.Colors[vertex] = new Rgba(0, 0, (byte)(share * byte.MaxValue), k_gloss);
    }
}
