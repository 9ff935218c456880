using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A bar that shows how much there is of something. It glides to a new value.</summary>
public sealed class Bar : Component
{
    private const float k_seconds = 0.25f;

    private float m_shown = -1, m_speed;

    public Panel Fill { get; internal set; } = null!;

    /// <summary>From 0 to 1.</summary>
    public float Value { get; set; }

    /// <summary>Shows the value without animation, for the state in which a screen opens.</summary>
    public void Show(float value)
    {
        Value = value;
        m_speed = 0;
        Write(value);
    }

    protected override void OnAnimate()
    {
        const float Invisible = 0.0005f;
        if (m_shown == Value) return;
        float next = m_shown < 0 ? Value : Damping.Step(m_shown, Value, ref m_speed, k_seconds, Time.RealDelta);
        Write(MathF.Abs(next - Value) < Invisible ? Value : next);
    }

    private void Write(float value)
    {
        m_shown = value;
        // As long as there is room, both ends are round.
        var groove = Owner.Require<Box>().Size;
        float width = groove.X * Math.Clamp(value, 0, 1), least = MathF.Min(groove.Y, groove.X);
        Fill.Box.AnchorMax = new Vector2(MathF.Max(width, least) / MathF.Max(groove.X, 1), 1);
        Fill.FillAmount = least > 0 ? MathF.Min(width / least, 1) : 0;
    }
}
