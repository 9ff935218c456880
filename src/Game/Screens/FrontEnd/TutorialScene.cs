using Engine;

namespace BobbleRally;

/// <summary>Shows a vehicle in the air and a pedal that moves by itself, so that the player sees what the pedal does.</summary>
public sealed class TutorialScene : Component
{
    private const float k_seconds = 2.4f, k_pressed = 0.55f, k_rise = 0.3f;

    // The pedal is released at the end of the ramp, and then pressed again for one turn of the vehicle.
    private const float k_ramp = 0.15f, k_pressedAgain = 0.3f, k_flipped = 0.8f;

    private float m_angle, m_speed;

    public Pedal Pedal { get; internal set; } = null!;
    public Picture Vehicle { get; internal set; } = null!;

    /// <summary>
    /// A flip shows the gas, which turns the vehicle over backwards. Otherwise, the brake lowers its nose. If the player has inverted
    /// the controls, it is the other way round.
    /// </summary>
    public bool IsFlip { get; internal set; }
    public bool IsInverted { get; set; }

    /// <summary>How far the vehicle leans back while the pedal is pressed.</summary>
    public float Tilt { get; internal set; } = -26;

    protected override void OnAnimate()
    {
        float time = (float)(Time.RealNow / k_seconds % 1);
        if (IsFlip) Flip(time);
        else Dip(time);
        Vehicle.Owner.LocalRotation = Pose.Turn(IsInverted ? -m_angle : m_angle);
    }

    private void Flip(float time)
    {
        Pedal.IsPressed = time is < k_ramp or > k_pressedAgain and < k_flipped;
        m_angle = 360 * Ease.SineInOut(Math.Clamp((time - k_pressedAgain) / (k_flipped - k_pressedAgain), 0, 1));
    }

    private void Dip(float time)
    {
        Pedal.IsPressed = time < k_pressed;
        m_angle = Damping.Step(m_angle, Pedal.IsPressed ? Tilt : 0, ref m_speed, k_rise, Time.RealDelta);
    }
}
