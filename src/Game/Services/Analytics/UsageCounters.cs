using Engine;

namespace BobbleRally;

/// <summary>
/// How much the game has been played on this machine; rules for newcomers ask here. The counters have a file of their own, so a player who deletes
/// the saved game doesn't become a newcomer again.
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
    private bool m_hasNews;

    /// <summary>How often the game was started, including this time.</summary>
    public int NumSessions => Read(k_numSessions);

    public int NumStoreViews => Read(k_numStoreViews);
    public int NumPurchasesStarted => Read(k_numPurchasesStarted);

    public float CashSpent => m_stats.GetFloat(k_cashSpent, 0);

    public int GiftsCollected => Read(k_giftsCollected);

    /// <summary>Advertisements shown between two screens.</summary>
    public int NumInterstitialsSeen => Read(k_interstitialsSeen);

    /// <summary>All races that the player has ended, in this run and all before.</summary>
    public int RunsComplete => Read(k_runsComplete);

    public int RunsToday => Read(k_runsToday);

    /// <summary>Races since the player last beat the ghost.</summary>
    public int RunsSinceBeatGhost => Read(k_runsSinceBeatGhost);

    /// <summary>Days on which the game was started.</summary>
    public int DaysBooted => Read(k_daysBooted);
    public int DaysPlaying => Read(k_daysPlaying);

    /// <summary>Very large if the player has never raced.</summary>
    public int DaysSinceLastRun => Today - Read(k_lastPlayDate);

    /// <summary>The game was installed yesterday or today.</summary>
    public bool IsNewHere => Today - Read(k_installDate) <= 1;

    /// <summary>Races begun since the game was started.</summary>
    public int RunsThisSession { get; private set; }

    /// <summary>Races since the game was started whose results screen the player has left.</summary>
    public int RacesThisSession { get; set; }

    /// <summary>In seconds.</summary>
    public double TotalGameTime { get; private set; }

    /// <summary>Counted from 0:00 UTC of the day of the first start.</summary>
    public float DaysSinceFirstBoot => (float)(DaysNow - Read(k_installDate));

    private double DaysNow => (Time.UtcNow - DateTimeOffset.UnixEpoch).TotalDays;
    private int Today => (int)DaysNow;

    public void CountRaceStart()
    {
        RunsThisSession++;
        bool isNewDay = CountDay(k_lastPlayDate, k_daysPlaying);
        Set(k_runsToday, isNewDay ? 1 : RunsToday + 1);
    }

    /// <summary>To be called once for each race, even if several events report its end.</summary>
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
        TotalGameTime = m_stats.GetFloat(k_gameTime, 0);
        Set(k_numSessions, NumSessions + 1);
        if (Read(k_installDate) == 0) Set(k_installDate, Today);
        CountDay(k_lastBootDate, k_daysBooted);
    }

    // As a float, the sum would stop growing after some days of play.
    protected override void OnFrame() => TotalGameTime += Time.RealDelta;

    // The game time grows in every frame, but alone it is no reason to write the file.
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
        m_stats.SetFloat(k_gameTime, (float)TotalGameTime);
        m_stats.Save(force);
    }
}
