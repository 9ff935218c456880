using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A loose thing on the track. It may be held in place until the vehicle of its lane comes near.</summary>
public sealed partial class PropObject : Component
{
    private const float k_show = 2.5f;          // seconds for which the camera shows a falling prop

    /// <summary>The part that moves.</summary>
    internal Body? m_master;

    /// <summary>The prop never moves.</summary>
    internal bool m_static;

    /// <summary>The copy in the opponent's lane is a mirror image.</summary>
    internal bool m_invertForOpponent;

    /// <summary>The distance for which the prop stays longer behind the vehicle.</summary>
    internal float m_extendDeactivateRange;

    /// <summary>The distance by which the prop appears earlier, for fast vehicles.</summary>
    internal float m_extendActivateRange;

    /// <summary>How much lower and softer its sound may be. The actual value is random, so that props don't all sound alike.</summary>
    internal float m_audioPitchRange, m_audioVolumeRange;

    internal TruckModifiers[] m_truckModifiers = [];

    /// <summary>The thread by which a waiting prop hangs in the air.</summary>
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

    /// <summary>The vehicle that can touch the prop.</summary>
    public Truck.PlayerType PlayerType { get; private set; }

    internal float PositionX => m_master.IsAlive() ? m_master.Position.X : Owner.Position.X;

    /// <summary>Something worth seeing is about to happen here, when the player's vehicle will have passed.</summary>
    internal bool IsShowBehind => PlayerType == Truck.PlayerType.Player && Time.Now < m_showEnd;

    /// <summary>It hangs from its thread until the player's vehicle comes, or is falling.</summary>
    internal bool IsLoadOverhead => PlayerType == Truck.PlayerType.Player && m_hangs && m_waitForTrigger && (!m_activated || IsShowBehind);

    private string Side => PlayerType == Truck.PlayerType.Player ? CollisionLayers.k_player : CollisionLayers.k_opponent;

    private BodyMotion MotionAtStart => m_waitForTrigger || m_static ? BodyMotion.Kinematic : BodyMotion.Dynamic;

    /// <summary>Puts the prop back as it was at the start. There is nothing to do if no vehicle has come near it yet.</summary>
    public void ResetProp()
    {
        if (m_parts.Count == 0 || m_master == null) return;
        bool isThere = Owner.IsSwitchedOn;
        Owner.SetActive(false);             // switching off clears all touches and joints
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

    /// <summary>Adapts the prop's forces to the vehicle.</summary>
    public void UpdateTruckType(string truckType)
    {
        m_truckType = truckType;
        ApplyForces();
    }

    /// <summary>Makes the camera look back, as the vehicle will have passed when the most interesting part happens.</summary>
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

    /// <summary>Factors by which blast and wind are stronger for one vehicle.</summary>
    internal sealed record TruckModifiers(string TruckName, float BlastForceScale = 1, float WindForceScale = 1)
    {
        public static TruckModifiers None { get; } = new("");
    }
}
