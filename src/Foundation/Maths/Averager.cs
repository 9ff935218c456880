using System.Numerics;

namespace BobbleRally;

/// <summary>A moving average: the mean of the last six samples, or of those that there are.</summary>
public abstract class Averager<T> where T : struct
{
    private const int k_numSamples = 6;

    private readonly T[] m_samples = new T[k_numSamples];
    private int m_sampleCount;

    /// <summary>No value before there are six.</summary>
    public bool RequiresNumSamples { get; set; }

    /// <summary>Zero before there are two samples.</summary>
    public T Value { get; private set; }

    private int Fewest => RequiresNumSamples ? k_numSamples : 2;

    /// <summary>The last sample was the first that gave a value.</summary>
    [ForPhones] public bool FirstValue() => m_sampleCount == Fewest;

    [ForPhones] public void AddSample(T sample)
    {
        m_samples[m_sampleCount++ % k_numSamples] = sample;
        if (m_sampleCount >= Fewest) Value = CalculateAverage(m_samples.AsSpan(0, Math.Min(m_sampleCount, k_numSamples)));
    }

    [ForPhones] public void Reset()
    {
        m_sampleCount = 0;
        Value = default;
    }

    protected abstract T CalculateAverage(ReadOnlySpan<T> samples);
}

public sealed class FloatAverager : Averager<float>
{
    protected override float CalculateAverage(ReadOnlySpan<float> samples)
    {
        float sum = 0;
        foreach (float sample in samples) sum += sample;
        return sum / samples.Length;
    }
}

public sealed class Vector2Averager : Averager<Vector2>
{
    protected override Vector2 CalculateAverage(ReadOnlySpan<Vector2> samples)
    {
        var sum = Vector2.Zero;
        foreach (var sample in samples) sum += sample;
        return sum / samples.Length;
    }
}

public sealed class Vector3Averager : Averager<Vector3>
{
    protected override Vector3 CalculateAverage(ReadOnlySpan<Vector3> samples)
    {
        var sum = Vector3.Zero;
        foreach (var sample in samples) sum += sample;
        return sum / samples.Length;
    }
}
