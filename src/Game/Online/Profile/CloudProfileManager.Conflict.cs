using System.Globalization;

namespace BobbleRally;

public sealed partial class CloudProfileManager
{
    public const string k_saveConflict = "SaveConflict";

    /// <summary>The file with the saved game that the player didn't choose.</summary>
    public const string k_givenUp = "copies/given-up";

    /// <summary>The file with the player's own saved game, from before that of a service on another machine took its place.</summary>
    private const string k_own = "copies/own";

    private const string k_versionKey = ProfileField.k_version, k_deviceKey = ProfileField.k_device, k_timeKey = "timeStamp";

    // Where the player has chosen one of two saved games. A service on another machine can make up a new one whenever it likes: if the game asked
    // again and again, the player would never get to the button for leaving it. So it asks once in each run.
    private Uri? m_answeredAt;

    // In this run, it is clear which saved game counts.
    private bool m_hasSettled;

    /// <summary>What the player sees of both saved games before choosing one.</summary>
    public readonly record struct ConflictData(
        int CloudPremium, int LocalPremium, int CloudLifetime, int LocalLifetime, int CloudCars, int LocalCars,
        string CloudTimeStamp, string LocalTimeStamp)
    {
        public IReadOnlyList<Truck> CloudTrucks { get => field ?? []; init; }
        public IReadOnlyList<Truck> LocalTrucks { get => field ?? []; init; }

        /// <summary>The service from which it comes. Null: it was played on this machine.</summary>
        public string? CloudOrigin { get; init; }

        /// <inheritdoc cref="CloudOrigin"/>
        public string? LocalOrigin { get; init; }
    }

    public ConflictData ConflictInfo { get; internal set; }

    /// <summary>The time of the last race. Before the first race, it is the time when the file was last written, which happens at every start.</summary>
    private static DateTime LastPlayed =>
        ReadTime(BraskPlayerPrefs.LocalPrefs.GetString(k_timeKey, "")) ?? BraskPlayerPrefs.LocalPrefs.LastWriteAccessUTC.ToUniversalTime();

    public void ShowConflictPopup() => Game.ScreenManager.OpenPopup(k_saveConflict);

    /// <summary>For developers: pretends that another machine has saved, too.</summary>
    internal void TestConflict()
    {
        ConflictInfo = Compare();
        ShowConflictPopup();
    }

    /// <summary>Keeps the saved game of this machine and sends it to the service.</summary>
    public void ResolveConflictTakeLocalPrefs()
    {
        BraskCore.Log("CloudProfileManager: ResolveConflictTakeLocal");
        m_answeredAt = ServiceMove.Place;
        if (m_version > 0)
        {
            new Prefs(k_givenUp, false).Take(m_profile.Entries, isWhole: true);
            m_givesUpOther = true;
        }
        TakeLocal();
    }

    /// <summary>Replaces the saved game of this machine by that of the service.</summary>
    public void ResolveConflictTakeCloudPrefs()
    {
        BraskCore.Log("CloudProfileManager: ResolveConflictTakeCloud");
        m_answeredAt = ServiceMove.Place;
        if (!IsAvailable)
        {
            BraskPlayerPrefs.MarkResolved();       // there is no saved game at the service that could be taken
            return;
        }
        BraskPlayerPrefs.BackupTo(k_givenUp);
        m_givenUpHere = CloudProfile.Copy(BraskPlayerPrefs.LocalPrefs).ToDocument();
        if (ServiceMove.Place is { } place) LeaveOwn(place);
        ProfileNotes.Forget();
        TakeCloud();
        if (m_state == State.Idle) SaveProfile();
    }

    /// <summary>A player who does this again hasn't their own saved game any more, so the first copy stays.</summary>
    private static void LeaveOwn(Uri place)
    {
        if (ProfileNotes.Origin == "") BraskPlayerPrefs.BackupTo(k_own);
        ProfileNotes.Origin = place.IdnHost;
    }

    /// <summary>The file on this machine was damaged, and its own service has what this machine saved last.</summary>
    private bool HasForgotten =>
        MayReplace && !m_hasSettled && BraskPlayerPrefs.LocalPrefs.WasDamaged && m_version > ProfileNotes.Version && m_profile.IsFromHere
        && Game.Level is not { HasRaceStarted: true };

    private void RaiseConflict(string reason)
    {
        BraskCore.Log($"CloudProfileManager: {reason} - local v{ProfileNotes.Version} vs server v{m_version}");
        BraskPlayerPrefs.ConflictInProgress = true;
        BraskPlayerPrefs.Get.RaiseCloudPrefsConflict();
        if (BraskPlayerPrefs.ConflictInProgress) BraskPlayerPrefs.MarkUnresolved();
    }

    private void OnConflict()
    {
        bool isBack = FindOwn();
        if (!isBack && (m_version == 0 || AutoResolutionEnabled && ProfileNotes.HaveAllOf(m_profile)))
        {
            BraskCore.Log("CloudProfileManager: auto-resolving");
            TakeLocal();
        }
        else if (!isBack && AutoResolutionEnabled && HasForgotten)
        {
            BraskCore.Log("CloudProfileManager: taking back what was saved last");
            TakeCloud();
        }
        else if (ServiceMove.Place is { } place && place == m_answeredAt)
        {
            BraskCore.Log("CloudProfileManager: the player has answered already");
            IsAvailable = false;
            BraskPlayerPrefs.MarkResolved();
        }
        else ConflictInfo = Compare(isBack);       // the popup opens as soon as it may
    }

    /// <summary>
    /// The player comes home with the saved game of another service. They can have back their own as it was before, which is more than the service here
    /// knows of it.
    /// </summary>
    private bool FindOwn()
    {
        if (!MayReplace || ProfileNotes.Origin == "" || new Prefs(k_own, false) is not { HasLoaded: true } own) return false;
        m_profile = CloudProfile.Copy(own);
        m_profile.Version = m_version;
        if (!m_profile.Has(k_timeKey)) m_profile.Set(k_timeKey, WriteTime(own.LastWriteAccessUTC));
        return true;
    }

    private void TakeLocal()
    {
        FollowService();
        m_profile = CloudProfile.Copy(BraskPlayerPrefs.LocalPrefs);
        BraskPlayerPrefs.MarkResolved();
        m_resaveProfile = true;
    }

    // All of it is in the file at once, so that nobody is asked again after a crash.
    private void TakeCloud()
    {
        FollowService();
        CopyServerToLocal(m_profile, clearLocal: true);
    }

    /// <summary>From now on, the saved game of this machine goes on with the service's version.</summary>
    private void FollowService()
    {
        m_hasSettled = true;
        if (MayReplace) ProfileNotes.Origin = "";
        ProfileNotes.Follow(m_version);
        BraskPlayerPrefs.SetInt(k_versionKey, m_version, bUseCloudIfAvailable: false);
    }

    /// <param name="isBack">The service's saved game is the player's own, and the present one comes from another service.</param>
    private ConflictData Compare(bool isBack = false)
    {
        var local = BraskPlayerPrefs.LocalPrefs;
        const string Premium = "Premium", Earnings = "LifetimeEarnings", Cars = "NumCarsOwned";
        return new(
            m_profile.Get(Premium, 0), local.GetInt(Premium, 0),
            m_profile.Get(Earnings, 0), local.GetInt(Earnings, 0),
            m_profile.Get(Cars, 0), local.GetInt(Cars, 0),
            ReadTime(m_profile.Get(k_timeKey, "")) is { } saved ? Show(saved) : "",
            Show(LastPlayed))
        {
            CloudTrucks = Game.Fleet.OwnedIn(key => m_profile.Get(key, 0)),
            LocalTrucks = Game.Fleet.OwnedIn(key => local.GetInt(key, 0)),
            CloudOrigin = isBack ? null : ServiceMove.Place?.IdnHost ?? BraskCore.Localise("SAVE_ONLINE"),
            LocalOrigin = isBack ? ProfileNotes.Origin : null,
        };
    }

    private void NoteTimeOfRace() => BraskPlayerPrefs.SetString(k_timeKey, WriteTime(World.Time.UtcNow.UtcDateTime), bUseCloudIfAvailable: false);

    private static string WriteTime(DateTime time) => time.BraskToUnixTimestamp().ToString("G15", CultureInfo.InvariantCulture);

    private static DateTime? ReadTime(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double seconds) && Math.Abs(seconds) < 1e10
            ? seconds.BraskUnixTimestampToDateTime()
            : null;

    private static string Show(DateTime time) => time.ToLocalTime().ToString("g", Localisation.Here.Culture);

    private static void CopyServerToLocal(CloudProfile cloud, bool clearLocal)
    {
        BraskPlayerPrefs.LocalPrefs.Take(cloud.Entries, clearLocal);
        BraskPlayerPrefs.MarkResolved();
        BraskCore.Log("CloudProfileManager: firing PrefsUpdatedEvent...");
        BraskPlayerPrefs.Get.RaisePrefsUpdated();
    }
}
