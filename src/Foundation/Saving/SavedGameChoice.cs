using Engine;

namespace BobbleRally;

/// <summary>
/// With which saved game a start is made. When the newest is of no use, or the game can't start with it, a copy takes its place: the one before
/// the last save first, then those of the week. The last choice is a new game. No file is touched before the game has started.
/// </summary>
public sealed class SavedGameChoice
{
    /// <summary>0 is the newest, and behind it come its copies.</summary>
    public int Place { get; set; }

    /// <summary>There is nothing left to try after this one.</summary>
    public bool IsLast { get; private set; } = true;

    /// <summary>The game couldn't start with it.</summary>
    public bool HasFailed { get; set; }

    internal void Make(Prefs saved)
    {
        var copies = FindCopies(saved).ToList();
        if (Place > 0 || !saved.HasLoaded)
        {
            int first = Math.Max(Place - 1, 0);
            Place = 1 + first + saved.LoadInstead(copies.Skip(first));
        }
        IsLast = !saved.HasLoaded;
    }

    // Who has deleted the saved game doesn't want last week's.
    private static IEnumerable<SafeFile> FindCopies(Prefs saved)
    {
        if (saved.Previous is { Exists: true } previous) yield return previous;
        if (!saved.HasFile) yield break;
        var days = Enum.GetValues<DayOfWeek>().Select(day => new SafeFile(Prefs.BuildPath(BraskPlayerPrefs.CopyOf(day))!));
        foreach (var copy in days.Where(copy => copy.Exists).OrderByDescending(copy => copy.WrittenUtc)) yield return copy;
    }
}
