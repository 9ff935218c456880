// In every frame, a car that a vehicle is near looks how deep its zones have been pressed, and shows and sounds it. Zones and their
// corners have names: "_CarCrushingF" is the front, "_CarCrushingFL" its left corner, and the others end with M and R.
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A parked car that yields like tin, zone by zone, and stays as flat as it was pressed.</summary>
public sealed class CarCrushController : Component
{
    public const float k_travel = 0.8f;

    // Whole, a zone carries itself and a little more. Once it has a dent, it hardly does.
    private static readonly Motor s_whole = new(0, 19), s_collapsed = new(0, 13);

    private const float k_flat = 0.24f, k_wider = 0.16f;
    private const float k_updateThreshold = 20;
    private const float k_ownWeight = 0.01f;        // so far a zone sinks by itself
    private const float k_heard = 0.001f;           // of the way down, in a frame
    private const int k_particles = 4;

    /// <summary>From this share of the way down a zone gives in, and from that one its corners throw dust.</summary>
    internal float m_collapseThreshold = 0.06f, m_emitParticlesThreshold = 0.06f;

    internal Zone[] m_zones = [];
    internal AudioSource m_audioSource = null!;
    internal ParticleSystem? m_dust;

    private readonly HashSet<string> m_emitted = new(6);

    /// <summary>Where the vehicles are. With <see cref="UseDistanceOptimisation"/> the car rests unless one of them is near.</summary>
    public float PlayerPosition { get; set; }
    public float OpponentPosition { get; set; }
    public bool UseDistanceOptimisation { get; set; }

    /// <summary>Once, wherever they are.</summary>
    public bool ForceUpdate { get; set; }

    private bool IsAwake => !UseDistanceOptimisation || ForceUpdate || IsNear(PlayerPosition) || IsNear(OpponentPosition);

    /// <summary>Off, vehicles drive through it.</summary>
    public void EnablePhysics(bool value)
    {
        foreach (var zone in m_zones) zone.Body.IsSimulated = value;
    }

    /// <summary>Nothing presses it down then, and it costs nothing.</summary>
    public void SetKinematic(bool value)
    {
        foreach (var zone in m_zones) zone.Body.Motion = value ? BodyMotion.Kinematic : BodyMotion.Dynamic;
    }

    /// <summary>Whole again.</summary>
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

    /// <summary>Whole again, and seen so at once.</summary>
    public void OnRestartLevel()
    {
        ResetCrush();
        UpdateCrush();
    }

    /// <summary>From now on this zone hardly resists.</summary>
    public void CollapseCollider(string propertyName)
    {
        if (FindZone(propertyName) is { } zone && zone.Slider.Motor != s_collapsed) zone.Slider.Motor = s_collapsed;
    }

    public void TestThresholds(string propertyName, float crushValue)
    {
        if (crushValue > m_collapseThreshold) CollapseCollider(propertyName);
    }

    /// <summary>Dust from one corner, once until the car is whole again.</summary>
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

    /// <summary>The answer is whether something presses it further down.</summary>
    private bool UpdateCrush(Zone zone)
    {
        float before = zone.Crush;
        zone.Crush = Math.Clamp((-zone.Body.Owner.LocalPosition.Y - k_ownWeight) / (k_travel - k_ownWeight), 0, 1);
        if (zone.Crush == before) return false;
        zone.Shell.LocalScale = new(1, float.Lerp(1, k_flat, zone.Crush), 1 + k_wider * zone.Crush);        // pressed tin grows wider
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

    /// <param name="Body">What the vehicle presses down.</param>
    /// <param name="Shell">What is seen of it.</param>
    /// <param name="Corner">The left one.</param>
    internal sealed record Zone(string Name, Body Body, SliderJoint Slider, SceneObject Shell, Vector3 Corner)
    {
        public string Left { get; } = Name + "L";

        public string Right { get; } = Name + "R";

        /// <summary>0 whole, 1 flat.</summary>
        public float Crush { get; set; }
    }
}
