using System.Globalization;

namespace BobbleRally;

public sealed partial class CloudProfileManager
{
    public const string k_saveConflict = "SaveConflict";

    /// <summary>The saved game that the player has given up for the other.</summary>
    public const string k_givenUp = "copies/given-up";

    private const string k_versionKey = "version", k_userKey = "userId", k_deviceKey = "device", k_saveKey = "saveId", k_timeKey = "timeStamp";

    /// <summary>What the player sees of the two profiles before choosing one.</summary>
    public readonly record struct ConflictData(
        int CloudPremium, int LocalPremium, int CloudLifetime, int LocalLifetime, int CloudCars, int LocalCars,
        string CloudTimeStamp, string LocalTimeStamp);

    public ConflictData ConflictInfo { get; internal set; }

    /// <summary>
    /// Of the last race in the saved game of this machine. Its file is written at every start, so that one's time serves only who hasn't raced.
    /// </summary>
    private static DateTime LastPlayed =>
        ReadTime(BraskPlayerPrefs.LocalPrefs.GetString(k_timeKey, "")) ?? BraskPlayerPrefs.LocalPrefs.LastWriteAccessUTC.ToUniversalTime();

    /// <summary>Of the profile from which the one here has come, or which it has become.</summary>
    private static int LocalVersion => BraskPlayerPrefs.GetInt(k_versionKey, 0, bUseCloudIfAvailable: false);

    private static string LocalSaveId => BraskPlayerPrefs.LocalPrefs.GetString(k_saveKey, "");

    public void ShowConflictPopup() => Game.ScreenManager.OpenPopup(k_saveConflict);

    /// <summary>For developers: as if another machine had saved, too.</summary>
    internal void TestConflict()
    {
        ConflictInfo = Compare();
        ShowConflictPopup();
    }

    /// <summary>The saved game of this machine goes on, and the service gets it.</summary>
    public void ResolveConflictTakeLocalPrefs()
    {
        BraskCore.Log("CloudProfileManager: ResolveConflictTakeLocal");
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

    /// <summary>The saved game of the service takes the place of the one on this machine.</summary>
    public void ResolveConflictTakeCloudPrefs()
    {
        BraskCore.Log("CloudProfileManager: ResolveConflictTakeCloud");
        if (IsAvailable)
        {
            BraskPlayerPrefs.BackupTo(k_givenUp);
            m_givenUpHere = ReadLocal().ToDocument();
            CopyServerToLocal(m_profile, clearLocal: true);
        }
        else BraskPlayerPrefs.MarkResolved();       // nothing is no saved game
    }

    private void RaiseConflict(string reason)
    {
        BraskCore.Log($"CloudProfileManager: {reason} - local v{LocalVersion} vs server v{m_version}");
        BraskPlayerPrefs.ConflictInProgress = true;
        BraskPlayerPrefs.Get.RaiseCloudPrefsConflict();
        if (BraskPlayerPrefs.ConflictInProgress) BraskPlayerPrefs.MarkUnresolved();
    }

    /// <summary>The saved game of this machine knows which one of the service it goes on from, and whose that is.</summary>
    private void FollowService()
    {
        BraskPlayerPrefs.SetInt(k_versionKey, m_version, bUseCloudIfAvailable: false);
        BraskPlayerPrefs.SetString(k_userKey, BraskBackend.Get.UserId, bUseCloudIfAvailable: false);
    }

    /// <summary>
    /// No other machine has saved since this one did, or since it took over what the other had saved. If the game ended before it heard of
    /// its last save, it is one version behind. A copy of the data folder has the same device, but not the same last save.
    /// </summary>
    private bool HasAllOfService()
    {
        string user = BraskPlayerPrefs.LocalPrefs.GetString(k_userKey, "");
        if (user != "" && user != m_profile.Get(k_userKey, "")) return false;
        return user != "" && LocalVersion == m_version
            || LocalVersion + 1 >= m_version && BraskCore.DeviceIdentifier() == m_profile.Get(k_deviceKey, "") && LocalSaveId == m_profile.Get(k_saveKey, "");
    }

    /// <summary>Names the next save, here and at the service. It stays the same until the service has taken it.</summary>
    private string NameSave()
    {
        string prefix = $"{m_version + 1}-";
        if (!LocalSaveId.StartsWith(prefix, StringComparison.Ordinal))
            BraskPlayerPrefs.SetString(k_saveKey, prefix + Guid.NewGuid().ToString("N")[..8], bUseCloudIfAvailable: false);
        return LocalSaveId;
    }

    /// <summary>The file here was damaged, and its copy is older than what this very machine has told the service.</summary>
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
        if (m_version == 0 || AutoResolutionEnabled && HasAllOfService())
        {
            BraskCore.Log("CloudProfileManager: auto-resolving");
            TakeLocal();
            return;
        }
        ConflictInfo = Compare();       // the popup follows as soon as it may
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
            ? seconds.BraskUnixTimestampToDateTime() : null;

    private static string Show(DateTime time) => time.ToLocalTime().ToString("g", Localisation.Here.Culture);

    private static CloudProfile ReadLocal()
    {
        var profile = new CloudProfile();
        foreach (var (key, value) in BraskPlayerPrefs.LocalPrefs)
        {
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
