// The map: all worlds with their stages, and the leaderboard of the selected one. The player chooses the next race here.
//   WorldHeading             says which world is shown
//   StageCard                the selected stage with its leaderboard, or what opens it
//   UIMapScreen.Selection    selects a stage
//   UIMapScreen.Locks        shows newly unlocked stages, and sells locked ones
//   UIMapScreen.Leave        leads on to the garage or the home screen
//   UIMapScreen.Navigation   movement with keys and gamepad
//   UIMapScreen.Debug        for developers
//   MapLayout                arranges the screen
//   MapLand                  the land itself, in 3D
using System.Collections;
using Engine;

namespace BobbleRally;

public sealed partial class UIMapScreen : ScreenBase
{
    private const float k_outside = 90;

    internal readonly List<UIMapLevelPanel> m_levelPanels = [];
    internal readonly List<UIMapSetPanel> m_setPanels = [];
    internal Component m_signs = null!, m_ftuePointer = null!;

    private MapLand? m_land;
    private bool m_isInTutorial;

    private static IEnumerable<SetLibrary.Set> ActiveSets => Game.SetLibrary.Sets.Take(Game.SetLibrary.NumberActiveSets);

    /// <summary>After a visit to the store, the same stage is still selected.</summary>
    private bool KeepsSelection => m_selectedStage != null && Game.ScreenManager.PreviousScreen?.Owner.Name == Game.k_shopScreenName;

    public override void OnWillBecomeActive()
    {
        base.OnWillBecomeActive();
        if (!m_land.IsAlive()) m_land = MapLand.Lay(World);
        m_land.Open();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.LevelSelect);
    }

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        UpdateStagePanels();
        m_land!.ShowProgress(MarkReached(), atOnce: true);
        if (!KeepsSelection) SelectCurrentStage();
        else Choose(m_selectedStage!, atOnce: true);
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        m_isInTutorial = UITutorialPopup.IsPlayerNew;
        PointToTheRace();
        EventRouter.Global.RouteEvent(m_isInTutorial ? UIEventCode.TopBar_DisableAllButBack : UIEventCode.TopBar_EnableAll);
        if (m_isInTutorial) EventRouter.Global.RouteEvent(GameEventCode.Tutorial_ScreenSeen, Game.k_mapScreenName);
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        SubscribeToEvent((_, screen) => OnTopBarSwitchTabClicked((string)screen!), UIEventCode.TopBar_SwitchTabClicked);
        SubscribeToEvent((_, panel) => OnLevelSelected((UIMapLevelPanel)panel!), UIEventCode.SelectMapPanel);
        SubscribeToEvent((_, button) => SelectSetPanel(((SceneObject)button!).FindAbove<UIMapSetPanel>()!), UIEventCode.SelectSetPanel);
        SubscribeToEvent(UpdateUnlockPanels, Currency.Event.BalanceChanged);
        BraskPlayerPrefs.Get.PrefsUpdatedEvent += OnPrefsUpdated;
        Run(WaitForPreviousTransitionComplete());
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        BraskPlayerPrefs.Get.PrefsUpdatedEvent -= OnPrefsUpdated;
        StopWaiting();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_EnableAll);
        Game.Player.NextLevelInfo = null;
        // The camera of the race is switched on before the land disappears. Otherwise, there would be a dark picture in between.
        Game.GameCamera?.EnableCamera();
        m_land?.Close();
    }

    /// <summary>Creates a panel for each active stage.</summary>
    public void UpdateStagePanels()
    {
        int place = 0;
        foreach (var set in ActiveSets)
            for (int stage = 0; stage < set.Stages.Count; stage++, place++)
            {
                if (place == m_levelPanels.Count) m_levelPanels.Add(MapLayout.BuildStage(this));
                m_levelPanels[place].SetInfo(set, stage);
                Pin(m_levelPanels[place], m_levelPanels[place].Mark);
            }
        foreach (var set in ActiveSets.Skip(1 + m_setPanels.Count)) m_setPanels.Add(MapLayout.BuildGate(this, set));
        foreach (var panel in m_setPanels) Pin(panel, panel.Mark);
        UpdateUnlockPanels();
    }

    /// <summary>The player's saved game has been replaced.</summary>
    public void OnPrefsUpdated()
    {
        foreach (var stage in Game.SetLibrary.Stages) stage.UpdatePlayerLeaderboardEntry();
        UpdateStagePanels();
        m_land?.ShowProgress(MarkReached(), atOnce: true);
        if (m_selectedStage != null) UpdateStageInfo(m_selectedStage);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_UpdateStarCount);
        Run(WaitForPreviousTransitionComplete());
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        if (BraskPlayerPrefs.Exists) BraskPlayerPrefs.Get.PrefsUpdatedEvent -= OnPrefsUpdated;
        if (m_land.IsAlive()) m_land.Owner.Destroy();
    }

    /// <summary>Panels outside of the picture are switched off to save time.</summary>
    protected override void LateUpdateCallback()
    {
        float width = Owner.Require<Box>().Size.X;
        foreach (var panel in m_levelPanels)
        {
            float place = panel.Owner.Require<Box>().AnchoredPosition.X;
            panel.Canvas.IsEnabled = place > -k_outside && place < width + k_outside;
        }
    }

    private void Pin(Component sign, float mark)
    {
        var pin = sign.Owner.Require<Pinned>();
        pin.Eye = m_land!.Camera.Owner.Require<Camera>();
        pin.Place = m_land.PlaceOf(mark);
        pin.Follow();
    }

    // The previous screen has to be gone, including any popup that it still opens.
    private IEnumerator WaitForPreviousTransitionComplete()
    {
        while (Game.ScreenManager is { PreviousScreen.IsIdle: false } or { IsPopupShowing: true }) yield return null;
        yield return null;
        if (Game.WelcomeToNewSet(ShowWhatHasOpened)) yield break;
        ShowWhatHasOpened();
    }
}
