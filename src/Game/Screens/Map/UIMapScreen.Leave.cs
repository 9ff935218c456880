using Engine;

namespace BobbleRally;

public sealed partial class UIMapScreen
{
    internal Button m_continueButton = null!;

    private string m_pendingScreen = "";

    /// <summary>To the garage, which loads the stage when the race begins.</summary>
    public void OnSelectButtonClicked() => Game.ScreenManager.SwitchTo(Game.k_vehicleSelectScreenName);

    public void OnStageClicked()
    {
        if (m_selectedStage is { IsLocked: false }) OnSelectButtonClicked();
        else if (m_selectedStage is { } panel) SayWhatOpens(panel);
    }

    /// <summary>A click chooses a stage; keys have chosen it already, and go on.</summary>
    public void OnLevelSelectedButtonMethod(UIMapLevelPanel panel)
    {
        if (panel != m_selectedStage) OnLevelSelected(panel);
        else if (BraskInput.UI.WasAcceptPressed) OnStageClicked();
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
