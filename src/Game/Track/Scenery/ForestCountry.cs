using Engine;

namespace BobbleRally;

/// <summary>Rolling meadows, a winding river behind each ravine, snow peaks at the horizon.</summary>
public sealed class ForestCountry(IGroundLine line) : Country(line)
{
    public override float WaterDepth => 4.4f;

    protected override float ValleyDepth => 9;

    protected override float HillsAt(float x, float depth)
    {
        float meadows = (Noise.Layered(x * 0.03f + 3, depth * 0.03f) - 0.5f) * 15 * Smooth(12, 50, depth) - 1.8f;
        return meadows - Smooth(60, 160, depth) + PeaksAt(x, depth);
    }

    protected override float ValleyAt(float x, float depth)
    {
        float valley = 0, bend = 5 * MathF.Sin(depth * 0.045f) * Smooth(15, 50, depth);
        foreach (var (from, to) in Ravines)
        {
            float fromMiddle = MathF.Abs(x - (from + to) / 2 - bend), width = to - from;
            valley = MathF.Max(valley, 1 - Smooth(width * 0.33f, width * 0.92f, fromMiddle));
        }
        return valley * (1 - Smooth(70, 120, depth));
    }

    private static float PeaksAt(float x, float depth)
    {
        float rise = Smooth(170, 270, depth);
        if (rise == 0) return 0;
        float ridge = 1 - MathF.Abs(Noise.Layered(x * 0.0095f + 1.3f, depth * 0.0095f + 5, 5) * 2 - 1);
        return MathF.Pow(ridge, 3.4f) * 46 * rise;
    }
}
