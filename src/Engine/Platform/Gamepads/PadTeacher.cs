using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>
/// Tells the drawing library which button of a pad is which. Its own list is some years old and goes by the exact firmware, and a pad that it doesn't
/// know says nothing. Only who has a pad waits for the list to be read.
/// </summary>
internal sealed class PadTeacher(Resources resources)
{
    private readonly HashSet<string> m_taught = [];
    private PadLayouts? m_layouts;

    /// <returns>False for what the system only takes for a pad, such as a keyboard with a wheel.</returns>
    public bool Teach(string name)
    {
        m_layouts ??= HandOverList();
        if (OperatingSystem.IsLinux()) LinuxPads.HideMediaKeys();
        var pads = FindPads();
        var layouts = pads.ConvertAll(m_layouts.Find);
        foreach (string layout in layouts.OfType<string>().Where(m_taught.Add)) SetGamepadMappings(layout);
        int place = pads.FindIndex(pad => pad.Name != "" && pad.Name.StartsWith(name, StringComparison.Ordinal));
        return place < 0 || layouts[place] != null;
    }

    private PadLayouts HandOverList()
    {
        string system = OperatingSystem.IsWindows() ? "windows" : OperatingSystem.IsMacOS() ? "mac" : "linux";
        string list = resources.Find<string>($"gamepads/{system}", keeps: false) ?? "";
        SetGamepadMappings(list);
        return new PadLayouts(list);
    }

    // Without them, the list alone has to do.
    private static List<Pad> FindPads()
    {
        try { return [.. OperatingSystem.IsWindows() ? WindowsPads.Here : OperatingSystem.IsMacOS() ? MacPads.Here : LinuxPads.Here]; }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or DllNotFoundException or EntryPointNotFoundException) { return []; }
    }
}
