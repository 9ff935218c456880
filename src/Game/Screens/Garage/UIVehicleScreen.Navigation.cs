using Engine;

namespace BobbleRally;

// The parts lie one below the other with the main button at their foot, and the vehicles in the same way on the left. Nothing that can't be
// pressed is on the way.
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
        var back = UITopBar.Instance?.BackButton;
        var vehicles = Usable([.. m_vehicles.Owner.FindAllBelow<Selectable>()]);
        List<Selectable> parts = [.. Usable([.. m_upgradeInfoUIs.Select(row => row.Button)]), MainAction];      // a hint may open that one again later
        var aside = IsUpgradePromptOpen ? Hints.UpgradePromptButton : vehicles.FirstOrDefault();
        var how = Usable([Unlock.HowButton]).FirstOrDefault();
        for (int i = 0; i < parts.Count; i++)
            Lead(parts[i], parts.ElementAtOrDefault(i - 1) ?? back, parts.ElementAtOrDefault(i + 1), aside, right: parts[i] == MainAction ? how : null);
        if (how != null) Lead(how, up: parts.ElementAtOrDefault(parts.Count - 2) ?? back, left: MainAction);
        for (int i = 0; i < vehicles.Count; i++)
            Lead(vehicles[i], vehicles.ElementAtOrDefault(i - 1) ?? back, vehicles.ElementAtOrDefault(i + 1), right: parts.FirstOrDefault());
    }

    public void OnUpgradeButtonUpdated()
    {
        if (Game.GameController?.CurrentSelectable is not { IsInteractable: true }) EventRouter.Global.RouteEvent(k_vehicleScreenSelectButton);
    }

    /// <summary>The keys stay with the parts as long as there is something to buy, then they go on to the race.</summary>
    internal void FocusOnPurchase()
    {
        var wanted = Choice.Next is { IsUnlocked: false } next && next == Guide.Here.VehicleAfterParts ? next : null;
        if (m_nextPurchase.Find(m_upgradeInfoUIs, isSaving: wanted != null && Guide.CanGetCheaper(wanted)) is { } row) row.Select();
        else if (PrestigeButton.IsUsable && Guide.Here.ReadyForPrestige == Choice.Truck) GamepadController.SetSelectedElement(PrestigeButton);
        else if (wanted?.PurchaseCost <= Currency.GetBalance(Currency.k_premium) && Unlock.UnlockNextButton.IsUsable)
            GamepadController.SetSelectedElement(Unlock.UnlockNextButton);
        else FocusOnMainAction();
    }

    internal void FocusOnMainAction() => GamepadController.SetSelectedElement(MainAction);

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
                EventString = k_parentScreenBackButtonDown,
                Selectable = button.Selectable,
                ConnectionType = UINavigationController.NavigationConnectionType.Self,
            });
            return;
        }
    }

    private static List<Selectable> Usable(List<Selectable> elements) => elements.FindAll(element => element.IsUsable);

    // A hint may have closed all ways from an element.
    private static void Lead(Selectable from, Selectable? up = null, Selectable? down = null, Selectable? left = null, Selectable? right = null)
    {
        if (from.Navigation.Mode != NavigationMode.None) from.Navigation = new Navigation(NavigationMode.Explicit, up, down, left, right);
    }
}
