// Behaviours for the states of a screen's animator, so that animations can trigger things without code of their own.
using Engine;

namespace BobbleRally;

/// <summary>Tells the screen manager when a screen's transition begins and ends.</summary>
public sealed class ScreenTransitionUIEventCodeBroadcast(UIEventCode stateEnterUIEventCode, UIEventCode stateExitUIEventCode) : StateBehaviour
{
    public override void OnEnter(Animator animator, int layer) => Broadcast(stateEnterUIEventCode, animator);
    public override void OnExit(Animator animator, int layer) => Broadcast(stateExitUIEventCode, animator);

    private static void Broadcast(UIEventCode code, Animator animator) => EventRouter.Global.RouteEvent(code, animator.Owner.Get<ScreenBase>());
}

public sealed class SendUIEventOnEnd(UIEventCode eventCode) : StateBehaviour
{
    public override void OnExit(Animator animator, int layer) => EventRouter.Global.RouteEvent(eventCode, animator.Owner);
}

/// <summary>Tells the rest of the game by a text event that something is selected.</summary>
public sealed class SelectionBehaviour(string selectionEvent) : StateBehaviour
{
    public override void OnEnter(Animator animator, int layer)
    {
        if (selectionEvent.Length > 0) EventRouter.Global.RouteEvent(selectionEvent);
    }
}

/// <summary>Acts once each time its state has been played to the end, even if the state loops.</summary>
public abstract class EndOfStateBehaviour : StateBehaviour
{
    private bool m_isArmed;

    public override void OnEnter(Animator animator, int layer) => m_isArmed = true;

    public override void OnUpdate(Animator animator, int layer)
    {
        if (!m_isArmed || animator.NormalisedTime(layer) < 1) return;
        m_isArmed = false;
        Act(animator);
    }

    protected abstract void Act(Animator animator);
}

public sealed class SwitchToAnimationOnEndBehaviour(string stateToChangeTo = SwitchToAnimationOnEndBehaviour.k_defaultAnimation) : EndOfStateBehaviour
{
    public const string k_defaultAnimation = "Normal";

    protected override void Act(Animator animator) => animator.SetTrigger(stateToChangeTo);
}

public sealed class ToggleBoolOnEndBehaviour(string boolToToggle = ToggleBoolOnEndBehaviour.k_defaultAnimation) : EndOfStateBehaviour
{
    public const string k_defaultAnimation = "Normal";

    protected override void Act(Animator animator) => animator.SetBool(boolToToggle, !animator.GetBool(boolToToggle));
}

public sealed class DisableObjectOnEndBehaviour : EndOfStateBehaviour
{
    protected override void Act(Animator animator) => animator.Owner.SetActive(false);
}
