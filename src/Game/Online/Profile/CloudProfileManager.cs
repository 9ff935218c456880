// Keeps a copy of the player's saved game at the online service. This file decides when it is loaded and sent.
//   CloudProfileManager.Values      lets the game read and write values of that copy
//   CloudProfileManager.Replies     handles the service's replies
//   CloudProfileManager.Conflict    decides which saved game counts when the two differ
//   CloudProfile                    the document itself
//   ProfileNotes                    what this machine remembers of those at each service
using System.Collections;
using Engine;

namespace BobbleRally;

public sealed partial class CloudProfileManager : Component, BraskPlayerPrefs.ICloudPrefsProvider
{
    private CloudProfile m_profile = new();
    private bool m_reloadProfile, m_resaveProfile;

    /// <summary>
    /// The service's saved game isn't an earlier state of this one, but a different one. The service is asked to keep a copy before replacing it.
    /// </summary>
    private bool m_givesUpOther;

    /// <summary>
    /// The saved game of this machine from before the player chose that of the service. It is sent with the
    /// next save, so that the service keeps a copy.
    /// </summary>
    private Dictionary<string, object?>? m_givenUpHere;

    // Nobody knows whether the last save has arrived.
    private bool m_isUnsure;

    private int m_version;
    private double m_nextLoad;

    private enum State { Init, Loading, Saving, Idle }

    private State m_state;

    /// <summary>The copy has been loaded.</summary>
    public bool IsAvailable { get; private set; }

    public bool IsSignedIn => BraskBackend.Get.IsLoggedIn;

    /// <summary>The service is still to get what has changed.</summary>
    public bool IsSaving => IsAvailable && IsSignedIn && !BraskPlayerPrefs.ConflictInProgress && (m_state != State.Idle || m_resaveProfile);

    /// <summary>True during a race, when nothing is sent.</summary>
    public bool SyncPaused { get; set; }

    /// <summary>False: the player is asked to choose whenever a saved game has been loaded, even if it was saved by this machine.</summary>
    public bool AutoResolutionEnabled { get; set; } = true;

    /// <summary>The player whose saved game was requested last.</summary>
    public string LastUserIdLoaded { get; private set; } = "";

    // The popup waits until no race is running and nothing else covers the screen.
    private static bool CanShowPopup =>
        Game.ScreenManager.FocusedScreen is { } screen
        && !Game.ScreenManager.IsPopupShowing
        && screen.Owner.Name is not (Game.k_parentScreenName or Game.k_facebookPromptScreenName or Game.k_ageGateScreenName)
        && Game.Level is not { HasRaceStarted: true };

    public void ReloadProfile()
    {
        BraskCore.Log("Requesting reload profile");
        m_reloadProfile = true;
    }

    /// <summary>The player has gone to another service. Whatever the last one still wanted to know is of no interest any more.</summary>
    public void ChangeService()
    {
        IsAvailable = m_resaveProfile = m_isUnsure = m_givesUpOther = false;
        m_givenUpHere = null;
        LastUserIdLoaded = "";
        AutoResolutionEnabled = true;
        BraskPlayerPrefs.MarkResolved();
        m_nextLoad = 0;
        ReloadProfile();
    }

    /// <summary>Sends the saved game, or loads it if that hasn't happened yet.</summary>
    public void Sync()
    {
        if (IsAvailable) SaveProfile();
        else LoadProfile();
    }

    protected override void OnCreated()
    {
        BraskPlayerPrefs.Get.CloudPrefsConflictEvent += OnConflict;
        EventRouter.Global.Subscribe(() => SyncPaused = true, GameEventCode.Race_Started);
        foreach (var end in (ReadOnlySpan<GameEventCode>)[GameEventCode.Race_Saved, GameEventCode.Level_Reset, GameEventCode.Level_Quit])
            EventRouter.Global.Subscribe(() => SyncPaused = false, end);
        EventRouter.Global.Subscribe(NoteTimeOfRace, GameEventCode.Race_Saved);
    }

    protected override void OnFrame()
    {
        if (m_state == State.Init && IsSignedIn && CanShowPopup) LoadProfile();
        if (m_state != State.Idle) return;
        if (BraskPlayerPrefs.ConflictInProgress)
        {
            // This opens the popup again if another screen has closed it.
            if (CanShowPopup) ShowConflictPopup();
        }
        else if (m_reloadProfile && Time.RealNow >= m_nextLoad && IsSignedIn)
        {
            BraskCore.Log("CloudProfileManager: Reload profile requested, triggering load");
            LoadProfile();
        }
        else if (m_resaveProfile && !SyncPaused && IsAvailable && IsSignedIn)
        {
            m_resaveProfile = false;
            SaveProfile();
        }
    }

    private void ChangeState(State state)
    {
        BraskCore.Log($"CloudProfileManager: changing state from {m_state} to {state}");
        m_state = state;
    }

    private void LoadProfile()
    {
        if (m_state is not (State.Init or State.Idle)) return;
        m_reloadProfile = m_isUnsure = false;
        ChangeState(State.Loading);
        LastUserIdLoaded = BraskBackend.Get.UserId;
        BraskBackend.Get.Execute(EventName.k_getUserProfile, OnLoaded, OnLoadFailed);
    }

    private void SaveProfile()
    {
        if (m_state != State.Idle || SyncPaused || m_reloadProfile || !IsSignedIn)
        {
            m_resaveProfile = true;
            return;
        }
        if (m_isUnsure)
        {
            LoadProfile();      // and then save
            return;
        }
        ChangeState(State.Saving);
        m_profile.Set(k_deviceKey, BraskCore.DeviceIdentifier() ?? "");
        m_profile.Set(k_timeKey, WriteTime(LastPlayed));
        m_profile.Version = m_version + 1;
        ProfileNotes.NoteSent(m_profile);
        Run(Send(m_profile.ToDocument()));
    }

    // The saved game on this machine is written first. So it is never behind the service's, and after a crash the game can go on without asking the player.
    private IEnumerator Send(Dictionary<string, object?> document)
    {
        yield return BraskPlayerPrefs.UntilSaved();
        var arguments = new Dictionary<string, object?>
        {
            [ProfileField.k_userProfile] = document,
            [ProfileField.k_keepOther] = m_givesUpOther,
            [ProfileField.k_givenUp] = m_givenUpHere,
        };
        if (!m_reloadProfile) BraskBackend.Get.Execute(EventName.k_setUserProfile, arguments, OnSaved, OnSaveFailed);
        else OnSaveFailed(0, "Another player has logged in.");
    }
}
