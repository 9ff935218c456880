using Engine;

namespace BobbleRally;

public sealed partial class UIMapScreen
{
    private const int k_stagesByGarage = 2;

    internal Button m_continueButton = null!;

    /// <summary>Leads to the garage if the main button doesn't.</summary>
    internal Button m_garageButton = null!;

    private string m_pendingScreen = "";

    /// <summary>Experienced players skip the garage if they can't buy anything there.</summary>
    private static bool RacesAtOnce =>
        Game.SetLibrary.TotalCompletedStages >= k_stagesByGarage && Game.SelectedSet is { CanBuySomething: false, TruckToDrive: not null };

    /// <summary>Opens the garage. The stage is loaded when the race starts.</summary>
    public void OnSelectButtonClicked() => Game.ScreenManager.SwitchTo(Game.k_vehicleSelectScreenName);

    public void OnStageClicked()
    {
        if (m_selectedStage is { IsLocked: true } panel) OpenOrExplain(panel);
        else if (RacesAtOnce) LoadSelectedAndSwitchTo(Game.k_hudScreenName);
        else if (m_selectedStage != null) OnSelectButtonClicked();
    }

    /// <summary>A click only selects a stage. With keys, the stage is selected already, so pressing one goes on.</summary>
    public void OnLevelSelectedButtonMethod(UIMapLevelPanel panel)
    {
        if (panel != m_selectedStage) OnLevelSelected(panel);
        else if (BraskInput.UI.WasAcceptPressed && !panel.Selectable.WasJustSelected) OnStageClicked();
    }

    /// <summary>Loads the selected stage, and then opens this screen.</summary>
    public void LoadSelectedAndSwitchTo(string screenName)
    {
        if (Game.SelectedStage is not { } stage) return;
        if (m_pendingScreen == "") Game.OnLevelLoaded += OnStageLoaded;
        m_pendingScreen = screenName;
        Game.LoadStage(stage, saveAsLastLoadedStage: true);
    }

    /// <summary>The home screen shows the selected stage. If that is locked, it is the last unlocked stage before it.</summary>
    public override bool OnBackButton()
    {
        if (m_pendingScreen != "") return true;
        if (Game.SelectedStage == Game.Level?.StageInfo) return base.OnBackButton();
        LoadSelectedAndSwitchTo(Game.k_homeScreenName);
        return true;
    }

    private void OnTopBarSwitchTabClicked(string screen)
    {
        if (m_selectedStage is { IsLocked: true } panel) AskToBuy(panel);
        else LoadSelectedAndSwitchTo(screen);
    }

    private void OnStageLoaded(bool levelChanged)
    {
        string screen = m_pendingScreen;
        StopWaiting();
        if (screen != "") Game.ScreenManager.SwitchTo(screen);
    }

    private void StopWaiting()
    {
        Game.OnLevelLoaded -= OnStageLoaded;
        m_pendingScreen = "";
    }
}
