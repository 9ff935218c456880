using Engine;

namespace BobbleRally;

/// <summary>A desert floor with mesas that rise in three steps, and gaps of sky between them.</summary>
internal sealed class Mesas : Terrain
{
    private const float k_cliff = 0.028f;       // how suddenly a step rises

    public override bool IsFirm(float x, float depth) => MesaAt(x, depth) < 0.5f;

    public override float HeightAt(float x, float depth) => MesaAt(x, depth) + Noise.At(x * 0.12f, depth * 0.12f) * 1.2f - 1.6f;

    private static float MesaAt(float x, float depth)
    {
        float share = Smooth(84, 100, depth) * (0.75f + 0.7f * Smooth(60, 240, depth));
        if (share == 0) return 0;
        float gap = 0.34f * Smooth(0.4f, 0.62f, Noise.At(x * 0.019f + 0.6f, depth * 0.004f));
        float rise = Noise.Layered(x * 0.021f + 9.2f, depth * 0.021f + 2.4f) * 1.25f - 0.47f + 0.05f * Smooth(60, 200, depth) - gap;
        return share * (6 * Step(0.08f, rise) + 7 * Step(0.17f, rise) + 8 * Step(0.26f, rise));
    }

    private static float Step(float at, float rise) => Smooth(at, at + k_cliff, rise);
}
