namespace BobbleRally;

// After a race the player may have to hear of something. At most one thing comes, and whatever it is, it leads on to where the player
// wanted to go, once.
public sealed partial class UIEndOfRunScreen
{
    private const AdsManager.ZoneType k_advert = AdsManager.ZoneType.AfterRace;

    private const int k_mascotTutorial = 2;

    /// <summary>Races after which these come.</summary>
    internal int m_gasTutorialRunCount = 2, m_brakeTutorialRunCount = 3, m_facebookTutorialRunCount = 9;
    internal string m_facebookTutorialStage = "City2";

    /// <summary>Where the player goes from here.</summary>
    private string m_destination = "";

    /// <summary>An advert covers the game for this frame.</summary>
    private bool m_completeRaceNextUpdate;

    /// <summary>The player has chosen, and something may still be shown.</summary>
    private bool m_isLeaving;

    private bool m_returningToFrontEnd;

    /// <summary>On, to whatever is next.</summary>
    public void OnOkClicked() => GoOn(m_unlockedNextRace ? Game.k_mapScreenName : Game.ScreenBeforeRace);

    public void OnHomeClicked() => GoOn(Game.k_homeScreenName);

    public void OnGarageClicked() => GoOn(Game.k_vehicleSelectScreenName);

    /// <summary>The same race at once. Only what helps to drive it better may come between.</summary>
    public void OnAgainClicked()
    {
        if (!BeginToLeave(Game.k_hudScreenName)) return;
        if (!ShowLesson()) CompleteRace();
    }

    /// <summary>The last step of everything that is shown here.</summary>
    public void CompleteRace()
    {
        m_completeRaceNextUpdate = false;
        if (!m_returningToFrontEnd) OnReturnToFrontEnd(m_destination);
    }

    private void GoOn(string destination)
    {
        if (!BeginToLeave(destination)) return;
        if (!ShowNextStep()) ShowAdvertOrLeave();
    }

    private bool BeginToLeave(string destination)
    {
        if (!m_allowScreenProgression || m_isLeaving || !HasTransitionedIn) return false;
        (m_isLeaving, m_destination) = (true, destination);
        Game.IncNumRacesThisSession();
        EventRouter.Global.RouteEvent(GameEventCode.Race_ResultsLeft);
        return true;
    }

    /// <summary>The first that applies decides, even if it has nothing to show then. An offer and the stunt chest will come last.</summary>
    private bool ShowNextStep()
    {
        if (m_newSet != null && m_destination == Game.k_mapScreenName) return Game.WelcomeToNewSet(CompleteRace);
        if (IsMascotLessonDue || IsPedalTutorialDue(0) || IsPedalTutorialDue(1)) return ShowLesson();
        if (IsSocialPromptDue()) return ShowSocialPrompt();
        if (Stage is { NeedsVehicle: true } stage) return HintAtVehicle(stage);
        if (OpensMatches()) return AnnounceMatches();
        return false;
    }

    private bool IsPedalTutorialDue(int index) =>
        !UITutorialPopup.IsShown(index) && Game.SetLibrary.TotalNumRuns >= (index == 0 ? m_gasTutorialRunCount : m_brakeTutorialRunCount);

    private bool IsMascotLessonDue => m_causeOfDeath == CauseOfDeath.Mascot && !UITutorialPopup.IsShown(k_mascotTutorial);

    private static bool ExplainMascot(Action then) => Game.ScreenManager.OpenPopup(
        UITutorialPopup.k_tutorialMascotPopupName, new UITutorialPopup.TutorialPopupData("", "TUTORIAL_PROTECT_THIS", then)) != null;

    private bool ShowLesson()
    {
        if (IsMascotLessonDue) return ExplainMascot(CompleteRace);
        bool isInverted = Game.Settings.InvertedControls;
        if (IsPedalTutorialDue(0)) return Open(UITutorialPopup.k_tutorialGasPopupName, isInverted ? "TUTORIAL_GAS_BODY_INVERTED" : "TUTORIAL_GAS_BODY");
        return IsPedalTutorialDue(1) && Open(UITutorialPopup.k_tutorialBrakePopupName, isInverted ? "TUTORIAL_BREAK_BODY_INVERTED" : "TUTORIAL_BREAK_BODY");

        bool Open(string popup, string body) =>
            Game.ScreenManager.OpenPopup(popup, new UITutorialPopup.TutorialPopupData("", body, CompleteRace)) != null;
    }

    private bool IsSocialPromptDue() =>
        Game.DeviceSupportsFacebook && Game.ScreenManager.HasScreen(Game.k_facebookPromptScreenName) && !Game.Player.IsChild && BraskCore.IsInternetAvailable
        && !BraskSocial.Get.IsLoggedIn(BraskSocial.ESocialProvider.k_eFacebook) && Game.SetLibrary.TotalNumRuns >= m_facebookTutorialRunCount
        && BraskPlayerPrefs.GetInt("FacebookTutorialShown", 0) == 0 && Game.SetLibrary.FindStageByName(m_facebookTutorialStage).IsCompleted;

    private bool ShowSocialPrompt()
    {
        Game.ScreenManager.SwitchTo(Game.k_facebookPromptScreenName, (Action)CompleteRace);
        return true;
    }

    /// <summary>Only who drives less than the stage was made for hears of it.</summary>
    private bool HintAtVehicle(StageInfo stage)
    {
        if (stage.RequiredVehicle is not { } required || Game.Player.SelectedTruck is not { IsSupercharged: false } selected) return false;
        if (selected.Id >= required.Id) return false;
        EventRouter.Global.RouteEvent(GameEventCode.Vehicle_Recommended, required);
        return Game.ShowNews("BETTER_VEHICLE_TITLE", "~" + (required.IsUnlocked
            ? BraskCore.LocaliseFormat("BETTER_VEHICLE_BODY1", required.LocalisedName)
            : BraskCore.LocaliseFormat("BETTER_VEHICLE_BODY2", stage.PreviousVehicle?.LocalisedName, required.LocalisedName)), CompleteRace);
    }

    private bool OpensMatches() =>
        m_run is { HasFinished: true } && Stage is { } stage && !Game.Player.HasUnlockedMultiplayer
        && Game.SetLibrary.GetNextStage(stage).Data.UnlockSetInMultiplayer;

    private bool AnnounceMatches()
    {
        if (!BraskBackend.Get.IsConnected || !Game.ScreenManager.HasScreen(Game.k_multiplayerScreenName)) return false;
        Game.Player.HasUnlockedMultiplayer = true;
        EventRouter.Global.RouteEvent(GameEventCode.Duels_Unlocked);
        m_destination = Game.k_multiplayerScreenName;
        return Game.ShowNews("PVP_UNLOCKED_TITLE", "PVP_UNLOCKED_BODY", CompleteRace);
    }

    private void ShowAdvertOrLeave()
    {
        if (Game.ShouldShowInterstitials && !Game.AdsManager.IsAdCached(k_advert)) Game.AdsManager.CacheAd(k_advert);
        else if (Game.ShouldShowInterstitials && BraskCore.IsInternetAvailable) m_completeRaceNextUpdate = Game.AdsManager.ShowAdIfRequired(k_advert);
        if (!m_completeRaceNextUpdate) CompleteRace();
    }

    /// <summary>Who has opened a new stage finds it chosen on the map, and at home loaded.</summary>
    private void OnReturnToFrontEnd(string screen)
    {
        m_returningToFrontEnd = true;
        bool staysHere = screen == Game.k_hudScreenName || screen == Game.k_vehicleSelectScreenName;
        if (m_unlockedNextRace && m_newSet == null && !staysHere && Stage is { } stage) Game.Player.NextLevelInfo = Game.SetLibrary.GetNextStage(stage);
        Game.Level?.Reset();
        Game.Player.SaveVehicleSets(forceCloudSync: false);
        Game.ScreenManager.SwitchTo(screen);
    }
}
