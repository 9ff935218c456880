// A screen that exists only in memory, and the little that a window manager does: find a window, close it, minimise it.
using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;

namespace BobbleRally.Play;

internal sealed partial class VirtualScreen : IDisposable
{
    private const int k_clientMessage = 33, k_normal = 1, k_minimised = 3;

    private readonly Process m_server;
    private readonly nint m_display;

    public VirtualScreen(int width, int height)
    {
        // "./test" installs the server. It looks for a free number itself and tells it.
        m_server = Process.Start(new ProcessStartInfo("Xvfb", $"-displayfd 1 -nolisten tcp -screen 0 {width}x{height}x24")
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        m_server.ErrorDataReceived += (_, _) => { };
        m_server.BeginErrorReadLine();
        Name = ":" + m_server.StandardOutput.ReadLine();
        IgnoreErrors();
        m_display = XOpenDisplay(Name);
        if (m_display == 0) throw new InvalidOperationException($"The virtual screen {Name} can't be opened.");
    }

    /// <summary>What a program finds in DISPLAY.</summary>
    public string Name { get; }

    /// <summary>None while no window has this title.</summary>
    public nint? FindWindow(string title)
    {
        XQueryTree(m_display, XDefaultRootWindow(m_display), out _, out _, out nint children, out uint count);
        var windows = new nint[count];
        if (count > 0) Marshal.Copy(children, windows, 0, windows.Length);
        if (children != 0) XFree(children);
        foreach (nint window in windows)
            if (TitleOf(window) == title) return window;
        return null;
    }

    /// <summary>As the cross in the title bar does: it asks, and the program may save first.</summary>
    public void Close(nint window)
    {
        var message = new ClientMessage
        {
            Type = k_clientMessage, Window = window, MessageType = Atom("WM_PROTOCOLS"), Format = 32, Data = Atom("WM_DELETE_WINDOW"),
        };
        XSendEvent(m_display, window, 0, 0, ref message);
        XFlush(m_display);
    }

    public void Minimise(nint window, bool isMinimised = true)
    {
        nint[] state = [isMinimised ? k_minimised : k_normal, 0];
        XChangeProperty(m_display, window, Atom("WM_STATE"), Atom("WM_STATE"), 32, 0, state, state.Length);
        XFlush(m_display);
    }

    public void Dispose()
    {
        XCloseDisplay(m_display);
        m_server.Kill();
        m_server.WaitForExit();
        m_server.Dispose();
    }

    // A window may vanish while it is being asked for its title. Left alone, the library would end the whole test run for that.
    private static unsafe void IgnoreErrors()
    {
        [UnmanagedCallersOnly]
        static int Ignore(nint display, nint error) => 0;

        XSetErrorHandler(&Ignore);
    }

    private nint Atom(string name) => XInternAtom(m_display, name, 0);

    private string? TitleOf(nint window)
    {
        if (XFetchName(m_display, window, out nint name) == 0 || name == 0) return null;
        string? title = Marshal.PtrToStringUTF8(name);
        XFree(name);
        return title;
    }

    [StructLayout(LayoutKind.Sequential, Size = 192)]
    private struct ClientMessage
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display, Window, MessageType;
        public int Format;
        public nint Data;
    }

    private const string k_library = "libX11.so.6";

    [LibraryImport(k_library, StringMarshalling = StringMarshalling.Utf8)] private static partial nint XOpenDisplay(string name);
    [LibraryImport(k_library)] private static unsafe partial void XSetErrorHandler(delegate* unmanaged<nint, nint, int> handler);
    [LibraryImport(k_library)] private static partial void XCloseDisplay(nint display);
    [LibraryImport(k_library)] private static partial nint XDefaultRootWindow(nint display);
    [LibraryImport(k_library)] private static partial void XQueryTree(nint display, nint window, out nint root, out nint parent, out nint children, out uint count);
    [LibraryImport(k_library)] private static partial int XFetchName(nint display, nint window, out nint name);
    [LibraryImport(k_library)] private static partial void XFree(nint data);
    [LibraryImport(k_library)] private static partial void XFlush(nint display);
    [LibraryImport(k_library, StringMarshalling = StringMarshalling.Utf8)] private static partial nint XInternAtom(nint display, string name, int onlyExisting);
    [LibraryImport(k_library)] private static partial void XSendEvent(nint display, nint window, int propagates, nint mask, ref ClientMessage message);
    [LibraryImport(k_library)] private static partial void XChangeProperty(nint display, nint window, nint property, nint type, int format, int mode, nint[] data, int count);
}
