using Engine;

namespace BobbleRally;

// How often the player is offered something, which remote attributes can change.
public sealed partial class Player
{
    private readonly SavedTime m_cooldownTime;
    private int m_numRacesToFirstUpsell = 5, m_numRacesBetweenUpsells = 30, m_numRacesBetweenUpgradePrompts = 3;
    private int m_lockTimeMinutes = 30;

    public Player() => m_cooldownTime = new SavedTime("W2EUpgradeCooldownTime", OnUnreadableCooldown);

    public string PlayerCohort { get; private set; } = "Hours22";
    public string PlayerCohort2 { get; private set; } = "UpgradesB100";
    public string PlayerCohort3 { get; private set; } = "";

    /// <summary>How long an offer lasts.</summary>
    public float UpsellTimerInDays { get; private set; } = 1;

    /// <summary>Writing -1 starts the count between two offers.</summary>
    public int NumRacesUntilNextUpsell
    {
        get => BraskPlayerPrefs.GetInt("NumRacesToUpsell", m_numRacesToFirstUpsell);
        set => BraskPlayerPrefs.SetInt("NumRacesToUpsell", value == -1 ? m_numRacesBetweenUpsells : value);
    }

    /// <summary>Writing -1 starts the count between two prompts.</summary>
    public int NumRacesUntilUpgradePrompt
    {
        get => BraskPlayerPrefs.GetInt("NumRacesToUpgradePrompt", 0);
        set => BraskPlayerPrefs.SetInt("NumRacesToUpgradePrompt", value == -1 ? m_numRacesBetweenUpgradePrompts : value);
    }

    public bool IsReadyForUpsell
    {
        get => GetFlag("UpsellReady");
        set => SetFlag("UpsellReady", value);
    }

    public bool UpsellTimerActive
    {
        get => GetFlag("UpsellTimerActive", true);
        set => SetFlag("UpsellTimerActive", value);
    }

    public bool StarterUpsellActive
    {
        get => GetFlag("StarterUpsellActive", true);
        set => SetFlag("StarterUpsellActive", value);
    }

    /// <summary>When the next upgrade can be had for an advertisement; none for at once.</summary>
    public DateTimeOffset? W2UpgradeCooldownTime
    {
        get => m_cooldownTime.Value;
        set => m_cooldownTime.Value = value;
    }

    public void ResetCooldownTime()
    {
        W2UpgradeCooldownTime = Time.PatientNow.AddMinutes(m_lockTimeMinutes);
        Game.ServerTrackedTimerManager.UpdateTimer(ServerTrackedTimerManager.TimerType.Watch2Upgrade, W2UpgradeCooldownTime, null);
    }

    /// <summary>No wait is longer than a whole one. If this one is, it comes from a machine whose clock is ahead, and begins anew.</summary>
    public void ShortenCooldown()
    {
        if (W2UpgradeCooldownTime > Time.PatientNow.AddMinutes(m_lockTimeMinutes)) ResetCooldownTime();
    }

    public void StopCooldownNow() => W2UpgradeCooldownTime = null;

    /// <summary>There is a shop, and no race that the player would lose on the way there.</summary>
    public bool CanGotoShop => Game.ScreenManager.HasScreen(Game.k_shopScreenName) && Game.ScreenManager.TopScreen?.Owner.Name != Game.k_hudScreenName;

    /// <summary>Opens the shop, or says why it can't.</summary>
    public void GotoShop()
    {
        if (BraskCore.IsInternetAvailable && BraskStore.Get.IsStoreSetup)
        {
            Game.ScreenManager.SwitchTo(Game.k_shopScreenName);
            return;
        }
        BraskStore.Get.RequestProductList();
        Game.ShowNews("POPUP_SORRY", "PLAY_STORE_UNAVAILABLE_BODY", topic: "cart");
    }

    /// <summary>How many gems are missing for a price, and the way to the shop where there is one.</summary>
    /// <param name="button">What the way there is called.</param>
    /// <param name="cancelled">Nothing is bought for now: the player has declined, or is on the way to the shop.</param>
    public void OfferPremium(int cost, string button = "STORE_TITLE", Action? cancelled = null)
    {
        int missing = cost - Currency.GetBalance(Currency.k_premium);
        Action? goToShop = CanGotoShop ? cancelled + GotoShop : null;
        var shortage = new NotEnoughPopupData("POPUP_YOU_NEED", "", missing, missing, "", goToShop, cancelled);
        shortage.SetConfirmationText(goToShop == null ? "BUTTON_OK" : button);
        Game.ScreenManager.OpenPopup(Game.k_notEnoughPremiumPopupScreenName, shortage);
    }

    public void ApplyLatestABTestData()
    {
        PlayerCohort = BraskAnalytics.GetABTestAttributeString("PlayerCohort", PlayerCohort);
        PlayerCohort2 = BraskAnalytics.GetABTestAttributeString("PlayerCohort2", PlayerCohort2);
        PlayerCohort3 = BraskAnalytics.GetABTestAttributeString("PlayerCohort3", PlayerCohort3);
        m_lockTimeMinutes = BraskAnalytics.GetABTestAttributeInt("W2EUpgradeCoolDownTimeMinutes", 30);
        ApplySubDollarAttributes();
        m_numRacesToFirstUpsell = BraskAnalytics.GetABTestAttributeInt("NumRacesToFirstUpsell", 5);
        m_numRacesBetweenUpsells = BraskAnalytics.GetABTestAttributeInt("NumRacesBetweenUpsells", 30);
        UpsellTimerInDays = BraskAnalytics.GetABTestAttributeFloat("UpsellTimerInDays", 1);
        m_numRacesBetweenUpgradePrompts = BraskAnalytics.GetABTestAttributeInt("NumRacesBetweenUpgradePrompts", 3);
        UpsellTimerActive = BraskAnalytics.GetABTestAttributeBool("UpsellTimerActive", true);
        StarterUpsellActive = BraskAnalytics.GetABTestAttributeBool("StarterUpsellActive", true);
        StuntTracker.ApplyLatestABTestData();
        GiftManager.ApplyLatestABTestData();
    }

    private void OnUnreadableCooldown(string text)
    {
        BraskCore.LogError($"[Player] - W2E Cooldown Time string '{text}' is not a valid date time value so may have been tampered with.");
        ResetCooldownTime();
    }
}
