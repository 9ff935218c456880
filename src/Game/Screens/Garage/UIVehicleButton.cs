using Engine;

namespace BobbleRally;

/// <summary>One vehicle of the row at the foot of the garage.</summary>
public sealed class UIVehicleButton : UIElement
{
    internal static readonly PanelStyle
        NormalStyle = Styles.Card with { Radius = 18, Lip = 4 },
        LockedStyle = Styles.Locked with { Radius = 18, Lip = 4 },
        ChosenStyle = Styles.Yellow with { Radius = 18, Lip = 4, Edge = 0xb9540a, Border = 4 },
        ChosenLockedStyle = LockedStyle with { Top = 0x54679f, Bottom = 0x2c3b6e, Edge = 0xffb52e, Border = 4 };

    private Truck? m_truck;
    private int m_vehicleIndex;
    private bool m_isLocked;

    public UIVehicleScreen VehicleScreen { get; set; } = null!;
    public Toggle Toggle { get; set; } = null!;
    public Picture Image { get; set; } = null!;
    public Label NameLabel { get; set; } = null!;
    public Label IndexLabel { get; set; } = null!;
    public Component Padlock { get; set; } = null!;

    public Truck? Truck => m_truck;
    public Selectable Selectable => Toggle;
    public bool IsInteractable => Toggle.IsInteractable;
    public bool IsToggled => Toggle.IsOn;

    /// <summary>It is off while a hint speaks of something else.</summary>
    public bool AllowVehicleSwitch => Toggle.IsEnabled;

    /// <summary>The button is hidden when the set has fewer vehicles.</summary>
    public void SetVehicle(int index, bool isSelected)
    {
        var vehicles = (Game.SelectedSet ?? Game.SetLibrary.Sets[0]).Trucks;
        m_vehicleIndex = index;
        Owner.SetActive(index < vehicles.Count);
        if (index >= vehicles.Count) return;
        m_truck = vehicles[index];
        IndexLabel.Text = Kit.Plain(index + 1);
        NameLabel.Text = m_truck.LocalisedName;
        Image.Sprite = m_truck.Picture;
        SetLockActive(!m_truck.IsUnlocked);
    }

    public void SetLockActive(bool isLockActive)
    {
        m_isLocked = isLockActive;
        Padlock.Owner.SetActive(m_isLocked);
        Dress();
    }

    public void Select() => Toggle.IsOn = true;

    [ForPhones] public void Deselect() => Toggle.IsOn = false;

    public void Enable(bool enable) => Toggle.IsEnabled = enable;

    /// <summary>The chosen vehicle's button can't be pressed again, and keys pass over it.</summary>
    public void OnToggle(bool isSelected)
    {
        if (!AllowVehicleSwitch) return;
        Dress();
        Toggle.IsInteractable = !isSelected;
        if (!isSelected) return;
        if (VehicleScreen.HasTransitionedIn && !Game.FrontEndAudio.ButtonClicked.IsPlaying) Game.FrontEndAudio.ButtonClicked.Play();
        if (m_isLocked) EventRouter.Global.RouteEvent(GameEventCode.Vehicle_Previewed, m_truck);
        VehicleScreen.OnVehicleSelected(m_vehicleIndex);
    }

    // Never grey: a vehicle that can't be chosen just now is still the player's.
    private void Dress()
    {
        var look = Toggle.Owner.Require<ButtonLook>();
        look.StyleWhenOn = m_isLocked ? ChosenLockedStyle : ChosenStyle;
        look.StyleWhenDisabled = IsToggled ? look.StyleWhenOn : m_isLocked ? LockedStyle : NormalStyle;
        look.Style = m_isLocked ? LockedStyle : NormalStyle;
    }
}
