/*
 * Runs one set of states for one animator: it picks the present state, keeps its time and lets
 * AnimatorMotion show the pose. In Step a pending request comes first, then parameters; time
 * advances, the pose is shown, behaviours and clip calls run, and last a state that has ended
 * gives way. Requests from outside are only noted until then. Behaviours, calls and the pose
 * itself can reset the animator, so the step keeps comparing the animator's life with the one it
 * began with.
 */
namespace Engine;

/// <summary>
/// Where one layer of an animator is. Whatever it calls may switch the object off, destroy it or bring another controller: then
/// the step ends there.
/// </summary>
internal sealed class AnimatorLayer(Animator animator, int index, AnimationState[] states)
{
    private readonly AnimatorMotion m_motion = new(animator);
    private readonly Dictionary<AnimationState, StateBehaviour[]> m_behaviours = [];
    private (AnimationState State, float NormalisedTime)? m_request;
    /// <summary>
    /// Remembers the situation in which Due found nothing, so quiet frames skip the search; a
    /// changed parameter raises Changes and makes it stale.
    /// </summary>
    private (AnimationState, bool HasEnded, int Changes)? m_staysAt;        // no parameter leads on from there
    private bool m_hasBegun, m_isPlaced;
    private float m_calledUntil;
    private int m_life;

    private enum Moment { Enter, Update, Exit }

    public AnimationState State { get; private set; } = states[0];
    public float Time { get; private set; }
    /// <summary>
    /// A state without length counts as ended at once: 1 on entering, 1.5 half a second later.
    /// </summary>
    public float NormalisedTime => m_motion.Length is > 0 and var length ? Time / length : 1 + Time;
    public bool IsBlendingIn => m_motion.IsBlendingIn(Time);

    private bool HasEnded => Time + AnimationTrack.Grain >= m_motion.Length;
    private bool IsGone => m_life != animator.Life || !animator.IsRunning;

    /// <summary>The first state again, entered by the next step.</summary>
    public void Reset()
    {
        // No OnExit is told here, and behaviours already made are kept for the next run.
        State = states[0];
        Time = 0;
        m_hasBegun = false;
        m_request = null;
        m_motion.Stop();
    }

    public bool Request(string name, float normalisedTime)
    {
        if (AnimationController.Find(states, name) is not { } state) return false;
        m_request = (state, normalisedTime);
        return true;
    }

    /// <summary>The next step shows exactly this moment.</summary>
    public void Place(float time)
    {
        Time = time;
        // One grain back, so that a call exactly at the placed moment is still made: placed at
        // 0.5, a call at 0.5 runs and one at 0.3 is skipped.
        m_calledUntil = time - AnimationTrack.Grain;
        m_isPlaced = true;
        m_motion.Wake();
    }

    public void ShowStart()
    {
        // Shows the pose without entering: m_hasBegun and the request stay untouched, so the next
        // step still begins the state and tells its behaviours.
        if (m_hasBegun) return;
        var (state, normalisedTime) = m_request ?? (states[0], 0);
        m_motion.Begin(state, 0);
        m_motion.Show(normalisedTime * m_motion.Length);
    }

    public void Step(float seconds)
    {
        m_life = animator.Life;
        if (!m_hasBegun) Begin();
        FollowRequest();
        FollowParameters();
        if (IsGone) return;
        // A placed time is shown unchanged for one step, then time runs on.
        if (!m_isPlaced) Time += seconds;
        m_isPlaced = false;
        m_motion.Show(Time);
        if (!IsGone) Tell(Moment.Update);
        if (!IsGone) CallEvents();
        FollowEnds();
    }

    private void Begin()
    {
        var (state, normalisedTime) = m_request ?? (states[0], 0);
        m_hasBegun = true;
        m_request = null;
        Settle(state, 0);
        Place(normalisedTime * m_motion.Length);
        Tell(Moment.Enter);
    }

    private void FollowRequest()
    {
        if (IsGone || m_request is not { } request) return;
        // Cleared before entering, so a behaviour that calls Play in OnExit or OnEnter leaves a
        // new request for the next step.
        m_request = null;
        Enter(request.State, 0);
        if (!IsGone) Place(request.NormalisedTime * m_motion.Length);
    }

    // Bounded, here and below: states that lead in a ring mustn't hold the frame.
    private void FollowParameters()
    {
        if (m_staysAt == (State, HasEnded, animator.Changes)) return;
        for (int left = states.Length; left > 0 && !IsGone; left--)
        {
            if (Due() is not { } way)
            {
                m_staysAt = (State, HasEnded, animator.Changes);
                return;
            }
            // Used up before entering, so a trigger that OnExit or OnEnter sets again isn't lost.
            if (way.IsTrigger) animator.ResetTrigger(way.Parameter!);
            Enter(way);
        }
    }

    private void FollowEnds()
    {
        // States without length end at once, so several can be run through in one step.
        for (int left = states.Length; left > 0 && !IsGone && HasEnded && End() is { } way; left--) Enter(way);
    }

    /// <summary>
    /// Triggers go before held parameters, and those before the present state's own ways.
    /// </summary>
    private AnimationTransition? Due() => Called() ?? Held() ?? Offered();

    private AnimationTransition? Called()
    {
        foreach (var state in states)
            if (state.Entrance is { IsTrigger: true } entrance && IsMet(entrance)) return entrance;
        return null;
    }

    // What a trigger started plays to its end first.
    private AnimationTransition? Held()
    {
        if (State.Entrance is { IsTrigger: true } && !HasEnded) return null;
        // The first state whose parameter fits decides: if it is the present one, the search stops
        // and a later fitting state can't take over.
        foreach (var state in states)
            if (state.Entrance is { IsTrigger: false } entrance && IsMet(entrance)) return state == State ? null : entrance;
        return null;
    }

    private AnimationTransition? Offered()
    {
        foreach (var way in State.Transitions)
            if (way.Parameter != null && IsMet(way)) return way;
        return null;
    }

    private bool IsMet(AnimationTransition way) => animator.GetBool(way.Parameter!) == way.Expected;

    private AnimationTransition? End()
    {
        foreach (var way in State.Transitions)
            if (way.Parameter == null) return way;
        return null;
    }

    private void Enter(AnimationTransition way) => Enter(AnimationController.Find(states, way.Next)!, way.BlendSeconds);

    private void Enter(AnimationState state, float blendSeconds)
    {
        // OnExit still sees the old state; Settle comes between, so OnEnter sees the new one at
        // time 0.
        Tell(Moment.Exit);
        if (IsGone) return;
        Settle(state, blendSeconds);
        Tell(Moment.Enter);
    }

    private void Settle(AnimationState state, float blendSeconds)
    {
        State = state;
        Time = 0;
        m_calledUntil = -AnimationTrack.Grain;
        m_isPlaced = false;
        m_motion.Begin(state, blendSeconds);
    }

    private void CallEvents()
    {
        float from = m_calledUntil;
        float to = Time + AnimationTrack.Grain;
        // Stored before the calls, so that one which sets PlaybackTime keeps the mark that Place
        // makes.
        m_calledUntil = to;
        if (m_motion.MainClip is not { } clip) return;
        foreach (var call in clip.Events)
        {
            if (!clip.Passes(call.At, from, to)) continue;
            try { call.Call(animator); }
            catch (Exception error) { animator.Report(error); }
            if (IsGone) return;
        }
    }

    private void Tell(Moment moment)
    {
        if (State.Behaviours.Count == 0) return;
        foreach (var behaviour in BehavioursOf(State))
        {
            try
            {
                if (moment == Moment.Enter) behaviour.OnEnter(animator, index);
                else if (moment == Moment.Update) behaviour.OnUpdate(animator, index);
                else behaviour.OnExit(animator, index);
            }
            catch (Exception error) { animator.Report(error); }
            if (IsGone) return;
        }
    }

    private StateBehaviour[] BehavioursOf(AnimationState state)
    {
        // Made on first use and kept per state, so what a behaviour remembers outlasts leaving the
        // state.
        if (!m_behaviours.TryGetValue(state, out var behaviours))
            m_behaviours[state] = behaviours = [.. state.Behaviours.Select(make => make())];
        return behaviours;
    }
}
