// A loop consists of two arcs, and each vehicle touches only one of them at a time: A on the way up, and B from the top on.
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class LoopSection : Component
{
    private const float k_resetTime = 1.5f;     // seconds until the same vehicle can change the state again

    internal SceneObject m_playerStateA = null!, m_playerStateB = null!, m_opponentStateA = null!, m_opponentStateB = null!;

    /// <summary>How far a vehicle is moved sideways towards the middle of the track: at the ground in each state, and at the top.</summary>
    internal float m_offsetStateA = 1.95f, m_offsetStateB = 1.95f, m_offsetTop;

    /// <summary>The distances over which the sideways offset changes: at both ends of the loop, and on the way up.</summary>
    internal float m_blendStartEnd = 15, m_blendTop = 15;

    internal State m_startState = State.A, m_endState = State.B;

    private float m_playerTimer = -1, m_opponentTimer = -1;

    public enum State { A, B }

    public State PlayerState { get; set; }
    public State OpponentState { get; set; }

    /// <summary>Start and end of the section.</summary>
    public Vector3 StartPos { get; set; }
    public Vector3 EndPos { get; set; } = new(40, 0, 0);

    public State GetState(bool isPlayer) => isPlayer ? PlayerState : OpponentState;

    /// <summary>Sets the state for both vehicles.</summary>
    public void SetState(State state)
    {
        SetState(player: true, state);
        SetState(player: false, state);
    }

    public void SetState(bool player, State loopState)
    {
        var (a, b) = player ? (m_playerStateA, m_playerStateB) : (m_opponentStateA, m_opponentStateB);
        a.SetActive(loopState == State.A);
        b.SetActive(loopState == State.B);
        if (player) PlayerState = loopState;
        else OpponentState = loopState;
    }

    /// <summary>How far a vehicle at this place is moved sideways, from its lane towards the middle of the track.</summary>
    internal float OffsetAt(float x, float height, bool isPlayer)
    {
        float offset = GetState(isPlayer) == State.B ? m_offsetStateB : m_offsetStateA;
        float fromEnd = MathF.Min(x - StartPos.X, EndPos.X - x);
        if (m_blendStartEnd > 0) offset *= CurveUtils.Smoothstep(Math.Clamp(fromEnd / m_blendStartEnd, 0, 1));
        return Exact.Lerp(offset, m_offsetTop, Math.Clamp((height - StartPos.Y - 2) / m_blendTop, 0, 1));
    }

    protected override void OnCreated() => SetState(m_startState);

    protected override void OnFrame()
    {
        if (m_playerTimer > 0) m_playerTimer -= Time.Delta;
        if (m_opponentTimer > 0) m_opponentTimer -= Time.Delta;
    }

    protected override void OnTrigger(in Overlap overlap)
    {
        if (overlap.Other.Owner.Tag != Tags.k_truckCollider) return;
        string layer = overlap.Other.Owner.Layer;
        if (layer.Contains(CollisionLayers.k_player, StringComparison.Ordinal)) Pass(player: true, ref m_playerTimer);
        else if (layer.Contains(CollisionLayers.k_opponent, StringComparison.Ordinal)) Pass(player: false, ref m_opponentTimer);
    }

    private void Pass(bool player, ref float timer)
    {
        if (timer > 0) return;
        SetState(player, GetState(player) == State.A ? State.B : State.A);
        timer = k_resetTime;
    }
}
