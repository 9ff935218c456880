using System.Numerics;
using System.Runtime.InteropServices;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>One of several that may lie anywhere around the main one. Counts as windows do, with y pointing down: Min is the upper left corner.</summary>
/// <param name="WorkArea">What panels leave free. Some desktops know only one for all monitors together. None without a desktop.</param>
internal readonly partial record struct Monitor(Rect Area, Rect? WorkArea)
{
    private const float k_macPanels = 0.1f;

    /// <summary>The one on which Windows or macOS has put the window: where the player is.</summary>
    public static Monitor OfWindow()
    {
        if (OperatingSystem.IsWindows()) return AskWindows();
        int number = GetCurrentMonitor();
        var area = new Rect(GetMonitorPosition(number), new Vector2(GetMonitorWidth(number), GetMonitorHeight(number)));
        return new Monitor(area, area with { Size = area.Size * new Vector2(1, 1 - k_macPanels) });
    }

    private static unsafe Monitor AskWindows()
    {
        const uint Nearest = 2;
        const int Length = 10;      // of the answer: its own size in bytes, left, top, right and bottom of the monitor and of its work area, and flags
        int* answer = stackalloc int[Length];
        answer[0] = Length * sizeof(int);
        _ = GetMonitorInfo(MonitorFromWindow((nint)GetWindowHandle(), Nearest), answer);
        return new Monitor(Between(answer + 1), Between(answer + 5));
    }

    private static unsafe Rect Between(int* sides) => new(sides[0], sides[1], sides[2] - sides[0], sides[3] - sides[1]);

    [LibraryImport("user32.dll")] private static partial nint MonitorFromWindow(nint window, uint otherwise);
    [LibraryImport("user32.dll", EntryPoint = "GetMonitorInfoW")] private static unsafe partial int GetMonitorInfo(nint monitor, int* answer);
}
