using System.Collections;

namespace BobbleRally;

public sealed partial class MultiplayerManager
{
    private const string k_paidPrizeKey = "MPPaid";

    /// <summary>The race is being loaded, or the player has closed the message that says why it isn't.</summary>
    public event Action? OnSetupChallengeSuccess, OnSetupChallengeFailed;

    /// <summary>Downloads both runs of the round, and then starts the race or the replay.</summary>
    /// <param name="OnUpdated">Called when the downloads have ended.</param>
    /// <param name="OnErrorConfirm">Called when the player has closed the message that they have failed.</param>
    public void UpdateChallengeReplays(string track, string challengeId, Action? OnUpdated, Action? OnErrorConfirm) =>
        Ask(done => FetchReplays(track, challengeId, done), success =>
        {
            OnUpdated?.Invoke();
            if (!success) ShowReason("FAIL_TO_START_CHALLENGE_REPLAY", OnErrorConfirm);
            else if (IsReplaying) OnSetupChallenge(success: true, isRetry: false);
            else Ask(OnStartRace, isStarted => OnSetupChallenge(isStarted, isRetry: false));
        });

    private IEnumerator FetchReplays(string track, string challengeId, Action<bool> done)
    {
        UILoadingPopup.Show();
        Game.ReplayManager.ClearAllChallengeReplays();      // otherwise, an old recording could drive in the wrong duel
        bool hasAnswered = false, opponentUpdated = false, playerUpdated = false;
        yield return Game.ReplayManager.UpdateChallengeReplays(track, challengeId,
            (success, opponent, player, refusal) => (hasAnswered, opponentUpdated, playerUpdated, Refusal) = (success, opponent, player, refusal));
        if (Current is { IsReplaying: true } or { IsResponding: true }) FillGaps(Current!, track, opponentUpdated, playerUpdated);
        done(hasAnswered);
    }

    /// <summary>Tells the service that a try begins.</summary>
    public IEnumerator OnStartRace(Action<bool> OnComplete)
    {
        if (Current is not { } duel)
        {
            OnComplete(false);
            yield break;
        }
        BraskCore.Log("[MultiplayerManager] - Start PVP Race");
        UILoadingPopup.Show();
        ServiceNotes.Delete(k_closedKey);       // the player goes on with the round
        var request = ChallengeRequest.Send(
            EventName.k_startRace, (DuelField.k_challengeId, duel.m_challengeId), (RunField.k_vehicleId, Game.Player.Truck?.Id ?? 0));
        yield return request;
        Refusal = request.Code;
        if (request.Reply is { } reply)
        {
            duel.m_retries = reply.GetInt(DuelField.k_retriesAvailable, 0);
            duel.m_attempts = reply.GetInt(DuelField.k_attempts, 0);
        }
        OnComplete(request.HasWorked);
    }

    public void OnSetupChallenge(bool success, bool isRetry)
    {
        if (!success)
        {
            ShowReason("CONNECTION_TO_SERVER_FAILED", OnSetupChallengeFailed);
            return;
        }
        if (Game.Player.SelectedTruck is { } truck) Game.Player.LoadTruck(truck.Name, saveAsLastLoadedTruck: false);
        Ask(loaded => Game.LoadingStage(Game.SetLibrary.FindStageByName(Track), saveAsLastLoadedStage: false, loaded), OnStageLoaded);
        EventRouter.Global.RouteEvent(isRetry ? GameEventCode.Duel_Retried : GameEventCode.Duel_Started);
        OnSetupChallengeSuccess?.Invoke();
    }

    /// <summary>Compares the player's run with the opponent's. Whoever drives second has to be better: if the runs are equal, the first one wins.</summary>
    /// <param name="endResult">False judges the run as it stands now, true as it will be at its end.</param>
    public bool HasPlayerWonLevel(bool endResult)
    {
        if (endResult && Current is { IsReplaying: true } watched) return watched.HasWonReplay;
        return Current is { IsReplaying: true } or { IsResponding: true } && Game.Level is { HasRaceStarted: true } level
            && RacePerformance.Beats(RunOf(level), (OpponentDistance, OpponentTime), (int)level.GetLevelDistance());
    }

    /// <summary>The player's result so far, or that of the recording which drives the player's vehicle.</summary>
    public static (int Distance, float Time) RunOf(Level level) => level.PlayerRaceRecorder is { Replay: true, IsFinished: true } recording
        ? (recording.RaceDistance, recording.RaceTime)
        : level.Result;

    /// <summary>Pays the prize only once for each round, even if the game ends before the service has been told.</summary>
    /// <returns>The number of coins paid.</returns>
    public int AwardPrize()
    {
        if (Current is not { } duel || !HasPlayerWonLevel(endResult: true) || Game.Player.Truck is not { } truck) return 0;
        if (BraskPlayerPrefs.GetInt(k_paidPrizeKey + duel.m_challengeId, -1) == duel.m_round) return 0;
        BraskPlayerPrefs.SetInt(k_paidPrizeKey + duel.m_challengeId, duel.m_round);
        // Reported by itself, as a round that is only watched is no race.
        BraskStore.Get.SetCurrencyGiveContext("Duel", 1);
        Game.Currency.AddToBalance(new(truck.CurrencyName, PrizeQuantity), logAnalytics: true, isPurchase: false);
        return PrizeQuantity;
    }

    /// <summary>To be called when the round is over.</summary>
    private static void ForgetPrize(RaceInfo duel) => BraskPlayerPrefs.DeleteKey(k_paidPrizeKey + duel.m_challengeId);

    /// <summary>If a recording can't be downloaded, a vehicle that stands still takes its place, with the same result.</summary>
    private static void FillGaps(RaceInfo duel, string track, bool opponentUpdated, bool playerUpdated)
    {
        if (!opponentUpdated) StandIn(track, duel.m_opponentPerformance, duel.m_name, Truck.PlayerType.Opponent);
        if (duel.IsReplaying && !playerUpdated) StandIn(track, duel.m_playerPerformance, BraskCore.Localise("MP_YOU"), Truck.PlayerType.Player);
    }

    private static void StandIn(string track, RacePerformance run, string name, Truck.PlayerType side)
    {
        var stage = Game.SetLibrary.FindStageByName(track);
        var truck = Game.SetLibrary.GetTruckById(run.m_vehicle) ?? Game.SetLibrary.FindSetForStage(stage)!.Trucks[0];
        var blank = new ReplayDescription(
            run.m_distance, run.m_time, name, ReplayManager.ReplayType.Replay, stage.Data.Version, RaceRecorder.CreateBlankRace(truck.Name));
        Game.ReplayManager.SetTrackReplay(track, blank, side);
    }

    private void OnStageLoaded(bool levelChanged)
    {
        if (!levelChanged) Game.Level?.Reset();
        OnChallengeSetupComplete();
    }

    // When the race is only restarted, its screen is open already.
    private void OnChallengeSetupComplete()
    {
        UILoadingPopup.Close();
        if (Game.Level is not { IsInRace: true }) Game.ScreenManager.SwitchTo(IsReplaying ? Game.k_multiplayerReplayScreenName : Game.k_hudScreenName);
    }
}
