namespace BobbleRally.Desktop;

/// <summary>The last word of a game that can't go on: where the player has started it, or in a box when that was no place for texts.</summary>
internal sealed class Complaint(LastLog lastLog)
{
    /// <summary>The player looks at a window. Off for a game that works without one, or for another program.</summary>
    public bool HasBox { get; set; }

    /// <param name="isWhole">The game has all that it needs for a window of its own.</param>
    public int Make(string problem, int exitCode, bool isWhole = true)
    {
        Console.Error.WriteLine(problem);
        if (!HasBox || IsTextSeen) return exitCode;
        if (isWhole && !OperatingSystem.IsWindows()) ComplaintBox.Open(problem, lastLog.ToldIn);
        else SystemBox.Show(problem);
        return exitCode;
    }

    private static bool IsTextSeen => OperatingSystem.IsWindows() ? Console.OpenStandardError() != Stream.Null : !Console.IsErrorRedirected;
}
