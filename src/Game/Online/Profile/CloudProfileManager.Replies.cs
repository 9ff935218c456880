/*
 * Handles the replies to the requests that LoadProfile and Send make. Each callback ends in
 * State.Idle, without which OnFrame would start no further load or save. A loaded document
 * replaces m_profile and m_version, then leads to ResolveConflictTakeCloudPrefs or RaiseConflict.
 * A save answered with k_success or k_force moves m_version on by one, while k_sync brings the
 * service's own profile and raises a conflict.
 */
namespace BobbleRally;

public sealed partial class CloudProfileManager
{
    /// <summary>A service to which anybody may have invited the player must not change the saved game of this machine unasked.</summary>
    private static bool MayReplace => ServiceMove.Place == null;

    private void OnLoaded(IReadOnlyDictionary<string, object?>? reply)
    {
        try
        {
            TakeLoaded(reply ?? throw new InvalidDataException("There is no profile in the reply."));
            // Reached only if TakeLoaded didn't throw. After an unreadable reply, a change of user
            // that turned this off still counts for the next try.
            AutoResolutionEnabled = true;
        }
        catch (InvalidDataException error)
        {
            BraskCore.LogException(error);
            LoadLater();
        }
        ChangeState(State.Idle);
    }

    private void OnLoadFailed(int code, string error)
    {
        BraskCore.LogError($"CloudProfileManager: error loading user profile, code={code} error={error}");
        LoadLater();
        ChangeState(State.Idle);
    }

    // Tries again by itself. The saved game on this machine loses nothing meanwhile.
    private void LoadLater()
    {
        // Until a load starts, this flag also makes SaveProfile put saves off.
        m_reloadProfile = true;
        m_nextLoad = Time.RealNow + NetworkPatience.k_savedGame;
    }

    private void TakeLoaded(IReadOnlyDictionary<string, object?> reply)
    {
        if (!reply.TryGetValue(ProfileField.k_userProfile, out object? document)) throw new InvalidDataException("There is no profile in the reply.");
        bool isForced = MayReplace && new ResponseHelper(reply).GetBool(ProfileField.k_force, false);
        // A missing key has thrown above. Null, or anything but a dictionary, gives a new profile
        // at version 0, so its first save is sent as version 1.
        if (document is IReadOnlyDictionary<string, object?> profile) TakeProfile(profile);
        else CreateProfile();
        IsAvailable = true;
        if (isForced && document != null) ResolveConflictTakeCloudPrefs();
        else RaiseConflict("ServerProfileLoaded");
    }

    private void CreateProfile()
    {
        m_profile = new CloudProfile();
        m_version = 0;
    }

    /// <summary>
    /// m_version is held apart from the document because SaveProfile raises m_profile.Version
    /// before the service has agreed.
    /// </summary>
    private void TakeProfile(IReadOnlyDictionary<string, object?> document)
    {
        m_profile = CloudProfile.Read(document);
        m_version = m_profile.Version;
        BraskCore.Log($"CloudProfileManager: loaded user profile with version: {m_version}");
    }

    private void OnSaved(IReadOnlyDictionary<string, object?>? reply)
    {
        try { TakeSaved(reply ?? throw new InvalidDataException("The service doesn't say whether the profile was saved.")); }
        catch (InvalidDataException error) { BraskCore.LogException(error); }
        ChangeState(State.Idle);
    }

    // Unsaved changes are sent with the next save. Before that, the game has to know whether this one has arrived.
    private void OnSaveFailed(int code, string error)
    {
        BraskCore.Log($"CloudProfileManager: user profile save error: {error}");
        m_isUnsure = true;
        ChangeState(State.Idle);
    }

    private void TakeSaved(IReadOnlyDictionary<string, object?> reply)
    {
        string result = new ResponseHelper(reply).GetString(Outcome.k_result, "");
        BraskCore.Log($"CloudProfileManager: user profile save response was: {result}");
        if (result == Outcome.k_sync)
        {
            TakeProfile(reply.GetValueOrDefault(ProfileField.k_currentProfile) as IReadOnlyDictionary<string, object?>
                ?? throw new InvalidDataException("The service has no other profile."));
            RaiseConflict("ServerProfileConflict");
        }
        // Any other result keeps m_givesUpOther and m_givenUpHere for the next save.
        if (result is not (Outcome.k_success or Outcome.k_force)) return;
        // Catches up with the number that SaveProfile sent: from 7 it sent 8. ReadValues below
        // needs the new one.
        m_version++;
        m_givesUpOther = false;
        m_givenUpHere = null;
        if (MayReplace && reply.GetValueOrDefault(ProfileField.k_forceBack) is IReadOnlyDictionary<string, object?> values)
            CopyServerToLocal(ReadValues(values), clearLocal: result == Outcome.k_force);
        if (BraskPlayerPrefs.ConflictInProgress) return;
        FollowService();
        BraskCore.Log($"CloudProfileManager: ServerProfileSaved - server v{m_version}");
    }

    /// <summary>
    /// Writes m_version over any version among the values, in a copy, so the reply itself stays
    /// unchanged.
    /// </summary>
    private CloudProfile ReadValues(IReadOnlyDictionary<string, object?> values) =>
        CloudProfile.Read(new Dictionary<string, object?>(values) { [k_versionKey] = (double)m_version });
}
