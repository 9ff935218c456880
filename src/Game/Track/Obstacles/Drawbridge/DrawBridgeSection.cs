// A deck on a hinge. A spring pulls its free end towards a point that moves along an arc, up and down again.
using System.Numerics;
using System.Text.Json.Serialization;
using Engine;

namespace BobbleRally;

/// <summary>One vehicle's drawbridge.</summary>
public sealed class DrawBridgeSection : Component
{
    internal const float k_highest = 100;           // degrees

    /// <summary>The space beside the free end of the deck.</summary>
    internal const float k_gap = 0.5f;

    private const float k_lineHeight = 500, k_besideKeeper = 1.2f;
    private const float k_blocked = 1.5f, k_patience = 1;      // degrees, seconds
    private const float k_passable = 12;                       // degrees

    internal LevelSection m_section = new(LevelSection.LevelSectionType.Drawbridge);

    /// <summary>Sorted by length.</summary>
    internal SceneObject[] m_decks = [];

    internal BridgeKeeper m_keeper = null!;

    /// <summary>Sounds while the bridge swings, and when it comes to rest.</summary>
    internal AudioSource? m_chain, m_boom;

    internal TruckModifier[] m_truckModifiers = [];

    private HingeJoint m_hingeJoint = null!;
    private SpringJoint m_springJoint = null!;
    private EdgeCollider m_trigger = null!;
    private Body m_deck = null!;
    private BoxCollider m_floor = null!;
    private BridgeState m_state;
    private float m_timer, m_blocked, m_currentLength, m_breakForceScale = 1;
    private bool m_triggered;

    [JsonConverter(typeof(NameText<Length>))]
    public enum Length { Short, Medium, Long }

    public enum BridgeState { Closed, Opening, Open, Closing }

    /// <summary>It is up, so that vehicles have to wait for it.</summary>
    public bool IsInTheWay => m_section.IsGate && MathF.Abs(m_deck.Angle) > k_passable;

    /// <summary>The player's own, and not that of the ghost.</summary>
    public bool IsPlayers => m_decks[0].Layer == CollisionLayers.Only(CollisionLayers.k_player);

    /// <summary>Somebody has come, so it moves or is about to.</summary>
    internal bool IsTriggered => m_triggered;

    /// <summary>Seconds until a bridge that was up is down. They don't pass before it is triggered.</summary>
    internal float SecondsToClose => !m_section.IsGate ? 0 : m_state switch
    {
        BridgeState.Open => m_section.m_openTime - m_timer + m_section.m_closingTime,
        BridgeState.Closing => m_section.m_closingTime - m_timer,
        _ => 0,
    };

    private bool IsSwing => m_state is BridgeState.Opening or BridgeState.Closing;

    private float Duration => m_state switch
    {
        BridgeState.Closed => m_section.m_closedTime,
        BridgeState.Opening => m_section.m_openingTime,
        BridgeState.Open => m_section.m_openTime,
        _ => m_section.m_closingTime,
    };

    /// <summary>The angle towards which the spring pulls the deck.</summary>
    private float DesiredAngle
    {
        get
        {
            float open = m_section.m_openAngle, share = CurveUtils.Smoothstep(Math.Clamp(m_timer / MathF.Max(Duration, World.StepSeconds), 0, 1));
            return m_state switch
            {
                BridgeState.Closed => 0,
                BridgeState.Opening => open * share,
                BridgeState.Open => open,
                _ => open * (1 - share),
            };
        }
    }

    public static float DeckLength(Length length) => length switch
    {
        Length.Long => 25,
        Length.Medium => 17.5f,
        _ => 10,
    };

    /// <summary>Adapts the strength of the spring to the vehicle. If several entries fit, the last one counts.</summary>
    public void UpdateTruckType(string truckType) =>
        m_breakForceScale = Array.FindLast(m_truckModifiers, modifier => modifier.TruckName == truckType)?.BreakForceScale ?? 1;

    protected override void OnCreated()
    {
        m_trigger = Owner.Add<EdgeCollider>();
        m_trigger.IsTrigger = true;
    }

    protected override void OnEnabled()
    {
        m_currentLength = DeckLength(m_section.m_drawbridgeLength);
        for (int i = 0; i < m_decks.Length; i++) m_decks[i].SetActive(i == (int)m_section.m_drawbridgeLength);
        var deck = m_decks[(int)m_section.m_drawbridgeLength];
        m_hingeJoint = deck.Require<HingeJoint>();
        m_springJoint = deck.Require<SpringJoint>();
        m_deck = deck.Require<Body>();
        m_floor = deck.Require<BoxCollider>();
        m_floor.IsEnabled = true;
        m_trigger.SetPoints(new(m_section.m_triggerDistance, k_lineHeight), new(m_section.m_triggerDistance, -k_lineHeight));
        m_triggered = false;
        m_timer = m_blocked = 0;
        m_state = (m_section.m_startOpen, m_section.m_instantRotate) switch
        {
            (false, false) => BridgeState.Closed,
            (false, true) => BridgeState.Opening,
            (true, false) => BridgeState.Open,
            (true, true) => BridgeState.Closing,
        };
        Hang(deck, DesiredAngle);
        m_keeper.StandAt(m_section is { m_isHalf: true, m_hingeFromRight: true } ? m_currentLength + k_gap + k_besideKeeper : -k_besideKeeper);
        m_keeper.Wake(false);
    }

    protected override void OnTrigger(in Overlap overlap) => m_triggered |= overlap.Other.Owner.Tag == Tags.k_truckCollider;

    protected override void OnPhysicsStep(float seconds)
    {
        m_triggered |= m_section.IsGate && m_keeper.HasSeenBraking;
        float limit = m_section.m_breakForce;
        if (m_springJoint.ReactionForce.LengthSquared() > limit * limit * m_breakForceScale) m_springJoint.IsEnabled = false;
        if (m_section.m_waitForTrigger && !m_triggered) return;
        if (m_timer == 0 && IsSwing) BeginSwing();
        m_timer += seconds;
        if (m_state == BridgeState.Closed && m_section.m_startOpen) LookUnder(seconds);
        if (IsSwing) m_springJoint.ConnectedAnchor = FreeEnd(DesiredAngle);
        if (m_timer < Duration) return;
        if (IsSwing) EndSwing();
        m_floor.IsEnabled = true;
        m_state = m_state == BridgeState.Closing ? BridgeState.Closed : m_state + 1;
        m_timer = 0;
    }

    // A vehicle that didn't wait may get stuck under the deck. The deck then rises, and comes down once more.
    private void LookUnder(float seconds)
    {
        m_blocked = MathF.Abs(m_deck.Angle) > k_blocked ? m_blocked + seconds : 0;
        if (m_blocked < k_patience) return;
        m_state = BridgeState.Opening;
        m_timer = 0;
        m_blocked = 0;
        m_floor.IsEnabled = false;
    }

    private void BeginSwing()
    {
        m_keeper.Wake(true);
        m_chain?.Play();
    }

    private void EndSwing()
    {
        m_keeper.Wake(false);
        m_chain?.Stop();
        m_boom?.Play();
    }

    /// <summary>Attaches the deck by its left or right end, raised by this angle.</summary>
    private void Hang(SceneObject deck, float degrees)
    {
        bool isFromRight = m_section.m_hingeFromRight;
        var hinge = new Vector2(isFromRight ? m_currentLength : 0, 0);
        m_hingeJoint.Anchor = hinge;
        m_hingeJoint.ConnectedAnchor = isFromRight ? hinge + new Vector2(k_gap, 0) : hinge;
        m_hingeJoint.Limits = isFromRight ? (0, k_highest) : (-k_highest, 0);
        m_springJoint.Anchor = new Vector2(m_currentLength, 0) - hinge;
        m_springJoint.ConnectedAnchor = FreeEnd(degrees);
        m_springJoint.IsEnabled = true;
        var end = FreeEnd(degrees);
        deck.LocalPose = isFromRight ? Pose.At(end.X, end.Y, 0, -degrees) : Pose.At(0, 0, 0, degrees);
    }

    private Vector2 FreeEnd(float degrees)
    {
        var (y, x) = Exact.SinCos(float.DegreesToRadians(degrees));
        return m_section.m_hingeFromRight
            ? new Vector2(k_gap + m_currentLength * (1 - x), m_currentLength * y)
            : new Vector2(x, y) * m_currentLength;
    }

    /// <param name="BreakForceScale">A factor for the squared force.</param>
    public sealed record TruckModifier(string TruckName, float BreakForceScale);
}
