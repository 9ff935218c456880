using Engine;

namespace BobbleRally;

/// <summary>On the button over a gate: whoever comes there by keys sees the gate in the middle.</summary>
public sealed class UIMapSetPanelUnlockButton : Component, ISelectionHandler
{
    public void OnSelect(InterfaceEvent happening) => EventRouter.Global.RouteEvent(UIEventCode.SelectSetPanel, Owner);
}
