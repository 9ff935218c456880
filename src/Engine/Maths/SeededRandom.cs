using System.Numerics;

namespace Engine;

/// <summary>The same numbers from the same seed on every machine and with every version of .NET (PCG, 32 bits).</summary>
public sealed class SeededRandom
{
    private const ulong k_factor = 6364136223846793005, k_step = 1442695040888963407;

    private ulong m_state;

    public SeededRandom(ulong seed = 0) => Begin(seed);

    /// <summary>The same as a new one, without leaving the old.</summary>
    public void Begin(ulong seed)
    {
        m_state = seed + k_step;
        Next();
    }

    /// <summary>From 0 up to, but never, 1.</summary>
    public float Share() => (Next() >> 8) / (float)(1 << 24);

    public float Between(float low, float high) => low + (high - low) * Share();

    /// <summary>A whole number from low up to, but never, high.</summary>
    public int Between(int low, int high) => low + (int)(Next() * (ulong)(uint)Math.Max(high - low, 0) >> 32);

    public T Pick<T>(IReadOnlyList<T> choices) => choices[Between(0, choices.Count)];

    /// <summary>Any but the one that was picked before: what comes twice in a row doesn't look or sound like chance.</summary>
    public T PickOther<T>(IReadOnlyList<T> choices, ref T? last) where T : class
    {
        int index = Between(0, choices.Count);
        if (choices[index] == last) index = (index + 1) % choices.Count;
        return last = choices[index];
    }

    private uint Next()
    {
        ulong state = m_state;
        m_state = state * k_factor + k_step;
        return BitOperations.RotateRight((uint)((state >> 18 ^ state) >> 27), (int)(state >> 59));
    }
}
