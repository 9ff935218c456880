using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Shows a vehicle in the air and a pedal that moves by itself, so that the player sees what the pedal does.</summary>
public sealed class TutorialScene : Component
{
    private const float k_seconds = 2.4f, k_pressed = 0.76f, k_rise = 0.3f, k_way = 0.033f, k_rim = 0.056f;

    // The pedal is released at the end of the ramp, and then pressed again for one turn of the vehicle.
    private const float k_ramp = 0.05f, k_pressedAgain = 0.14f, k_flipped = 0.92f;

    /// <summary>The first thing that the player sees is the middle of it.</summary>
    private const float k_first = 0.36f;

    private double m_start;
    private float m_angle, m_speed;

    public Pedal Pedal { get; internal set; } = null!;
    public Picture Vehicle { get; internal set; } = null!;

    /// <summary>An arrow beside the vehicle, the way in which it turns, and the rim that makes it visible before clouds and walls.</summary>
    public Strokes[] Way { get; internal set; } = [];

    /// <summary>
    /// A flip shows the gas, which turns the vehicle over backwards. Otherwise, the brake lowers its nose. If the player has inverted
    /// the controls, it is the other way round.
    /// </summary>
    public bool IsFlip { get; internal set; }

    /// <inheritdoc cref="IsFlip"/>
    public bool IsInverted
    {
        get;
        set
        {
            field = value;
            float side = IsFlip || Tilt > 0 ? 1 : -1;
            Way[0].Sign = IsFlip ? Arrow(0.35f, 30, 290, value) : Arrow(0.4f, -24 * side, 28 * side, value);
            Way[1].Sign = Way[0].Sign! with { Thickness = k_rim };
        }
    }

    /// <summary>How far the vehicle leans back while the pedal is pressed.</summary>
    public float Tilt { get; internal set; } = -26;

    protected override void OnStarted()
    {
        m_start = Time.RealNow - k_first * k_seconds;
        m_angle = Tilt;
    }

    protected override void OnAnimate()
    {
        float time = (float)((Time.RealNow - m_start) / k_seconds % 1);
        if (IsFlip) Flip(time);
        else Dip(time);
        Vehicle.Owner.LocalRotation = Pose.Turn(IsInverted ? -m_angle : m_angle);
    }

    /// <param name="from">In degrees up from the vehicle's nose.</param>
    private static Sign Arrow(float radius, float from, float to, bool isInverted)
    {
        const int Steps = 48;
        const float Head = 0.07f;
        float sign = isInverted ? -1 : 1, ahead = MathF.Sign(to - from) * float.RadiansToDegrees(Head / radius);
        return new Sign(k_way,
        [
            [.. Enumerable.Range(0, Steps + 1).Select(i => At(radius, float.Lerp(from, to, i / (float)Steps)))],
            [At(radius - Head, to - ahead), At(radius, to), At(radius + Head, to - ahead)],
        ]);

        Vector2 At(float away, float angle)
        {
            var (sine, cosine) = MathF.SinCos(float.DegreesToRadians(sign * angle));
            return new Vector2(0.5f + away * cosine, 0.5f - away * sine);
        }
    }

    private void Flip(float time)
    {
        Pedal.IsPressed = time is < k_ramp or > k_pressedAgain and < k_flipped;
        m_angle = 360 * Math.Clamp((time - k_pressedAgain) / (k_flipped - k_pressedAgain), 0, 1);
    }

    private void Dip(float time)
    {
        Pedal.IsPressed = time < k_pressed;
        m_angle = Damping.Step(m_angle, Pedal.IsPressed ? Tilt : 0, ref m_speed, k_rise, Time.RealDelta);
    }
}
