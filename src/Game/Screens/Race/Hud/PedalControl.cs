using Engine;

namespace BobbleRally;

/// <summary>The player's feet. A press that was meant for something else, such as the button that led here, doesn't reach the vehicle.</summary>
internal sealed class PedalControl(Pedal gas, Pedal brake)
{
    /// <summary>False while the key that opened the race is still going down: it isn't meant as gas.</summary>
    private bool m_allowInput;

    /// <summary>The press that closed a popup isn't meant for the vehicle either.</summary>
    private bool m_waitFrameBeforeAllowingInput;

    /// <summary>A brake that was held when the race appeared has to be let go first.</summary>
    private bool m_allowBrakeInput = true;

    public bool IsMeantForVehicle => m_allowInput && !m_waitFrameBeforeAllowingInput;

    /// <summary>The second of two quick presses on the button that led here starts no race.</summary>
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

    public void IgnoreHeldKeys() => m_allowInput = !BraskInput.UI.IsAcceptHeld;

    public void IgnoreHeldBrake() => m_allowBrakeInput = !BraskInput.DragRacer.IsBrakePressed;

    public void IgnoreNextFrame() => m_waitFrameBeforeAllowingInput = true;

    /// <summary>Once a frame, whether anybody drives or not.</summary>
    public void NoticeReleasedKeys() => m_allowInput |= !BraskInput.UI.IsAcceptHeld;

    /// <summary>At the end of a frame in which somebody may have wanted to drive.</summary>
    public void EndFrame() => m_waitFrameBeforeAllowingInput = false;

    public bool ReadBrake()
    {
        bool isPressed = BraskInput.DragRacer.IsBrakePressed;
        if (m_allowBrakeInput) return isPressed;
        m_allowBrakeInput = !isPressed;
        return false;
    }
}
