// When the cloud's copy and the local one disagree, the cloud stays out of use until one side has been taken. And copies of
// the whole store under another name.
namespace BobbleRally;

public sealed partial class BraskPlayerPrefs
{
    public static void MarkUnresolved()
    {
        if (Get is null) return;
        Log("BraskPlayerPrefs: cloud-local prefs conflict - disabling cloud until resolved.");
        (UseCloud, ConflictInProgress) = (false, true);
    }

    public static void MarkResolved()
    {
        if (Get is null) return;
        Log("BraskPlayerPrefs: conflict resolved - re-enabling cloud.");
        (UseCloud, ConflictInProgress) = (true, false);
    }

    public static void ResolveConflictTakeCloudPrefs()
    {
        Log("BraskPlayerPrefs: resolving conflict by taking CLOUD prefs.");
        MarkResolved();
        if (Here.Cloud is { IsAvailable: true } cloud) cloud.ResolveConflictTakeCloudPrefs();
    }

    public static void ResolveConflictTakeLocalPrefs()
    {
        Log("BraskPlayerPrefs: resolving conflict by taking LOCAL prefs.");
        MarkResolved();
        if (Here.Cloud is { IsAvailable: true } cloud) cloud.ResolveConflictTakeLocalPrefs();
    }

    public static void BackupTo(string prefsName) => CopyAndSave(LocalPrefs, new Prefs(prefsName, false));

    /// <summary>Changes nothing when there is no sound copy of that name.</summary>
    public static void RestoreFrom(string prefsName)
    {
        var copy = new Prefs(prefsName, false);
        if (copy.HasLoaded) CopyAndSave(copy, LocalPrefs);
    }

    private static void CopyAndSave(Prefs from, Prefs to)
    {
        to.Copy(from);
        to.Save(false);
    }

    private static void Log(string text) => BraskCore.Log(text, "PlayerPrefs");
}
