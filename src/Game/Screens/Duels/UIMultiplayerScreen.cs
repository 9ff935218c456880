// All duels of the player, and the one that he looks at: two vehicles nose to nose.
//   UIMultiplayerScreen.List         what the service says, and what is owed to it
//   UIMultiplayerScreen.Challenges   opening a duel, beginning one, ending one
//   UIMultiplayerScreen.Leave        back to the stage that the player came from
//   UIMultiplayerScreen.Debug        for developers
//   UIRacePanel                      one of them in the list
//   DuelStage                        the place itself
//   DuelsLayout                      what stands where
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class UIMultiplayerScreen : ScreenBase
{
    private static readonly Vector3 s_plate = new(0, 5.62f, 0);

    internal DuelistPlate m_player = null!, m_rival = null!;
    internal Component m_versus = null!;
    internal Label m_roundText = null!, m_turnText = null!;

    /// <summary>Races the duel that the player looks at, or finds him somebody to race.</summary>
    internal Button m_continueButton = null!;
    internal Picture m_continueIcon = null!;

    /// <summary>In its place while it is the other one's turn.</summary>
    internal Component m_theirTurn = null!;

    private DuelStage? m_stage;
    private UIRacePanel? m_chosen;

    private static MultiplayerManager Manager => Game.MultiplayerManager;

    public override void OnWillBecomeActive()
    {
        base.OnWillBecomeActive();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, true);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Multiplayer);
    }

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        m_playerFriendCode.Text = Game.FriendCode;
        m_shareButton.Owner.SetActive(Game.FriendCodesEnabled);
        m_addCodeButton.Owner.SetActive(Game.FriendCodesEnabled);
        OpenStage();
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        Manager.ClearMultiplayerInfo();     // whoever comes from a failure has left his duel
        Manager.StopRoutines();
        m_lastLoadedSinglePlayerLevel ??= Game.Level?.StageInfo;
        Game.Player.SaveVehicleSets(forceCloudSync: true);      // the service chooses stages by them
        if (Game.Level is { HasRaceStarted: true } level) level.Reset();
        m_raceScrollView.ResetScroll();
        m_raceScrollView.OnRefresh += RefreshRaces;
        ClearChallengeList();
        BraskBackend.Get.IncomingNotification += OnIncomingNotification;
        Game.OnFriendCodeUpdated += OnFriendCodeUpdated;
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        SubscribeToEvent((_, screen) => Game.ScreenManager.SwitchTo((string)screen!), UIEventCode.TopBar_SwitchTabClicked);
        Manager.RememberReturn();
        RefreshRaces();
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        StopListening();
        StopRoutines();
        if (m_refreshing) UILoadingPopup.Close();       // nobody else would
        m_refreshing = false;
        // The world is seen again before the stage is gone, or there would be a dark picture between them.
        Game.GameCamera?.EnableCamera();
        m_stage?.Close();
        m_stage = null;
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        StopListening();
        m_stage?.Close();
    }

    private void StopListening()
    {
        m_raceScrollView.OnRefresh -= RefreshRaces;
        Game.OnFriendCodeUpdated -= OnFriendCodeUpdated;
        if (BraskBackend.Exists) BraskBackend.Get.IncomingNotification -= OnIncomingNotification;
    }

    private void OpenStage()
    {
        m_stage?.Close();
        m_stage = DuelStage.Open(World, DuelStage.Purpose.List);
        m_stage.Player.ShowPlayer(Game.Player.Truck!);
        DuelParts.Pin(m_player, m_stage, m_stage.Player.Owner.Position + s_plate);
        DuelParts.Pin(m_rival, m_stage, m_stage.Rival.Owner.Position + s_plate);
        DuelParts.Pin(m_versus, m_stage, m_stage.Middle + new Vector3(0.1f, 4, 0));
        ShowNobody();
    }

    /// <summary>Only the other vehicle is exchanged, unless this duel is driven in another world.</summary>
    private void Look(UIRacePanel row)
    {
        if (m_chosen == row || m_stage == null) return;
        if (m_chosen.IsAlive()) m_chosen.IsChosen = false;
        m_chosen = row;
        row.IsChosen = true;
        var duel = row.Info;
        m_stage.Player.ShowPlayer(DuelParts.TruckFor(duel.m_track));
        DuelParts.ShowRival(m_stage, duel);
        m_player.ShowPlayer(duel.KnownScore.Wins);
        m_rival.ShowRival(duel, duel.KnownScore.Losses);
        m_roundText.Text = BraskCore.LocaliseFormat("ROUND_INDEX", duel.m_round);
        ShowWayOn(row);
    }

    /// <summary>A shape without a name stands for everybody who could be there.</summary>
    private void ShowNobody()
    {
        m_chosen = null;
        m_player.ShowPlayer(0);
        m_rival.ShowRival(new MultiplayerManager.RaceInfo(), 0);
        m_roundText.Text = "";
        m_stage?.Rival.Clear();
        ShowWayOn(null);
    }

    private void ShowWayOn(UIRacePanel? row)
    {
        bool isTheirTurn = row is { IsPlayable: false };
        m_theirTurn.Owner.SetActive(isTheirTurn);
        m_continueButton.Owner.SetActive(!isTheirTurn);
        if (isTheirTurn) m_turnText.Text = row!.Info.HasOpponent ? BraskCore.LocaliseFormat("MP_WAITING_FOR", row.AliasName)
            : BraskCore.Localise("MP_WAITING_FOR_ANYONE");
        m_continueButton.Owner.Require<ButtonLook>().Caption!.Text =
            BraskCore.Localise(row == null ? "MP_ANYONE" : row.Info.IsReplaying ? "BUTTON_WATCH" : "BUTTON_RACE").ToUpper(Localisation.Here.Culture);
        m_continueIcon.Sprite = Kit.Sprite(row == null ? "globe" : row.Info.IsReplaying ? "tv" : "flag");
    }
}
