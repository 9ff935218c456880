using Engine;

namespace BobbleRally;

/// <summary>A vehicle in the cabinet, with its name plate on the edge of the shelf.</summary>
public sealed class UICollectionVehicleButton : UIElement, ISelectionHandler
{
    internal UICollectionScreen m_screen = null!;

    private SetLibrary.Set m_set = null!;
    private int m_number;

    public Truck Truck { get; private set; } = null!;
    [ForPhones] public int SetIndex => m_set.Index;
    public Button Button => Owner.Require<Button>();

    /// <param name="index">The vehicle's place among all vehicles, from 0.</param>
    public void SetVehicle(int index, Truck truck, SetLibrary.Set set)
    {
        m_number = index + 1;
        Truck = truck;
        m_set = set;
        UpdateStatus();
    }

    public void SetEnable(bool enable) => Button.IsInteractable = enable;

    public void UpdateStatus()
    {
        var kind = Truck == Game.Player.Truck ? NamePlate.Kind.Driven
            : Truck.IsUnlocked ? NamePlate.Kind.Owned
            : m_set.IsLocked ? NamePlate.Kind.Later
            : NamePlate.Kind.ForSale;
        Owner.Require<NamePlate>().Show(m_number, Truck.LocalisedName, kind);
    }

    public void OnVehicleCloseup()
    {
        EventRouter.Global.RouteEvent(GameEventCode.Gallery_VehicleViewed, Truck);
        m_screen.EnableButtons(false);
        Game.ScreenManager.OpenPopup(UIVehicleCloseupPopup.k_name, new UIVehicleCloseupPopup.VehicleCloseupPopupData("~" + Truck.LocalisedName, "", Truck));
    }

    public void OnSelect(InterfaceEvent happening) => m_screen.OnVehicleHighlighted(this);
}
