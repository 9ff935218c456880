// Small components with one operation each, to be called by a button or by an animation.
using Engine;

namespace BobbleRally;

public sealed class UIEventCodeBroadcast : Component
{
    public UIEventCode EventCode { get; set; }

    [ForPhones] public void Broadcast() => EventRouter.Global.RouteEvent(EventCode);
}

public sealed class AnimEventBroadcast : Component
{
    [ForPhones] public void RouteEvent(string eventCode) => EventRouter.Global.RouteEvent(eventCode);
}

public sealed class UIAnimationObject : Component
{
    [ForPhones] public void OnSelectionEvent(string selectionEvent) => EventRouter.Global.RouteEvent(selectionEvent);
}
