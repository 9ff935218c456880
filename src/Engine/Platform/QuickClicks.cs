using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Raw input events of the mouse. Raylib knows only whether a button is held when it looks, so it misses a click that begins and ends
/// between two pictures: a tap on a touchpad, or any click while the machine draws slowly. The X server tells any program of each press.
/// </summary>
internal sealed unsafe partial class QuickClicks : IDisposable
{
    private const int k_genericEvent = 35, k_rawPress = 15, k_allMasters = 1;

    private readonly nint m_display;
    private readonly int m_extension;
    private readonly int[] m_presses = new int[3];

    /// <summary>Without the extension, and on other systems, it simply never counts anything.</summary>
    public QuickClicks()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libXi.so.6", out _)) return;
        m_display = XOpenDisplay(0);
        int major = 2, minor = 0;
        if (m_display == 0 || XQueryExtension(m_display, "XInputExtension", out m_extension, out _, out _) == 0
            || XIQueryVersion(m_display, ref major, ref minor) != 0) return;
        Span<byte> mask = stackalloc byte[4];
        mask.Clear();
        mask[k_rawPress / 8] = 1 << k_rawPress % 8;
        fixed (byte* bits = mask)
        {
            var wanted = new EventMask { Device = k_allMasters, Length = mask.Length, Bits = bits };
            _ = XISelectEvents(m_display, XDefaultRootWindow(m_display), &wanted, 1);
        }
        _ = XFlush(m_display);
    }

    public bool IsWatching => m_display != 0;

    /// <summary>Presses of a button (left, middle, right) since the last question, wherever the pointer was.</summary>
    public int Take(int button)
    {
        int presses = m_presses[button];
        m_presses[button] = 0;
        return presses;
    }

    public void Look()
    {
        if (m_display == 0) return;
        while (XPending(m_display) > 0)
        {
            var happened = new Event();
            _ = XNextEvent(m_display, &happened);
            if (happened.Type != k_genericEvent || happened.Extension != m_extension || XGetEventData(m_display, &happened) == 0) continue;
            int button = ((RawEvent*)happened.Data)->Detail - 1;
            if (button < m_presses.Length) m_presses[button]++;
            XFreeEventData(m_display, &happened);
        }
    }

    public void Dispose()
    {
        if (m_display != 0) _ = XCloseDisplay(m_display);
    }

    private struct EventMask { public int Device, Length; public byte* Bits; }

    [StructLayout(LayoutKind.Explicit, Size = 192)]
    private struct Event
    {
        [FieldOffset(0)] public int Type;
        [FieldOffset(32)] public int Extension;
        [FieldOffset(48)] public nint Data;
    }

    [StructLayout(LayoutKind.Explicit)]
    private struct RawEvent { [FieldOffset(56)] public int Detail; }

    [LibraryImport("libX11.so.6")] private static partial nint XOpenDisplay(nint name);
    [LibraryImport("libX11.so.6")] private static partial int XCloseDisplay(nint display);
    [LibraryImport("libX11.so.6")] private static partial nint XDefaultRootWindow(nint display);
    [LibraryImport("libX11.so.6")] private static partial int XPending(nint display);
    [LibraryImport("libX11.so.6")] private static partial int XFlush(nint display);
    [LibraryImport("libX11.so.6")] private static partial int XNextEvent(nint display, Event* happened);
    [LibraryImport("libX11.so.6")] private static partial int XGetEventData(nint display, Event* cookie);
    [LibraryImport("libX11.so.6")] private static partial void XFreeEventData(nint display, Event* cookie);
    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int XQueryExtension(nint display, string name, out int code, out int firstEvent, out int firstError);
    [LibraryImport("libXi.so.6")] private static partial int XIQueryVersion(nint display, ref int major, ref int minor);
    [LibraryImport("libXi.so.6")] private static partial int XISelectEvents(nint display, nint window, EventMask* masks, int count);
}
