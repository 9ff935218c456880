// A screen that exists only in memory. It can do what players and window managers do: point, press, close and minimise windows.
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace BobbleRally.Play;

internal sealed partial class VirtualScreen : IDisposable
{
    /// <summary>
    /// The numbers of these events in the X11 protocol. They go into Event.Type as they are.
    /// </summary>
    private const int k_keyPress = 2, k_keyRelease = 3, k_buttonPress = 4, k_buttonRelease = 5, k_clientMessage = 33;
    /// <summary>
    /// The first two are values of the WM_STATE property; the last is the ZPixmap format of
    /// XGetImage, which gives whole pixel values.
    /// </summary>
    private const int k_shown = 1, k_minimised = 3, k_wholePicture = 2;

    private readonly Process m_server;
    /// <summary>
    /// Null without a window manager. Windows then have no frames, and nobody answers messages
    /// meant for a manager.
    /// </summary>
    private readonly Process? m_desktop;
    private readonly nint m_display;
    private readonly uint m_width, m_height;

    /// <param name="hasDesktop">Whether there is a window manager, which gives windows frames.</param>
    public VirtualScreen(int width, int height, bool hasDesktop = false)
    {
        m_width = (uint)width;
        m_height = (uint)height;
        // "./test" has installed the server. It chooses a free number for the display and prints it.
        m_server = Process.Start(new ProcessStartInfo("Xvfb", $"-displayfd 1 -nolisten tcp -screen 0 {width}x{height}x24")
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        // The errors are read and dropped. If nobody read them, the pipe could fill up and the
        // server would stand still.
        m_server.ErrorDataReceived += (_, _) => { };
        m_server.BeginErrorReadLine();
        // Waits until the server has printed its number, which it does when it is ready for
        // connections. "99" becomes ":99".
        Name = ":" + m_server.StandardOutput.ReadLine();
        // Must come before the first request about a window. The handler holds for the whole
        // process, so setting it again for another screen changes nothing.
        IgnoreErrors();
        m_display = XOpenDisplay(Name);
        if (m_display == 0) throw new InvalidOperationException($"The virtual screen {Name} can't be opened.");
        if (hasDesktop) m_desktop = StartDesktop();
    }

    /// <summary>The value for DISPLAY.</summary>
    public string Name { get; }

    /// <summary>Returns null if no window has this title.</summary>
    public nint? FindWindow(string title)
    {
        nint root = XDefaultRootWindow(m_display);
        // Direct children come first, then their children. Without a window manager the game's
        // window is among the first; with one it sits inside a frame. Deeper windows are not
        // searched.
        foreach (nint window in ChildrenOf(root).Concat(ChildrenOf(root).SelectMany(ChildrenOf)))       // some are inside frames
            if (TitleOf(window) == title) return window;
        return null;
    }

    /// <summary>Opens a red window of another program. It covers the screen and takes the focus.</summary>
    public void OpenRedWindow()
    {
        // The mask is SubstructureNotify plus SubstructureRedirect, 0x80000 + 0x100000, through
        // which a window manager hears such wishes. The 2 marks the wish as the player's own act,
        // so that the manager grants the focus more readily than to a program.
        const nint ToManager = 0x180000, ByPlayer = 2;
        nint root = XDefaultRootWindow(m_display), window = XCreateSimpleWindow(m_display, root, 0, 0, m_width, m_height, 0, 0, 0xff0000);
        XMapWindow(m_display, window);
        var wish = new Event { Type = k_clientMessage, Window = window, Message = Atom("_NET_ACTIVE_WINDOW"), Format = 32, Data = ByPlayer };
        // Goes to the root window, while the event's Window field names the one to activate. That
        // is why Send, which uses that field as the address, doesn't fit here.
        XSendEvent(m_display, root, 0, ToManager, ref wish);
        // Xlib collects requests in a buffer. Without the flush, the window might not appear until
        // some later call.
        XFlush(m_display);
    }

    /// <summary>Asks the window to close, like the button in its title bar. The program may save first.</summary>
    public void Close(nint window)
    {
        // The program gets a request that it handles itself, so its normal way of ending runs.
        // Destroying the window from here would skip that.
        var message = new Event { Type = k_clientMessage, Window = window, Message = Atom("WM_PROTOCOLS"), Format = 32, Data = Atom("WM_DELETE_WINDOW") };
        Send(message);
    }

    /// <summary>Presses or releases the left mouse button at a place in the window.</summary>
    public void Press(nint window, int x, int y, bool isDown)
    {
        // A sent event doesn't move the pointer. It is moved as well, so that a program that asks
        // for its position gets the same place as in the event.
        XWarpPointer(m_display, 0, window, 0, 0, 0, 0, x, y);
        nint root = XDefaultRootWindow(m_display);
        // The event needs the place in the window and on the screen. In a window at (100, 50), the
        // place (10, 20) is (110, 70) on the screen.
        XTranslateCoordinates(m_display, window, root, x, y, out int rootX, out int rootY, out _);
        Send(new Event
        {
            Type = isDown ? k_buttonPress : k_buttonRelease, Window = window, Root = root, X = x, Y = y, RootX = rootX, RootY = rootY, Detail = 1,
            IsSameScreen = 1,
        });
    }

    /// <param name="key">The key's name in X11, such as "Right".</param>
    public void Press(nint window, string key, bool isDown)
    {
        // A name becomes a key symbol, and this the code that the server's keyboard layout gives
        // to it. An unknown name ends as code 0, which is no key.
        int type = isDown ? k_keyPress : k_keyRelease, code = XKeysymToKeycode(m_display, XStringToKeysym(key));
        Send(new Event { Type = type, Window = window, Root = XDefaultRootWindow(m_display), Detail = code, IsSameScreen = 1 });
    }

    /// <summary>
    /// Changes the WM_STATE property from here, as a window manager would, so it works on a screen
    /// without one.
    /// </summary>
    public void Minimise(nint window) => SetState(window, k_minimised);

    public void Restore(nint window) => SetState(window, k_shown);

    /// <summary>Counts the colours on the whole screen. An empty window has only one.</summary>
    public int CountColours()
    {
        nint image = XGetImage(m_display, XDefaultRootWindow(m_display), 0, 0, m_width, m_height, nuint.MaxValue, k_wholePicture);
        // Looks at every fourth pixel in both directions, which is enough to tell a drawn picture
        // from an empty one: 320 * 180 = 57,600 pixels on a screen of 1280 x 720.
        var colours = new HashSet<nuint>();
        for (int y = 0; y < m_height; y += 4)
            for (int x = 0; x < m_width; x += 4)
                colours.Add(XGetPixel(image, x, y));
        XDestroyImage(image);
        return colours.Count;
    }

    /// <summary>Returns which share of the pixels in a square is mostly red, from 0 to 1.</summary>
    public double ShareOfRed((int X, int Y) middle, int size)
    {
        // The square must lie wholly on the screen, or the server refuses the request. For the
        // middle (720, 405) and size 200 it covers columns 620 to 819 and rows 305 to 504.
        nint image = XGetImage(m_display, XDefaultRootWindow(m_display), middle.X - size / 2, middle.Y - size / 2, (uint)size, (uint)size,
            nuint.MaxValue, k_wholePicture);
        int reds = 0;
        // One number runs through the square row by row: with size 40, pixel 85 is column 5 in row
        // 2.
        for (int pixel = 0; pixel < size * size; pixel++)
            if (IsRed(XGetPixel(image, pixel % size, pixel / size))) reds++;
        XDestroyImage(image);
        return reds / (double)(size * size);
    }

    public void Dispose()
    {
        // The connection is closed while the server still runs. Xlib ends the whole process when
        // it uses a connection whose server has gone, and the handler in IgnoreErrors doesn't
        // cover that case.
        XCloseDisplay(m_display);
        m_desktop?.Kill();
        m_desktop?.Dispose();
        m_server.Kill();
        m_server.WaitForExit();
        m_server.Dispose();
    }

    private static bool IsRed(nuint colour)
    {
        // The screen has 24 bits of colour, eight each for red, green and blue from the top.
        // 0xff0000 counts as red; 0xc86432 does not, since its red of 200 is not more than twice
        // its green of 100.
        nuint red = colour >> 16 & 0xff;
        nuint green = colour >> 8 & 0xff;
        nuint blue = colour & 0xff;
        return red > 2 * green && red > 2 * blue;
    }

    // A window may disappear while this code asks for its title. By default, the library would end the test run because of it.
    private static unsafe void IgnoreErrors()
    {
        // The library calls this through a bare function pointer. Being static and unmanaged, it
        // needs no delegate that would have to be kept alive.
        [UnmanagedCallersOnly]
        static int Ignore(nint display, nint error) => 0;

        XSetErrorHandler(&Ignore);
    }

    private Process StartDesktop()
    {
        // Openbox runs the startup command once it manages the screen. Its "ready" arrives on the
        // redirected output, so the ReadLine below blocks until windows get their frames.
        var start = new ProcessStartInfo("openbox", ["--startup", "echo ready"]) { RedirectStandardOutput = true };
        start.Environment["DISPLAY"] = Name;
        var desktop = Process.Start(start)!;
        desktop.StandardOutput.ReadLine();
        return desktop;
    }

    private nint[] ChildrenOf(nint window)
    {
        XQueryTree(m_display, window, out _, out _, out nint children, out uint count);
        var windows = new nint[count];
        // The list belongs to Xlib, so it is copied before it is freed. A window without children
        // has no list, and so there is nothing to copy or free.
        if (count > 0) Marshal.Copy(children, windows, 0, windows.Length);
        if (children != 0) XFree(children);
        return windows;
    }

    private void Send(Event happening)
    {
        // With an empty mask, the server hands the event to the program that created the window,
        // whatever events it has asked for. The event's Window field is also the address, so it
        // must be set.
        XSendEvent(m_display, happening.Window, 0, 0, ref happening);
        XFlush(m_display);
    }

    private void SetState(nint window, int state)
    {
        // The property holds the state and an icon window, here none. Xlib expects items of format
        // 32 as C longs, which have 64 bits on 64-bit Linux, hence nint and not int.
        nint[] value = [state, 0];
        XChangeProperty(m_display, window, Atom("WM_STATE"), Atom("WM_STATE"), 32, 0, value, value.Length);
        XFlush(m_display);
    }

    /// <summary>
    /// The 0 makes the server create a name that it doesn't know yet, so the caller needn't check
    /// whether the atom exists.
    /// </summary>
    private nint Atom(string name) => XInternAtom(m_display, name, 0);

    private string? TitleOf(nint window)
    {
        // A window without a title, or one that has just disappeared, gives null, which equals no
        // title that is searched for.
        if (XFetchName(m_display, window, out nint name) == 0 || name == 0) return null;
        string? title = Marshal.PtrToStringUTF8(name);
        XFree(name);
        return title;
    }

    // All events of the server begin in the same way; the rest depends on their kind.
    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Event
    {
        /// <summary>
        /// The offsets follow the C structures on 64-bit Linux, where a long and a pointer take
        /// eight bytes. The size is that of the library's event union, 24 longs, so the library
        /// can't read past the end.
        /// </summary>
        [FieldOffset(0)] public int Type;
        [FieldOffset(32)] public nint Window;
        /// <summary>
        /// For messages to a program. It shares its place with Root, so one event must set just one
        /// of the two.
        /// </summary>
        [FieldOffset(40)] public nint Message;
        [FieldOffset(48)] public int Format;
        /// <summary>
        /// The first of the message's data items; the rest stay 0.
        /// </summary>
        [FieldOffset(56)] public nint Data;
        /// <summary>
        /// From here on, the fields are those of key and button events.
        /// </summary>
        [FieldOffset(40)] public nint Root;
        [FieldOffset(64)] public int X;
        [FieldOffset(68)] public int Y;
        [FieldOffset(72)] public int RootX;
        [FieldOffset(76)] public int RootY;
        /// <summary>
        /// The key's code or the mouse button's number, depending on the type.
        /// </summary>
        [FieldOffset(84)] public int Detail;
        [FieldOffset(88)] public int IsSameScreen;
    }

    private const string k_library = "libX11.so.6";

    [LibraryImport(k_library, StringMarshalling = StringMarshalling.Utf8)] private static partial nint XOpenDisplay(string name);
    [LibraryImport(k_library)] private static unsafe partial void XSetErrorHandler(delegate* unmanaged<nint, nint, int> handler);
    [LibraryImport(k_library)] private static partial void XCloseDisplay(nint display);
    [LibraryImport(k_library)] private static partial nint XDefaultRootWindow(nint display);
    [LibraryImport(k_library)]
    private static partial void XQueryTree(nint display, nint window, out nint root, out nint parent, out nint children, out uint count);
    [LibraryImport(k_library)]
    private static partial nint XCreateSimpleWindow(nint display, nint parent, int x, int y, uint width, uint height, uint border,
        nuint borderColour, nuint colour);
    [LibraryImport(k_library)]
    private static partial void XTranslateCoordinates(nint display, nint from, nint to, int x, int y, out int toX, out int toY, out nint child);
    [LibraryImport(k_library)] private static partial void XMapWindow(nint display, nint window);
    [LibraryImport(k_library)] private static partial int XFetchName(nint display, nint window, out nint name);
    [LibraryImport(k_library)] private static partial void XFree(nint data);
    [LibraryImport(k_library)] private static partial void XFlush(nint display);
    [LibraryImport(k_library, StringMarshalling = StringMarshalling.Utf8)] private static partial nint XInternAtom(nint display, string name, int onlyExisting);
    /// <summary>
    /// The event is passed by reference because the library expects a pointer to it.
    /// </summary>
    [LibraryImport(k_library)] private static partial void XSendEvent(nint display, nint window, int propagates, nint mask, ref Event happening);
    [LibraryImport(k_library)]
    private static partial void XChangeProperty(nint display, nint window, nint property, nint type, int format, int mode, nint[] data, int count);
    [LibraryImport(k_library)]
    private static partial void XWarpPointer(nint display, nint from, nint to, int x, int y, uint width, uint height, int toX, int toY);
    [LibraryImport(k_library, StringMarshalling = StringMarshalling.Utf8)] private static partial nint XStringToKeysym(string name);
    [LibraryImport(k_library)] private static partial byte XKeysymToKeycode(nint display, nint keysym);
    [LibraryImport(k_library)]
    private static partial nint XGetImage(nint display, nint window, int x, int y, uint width, uint height, nuint planes, int format);
    /// <summary>
    /// Reads from the copy that XGetImage brought into this process, so going through many pixels
    /// sends no requests to the server.
    /// </summary>
    [LibraryImport(k_library)] private static partial nuint XGetPixel(nint image, int x, int y);
    /// <summary>
    /// Images have memory of their own and are freed with this, not with XFree.
    /// </summary>
    [LibraryImport(k_library)] private static partial void XDestroyImage(nint image);
}
