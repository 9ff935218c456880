using Engine;

namespace BobbleRally;

/// <summary>Rolling meadows, and snow peaks at the horizon.</summary>
internal sealed class Meadows : Terrain
{
    private const float k_foothills = 150, k_between = 78;      // from one peak of a row to the next

    // The front row is lower, so the one behind it shows.
    private static readonly (float Depth, float Lowest, float Highest)[] s_rows = [(215, 14, 36), (275, 34, 62)];

    public override float HeightAt(float x, float depth)
    {
        float meadows = (Noise.Layered(x * 0.03f + 3, depth * 0.03f) - 0.5f) * 15 * Smooth(12, 50, depth) - 1.8f;
        return meadows - Smooth(60, 160, depth) + (depth > k_foothills ? PeaksAt(x, depth) : 0);
    }

    /// <summary>Each peak is a cone of its own, and the highest at a place counts. Furrows run down from all of them.</summary>
    private static float PeaksAt(float x, float depth)
    {
        float highest = 0;
        int near = (int)MathF.Floor(x / k_between);
        for (int row = 0; row < s_rows.Length; row++)
            for (int peak = near - 1; peak <= near + 1; peak++) highest = MathF.Max(highest, PeakAt(x, depth, peak, row));
        float furrows = 0.78f + 0.44f * Noise.Layered(x * 0.05f, depth * 0.05f, 2);
        return highest * furrows * Smooth(k_foothills, k_foothills + 40, depth);
    }

    private static float PeakAt(float x, float depth, int peak, int row)
    {
        var (middle, lowest, highest) = s_rows[row];
        float Chance(int what) => Noise.At(peak, row * 8 + what);       // on whole numbers there is nothing between
        float height = float.Lerp(lowest, highest, Chance(0)), reach = 14 + height * 1.15f;
        float side = x - (peak + 0.5f + (Chance(1) - 0.5f) * 0.6f) * k_between, ahead = depth - middle - (Chance(2) - 0.5f) * 24;
        return height * MathF.Max(1 - MathF.Sqrt(side * side + ahead * ahead) / reach, 0);
    }
}
