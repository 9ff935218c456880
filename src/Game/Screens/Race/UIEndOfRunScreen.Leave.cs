namespace BobbleRally;

// Whatever comes between, each press leads on to where the player wanted to go, once.
public sealed partial class UIEndOfRunScreen
{
    private AfterRace m_afterRace = null!;

    /// <summary>Where the player goes from here.</summary>
    private string m_destination = "";

    /// <summary>An advert covers the game until then.</summary>
    private bool m_completeRaceNextUpdate;

    /// <summary>The player has chosen, and something may still be shown.</summary>
    private bool m_isLeaving;

    private bool m_returningToFrontEnd;

    /// <summary>On, to whatever is next.</summary>
    public void OnOkClicked() => GoOn(m_unlockedNextRace ? Game.k_mapScreenName : Game.ScreenBeforeRace);

    public void OnHomeClicked() => GoOn(Game.k_homeScreenName);

    public void OnGarageClicked() => GoOn(Game.k_vehicleSelectScreenName);

    /// <summary>The same race at once: nothing comes between.</summary>
    public void OnAgainClicked()
    {
        if (BeginToLeave(Game.k_hudScreenName)) CompleteRace();
    }

    /// <summary>The last step of everything that is shown here.</summary>
    public void CompleteRace()
    {
        if (!m_returningToFrontEnd) OnReturnToFrontEnd(m_destination);
    }

    private void GoOn(string destination)
    {
        if (!BeginToLeave(destination)) return;
        if (!ShowNews() && !m_afterRace.OfferFilm()) ShowAdvertOrLeave();
    }

    private bool BeginToLeave(string destination)
    {
        if (!m_hands.MayAct || m_isLeaving || !HasTransitionedIn) return false;
        (m_isLeaving, m_destination) = (true, destination);
        Game.IncNumRacesThisSession();
        EventRouter.Global.RouteEvent(GameEventCode.Race_ResultsLeft);
        return true;
    }

    /// <summary>A new world comes before all else.</summary>
    private bool ShowNews() => m_newSet != null && m_destination == Game.k_mapScreenName
        ? Game.WelcomeToNewSet(CompleteRace)
        : m_afterRace.Show(m_causeOfDeath, m_run is { HasFinished: true }, Stage);

    private void GoToMatches()
    {
        m_destination = Game.k_multiplayerScreenName;
        CompleteRace();
    }

    private void ShowAdvertOrLeave()
    {
        m_completeRaceNextUpdate = Game.AdsManager.ShowInterstitial();
        if (!m_completeRaceNextUpdate) CompleteRace();
    }

    private void GoOnAfterAdvert()
    {
        m_completeRaceNextUpdate = false;
        if (!UIAdsMessagePopup.ShowIfDue(CompleteRace)) CompleteRace();
    }

    /// <summary>Who has opened a new stage finds it chosen on the map and in the garage, and at home loaded.</summary>
    private void OnReturnToFrontEnd(string screen)
    {
        BraskCore.Log("[UIEndOfRunScreen] - returning to front end.");
        m_returningToFrontEnd = true;
        if (m_causeOfDeath == CauseOfDeath.Mascot) Game.Player.HasCrashed = true;
        if (m_unlockedNextRace && m_newSet == null && screen != Game.k_hudScreenName && Stage is { } stage) ChooseNext(Game.SetLibrary.GetNextStage(stage), screen);
        Game.Level?.Reset();
        Game.Player.SaveVehicleSets(forceCloudSync: false);
        Game.ScreenManager.SwitchTo(screen);
    }

    private static void ChooseNext(StageInfo next, string screen)
    {
        if (screen == Game.k_vehicleSelectScreenName) Game.SelectedStage = next;
        else Game.Player.NextLevelInfo = next;
    }
}
