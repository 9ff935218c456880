/*
 * Records mouse presses and releases on Windows by putting its own procedure in place of the
 * window's. Read picks the six button messages out of the stream, adds them to the queue of
 * WindowClicks, and hands each message on to the former procedure, whose answer it returns.
 * Dispose puts that procedure back.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>Stands before the window's own procedure, which gets all messages as ever.</summary>
internal sealed unsafe partial class WindowsClicks : WindowClicks
{
    private const int k_procedure = -4;

    private readonly nint m_window = (nint)GetWindowHandle();
    /// <summary>
    /// Windows holds only a bare pointer to it, so this field keeps the delegate from being
    /// collected while messages still arrive.
    /// </summary>
    private readonly Procedure m_procedure;
    private readonly nint m_usual;

    public WindowsClicks()
    {
        m_procedure = Read;
        m_usual = Replace(m_window, k_procedure, Marshal.GetFunctionPointerForDelegate(m_procedure));
    }

    public override void Dispose() => Replace(m_window, k_procedure, m_usual);

    // Windows has exchanged the buttons for who wants that.
    private nint Read(nint window, uint message, nint keys, nint place)
    {
        var (button, isDown) = message switch
        {
            0x201 => (Key.MouseLeft, true),
            0x202 => (Key.MouseLeft, false),
            0x204 => (Key.MouseRight, true),
            0x205 => (Key.MouseRight, false),
            0x207 => (Key.MouseMiddle, true),
            0x208 => (Key.MouseMiddle, false),
            _ => default,
        };
        // The low 16 bits are x, the next 16 are y: 0x0014000A gives x 10 and y 20. Both are
        // signed, so 0xFFFF becomes -1, not 65535.
        if (button != Key.None) Add(button, isDown, new Vector2((short)place, (short)(place >> 16)));
        return Pass(m_usual, window, message, keys, place);
    }

    private delegate nint Procedure(nint window, uint message, nint keys, nint place);

    [LibraryImport("user32.dll", EntryPoint = "SetWindowLongPtrW")] private static partial nint Replace(nint window, int what, nint value);
    [LibraryImport("user32.dll", EntryPoint = "CallWindowProcW")]
    private static partial nint Pass(nint procedure, nint window, uint message, nint keys, nint place);
}
