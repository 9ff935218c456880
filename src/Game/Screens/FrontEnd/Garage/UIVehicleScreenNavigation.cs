using Engine;

namespace BobbleRally;

// Keys and gamepad find the nearest element by themselves. These links say what belongs together: the parts one below the other with the
// main button at their foot, and the vehicles side by side on its left.
public sealed partial class UIVehicleScreen
{
    public const string
        k_FTUEMessage2ButtonSelect = "VehicleScreenFTUEMessage2Button",
        k_UpgradePromptButtonSelect = "VehicleScreenUpgradePromptButton",
        k_parentScreenBackButtonDown = "ParentScreenBackButtonDown",
        k_vehicleScreenSelectButton = "VehicleScreenSelectButton";

    public void UpdateButtonNavigation()
    {
        LinkBackButton();
        var column = Usable([UnlockNextButton, .. m_upgradeInfoUIs.Select(row => row.Button), MainAction]);
        for (int i = 1; i < column.Count; i++) Link(column[i - 1], MoveDirection.Down, column[i]);
        var foot = Usable([.. m_vehicleButtons.Select(button => button.Selectable), MainAction, HowButton]);
        for (int i = 1; i < foot.Count; i++) Link(foot[i - 1], MoveDirection.Right, foot[i]);
        if (!HowButton.IsUsable || column is not [.., var last, _]) return;
        HowButton.Navigation = HowButton.Navigation.With(MoveDirection.Up, last);
    }

    /// <summary>The first vehicle that can be chosen lies below the parent screen's back button.</summary>
    private void LinkBackButton()
    {
        for (int i = 0; i < m_vehicleButtons.Length; i++)
        {
            var button = m_vehicleButtons[i];
            if (!button.Owner.IsActive || !button.IsInteractable || button.IsToggled) continue;
            if (button.Owner.Get<UINavigationController>() == null)
            {
                World.Log(LogKind.Error, $"[UIVehicleScreen] - UINavigationController is missing on vehicle button index '{i}'.");
                continue;
            }
            EventRouter.Global.RouteEvent(k_parentScreenBackButtonDown, new UINavigationController.NavigationHandler
            {
                EventString = k_parentScreenBackButtonDown, Selectable = button.Selectable, ConnectionType = UINavigationController.NavigationConnectionType.Self,
            });
            return;
        }
    }

    private static List<Selectable> Usable(List<Selectable> elements) => elements.FindAll(element => element.IsUsable);

    private static void Link(Selectable from, MoveDirection direction, Selectable to)
    {
        from.Navigation = from.Navigation.With(direction, to);
        to.Navigation = to.Navigation.With(direction.Opposite(), from);
    }

    private static void FocusOn(Selectable element)
    {
        if (BraskInput.UI.HasNavigableType) GamepadController.SetSelectedElement(element);
    }
}
