using System.Collections;
using System.Globalization;
using Engine;

namespace BobbleRally;

/// <summary>
/// Each try costs a life. The service counts them. When its answer to a race or a purchase gets lost, this remembers how things stood before,
/// so that the player neither pays twice nor loses a life for nothing.
/// </summary>
/// <param name="host">Runs what takes longer than a frame.</param>
internal sealed class DailyLives(Component host, DailyStanding standing)
{
    public const string k_syncLifeKey = "DCSyncL", k_startingKey = "DCStarting", k_buyingKey = "DCBuying";

    private const int k_dailyFreeLifeCount = 2, k_superchargedFreeLifeCount = 3;

    private readonly int[] m_retryCosts = [1000, 2000, 3000];
    private bool m_adForlifeAvailable = true;

    /// <summary>The service has told their number since the game was started. Before that the full number stands here, and may be wrong.</summary>
    private bool m_knowsLives;

    public int Count { get; private set; } = k_dailyFreeLifeCount;

    public int Max => standing.IsSupercharged ? k_superchargedFreeLifeCount : k_dailyFreeLifeCount;

    /// <summary>Today. Each purchase is a full set of lives.</summary>
    public int Purchases { get; private set; }

    /// <summary>In gems. Nothing as long as there are lives.</summary>
    public int Price => Count > 0 ? 0 : PriceAfter(Purchases);

    public bool IsAdAvailable => m_adForlifeAvailable && !standing.IsSupercharged;

    /// <summary>Earned by watching, and not granted by the service yet. Those that there is no room for are lost.</summary>
    public int ToSync
    {
        get => ServiceNotes.GetInt(k_syncLifeKey, 0);
        set => ServiceNotes.Set(k_syncLifeKey, Math.Clamp(value, 0, Room));
    }

    /// <summary>The last start may have cost a life, and the race never came.</summary>
    public bool IsStartUnanswered => ServiceNotes.Has(k_startingKey);

    /// <summary>The service may have granted lives that the player hasn't paid for.</summary>
    public bool IsPurchaseUnanswered => ServiceNotes.Has(k_buyingKey);

    public void ApplyLatestABTestData()
    {
        for (int step = 0; step < m_retryCosts.Length; step++)
            m_retryCosts[step] =
                BraskAnalytics.GetABTestAttributeInt(string.Create(CultureInfo.InvariantCulture, $"DailyChallengeRetryCost{step + 1}"), m_retryCosts[step]);
    }

    /// <summary>Another service counts its own.</summary>
    public void Forget()
    {
        Count = k_dailyFreeLifeCount;
        Purchases = 0;
        m_adForlifeAvailable = true;
        m_knowsLives = false;
    }

    /// <summary>There may be less room than when they were earned.</summary>
    public void ForgetSurplus()
    {
        if (ToSync > Room) ToSync = Room;
    }

    /// <summary>Pays for a race.</summary>
    public void Spend(Action<bool> onComplete) => host.Ask(Spending, onComplete);

    /// <summary>The race that never came has been paid for, so it can begin now.</summary>
    public void TakePaidRace()
    {
        ForgetStart();
        Count--;
    }

    /// <summary>The gems are taken once the service has granted the lives, be it with a later answer.</summary>
    public void Add(int count, bool purchased, Action<bool> onComplete)
    {
        if (!Game.CanAskService)
        {
            onComplete(false);
            return;
        }
        BraskCore.Log("[DailyChallengeManager] - Adding lives.");
        host.Ask(done => Adding(count, purchased, done), onComplete);
    }

    /// <summary>The standing has to be up to date: it tells whether the race that never came is still the next one.</summary>
    public void TakeCount(ResponseHelper reply)
    {
        Count = reply.GetInt(DailyField.k_lifeCount, 0);
        m_knowsLives = true;
        if (IsStartUnanswered) SettleStart();
        ForgetSurplus();
    }

    public void TakePurchases(ResponseHelper reply)
    {
        Purchases = reply.GetInt(DailyField.k_lifePurchaseCount, 0);
        if (!IsPurchaseUnanswered) return;
        int before = ServiceNotes.GetInt(k_buyingKey, 0);
        ServiceNotes.Delete(k_buyingKey);
        if (Purchases <= before) return;
        int price = Math.Min(PriceAfter(before), Currency.GetBalance(Currency.k_premium));      // some may have been spent since
        Game.Currency.RemoveFromBalance(new(Currency.k_premium, price), "PVP", "Retry", useRainbow: true, logAnalytics: true);
    }

    public void TakeAd(ResponseHelper reply) => m_adForlifeAvailable = reply.GetBool(DailyField.k_adAvailable, false);

    /// <summary>A developer has changed their number.</summary>
    public void TakeDebugCount(ResponseHelper reply) => Count = reply.GetInt(DailyField.k_lifeCount, Count);

    /// <summary>A race that is paid for and hasn't been driven: its life is still the player's.</summary>
    private void SettleStart()
    {
        if (ServiceNotes.GetString(k_startingKey, "") == MarkOf(Count + 1)) Count++;
        else ForgetStart();
    }

    private IEnumerator Spending(Action<bool> onComplete)
    {
        UILoadingPopup.Show();
        ServiceNotes.Set(k_startingKey, MarkOf(Count));
        yield return BraskPlayerPrefs.UntilSaved();
        yield return DailyRequest.Send(EventName.k_dailyStartRace, [], reply =>
        {
            ForgetStart();
            Count = reply.GetInt(DailyField.k_lifeCount, 0);
        }, onComplete);
    }

    private IEnumerator Adding(int count, bool purchased, Action<bool> onComplete)
    {
        UILoadingPopup.Show();
        if (purchased && Count <= 0)
        {
            ServiceNotes.Set(k_buyingKey, Purchases);
            yield return BraskPlayerPrefs.UntilSaved();
        }
        yield return DailyRequest.Send(EventName.k_dailyIncreaseLives, [(DailyField.k_count, count), (DailyField.k_purchased, purchased)], reply =>
        {
            TakePurchases(reply);
            Count = reply.GetInt(DailyField.k_lifeCount, 0);
            m_knowsLives = true;
            ForgetSurplus();
            TakeAd(reply);
        }, onComplete);
    }

    /// <summary>For so many more.</summary>
    private int Room => m_knowsLives ? Math.Max(Max - Count, 0) : Max;

    private int PriceAfter(int purchases) => m_retryCosts[Math.Clamp(purchases, 0, m_retryCosts.Length - 1)];

    /// <summary>Names a race by the set, its place there and the lives that the player had before it.</summary>
    private string MarkOf(int lives) => string.Create(CultureInfo.InvariantCulture, $"{standing.Set}/{standing.RacesWon}/{lives}");

    private static void ForgetStart() => ServiceNotes.Delete(k_startingKey);
}
