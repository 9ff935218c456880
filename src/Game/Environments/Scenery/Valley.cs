/*
 * Computes the ground of the valley from x and the depth behind the track. HeightAt adds gentle
 * rolling and hills to a base, then takes away the valley floor and the river bed. RiverAt gives
 * the river's middle, around which BedAt digs and HillsAt flattens the knolls.
 */
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A valley with a river. The track runs on a shelf above it. On both sides of the river stand round hills, one row behind the other.</summary>
internal sealed class Valley : Terrain
{
    private const float k_floor = 12.5f, k_bed = 3.5f, k_rolling = 3, k_banks = 12;

    private static readonly HillRow s_knolls = new(Depth: 41, Spacing: 74, Reach: new Vector2(31, 23), Lowest: 9, Highest: 13, Share: 0.72f);

    private static readonly HillRow[] s_hills =
    [
        new(Depth: 144, Spacing: 84, Reach: new Vector2(56, 36), Lowest: 5, Highest: 12),
        new(Depth: 182, Spacing: 104, Reach: new Vector2(72, 40), Lowest: 8, Highest: 17),
        new(Depth: 226, Spacing: 120, Reach: new Vector2(90, 44), Lowest: 11, Highest: 24),
    ];

    public override HillRow? Knolls => s_knolls;

    /// <summary>
    /// Stays between 62 and 102, and so within the flat floor that HeightAt keeps from 50 to 112.
    /// </summary>
    public override float? RiverAt(float x) => 82 + 13 * MathF.Sin(x * 0.019f) + 7 * MathF.Sin(x * 0.043f);

    public override float FallOf(float depth) => 9 * Smooth(13, 50, depth);

    public override float HeightAt(float x, float depth)
    {
        float low = Smooth(13, 50, depth) * (1 - Smooth(112, 160, depth));
        float rolling = Noise.Layered(x * 0.03f + 3, depth * 0.03f, 2) * k_rolling * Smooth(10, 26, depth) * (1 - 0.7f * low);
        return rolling - 0.6f - k_floor * low - k_bed * BedAt(x, depth) + HillsAt(x, depth);
    }

    private float HillsAt(float x, float depth)
    {
        // Knolls vanish within 12 units of the river's middle and have their full height from 24.
        // RiverAt must not return null here.
        float height = s_knolls.HeightAt(x, depth) * Smooth(k_banks, 2 * k_banks, MathF.Abs(depth - RiverAt(x)!.Value));
        // The highest row wins, so overlapping hills don't pile up.
        foreach (var row in s_hills) height = MathF.Max(height, row.HeightAt(x, depth));
        return height;
    }

    private float BedAt(float x, float depth)
    {
        float half = float.Lerp(6.5f, 9.5f, Noise.At(x * 0.03f, 7));
        return 1 - Smooth(half * 0.75f, half * 1.25f, MathF.Abs(depth - RiverAt(x)!.Value));
    }
}
