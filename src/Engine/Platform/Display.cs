using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>No window can be opened here. The message says what to do.</summary>
public sealed class NoDisplayException(string message) : Exception(message);

/// <summary>
/// Raylib ends the whole process when it finds no display, so this asks first. It stays connected until the window is open: a
/// virtual screen starts anew when its last client leaves, and refuses new ones meanwhile.
/// </summary>
internal sealed partial class Display : IDisposable
{
    private readonly nint m_display;

    /// <exception cref="NoDisplayException"/>
    public Display()
    {
        if (!OperatingSystem.IsLinux()) return;
        foreach (string library in (string[])["libX11.so.6", "libGL.so.1"])
            if (!NativeLibrary.TryLoad(library, out _))
                throw new NoDisplayException($"The window can't be opened: {library} is missing. On Debian: apt install libgl1 libgl1-mesa-dri libx11-6.");
        m_display = XOpenDisplay(0);
        if (m_display == 0) throw new NoDisplayException(Absence);
        Monitor = new Monitor(AreaAtPointer(), WorkArea());
    }

    /// <summary>The one on which the window opens: where the player has the pointer. None when only the window will know.</summary>
    public Monitor? Monitor { get; }

    /// <summary>How many bits the colours of one pixel have. None when only the window will know.</summary>
    public int? Depth => m_display == 0 ? null : XDefaultDepth(m_display, XDefaultScreen(m_display));

    public void Dispose()
    {
        if (m_display != 0) _ = XCloseDisplay(m_display);
    }

    // A Wayland desktop shows the window only with Xwayland's help, which nearly every one brings along.
    private static string Absence => Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 }
        ? "This desktop can't show the window without Xwayland. Install the package xwayland, log out and in again, and start the game anew."
        : "There is no desktop to open a window on. Start the game on one, not from a text console or over SSH.";

    private unsafe Rect AreaAtPointer()
    {
        var all = new Rect(0, 0, XDisplayWidth(m_display, XDefaultScreen(m_display)), XDisplayHeight(m_display, XDefaultScreen(m_display)));
        if (!NativeLibrary.TryLoad("libXinerama.so.1", out _)) return all;
        var found = XineramaQueryScreens(m_display, out int count);
        if (found == null || count == 0) return all;
        _ = XQueryPointer(m_display, XDefaultRootWindow(m_display), out _, out _, out int x, out int y, out _, out _, out _);
        var areas = new Rect[count];
        for (int i = 0; i < count; i++) areas[i] = new Rect(found[i].X, found[i].Y, found[i].Width, found[i].Height);
        _ = XFree(found);
        return areas.FirstOrDefault(area => area.Contains(new Vector2(x, y)), areas[0]);
    }

    /// <summary>What panels leave free, over all monitors. None without a desktop.</summary>
    private unsafe Rect? WorkArea()
    {
        const nint Cardinal = 6;
        const int Sides = 4;
        nint* sides = null;
        _ = XGetWindowProperty(m_display, XDefaultRootWindow(m_display), XInternAtom(m_display, "_NET_WORKAREA", 0), 0, Sides, 0, Cardinal, out _, out _,
            out nuint count, out _, &sides);
        if (sides == null) return null;
        var area = count == Sides ? new Rect(sides[0], sides[1], sides[2], sides[3]) : default;
        _ = XFree(sides);
        return area.Size == default ? null : area;
    }

    private readonly record struct Part(int Number, short X, short Y, short Width, short Height);

    [LibraryImport("libX11.so.6")] private static partial nint XOpenDisplay(nint name);
    [LibraryImport("libX11.so.6")] private static partial int XCloseDisplay(nint display);
    [LibraryImport("libX11.so.6")] private static partial int XDefaultScreen(nint display);
    [LibraryImport("libX11.so.6")] private static partial int XDefaultDepth(nint display, int screen);
    [LibraryImport("libX11.so.6")] private static partial int XDisplayWidth(nint display, int screen);
    [LibraryImport("libX11.so.6")] private static partial int XDisplayHeight(nint display, int screen);
    [LibraryImport("libX11.so.6")] private static partial nint XDefaultRootWindow(nint display);
    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyExisting);
    [LibraryImport("libX11.so.6")] private static unsafe partial int XFree(void* data);
    [LibraryImport("libX11.so.6")]
    private static unsafe partial int XGetWindowProperty(nint display, nint window, nint name, nint start, nint length, int deletes, nint type,
        out nint foundType, out int format, out nuint count, out nuint left, nint** found);
    [LibraryImport("libX11.so.6")]
    private static partial int XQueryPointer(nint display, nint window, out nint root, out nint child, out int x, out int y, out int xInWindow,
        out int yInWindow, out uint buttons);
    [LibraryImport("libXinerama.so.1")] private static unsafe partial Part* XineramaQueryScreens(nint display, out int count);
}
