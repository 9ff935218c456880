using Engine;

namespace BobbleRally;

/// <summary>A part swells and shrinks again: this has just changed.</summary>
internal sealed class Pulse : Component
{
    internal const float k_seconds = 0.5f;

    private const float k_growth = 0.32f;

    private float m_elapsed = k_seconds, m_size = 1;

    public static void Start(SceneObject part) => part.GetOrAdd<Pulse>().m_elapsed = 0;

    protected override void OnFrame()
    {
        if (m_elapsed >= k_seconds) return;
        m_elapsed = MathF.Min(m_elapsed + Time.RealDelta, k_seconds);
        float share = m_elapsed / k_seconds;
        float size = 1 + k_growth * (1 - share) * MathF.Sin(share * 2.5f * MathF.PI);
        Owner.LocalScale *= size / m_size;      // something else may have changed the scale meanwhile
        m_size = size;
    }
}
