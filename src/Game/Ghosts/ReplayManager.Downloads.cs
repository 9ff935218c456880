/*
 * Asks the service for ghosts and hands the usable ones to the track's TrackReplays. The public
 * methods start coroutines that share one pattern: Ask puts the answer into a Download, then Fetch
 * turns its description into a ReplayDescription, if need be with a second transfer. Fetch
 * therefore has to come after Ask. The caller's callback runs last, when the ghosts have been
 * handed over.
 */
using System.Collections;
using Engine;

namespace BobbleRally;

// Downloads ghosts from the online service: those of other players, and the player's own from another machine.
public sealed partial class ReplayManager
{
    private const string k_serverGetReplayKey = EventName.k_getReplay;
    private const string k_serverGetNewMultiplayerReplaysKey = EventName.k_getChallengeReplayInformation;
    private const string k_serverGetDailyChallengeReplayKey = EventName.k_dailyGetReplay;
    /// <summary>
    /// In bytes. A full recording of 6000 samples and 1000 events takes 36 + 20 * 6000 + 4 * 1000 =
    /// 124036, well below these 1048576.
    /// </summary>
    private const int k_longestGhost = 1 << 20;

    /// <summary>Downloads a friend's ghost, or the player's own best.</summary>
    /// <param name="userId">Empty for the player.</param>
    /// <param name="getReplayComplete">Gets whether the ghost has arrived.</param>
    public void UpdateExternalReplay(string userId, string track, ReplayType type, Action<bool>? getReplayComplete)
    {
        var arguments = new Dictionary<string, object?>();
        if (userId != "") arguments[PlayerField.k_userId] = userId;
        if (track != "") arguments[RunField.k_track] = track;
        // Without a login, the callback runs before this method returns, so the caller's state has
        // to be ready before the call.
        if (BraskBackend.Get.IsLoggedIn) Run(GetReplay(arguments, track, type, getReplayComplete));
        else getReplayComplete?.Invoke(false);
    }

    /// <summary>Downloads both runs of a duel's round.</summary>
    /// <param name="getReplayComplete">
    /// Gets whether the service has answered, whether the opponent's run has arrived, whether the player's has, and a <see cref="RefusalCode"/>.
    /// </param>
    public Routine UpdateChallengeReplays(string track, string challengeId, Action<bool, bool, bool, int>? getReplayComplete) =>
        Run(GetChallengeReplays(track, challengeId, getReplayComplete));

    /// <param name="getReplayComplete">Gets whether the service has answered, and whether the ghost has arrived.</param>
    public Routine UpdateDailyChallengeReplay(string track, Action<bool, bool>? getReplayComplete) => Run(GetDailyReplay(track, getReplayComplete));

    private IEnumerator GetReplay(Dictionary<string, object?> arguments, string track, ReplayType type, Action<bool>? done)
    {
        var download = new Download(ReplayType.Social);
        yield return Ask(new ReplayRequest(k_serverGetReplayKey, arguments, RunField.k_replay), download);
        yield return download.Fetch();
        var replays = GetTrackReplaysForTrack(track);
        bool isUsable = download.Replay is { } ghost && replays.IsOfThisTrack(ghost);
        if (isUsable)
        {
            replays.SetReplayDescription(type, download.Replay, playerType: Truck.PlayerType.Opponent);
            // Exactly one of the last two flags is true: the first for a friend's ghost, the
            // second for other types.
            replays.Serialise(true, GetStoragePath(), type == ReplayType.Social, type != ReplayType.Social);
        }
        done?.Invoke(isUsable);
    }

    /// <summary>
    /// One answer describes both runs, so a third Download only carries that answer and is never
    /// fetched itself. The service's challenger becomes the Opponent side here, and its opponent
    /// the Player side. After a refusal there is no description, both fetches end at once, and the
    /// callback gets three times false and the code.
    /// </summary>
    private IEnumerator GetChallengeReplays(string track, string challengeId, Action<bool, bool, bool, int>? done)
    {
        var opponent = new Download(ReplayType.Replay);
        var player = new Download(ReplayType.Replay);
        var answer = new Download(ReplayType.Replay);
        yield return Ask(new ReplayRequest(k_serverGetNewMultiplayerReplaysKey, new Dictionary<string, object?> { [DuelField.k_challengeId] = challengeId },
            RunField.k_replayInformation), answer);
        opponent.Description = answer.Description?.GetPart(DuelField.k_challenger);
        player.Description = answer.Description?.GetPart(DuelField.k_opponent);
        yield return opponent.Fetch();
        yield return player.Fetch();
        // Arguments are evaluated before the call, so both runs are stored by the time the
        // callback starts.
        done?.Invoke(answer.HasAnswered, Take(opponent, Truck.PlayerType.Opponent), Take(player, Truck.PlayerType.Player), answer.Refusal);

        // Ignores a run that was driven on an older version of the track.
        bool Take(Download download, Truck.PlayerType side)
        {
            var replays = GetTrackReplaysForTrack(track);
            if (download.Replay is not { } replay || !replays.IsOfThisTrack(replay)) return false;
            replays.SetReplayDescription(ReplayType.Replay, replay, playerType: side);
            return true;
        }
    }

    /// <summary>
    /// The service can answer without a usable ghost, so the callback may get true and false.
    /// </summary>
    private IEnumerator GetDailyReplay(string track, Action<bool, bool>? done)
    {
        var download = new Download(ReplayType.DailyChallenge);
        yield return Ask(new ReplayRequest(k_serverGetDailyChallengeReplayKey, new Dictionary<string, object?>(), RunField.k_replayInformation), download);
        yield return download.Fetch();
        if (download.Replay is { } replay) GetTrackReplaysForTrack(track).SetReplayDescription(ReplayType.DailyChallenge, replay);
        done?.Invoke(download.HasAnswered, download.Replay != null);
    }

    /// <summary>
    /// Turns the request's two callbacks into something a coroutine can wait for. The wait ends
    /// when either of them has run; if that happens within Send, no frame is lost. After a refusal,
    /// HasAnswered stays false and Description null.
    /// </summary>
    private static IEnumerator Ask(ReplayRequest request, Download download)
    {
        bool isWaiting = true;
        request.Send(description =>
        {
            download.Description = description;
            download.HasAnswered = true;
            isWaiting = false;
        }, (code, _) =>
        {
            download.Refusal = code;
            isWaiting = false;
        });
        while (isWaiting) yield return null;
    }

    /// <summary>The download of one ghost.</summary>
    private sealed class Download(ReplayType type)
    {
        public bool HasAnswered { get; set; }
        public int Refusal { get; set; }

        /// <summary>The service's description of the ghost, with its address.</summary>
        public ResponseHelper? Description { get; set; }

        /// <summary>Null until a complete ghost has arrived.</summary>
        public ReplayDescription? Replay { get; private set; }

        /// <summary>
        /// Prefers a recording that is embedded in the description as Base64. If that is missing or
        /// unusable, Replay is still null and the address is tried. Replay also stays null if both
        /// ways fail, which is how the callers notice.
        /// </summary>
        public IEnumerator Fetch()
        {
            if (Description?.GetString(RunField.k_ghostData, "") is { Length: > 0 } text) Take(Decode(text));
            if (Description == null || Replay != null || Description.GetString(RunField.k_downloadUrl, "") is not { Length: > 0 } address) yield break;
            using var transfer = ServiceFiles.Fetch(address, k_longestGhost);
            yield return transfer;
            if (transfer.Error is { } error) BraskCore.LogError($"Unable to retrieve ghost: {(error == "" ? "No error returned" : error)}");
            else Take(transfer.Bytes);
        }

        /// <summary>
        /// Base64 makes at most 3 bytes of 4 characters, so a buffer as long as the text always
        /// suffices: 8 characters give up to 6 bytes. Malformed text gives an empty array, which
        /// Take rejects.
        /// </summary>
        private static byte[] Decode(string text)
        {
            var bytes = new byte[text.Length];
            return Convert.TryFromBase64String(text, bytes, out int length) ? bytes[..length] : [];
        }

        /// <summary>
        /// Fetch calls this only when Description is set. Replay is assigned last, after the
        /// recording has proved readable and the description has yielded a result, so it's never
        /// half filled. If the description lacks the distance or the time, Replay stays null
        /// without a log entry.
        /// </summary>
        private void Take(byte[] ghost)
        {
            var replay = new ReplayDescription();
            if (RaceRecorder.ExtractData(ghost) == null) BraskCore.LogError("Unable to retrieve ghost: it can't be read");
            else if (replay.ParseFromResponse(Description!, type))
            {
                replay.SetGhostData(ghost);
                Replay = replay;
            }
        }
    }
}
