/*
 * Rebuilds the links between the chosen stage, its neighbours and the buttons around it. Choose
 * calls this last, after ShowActions has switched the buttons on or off, because the links depend
 * on which of them are visible.
 */
using Engine;

namespace BobbleRally;

// Left and right move along the road, down leads to the main button, and up to the top bar, past the button at the gate.
public sealed partial class UIMapScreen
{
    private void UpdateNavigation()
    {
        if (m_selectedStage is not { } chosen) return;
        var back = UITopBar.Instance?.BackButton;
        // With world 0 shown, this is the gate of world 1. It is null if that gate has no active
        // button, and up then leads straight to the back button.
        var gate = m_setPanels.Find(sign => sign.Set.Index == ShownWorld + 1 && sign.m_unlockButton.Owner.IsActive)?.m_unlockButton;
        var action = m_continueButton.Owner.IsSwitchedOn ? m_continueButton : m_buyButton;
        int place = m_levelPanels.IndexOf(chosen);
        // The list runs through all worlds, so right from a world's last stage enters the next
        // world. Past either end, ElementAtOrDefault gives null and there is no link.
        chosen.Selectable.Navigation = new Navigation(NavigationMode.Explicit, Up: gate ?? back, Down: action.Owner.IsSwitchedOn ? action : null,
            Left: m_levelPanels.ElementAtOrDefault(place - 1)?.Selectable, Right: m_levelPanels.ElementAtOrDefault(place + 1)?.Selectable);
        var garage = m_garageButton.Owner.IsSwitchedOn ? m_garageButton : null;
        action.Navigation = new Navigation(NavigationMode.Explicit, Up: chosen.Selectable, Left: garage ?? chosen.Selectable);
        m_garageButton.Navigation = new Navigation(NavigationMode.Explicit, Up: chosen.Selectable, Left: chosen.Selectable, Right: action);
        if (gate != null) gate.Navigation = new Navigation(NavigationMode.Explicit, Up: back, Down: chosen.Selectable, Left: chosen.Selectable);
        // The way down from the back button isn't linked here; the event passes on the chosen
        // stage for it.
        EventRouter.Global.RouteEvent(UIVehicleScreen.k_parentScreenBackButtonDown, new UINavigationController.NavigationHandler
        {
            EventString = UIVehicleScreen.k_parentScreenBackButtonDown,
            Selectable = chosen.Selectable,
            ConnectionType = UINavigationController.NavigationConnectionType.None,
        });
        FirstSelectedUIObject = chosen.Selectable;
    }
}
