// All ghosts that the player may race against, by track.
//   ReplayManager.TrackReplays   the ghosts of one track, and their files
//   ReplayManager.Choice         chooses the ghost for the next race
//   ReplayManager.Downloads      ghosts from the online service
using Engine;

namespace BobbleRally;

public sealed partial class ReplayManager : Component
{
    private readonly Dictionary<string, TrackReplays> m_TrackReplayDictionary = [];

    /// <summary>A ghost of another player, a built-in one, the player's own best, one of a duel, or that of the daily race.</summary>
    public enum ReplayType { Social, Brask, Best, Replay, DailyChallenge }

    /// <summary>Null when the game has no data folder; nothing is then saved.</summary>
    public static string? GetStoragePath() => World.Current.DataFolder is { } folder ? Path.Combine(folder, nameof(ReplayManager)) : null;

    public TrackReplays GetTrackReplaysForTrack(string track)
    {
        if (!m_TrackReplayDictionary.TryGetValue(track, out var replays)) m_TrackReplayDictionary[track] = replays = new TrackReplays(track);
        return replays;
    }

    public ReplayDescription? GetBestLocalReplay(string track) => GetTrackReplaysForTrack(track).GetReplayDescription(ReplayType.Best);

    public void LoadReplays()
    {
        foreach (var stage in Game.SetLibrary.Stages) LoadReplays(stage.Name);
    }

    public void LoadReplays(string stageName) =>
        GetTrackReplaysForTrack(stageName).Serialise(write: false, GetStoragePath(), serialiseSocial: true, serialiseBest: true);

    [ForPhones] public void SaveReplays()
    {
        foreach (var replays in m_TrackReplayDictionary.Values) Save(replays);
    }

    /// <summary>Deletes all files, and all ghosts from memory, even the built-in ones.</summary>
    public void ClearReplays()
    {
        if (GetStoragePath() is { } folder) World.DiskWriter.DeleteFolder(folder);
        m_TrackReplayDictionary.Clear();
    }

    public void ClearChallengeReplays(string trackId, bool playerOnly)
    {
        if (!m_TrackReplayDictionary.TryGetValue(trackId, out var replays)) return;
        replays.ClearPlayerChallengeDescription();
        if (!playerOnly) replays.ClearOpponentChallengeDescription();
    }

    public void ClearAllChallengeReplays()
    {
        foreach (var replays in m_TrackReplayDictionary.Values) replays.ClearChallengeDescriptions();
    }

    /// <summary>Called after each run. A new record replaces the player's best ghost.</summary>
    public void UpdateLocalReplay(StageInfo stage, bool isNewRecord, int distanceCovered, float timeTaken, byte[] ghostData)
    {
        if (!isNewRecord) return;
        var replays = GetTrackReplaysForTrack(stage.Name);
        replays.SetReplayDescription(
            ReplayType.Best, new(distanceCovered, timeTaken, ReplayDescription.k_ownBest, ReplayType.Best, stage.Data.Version, ghostData));
        replays.Serialise(write: true, GetStoragePath(), serialiseSocial: false, serialiseBest: true);
    }

    public void SetTrackReplay(string track, ReplayDescription description, Truck.PlayerType playerType)
    {
        var replays = GetTrackReplaysForTrack(track);
        replays.SetReplayDescription(description.ReplayType, description, playerType: playerType);
        Save(replays);
    }

    protected override void OnCreated()
    {
        World.Resources.Handle(".ghost", File.ReadAllBytes);
        EventRouter.Global.Subscribe(ForgetFriends, GameEventCode.Service_Changed);
    }

    protected override void OnStarted() => LoadReplays();

    /// <summary>Friends drive along only where they are. There, their ghosts come again.</summary>
    private void ForgetFriends()
    {
        foreach (var replays in m_TrackReplayDictionary.Values) replays.ForgetFriend(GetStoragePath());
    }

    private static void Save(TrackReplays replays) => replays.Serialise(write: true, GetStoragePath(), serialiseSocial: true, serialiseBest: true);
}
