// Where the player is between races: the loaded stage with the vehicle in it, and a way to everything else.
//   UIHomeScreen.Buttons     where they lead, and which of them are open
//   UIHomeScreen.Locks       what opens the others
//   UIHomeScreen.Facts       balances, stars, and what stage waits
//   UIHomeScreen.Promotion   other games to tell of
//   HomeLayout               what stands where
using System.Collections;
using Engine;

namespace BobbleRally;

public sealed partial class UIHomeScreen : ScreenBase
{
    private const double k_patience = 0.4;
    private const float k_nod = 0.28f;

    // Waiting for a stage that was chosen. Who wants to race meanwhile races as soon as it is there.
    private bool m_isLoading, m_racesWhenLoaded;
    private bool m_isInTutorial, m_seenSunsetPopup;

    /// <summary>The first steps aren't done.</summary>
    public bool IsInTutorial => m_isInTutorial;

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        GoOn();
    }

    public override void OnWillTransitionIn()
    {
        Game.RaceMode = new StageRace();        // whatever was raced before
        if (m_isLoading) Run(SayThatItTakes());
        InitHomeScreen();
        Game.OnWakeup += OnWakeup;
        BraskBackend.Get.ServerLogInSuccess += OnLogInSuccess;
        BraskPlayerPrefs.Get.PrefsUpdatedEvent += OnPrefsUpdated;
        base.OnWillTransitionIn();
    }

    /// <summary>A set may have opened without a race: with an update, or for fewer stars than before.</summary>
    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        if (!Game.ScreenManager.IsPopupShowing) Game.WelcomeToNewSet(GoOn);
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        StopListening();
        if (m_isLoading) UILoadingPopup.Close();
        m_racesWhenLoaded = false;
    }

    /// <summary>Everything that may have changed while the player was elsewhere.</summary>
    public void InitHomeScreen()
    {
        Game.GameCamera?.SetMainMenuRotation();
        m_isInTutorial = UITutorialPopup.IsPlayerNew;
        if (m_isInTutorial) EventRouter.Global.RouteEvent(GameEventCode.Tutorial_ScreenSeen, Game.k_homeScreenName);
        // Nobody under age has an account there.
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
        if (BraskBackend.Exists) BraskBackend.Get.ServerLogInSuccess -= OnLogInSuccess;
        if (BraskPlayerPrefs.Exists) BraskPlayerPrefs.Get.PrefsUpdatedEvent -= OnPrefsUpdated;
    }

    /// <summary>Another profile has taken the place of the player's: its vehicle and its stage come too.</summary>
    private void OnPrefsUpdated()
    {
        Game.Player.LoadLastLoadedTruck();
        Game.Player.Truck?.Reload();
        Load(Game.LastLoadedStage is { IsOpen: true } last ? last : Game.SetLibrary.Stages[0]);
    }

    private void GoOn()
    {
        var next = Game.Player.NextLevelInfo ?? (Game.Level?.StageInfo is { } stage ? Game.SetLibrary.GetNewStageAfter(stage) : null);
        if (next is { IsOpen: true }) GoOnTo(next);
        Game.Player.NextLevelInfo = null;
    }

    // From now on its stars count.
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

    // Most stages are there before anybody could read what a popup says.
    private IEnumerator SayThatItTakes()
    {
        yield return Wait.RealSeconds(k_patience);
        if (!m_isLoading) yield break;
        UILoadingPopup.Show();
        while (m_isLoading) yield return null;
        UILoadingPopup.Close();
    }

    // The player may be elsewhere by now.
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

    // How many challenges wait, and how the daily race stands.
    private void AskForStatus()
    {
        if (BraskBackend.Get.IsLoggedIn)
            new HomeScreenStatusRequest().Send(OnStatus, (_, _) => BraskCore.LogError("Unable to retrieve challenge count!"));
    }

    private void OnLogInSuccess(bool newUser)
    {
        if (!Game.Data.AnnouncesSunset || m_seenSunsetPopup) return;
        m_seenSunsetPopup = true;
        Game.ScreenManager.OpenPopup(Game.k_sunsetPopup, new UISunsetPopup.SunsetPopupData("POPUP_SUNSET_DEC_TITLE", "POPUP_SUNSET_DEC_BODY"));
    }
}
