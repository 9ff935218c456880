using Engine;

namespace BobbleRally;

/// <summary>
/// How much the game has been played on this machine. Its rules ask here whether somebody is new. It stands in a
/// file of its own, so who begins anew is no newcomer.
/// </summary>
[Order(10001)]
public sealed partial class UsageCounters : BraskSingleton<UsageCounters>
{
    private const string k_statsPrefsName = "stats";
    internal const string k_numSessions = "NumSessions", k_gameTime = "GameTime";
    private const string k_installDate = "InstallDate";
    private const string k_lastBootDate = "LastBootDate", k_daysBooted = "DaysBooted";
    private const string k_lastPlayDate = "LastPlayDate", k_daysPlaying = "DaysPlaying";
    private const string k_runsToday = "RunsToday", k_runsComplete = "RunsComplete";
    private const string k_numStoreViews = "NumStoreViews", k_numPurchasesStarted = "NumPurchasesStarted";
    private const string k_giftsCollected = "GiftCollected", k_interstitialsSeen = "InterstitialsSeen";
    private const string k_cashSpent = "CashSpentTotal", k_runsSinceBeatGhost = "RunsSinceBeatGhost";

    private Prefs m_stats = null!;
    private double m_gameTime;
    private bool m_hasNews;

    /// <summary>Starts of the game, this one included.</summary>
    public int NumSessions => Read(k_numSessions);

    public int NumStoreViews => Read(k_numStoreViews);
    public int NumPurchasesStarted => Read(k_numPurchasesStarted);

    public float CashSpent => m_stats.GetFloat(k_cashSpent, 0);

    public int GiftsCollected => Read(k_giftsCollected);

    /// <summary>Advertisements between two screens.</summary>
    public int NumInterstitialsSeen => Read(k_interstitialsSeen);

    /// <summary>Races whose end has been reported, in the player's life.</summary>
    public int RunsComplete => Read(k_runsComplete);

    public int RunsToday => Read(k_runsToday);

    /// <summary>Races since one in which the player was better than the ghost beside.</summary>
    public int RunsSinceBeatGhost => Read(k_runsSinceBeatGhost);

    /// <summary>On which the game was started, and on which a race was.</summary>
    public int DaysBooted => Read(k_daysBooted);
    public int DaysPlaying => Read(k_daysPlaying);

    /// <summary>Very many for who has never raced.</summary>
    public int DaysSinceLastRun => Today - Read(k_lastPlayDate);

    /// <summary>The game was new yesterday or today.</summary>
    public bool IsNewHere => Today - Read(k_installDate) <= 1;

    /// <summary>Races begun since the game was started.</summary>
    public int RunsThisSession { get; private set; }

    /// <summary>Races since the game was started whose results the player has left.</summary>
    public int RacesThisSession { get; set; }

    /// <summary>In seconds.</summary>
    public double TotalGameTime => m_gameTime;

    /// <summary>Since the beginning of the first day, as the whole world counts days.</summary>
    public float DaysSinceFirstBoot => (float)(DaysNow - Read(k_installDate));

    private double DaysNow => (Time.UtcNow - DateTimeOffset.UnixEpoch).TotalDays;
    private int Today => (int)DaysNow;

    public void CountRaceStart()
    {
        RunsThisSession++;
        bool isNewDay = CountDay(k_lastPlayDate, k_daysPlaying);
        Set(k_runsToday, isNewDay ? 1 : RunsToday + 1);
    }

    /// <summary>Once for each race, however many events tell of it.</summary>
    public void CountRaceEnd(string track, bool hasFinished, bool hasBeatenGhost)
    {
        Set(k_runsComplete, RunsComplete + 1);
        if (hasFinished) IncrementIntStat(track + k_complete, 1, bSave: true);
        Set(k_runsSinceBeatGhost, hasBeatenGhost ? 0 : RunsSinceBeatGhost + 1);
    }

    public void CountStoreView() => Set(k_numStoreViews, NumStoreViews + 1);

    public void CountPurchaseStart() => Set(k_numPurchasesStarted, NumPurchasesStarted + 1);

    /// <param name="price">In US dollars, wherever it was paid.</param>
    public void CountSpending(float price)
    {
        m_stats.SetFloat(k_cashSpent, CashSpent + price);
        m_hasNews = true;
    }

    public void CountGift() => Set(k_giftsCollected, GiftsCollected + 1);

    public void CountInterstitial() => Set(k_interstitialsSeen, NumInterstitialsSeen + 1);

    protected override void OnCreated()
    {
        m_stats = new Prefs(k_statsPrefsName, false);
        if (!m_stats.HasLoaded) m_stats.LoadPrevious();
        m_gameTime = m_stats.GetFloat(k_gameTime, 0);
        Set(k_numSessions, NumSessions + 1);
        if (Read(k_installDate) == 0) Set(k_installDate, Today);
        CountDay(k_lastBootDate, k_daysBooted);
    }

    // A float alone would stand still after some days of play.
    protected override void OnFrame() => m_gameTime += Time.RealDelta;

    // Time passes in every frame, and is no reason to write.
    protected override void OnFrameEnd()
    {
        if (m_hasNews && !Prefs.m_blockAutoSave) Save(force: false);
    }

    protected override void OnBackground()
    {
        if (World.IsInBackground) Save(force: true);
    }

    protected override void OnQuit() => Save(force: true);

    private int Read(string key) => m_stats.GetInt(key, 0);

    private void Set(string key, int value) => SetIntStat(key, value, bSave: true);

    private bool CountDay(string lastDay, string days)
    {
        if (Read(lastDay) == Today) return false;
        Set(lastDay, Today);
        Set(days, Read(days) + 1);
        return true;
    }

    private void Save(bool force)
    {
        m_hasNews = false;
        m_stats.SetFloat(k_gameTime, (float)m_gameTime);
        m_stats.Save(force);
    }
}
