using System.Collections;
using Engine;

namespace BobbleRally;

public sealed partial class DailyChallengeManager
{
    /// <summary>Tells the service what it has missed, then asks how the day stands. The loading popup stays open for whoever goes on.</summary>
    /// <param name="reset">Begins the day anew.</param>
    /// <param name="onComplete">Hears once whether there is an answer, and gets the races in their order and the prizes with the tokens last.</param>
    public void SyncChallenges(bool reset, Action<bool, List<RaceInfo>, List<RewardInfo>> onComplete) => Run(OnSyncChallenges(reset, onComplete));

    /// <summary>Forgets today's races.</summary>
    public void ResetChallenges()
    {
        foreach (var race in m_challenges) race.Reset();
        m_raceInfo = null;
    }

    /// <summary>Only how far the player is, without the lists.</summary>
    public void ResetProgress(Action<bool> onComplete)
    {
        if (!CanAsk)
        {
            onComplete(false);
            return;
        }
        BraskCore.Log("[DailyChallengeManager] - Resetting Progress.");
        UILoadingPopup.Show();
        new DailyRaceRequest(DailyRaceRequest.k_status).Send(status =>
        {
            TakeProgress(status);
            onComplete(true);
        }, (_, _) => onComplete(false));
    }

    private IEnumerator OnSyncChallenges(bool reset, Action<bool, List<RaceInfo>, List<RewardInfo>> onComplete)
    {
        if (!CanAsk)
        {
            onComplete(false, [], []);
            yield break;
        }
        BraskCore.Log("[DailyChallengeManager] - Syncing challenges.");
        yield return Wait.FrameEnd;
        UILoadingPopup.Show();
        ResetChallenges();
        ResetRewards();
        bool? hasWorked = null;
        var answer = Wait.Until(() => hasWorked != null);
        foreach (var step in (Action<Action<bool>>[])[ReportWin, HandInLives, AskWhenItEnds, done => AskForRaces(reset, done)])
        {
            hasWorked = null;
            step(success => hasWorked = success);
            yield return answer;
            if (hasWorked == false) break;
        }
        bool isThere = hasWorked == true;
        onComplete(isThere, isThere ? ActiveChallenges : [], isThere ? TokensLast() : []);
    }

    private List<RewardInfo> TokensLast() =>
        [.. GetRewards(includeSuperchargedTokens: false), .. m_rewards.Where(static reward => reward.IsSuperchargedTokens).Reverse()];

    // A win that the service hasn't heard of, because the line broke or the game ended. Whoever wants the races tells of a failure.
    private void ReportWin(Action<bool> done)
    {
        if (NeedsProgressing) Progress(done, closeLoadingOnComplete: false);
        else done(true);
    }

    private void HandInLives(Action<bool> done)
    {
        if (!HasLivesToSync)
        {
            done(true);
            return;
        }
        AwardLives(LifesToSync, purchased: false, showFailureMessage: false, success =>
        {
            if (success) LifesToSync = 0;
            OnLivesAwarded?.Invoke(success);
            done(success);
        });
    }

    // Who stays over midnight would see the old day's clock for ever. Without an answer he sees none, and may still race.
    private void AskWhenItEnds(Action<bool> done)
    {
        if (m_expiryTimer != null && !IsDayOver) done(true);
        else new HomeScreenStatusRequest().Send(status =>
        {
            // A clock that runs ahead of the service's would see the day end again and again.
            if (status.Daily is { } daily)
                SetHandshakeInfo(daily.IsAvailable, daily.Expires > Time.UtcNow ? daily.Expires : null, daily.ChallengeSet, daily.IsComplete);
            done(true);
        }, (_, _) => done(true));
    }

    private void AskForRaces(bool reset, Action<bool> done)
    {
        var arguments = new List<(string, object?)> { ("reset", reset ? 1 : 0), ("cohort", m_dailyRaceCohort) };
        if (ReadCache() is { } code) arguments.Add(("cacheCode", code));
        new DailyRaceRequest(DailyRaceRequest.k_status, [.. arguments]).Send(status =>
        {
            TakeStatus(status);
            done(true);
        }, (_, _) =>
        {
            ResetChallenges();
            done(false);
        });
    }

    private void TakeStatus(ResponseHelper status)
    {
        m_available = status.GetBool("available", false);
        TakeProgress(status);
        m_adForlifeAvailable = status.GetBool("adAvailable", false);
        // What the service leaves out is in the slots already: they were read from the cache for this request.
        if (status.ContainsKey("challenges")) TakeRaces(status.GetParts("challenges"));
        if (status.ContainsKey("rewards")) TakeRewards(status.GetParts("rewards"));
        ChooseRace();
        WriteCache(status.GetString("cacheCode", ""));
    }

    private void TakeProgress(ResponseHelper status)
    {
        m_challengeSet = status.GetInt("challengeSet", 0);
        m_challengeIndex = status.GetInt("challengeIndex", 0);
        TakePurchases(status);
        m_completed = status.GetBool("complete", false);
        TakeLives(status);
    }

    private void TakeRaces(List<ResponseHelper> races)
    {
        ResetChallenges();
        for (int i = 0; i < Math.Min(races.Count, m_challenges.Length); i++)
        {
            var race = races[i];
            var parts = race.GetPart("upgrades") ?? new ResponseHelper(null);
            string truckType = Game.SetLibrary.GetTruckById(race.GetInt("vehicleId", 0))?.Name ?? "";
            m_challenges[i].SetInfo(Game.SetLibrary.FindStageByName(race.GetString("track", "")), truckType, false, false);
            m_challenges[i].SetUpgradeInfo(parts.GetInt("speed", 0), parts.GetInt("grip", 0), parts.GetInt("stability", 0), parts.GetInt("tilt", 0));
        }
    }

    private void TakeRewards(List<ResponseHelper> rewards)
    {
        ResetRewards();
        for (int i = 0; i < Math.Min(rewards.Count, m_rewards.Length); i++)
        {
            var reward = rewards[i];
            if (!Enum.TryParse(reward.GetString("type", ""), out RewardType type) || !Enum.IsDefined(type)) continue;
            string truckType = reward.GetString("truck", "");
            int quantity = reward.GetInt("quantity", 0);
            if (type == RewardType.TruckCurrency && Game.SetLibrary.GetTruck(truckType) is { IsSupercharged: true })
                quantity = (int)(quantity * m_superchargedRewardMultiplier);
            m_rewards[i].SetInfo(type, truckType, quantity);
        }
    }

    private void ResetRewards()
    {
        foreach (var reward in m_rewards) reward.Reset();
    }

    private void ChooseRace()
    {
        var races = ActiveChallenges;
        m_raceInfo = null;
        for (int i = 0; i < races.Count; i++)
        {
            races[i].m_isCompleted = i < m_challengeIndex;
            races[i].m_isCurrentChallenge = i == m_challengeIndex || m_challengeIndex > races.Count && i == races.Count - 1;
            if (races[i].m_isCurrentChallenge) m_raceInfo = races[i];
        }
    }
}
