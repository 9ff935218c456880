using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Most of the code that has run so far is of no more use: the shaders' compiler above all, and whatever opens a window. It counts as the
/// program's memory until somebody says that it may go. What runs again comes back by itself, mostly from the system's own memory.
/// </summary>
internal static partial class IdleCode
{
    private const string k_map = "/proc/self/smaps";       // only Linux has it
    private const int k_notNeeded = 4;

    /// <summary>It takes some milliseconds, on any thread.</summary>
    public static void Forget()
    {
        if (!File.Exists(k_map)) return;
        foreach (var (start, length) in Find(File.ReadLines(k_map))) _ = madvise(start, length, k_notNeeded);
    }

    /// <summary>All code that is as it stands in its file. Where a debugger or a hook has changed some, the change would be lost.</summary>
    internal static IEnumerable<(nint Start, nint Length)> Find(IEnumerable<string> map)
    {
        string? code = null;
        foreach (string line in map)
        {
            if (line.Contains(" r-xp ")) code = line;
            else if (line.StartsWith("Anonymous:", StringComparison.Ordinal) || line.StartsWith("Swap:", StringComparison.Ordinal))
                code = line.EndsWith(" 0 kB", StringComparison.Ordinal) ? code : null;
            else if (line.StartsWith("VmFlags:", StringComparison.Ordinal) && code != null)
            {
                yield return RangeOf(code);
                code = null;
            }
        }
    }

    private static (nint Start, nint Length) RangeOf(string line)
    {
        string[] ends = line[..line.IndexOf(' ')].Split('-');
        var (start, end) = (Address(ends[0]), Address(ends[1]));
        return (start, end - start);
    }

    private static nint Address(string text) => nint.Parse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture);

    [LibraryImport("libc")] private static partial int madvise(nint start, nint length, int advice);
}
