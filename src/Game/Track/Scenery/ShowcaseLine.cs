/*
 * Computes the ground's height from x alone, as two summed sine waves that Smooth blends into a
 * level stretch.
 */
namespace BobbleRally;

/// <summary>Gentle hills with one ravine: what the showcase stands on.</summary>
internal sealed class ShowcaseLine : IGroundLine
{
    public float Start => -60;
    public float End => 80;
    public IReadOnlyList<(float From, float To)> Ravines { get; } = [(11, 23)];

    public float HeightAt(float x)
    {
        float hills = 1.5f * MathF.Sin(x * 0.16f + 0.6f) + 0.5f * MathF.Sin(x * 0.37f + 1);
        // The weight is 1 from x 10 to 26, so both ravine edges, 11 and 23, lie at 0.6.
        return float.Lerp(hills, 0.6f, Smooth(5, 10, x) * (1 - Smooth(26, 31, x)));
    }

    private static float Smooth(float from, float to, float at)
    {
        float t = Math.Clamp((at - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }
}
