using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>
/// The window covers the display on which it stands, and comes back to where it was. Other windows can lie above it: a player who turns to one wants to
/// see it. Raylib knows only a full screen that stays above them all, and one that may change how many pixels the display has.
/// </summary>
internal sealed class FullScreen : IDisposable
{
    private const string k_preference = "Full screen";

    private readonly World m_world;
    private readonly DesktopWindow? m_desktop;
    private bool m_isOn, m_hasJustChanged;

    public FullScreen(World world)
    {
        m_world = world;
        m_desktop = DesktopWindow.Find();
        if (world.Screen.IsFullscreen) Switch();
    }

    private bool IsReallyOn =>
        OperatingSystem.IsMacOS() ? MacWindow.IsFullScreen : m_desktop?.IsFullScreen ?? IsWindowState(ConfigFlags.BorderlessWindowMode);

    /// <summary>As the player has left it, unless a size was asked for.</summary>
    public static bool IsWanted(World world, WindowSetup setup) =>
        setup.IsFullscreen || setup.GrowsWithDisplay && world.Preferences.GetInt(k_preference) != 0;

    /// <summary>Switches to what the game wants.</summary>
    public void Follow()
    {
        if (m_world.Screen.IsFullscreen == m_isOn) return;
        Switch();
        Remember();
    }

    /// <summary>Once in a while: desktops have buttons and keys of their own for it. After a change they may take their time.</summary>
    public void Look()
    {
        bool isTooEarly = m_hasJustChanged;
        m_hasJustChanged = false;
        if (isTooEarly || IsReallyOn == m_isOn) return;
        m_world.Screen.IsFullscreen = m_isOn = !m_isOn;
        Remember();
    }

    public void Dispose() => m_desktop?.Dispose();

    private void Switch()
    {
        m_isOn = !m_isOn;
        m_hasJustChanged = true;
        if (OperatingSystem.IsMacOS()) MacWindow.ToggleFullScreen();
        else if (m_desktop != null) m_desktop.SetFullScreen(m_isOn);
        else
        {
            ToggleBorderlessWindowed();
            ClearWindowState(ConfigFlags.TopmostWindow);
            if (m_isOn && OperatingSystem.IsWindows()) StandOut();
        }
    }

    // The window is one row of pixels larger. Graphics drivers take one of exactly the display's size for its owner: the display then goes dark for
    // a moment whenever the player turns to another window.
    private static void StandOut()
    {
        int monitor = GetCurrentMonitor();
        SetWindowSize(GetMonitorWidth(monitor), GetMonitorHeight(monitor) + 1);
    }

    private void Remember() => m_world.Preferences.SetInt(k_preference, m_isOn ? 1 : 0);
}
