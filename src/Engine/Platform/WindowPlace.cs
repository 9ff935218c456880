// Where the window opens and how large: a good part of the monitor, and never more than panels and the window's own frame leave free.
// A system would cut off what doesn't fit, and the picture with it.
using System.Numerics;
using static Raylib_cs.Raylib;

namespace Engine;

internal static class WindowPlace
{
    private const float k_share = 0.75f;
    private const float k_frame = 0.045f, k_leastFrame = 40;            // of the monitor's height, and in pixels
    private const float k_leastFree = 0.5f;

    /// <summary>The size that the window will most likely have.</summary>
    public static Vector2 Foresee(Display display, WindowSetup setup) =>
        display.Monitor is not { } monitor ? new Vector2(setup.Width, setup.Height) : setup.IsFullscreen ? monitor.Area.Size : On(monitor, setup).Size;

    /// <summary>The window is there, but not visible yet. Full screen begins here, too: it fills the monitor on which the window lies.</summary>
    public static void Take(Display display, WindowSetup setup)
    {
        var place = On(display.Monitor ?? Monitor.OfWindow(), setup);
        if (place.Size != new Vector2(GetScreenWidth(), GetScreenHeight())) SetWindowSize((int)place.Width, (int)place.Height);
        SetWindowPosition((int)place.Min.X, (int)place.Min.Y);
    }

    public static Rect On(Monitor monitor, WindowSetup setup)
    {
        var free = FreeArea(monitor);
        var size = SizeIn(free.Size, setup);
        return new Rect(Vector2.Round(free.Center - size / 2), size);
    }

    private static Vector2 SizeIn(Vector2 free, WindowSetup setup)
    {
        var size = new Vector2(setup.Width, setup.Height);
        float most = Math.Min(free.X / size.X, free.Y / size.Y);
        return Vector2.Round(size * Math.Min(setup.GrowsWithDisplay ? Math.Max(most * k_share, 1) : 1, most));
    }

    // Without a desktop there is no frame either.
    private static Rect FreeArea(Monitor monitor)
    {
        if (monitor.WorkArea is not { } workArea) return monitor.Area;
        var free = monitor.Area.Intersect(workArea);
        // Where the desktop knows one area for all monitors, panels of the others may seem to leave next to nothing here.
        if (free.Width < monitor.Area.Width * k_leastFree || free.Height < monitor.Area.Height * k_leastFree) free = monitor.Area;
        var frame = new Vector2(0, Math.Max(monitor.Area.Height * k_frame, k_leastFrame));
        return new Rect(free.Min + frame, free.Size - frame);
    }
}
