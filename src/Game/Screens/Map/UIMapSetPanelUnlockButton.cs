using Engine;

namespace BobbleRally;

/// <summary>The button above a gate. When it gets the focus, the camera moves to the gate.</summary>
public sealed class UIMapSetPanelUnlockButton : Component, ISelectionHandler
{
    public void OnSelect(InterfaceEvent happening) => EventRouter.Global.RouteEvent(UIEventCode.SelectSetPanel, Owner);
}
