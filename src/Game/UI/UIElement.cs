// Base for every part of the menus. It is told of the transitions of its screen, in this order:
//   in:  OnWillBecomeActive (not active yet), OnRefreshContent, OnWillTransitionIn, OnHasTransitionedIn, OnFocus
//   out: OnWillTransitionOut (subscriptions end), OnHasTransitionedOut, then the screen is switched off, a popup destroyed
using Engine;

namespace BobbleRally;

public partial class UIElement : Component
{
    public enum TransitionState { Idle, TransitioningIn, TransitionedIn, TransitioningOut }

    /// <summary>Which element gets the focus: the screen's first one, or the last one that had it.</summary>
    public enum FocusMethod { None, FirstItem, LastItem }

    private readonly List<RouterSubscription> m_eventSubscriptions = [];
    private TransitionState m_transitionState;

    public bool HasTransitionedIn => m_transitionState == TransitionState.TransitionedIn;

    public bool IsIdle => m_transitionState == TransitionState.Idle;

    internal bool IsTransitioningOut => m_transitionState == TransitionState.TransitioningOut;

    /// <summary>Subscribes to an event until the element leaves the screen or is destroyed.</summary>
    public void SubscribeToEvent(Handler2 handler, Enum key) => m_eventSubscriptions.Add(EventRouter.Global.Subscribe(handler, key));

    [ForPhones] public void SubscribeToEvent(Handler1 handler, Enum key) => m_eventSubscriptions.Add(EventRouter.Global.Subscribe(handler, key));

    public void SubscribeToEvent(Handler0 handler, Enum key) => m_eventSubscriptions.Add(EventRouter.Global.Subscribe(handler, key));

    [ForPhones] public void SubscribeToEvent(HandlerString2 handler, string? eventString)
    {
        if (!string.IsNullOrEmpty(eventString)) m_eventSubscriptions.Add(EventRouter.Global.Subscribe(handler, eventString));
    }

    public void ClearEventSubscriptions()
    {
        foreach (var subscription in m_eventSubscriptions) subscription.Dispose();
        m_eventSubscriptions.Clear();
    }

    /// <summary>All objects of the screen exist, but other components may not have been initialised yet.</summary>
    protected virtual void AwakeCallback() => TraverseChildren(Owner);

    protected virtual void StartCallback() { }
    protected virtual void UpdateCallback() { }
    protected virtual void LateUpdateCallback() { }
    protected virtual void OnEnableCallback() { }
    protected virtual void OnDisableCallback() { }
    protected virtual void OnDestroyCallback() => ClearEventSubscriptions();

    /// <summary>The previous screen is still on top, and this element may be inactive.</summary>
    public virtual void OnWillBecomeActive() { }

    [ForPhones] public virtual void EnableCanvases(bool enable) { }

    /// <summary>The parameter is never null. If there is none, it is an empty object.</summary>
    public virtual void OnRefreshContent(object parameter) { }

    public virtual void OnWillTransitionIn() => m_transitionState = TransitionState.TransitioningIn;

    public virtual void OnHasTransitionedIn() => m_transitionState = TransitionState.TransitionedIn;

    public virtual void OnWillTransitionOut()
    {
        ClearEventSubscriptions();
        m_transitionState = TransitionState.TransitioningOut;
    }

    public virtual void OnHasTransitionedOut() => m_transitionState = TransitionState.Idle;

    public virtual void OnFocus(FocusMethod method) { }

    public virtual void OnUnFocus(FocusMethod method) { }

    protected sealed override void OnCreated() => AwakeCallback();
    protected sealed override void OnStarted() => StartCallback();
    protected sealed override void OnFrame() => UpdateCallback();
    protected sealed override void OnAfterFrame() => LateUpdateCallback();
    protected sealed override void OnEnabled() => OnEnableCallback();
    protected sealed override void OnDisabled() => OnDisableCallback();
    protected sealed override void OnDestroyed() => OnDestroyCallback();
}
