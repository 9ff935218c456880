using Engine;

namespace BobbleRally;

/// <summary>
/// Chooses the saved game with which a start is made. The newest wins. An older copy takes its place only if the newest can't be read, or if the game
/// has started with the copy, and then failed with the newest once more. No file is touched before the player is let in.
/// </summary>
public sealed class SavedGameChoice
{
    private int? m_worked;      // the older one with which the game has started

    /// <summary>0 is the newest. Behind it come the copy before the last save, those of the week, and a new game.</summary>
    public int Place { get; set; }

    /// <summary>There is no other one behind it.</summary>
    public bool IsLast { get; private set; } = true;

    /// <summary>Nobody is let in: this start only shows whether the game can do with an older copy.</summary>
    public bool IsTrial { get; private set; }

    /// <summary>The start before has failed, too. So whatever goes wrong is forgiven as long as there is a first screen.</summary>
    public bool IsForgiving { get; private set; }

    /// <summary>This trial has come to its first screen.</summary>
    public bool HasWorked { get; set; }

    /// <summary>The start has failed, and nothing but the saved game is known that may be the reason.</summary>
    public bool IsSuspect { get; set; }

    /// <summary>The game can't start with any of them.</summary>
    public bool IsHopeless => IsSuspect && (IsLast || Place == m_worked);

    public void Follow(SavedGameChoice before)
    {
        IsForgiving = true;
        m_worked = before.HasWorked ? before.Place : before.m_worked;
        if (!before.IsSuspect) return;      // the newest again
        IsTrial = m_worked == null;
        Place = m_worked ?? before.Place + 1;
    }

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

    // A player who has deleted the saved game doesn't want last week's.
    private static IEnumerable<SafeFile> FindCopies(Prefs saved)
    {
        if (saved.Previous is { Exists: true } previous) yield return previous;
        if (!saved.HasFile) yield break;
        var days = Enum.GetValues<DayOfWeek>().Select(day => new SafeFile(Prefs.BuildPath(BraskPlayerPrefs.CopyOf(day))!));
        foreach (var copy in days.Where(copy => copy.Exists).OrderByDescending(copy => copy.WrittenUtc)) yield return copy;
    }
}
