using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A hard landing presses the visible body flat and lets it swing back. Of a soft one next to nothing is seen.</summary>
internal sealed class Squash(SceneObject body)
{
    private const float k_tempo = 21, k_damping = 0.32f, k_blow = 15, k_still = 0.002f;
    private const float k_flatter = 0.34f, k_longer = 0.18f, k_wider = 0.09f;
    private const float k_middle = 0.75f;       // above the wheels: pressed from above alone, it would show them through the bonnet
    private const int k_parts = 4;      // of a frame: at this tempo, a whole one is too long a step

    private readonly Pose m_shape = body.LocalPose;
    private float m_depth, m_speed;

    /// <param name="force">From 0 to 1.</param>
    public void Press(float force) => m_speed = MathF.Max(m_speed, force * k_blow);

    public void Rest()
    {
        m_depth = m_speed = 0;
        Show();
    }

    public void Swing(float seconds)
    {
        if (m_depth == 0 && m_speed == 0) return;
        for (int i = 0; i < k_parts; i++)
        {
            m_speed -= k_tempo * (k_tempo * m_depth + 2 * k_damping * m_speed) * seconds / k_parts;
            m_depth += m_speed * seconds / k_parts;
        }
        if (MathF.Abs(m_depth) < k_still && MathF.Abs(m_speed) < k_still * k_tempo) m_depth = m_speed = 0;
        Show();
    }

    private void Show()
    {
        if (!body.IsAlive()) return;
        var change = m_depth * new Vector3(k_longer, -k_flatter, k_wider);
        body.LocalPose = m_shape with { Scale = m_shape.Scale * (Vector3.One + change), Position = m_shape.Position - new Vector3(0, k_middle * change.Y, 0) };
    }
}
