using Engine;

namespace BobbleRally;

/// <summary>
/// Chooses the saved game with which a start is made. When the newest is of no use, or the game fails with it again and again, a copy takes its
/// place: the one before the last save first, then those of the week. The last choice is a new game. No file is touched before the game has started.
/// </summary>
public sealed class SavedGameChoice
{
    private const int k_mostTries = 3;

    private string? m_failureBefore, m_failureOfNewer;
    private int m_tries = 1;

    /// <summary>0 is the newest, and behind it come its copies.</summary>
    public int Place { get; set; }

    /// <summary>There is no other one behind it.</summary>
    public bool IsLast { get; private set; } = true;

    /// <summary>What has gone wrong before the first screen, if anything has.</summary>
    public string? Failure { get; set; }

    /// <summary>Another saved game was no better, so whatever goes wrong is forgiven as long as there is a first screen.</summary>
    public bool IsForgiving { get; private set; }

    /// <summary>The game can't start with any of them.</summary>
    public bool IsHopeless => Failure != null && IsForgiving && IsLast;

    /// <summary>
    /// After a start that has failed, the next one is tried. A fault that doesn't come again says nothing about the saved game, and neither does one
    /// that comes with a copy, too.
    /// </summary>
    public void Follow(SavedGameChoice failed)
    {
        m_failureBefore = failed.Failure;
        bool comesAgain = failed.Failure == failed.m_failureBefore;
        if (!failed.IsForgiving && !comesAgain && failed.m_tries < k_mostTries) TryAgain(failed);
        else if (!failed.IsForgiving && (failed.IsLast || failed.Failure == failed.m_failureOfNewer)) IsForgiving = true;
        else GoBehind(failed);
    }

    private void TryAgain(SavedGameChoice failed)
    {
        Place = failed.Place;
        m_tries = failed.m_tries + 1;
        m_failureOfNewer = failed.m_failureOfNewer;
    }

    private void GoBehind(SavedGameChoice failed)
    {
        Place = failed.Place + 1;
        IsForgiving = failed.IsForgiving;
        m_failureOfNewer = failed.Failure;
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
