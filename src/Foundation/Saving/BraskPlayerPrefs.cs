// The one way to everything that is saved of the player: always in the local store, and in the cloud's copy as well for keys
// that the caller flags, while there is one.
using System.Collections;
using Engine;

namespace BobbleRally;

// Last in every callback, so that what others change at the end of a frame, or when the game closes, is still saved.
[Order(10000)]
public sealed partial class BraskPlayerPrefs : BraskSingleton<BraskPlayerPrefs>
{
    private const string k_sLocalPrefsName = "user";
    private const double k_secondsBetweenSaves = 1, k_secondsInRace = 4, k_secondsUntilNews = 3;

    private double m_lastSave = double.MinValue, m_lastWell;
    private DateTime m_lastCopy;
    private bool m_hasReportedProblem;

    public event Action? CloudPrefsConflictEvent;

    /// <summary>The cloud's values have replaced the local ones: all code that holds saved values reads them again.</summary>
    public event Action? PrefsUpdatedEvent;

    /// <summary>Raised once: what the player does now may be lost when the game ends.</summary>
    public event Action? SavingFailed;

    /// <summary>Raised once, when the store comes up, so that the owner of the cloud's copy can install it.</summary>
    public static event Action? RequestCloudPrefsInstance
    {
        add => Here.RequestCloud += value;
        remove => Here.RequestCloud -= value;
    }

    public static Prefs LocalPrefs => Here.LocalPrefs!;

    public static bool UseCloud { get => Here.UseCloud; set => Here.UseCloud = value; }

    /// <summary>What the cloud lacks is read from the local store.</summary>
    public static bool UseLocalFallThru { get => Here.UseLocalFallThru; set => Here.UseLocalFallThru = value; }

    public static bool ConflictInProgress { get => Here.ConflictInProgress; set => Here.ConflictInProgress = value; }

    private static Shared Here => World.Current.Own<Shared>();

    /// <summary>The player's saved game was written under this device id.</summary>
    internal static bool IsSavedBy(string deviceId) => Prefs.IsSavedBy(k_sLocalPrefsName, deviceId);

    /// <summary>There is one, and it was written under another id, or is damaged. When it can't be read now either, nobody knows.</summary>
    internal static bool IsSavedByOther(string deviceId)
    {
        try { return Prefs.HasFileFor(k_sLocalPrefsName) && !IsSavedBy(deviceId); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { return false; }
    }

    /// <summary>Somebody who once started the game as an administrator may no longer reach what it saved then. No other advice would help.</summary>
    internal static void GiveUp(World world, string textKey, Exception problem) =>
        world.GiveUp(BraskCore.LocaliseFormat(problem is UnauthorizedAccessException ? "LAST_WORDS_FORBIDDEN" : textKey, problem.Message));

    public static void SetCloudPrefsInstance(ICloudPrefsProvider? instance) => Here.Cloud = instance;

    /// <summary>For changes that the cloud should have at once. The file follows at the end of the frame.</summary>
    public static void CloudSync()
    {
        if (Get == null) return;
        if (Here is { Cloud: { IsAvailable: true } cloud, UseCloud: true }) cloud.Sync();
    }

    /// <summary>The last time went well.</summary>
    public static bool CanSave => Here.LocalPrefs is null or { Problem: null };

    /// <summary>
    /// For a routine that goes on when all that has changed in this frame is in the file. Told to others earlier, it may be more than the
    /// player still has if the game breaks down now.
    /// </summary>
    public static IEnumerator UntilSaved()
    {
        do yield return null;
        while (World.Current.IsStarting || Prefs.m_blockAutoSave || LocalPrefs.IsSaving);
        LocalPrefs.Save(force: false);
        while (LocalPrefs.IsSaving) yield return null;
    }

    public void RaiseCloudPrefsConflict() => CloudPrefsConflictEvent?.Invoke();

    public void RaisePrefsUpdated() => PrefsUpdatedEvent?.Invoke();

    protected override void OnCreated()
    {
        Here.LocalPrefs = LoadPlayer();
        Here.RequestCloud?.Invoke();
        Log($"BraskPlayerPrefs: Cloud storage is {(Here.Cloud is { IsAvailable: true } ? "AVAILABLE" : "UNAVAILABLE")}");
    }

    // Not after every change: coins and stunts come many times a second.
    protected override void OnFrameEnd()
    {
        LookForProblem();
        // A race that has just ended needn't wait as long as one that is still driven.
        double pause = Prefs.m_blockAutoSave ? k_secondsInRace : k_secondsBetweenSaves;
        if (World.IsStarting || !LocalPrefs.Dirty || Time.RealNow < m_lastSave + pause) return;
        LocalPrefs.SaveMeanwhile();
        m_lastSave = Time.RealNow;
        if (!Prefs.m_blockAutoSave) KeepCopyOfDay();
    }

    protected override void OnBackground()
    {
        if (World.IsInBackground) LocalPrefs.Save(true);
    }

    // Also when nothing has changed: the last save may still be on its way, and the program would end without it.
    protected override void OnQuit()
    {
        LocalPrefs.Save(true);
        if (World.DiskWriter.WriteRest() is { } problem && World.Failure == null) GiveUp(World, "LAST_WORDS_UNSAVED", problem);
    }

    // Another program may hold the file for a moment. Then it is written a little later, and the player needn't know.
    private void LookForProblem()
    {
        if (CanSave) m_lastWell = Time.RealNow;
        if (m_hasReportedProblem || Time.RealNow < m_lastWell + k_secondsUntilNews) return;
        m_hasReportedProblem = true;
        SavingFailed?.Invoke();
    }

    private static Prefs LoadPlayer()
    {
        var prefs = new Prefs(k_sLocalPrefsName, false);
        if (prefs.Problem == null) World.Current.Own<SavedGameChoice>().Make(prefs);
        // A player who went on without it would lose all that is played now.
        if (prefs.Problem is { } problem) GiveUp(World.Current, "LAST_WORDS_UNREADABLE", problem);
        SavedGameSteps.BringUpToDate(prefs);
        return prefs;
    }

    private sealed class Shared
    {
        public Prefs? LocalPrefs;
        public ICloudPrefsProvider? Cloud;
        public Action? RequestCloud;
        public bool UseCloud = true, UseLocalFallThru = true, ConflictInProgress;
    }
}
