// The home screen: the loaded stage with the player's vehicle, and buttons that lead everywhere else.
//   UIHomeScreen.Buttons     what the buttons do, and which are unlocked
//   UIHomeScreen.Locks       what unlocks the others
//   UIHomeScreen.Facts       balances, stars, and the next stage
//   UIHomeScreen.Promotion   promotions of other games
//   HomeLayout               arranges the screen
using System.Collections;
using Engine;

namespace BobbleRally;

public sealed partial class UIHomeScreen : ScreenBase
{
    private const double k_patience = 0.4;
    private const float k_nod = 0.28f;

    // While a stage is loading, the player can already press the button for the race, which then starts as soon as the stage is there.
    private bool m_isLoading, m_racesWhenLoaded;
    private bool m_isInTutorial, m_seenSunsetPopup;

    /// <summary>The shop has delivered it while the player is here.</summary>
    private bool m_hasNewVehicle;

    /// <summary>The game's name. It is in memory only while it can be seen.</summary>
    public Picture Logo { get; set; } = null!;

    /// <summary>The player is still learning the first steps.</summary>
    public bool IsInTutorial => m_isInTutorial;

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        GoOn();
    }

    public override void OnWillTransitionIn()
    {
        Game.RaceMode = new StageRace();        // replaces the mode of the last race
        if (m_isLoading) Run(SayThatItTakes());
        InitHomeScreen();
        Game.OnWakeup += OnWakeup;
        BraskBackend.Get.ServerLogInSuccess += OnLogInSuccess;
        BraskBackend.Get.IncomingNotification += OnIncomingNotification;
        BraskPlayerPrefs.Get.PrefsUpdatedEvent += OnPrefsUpdated;
        World.Audio.TransitionTo(Game.HomeAudioSnapshot, seconds: 0.5f);
        base.OnWillTransitionIn();
        Logo.Sprite = World.Resources.Find<Sprite>("pictures/logo", keeps: false);
        SubscribeToEvent(UpdateBalance, Currency.Event.BalanceChanged);
        SubscribeToEvent(() => m_hasNewVehicle = true, GameEventCode.Vehicle_Unlocked);
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        if (!Game.ScreenManager.IsPopupShowing) ShowWhatWasMissed();
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        StopListening();
        if (m_isLoading) UILoadingPopup.Close();
        m_racesWhenLoaded = false;
    }

    public override void OnHasTransitionedOut()
    {
        base.OnHasTransitionedOut();
        Logo.Sprite = null;
    }

    /// <summary>Updates everything that may have changed while the player was on other screens.</summary>
    public void InitHomeScreen()
    {
        Game.GameCamera?.SetMainMenuRotation();
        m_isInTutorial = UITutorialPopup.IsPlayerNew;
        if (m_isInTutorial) EventRouter.Global.RouteEvent(GameEventCode.Tutorial_ScreenSeen, Game.k_homeScreenName);
        // Children have no account there, so a player who is logged in isn't a child.
        if (Game.Player.IsChild && BraskSocial.Get.IsLoggedIn(BraskSocial.ESocialProvider.k_eFacebook)) Game.Player.IsChild = false;
        LookForPromotions();
        UpdateButtons();
        UpdateFacts();
        AskForStatus();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, false);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Home);
    }

    protected override void StartCallback()
    {
        base.StartCallback();
        if (UIBetaPopup.ShouldShow) Game.ScreenManager.OpenPopup(UIBetaPopup.k_name);
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        StopListening();
    }

    private void StopListening()
    {
        m_xpromoSubscription?.Dispose();
        Game.OnWakeup -= OnWakeup;
        if (BraskBackend.Exists)
        {
            BraskBackend.Get.ServerLogInSuccess -= OnLogInSuccess;
            BraskBackend.Get.IncomingNotification -= OnIncomingNotification;
        }
        if (BraskPlayerPrefs.Exists) BraskPlayerPrefs.Get.PrefsUpdatedEvent -= OnPrefsUpdated;
    }

    /// <summary>The player's saved game has been replaced, so the vehicle and the stage are loaded again.</summary>
    private void OnPrefsUpdated()
    {
        Game.Player.LoadLastLoadedTruck();
        Game.Player.Truck?.Reload();
        Load(Game.LastLoadedStage is { IsOpen: true } last ? last : Game.SetLibrary.Stages[0]);
    }

    /// <summary>
    /// A set may have opened without a race, after an update or because it now needs fewer stars. And who closed the game while something arrived or was
    /// celebrated sees it now.
    /// </summary>
    private bool ShowWhatWasMissed() => Game.WelcomeLatecomers(ShowRest) || Game.WelcomeToNewSet(ShowRest) || UIFinale.ShowIfDue(GoOn);

    private void ShowRest()
    {
        if (!ShowWhatWasMissed()) GoOn();
    }

    private void GoOn()
    {
        var next = Game.Player.NextLevelInfo ?? (Game.Level?.StageInfo is { } stage ? Game.SetLibrary.GetNewStageAfter(stage) : null);
        if (next is { IsOpen: true }) GoOnTo(next);
        Game.Player.NextLevelInfo = null;
    }

    // Stars count only on unlocked stages.
    private void GoOnTo(StageInfo stage)
    {
        if (!stage.IsUnlocked) stage.IsUnlocked = true;
        if (stage != Game.Level?.StageInfo) Load(stage);
    }

    private void Load(StageInfo stage)
    {
        if (!m_isLoading) Game.OnLevelLoaded += OnStageLoaded;
        m_isLoading = true;
        Game.LoadStage(stage, saveAsLastLoadedStage: true);
    }

    // Most stages load before anybody could read a popup, so it opens only after a while.
    private IEnumerator SayThatItTakes()
    {
        yield return Wait.RealSeconds(k_patience);
        if (!m_isLoading) yield break;
        UILoadingPopup.Show();
        while (m_isLoading) yield return null;
        UILoadingPopup.Close();
    }

    // The player may have left the screen meanwhile.
    private void OnStageLoaded(bool levelChanged)
    {
        Game.OnLevelLoaded -= OnStageLoaded;
        m_isLoading = false;
        if (IsIdle) return;
        InitHomeScreen();
        PlayInfo.ScaleTo(1, k_nod, Ease.BackOut, from: 0.9f);
        if (m_racesWhenLoaded) StartQuickPlay();
    }

    private void OnWakeup(bool success)
    {
        if (success && !m_isLoading) InitHomeScreen();
    }

    // Requests the number of waiting challenges, and the state of the daily race.
    private void AskForStatus()
    {
        if (!BraskBackend.Get.IsLoggedIn) return;
        m_lastQuestion = Time.RealNow;
        m_hasNewsOfDuels = false;
        new HomeScreenStatusRequest().Send(OnStatus, (_, _) => BraskCore.LogError("Unable to retrieve challenge count!"));
    }

    private void OnLogInSuccess(bool newUser)
    {
        if (!Game.Data.AnnouncesSunset || m_seenSunsetPopup) return;
        m_seenSunsetPopup = true;
        Game.ScreenManager.OpenPopup(Game.k_sunsetPopup, new UISunsetPopup.SunsetPopupData("POPUP_SUNSET_DEC_TITLE", "POPUP_SUNSET_DEC_BODY"));
    }
}
