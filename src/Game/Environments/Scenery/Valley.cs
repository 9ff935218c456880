using Engine;

namespace BobbleRally;

/// <summary>A valley with a river. The track runs on a shelf above it, and two rows of hills in the distance close it.</summary>
internal sealed class Valley : Terrain
{
    private const float k_floor = 12.5f, k_bed = 3.5f, k_rolling = 5;

    public override float? RiverAt(float x) => 82 + 13 * MathF.Sin(x * 0.019f) + 7 * MathF.Sin(x * 0.043f);

    public override float FallOf(float depth) => 9 * Smooth(13, 50, depth);

    public override float HeightAt(float x, float depth)
    {
        float low = Smooth(13, 50, depth) * (1 - Smooth(112, 160, depth));
        float rolling = Noise.Layered(x * 0.03f + 3, depth * 0.03f) * k_rolling * Smooth(10, 26, depth) * (1 - 0.7f * low);
        return rolling - 0.6f - k_floor * low - k_bed * BedAt(x, depth) + RowAt(x, depth, 146, 26, 1, 8) + RowAt(x, depth, 200, 34, 3, 15);
    }

    private float BedAt(float x, float depth)
    {
        float half = float.Lerp(6.5f, 9.5f, Noise.At(x * 0.03f, 7));
        return 1 - Smooth(half * 0.75f, half * 1.25f, MathF.Abs(depth - RiverAt(x)!.Value));
    }

    private static float RowAt(float x, float depth, float middle, float reach, float lowest, float highest)
    {
        float fromMiddle = MathF.Abs(depth - middle);
        return fromMiddle > reach ? 0 : float.Lerp(lowest, highest, Noise.Layered(x * 0.02f, middle, 2)) * (1 - Smooth(0, reach, fromMiddle));
    }
}
