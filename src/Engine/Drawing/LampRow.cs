using System.Numerics;

namespace Engine;

/// <summary>Lamps at even distances along the x axis. Each lights what is near it, up to halfway to the next one.</summary>
/// <param name="apart">From one lamp to the next. The first one stands at half of that.</param>
/// <param name="depth">Where they all hang, on the z axis.</param>
/// <param name="shops">Where lit windows are, on the same axis. They shine on the ground before them.</param>
public sealed class LampRow(float apart, float depth, float shops)
{
    private const int k_most = 32;              // then the row begins anew: no view is as wide
    private const float k_missing = -10_000;    // so deep that its light reaches nothing

    private readonly float[] m_heights = [.. Enumerable.Repeat(k_missing, k_most)];

    internal Vector3 Place { get; } = new(apart, depth, shops);
    internal ReadOnlySpan<float> Heights => m_heights;

    /// <param name="height">None: there is no lamp at x.</param>
    public void Hang(float x, float? height) => m_heights[(int)MathF.Floor(x / apart) & (k_most - 1)] = height ?? k_missing;
}
