using System.Numerics;

namespace Engine;

/// <summary>Rings that run outwards on water, from what floats or stands in it.</summary>
public sealed class Ripples : Component
{
    internal const float Life = 1.6f;

    private const float k_pace = 0.7f;          // seconds from one ring to the next
    private const float k_moment = 0.1f;

    private readonly Ring[] m_rings = new Ring[(int)(Life / k_pace) + 1];
    private float m_surface;
    private double m_until = double.NegativeInfinity;
    private long m_count;

    /// <summary>Along the track, of what lies in the water: there the rings begin.</summary>
    public float Length { get; set; } = 2;

    /// <summary>How far they reach into the picture.</summary>
    public float Width { get; set; } = 2;

    internal ReadOnlySpan<Ring> Rings => m_rings;

    /// <summary>To be called as long as its object lies in water, or once for what stands there for good.</summary>
    public void Stir(float surface, float seconds = k_moment)
    {
        m_surface = surface;
        m_until = Time.Now + seconds;
        IsResting = false;
    }

    public void Calm() => m_until = double.NegativeInfinity;

    protected override void OnDisabled() => Array.Clear(m_rings);

    private protected override void OnCapture()
    {
        double now = Time.Now;
        long count = (long)((now + MathF.Abs(Owner.Position.Z)) / k_pace);         // not all at once
        if (now < m_until && count != m_count) m_rings[count % m_rings.Length] = new Ring(Owner.Position with { Y = m_surface }, now);
        m_count = count;
        IsResting = now > m_until + Life;
    }

    /// <param name="Start">0: there is none.</param>
    internal readonly record struct Ring(Vector3 Place, double Start);
}
