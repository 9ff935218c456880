using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>A loose thing on the track. It may wait, held in its place, until its vehicle comes near.</summary>
public sealed class PropObject : Component
{
    private const float k_lineHeight = 500;

    /// <summary>What moves of it.</summary>
    internal Body? m_master;

    /// <summary>Held in its place for good.</summary>
    internal bool m_static;

    /// <summary>The opponent's copy is its mirror image.</summary>
    internal bool m_invertForOpponent;

    /// <summary>It stays a little longer behind the vehicle.</summary>
    internal float m_extendDeactivateRange;

    private readonly List<(SceneObject Part, Pose Start)> m_parts = [];
    private bool m_waitForTrigger, m_activated;
    private float m_triggerDistance;

    /// <summary>The side that meets it.</summary>
    public Truck.PlayerType PlayerType { get; private set; }

    internal float PositionX => m_master.IsAlive() ? m_master.Position.X : Owner.Position.X;

    private BodyMotion MotionAtStart => m_waitForTrigger || m_static ? BodyMotion.Kinematic : BodyMotion.Dynamic;

    /// <summary>Where and whole as at first. One that nobody has come near yet is so anyway.</summary>
    public void ResetProp()
    {
        if (m_parts.Count == 0 || m_master == null) return;
        foreach (var (part, start) in m_parts) part.Pose = start;
        m_master.Motion = MotionAtStart;
        m_master.Stop();
        m_activated = false;
    }

    internal void Set(LevelSection.Prop record, Truck.PlayerType side)
    {
        (PlayerType, m_waitForTrigger, m_triggerDistance) = (side, record.m_waitForTrigger, record.m_triggerDistance);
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
        m_master.Motion = MotionAtStart;
        if (m_waitForTrigger) AddTriggerLine();
        CollisionLayers.MoveTo(PlayerType, Owner);
    }

    protected override void OnTrigger(in Overlap overlap)
    {
        if (m_activated || !m_waitForTrigger || overlap.Other.Owner.Tag != Tags.k_truckCollider) return;
        m_activated = true;
        if (!m_static) m_master!.Motion = BodyMotion.Dynamic;
    }

    private void AddTriggerLine()
    {
        Vector2 Local(float height)
        {
            var point = Owner.Pose.ToLocal(Owner.Position + new Vector3(m_triggerDistance, height, 0));
            return new Vector2(point.X, point.Y);
        }
        var line = Owner.Add<EdgeCollider>();
        line.IsTrigger = true;
        line.SetPoints(Local(k_lineHeight), Local(-k_lineHeight));
    }
}
