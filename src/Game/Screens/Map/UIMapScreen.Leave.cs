using Engine;

namespace BobbleRally;

public sealed partial class UIMapScreen
{
    private const int k_stagesByGarage = 2;

    internal Button m_continueButton = null!;

    /// <summary>For who wants to go there all the same.</summary>
    internal Button m_garageButton = null!;

    private string m_pendingScreen = "";

    /// <summary>Whoever has come to know the garage drives past it when nothing can be bought there.</summary>
    private static bool RacesAtOnce =>
        Game.SetLibrary.TotalCompletedStages >= k_stagesByGarage && Game.SelectedSet is { CanBuySomething: false, TruckToDrive: not null };

    /// <summary>To the garage, which loads the stage when the race begins.</summary>
    public void OnSelectButtonClicked() => Game.ScreenManager.SwitchTo(Game.k_vehicleSelectScreenName);

    public void OnStageClicked()
    {
        if (m_selectedStage is { IsLocked: true } panel) OpenOrExplain(panel);
        else if (RacesAtOnce) LoadSelectedAndSwitchTo(Game.k_hudScreenName);
        else if (m_selectedStage != null) OnSelectButtonClicked();
    }

    /// <summary>A click chooses a stage; a key has chosen it already, and goes on.</summary>
    public void OnLevelSelectedButtonMethod(UIMapLevelPanel panel)
    {
        if (panel != m_selectedStage) OnLevelSelected(panel);
        else if (BraskInput.UI.WasAcceptPressed && !panel.Selectable.WasJustSelected) OnStageClicked();
    }

    /// <summary>As soon as the stage is there.</summary>
    public void LoadSelectedAndSwitchTo(string screenName)
    {
        if (Game.SelectedStage is not { } stage) return;
        if (m_pendingScreen == "") Game.OnLevelLoaded += OnStageLoaded;
        m_pendingScreen = screenName;
        Game.LoadStage(stage, saveAsLastLoadedStage: true);
    }

    /// <summary>Home has the chosen stage loaded. Who only looked at a closed one finds the one before that.</summary>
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
