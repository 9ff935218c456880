// Where the window opens and how large: a good part of the display, and never more than panels and the window's own frame leave free.
// A system would cut off what doesn't fit, and the picture with it.
using System.Numerics;
using static Raylib_cs.Raylib;

namespace Engine;

internal static class WindowPlace
{
    private const float k_share = 0.75f;
    private const float k_frame = 0.045f, k_leastFrame = 40;            // of the display's height, and in pixels
    private const float k_macPanels = 0.1f;

    /// <summary>The size that the window will most likely have.</summary>
    public static Vector2 Foresee(Display screen, WindowSetup setup)
    {
        if (screen.Size is not { } display) return new Vector2(setup.Width, setup.Height);
        if (setup.IsFullscreen) return display;
        var (free, end) = FreeArea(screen, Vector2.Zero, display);
        return SizeIn(end - free, setup);
    }

    /// <summary>The window is there, but not visible yet.</summary>
    public static void Take(Display screen, WindowSetup setup)
    {
        int monitor = GetCurrentMonitor();
        var corner = GetMonitorPosition(monitor);
        var display = new Vector2(GetMonitorWidth(monitor), GetMonitorHeight(monitor));
        var (free, end) = FreeArea(screen, corner, corner + display);
        var size = SizeIn(end - free, setup);
        var place = free + (end - free - size) / 2;
        if (size != new Vector2(GetScreenWidth(), GetScreenHeight())) SetWindowSize((int)size.X, (int)size.Y);
        SetWindowPosition((int)place.X, (int)place.Y);
    }

    public static Vector2 SizeIn(Vector2 free, WindowSetup setup)
    {
        var size = new Vector2(setup.Width, setup.Height);
        float most = Math.Min(free.X / size.X, free.Y / size.Y);
        return Vector2.Round(size * Math.Min(setup.GrowsWithDisplay ? Math.Max(most * k_share, 1) : 1, most));
    }

    // Without a desktop there is no frame either.
    private static (Vector2 Corner, Vector2 End) FreeArea(Display screen, Vector2 corner, Vector2 end)
    {
        float frame = Math.Max((end.Y - corner.Y) * k_frame, k_leastFrame);
        if (OperatingSystem.IsMacOS()) end.Y -= (end.Y - corner.Y) * k_macPanels;
        else if (screen.WorkArea() is { } area)
        {
            corner = Vector2.Max(corner, area.Corner);
            end = Vector2.Min(end, area.End);
        }
        else return (corner, end);
        return (corner + new Vector2(0, frame), end);
    }
}
