namespace BobbleRally;

// Other popups may come first, but each button leads to where the player wanted to go, and only once.
public sealed partial class UIEndOfRunScreen
{
    private AfterRace m_afterRace = null!;

    /// <summary>The screen to which the player is going.</summary>
    private string m_destination = "";

    /// <summary>Set while an advertisement covers the game.</summary>
    private bool m_completeRaceNextUpdate;

    /// <summary>The player has chosen where to go, but a popup may still come first.</summary>
    private bool m_isLeaving;

    private bool m_returningToFrontEnd;

    /// <summary>Goes on to whatever is recommended next.</summary>
    public void OnOkClicked() => GoOn(m_way is { IsAnotherTry: false } way ? way.Screen : Game.ScreenBeforeRace);

    public void OnHomeClicked() => GoOn(Game.k_homeScreenName);

    public void OnGarageClicked() => GoOn(Game.k_vehicleSelectScreenName);

    /// <summary>Starts the same race again at once. Only the end of the game is celebrated before.</summary>
    public void OnAgainClicked()
    {
        if (BeginToLeave(Game.k_hudScreenName) && !UIFinale.ShowIfDue(CompleteRace)) CompleteRace();
    }

    /// <summary>To be called after all popups and advertisements.</summary>
    public void CompleteRace()
    {
        if (!m_returningToFrontEnd) OnReturnToFrontEnd(m_destination);
    }

    /// <summary>A chest that was opened on the way may lead to the vehicle for which it pays. Who has asked for the home screen still gets there.</summary>
    private void GoOnWithPrize()
    {
        if (m_destination != Game.k_homeScreenName && Guide.Here.FindWayToPrize(m_way) is { } way) (m_way, m_destination) = (way, way.Screen);
        CompleteRace();
    }

    private void GoOn(string destination)
    {
        if (!BeginToLeave(destination)) return;
        if (UIFinale.ShowIfDue(CompleteRace)) return;
        if (m_way is { IsForGems: true } way && way.Screen == destination) GoToBuy();
        else if (!ShowNews() && !m_afterRace.OfferFilm()) ShowAdvertOrLeave();
    }

    /// <summary>Who has said yes to something gets there first.</summary>
    private void GoToBuy()
    {
        AfterRace.KeepNews(m_run is { HasFinished: true }, Stage);
        CompleteRace();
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

    /// <summary>A newly unlocked world is shown before anything else.</summary>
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

    /// <summary>Selects the next stage for map and garage, and loads it for the home screen.</summary>
    private void OnReturnToFrontEnd(string screen)
    {
        BraskCore.Log("[UIEndOfRunScreen] - returning to front end.");
        m_returningToFrontEnd = true;
        if (m_causeOfDeath == CauseOfDeath.Mascot) Game.Player.HasCrashed = true;
        if (m_way is { } way && way.Stage != Stage && screen != Game.k_hudScreenName) ChooseNext(way, screen);
        if (m_way?.Vehicle is { } vehicle && screen == m_way.Screen) Choose(vehicle);
        if (screen == Game.k_homeScreenName) Guide.Here.OnGoneHome();
        Guide.Here.LeadsToGarage = screen == Game.k_vehicleSelectScreenName && screen == m_way?.Screen;
        Game.Level?.Reset();
        Game.Player.SaveVehicleSets(forceCloudSync: false);
        Game.ScreenManager.SwitchTo(screen);
    }

    /// <summary>The garage shows it, and on the map it waits on the road if the player owns it.</summary>
    private static void Choose(Truck vehicle)
    {
        var set = Game.SetLibrary.GetSetForTruck(vehicle)!;
        set.LastSelectedTruckIndex = vehicle.Index;
        if (vehicle.IsUnlocked) set.LastLoadedTruckIndex = vehicle.Index;
    }

    // The first stage of a new set is selected only when its vehicle arrives.
    private static void ChooseNext(Way way, string screen)
    {
        if (Game.SetLibrary.FindSetForStage(way.Stage) is not { IsNew: false }) return;
        if (screen == Game.k_vehicleSelectScreenName && FindStageForGarage(way) is { IsOpen: true } next) Game.SelectedStage = next;
        Game.Player.NextLevelInfo = way.Stage;
    }

    /// <summary>Who goes to the garage unasked wants to see the vehicle that was driven, and to race in its world while something can be won there.</summary>
    private static StageInfo FindStageForGarage(Way way)
    {
        if (way.Screen == Game.k_vehicleSelectScreenName || Stage is not { } here || Game.SetLibrary.FindSetForStage(here) is not { } set) return way.Stage;
        return way.Stage.IsOpen && set.ContainsStage(way.Stage) ? way.Stage : Guide.Here.FindStageIn(set, here) ?? way.Stage;
    }
}
