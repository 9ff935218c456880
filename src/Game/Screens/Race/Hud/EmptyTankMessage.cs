using Engine;

namespace BobbleRally;

/// <summary>Lets the player go on to the results when the tank is empty, even if the vehicle is still rolling.</summary>
internal sealed class EmptyTankMessage(Component window)
{
    public bool IsShown => window.IsThere();

    public void Show(bool isShown)
    {
        if (isShown) window.Appear();
        else window.Vanish();
    }

    /// <summary>Hides the message without animation, for the beginning of a race.</summary>
    public void Hide() => window.Switch(false);

    /// <summary>Keys choose a button only while the message is shown. Otherwise, they drive.</summary>
    public void Focus()
    {
        Game.GameController?.EnableUIControl(IsShown);
        if (IsShown) EventRouter.Global.RouteEvent(UIHudScreen.k_outOfFuelContinueButtonEvent);
    }
}
