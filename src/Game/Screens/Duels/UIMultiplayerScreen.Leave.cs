namespace BobbleRally;

public sealed partial class UIMultiplayerScreen
{
    /// <summary>The stage that was loaded before the player's first duel.</summary>
    private StageInfo? m_lastLoadedSinglePlayerLevel;

    private bool m_isLeaving;

    /// <summary>Returns to the home screen, and loads the stage and vehicle from before.</summary>
    public override bool OnBackButton()
    {
        if (m_isLeaving) return true;
        m_isLeaving = true;
        EnableAllButtons(false);
        Manager.ClearMultiplayerInfo();
        Game.Player.LoadLastLoadedTruck();
        var stage = m_lastLoadedSinglePlayerLevel is { IsUnlocked: true } last ? last : Game.LastLoadedStage;
        Ask(loaded => Game.LoadingStage(stage, saveAsLastLoadedStage: true, loaded), OnStageLoaded);
        return true;
    }

    private void OnStageLoaded(bool levelChanged)
    {
        if (!levelChanged) Game.Level?.Reset();
        Game.SelectedStage = Game.Level?.StageInfo;
        UILoadingPopup.Close();
        m_lastLoadedSinglePlayerLevel = null;
        Game.ScreenManager.SwitchTo(Game.k_homeScreenName);
    }
}
