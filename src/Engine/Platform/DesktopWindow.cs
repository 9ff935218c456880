/*
 * Finds the game's own window among those of the X server and switches its full screen state by
 * the conventions that desktops share. Find opens a separate connection, checks that the desktop
 * supports full screen, and looks for a window that carries this process's number; if either
 * fails, it closes the connection and returns null. SetFullScreen then either asks the window
 * manager or writes the state itself, depending on whether the window is shown yet. Nearly all
 * questions go through Has, which looks for one value in a property.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The game's window as a Linux desktop knows it. Raylib doesn't tell its number, so this looks for the window of this program.</summary>
internal sealed unsafe partial class DesktopWindow : IDisposable
{
    private const nint k_anyType = 0, k_atom = 4, k_cardinal = 6, k_shown = 1, k_toManager = 0x180000, k_byProgram = 1;
    private const int k_clientMessage = 33, k_longBits = 32, k_mostValues = 1024;

    private readonly nint m_display, m_root, m_state, m_fullScreen;
    private nint m_window;

    private DesktopWindow(nint display)
    {
        m_display = display;
        m_root = XDefaultRootWindow(display);
        m_state = Atom("_NET_WM_STATE");
        m_fullScreen = Atom("_NET_WM_STATE_FULLSCREEN");
    }

    /// <summary>
    /// Asks the server anew each time, so it also notices when the desktop has changed the state by
    /// itself.
    /// </summary>
    public bool IsFullScreen => Has(m_window, m_state, k_atom, m_fullScreen);

    /// <summary>Before the window is visible: it still lies among all others, on top. None where no desktop looks after windows.</summary>
    public static DesktopWindow? Find()
    {
        if (!OperatingSystem.IsLinux() || XOpenDisplay(0) is not (not 0 and var display)) return null;
        var found = new DesktopWindow(display);
        // The root window lists what the desktop supports. Without a list, Has answers false and
        // no window is searched for.
        if (found.Has(found.m_root, found.Atom("_NET_SUPPORTED"), k_atom, found.m_fullScreen) && found.FindWindow()) return found;
        found.Dispose();
        return null;
    }

    /// <summary>The desktop keeps the window's place, and brings it back there.</summary>
    public void SetFullScreen(bool isOn)
    {
        // A window manager that has taken charge of the window keeps this property on it. From
        // then on the state is the manager's to change, so it gets a message; before that, it
        // reads the property when the window appears.
        if (Has(m_window, Atom("WM_STATE"), k_anyType, k_shown))
        {
            var wish = new Message { Type = k_clientMessage, Window = m_window, Kind = m_state, Bits = k_longBits, Adds = isOn ? 1 : 0,
                State = m_fullScreen, Source = k_byProgram };
            _ = XSendEvent(m_display, m_root, 0, k_toManager, &wish);
        }
        else
        {
            nint state = m_fullScreen;
            // Replaces the whole list of states: with one entry for on, with none for off.
            _ = XChangeProperty(m_display, m_window, m_state, k_atom, k_longBits, 0, &state, isOn ? 1 : 0);
        }
        // Sends what is still buffered and waits until the server has dealt with it. Otherwise the
        // request could lie here while the window is already being shown.
        _ = XSync(m_display, 0);
    }

    public void Dispose() => _ = XCloseDisplay(m_display);

    // Other programs' windows may vanish while they are asked, and the library would end the game for that.
    private bool FindWindow()
    {
        [UnmanagedCallersOnly]
        static int Ignore(nint display, nint error) => 0;

        // The handler counts for the whole process, so the former one is put back below. Each
        // question in the loop waits for its answer, so its errors arrive while this one is still
        // in place.
        var handler = XSetErrorHandler(&Ignore);
        _ = XQueryTree(m_display, m_root, out _, out _, out nint* windows, out uint count);
        nint process = Atom("_NET_WM_PID");
        // The server lists windows from the bottom to the top, so going backwards finds a window
        // on top after few questions.
        for (int i = (int)count - 1; i >= 0 && m_window == 0; i--)
            if (Has(windows[i], process, k_cardinal, Environment.ProcessId)) m_window = windows[i];
        if (windows != null) _ = XFree(windows);
        XSetErrorHandler(handler);
        return m_window != 0;
    }

    private bool Has(nint window, nint property, nint type, nint value)
    {
        nint* values = null;
        // A missing property or one of another type yields no values, and so false. Values of 32
        // bits arrive as longs, hence the span of nint. Only the first 1024 are looked at.
        _ = XGetWindowProperty(m_display, window, property, 0, k_mostValues, 0, type, out _, out _, out nuint count, out _, &values);
        if (values == null) return false;
        bool has = new ReadOnlySpan<nint>(values, (int)count).Contains(value);
        _ = XFree(values);
        return has;
    }

    /// <summary>
    /// The 0 lets the server create a name that it doesn't know yet, so a name nobody has used
    /// still gets a number.
    /// </summary>
    private nint Atom(string name) => XInternAtom(m_display, name, 0);

    /// <summary>
    /// Laid out as on 64-bit systems, where a long has 8 bytes. The size is that of Xlib's whole
    /// event union, 24 longs, because XSendEvent takes a pointer to one. Offset 72, where a second
    /// state could stand, stays 0.
    /// </summary>
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Message
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(32)] public nint Window;
        [FieldOffset(40)] public nint Kind;
        [FieldOffset(48)] public int Bits;
        [FieldOffset(56)] public nint Adds;
        [FieldOffset(64)] public nint State;
        [FieldOffset(80)] public nint Source;
    }

    private const string k_library = "libX11.so.6";

    [LibraryImport(k_library)] private static partial nint XOpenDisplay(nint name);
    [LibraryImport(k_library)] private static partial int XCloseDisplay(nint display);
    [LibraryImport(k_library)] private static partial nint XDefaultRootWindow(nint display);
    [LibraryImport(k_library, StringMarshalling = StringMarshalling.Utf8)] private static partial nint XInternAtom(nint display, string name, int onlyExisting);
    [LibraryImport(k_library)]
    private static partial int XQueryTree(nint display, nint window, out nint root, out nint parent, out nint* children, out uint count);
    [LibraryImport(k_library)] private static partial int XFree(void* data);
    [LibraryImport(k_library)] private static partial int XSync(nint display, int discards);
    [LibraryImport(k_library)] private static partial int XSendEvent(nint display, nint window, int propagates, nint mask, Message* happening);
    [LibraryImport(k_library)]
    private static partial int XChangeProperty(nint display, nint window, nint property, nint type, int format, int mode, nint* data, int count);
    [LibraryImport(k_library)] private static partial delegate* unmanaged<nint, nint, int> XSetErrorHandler(delegate* unmanaged<nint, nint, int> handler);
    [LibraryImport(k_library)]
    private static partial int XGetWindowProperty(nint display, nint window, nint name, nint start, nint length, int deletes, nint type,
        out nint foundType, out int format, out nuint count, out nuint left, nint** found);
}
