using Engine;

namespace BobbleRally;

public sealed partial class UIVehicleScreen
{
    private bool m_allowBackButton = true, m_isStarting;
    private string m_pendingScreen = "";

    public void OnSelectButtonClicked()
    {
        if (m_isStarting || !ScreenCollection.CanPressButton()) return;
        // Nothing else answers until the stage is there. The next showing opens everything again.
        (m_isStarting, CanvasGroup!.IsInteractable) = (true, false);
        m_selectedSet.LastSelectedTruckIndex = m_selectedSet.LastLoadedTruckIndex = m_selectedIndex;
        Game.Player.LoadTruck(m_selectedTruck.Name, saveAsLastLoadedTruck: true);
        LoadSelectedAndSwitchTo(Game.k_hudScreenName);
    }

    public void LoadSelectedAndSwitchTo(string screenName)
    {
        m_pendingScreen = screenName;
        Game.OnLevelLoaded += OnStageLoaded;
        Game.LoadSelectedStage(saveAsLastLoadedStage: true);
    }

    public void OnStageLoaded(bool levelChanged)
    {
        Game.OnLevelLoaded -= OnStageLoaded;
        if (m_pendingScreen != "") Game.ScreenManager.SwitchTo(m_pendingScreen);
        m_pendingScreen = "";
    }

    /// <summary>Who only looked at a vehicle leaves with the one that he drove.</summary>
    public override bool OnBackButton()
    {
        if (!m_allowBackButton || m_isStarting) return true;
        if (IsUpgradePromptOpen)
        {
            OnUpgradePromptDismissed();
            return true;
        }
        int last = m_selectedSet.LastLoadedTruck is { IsUnlocked: true } ? m_selectedSet.LastLoadedTruckIndex : 0;
        (m_selectedTruck, m_selectedSet.LastSelectedTruckIndex) = (m_selectedSet.Trucks[last], last);
        Game.ScreenManager.SwitchBackTo(ScreenBefore());
        return true;
    }

    private static string ScreenBefore()
    {
        if (Game.MultiplayerManager is { IsInChallenge: true }) return Game.k_multiplayerScreenName;
        return Game.ScreenManager.HasScreen(Game.k_mapScreenName) ? Game.k_mapScreenName : Game.k_homeScreenName;
    }
}
