using Engine;

namespace BobbleRally;

public sealed partial class UIHomeScreen
{
    private const double k_secondsBetweenQuestions = 10, k_secondsBetweenNews = 1;
    private const BraskSocial.ESocialProvider k_gameServices = BraskSocial.ESocialProvider.k_eGooglePlayGameServices;

    private bool m_firstActionLogged;
    private (bool IsOpen, bool IsExpected) m_line;
    private double m_lastQuestion = double.NegativeInfinity;
    private bool m_hasNewsOfDuels;

    public Button PlayButton { get; set; } = null!;
    public Button OptionsButton { get; set; } = null!;

    /// <summary>Switches the sound off at once, for players who can't open the options yet.</summary>
    public Button SoundButton { get; set; } = null!;
    internal Picture SoundIcon { get; set; } = null!;

    /// <summary>Lets the player choose another face.</summary>
    public Button FaceButton { get; set; } = null!;

    public Button AchievementsButton { get; set; } = null!;
    public Button MapButton { get; set; } = null!;
    public Button CollectionButton { get; set; } = null!;
    public Button DailyButton { get; set; } = null!;
    public Button VersusButton { get; set; } = null!;

    /// <summary>Shows a new player which button to press.</summary>
    public Component Pointer { get; set; } = null!;

    /// <summary>What the next race is about. Hidden for new players, as they have no choice yet.</summary>
    public Component PlayInfo { get; set; } = null!;

    /// <summary>Points to the races of the day until the player has looked at them.</summary>
    public Component DailyPointer { get; set; } = null!;

    public Panel DailyTimer { get; set; } = null!;

    /// <summary>The player hasn't looked at today's races yet.</summary>
    public Badge DailyBadge { get; set; } = null!;

    /// <summary>Shows that the player has won the cup. The timer says when the next one comes.</summary>
    public Tag DailyWon { get; set; } = null!;

    public Badge VersusBadge { get; set; } = null!;

    internal Countdown DailyCountdown { get; set; } = null!;

    private static DailyChallengeManager Daily => Game.DailyChallengeManager;

    /// <summary>
    /// At the end of the day there are new races, while the player is still on this screen. The service's clock may be a little behind, or an answer
    /// may have been lost, so the question is repeated.
    /// </summary>
    private static bool NeedsStatus => Daily.IsDayOver || !Daily.IsKnown && BraskBackend.Get.IsConnected;

    public void OnQuickPlayClicked() => StartQuickPlay();

    public void OnCollectionClicked() => GoTo(Game.k_collectionScreenName, "Gallery");

    public void OnCampaignClicked() => GoTo(Game.k_mapScreenName, "Level Select");

    public void OnSettingsClicked() => GoTo(Game.k_settingsScreenName);

    public void OnFaceClicked() => GoTo(Game.k_chooseAvatarScreen);

    public void OnSoundClicked()
    {
        Game.Settings.ToggleSilence();
        ShowSound();
    }

    public void OnStoreClicked()
    {
        if (ScreenCollection.CanPressButton()) Game.Player.GotoShop();
    }

    /// <summary>If the player has signed out, this signs in again first.</summary>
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
        bool hasOptions = isFree || ServiceMove.Place != null;      // the way home leads through them, also with the saved game of a stranger
        OptionsButton.Owner.SetActive(Has(Game.k_settingsScreenName) && hasOptions);
        OptionsButton.IsInteractable = hasOptions;
        SoundButton.Owner.SetActive(!hasOptions);
        ShowSound();
        AchievementsButton.Owner.SetActive(isFree && !Game.Player.IsChild && BraskSocial.Get.IsAvailable(k_gameServices));
        if (Premium.Plus is { } plus) plus.IsInteractable = isFree;
        UpdateLocks();
        DailyTimer.Owner.SetActive(Daily is { IsHeld: true, IsUnlocked: true, IsAvailable: true } && BraskBackend.Get.IsOpen);
        DailyWon.Owner.SetActive(DailyTimer.Owner.IsSwitchedOn && Daily.IsCompleted);
        bool hasNewRaces = Daily is { IsHeld: true, IsUnlocked: true, IsAvailable: true, IsOnCooldown: false }
            and ({ HasEnteredVantorScreenToday: false } or { IsSupercharged: true, IsCompleted: false, HasSeenSCChallengeToday: false });
        DailyBadge.Count = hasNewRaces && BraskBackend.Get.IsOpen ? 1 : 0;
        FirstSelectedUIObject = PlayButton;
        ShowVantorFtue(DailyButton.IsInteractable && !Daily.HasPlayerEnteredVantorScreen && UsageCounters.Get.RunsThisSession == 0);
    }

    /// <summary>Only an invitation: the player can go on racing without following it.</summary>
    public void ShowVantorFtue(bool active) => DailyPointer.Owner.SetActive(active);

    protected override void UpdateCallback()
    {
        if (!m_isInTutorial && BraskInput.UI.WasQuickStartPressed && Game.ScreenManager.IsOnTop(this)) StartQuickPlay();
        if (DailyTimer.Owner.IsActive) DailyCountdown.Show(Daily.TimeRemaining.TotalSeconds);
        if (m_line != (BraskBackend.Get.IsOpen, BraskBackend.Get.IsConnecting)) OnLineChanged();
        if (m_hasNewsOfDuels && HasWaited(k_secondsBetweenNews) || NeedsStatus && HasWaited(k_secondsBetweenQuestions)) AskForStatus();
        if (m_hasNewVehicle && HasTransitionedIn && !m_isLoading && Game.ScreenManager.IsOnTop(this))
        {
            m_hasNewVehicle = false;
            ShowWhatWasMissed();
        }
        ShowBootPromotion();
    }

    private bool HasWaited(double seconds) => Time.RealNow >= m_lastQuestion + seconds;

    /// <summary>A friend has begun a duel, or driven in one. The number at the button tells the player.</summary>
    private void OnIncomingNotification(IReadOnlyDictionary<string, object?> message) =>
        m_hasNewsOfDuels |= message.GetValueOrDefault(DuelField.k_refreshMpScreen) is true;

    private void ShowSound() => SoundIcon.Sprite = Kit.Sprite(Game.Settings.IsSilent ? "mute" : "speaker");

    // Buttons that need the service are locked or unlocked as soon as the connection changes.
    private void OnLineChanged()
    {
        m_line = (BraskBackend.Get.IsOpen, BraskBackend.Get.IsConnecting);
        UpdateButtons();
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

    // The player may have left the screen meanwhile.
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
