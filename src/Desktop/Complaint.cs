using System.Runtime.InteropServices;

namespace BobbleRally.Desktop;

/// <summary>The last word of a game that can't go on: where the player has started it, or in a box when that was no place for texts.</summary>
internal sealed class Complaint(LastLog lastLog)
{
    private const uint k_errorSign = 0x10;

    /// <summary>The player looks at a window. Off for a game that works without one, or for another program.</summary>
    public bool HasBox { get; set; }

    public int Make(string problem, int exitCode)
    {
        Console.Error.WriteLine(problem);
        if (!HasBox) return exitCode;
        if (!OperatingSystem.IsWindows())
        {
            if (Console.IsErrorRedirected) ComplaintBox.Open(problem, lastLog.ToldIn);
        }
        else if (Console.OpenStandardError() == Stream.Null) _ = MessageBox(0, problem, "Bobble Rally", k_errorSign);
        return exitCode;
    }

    [DllImport("user32.dll", CharSet = CharSet.Unicode)]
    private static extern int MessageBox(nint owner, string text, string title, uint kind);
}
