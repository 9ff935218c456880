// The player's saved game at the online service, beside the one on this machine. This file: when it is fetched and sent.
//   CloudProfileManager.Values      what the saved game's store reads and writes in it
//   CloudProfileManager.Replies     what the service says
//   CloudProfileManager.Conflict    which of the two counts when they differ
//   CloudProfile                    the document itself
using System.Collections;
using System.Globalization;
using Engine;

namespace BobbleRally;

public sealed partial class CloudProfileManager : Component, BraskPlayerPrefs.ICloudPrefsProvider
{
    private const double k_patience = 30;       // seconds between a fetch that has failed and the next

    private CloudProfile m_profile = new();
    private bool m_reloadProfile, m_resaveProfile;

    /// <summary>What the service has is no older state of this saved game, but another one. It is asked to keep a copy.</summary>
    private bool m_givesUpOther;

    /// <summary>What was on this machine before the player has chosen the service's. It gets a copy with the next save.</summary>
    private Dictionary<string, object?>? m_givenUpHere;

    private int m_version;
    private double m_nextLoad;

    private enum State { Init, Loading, Saving, Idle }

    private State m_state;

    /// <summary>A profile is here.</summary>
    public bool IsAvailable { get; private set; }

    public bool IsSignedIn => BraskBackend.Get.IsLoggedIn;

    /// <summary>Nothing is sent in the middle of a race.</summary>
    public bool SyncPaused { get; set; }

    /// <summary>Off: the player is asked about the next profile that comes, whoever has saved it.</summary>
    public bool AutoResolutionEnabled { get; set; } = true;

    /// <summary>Whose profile was asked for last.</summary>
    public string LastUserIdLoaded { get; private set; } = "";

    // It waits for its turn in front of the player: not in a race, and not on top of anything else.
    private static bool CanShowPopup =>
        Game.ScreenManager.FocusedScreen is not null and var screen
        && Game.ScreenManager is { IsPopupShowing: false }
        && screen.Owner.Name is not (Game.k_parentScreenName or Game.k_facebookPromptScreenName or Game.k_ageGateScreenName)
        && Game.Level is not { HasRaceStarted: true };

    public void ReloadProfile()
    {
        BraskCore.Log("Requesting reload profile");
        m_reloadProfile = true;
    }

    /// <summary>Sends the profile, or fetches it when there is none yet.</summary>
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
            // Also when another screen has taken the popup away.
            if (CanShowPopup) ShowConflictPopup();
        }
        else if (m_reloadProfile && Time.RealNow >= m_nextLoad && IsSignedIn)
        {
            BraskCore.Log("CloudProfileManager: Reload profile requested, triggering load");
            m_reloadProfile = false;
            LoadProfile();
        }
        else if (m_resaveProfile && !SyncPaused && IsAvailable)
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
        ChangeState(State.Loading);
        LastUserIdLoaded = BraskBackend.Get.UserId;
        BraskBackend.Get.Execute("GetUserProfile", OnLoaded, OnLoadFailed);
    }

    private void SaveProfile()
    {
        if (m_state != State.Idle || SyncPaused || m_reloadProfile)
        {
            m_resaveProfile = true;
            return;
        }
        ChangeState(State.Saving);
        m_profile.Set(k_userKey, BraskBackend.Get.UserId);
        m_profile.Set(k_deviceKey, BraskCore.DeviceIdentifier() ?? "");
        m_profile.Set(k_saveKey, NameSave());
        m_profile.Set(k_timeKey, WriteTime(LastPlayed));
        m_profile.Version = m_version + 1;
        Run(Send(m_profile.ToDocument()));
    }

    // The saved game on this machine is never behind the one at the service: after a crash it goes on without asking the player.
    private IEnumerator Send(Dictionary<string, object?> document)
    {
        yield return BraskPlayerPrefs.UntilSaved();
        var arguments = new Dictionary<string, object?> { ["userProfile"] = document, ["keepOther"] = m_givesUpOther, ["givenUp"] = m_givenUpHere };
        if (!m_reloadProfile) BraskBackend.Get.Execute("SetUserProfile", arguments, OnSaved, OnSaveFailed);
        else OnSaveFailed(0, "Another player has logged in.");
    }
}
