using System.Collections;

namespace BobbleRally;

// From the press of the button to the start of a race: the rival comes, a life is spent, and stage and vehicle are loaded.
public sealed partial class DailyChallengeManager
{
    /// <summary>The race that was to begin has begun, or hasn't.</summary>
    public event Action<bool>? OnStartChallengeComplete;

    /// <summary>Further than the rival, or faster. Equals lose.</summary>
    public bool HasPlayerWonLevel => Game.Level is { HasRaceStarted: true, OpponentReplayDesc: var rival } level
        && MultiplayerManager.RacePerformance.Beats(level.Result, (rival?.DistanceCovered ?? 0, rival?.TimeTaken ?? 0), (int)level.GetLevelDistance());

    public void StartChallenge()
    {
        if (m_races.Current is { } race && HasLives) UpdateReplay(race.m_track);
        else OnStartChallengeFailed();
    }

    /// <summary>Another try for a life. Without one, the player is offered new lives, and races on once they are there.</summary>
    public override void RestartLevel()
    {
        // The race belongs to yesterday: a life of today would be spent for nothing.
        if (IsDayOver) SayThatDayIsOver();
        else if (!HasLives) OnOfferToPurchaseLives(NextLivesPurchaseCost, MaxLives);
        else UseRetry(OnRestartAttemptComplete);
    }

    /// <summary>Leaves the daily race: from now on the player's own vehicle and parts count.</summary>
    public void ClearChallenge()
    {
        m_races.Leave();
        if (Game.RaceMode is DailyRace) Game.RaceMode = new StageRace();
    }

    private void UpdateReplay(string track) => Ask(done => FetchRival(track, done), OnReplayUpdated);

    private IEnumerator FetchRival(string track, Action<bool> done)
    {
        UILoadingPopup.Show();
        bool hasAnswered = false, isHere = false;
        yield return Game.ReplayManager.UpdateDailyChallengeReplay(track, (success, replayUpdated) => (hasAnswered, isHere) = (success, replayUpdated));
        if (!isHere) ForgetRival(track);
        done(hasAnswered && isHere);
    }

    // Yesterday's rival, whose ghost may still be here, is none for today.
    private void ForgetRival(string track)
    {
        BraskCore.LogError("[DailyChallengeManager] - Replay was not updated appropiately which should not happen in Daily Challenges!");
        var nobody = new ReplayDescription(0, 0, "", ReplayManager.ReplayType.DailyChallenge, trackVersion: 0, RaceRecorder.CreateBlankRace(TruckType));
        Game.ReplayManager.SetTrackReplay(track, nobody, Truck.PlayerType.Opponent);
    }

    private void OnReplayUpdated(bool success)
    {
        if (success) OnStartChallenge(OnSetupChallenge);
        else FailToStart("FAIL_TO_START_CHALLENGE_REPLAY");
    }

    private void OnStartChallenge(Action<bool> onComplete)
    {
        if (IsInChallenge) m_sync.StartRace(onComplete);
        else onComplete(false);
    }

    private void OnSetupChallenge(bool success)
    {
        if (!success || m_races.Current is not { } race)
        {
            FailToStart("CONNECTION_TO_SERVER_FAILED");
            return;
        }
        var stage = Game.SetLibrary.FindStageByName(race.m_track);
        Game.SelectedStage = stage;
        Game.RaceMode = new DailyRace();        // first: the vehicle asks it for its parts
        Game.Player.LoadTruck(race.m_truckType, saveAsLastLoadedTruck: false);
        Ask(loaded => Game.LoadingStage(stage, saveAsLastLoadedStage: false, loaded), OnStageLoaded);
        OnStartChallengeComplete?.Invoke(true);
    }

    private void OnStageLoaded(bool levelChanged)
    {
        if (!levelChanged) Game.Level?.Reset();
        UILoadingPopup.Close();
        if (Game.Level is not { IsInRace: true }) Game.ScreenManager.SwitchTo(Game.k_hudScreenName);
    }

    private void FailToStart(string body) => ShowFailure(body, OnStartChallengeFailed);

    private void OnStartChallengeFailed() => OnStartChallengeComplete?.Invoke(false);

    private void UseRetry(Action<bool> onComplete)
    {
        if (Game.CanAskService) BraskCore.Log("[DailyChallengeManager] - Using Daily Challenge Life");
        OnStartChallenge(onComplete);
    }

    private void OnRestartAttemptComplete(bool success)
    {
        if (!success)
        {
            FailToRestart(title: null, "FAIL_TO_RESTART_CHALLENGE");
            return;
        }
        OnSetupChallenge(true);
        EndRestart(true);
    }

    private void SayThatDayIsOver() => FailToRestart("DAILY_NEW_DAY", "DAILY_NEW_DAY_HOW", "trophy");

    private void FailToRestart(string? title, string body, string topic = "globe")
    {
        ShowFailure(body, title: title, topic: topic);
        EndRestart(false);
    }
}
