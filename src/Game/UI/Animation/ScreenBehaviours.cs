// What the states of a screen's animator carry, so that animations are wired without code of their own.
using Engine;

namespace BobbleRally;

/// <summary>Tells the screen manager where a screen's transition stands.</summary>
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

/// <summary>Something that names itself by a text is now selected.</summary>
public sealed class SelectionBehaviour(string selectionEvent) : StateBehaviour
{
    public override void OnEnter(Animator animator, int layer)
    {
        if (selectionEvent.Length > 0) EventRouter.Global.RouteEvent(selectionEvent);
    }
}

/// <summary>Acts once each time its state has played to its end, whether the state loops or stays.</summary>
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
