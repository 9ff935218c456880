using System.Runtime.InteropServices;

namespace Engine;

/// <summary>No window can be opened here. The message says what to do.</summary>
public sealed class NoDisplayException(string message) : Exception(message);

/// <summary>
/// Raylib ends the whole process when it finds no display, so this asks first. It stays connected until the window is open: a
/// virtual screen starts anew when its last client leaves, and turns away whoever comes meanwhile.
/// </summary>
internal sealed class Display : IDisposable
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
        if (m_display == 0)
            throw new NoDisplayException("There is no display to open a window on. On a virtual one: xvfb-run -a -s \"-screen 0 1280x720x24\" ./play");
    }

    public void Dispose()
    {
        if (m_display != 0) _ = XCloseDisplay(m_display);
    }

    [DllImport("libX11.so.6")]
    private static extern nint XOpenDisplay(nint name);

    [DllImport("libX11.so.6")]
    private static extern int XCloseDisplay(nint display);
}
