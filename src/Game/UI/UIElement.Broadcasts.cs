// Passes the transitions of a screen on to all elements below it, in the order of the tree. The screen itself comes first.
using Engine;

namespace BobbleRally;

public partial class UIElement
{
    /// <summary>Includes inactive elements, as the screen itself isn't active yet.</summary>
    public void BroadcastOnWillBecomeActive() => Broadcast(static (element, _) => element.OnWillBecomeActive(), withInactive: true);

    public void BroadcastOnRefreshContent(object parameter) =>
        Broadcast(static (element, parameter) => element.OnRefreshContent(parameter!), parameter);

    public void BroadcastOnWillTransitionIn() => Broadcast(static (element, _) => element.OnWillTransitionIn());

    public void BroadcastOnHasTransitionedIn() => Broadcast(static (element, _) => element.OnHasTransitionedIn());

    /// <summary>Elements that were hidden meanwhile only unsubscribe. Otherwise they would get each event twice the next time.</summary>
    public void BroadcastOnWillTransitionOut() => Broadcast(static (element, _) =>
    {
        if (element.Owner.IsActive) element.OnWillTransitionOut();
        else element.Rest();
    }, withInactive: true);

    public void BroadcastOnHasTransitionedOut() => Broadcast(static (element, _) => element.OnHasTransitionedOut());

    internal void BroadcastOnFocus(FocusMethod method) => Broadcast(static (element, method) => element.OnFocus((FocusMethod)method!), method);

    internal void BroadcastOnUnFocus(FocusMethod method) => Broadcast(static (element, method) => element.OnUnFocus((FocusMethod)method!), method);

    private void Rest()
    {
        ClearEventSubscriptions();
        m_transitionState = TransitionState.Idle;
    }

    // An error in one element must not keep the others from being told.
    private void Broadcast(Action<UIElement, object?> step, object? parameter = null, bool withInactive = false)
    {
        foreach (var element in Owner.FindAllBelow<UIElement>(withInactive))
        {
            if (!element.IsAlive()) continue;
            try { step(element, parameter); }
            catch (Exception error) { World.ReportFailure($"{element.Owner.Name}, {element.GetType().Name}", error); }
        }
    }
}
