using System.Globalization;

namespace BobbleRally;

// How the day stands, for whatever screen shows it.
public sealed partial class DailyChallengeManager
{
    private const string
        k_hasPlayerEnteredVantorScreen = "HasPlayerEnteredVantorScreen",
        k_lastDateEnteredVantorKey = "LastDateVantorScreenEntered",
        k_lastDateSeenSuperchargedKey = "LastDateSCChallengeSeen";

    /// <summary>This game has such races at all.</summary>
    public bool IsHeld => Game.ScreenManager.HasScreen(Game.k_dailyChallengeScreenName);

    /// <summary>The player has driven enough to take part.</summary>
    public bool IsUnlocked =>
        Game.Player is { IsFirstTimeUser: false, HasLearntToDrive: true } && Game.SetLibrary.TotalCompletedStages >= k_requiredCompletedStages;

    /// <summary>The service has said whether there are races today.</summary>
    public bool IsKnown => m_standing.IsKnown;

    /// <summary>There are races today.</summary>
    public bool IsAvailable => m_standing.IsAvailable;

    /// <summary>Nothing is left to do until the next day.</summary>
    public bool IsOnCooldown => !IsUnsettled && (IsCompleted || IsSupercharged && !HasLives);

    /// <summary>Until today's races end and the next ones begin.</summary>
    public TimeSpan TimeRemaining => m_standing.TimeRemaining;

    /// <summary>What the screens show is yesterday's.</summary>
    public bool IsDayOver => m_standing.IsOver;

    [ForPhones] public bool HasChallengeData => SetNumber >= 0;
    public int SetNumber => m_standing.Set;
    public bool IsSupercharged => m_standing.IsSupercharged;

    /// <summary>Its prizes have been collected.</summary>
    public bool IsCompleted => m_standing.IsCompleted;

    public int RoundNumber => m_standing.RacesWon;
    public List<RaceInfo> ActiveChallenges => m_races.Active;
    public int ActiveChallengeCount => m_races.Count;
    public bool AllChallengesComplete => RoundNumber >= ActiveChallengeCount;

    /// <summary>A race of today is chosen. It is the next one to win.</summary>
    public bool IsInChallenge => m_races.Current != null;

    public string Track => m_races.Current?.m_track ?? "";
    public string TruckType => m_races.Current?.m_truckType ?? "";

    /// <summary>A race has been won, and the service doesn't know yet.</summary>
    public bool NeedsProgressing
    {
        get => m_sync.NeedsProgressing;
        set => m_sync.NeedsProgressing = value;
    }

    public int LifeCount => m_lives.Count;
    public bool HasLives => LifeCount > 0;
    public int MaxLives => m_lives.Max;
    public int LivesBought => m_lives.Purchases;
    public bool AdForLiveAvailable => m_lives.IsAdAvailable;

    /// <summary>In gems. Nothing as long as there are lives.</summary>
    public int NextLivesPurchaseCost => m_lives.Price;
    [ForPhones] public int CurrentLivesPurchaseCost => NextLivesPurchaseCost;

    /// <summary>Before the first win the day begins anew for nothing, with all its lives. Nobody should pay for them.</summary>
    public bool SellsLives => RoundNumber > 0 || IsSupercharged;

    public bool HasLivesToSync => LifesToSync > 0;

    /// <summary>Earned by watching, and not granted yet.</summary>
    public int LifesToSync
    {
        get => m_lives.ToSync;
        set => m_lives.ToSync = value;
    }

    [ForPhones] public int RewardCount => m_prizes.Slots.Count(static reward => reward.HasData);
    [ForPhones]
    public int SuperchargedTokensToReward => m_prizes.Slots.Where(static reward => reward.IsSuperchargedTokens).Sum(static reward => reward.m_quantity);

    /// <summary>So many supercharge a vehicle.</summary>
    public int MaxSuperchargedTokens => m_prizes.MaxSuperchargedTokens;

    /// <summary>Coins in a box, and for a vehicle that is won and supercharged already.</summary>
    public int NormalCurrencyRewardQuantity => m_prizes.NormalCurrencyRewardQuantity;

    public float SuperchargedRewardMultiplier => m_prizes.SuperchargedRewardMultiplier;
    [ForPhones] public bool IsEligibleForQuellonPrize => m_prizes.HasEnoughTokens;

    /// <summary>The player has asked for prizes that aren't in the wallet yet.</summary>
    public bool IsCollecting => m_prizes.IsCollecting;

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
    private bool IsUnsettled => NeedsProgressing || IsCollecting || m_lives.IsPurchaseUnanswered;

    public List<RewardInfo> GetRewards(bool includeSuperchargedTokens) => m_prizes.GetRewards(includeSuperchargedTokens);

    /// <summary>Everybody has the same parts: those of the race that is driven, for all vehicles of the day.</summary>
    public int GetUpgradeLevel(string truckType, UpgradeLibrary.UpgradePart part) => m_races.LevelOf(truckType, part);

    private string DayToken(int daysFromNow) => Time.UtcNow.UtcDateTime.AddDays(daysFromNow).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
}
