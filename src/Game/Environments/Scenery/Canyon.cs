using Engine;

namespace BobbleRally;

/// <summary>
/// A canyon, with the track along its rim. Steps of rock lead down to a river, only as deep as the camera can see over the edge, and up again on the
/// other side, where dunes stand on them. The steps match the layers of the rock.
/// </summary>
internal sealed class Canyon : Terrain
{
    private const float k_cliff = 4, k_bed = 3, k_ripples = 1.1f, k_steepest = 0.7f;

    // The height of each step, and where it begins on the near and on the far side.
    private static readonly (float Height, float Near, float Far)[] s_steps = [(5, 10.5f, 172), (6, 27, 146)];

    public override float? RiverAt(float x) => 92 + 7 * MathF.Sin(x * 0.021f) + 4 * MathF.Sin(x * 0.047f);

    public override float FallOf(float depth) => 6.5f * Smooth(13, 44, depth);

    public override bool IsFirm(float x, float depth) => MathF.Abs(StepsAt(x, depth + 1) - StepsAt(x, depth - 1)) < 2 * k_steepest;

    public override float HeightAt(float x, float depth)
    {
        float bed = 1 - Smooth(14, 19, MathF.Abs(depth - RiverAt(x)!.Value));
        return StepsAt(x, depth) + Noise.At(x * 0.12f, depth * 0.12f) * k_ripples - 0.3f - k_bed * bed;
    }

    private static float StepsAt(float x, float depth)
    {
        float bay = 13 * Noise.Layered(x * 0.028f, 3, 2), height = 0;
        foreach (var (step, near, far) in s_steps)
        {
            float begin = near + bay * MathF.Min(near / 30, 0.7f), end = far + 0.6f * (bay - 6);
            height -= step * Smooth(begin, begin + k_cliff, depth) * (1 - Smooth(end, end + k_cliff, depth));
        }
        return height;
    }
}
