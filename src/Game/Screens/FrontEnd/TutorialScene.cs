using Engine;

namespace BobbleRally;

/// <summary>A vehicle in the air and a pedal that goes down by itself: the player sees what one does to the other.</summary>
public sealed class TutorialScene : Component
{
    private const float k_seconds = 2.4f, k_pressed = 0.55f, k_tilt = 26, k_rise = 0.3f;

    private float m_angle, m_speed;

    public Pedal Pedal { get; internal set; } = null!;
    public Picture Vehicle { get; internal set; } = null!;

    /// <summary>The gas lifts the nose, the brake lowers it; the other way round where the player wants it so.</summary>
    public bool LiftsNose { get; internal set; }
    public bool IsInverted { get; set; }

    protected override void OnAnimate()
    {
        Pedal.IsPressed = Time.RealNow / k_seconds % 1 < k_pressed;
        float wanted = !Pedal.IsPressed ? 0 : LiftsNose != IsInverted ? k_tilt : -k_tilt;
        m_angle = Damping.Step(m_angle, wanted, ref m_speed, k_rise, Time.RealDelta);
        Vehicle.Owner.LocalRotation = Pose.Turn(m_angle);
    }
}
