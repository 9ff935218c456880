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
    public void OnOkClicked() => GoOn(m_way is { IsAnotherTry: false } way ? way.Screen : Game.ScreenBeforeRace);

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
        m_isLeaving = true;
        m_destination = destination;
        Game.IncNumRacesThisSession();
        EventRouter.Global.RouteEvent(GameEventCode.Race_ResultsLeft);
        return true;
    }

    /// <summary>A new world comes before all else.</summary>
    private bool ShowNews() => Game.SetLibrary.FindNewSet() != null && m_destination == Game.k_mapScreenName
        ? Game.WelcomeToNewSet(CompleteRace)
        : m_afterRace.Show(m_causeOfDeath, m_run is { HasFinished: true }, Stage);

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

    /// <summary>Whatever is to be raced next is chosen on the map and in the garage, and at home loaded.</summary>
    private void OnReturnToFrontEnd(string screen)
    {
        BraskCore.Log("[UIEndOfRunScreen] - returning to front end.");
        m_returningToFrontEnd = true;
        if (m_causeOfDeath == CauseOfDeath.Mascot) Game.Player.HasCrashed = true;
        if (m_way is { } way && way.Stage != Stage && screen != Game.k_hudScreenName) ChooseNext(way, screen);
        if (m_way?.Vehicle is { } vehicle && screen == m_way.Screen) Game.SelectedSet!.LastSelectedTruckIndex = vehicle.Index;
        Game.Level?.Reset();
        Game.Player.SaveVehicleSets(forceCloudSync: false);
        Game.ScreenManager.SwitchTo(screen);
    }

    // The garage shows the set that was driven in. The first stage of a new one is chosen when its vehicle arrives.
    private static void ChooseNext(Way way, string screen)
    {
        if (Game.SetLibrary.FindSetForStage(way.Stage) is not { IsNew: false } set) return;
        if (screen == Game.k_vehicleSelectScreenName && set == Game.SelectedSet && way.Stage.IsOpen) Game.SelectedStage = way.Stage;
        Game.Player.NextLevelInfo = way.Stage;
    }
}
