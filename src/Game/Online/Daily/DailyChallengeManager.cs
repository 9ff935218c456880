// The race of the day: up to five races, the same for everybody, each with a vehicle, its parts and a rival of its own. Who has won them
// all collects the prizes, and gets a second, supercharged set.
//   DailyChallengeManager.Records   a race of the day, and a prize
//   DailyChallengeManager.Sync      what the service says about today
//   DailyChallengeManager.Cache     the lists that it needn't send again
//   DailyChallengeManager.Races     from the start of a race to its report
//   DailyChallengeManager.Lives     what a race costs, and how to get more
//   DailyChallengeManager.Prize     what is collected, and what tokens are for
//   DailyRace                       the rules of such a race
using System.Globalization;
using Engine;

namespace BobbleRally;

public sealed partial class DailyChallengeManager : OnlineRaces
{
    public const int k_requiredCompletedStages = 3, k_maxChallengesPerSet = 5, k_maxRewards = 4, k_superChargedSetIndex = 1;

    private const string
        k_hasPlayerEnteredVantorScreen = "HasPlayerEnteredVantorScreen",
        k_lastDateEnteredVantorKey = "LastDateVantorScreenEntered",
        k_lastDateSeenSuperchargedKey = "LastDateSCChallengeSeen";

    // Filled anew with each sync, and never replaced.
    private readonly RaceInfo[] m_challenges = [.. Enumerable.Range(0, k_maxChallengesPerSet).Select(static _ => new RaceInfo())];
    private readonly RewardInfo[] m_rewards = [.. Enumerable.Range(0, k_maxRewards).Select(static _ => new RewardInfo())];

    private RaceInfo? m_raceInfo;
    private bool m_available, m_completed;
    private DateTimeOffset? m_expiryTimer;
    private int m_challengeSet = -1, m_challengeIndex, m_dailyRaceCohort;

    protected override string ScreenName => Game.k_dailyChallengeScreenName;

    /// <summary>It is held at all.</summary>
    public bool IsHeld => Game.ScreenManager.HasScreen(Game.k_dailyChallengeScreenName);

    /// <summary>The player has driven enough to take part.</summary>
    public bool IsUnlocked =>
        Game.Player is { IsFirstTimeUser: false, HasLearntToDrive: true } && Game.SetLibrary.TotalCompletedStages >= k_requiredCompletedStages;

    /// <summary>The service has said whether there is one today.</summary>
    public bool IsKnown { get; private set; }

    /// <summary>There is one today.</summary>
    public bool IsAvailable => m_available && TimeRemaining > TimeSpan.Zero;

    /// <summary>Nothing is left to do until the next day.</summary>
    public bool IsOnCooldown => !IsUnsettled && (m_completed || IsSupercharged && !HasLives);

    /// <summary>Of today's; until the next one for who has finished it.</summary>
    public TimeSpan TimeRemaining => m_expiryTimer is { } end && end > Time.UtcNow ? end - Time.UtcNow : TimeSpan.Zero;

    /// <summary>What the screens show is yesterday's.</summary>
    public bool IsDayOver => m_expiryTimer is { } end && end <= Time.UtcNow;

    /// <summary>A race of today is chosen. It is the next one to win.</summary>
    public bool IsInChallenge => m_raceInfo != null;

    public string Track => m_raceInfo?.m_track ?? "";
    public string TruckType => m_raceInfo?.m_truckType ?? "";

    public bool HasChallengeData => m_challengeSet >= 0;
    public int SetNumber => m_challengeSet;
    public int RoundNumber => m_challengeIndex;
    public bool IsSupercharged => m_challengeSet == k_superChargedSetIndex;

    /// <summary>Its prizes have been collected.</summary>
    public bool IsCompleted => m_completed;

    public List<RaceInfo> ActiveChallenges => [.. m_challenges.Where(static race => race.HasData)];
    public int ActiveChallengeCount => m_challenges.Count(static race => race.HasData);
    public bool AllChallengesComplete => m_challengeIndex >= ActiveChallengeCount;

    public bool HasPlayerEnteredVantorScreen
    {
        get => BraskPlayerPrefs.GetInt(k_hasPlayerEnteredVantorScreen, 0) == 1;
        set => BraskPlayerPrefs.SetInt(k_hasPlayerEnteredVantorScreen, value ? 1 : 0);
    }

    public bool HasEnteredVantorScreenToday
    {
        get => BraskPlayerPrefs.GetString(k_lastDateEnteredVantorKey, "") == DayToken(0);
        set => BraskPlayerPrefs.SetString(k_lastDateEnteredVantorKey, DayToken(value ? 0 : -1));
    }

    /// <summary>The supercharged set has been presented.</summary>
    public bool HasSeenSCChallengeToday
    {
        get => BraskPlayerPrefs.GetString(k_lastDateSeenSuperchargedKey, "") == DayToken(0);
        set => BraskPlayerPrefs.SetString(k_lastDateSeenSuperchargedKey, DayToken(value ? 0 : -1));
    }

    /// <summary>The next visit has something to tell the service, or to hear from it: a win, prizes, new lives.</summary>
    private bool IsUnsettled => NeedsProgressing || IsCollecting || IsPurchaseUnanswered;

    private static bool CanAsk => BraskCore.IsInternetAvailable && Game.ValidClientVersion;

    /// <summary>What the service says of the day before anybody looks at its races.</summary>
    public void SetHandshakeInfo(bool available, DateTimeOffset? expiryTimer, int challengeSet, bool completed)
    {
        m_available = available;
        m_expiryTimer = expiryTimer;
        IsKnown = true;
        m_challengeSet = challengeSet;
        m_completed = completed;
    }

    /// <summary>Everybody has the same parts: those of the race that is driven, for all vehicles of the day.</summary>
    public int GetUpgradeLevel(string truckType, UpgradeLibrary.UpgradePart part) =>
        m_raceInfo != null && Array.Exists(m_challenges, race => race.m_truckType == truckType) ? m_raceInfo.LevelOf(part) : 1;

    public void ApplyLatestABTestData()
    {
        m_maxSuperchargeTokens = BraskAnalytics.GetABTestAttributeInt("SuperchargedTokens", 7, nLeast: 1);
        m_normalCurrencyRewardQuantity = BraskAnalytics.GetABTestAttributeInt("DCNormalCurrencyRewardQuantity", 2000);
        m_superchargedRewardMultiplier = BraskAnalytics.GetABTestAttributeFloat("DCSuperchargedRewardMultiplier", 3);
        m_dailyRaceCohort = BraskAnalytics.GetABTestAttributeInt("DailyRaceCohort", 0);
        for (int step = 0; step < m_retryCosts.Length; step++)
            m_retryCosts[step] =
                BraskAnalytics.GetABTestAttributeInt(string.Create(CultureInfo.InvariantCulture, $"DailyChallengeRetryCost{step + 1}"), m_retryCosts[step]);
    }

    protected override void OnCreated()
    {
        EventRouter.Global.Subscribe(ClearCachedRewards, GameEventCode.Vehicle_Supercharged);
        EventRouter.Global.Subscribe(() => AwardSuperchargedPrize(null), GameEventCode.Gift_TokenWon);
    }

    private string DayToken(int daysFromNow) => Time.UtcNow.UtcDateTime.AddDays(daysFromNow).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
}
