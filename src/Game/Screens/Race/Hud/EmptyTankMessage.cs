using Engine;

namespace BobbleRally;

/// <summary>Offers the way to the results when the tank is empty, though the vehicle may still roll.</summary>
internal sealed class EmptyTankMessage(Component window)
{
    public bool IsShown => window.IsThere();

    public void Show(bool isShown)
    {
        if (isShown) window.Appear();
        else window.Vanish();
    }

    /// <summary>At once, for what a race opens with.</summary>
    public void Hide() => window.Switch(false);

    /// <summary>Keys choose only when there is something to choose. In a race they drive.</summary>
    public void Focus()
    {
        Game.GameController?.EnableUIControl(IsShown);
        if (IsShown) EventRouter.Global.RouteEvent(UIHudScreen.k_outOfFuelContinueButtonEvent);
    }
}
