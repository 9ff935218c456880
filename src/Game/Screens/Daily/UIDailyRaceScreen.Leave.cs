namespace BobbleRally;

public sealed partial class UIDailyRaceScreen
{
    /// <summary>Where the player was before the first race of the day.</summary>
    private StageInfo? m_lastLoadedSinglePlayerLevel;

    /// <summary>Of the vehicle that has been won: the garage shows it.</summary>
    private SetLibrary.Set? m_prizeSet;

    private string m_pendingScreen = "";

    /// <summary>Not only looked at the day: the level may still be as that race needed it.</summary>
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
        if (Game.Level?.StageInfo != stage) UILoadingPopup.Show();
        Game.OnLevelLoaded += OnStageLoaded;
        Game.LoadStage(stage, saveAsLastLoadedStage: true);
    }

    private void OnStageLoaded(bool levelChanged)
    {
        Game.OnLevelLoaded -= OnStageLoaded;
        if (!levelChanged && m_hasRaced) Game.Level?.Reset();
        var here = Game.Level?.StageInfo;
        Game.SelectedStage = m_prizeSet == null || here != null && m_prizeSet.ContainsStage(here) ? here : m_prizeSet.LastUnlockedStage;
        UILoadingPopup.Close();
        string screen = m_pendingScreen;
        m_pendingScreen = "";
        m_lastLoadedSinglePlayerLevel = null;
        m_prizeSet = null;
        Game.ScreenManager.SwitchTo(screen);
    }
}
