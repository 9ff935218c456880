using System.Collections;

namespace BobbleRally;

// Each try costs a life. Who has none left buys a new set of them, or gets one for an advertisement.
public sealed partial class DailyChallengeManager
{
    private const int k_dailyFreeLifeCount = 2, k_SCDailyFreeLifeCount = 3;
    private const string k_syncLifeKey = "DCSyncL";

    // Lives are paid for once the service has granted them. When its answer never comes, this remembers how many purchases there were before.
    private const string k_buyingKey = "DCBuying";

    private readonly int[] m_retryCosts = [1000, 2000, 3000];
    private int m_lifeCount = k_dailyFreeLifeCount, m_lifePurchaseCount;
    private bool m_adForlifeAvailable = true, m_awaitsFilm;

    // Since the game was started. Before that the full number stands here, and nobody may draw conclusions from it.
    private bool m_knowsLives;

    /// <summary>There are new lives, or it has come to nothing.</summary>
    public event Action<bool>? OnLivesAwarded;

    public int LifeCount => m_lifeCount;
    public bool HasLives => m_lifeCount > 0;
    public int MaxLives => IsSupercharged ? k_SCDailyFreeLifeCount : k_dailyFreeLifeCount;
    public int LivesBought => m_lifePurchaseCount;
    public bool AdForLiveAvailable => m_adForlifeAvailable && !IsSupercharged;

    /// <summary>In gems. Nothing as long as there are lives.</summary>
    public int NextLivesPurchaseCost => HasLives ? 0 : PriceAfter(m_lifePurchaseCount);
    public int CurrentLivesPurchaseCost => NextLivesPurchaseCost;

    /// <summary>Before the first win the day begins anew for nothing, with all its lives. Nobody should pay for them.</summary>
    public bool SellsLives => m_challengeIndex > 0 || IsSupercharged;

    public bool HasLivesToSync => LifesToSync > 0;

    /// <summary>Earned by watching, and not granted yet.</summary>
    public int LifesToSync
    {
        get
        {
            int saved = BraskPlayerPrefs.GetInt(k_syncLifeKey, 0), room = MaxLives - m_lifeCount;
            if (!m_knowsLives || saved <= room) return saved;
            BraskPlayerPrefs.SetInt(k_syncLifeKey, Math.Max(0, room));
            return Math.Max(0, room);
        }
        set => BraskPlayerPrefs.SetInt(k_syncLifeKey, Math.Clamp(value, 0, MaxLives));
    }

    /// <summary>A full set.</summary>
    public void RefillLives()
    {
        // Nobody pays for lives of yesterday.
        if (IsDayOver)
        {
            OnLivesAwarded?.Invoke(false);
            FailToRestart("POPUP_SORRY");
        }
        else OnOfferToPurchaseLives(NextLivesPurchaseCost, MaxLives);
    }

    public void OnOfferToPurchaseLives(int cost, int quantity) =>
        OfferTry(cost, "POPUP_DC_PURCHASE_RETRY_BODY", () => OnPurchaseLives(quantity), OnCancelPurchaseLives);

    /// <param name="onComplete">Hears the end of it, after the player has given up if need be.</param>
    public void AwardLives(int quantity, bool purchased, bool showFailureMessage, Action<bool> onComplete) => AddLives(quantity, purchased, success =>
    {
        if (success || !showFailureMessage)
        {
            onComplete(success);
            return;
        }
        var question = new UIConfirmationPopup.ConfirmationPopupData(
            "CONNECTION_ERROR_TITLE", "CONNECTION_TO_SERVER_FAILED", () => AwardLives(quantity, purchased, showFailureMessage, onComplete),
            () => onComplete(false));
        question.SetConfirmationText("BUTTON_RETRY");
        question.SetCancelText("PAUSE_LEAVE");
        UILoadingPopup.Close();
        Game.ScreenManager.OpenPopup(Game.k_twoButtonConfirmationPopupName, question);
    });

    /// <summary>The gems are taken once the service has granted the lives, be it with a later answer.</summary>
    public void AddLives(int count, bool purchased, Action<bool> onComplete)
    {
        if (!CanAsk)
        {
            onComplete(false);
            return;
        }
        BraskCore.Log("[DailyChallengeManager] - Adding lives.");
        UILoadingPopup.Show();
        Run(AddingLives(count, purchased, onComplete));
    }

    public void WatchAdForLife()
    {
        bool isOnline = BraskCore.IsInternetAvailable;
        m_awaitsFilm = isOnline && Game.AdsManager.WatchForReward(AdsManager.ZoneType.Life, OnAdWatched);
        if (m_awaitsFilm) return;
        Game.ShowNews("POPUP_SORRY", isOnline ? "AD_UNAVAILABLE" : "INTERNET_UNAVAILABLE", () => OnLivesAwarded?.Invoke(false));
    }

    private IEnumerator AddingLives(int count, bool purchased, Action<bool> onComplete)
    {
        if (purchased && !HasLives)
        {
            BraskPlayerPrefs.SetInt(k_buyingKey, m_lifePurchaseCount, bUseCloudIfAvailable: false);
            yield return BraskPlayerPrefs.UntilSaved();
        }
        new DailyRaceRequest(DailyRaceRequest.k_addLives, ("count", count), ("purchased", purchased)).Send(reply =>
        {
            TakePurchases(reply);
            m_lifeCount = reply.GetInt("lifeCount", 0);
            m_knowsLives = true;
            m_adForlifeAvailable = reply.GetBool("adAvailable", false);
            onComplete(true);
        }, (_, _) => onComplete(false));
    }

    private static bool IsPurchaseUnanswered => BraskPlayerPrefs.HasKey(k_buyingKey, bUseCloudIfAvailable: false);

    private int PriceAfter(int purchases) => m_retryCosts[Math.Clamp(purchases, 0, m_retryCosts.Length - 1)];

    private void TakePurchases(ResponseHelper reply)
    {
        m_lifePurchaseCount = reply.GetInt("lifePurchaseCount", 0);
        if (!IsPurchaseUnanswered) return;
        int before = BraskPlayerPrefs.GetInt(k_buyingKey, 0, bUseCloudIfAvailable: false);
        BraskPlayerPrefs.DeleteKey(k_buyingKey, bUseCloudIfAvailable: false);
        if (m_lifePurchaseCount <= before) return;
        int price = Math.Min(PriceAfter(before), Currency.GetBalance(Currency.k_premium));      // some may have been spent since
        Game.Currency.RemoveFromBalance(new(Currency.k_premium, price), "PVP", "Retry", useRainbow: true, logAnalytics: true);
    }

    private void OnPurchaseLives(int quantity) => AwardLives(quantity, purchased: true, showFailureMessage: true, success =>
    {
        if (success) EventRouter.Global.RouteEvent(GameEventCode.Daily_LivesBought);
        TellOfLives(success);
    });

    private void TellOfLives(bool success)
    {
        OnLivesAwarded?.Invoke(success);
        OnRestartAfterLivesAwarded(success);
    }

    private void OnRestartAfterLivesAwarded(bool success)
    {
        if (!success) OnRestartAttemptComplete(false);
        else if (Game.RaceMode is DailyRace) UseRetry(OnRestartAttemptComplete);
        else StartChallenge();      // the player comes from home, and the rival isn't there yet
    }

    private void OnCancelPurchaseLives()
    {
        OnLivesAwarded?.Invoke(false);
        EndRestart(false);
    }

    /// <summary>
    /// It is the player's from this moment, whatever becomes of the line. Who closes the window finds it at the next start, and who has gone on
    /// before the network has paid, when he looks at the races again.
    /// </summary>
    private void OnAdWatched(int earned)
    {
        LifesToSync += earned;
        if (!m_awaitsFilm) return;
        m_awaitsFilm = false;
        if (earned == 0) OnLivesAwarded?.Invoke(false);
        else Run(HandInWhenSeen(earned));
    }

    // A film may end while the window is minimised.
    private IEnumerator HandInWhenSeen(int earned)
    {
        while (World.IsInBackground) yield return null;
        AwardLives(earned, purchased: false, showFailureMessage: true, success =>
        {
            if (success) LifesToSync -= earned;
            TellOfLives(success);
        });
    }
}
