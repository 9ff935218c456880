/*
 * Supplies the hills that Country.HeightAt adds to the plain: meadows that grow in from depth 12
 * to 50, and peaks beyond 170.
 */
using Engine;

namespace BobbleRally;

/// <summary>Rolling meadows, a winding river behind each ravine, snow peaks at the horizon.</summary>
public sealed class ForestCountry(IGroundLine line) : Country(line)
{
    protected override float HillsAt(float x, float depth)
    {
        float meadows = (Noise.Layered(x * 0.03f + 3, depth * 0.03f) - 0.5f) * 15 * Smooth(12, 50, depth) - 1.8f;
        return meadows - Smooth(60, 160, depth) + PeaksAt(x, depth);
    }

    private static float PeaksAt(float x, float depth)
    {
        float rise = Smooth(170, 270, depth);
        if (rise == 0) return 0;
        // Highest where the noise is 0.5. Noise of 0.25 gives 0.5, and so 4.4 at full rise.
        // Outside 0 to 1 the ridge would be negative and Pow would return NaN.
        float ridge = 1 - MathF.Abs(Noise.Layered(x * 0.0095f + 1.3f, depth * 0.0095f + 5, 2) * 2 - 1);
        return MathF.Pow(ridge, 3.4f) * 46 * rise;
    }
}
