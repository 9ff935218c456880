using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Lets another thread draw in the window that is open, with the same textures (GLX, so only where X11 shows the window).</summary>
internal sealed unsafe partial class SecondContext
{
    private const string k_library = "libGL.so.1";
    private const int k_config = 0x8013, k_major = 0x2091, k_minor = 0x2092, k_profile = 0x9126, k_core = 1, k_end = 0;

    private static readonly delegate* unmanaged<nint, nint, nint, int, int*, nint> s_create =
        (delegate* unmanaged<nint, nint, nint, int, int*, nint>)GraphicsCard.Find("glXCreateContextAttribsARB");

    private readonly nint m_display, m_window, m_context;

    private SecondContext(nint display, nint window, nint context) => (m_display, m_window, m_context) = (display, window, context);

    /// <summary>To be called on the window's thread.</summary>
    public static SecondContext? Create()
    {
        nint display = glXGetCurrentDisplay(), first = glXGetCurrentContext();
        int config, count;
        if (display == 0 || s_create == null || glXQueryContext(display, first, k_config, &config) != 0) return null;
        int* wanted = stackalloc int[] { k_config, config, k_end };
        nint* found = glXChooseFBConfig(display, 0, wanted, &count);
        // As raylib has asked for the first one: older drivers can do less in another profile, and the two must agree on where a picture begins.
        int* kind = stackalloc int[] { k_major, 3, k_minor, 3, k_profile, k_core, k_end };
        nint context = found == null ? 0 : s_create(display, *found, first, 1, kind);
        NativeMemory.Free(found);
        return context == 0 ? null : new SecondContext(display, glXGetCurrentDrawable(), context);
    }

    /// <summary>From now on, what the calling thread draws lands in the window.</summary>
    /// <returns>False if the driver refuses.</returns>
    public bool Begin() => glXMakeCurrent(m_display, m_window, m_context) != 0;

    /// <summary>Shows what has been drawn.</summary>
    public void Show() => glXSwapBuffers(m_display, m_window);

    /// <summary>On the thread that has begun.</summary>
    public void End()
    {
        _ = glXMakeCurrent(m_display, 0, 0);
        glXDestroyContext(m_display, m_context);
    }

    [LibraryImport(k_library)] private static partial nint glXGetCurrentDisplay();
    [LibraryImport(k_library)] private static partial nint glXGetCurrentDrawable();
    [LibraryImport(k_library)] private static partial nint glXGetCurrentContext();
    [LibraryImport(k_library)] private static partial int glXQueryContext(nint display, nint context, int what, int* value);
    [LibraryImport(k_library)] private static partial nint* glXChooseFBConfig(nint display, int screen, int* wanted, int* count);
    [LibraryImport(k_library)] private static partial int glXMakeCurrent(nint display, nint window, nint context);
    [LibraryImport(k_library)] private static partial void glXSwapBuffers(nint display, nint window);
    [LibraryImport(k_library)] private static partial void glXDestroyContext(nint display, nint context);
}
