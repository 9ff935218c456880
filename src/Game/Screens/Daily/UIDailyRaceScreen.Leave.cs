namespace BobbleRally;

public sealed partial class UIDailyRaceScreen
{
    /// <summary>The stage that was loaded before the player's first race of the day.</summary>
    private StageInfo? m_lastLoadedSinglePlayerLevel;

    /// <summary>The set of the vehicle that has been won, which the garage will show.</summary>
    private SetLibrary.Set? m_prizeSet;

    private string m_pendingScreen = "";

    /// <summary>The player has raced, so the level may still be set up for that race.</summary>
    private bool m_hasRaced;

    private void GoHome() => ReturnToFrontEnd(Game.k_homeScreenName);

    private void ReturnToFrontEnd(string screenName)
    {
        if (m_pendingScreen != "") return;
        m_pendingScreen = screenName;
        EnableButtons(false);
        m_hasRaced = Game.RaceMode is DailyRace;
        Manager.ClearChallenge();
        Game.Player.LoadLastLoadedTruck();
        var stage = m_lastLoadedSinglePlayerLevel is { IsUnlocked: true } last ? last : Game.LastLoadedStage;
        Ask(loaded => Game.LoadingStage(stage, saveAsLastLoadedStage: true, loaded), OnStageLoaded);
    }

    private void OnStageLoaded(bool levelChanged)
    {
        if (!levelChanged && m_hasRaced) Game.Level?.Reset();
        var here = Game.Level?.StageInfo;
        Game.SelectedStage = m_prizeSet == null || here != null && m_prizeSet.ContainsStage(here) ? here : m_prizeSet.LastUnlockedStage;
        UILoadingPopup.Close();
        if (!OpenStuntChest()) Leave();
    }

    /// <summary>These races fill it, too. Only now do the player's own parts count again, which decide what is in it.</summary>
    private bool OpenStuntChest()
    {
        var stunts = Game.Player.StuntTracker;
        if (!m_hasRaced || m_pendingScreen != Game.k_homeScreenName || !stunts.IsBarFull) return false;
        stunts.LastChestForced = true;
        return UIStuntChestPopup.Open(Leave) != null;
    }

    private void Leave()
    {
        string screen = m_pendingScreen;
        m_pendingScreen = "";
        m_lastLoadedSinglePlayerLevel = null;
        m_prizeSet = null;
        Game.ScreenManager.SwitchTo(screen);
    }
}
