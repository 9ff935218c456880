/*
 * Shows one vehicle of the selected set as a button and reports to the screen when it is chosen.
 * SetVehicle binds the button to an index. Select and the player's press both work through the
 * toggle, whose change arrives in OnToggle and goes on to the screen as that index.
 */
using Engine;

namespace BobbleRally;

/// <summary>One vehicle of the row at the foot of the garage.</summary>
public sealed class UIVehicleButton : UIElement
{
    private static readonly Color s_silhouette = new(0.06f, 0.08f, 0.17f, 0.92f);

    private Truck? m_truck;
    private int m_vehicleIndex;
    private bool m_isLocked;

    public UIVehicleScreen VehicleScreen { get; set; } = null!;
    public Toggle Toggle { get; set; } = null!;
    public Picture Image { get; set; } = null!;
    public Component Padlock { get; set; } = null!;

    public Selectable Selectable => Toggle;
    public bool IsInteractable => Toggle.IsInteractable;
    public bool IsToggled => Toggle.IsOn;

    /// <summary>Off while the player has something else to do.</summary>
    public bool AllowVehicleSwitch => Toggle.IsEnabled;

    /// <summary>Gone when the set has fewer vehicles.</summary>
    public void SetVehicle(int index, bool isSelected)
    {
        // Falls back to the first set as long as none is selected.
        var vehicles = (Game.SelectedSet ?? Game.SetLibrary.Sets[0]).Trucks;
        m_vehicleIndex = index;
        Owner.SetActive(index < vehicles.Count);
        // With 4 vehicles, index 4 hides the button and leaves the earlier truck and picture in
        // place.
        if (index >= vehicles.Count) return;
        m_truck = vehicles[index];
        Image.Sprite = m_truck.Picture;
        SetLockActive(!m_truck.IsUnlocked);
    }

    public void SetLockActive(bool isLockActive)
    {
        m_isLocked = isLockActive;
        // A locked vehicle is tinted to a dark silhouette under the padlock.
        Image.Tint = m_isLocked ? s_silhouette : Color.White;
        Padlock.Owner.SetActive(m_isLocked);
    }

    public void Select() => Toggle.IsOn = true;

    public void Deselect() => Toggle.IsOn = false;

    public void Enable(bool enable) => Toggle.IsEnabled = enable;

    public void OnToggle(bool isSelected)
    {
        // The toggle also reports being released when another vehicle is chosen, and that must not
        // select this one.
        if (!AllowVehicleSwitch || !isSelected) return;
        // Silent while the screen is still opening, and a click that is already playing is not
        // started again. The selection below happens either way.
        if (VehicleScreen.HasTransitionedIn && !Game.FrontEndAudio.ButtonClicked.IsPlaying) Game.FrontEndAudio.ButtonClicked.Play();
        VehicleScreen.OnVehicleSelected(m_vehicleIndex);
    }
}
