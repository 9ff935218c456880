using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A part swells and shrinks again: this has just changed.</summary>
internal sealed class Pulse : Component
{
    private const float k_seconds = 0.5f, k_growth = 0.32f;

    private Vector3 m_rest;
    private float m_elapsed = k_seconds;

    public static void Start(SceneObject part)
    {
        var pulse = part.GetOrAdd<Pulse>();
        if (pulse.m_elapsed >= k_seconds) pulse.m_rest = part.LocalScale;
        pulse.m_elapsed = 0;
    }

    protected override void OnFrame()
    {
        if (m_elapsed >= k_seconds) return;
        m_elapsed = MathF.Min(m_elapsed + Time.RealDelta, k_seconds);
        float share = m_elapsed / k_seconds;
        Owner.LocalScale = m_rest * (1 + k_growth * (1 - share) * MathF.Sin(share * 2.5f * MathF.PI));
    }
}
