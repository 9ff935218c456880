using Engine;

namespace BobbleRally;

/// <summary>A parked car that yields like tin, zone by zone, and stays as flat as it was pressed.</summary>
public sealed class CarCrushController : Component
{
    public const float k_travel = 0.8f;

    // Whole, a zone carries itself and a little more. Once it has a dent, it hardly does.
    private const float k_strength = 19, k_collapsedStrength = 13, k_dent = 0.06f;
    private const float k_flat = 0.24f, k_wider = 0.16f;

    /// <summary>Rear, middle and front.</summary>
    internal Zone[] m_zones = [];
    internal AudioSource? m_audioSource;
    internal ParticleSystem? m_dust;

    public static Motor Whole => new(0, k_strength);

    protected override void OnEnabled()
    {
        foreach (var zone in m_zones)
        {
            zone.Slider.Motor = Whole;
            zone.Shown = -1;
        }
        Show();
    }

    protected override void OnPhysicsStep(float seconds)
    {
        foreach (var zone in m_zones)
            if (zone.Slider.Motor == Whole && zone.Depth > k_dent) Collapse(zone);
    }

    protected override void OnFrame() => Show();

    private void Collapse(Zone zone)
    {
        zone.Slider.Motor = new Motor(0, k_collapsedStrength);
        if (m_audioSource is { IsPlaying: false }) m_audioSource.Play();
        m_dust?.Play();
    }

    /// <summary>Pressed tin grows wider.</summary>
    private void Show()
    {
        foreach (var zone in m_zones)
        {
            float share = Math.Clamp(zone.Depth / k_travel, 0, 1);
            if (share == zone.Shown) continue;
            zone.Shown = share;
            zone.Shell.LocalScale = new(1, float.Lerp(1, k_flat, share), 1 + k_wider * share);
        }
    }

    /// <param name="Body">What the vehicle presses down.</param>
    /// <param name="Shell">What is seen of it.</param>
    internal sealed record Zone(Body Body, SliderJoint Slider, SceneObject Shell)
    {
        public float Shown { get; set; }

        public float Depth => -Body.Owner.LocalPosition.Y;
    }
}
