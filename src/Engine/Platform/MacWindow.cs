using System.Runtime.InteropServices;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>A Mac gives a window that fills the display a space of its own, as its green button does.</summary>
internal static partial class MacWindow
{
    private const nint k_fullScreen = 1 << 14;

    public static unsafe bool IsFullScreen => (Ask((nint)GetWindowHandle(), "styleMask") & k_fullScreen) != 0;

    /// <summary>What a thing of the system answers to a question without arguments.</summary>
    public static nint Ask(nint thing, string question) => Send(thing, Selector(question), 0);

    public static unsafe void ToggleFullScreen() => Send((nint)GetWindowHandle(), Selector("toggleFullScreen:"), 0);

    private const string k_library = "/usr/lib/libobjc.A.dylib";

    [LibraryImport(k_library, EntryPoint = "objc_msgSend")] private static partial nint Send(nint receiver, nint selector, nint sender);
    [LibraryImport(k_library, EntryPoint = "sel_registerName", StringMarshalling = StringMarshalling.Utf8)] public static partial nint Selector(string name);
}
