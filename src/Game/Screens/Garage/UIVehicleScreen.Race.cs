/*
 * Takes the player out of the garage, on to a race or back to an earlier screen. A start loads the
 * truck, shuts off input and leaves the target screen's name in m_pendingScreen; OnStageLoaded
 * then switches to it, or apologises and gives input back. The back button saves an unlocked truck
 * as the loaded one before it leaves. While m_isStarting is set, neither way out can be begun.
 */
using Engine;

namespace BobbleRally;

public sealed partial class UIVehicleScreen
{
    private bool m_allowBackButton = true, m_isStarting;
    private string m_pendingScreen = "";
    private EventSystem? m_eventSystem;

    public void OnSelectButtonClicked()
    {
        if (m_isStarting || !ScreenCollection.CanPressButton()) return;
        m_selectedSet.LastSelectedTruckIndex = m_selectedSet.LastLoadedTruckIndex = m_selectedIndex;
        Game.Player.LoadTruck(m_selectedTruck.Name, saveAsLastLoadedTruck: true);
        // True from GetReady ends the start here, with the button off until the failed callback
        // turns it on again.
        if (Game.RaceMode.GetReady(failed: () => EnableSelectButton(true)))
        {
            EnableSelectButton(false);
            return;
        }
        AllowInput(false);
        LoadSelectedAndSwitchTo(Game.k_hudScreenName);
    }

    public void LoadSelectedAndSwitchTo(string screenName)
    {
        // The name has to be there before the handler can run, which without a selected stage is
        // at once.
        m_pendingScreen = screenName;
        Game.OnLevelLoaded += OnStageLoaded;
        if (Game.SelectedStage == null) OnStageLoaded(levelChanged: false);
        else Game.LoadSelectedStage(saveAsLastLoadedStage: true);
    }

    public void OnStageLoaded(bool levelChanged)
    {
        // The handler serves one load only. If it stayed, the next level loaded from anywhere
        // would call it again.
        Game.OnLevelLoaded -= OnStageLoaded;
        string screen = m_pendingScreen;
        m_pendingScreen = "";
        if (Game.Level == null) ApologiseForStage();
        else if (screen != "") Game.ScreenManager.SwitchTo(screen);
    }

    /// <summary>Home races at once, so the vehicle on the turntable comes along. Who only looked at a locked one leaves with the one that he drove.</summary>
    public override bool OnBackButton()
    {
        // This comes first because the open message sets m_allowBackButton to false, yet back must
        // still answer it as OK does.
        if (IsFTUEMessage2Open) OnFTUEFullOKClicked();
        else if (m_allowBackButton && !m_isStarting) GoBack();
        return true;
    }

    private void GoBack()
    {
        if (IsUpgradePromptOpen)
        {
            OnUpgradePromptDismissed();
            return;
        }
        // With locked truck 4 on show and unlocked truck 2 loaded last, the index becomes 2. If
        // the last loaded one is missing or locked, it becomes 0.
        if (!m_selectedTruck.IsUnlocked) m_selectedIndex = m_selectedSet.LastLoadedTruck is { IsUnlocked: true } ? m_selectedSet.LastLoadedTruckIndex : 0;
        m_selectedTruck = m_selectedSet.Trucks[m_selectedIndex];
        m_selectedSet.LastSelectedTruckIndex = m_selectedSet.LastLoadedTruckIndex = m_selectedIndex;
        Game.Player.LoadTruck(m_selectedTruck.Name, saveAsLastLoadedTruck: true);
        EventRouter.Global.RouteEvent(UIEventCode.SwitchVehicleCoinColour, m_selectedTruck);
        if (PrevScreen is UICollectionScreen) GoBackToCollection();
        else Game.ScreenManager.SwitchBackTo(IsMapClosed ? Game.k_homeScreenName : Game.RaceMode.ScreenBeforeGarage);
    }

    private static bool IsMapClosed => Game.RaceMode.ScreenBeforeGarage == Game.k_mapScreenName && !Game.Player.MaySeeMap;

    /// <summary>Its next screen is home, which then loads the stage that goes with the vehicle.</summary>
    private static void GoBackToCollection()
    {
        if (Game.SelectedStage != Game.Level?.StageInfo) Game.Player.NextLevelInfo = Game.SelectedStage;
        Game.ScreenManager.SwitchBackTo(Game.k_collectionScreenName);
    }

    /// <summary>Nothing answers until the stage is there, or has turned out not to come.</summary>
    private void AllowInput(bool isAllowed)
    {
        m_isStarting = !isAllowed;
        // The event system is remembered at first use, so that the one switched off is also the
        // one switched on again.
        m_eventSystem ??= EventSystem.Current;
        if (m_eventSystem.IsAlive()) m_eventSystem.IsEnabled = isAllowed;
        EnableSelectButton(isAllowed && m_selectedTruck.IsUnlocked);
    }

    private void ApologiseForStage()
    {
        // Input returns first, or the player couldn't answer the news.
        AllowInput(true);
        Game.ShowNews("POPUP_SORRY", "GARAGE_NO_STAGE");
    }
}
