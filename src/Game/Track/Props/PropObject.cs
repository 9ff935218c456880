using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A loose thing on the track. It may wait, held in its place, until its vehicle comes near.</summary>
public sealed partial class PropObject : Component
{
    private const float k_show = 2.5f;          // seconds

    /// <summary>What moves of it.</summary>
    internal Body? m_master;

    /// <summary>Held in its place for good.</summary>
    internal bool m_static;

    /// <summary>The opponent's copy is its mirror image.</summary>
    internal bool m_invertForOpponent;

    /// <summary>It stays a little longer behind the vehicle.</summary>
    internal float m_extendDeactivateRange;

    /// <summary>It is there earlier, for vehicles that are fast.</summary>
    internal float m_extendActivateRange;

    /// <summary>By how much its sound may be lower and softer, so that no two are alike.</summary>
    internal float m_audioPitchRange, m_audioVolumeRange;

    internal TruckModifiers[] m_truckModifiers = [];

    /// <summary>By which it hangs until it falls, when it waits in the air.</summary>
    internal SceneObject? m_thread;

    internal PiggyBank? m_bank;
    internal PowderKeg? m_powder;
    internal bool IsPowder => m_powder != null;

    private readonly List<(SceneObject Part, Pose Start)> m_parts = [];
    private readonly List<Body> m_bodies = [];
    private AudioSource? m_audio;
    private bool m_waitForTrigger, m_hangs, m_activated;
    private float m_triggerDistance;
    private string m_truckType = "";
    private double m_showEnd;

    /// <summary>The side that meets it.</summary>
    public Truck.PlayerType PlayerType { get; private set; }

    internal float PositionX => m_master.IsAlive() ? m_master.Position.X : Owner.Position.X;

    /// <summary>It falls or is about to go off, and the vehicle that has set it going is past it by then.</summary>
    internal bool IsShowBehind => PlayerType == Truck.PlayerType.Player && Time.Now < m_showEnd;

    private string Side => PlayerType == Truck.PlayerType.Player ? CollisionLayers.k_player : CollisionLayers.k_opponent;

    private BodyMotion MotionAtStart => m_waitForTrigger || m_static ? BodyMotion.Kinematic : BodyMotion.Dynamic;

    /// <summary>Where and whole as at first. One that nobody has come near yet is so anyway.</summary>
    public void ResetProp()
    {
        if (m_parts.Count == 0 || m_master == null) return;
        bool isThere = Owner.IsSwitchedOn;
        Owner.SetActive(false);             // off and on, all touches and joints begin afresh
        foreach (var (part, start) in m_parts) part.Pose = start;
        m_master.Motion = MotionAtStart;
        foreach (var body in m_bodies) body.Stop();
        m_activated = false;
        m_showEnd = 0;
        m_thread?.SetActive(m_hangs);
        ResetFuse();
        m_bank?.Mend();
        Owner.SetActive(isThere);
    }

    /// <summary>What it does to this vehicle.</summary>
    public void UpdateTruckType(string truckType)
    {
        m_truckType = truckType;
        ApplyForces();
    }

    /// <summary>The vehicle will be past it when the best of it comes.</summary>
    internal void ShowBehind() => m_showEnd = Time.Now + k_show;

    internal void Set(LevelSection.Prop record, Truck.PlayerType side)
    {
        PlayerType = side;
        m_waitForTrigger = record.m_waitForTrigger;
        m_triggerDistance = record.m_triggerDistance;
        m_windForce = record.m_windForce;
        m_windDistance = record.m_windDistance;
        m_hangs = record.m_hangs;
        m_thread?.SetActive(m_hangs);
        if (m_powder != null) m_powder.First = record.m_triggerDistance;
        if (side == Truck.PlayerType.Opponent && m_invertForOpponent) Owner.LocalScale = new Vector3(1, 1, -1);
    }

    protected override void OnStarted()
    {
        if (m_master == null)
        {
            World.Log(LogKind.Warning, $"[PropObject] Missing Master object on {Owner.Name}");
            IsEnabled = false;
            return;
        }
        foreach (var part in Owner.Tree(withInactive: false)) m_parts.Add((part, part.Pose));
        Owner.FindAllBelow(m_bodies, withInactive: true);
        VarySound();
        m_master.Motion = MotionAtStart;
        if (m_waitForTrigger) TripLine.AddTo(Owner, m_triggerDistance, Activate);
        if (m_explodes) SetUpBlast(m_master);
        if (m_isFan) SetUpWind();
        SetCollisionLayers();
        ApplyForces();
    }

    protected override void OnPhysicsStep(float seconds)
    {
        if (m_explodes) BurnFuse(seconds);
        if (m_fanBlades != null && !m_exploded) TurnBlades(m_fanBlades, seconds);
    }

    private void VarySound()
    {
        m_audio = Owner.Get<AudioSource>();
        if (m_audio == null) return;
        m_audio.Pitch *= 1 - World.Audio.Random.Share() * m_audioPitchRange;
        m_audio.Volume *= 1 - World.Audio.Random.Share() * m_audioVolumeRange;
    }

    private void Activate()
    {
        if (m_activated) return;
        m_activated = true;
        m_thread?.SetActive(false);
        if (!m_static)
        {
            m_master!.Motion = BodyMotion.Dynamic;
            m_showEnd = Time.Now + k_show;
        }
        LightFuse();
    }

    private void SetCollisionLayers()
    {
        CollisionLayers.MoveTo(PlayerType, Owner);
        var layers = World.Physics.Layers;
        if (m_areaEffectorDefault != null) m_areaEffectorDefault.Layers = layers[CollisionLayers.Only(Side)];
        if (m_areaEffectorTruck != null) m_areaEffectorTruck.Layers = layers[CollisionLayers.Near(Side)] | layers[CollisionLayers.Far(Side)];
        if (m_areaEffectorAntenna != null) m_areaEffectorAntenna.Layers = layers[CollisionLayers.Antenna(Side)];
    }

    private void ApplyForces()
    {
        var scale = Array.FindLast(m_truckModifiers, modifiers => modifiers.TruckName == m_truckType) ?? TruckModifiers.None;
        if (m_pointEffector != null) m_pointEffector.Force = m_blastForce * scale.BlastForceScale;
        if (m_areaEffectorDefault != null) m_areaEffectorDefault.Force = m_windForce;
        if (m_areaEffectorTruck != null) m_areaEffectorTruck.Force = m_windForce * scale.WindForceScale;
        if (m_areaEffectorAntenna != null) m_areaEffectorAntenna.Force = m_windForce * scale.WindForceScale * k_antennaWindForceScale;
    }

    /// <summary>How much stronger blast and wind are for one vehicle.</summary>
    internal sealed record TruckModifiers(string TruckName, float BlastForceScale = 1, float WindForceScale = 1)
    {
        public static TruckModifiers None { get; } = new("");
    }
}
