using System.Collections;
using Engine;
using RaceInfo = BobbleRally.DailyChallengeManager.RaceInfo;
using RewardInfo = BobbleRally.DailyChallengeManager.RewardInfo;

namespace BobbleRally;

/// <summary>Tells the service what the player has won, asks how the day stands, and hands its answers to the other parts.</summary>
/// <param name="host">Runs what takes longer than a frame.</param>
internal sealed class DailySync(Component host, DailyStanding standing, DailyRaceList races, DailyPrizeList prizes, DailyLives lives)
{
    public const string k_needsProgressingKey = "DCNeedsProgressing";

    private int m_dailyRaceCohort;

    /// <summary>The service has been told of lives that the player has earned by watching, and has granted them or not.</summary>
    public event Action<bool>? LivesHandedIn;

    /// <summary>A race has been won, and the service doesn't know yet.</summary>
    public bool NeedsProgressing
    {
        get => ServiceNotes.Has(k_needsProgressingKey);
        set
        {
            if (value) ServiceNotes.Set(k_needsProgressingKey, 1);
            else ServiceNotes.Delete(k_needsProgressingKey);
        }
    }

    public void ApplyLatestABTestData() => m_dailyRaceCohort = BraskAnalytics.GetABTestAttributeInt("DailyRaceCohort", 0);

    /// <summary>Spends a life on the next race, unless the player has already given one for it and the race never came.</summary>
    public void StartRace(Action<bool> onComplete)
    {
        if (!Game.CanAskService)
        {
            onComplete(false);
            return;
        }
        BraskCore.Log("[DailyChallengeManager] - Start Daily Challenge Race");
        if (!lives.IsStartUnanswered) lives.Spend(onComplete);
        else ResetProgress(success =>
        {
            if (success && lives.IsStartUnanswered)
            {
                lives.TakePaidRace();
                onComplete(true);
            }
            else if (success) lives.Spend(onComplete);
            else onComplete(false);
        });
    }

    /// <summary>Reports the race that is won. When all of them are, the same report collects the prizes.</summary>
    public void Progress(Action<bool> onComplete) => host.Ask(done => DailyRequest.Send(EventName.k_dailyProgressChallenge, [], reply =>
    {
        standing.TakeProgress(reply);
        lives.TakeCount(reply);
        NeedsProgressing = false;
    }, done), onComplete);

    /// <summary>Asks only how far the player is, without the lists.</summary>
    public void ResetProgress(Action<bool> onComplete) =>
        host.Ask(done => DailyRequest.Send(EventName.k_dailyGetStatus, [], TakeProgress, done), onComplete);

    /// <summary>Tells the service what it has missed, then asks how the day stands. The loading popup stays open for what follows.</summary>
    public void SyncChallenges(bool reset, Action<bool, List<RaceInfo>, List<RewardInfo>> onComplete) =>
        host.Ask(done => OnSyncChallenges(reset, done), isThere => onComplete(isThere, isThere ? races.Active : [], isThere ? TokensLast() : []));

    /// <summary>For developers.</summary>
    public void OnDebugOption(string verb, object? noun, Action<bool> onComplete)
    {
        if (!Game.CanAskService)
        {
            onComplete(false);
            return;
        }
        BraskCore.Log($"[DailyChallengeManager] - Debug option {verb}.");
        var operation = new Dictionary<string, object?> { [DailyField.k_verb] = verb, [DailyField.k_noun] = noun };
        new OpenRequest(EventName.k_dailyDebugOperations, (DailyField.k_operation, operation)).Send(reply =>
        {
            lives.TakeDebugCount(reply);
            onComplete(true);
        }, (_, _) => onComplete(false));
    }

    private IEnumerator OnSyncChallenges(bool reset, Action<bool> onComplete)
    {
        if (!Game.CanAskService) yield break;
        BraskCore.Log("[DailyChallengeManager] - Syncing challenges.");
        yield return Wait.FrameEnd;
        UILoadingPopup.Show();
        races.Reset();
        prizes.Reset();
        bool? hasWorked = null;
        var answer = Wait.Until(() => hasWorked != null);
        foreach (var step in (Action<Action<bool>>[])[ReportWin, HandInLives, AskWhenItEnds, done => AskForRaces(reset, done)])
        {
            hasWorked = null;
            step(success => hasWorked = success);
            yield return answer;
            if (hasWorked == false) break;
        }
        onComplete(hasWorked == true);
    }

    private List<RewardInfo> TokensLast() =>
        [.. prizes.GetRewards(includeSuperchargedTokens: false), .. prizes.Slots.Where(static reward => reward.IsSuperchargedTokens).Reverse()];

    // A win that the service hasn't heard of, because the line broke or the game ended.
    private void ReportWin(Action<bool> done)
    {
        if (NeedsProgressing) Progress(done);
        else done(true);
    }

    private void HandInLives(Action<bool> done)
    {
        lives.ForgetSurplus();
        if (lives.ToSync <= 0)
        {
            done(true);
            return;
        }
        lives.Add(lives.ToSync, purchased: false, success =>
        {
            if (success) lives.ToSync = 0;
            done(success);
            LivesHandedIn?.Invoke(success);
        });
    }

    // A player who stays over midnight would see the old day's clock for ever. Without an answer there is none, and the races can still be driven.
    private void AskWhenItEnds(Action<bool> done)
    {
        if (standing.TimeRemaining > TimeSpan.Zero) done(true);
        else new HomeScreenStatusRequest().Send(status =>
        {
            done(true);
            // A clock that runs ahead of the service's would see the day end again and again.
            if (status.Daily is { } daily)
                standing.TakeDay(daily.IsAvailable, daily.Expires > host.World.Time.UtcNow ? daily.Expires : null, daily.ChallengeSet, daily.IsComplete);
        }, (_, _) => done(true));
    }

    private void AskForRaces(bool reset, Action<bool> done)
    {
        var arguments = new List<(string, object?)> { (DailyField.k_reset, reset ? 1 : 0), (DailyField.k_cohort, m_dailyRaceCohort) };
        if (ReadCache() is { } code) arguments.Add((DailyField.k_cacheCode, code));
        host.Ask(answered => DailyRequest.Send(EventName.k_dailyGetStatus, [.. arguments], TakeStatus, answered), success =>
        {
            if (!success) races.Reset();
            done(success);
        });
    }

    private string? ReadCache()
    {
        string? code = DailyCache.Read(races.Slots, prizes.Slots);
        if (code != null) return code;
        races.Reset();
        prizes.Reset();
        return null;
    }

    private void TakeStatus(ResponseHelper status)
    {
        standing.TakeAvailable(status);
        TakeProgress(status);
        lives.TakeAd(status);
        // What the service leaves out is in the slots already: they were read from the cache for this request.
        if (status.ContainsKey(DailyField.k_challenges)) races.Take(status.GetParts(DailyField.k_challenges));
        if (status.ContainsKey(DailyField.k_rewards)) prizes.Take(status.GetParts(DailyField.k_rewards));
        races.ChooseCurrent(standing.RacesWon);
        DailyCache.Write(status.GetString(DailyField.k_cacheCode, ""), races.Active, prizes.GetRewards(includeSuperchargedTokens: true));
    }

    private void TakeProgress(ResponseHelper status)
    {
        standing.TakeProgress(status);
        lives.TakePurchases(status);
        lives.TakeCount(status);
    }
}
