using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace BobbleRally.Desktop;

/// <summary>A message in a window of the system, for a game that may lack all that it draws its own with.</summary>
internal static partial class SystemBox
{
    private const uint k_errorSign = 0x10;

    public static void Show(string text)
    {
        if (OperatingSystem.IsWindows()) _ = MessageBox(0, text, "Bobble Rally", k_errorSign);
        else _ = Array.Exists(OperatingSystem.IsMacOS() ? OnMac(text) : OnLinux(text), CanBegin);
    }

    private static string[][] OnMac(string text) =>
        [["osascript", "-e", "on run texts", "-e", "display alert \"Bobble Rally\" message (item 1 of texts)", "-e", "end run", text]];

    // Each desktop has another one, and some have none.
    private static string[][] OnLinux(string text) =>
    [
        ["zenity", "--info", "--title=Bobble Rally", "--no-markup", "--text", text],
        ["kdialog", "--title", "Bobble Rally", "--msgbox", text],
        ["xmessage", "-center", text],
        ["notify-send", "Bobble Rally", text],
    ];

    private static bool CanBegin(string[] command)
    {
        try { return Process.Start(command[0], command[1..]) != null; }
        catch (Win32Exception) { return false; }
    }

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
