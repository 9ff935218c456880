namespace BobbleRally;

/// <summary>Gentle hills with a level part in the middle, where a ravine or an obstacle has room.</summary>
internal sealed class ShowcaseLine(bool hasRavine) : IGroundLine
{
    public const float Level = 0.6f;

    public float Start => -60;
    public float End => 80;
    public IReadOnlyList<(float From, float To)> Ravines { get; } = hasRavine ? [(11, 23)] : [];

    public float HeightAt(float x)
    {
        float hills = 1.5f * MathF.Sin(x * 0.16f + 0.6f) + 0.5f * MathF.Sin(x * 0.37f + 1);
        return float.Lerp(hills, Level, Smooth(5, 10, x) * (1 - Smooth(26, 31, x)));
    }

    private static float Smooth(float from, float to, float at)
    {
        float t = Math.Clamp((at - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }
}
