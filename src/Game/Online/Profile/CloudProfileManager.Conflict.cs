using System.Globalization;

namespace BobbleRally;

public sealed partial class CloudProfileManager
{
    public const string k_saveConflict = "SaveConflict";

    /// <summary>The file with the saved game that the player didn't choose.</summary>
    public const string k_givenUp = "copies/given-up";

    private const string k_versionKey = ProfileField.k_version, k_deviceKey = ProfileField.k_device;
    private const string k_versionOfKey = "versionOf", k_userKey = "userId", k_saveKey = "saveId", k_timeKey = "timeStamp";

    // Where the player has chosen one of two saved games. A service on another machine can make up a new one whenever it likes: if the game asked
    // again and again, the player would never get to the button for leaving it. So it asks once in each run.
    private Uri? m_answeredAt;

    /// <summary>What the player sees of both saved games before choosing one.</summary>
    public readonly record struct ConflictData(
        int CloudPremium, int LocalPremium, int CloudLifetime, int LocalLifetime, int CloudCars, int LocalCars,
        string CloudTimeStamp, string LocalTimeStamp);

    public ConflictData ConflictInfo { get; internal set; }

    /// <summary>The time of the last race. Before the first race, it is the time when the file was last written, which happens at every start.</summary>
    private static DateTime LastPlayed =>
        ReadTime(BraskPlayerPrefs.LocalPrefs.GetString(k_timeKey, "")) ?? BraskPlayerPrefs.LocalPrefs.LastWriteAccessUTC.ToUniversalTime();

    /// <summary>The service's version that the saved game on this machine corresponds to.</summary>
    private static int LocalVersion => BraskPlayerPrefs.GetInt(k_versionKey, 0, bUseCloudIfAvailable: false);

    private static string LocalSaveId => BraskPlayerPrefs.LocalPrefs.GetString(k_saveKey, "");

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

    private void TakeLocal()
    {
        FollowService();
        m_profile = ReadLocal();
        BraskPlayerPrefs.MarkResolved();
        m_resaveProfile = true;
    }

    /// <summary>Replaces the saved game of this machine by that of the service.</summary>
    public void ResolveConflictTakeCloudPrefs()
    {
        BraskCore.Log("CloudProfileManager: ResolveConflictTakeCloud");
        m_answeredAt = ServiceMove.Place;
        if (IsAvailable)
        {
            BraskPlayerPrefs.BackupTo(k_givenUp);
            m_givenUpHere = ReadLocal().ToDocument();
            CopyServerToLocal(m_profile, clearLocal: true);
        }
        else BraskPlayerPrefs.MarkResolved();       // there is no saved game at the service that could be taken
    }

    private void RaiseConflict(string reason)
    {
        BraskCore.Log($"CloudProfileManager: {reason} - local v{LocalVersion} vs server v{m_version}");
        BraskPlayerPrefs.ConflictInProgress = true;
        BraskPlayerPrefs.Get.RaiseCloudPrefsConflict();
        if (BraskPlayerPrefs.ConflictInProgress) BraskPlayerPrefs.MarkUnresolved();
    }

    /// <summary>Notes in the saved game of this machine which version of the service it continues, and which player it belongs to.</summary>
    private void FollowService()
    {
        BraskPlayerPrefs.SetInt(k_versionOfKey + BraskBackend.Get.UserId, m_version, bUseCloudIfAvailable: false);
        BraskPlayerPrefs.SetInt(k_versionKey, m_version, bUseCloudIfAvailable: false);
        BraskPlayerPrefs.SetString(k_userKey, BraskBackend.Get.UserId, bUseCloudIfAvailable: false);
    }

    /// <summary>
    /// The player has been at another service meanwhile, where each has another id. Nobody has saved here since then.
    /// </summary>
    private bool HasReturned() => LocalVersionOf(m_profile.Get(k_userKey, "")) == m_version;

    private static int LocalVersionOf(string user) => BraskPlayerPrefs.GetInt(k_versionOfKey + user, -1, bUseCloudIfAvailable: false);

    /// <summary>
    /// No other machine has saved since this one last did or last took over the service's saved game. This machine may be one version behind, if the
    /// game ended before the reply to its last save. The id of that save tells it from a copy of the data folder, which has the same device id.
    /// </summary>
    private bool HasAllOfService()
    {
        string user = BraskPlayerPrefs.LocalPrefs.GetString(k_userKey, "");
        if (user != "" && user != m_profile.Get(k_userKey, "")) return false;
        return user != "" && LocalVersion == m_version
            || LocalVersion + 1 >= m_version && BraskCore.DeviceIdentifier() == m_profile.Get(k_deviceKey, "") && LocalSaveId == m_profile.Get(k_saveKey, "");
    }

    /// <summary>Gives the next save an id, on this machine and at the service. It stays the same until the service has stored that save.</summary>
    private string NameSave()
    {
        string prefix = $"{m_version + 1}-";
        if (!LocalSaveId.StartsWith(prefix, StringComparison.Ordinal))
            BraskPlayerPrefs.SetString(k_saveKey, prefix + Guid.NewGuid().ToString("N")[..8], bUseCloudIfAvailable: false);
        return LocalSaveId;
    }

    /// <summary>The file on this machine was damaged, and its older copy was loaded, which is behind the last save that this machine has sent.</summary>
    private bool HasForgotten() =>
        World.Own<SavedGameChoice>().Place > 0 && m_version > LocalVersion && Game.Level is not { HasRaceStarted: true }
        && BraskCore.DeviceIdentifier() == m_profile.Get(k_deviceKey, "") && BraskBackend.Get.UserId == m_profile.Get(k_userKey, "");

    private void OnConflict()
    {
        if (AutoResolutionEnabled && HasForgotten())
        {
            BraskCore.Log("CloudProfileManager: taking back what was saved last");
            CopyServerToLocal(m_profile, clearLocal: true);
            return;
        }
        if (m_version == 0 || AutoResolutionEnabled && (HasAllOfService() || HasReturned()))
        {
            BraskCore.Log("CloudProfileManager: auto-resolving");
            TakeLocal();
            return;
        }
        if (ServiceMove.Place is { } place && place == m_answeredAt)
        {
            BraskCore.Log("CloudProfileManager: the player has answered already");
            IsAvailable = false;
            BraskPlayerPrefs.MarkResolved();
            return;
        }
        ConflictInfo = Compare();       // the popup opens as soon as it may
    }

    private ConflictData Compare()
    {
        var local = BraskPlayerPrefs.LocalPrefs;
        const string Premium = "Premium", Earnings = "LifetimeEarnings", Cars = "NumCarsOwned";
        return new(
            m_profile.Get(Premium, 0), local.GetInt(Premium, 0),
            m_profile.Get(Earnings, 0), local.GetInt(Earnings, 0),
            m_profile.Get(Cars, 0), local.GetInt(Cars, 0),
            ReadTime(m_profile.Get(k_timeKey, "")) is { } saved ? Show(saved) : "",
            Show(LastPlayed));
    }

    private void NoteTimeOfRace() => BraskPlayerPrefs.SetString(k_timeKey, WriteTime(World.Time.UtcNow.UtcDateTime), bUseCloudIfAvailable: false);

    private static string WriteTime(DateTime time) => time.BraskToUnixTimestamp().ToString("G15", CultureInfo.InvariantCulture);

    private static DateTime? ReadTime(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double seconds) && Math.Abs(seconds) < 1e10
            ? seconds.BraskUnixTimestampToDateTime()
            : null;

    private static string Show(DateTime time) => time.ToLocalTime().ToString("g", Localisation.Here.Culture);

    private static CloudProfile ReadLocal()
    {
        var profile = new CloudProfile();
        foreach (var (key, value) in BraskPlayerPrefs.LocalPrefs)
        {
            if (MachineKey.Is(key)) continue;
            if (value is int whole) profile.Set(key, whole);
            else if (value is float number) profile.Set(key, number);
            else if (value is bool flag) profile.Set(key, flag);
            else if (value is string text) profile.Set(key, text);
        }
        return profile;
    }

    private static void CopyServerToLocal(CloudProfile cloud, bool clearLocal)
    {
        BraskPlayerPrefs.LocalPrefs.Take(cloud.Entries, clearLocal);
        BraskPlayerPrefs.MarkResolved();
        BraskCore.Log("CloudProfileManager: firing PrefsUpdatedEvent...");
        BraskPlayerPrefs.Get.RaisePrefsUpdated();
    }
}
