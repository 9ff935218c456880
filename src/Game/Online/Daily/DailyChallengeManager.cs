// The race of the day: up to five races, the same for everybody, each with a vehicle, its parts and a rival of its own. A player who has won
// them all collects the prizes, and gets a second, supercharged set.
//
// The manager is what the rest of the game knows of it, and it speaks with the player:
//   DailyChallengeManager.Queries       how the day stands
//   DailyChallengeManager.Races         from the press of a button to the start of a race
//   DailyChallengeManager.Lives         how the player gets more lives
//   DailyChallengeManager.RaceInfo      a race of the day
//   DailyChallengeManager.RewardInfo    a prize
// Its parts know the day:
//   DailyStanding    which set it is, how many races are won, and until when
//   DailyRaceList    today's races
//   DailyPrizeList   today's prizes, and what tokens are for
//   DailyLives       how many there are, and what they cost
//   DailySync        what the service is told and asked
//   DailyCache       the lists that it needn't send again
// DailyRace has the rules of such a race.

namespace BobbleRally;

public sealed partial class DailyChallengeManager : OnlineRaces
{
    public const int k_requiredCompletedStages = 3, k_maxChallengesPerSet = 5, k_maxRewards = 4, k_superChargedSetIndex = 1;

    private static readonly string[] s_debts =
        [DailySync.k_needsProgressingKey, DailyPrizeList.k_collectingKey, DailyLives.k_startingKey, DailyLives.k_buyingKey, DailyLives.k_syncLifeKey];

    private readonly DailyStanding m_standing = new();
    private readonly DailyRaceList m_races = new();
    private readonly DailyPrizeList m_prizes = new();
    internal readonly DailyLives m_lives;
    private readonly DailySync m_sync;

    public DailyChallengeManager()
    {
        m_lives = new DailyLives(this, m_standing);
        m_sync = new DailySync(this, m_standing, m_races, m_prizes, m_lives);
        m_sync.LivesHandedIn += success => OnLivesAwarded?.Invoke(success);
    }

    protected override string ScreenName => Game.k_dailyChallengeScreenName;

    /// <summary>What the service says of the day before anybody looks at its races.</summary>
    public void SetHandshakeInfo(bool available, DateTimeOffset? expiryTimer, int challengeSet, bool completed) =>
        m_standing.TakeDay(available, expiryTimer, challengeSet, completed);

    /// <summary>Tells the service what it has missed, then asks how the day stands. The loading popup stays open for what follows.</summary>
    /// <param name="reset">Begins the day anew.</param>
    /// <param name="onComplete">Hears once whether there is an answer, and gets the races in their order and the prizes with the tokens last.</param>
    public void SyncChallenges(bool reset, Action<bool, List<RaceInfo>, List<RewardInfo>> onComplete) => m_sync.SyncChallenges(reset, onComplete);

    /// <summary>Forgets today's races.</summary>
    [ForPhones] public void ResetChallenges() => m_races.Reset();

    /// <summary>Asks only how far the player is, without the lists.</summary>
    [ForPhones] public void ResetProgress(Action<bool> onComplete) => m_sync.ResetProgress(onComplete);

    /// <summary>Reports the race that is won. When all of them are, the same report collects the prizes.</summary>
    /// <param name="closeLoadingOnComplete">Off for a caller that goes on with more, and tells the player itself when it fails.</param>
    public void Progress(Action<bool> onComplete, bool closeLoadingOnComplete) => m_sync.Progress(success =>
    {
        if (closeLoadingOnComplete) UILoadingPopup.Close();
        if (closeLoadingOnComplete && !success) ShowFailure("CONNECTION_TO_SERVER_FAILED");
        onComplete(success);
    });

    /// <summary>
    /// Once all races are won. The service opens the next set with its answer; when that gets lost, asking once more changes nothing there, and
    /// the prizes are remembered here until they are paid.
    /// </summary>
    /// <param name="onComplete">
    /// Hears whether they may be paid now, and whether they are those of the supercharged set. When they may not, the caller tells the player.
    /// </param>
    public void Collect(Action<bool, bool> onComplete)
    {
        if (!Game.CanAskService)
        {
            onComplete(false, false);
            return;
        }
        bool isSupercharged = m_prizes.BeginCollecting(IsSupercharged);
        Run(BraskPlayerPrefs.UntilSaved(), () => m_sync.Progress(success =>
        {
            UILoadingPopup.Close();
            if (success) m_prizes.RecallPrizes();
            onComplete(success, isSupercharged);
        }));
    }

    /// <summary>The prizes are in the wallet.</summary>
    public void EndCollecting() => m_prizes.EndCollecting();

    /// <param name="onComplete">The vehicle's name, its coins before, and those that it has got. No name: the player hasn't enough tokens.</param>
    public void AwardSuperchargedPrize(Action<string, int, int>? onComplete) => m_prizes.AwardSuperchargedPrize(onComplete);

    [ForPhones] public static string GetStoragePath() => DailyCache.Folder;

    [ForPhones] public void ClearCachedChallenges() => DailyCache.DeleteRaces();

    /// <summary>What is on offer depends on which vehicles are supercharged.</summary>
    public void ClearCachedRewards() => DailyCache.DeleteRewards();

    [ForPhones] public void SerializeChallenges(IReadOnlyList<RaceInfo> challenges) => DailyCache.WriteRaces(challenges);

    [ForPhones] public List<RaceInfo> DeserializeChallenges() => DailyCache.ReadRaces(m_races.Slots);

    [ForPhones] public void SerializeRewards(IReadOnlyList<RewardInfo> rewards) => DailyCache.WriteRewards(rewards);

    [ForPhones] public List<RewardInfo> DeserializeRewards() => DailyCache.ReadRewards(m_prizes.Slots);

    public void ApplyLatestABTestData()
    {
        m_prizes.ApplyLatestABTestData();
        m_lives.ApplyLatestABTestData();
        m_sync.ApplyLatestABTestData();
    }

    /// <summary>For developers.</summary>
    [ForPhones] public void OnDebugOption(string verb, object? noun, Action<bool> onComplete) => m_sync.OnDebugOption(verb, noun, onComplete);

    protected override void OnCreated()
    {
        foreach (string debt in s_debts) ServiceNotes.Adopt(debt);
        EventRouter.Global.Subscribe(ForgetDay, GameEventCode.Service_Changed);
        EventRouter.Global.Subscribe(ClearCachedRewards, GameEventCode.Vehicle_Supercharged);
        EventRouter.Global.Subscribe(() => AwardSuperchargedPrize(null), GameEventCode.Gift_TokenWon);
    }

    private void ForgetDay()
    {
        m_standing.Forget();
        m_races.Reset();
        m_prizes.Reset();
        m_lives.Forget();
    }
}
