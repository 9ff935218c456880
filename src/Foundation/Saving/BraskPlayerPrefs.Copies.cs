// When the cloud's copy and the local one disagree, the cloud stays out of use until one side has been taken. And copies of
// the whole store under other names: one for each day of the week, and one for a profile that the player has given up.
using Engine;

namespace BobbleRally;

public sealed partial class BraskPlayerPrefs
{
    public static void MarkUnresolved()
    {
        if (Get is null) return;
        Log("BraskPlayerPrefs: cloud-local prefs conflict - disabling cloud until resolved.");
        UseCloud = false;
        ConflictInProgress = true;
    }

    public static void MarkResolved()
    {
        if (Get is null) return;
        Log("BraskPlayerPrefs: conflict resolved - re-enabling cloud.");
        UseCloud = true;
        ConflictInProgress = false;
    }

    [ForPhones] public static void ResolveConflictTakeCloudPrefs()
    {
        Log("BraskPlayerPrefs: resolving conflict by taking CLOUD prefs.");
        MarkResolved();
        if (Here.Cloud is { IsAvailable: true } cloud) cloud.ResolveConflictTakeCloudPrefs();
    }

    [ForPhones] public static void ResolveConflictTakeLocalPrefs()
    {
        Log("BraskPlayerPrefs: resolving conflict by taking LOCAL prefs.");
        MarkResolved();
        if (Here.Cloud is { IsAvailable: true } cloud) cloud.ResolveConflictTakeLocalPrefs();
    }

    /// <summary>Written by another thread while the game goes on.</summary>
    public static void BackupTo(string prefsName)
    {
        if (Prefs.BuildPath(prefsName) is { } path) LocalPrefs.BackupTo(new SafeFile(path));
    }

    /// <summary>Changes nothing when there is no sound copy of that name.</summary>
    [ForPhones] public static void RestoreFrom(string prefsName)
    {
        var copy = new Prefs(prefsName, false);
        if (!copy.HasLoaded) return;
        LocalPrefs.Copy(copy);
        LocalPrefs.Save(false);
    }

    /// <summary>As the first save of this day of the week has left it.</summary>
    public static string CopyOf(DayOfWeek day) => $"copies/{day}";

    private void KeepCopyOfDay()
    {
        var today = Time.UtcNow.UtcDateTime.Date;
        if (m_lastCopy == today) return;
        m_lastCopy = today;
        string name = CopyOf(today.DayOfWeek);
        if (Prefs.BuildPath(name) is { } path && new SafeFile(path).WrittenUtc.Date != today) BackupTo(name);
    }

    private static void Log(string text) => BraskCore.Log(text, "PlayerPrefs");
}
