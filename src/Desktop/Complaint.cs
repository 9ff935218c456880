using System.Runtime.InteropServices;

namespace BobbleRally.Desktop;

/// <summary>The last word of a game that can't go on: where the player has started it, or in a box when that was no place for texts.</summary>
internal static class Complaint
{
    private const uint k_errorSign = 0x10;

    public static int Make(string problem, int exitCode)
    {
        Console.Error.WriteLine(problem);
        if (OperatingSystem.IsWindows() && Console.OpenStandardError() == Stream.Null) _ = MessageBox(0, problem, "Bobble Rally", k_errorSign);
        return exitCode;
    }

    [DllImport("user32.dll", CharSet = CharSet.Unicode)]
    private static extern int MessageBox(nint owner, string text, string title, uint kind);
}
