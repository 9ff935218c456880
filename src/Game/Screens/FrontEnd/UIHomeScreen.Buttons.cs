using Engine;

namespace BobbleRally;

public sealed partial class UIHomeScreen
{
    private const double k_secondsBetweenDays = 10;
    private const BraskSocial.ESocialProvider k_gameServices = BraskSocial.ESocialProvider.k_eGooglePlayGameServices;

    private bool m_firstActionLogged;
    private (bool IsUp, bool IsExpected) m_line;
    private double m_nextDay;

    public Button PlayButton { get; set; } = null!;
    public Button OptionsButton { get; set; } = null!;

    /// <summary>For who can't open the options yet, and wants it quiet at once.</summary>
    public Button SoundButton { get; set; } = null!;
    internal Picture SoundIcon { get; set; } = null!;

    public Button AchievementsButton { get; set; } = null!;
    public Button MapButton { get; set; } = null!;
    public Button CollectionButton { get; set; } = null!;
    public Button DailyButton { get; set; } = null!;
    public Button VersusButton { get; set; } = null!;

    /// <summary>Points a new player to the one thing to press.</summary>
    public Component Pointer { get; set; } = null!;

    /// <summary>What waits behind the play button. New players have no choice yet, so it tells them nothing.</summary>
    public Component PlayInfo { get; set; } = null!;

    /// <summary>Points to the races of the day until somebody has looked at them.</summary>
    public Component DailyPointer { get; set; } = null!;

    public Panel DailyTimer { get; set; } = null!;

    /// <summary>Today's races haven't been looked at yet.</summary>
    public Badge DailyBadge { get; set; } = null!;

    /// <summary>The cup is the player's; the timer says when the next one comes.</summary>
    public Tag DailyWon { get; set; } = null!;

    public Badge VersusBadge { get; set; } = null!;

    internal Countdown DailyCountdown { get; set; } = null!;

    private static DailyChallengeManager Daily => Game.DailyChallengeManager;

    public void OnQuickPlayClicked() => StartQuickPlay();

    public void OnCollectionClicked() => GoTo(Game.k_collectionScreenName, "Gallery");

    public void OnCampaignClicked() => GoTo(Game.k_mapScreenName, "Level Select");

    public void OnSettingsClicked() => GoTo(Game.k_settingsScreenName);

    public void OnSoundClicked()
    {
        Game.Settings.ToggleSilence();
        ShowSound();
    }

    public void OnStoreClicked()
    {
        if (ScreenCollection.CanPressButton()) Game.Player.GotoShop();
    }

    /// <summary>Whoever has signed out comes back first.</summary>
    public void OnGPGSClicked()
    {
        if (BraskSocial.Get.IsLoggedIn(k_gameServices)) OnAchievementsClicked();
        else BraskSocial.Get.LogIn(k_gameServices, bSilentLogInOnly: false);
    }

    public void OnAchievementsClicked() => BraskSocial.Get.ShowNativeAchievementsUI(BraskSocial.ESocialProvider.k_eAll);

    public void OnPVPClicked()
    {
        if (BraskBackend.Get.IsConnected) GoTo(Game.k_multiplayerScreenName, "Multiplayer");
    }

    public void OnDailyChallengeClicked()
    {
        if (BraskBackend.Get.IsConnected && BraskCore.IsInternetAvailable) GoTo(Game.k_dailyChallengeScreenName, "Daily Vantor Select");
    }

    public void UpdateButtons()
    {
        bool isFree = !m_isInTutorial;
        bool hasChoice = isFree || Game.SetLibrary.TotalCompletedStages > 0;
        Pointer.Owner.SetActive(!hasChoice);
        PlayInfo.Owner.SetActive(hasChoice);
        OptionsButton.Owner.SetActive(Has(Game.k_settingsScreenName) && isFree);
        OptionsButton.IsInteractable = isFree;
        SoundButton.Owner.SetActive(!isFree);
        ShowSound();
        AchievementsButton.Owner.SetActive(isFree && !Game.Player.IsChild && BraskSocial.Get.IsAvailable(k_gameServices));
        if (Premium.Plus is { } plus) plus.IsInteractable = isFree;
        UpdateLocks();
        DailyTimer.Owner.SetActive(Daily is { IsHeld: true, IsUnlocked: true, IsAvailable: true } && BraskBackend.Get.IsConnected);
        DailyWon.Owner.SetActive(DailyTimer.Owner.IsSwitchedOn && Daily.IsCompleted);
        bool hasNewRaces = Daily is { IsHeld: true, IsUnlocked: true, IsAvailable: true, IsOnCooldown: false }
            and ({ HasEnteredVantorScreenToday: false } or { IsSupercharged: true, IsCompleted: false, HasSeenSCChallengeToday: false });
        DailyBadge.Count = hasNewRaces && BraskBackend.Get.IsConnected ? 1 : 0;
        FirstSelectedUIObject = PlayButton;
        ShowVantorFtue(DailyButton.IsInteractable && !Daily.HasPlayerEnteredVantorScreen && UsageCounters.Get.RunsThisSession == 0);
    }

    /// <summary>An invitation, no more: whoever started the game to race on isn't held up.</summary>
    public void ShowVantorFtue(bool active) => DailyPointer.Owner.SetActive(active);

    protected override void UpdateCallback()
    {
        if (!m_isInTutorial && BraskInput.UI.WasQuickStartPressed && Game.ScreenManager.IsOnTop(this)) StartQuickPlay();
        if (DailyTimer.Owner.IsActive) DailyCountdown.Show(Daily.TimeRemaining.TotalSeconds);
        if (m_line != (BraskBackend.Get.IsConnected, BraskBackend.Get.IsConnecting)) OnLineChanged();
        if (Daily.IsDayOver && Time.RealNow >= m_nextDay) AskForNewDay();
        ShowBootPromotion();
    }

    private void ShowSound() => SoundIcon.Sprite = Kit.Sprite(Game.Settings.IsSilent ? "mute" : "speaker");

    // What needs the service closes and opens while the player looks on.
    private void OnLineChanged()
    {
        m_line = (BraskBackend.Get.IsConnected, BraskBackend.Get.IsConnecting);
        UpdateButtons();
        AskForStatus();
    }

    // Who has waited for the new races needn't leave and come back. Their service's clock may be a little behind.
    private void AskForNewDay()
    {
        m_nextDay = Time.RealNow + k_secondsBetweenDays;
        AskForStatus();
    }

    private static bool Has(string screen) => Game.ScreenManager.HasScreen(screen);

    private void StartQuickPlay()
    {
        m_racesWhenLoaded = m_isLoading;
        if (!m_isLoading && Game.Level != null) GoTo(Game.k_hudScreenName, "Race");
    }

    private void GoTo(string screen, string? action = null)
    {
        if (action != null) LogFirstAction(action);
        Game.ScreenManager.SwitchTo(screen);
    }

    private void LogFirstAction(string action)
    {
        if (m_firstActionLogged) return;
        m_firstActionLogged = true;
        EventRouter.Global.RouteEvent(GameEventCode.HomeScreen_FirstAction, action);
    }

    // The player may have left meanwhile.
    private void OnStatus(HomeScreenStatusRequest.Reply status)
    {
        if (status.Daily is { } daily) TakeDaily(daily);
        if (status.Challenges is { } waiting) TakeDuels(waiting, status.HasProposal);
    }

    private void TakeDuels(int waiting, bool hasProposal)
    {
        VersusBadge.Count = waiting;
        var duels = Game.MultiplayerManager;
        duels.ProposalChallengeRecieved = hasProposal;
        if (!hasProposal || duels is { HasRaced: true } or { ProposalChallengeRecievedAnalyticsSent: true }) return;
        EventRouter.Global.RouteEvent(GameEventCode.Duel_ProposalReceived);
        duels.ProposalChallengeRecievedAnalyticsSent = true;
    }

    private void TakeDaily(HomeScreenStatusRequest.DailyStatus daily)
    {
        Daily.SetHandshakeInfo(daily.IsAvailable, daily.Expires, daily.ChallengeSet, daily.IsComplete);
        if (Game.ScreenManager.TopScreen != this) return;
        UpdateButtons();
        SuggestFocus(FirstSelectedUIObject);
    }
}
