using System.Collections;
using System.Globalization;

namespace BobbleRally;

public sealed partial class DailyChallengeManager
{
    // A life is spent when a race is begun. When the answer to that never comes, this remembers how things stood before it.
    private const string k_startingKey = "DCStarting", k_needsProgressingKey = "DCNeedsProgressing";

    /// <summary>The race that was to begin has begun, or hasn't.</summary>
    public event Action<bool>? OnStartChallengeComplete;

    /// <summary>A race has been won, and the service doesn't know yet.</summary>
    public bool NeedsProgressing
    {
        get => BraskPlayerPrefs.HasKey(k_needsProgressingKey, bUseCloudIfAvailable: false);
        set
        {
            if (value) BraskPlayerPrefs.SetInt(k_needsProgressingKey, 1, bUseCloudIfAvailable: false);
            else if (NeedsProgressing) BraskPlayerPrefs.DeleteKey(k_needsProgressingKey);
        }
    }

    /// <summary>Further than the rival, or faster. Equals lose.</summary>
    public bool HasPlayerWonLevel => Game.Level is { HasRaceStarted: true, OpponentReplayDesc: var rival } level
        && MultiplayerManager.RacePerformance.Beats(level.Result, (rival?.DistanceCovered ?? 0, rival?.TimeTaken ?? 0), (int)level.GetLevelDistance());

    /// <summary>Gets the rival, spends a life, and goes to the start of the race.</summary>
    public void StartChallenge()
    {
        if (m_raceInfo == null || !HasLives) OnStartChallengeFailed();
        else UpdateReplay(m_raceInfo.m_track);
    }

    /// <summary>Reports the race that is won. When all of them are, the same report collects the prizes.</summary>
    /// <param name="closeLoadingOnComplete">Off for who goes on with more, and tells the player himself when it fails.</param>
    public void Progress(Action<bool> onComplete, bool closeLoadingOnComplete)
    {
        if (!CanAsk)
        {
            Finish(false);
            return;
        }
        UILoadingPopup.Show();
        new DailyRaceRequest(DailyRaceRequest.k_progress).Send(reply =>
        {
            m_challengeSet = reply.GetInt("challengeSet", 0);
            m_challengeIndex = reply.GetInt("challengeIndex", 0);
            m_completed = reply.GetBool("complete", false);
            TakeLives(reply);
            Finish(true);
        }, (_, _) => Finish(false));

        void Finish(bool success)
        {
            if (closeLoadingOnComplete) UILoadingPopup.Close();
            if (success) NeedsProgressing = false;
            else if (closeLoadingOnComplete) ShowFailure("CONNECTION_TO_SERVER_FAILED");
            onComplete(success);
        }
    }

    /// <summary>Another try for a life. Without one, lives are offered, and whoever takes them races on.</summary>
    public override void RestartLevel()
    {
        // The race belongs to yesterday: a life of today would be spent for nothing.
        if (IsDayOver) FailToRestart("POPUP_SORRY");
        else if (!HasLives) OnOfferToPurchaseLives(NextLivesPurchaseCost, MaxLives);
        else UseRetry(OnRestartAttemptComplete);
    }

    /// <summary>Leaves the daily race: from now on the player's own vehicle and parts count.</summary>
    public void ClearChallenge()
    {
        m_raceInfo?.Reset();
        m_raceInfo = null;
        if (Game.RaceMode is DailyRace) Game.RaceMode = new StageRace();
    }

    /// <summary>For developers.</summary>
    public void OnDebugOption(string verb, object? noun, Action<bool> onComplete)
    {
        if (!CanAsk)
        {
            onComplete(false);
            return;
        }
        BraskCore.Log($"[DailyChallengeManager] - Debug option {verb}.");
        var operation = new Dictionary<string, object?> { ["verb"] = verb, ["noun"] = noun };
        new DailyRaceRequest(DailyRaceRequest.k_debug, ("operation", operation)).Send(reply =>
        {
            m_lifeCount = reply.GetInt("lifeCount", m_lifeCount);
            onComplete(true);
        }, (_, _) => onComplete(false));
    }

    private void UpdateReplay(string track)
    {
        UILoadingPopup.Show();
        Game.ReplayManager.UpdateDailyChallengeReplay(track, (success, replayUpdated) =>
        {
            if (!replayUpdated) ForgetRival(track);
            OnReplayUpdated(success && replayUpdated);
        });
    }

    // Whoever raced there yesterday is no rival for today.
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
        if (m_raceInfo == null || !CanAsk)
        {
            onComplete(false);
            return;
        }
        BraskCore.Log("[DailyChallengeManager] - Start Daily Challenge Race");
        UILoadingPopup.Show();
        if (!IsStartUnanswered) Run(SpendLife(onComplete));
        else ResetProgress(success =>
        {
            if (!success) onComplete(false);
            else if (IsStartUnanswered) TakePaidRace(onComplete);
            else Run(SpendLife(onComplete));
        });
    }

    private IEnumerator SpendLife(Action<bool> onComplete)
    {
        BraskPlayerPrefs.SetString(k_startingKey, MarkOf(m_lifeCount), bUseCloudIfAvailable: false);
        yield return BraskPlayerPrefs.UntilSaved();
        new DailyRaceRequest(DailyRaceRequest.k_start).Send(reply =>
        {
            ForgetStart();
            m_lifeCount = reply.GetInt("lifeCount", 0);
            onComplete(true);
        }, (_, _) => onComplete(false));
    }

    private void TakePaidRace(Action<bool> onComplete)
    {
        ForgetStart();
        m_lifeCount--;
        onComplete(true);
    }

    /// <summary>The last start may have cost a life, and the race never came.</summary>
    private static bool IsStartUnanswered => BraskPlayerPrefs.HasKey(k_startingKey, bUseCloudIfAvailable: false);

    private static void ForgetStart() => BraskPlayerPrefs.DeleteKey(k_startingKey, bUseCloudIfAvailable: false);

    private string MarkOf(int lives) => string.Create(CultureInfo.InvariantCulture, $"{m_challengeSet}/{m_challengeIndex}/{lives}");

    // A race that is paid for and hasn't been driven: its life is still the player's.
    private void TakeLives(ResponseHelper reply)
    {
        m_lifeCount = reply.GetInt("lifeCount", 0);
        m_knowsLives = true;
        if (!IsStartUnanswered) return;
        if (BraskPlayerPrefs.GetString(k_startingKey, "", bUseCloudIfAvailable: false) == MarkOf(m_lifeCount + 1)) m_lifeCount++;
        else ForgetStart();
    }

    private void OnSetupChallenge(bool success)
    {
        if (!success || m_raceInfo is not { } race)
        {
            FailToStart("CONNECTION_TO_SERVER_FAILED");
            return;
        }
        var stage = Game.SetLibrary.FindStageByName(race.m_track);
        Game.SelectedStage = stage;
        Game.RaceMode = new DailyRace();        // first: the vehicle asks it for its parts
        Game.Player.LoadTruck(race.m_truckType, saveAsLastLoadedTruck: false);
        Game.OnLevelLoaded += OnStageLoaded;
        Game.LoadStage(stage, saveAsLastLoadedStage: false);
        OnStartChallengeComplete?.Invoke(true);
    }

    private void OnStageLoaded(bool levelChanged)
    {
        Game.OnLevelLoaded -= OnStageLoaded;
        if (!levelChanged) Game.Level?.Reset();
        UILoadingPopup.Close();
        if (Game.Level is not { IsInRace: true }) Game.ScreenManager.SwitchTo(Game.k_hudScreenName);
    }

    private void FailToStart(string body) => ShowFailure(body, OnStartChallengeFailed);

    private void OnStartChallengeFailed() => OnStartChallengeComplete?.Invoke(false);

    private void UseRetry(Action<bool> onComplete)
    {
        if (CanAsk) BraskCore.Log("[DailyChallengeManager] - Using Daily Challenge Life");
        OnStartChallenge(onComplete);
    }

    private void OnRestartAttemptComplete(bool success)
    {
        if (!success)
        {
            FailToRestart("CONNECTION_ERROR_TITLE");
            return;
        }
        OnSetupChallenge(true);
        EndRestart(true);
    }

    private void FailToRestart(string title)
    {
        ShowFailure("FAIL_TO_RESTART_CHALLENGE", title: title);
        EndRestart(false);
    }
}
