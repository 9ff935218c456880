/*
 * Translates raylib's codes for keyboard keys, mouse buttons and gamepad buttons into the engine's
 * single Key type, so that code which works with Key need not know raylib's enums. Three fixed
 * tables of pairs hold the whole mapping, one for each kind of device. They can be walked pair by
 * pair, to ask raylib about each code and note the answer under its Key, while Find answers for
 * one keyboard code at a time from the same table. A code without a pair has no Key here.
 */
using Raylib_cs;

namespace Engine;

/// <summary>Raylib's names for what can be held, and ours.</summary>
internal static class KeyMap
{
    /// <summary>
    /// Each code stands here once, but a Key may stand twice: Enter and KpEnter both give
    /// Key.Enter. Whoever walks the table to learn what is held has to join the two, or the later
    /// pair, not held, would undo the earlier one. The keypad's other keys have no pair.
    /// </summary>
    public static readonly (KeyboardKey Code, Key Key)[] Keyboard =
    [
        (KeyboardKey.A, Key.A), (KeyboardKey.B, Key.B), (KeyboardKey.C, Key.C), (KeyboardKey.D, Key.D), (KeyboardKey.E, Key.E),
        (KeyboardKey.F, Key.F), (KeyboardKey.G, Key.G), (KeyboardKey.H, Key.H), (KeyboardKey.I, Key.I), (KeyboardKey.J, Key.J),
        (KeyboardKey.K, Key.K), (KeyboardKey.L, Key.L), (KeyboardKey.M, Key.M), (KeyboardKey.N, Key.N), (KeyboardKey.O, Key.O),
        (KeyboardKey.P, Key.P), (KeyboardKey.Q, Key.Q), (KeyboardKey.R, Key.R), (KeyboardKey.S, Key.S), (KeyboardKey.T, Key.T),
        (KeyboardKey.U, Key.U), (KeyboardKey.V, Key.V), (KeyboardKey.W, Key.W), (KeyboardKey.X, Key.X), (KeyboardKey.Y, Key.Y),
        (KeyboardKey.Z, Key.Z), (KeyboardKey.Zero, Key.Digit0), (KeyboardKey.One, Key.Digit1), (KeyboardKey.Two, Key.Digit2),
        (KeyboardKey.Three, Key.Digit3), (KeyboardKey.Four, Key.Digit4), (KeyboardKey.Five, Key.Digit5),
        (KeyboardKey.Six, Key.Digit6), (KeyboardKey.Seven, Key.Digit7), (KeyboardKey.Eight, Key.Digit8),
        (KeyboardKey.Nine, Key.Digit9), (KeyboardKey.F1, Key.F1), (KeyboardKey.F2, Key.F2), (KeyboardKey.F3, Key.F3),
        (KeyboardKey.F4, Key.F4), (KeyboardKey.F5, Key.F5), (KeyboardKey.F6, Key.F6), (KeyboardKey.F7, Key.F7),
        (KeyboardKey.F8, Key.F8), (KeyboardKey.F9, Key.F9), (KeyboardKey.F10, Key.F10), (KeyboardKey.F11, Key.F11),
        (KeyboardKey.F12, Key.F12), (KeyboardKey.Left, Key.Left), (KeyboardKey.Right, Key.Right), (KeyboardKey.Up, Key.Up),
        (KeyboardKey.Down, Key.Down), (KeyboardKey.Space, Key.Space), (KeyboardKey.Enter, Key.Enter),
        (KeyboardKey.Escape, Key.Escape), (KeyboardKey.Backspace, Key.Backspace), (KeyboardKey.Delete, Key.Delete),
        (KeyboardKey.Tab, Key.Tab), (KeyboardKey.Insert, Key.Insert), (KeyboardKey.Home, Key.Home), (KeyboardKey.End, Key.End),
        (KeyboardKey.PageUp, Key.PageUp), (KeyboardKey.PageDown, Key.PageDown), (KeyboardKey.LeftShift, Key.LeftShift),
        (KeyboardKey.RightShift, Key.RightShift), (KeyboardKey.LeftControl, Key.LeftControl),
        (KeyboardKey.RightControl, Key.RightControl), (KeyboardKey.LeftAlt, Key.LeftAlt), (KeyboardKey.RightAlt, Key.RightAlt),
        (KeyboardKey.LeftSuper, Key.LeftSuper), (KeyboardKey.RightSuper, Key.RightSuper),
        (KeyboardKey.Minus, Key.Minus), (KeyboardKey.Equal, Key.Equal), (KeyboardKey.Comma, Key.Comma),
        (KeyboardKey.Period, Key.Period), (KeyboardKey.Slash, Key.Slash), (KeyboardKey.Backslash, Key.Backslash),
        (KeyboardKey.Semicolon, Key.Semicolon), (KeyboardKey.Apostrophe, Key.Apostrophe), (KeyboardKey.Grave, Key.Grave),
        (KeyboardKey.LeftBracket, Key.LeftBracket), (KeyboardKey.RightBracket, Key.RightBracket), (KeyboardKey.KpEnter, Key.Enter),
    ];

    /// <summary>
    /// Raylib knows further buttons, such as those at the side of a mouse; without a pair they
    /// yield no Key.
    /// </summary>
    public static readonly (MouseButton Button, Key Key)[] Mouse =
        [(MouseButton.Left, Key.MouseLeft), (MouseButton.Middle, Key.MouseMiddle), (MouseButton.Right, Key.MouseRight)];

    /// <summary>
    /// Raylib names the buttons by where they lie, the engine by their letters on an Xbox pad: the
    /// lowest of the right four is PadA, whatever is printed on it. LeftTrigger1 and RightTrigger1
    /// are the shoulder buttons; the triggers below them, raylib's LeftTrigger2 and RightTrigger2,
    /// have no pair.
    /// </summary>
    public static readonly (GamepadButton Button, Key Key)[] Gamepad =
    [
        (GamepadButton.RightFaceDown, Key.PadA), (GamepadButton.RightFaceRight, Key.PadB),
        (GamepadButton.RightFaceLeft, Key.PadX), (GamepadButton.RightFaceUp, Key.PadY),
        (GamepadButton.LeftTrigger1, Key.PadLeftShoulder), (GamepadButton.RightTrigger1, Key.PadRightShoulder),
        (GamepadButton.MiddleLeft, Key.PadBack), (GamepadButton.MiddleRight, Key.PadStart),
        (GamepadButton.LeftThumb, Key.PadLeftStick), (GamepadButton.RightThumb, Key.PadRightStick),
        (GamepadButton.LeftFaceUp, Key.PadUp), (GamepadButton.LeftFaceDown, Key.PadDown),
        (GamepadButton.LeftFaceLeft, Key.PadLeft), (GamepadButton.LeftFaceRight, Key.PadRight),
    ];

    /// <summary>
    /// KpEnter gives Key.Enter, for example, and CapsLock gives Key.None.
    /// </summary>
    public static Key Find(KeyboardKey code)
    {
        // The first match ends the search, so a second pair for the same code would never be
        // found.
        foreach (var (known, key) in Keyboard)
            if (known == code) return key;
        // Raylib's code 0, which stands for no key, ends here too.
        return Key.None;
    }
}
