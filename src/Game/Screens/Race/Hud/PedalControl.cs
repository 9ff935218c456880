using Engine;

namespace BobbleRally;

/// <summary>
/// Passes the player's input on to the pedals. Presses that were meant for something else, such as the button that has opened the race, are ignored.
/// </summary>
internal sealed class PedalControl(Pedal gas, Pedal brake)
{
    /// <summary>False until the key that has opened the race has been released, as it isn't meant as gas.</summary>
    private bool m_allowInput;

    /// <summary>Ignores the key press that has closed a popup.</summary>
    private bool m_waitFrameBeforeAllowingInput;

    /// <summary>If the brake was held when the race appeared, it has to be released first.</summary>
    private bool m_allowBrakeInput = true;

    public bool IsMeantForVehicle => m_allowInput && !m_waitFrameBeforeAllowingInput;

    /// <summary>Whether this is the second click of a double click on the button that has opened the race. It must not start the race.</summary>
    public static bool IsTooHasty => Haste.IsOn && (BraskInput.UI.IsAcceptHeld || World.Current.Input.IsHeld(Key.MouseLeft));

    public void PressGas(TruckController? truck, bool isPressed)
    {
        gas.IsPressed = isPressed;
        if (truck != null) truck.RightInput = isPressed;
        m_allowBrakeInput |= isPressed;
    }

    public void PressBrake(TruckController? truck, bool isPressed)
    {
        brake.IsPressed = isPressed;
        if (truck != null) truck.LeftInput = isPressed;
    }

    /// <summary>Who has keys or a gamepad in hand sees what to press there.</summary>
    public void NameKeys() => (gas.Key, brake.Key) = ControlTexts.Keys;

    /// <summary>Who drives with keys or a gamepad has the corners free, until a hand comes to the pointer again.</summary>
    /// <param name="mayStep">False while a hint points at them.</param>
    public void StepAside(Input input, bool mayStep) => gas.IsAside = brake.IsAside = mayStep && !input.IsHeld(Key.MouseLeft)
        && (gas.IsPressed || brake.IsPressed || gas.IsAside && !input.IsPointerUsed);

    public void IgnoreHeldKeys() => m_allowInput = !BraskInput.UI.IsAcceptHeld;

    public void IgnoreHeldBrake() => m_allowBrakeInput = !BraskInput.DragRacer.IsBrakePressed;

    public void IgnoreNextFrame() => m_waitFrameBeforeAllowingInput = true;

    /// <summary>To be called once per frame, even if nobody is driving.</summary>
    public void NoticeReleasedKeys() => m_allowInput |= !BraskInput.UI.IsAcceptHeld;

    /// <summary>To be called at the end of each frame in which the player may drive.</summary>
    public void EndFrame() => m_waitFrameBeforeAllowingInput = false;

    public bool ReadBrake()
    {
        bool isPressed = BraskInput.DragRacer.IsBrakePressed;
        if (m_allowBrakeInput) return isPressed;
        m_allowBrakeInput = !isPressed;
        return false;
    }
}
