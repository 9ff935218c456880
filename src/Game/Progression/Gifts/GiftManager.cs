// Free gifts that charge while time passes, at most two at once. What is saved is when both will be ready. The first is ready before that, by as
// long as the second takes.
using Engine;

namespace BobbleRally;

public sealed partial class GiftManager : PlayerComponent
{
    public const int k_cycleIndex = 14;       // the gift that follows the last one, so that they never end

    private const string k_giftTimerKey = "GiftTimer", k_giftIndexKey = "GiftIndex", k_superchargedCoins = "SuperchargedCoins";
    private const int k_defaultGiftIndex = -1, k_defaultGiftTime = 21600, k_maxGiftCharges = 2;
    private const float k_superchargedChance = 0.25f;

    private readonly SavedTime m_giftTimer;
    private GiftList? m_giftData;
    private GiftItem? m_lastAwardedGift;
    private float m_giftTimeMultiplier = 1;
    private int m_giftIndex = k_defaultGiftIndex;

    public GiftManager() => m_giftTimer = new SavedTime(k_giftTimerKey, OnUnreadableTimer);

    /// <summary>Tokens that came with the last gift.</summary>
    public int LastSuperChargedCoinsAwarded { get; private set; }

    /// <summary>When both charges are ready. None: nothing is charging.</summary>
    public DateTimeOffset? GiftTimer { get => m_giftTimer.Value; set => m_giftTimer.Value = value; }

    /// <summary>Seconds from an empty one to both charges.</summary>
    public int CurrentMaxChargeTime => TimeOf(m_giftIndex) + SecondChargeTime;

    /// <summary>Ready to be opened: 0 to 2.</summary>
    public int NumGiftChargesAvailable => Remaining is not { } remaining || remaining > SecondChargeTime ? 0 : remaining > 0 ? 1 : k_maxGiftCharges;

    [ForPhones] public bool HasMaxCharges => NumGiftChargesAvailable == k_maxGiftCharges;

    /// <summary>-1 when nothing is charging.</summary>
    public double SecondsUntilNextGift => (Remaining, NumGiftChargesAvailable) switch
    {
        ({ } remaining, 0) => remaining - SecondChargeTime,
        ({ } remaining, 1) => remaining,
        _ => -1,
    };

    public GiftItem? CurrentGift => m_giftData?.GetItem(m_giftIndex);
    [ForPhones] public GiftItem? NextGift => m_giftData?.GetItem(m_giftData.GetNextIndex(m_giftIndex));
    [ForPhones] public GiftItem? PreviousGift => m_giftData?.GetItem(m_giftData.GetPreviousIndex(m_giftIndex));
    public GiftItem? LastAwardedGift => m_lastAwardedGift;

    [ForPhones] public string CurrentGiftRewardString => CurrentGift == null ? "" : m_lastAwardedGift?.GetRewardString(useFontSymbols: true) ?? "";

    private double? Remaining => (GiftTimer - Time.PatientNow)?.TotalSeconds;

    private double LongestCharge =>
        Math.Max(k_defaultGiftTime, 2 * (m_giftData?.Items.Max(static gift => gift.Time) ?? 0)) * Math.Max(m_giftTimeMultiplier, 1);

    private int SecondChargeTime => TimeOf(IndexAfter(m_giftIndex));

    public override void LoadFromPrefs() => m_giftIndex = BraskPlayerPrefs.GetInt(k_giftIndexKey, k_defaultGiftIndex);

    public override void ClearFromPrefs()
    {
        RemoveGiftTimer();
        BraskPlayerPrefs.DeleteKey(k_giftIndexKey);
    }

    public void ApplyLatestABTestData() => m_giftTimeMultiplier = BraskAnalytics.GetABTestAttributeFloat("GiftTimeMultiplier", 1);

    /// <summary>
    /// Takes over what the service has, unless that is wrong. It may be the timer of the gift before, when the game ended or the line broke just after
    /// the player had opened it: it would open again. Or it ends later than any gift, because a clock was wrong: then the service hears the right one.
    /// </summary>
    public void TakeTimer(DateTimeOffset end)
    {
        if (end > Time.PatientNow.AddSeconds(LongestCharge)) TellService();
        else if (GiftTimer is not { } here || end > here) GiftTimer = end;
    }

    /// <summary>Puts what is in the gift into the wallet. The popup that shows it uses up the charge.</summary>
    /// <param name="repeatLastGift">Pays the last gift once more.</param>
    public void AwardGift(bool repeatLastGift)
    {
        if (!repeatLastGift) m_lastAwardedGift = CurrentGift?.ForOwner();
        if (m_lastAwardedGift is not { } gift) return;
        LastSuperChargedCoinsAwarded = 0;
        if (!BraskBackend.Get.IsConnected) AwardToken();
        foreach (string type in GiftItem.Currencies)
            if (gift.GetCurrency(type) is { Quantity: > 0 } reward) Game.Currency.AddToBalance(reward, logAnalytics: true, isPurchase: false);
    }

    /// <summary>One of two has been opened. The other one waits, even when the game ends now.</summary>
    public void KeepOneCharge() => ChargeFor(SecondChargeTime);

    public void StartNextGiftTimer()
    {
        if (m_giftData != null) SaveIndex(IndexAfter(m_giftIndex));
        ResetGiftTimer();
    }

    public void StartPreviousGiftTimer()
    {
        if (m_giftData != null && m_giftIndex > 0) SaveIndex(m_giftIndex - 1);
        ResetGiftTimer();
    }

    public void StartGiftFromIndex(int index)
    {
        SaveIndex(index);
        ResetGiftTimer();
    }

    public void RemoveGiftTimer() => GiftTimer = null;

    /// <summary>Both charges start from nothing.</summary>
    public void ResetGiftTimer()
    {
        ChargeFor((int)((m_giftIndex >= 0 && m_giftData != null ? CurrentMaxChargeTime : k_defaultGiftTime) * m_giftTimeMultiplier));
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_EnableGiftButton, false);
    }

    protected override void OnCreated() => m_giftData = World.Resources.Find<GiftData>("gifts")?.First;

    protected override void OnStarted()
    {
        DebugPanel.RegisterSection("Gifts", 90, RenderDebugPanel);
        m_giftTimer.KeepReadable();
        if (GiftTimer == null) StartGiftFromIndex(0);
        else if (Remaining > CurrentMaxChargeTime * Math.Max(m_giftTimeMultiplier, 1)) ResetGiftTimer();       // it comes from a machine whose clock is ahead
    }

    private int TimeOf(int index) => m_giftData?.GetTime(index) ?? 0;

    private int IndexAfter(int index) => m_giftData?.GetNextIndex(index) is { } next && next != index ? next : k_cycleIndex;

    private void SaveIndex(int index) => BraskPlayerPrefs.SetInt(k_giftIndexKey, m_giftIndex = index);

    private void ChargeFor(int seconds)
    {
        GiftTimer = Time.PatientNow.AddSeconds(seconds);
        TellService();
    }

    private void TellService() => Game.ServerTrackedTimerManager.UpdateTimer(ServerTrackedTimerManager.TimerType.Gift, GiftTimer, null);

    // Tokens are won in the daily race. A player who is offline can't take part, and finds some here.
    private void AwardToken()
    {
        LastSuperChargedCoinsAwarded = World.Random.Share() <= k_superchargedChance ? 1 : 0;
        Game.Currency.AddToBalance(new(k_superchargedCoins, LastSuperChargedCoinsAwarded), logAnalytics: false, isPurchase: false);
        EventRouter.Global.RouteEvent(GameEventCode.Gift_TokenWon);
    }

    private void OnUnreadableTimer(string text)
    {
        BraskCore.LogError($"[GiftManager] - Gift timer string '{text}' is not a valid date time value so may have been tampered with.");
        ResetGiftTimer();
    }
}
