// While a vehicle is near, the car measures in each frame how deep its zones have been pressed, and updates their look and sound. Zones
// are named "_CarCrushingF", "M" and "R" (front, middle, rear), and their corners "_CarCrushingFL" and so on.
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A parked car that is crushed zone by zone, and stays as flat as it was pressed.</summary>
public sealed class CarCrushController : Component
{
    public const float k_travel = 0.8f;

    // The motor that holds a zone up. It carries a little more than the zone's own weight while the zone is whole, and hardly that after the first dent.
    private static readonly Motor s_whole = new(0, 19), s_collapsed = new(0, 13);

    private const float k_flat = 0.24f, k_wider = 0.16f;
    private const float k_updateThreshold = 20;
    private const float k_ownWeight = 0.01f;        // how far a zone sinks under its own weight
    private const float k_heard = 0.001f;           // the least movement in a frame that makes a sound, as a share of the way down
    private const int k_particles = 4;

    /// <summary>A zone collapses from the first share of its way down, and its corners throw dust from the second.</summary>
    internal float m_collapseThreshold = 0.06f, m_emitParticlesThreshold = 0.06f;

    internal Zone[] m_zones = [];
    internal AudioSource m_audioSource = null!;
    internal ParticleSystem? m_dust;

    private readonly HashSet<string> m_emitted = new(6);

    /// <summary>The x of both vehicles. With <see cref="UseDistanceOptimisation"/>, the car rests while neither is near.</summary>
    public float PlayerPosition { get; set; }
    public float OpponentPosition { get; set; }
    public bool UseDistanceOptimisation { get; set; }

    /// <summary>Updates the car once, even if no vehicle is near.</summary>
    public bool ForceUpdate { get; set; }

    private bool IsAwake => !UseDistanceOptimisation || ForceUpdate || IsNear(PlayerPosition) || IsNear(OpponentPosition);

    /// <summary>When it is switched off, vehicles drive through the car.</summary>
    public void EnablePhysics(bool value)
    {
        foreach (var zone in m_zones) zone.Body.IsSimulated = value;
    }

    /// <summary>A kinematic car can't be crushed, and costs no time.</summary>
    public void SetKinematic(bool value)
    {
        foreach (var zone in m_zones) zone.Body.Motion = value ? BodyMotion.Kinematic : BodyMotion.Dynamic;
    }

    /// <summary>Repairs the car. The change is visible in the next frame.</summary>
    public void ResetCrush()
    {
        foreach (var zone in m_zones)
        {
            zone.Body.Owner.LocalPose = Pose.Identity;
            zone.Body.Stop();
            zone.Slider.Motor = s_whole;
        }
        m_emitted.Clear();
        ForceUpdate = true;
    }

    /// <summary>Repairs the car, and shows it at once.</summary>
    public void OnRestartLevel()
    {
        ResetCrush();
        UpdateCrush();
    }

    /// <summary>Makes the zone collapse, so that it hardly resists any more.</summary>
    public void CollapseCollider(string propertyName)
    {
        if (FindZone(propertyName) is { } zone && zone.Slider.Motor != s_collapsed) zone.Slider.Motor = s_collapsed;
    }

    public void TestThresholds(string propertyName, float crushValue)
    {
        if (crushValue > m_collapseThreshold) CollapseCollider(propertyName);
    }

    /// <summary>Throws dust from one corner. Works only once until the car is repaired.</summary>
    public void EmitParticles(string propertyName, int particles)
    {
        if (FindZone(propertyName) is not { } zone || propertyName == zone.Name || !m_emitted.Add(propertyName) || m_dust == null) return;
        m_dust.Owner.LocalPosition = propertyName == zone.Left ? zone.Corner : zone.Corner with { Z = -zone.Corner.Z };
        m_dust.Emit(particles);
    }

    protected override void OnEnabled()
    {
        EnablePhysics(true);
        OnRestartLevel();
    }

    protected override void OnDisabled() => EnablePhysics(false);

    protected override void OnAfterFrame() => UpdateCrush();

    private void UpdateCrush()
    {
        SetKinematic(!IsAwake);
        if (!IsAwake) return;
        ForceUpdate = false;
        bool isCrushed = false;
        foreach (var zone in m_zones) isCrushed |= UpdateCrush(zone);
        if (isCrushed && !m_audioSource.IsPlaying) m_audioSource.Play();
    }

    /// <summary>Returns whether something presses the zone further down.</summary>
    private bool UpdateCrush(Zone zone)
    {
        float before = zone.Crush;
        zone.Crush = Math.Clamp((-zone.Body.Owner.LocalPosition.Y - k_ownWeight) / (k_travel - k_ownWeight), 0, 1);
        if (zone.Crush == before) return false;
        zone.Shell.LocalScale = new(1, float.Lerp(1, k_flat, zone.Crush), 1 + k_wider * zone.Crush);        // crushed tin gets wider
        TestThresholds(zone.Name, zone.Crush);
        if (zone.Crush > m_emitParticlesThreshold)
        {
            EmitParticles(zone.Left, k_particles);
            EmitParticles(zone.Right, k_particles);
        }
        return zone.Crush > before + k_heard;
    }

    private bool IsNear(float vehicle) => MathF.Abs(Owner.Position.X - vehicle) <= k_updateThreshold;

    private Zone? FindZone(string propertyName)
    {
        foreach (var zone in m_zones)
            if (propertyName == zone.Name || propertyName == zone.Left || propertyName == zone.Right) return zone;
        return null;
    }

    /// <param name="Body">The part that the vehicle presses down.</param>
    /// <param name="Shell">The visible part.</param>
    /// <param name="Corner">The place of the left corner.</param>
    internal sealed record Zone(string Name, Body Body, SliderJoint Slider, SceneObject Shell, Vector3 Corner)
    {
        public string Left { get; } = Name + "L";

        public string Right { get; } = Name + "R";

        /// <summary>From 0 (whole) to 1 (flat).</summary>
        public float Crush { get; set; }
    }
}
