using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>The surface of clouds, which some moods have in the place of water. It has crests and hollows.</summary>
internal static class CloudSea
{
    private const float k_height = 1.1f, k_alongPerUnit = 0.07f, k_awayPerUnit = 0.09f;
    private const float k_light = 0.2f, k_lighter = 0.3f;          // hollows lie in the shade, where the feet of single clouds are, too
    private const float k_shore = 6;        // the distance behind the ground's far edge over which the clouds reach their full height

    /// <summary>The normal of the round edge where the clouds end at the front of the ground.</summary>
    public static readonly Vector3 Front = Vector3.Normalize(new(0, 1, -1));

    /// <summary>Turns a vertex of water into one of clouds.</summary>
    public static void Raise(Mesh mesh, int vertex, float landscape)
    {
        float x = mesh.Positions[vertex].X + landscape;
        float depth = mesh.Positions[vertex].Z;
        float height = HeightAt(x, depth);
        mesh.Positions[vertex].Y += height;
        mesh.Uv[vertex].Y = 1 - k_light - k_lighter * height / k_height;
        mesh.Colors[vertex] = mesh.Colors[vertex] with { A = 0 };
        mesh.Normals[vertex] = Vector3.Normalize(
            new Vector3(HeightAt(x - 1, depth) - HeightAt(x + 1, depth), 2, HeightAt(x, depth - 1) - HeightAt(x, depth + 1)));
    }

    private static float HeightAt(float x, float depth)
    {
        return k_height * Noise.At(x * k_alongPerUnit, depth * k_awayPerUnit) * Math.Clamp((depth - Country.k_edge) / k_shore, 0, 1);
    }
}
