// All duels of the player in a list, and the selected one beside it with both vehicles facing each other.
//   UIMultiplayerScreen.List         loads the list, and settles unfinished duels
//   UIMultiplayerScreen.Challenges   continues, begins and ends duels
//   UIMultiplayerScreen.Leave        returns to the stage from which the player came
//   UIMultiplayerScreen.Debug        for developers
//   UIRacePanel                      a row of the list
//   DuelStage                        the stage with the vehicles, in 3D
//   DuelsLayout                      arranges the screen
using Engine;

namespace BobbleRally;

public sealed partial class UIMultiplayerScreen : ScreenBase
{
    internal Component m_versus = null!;
    internal Box m_invitations = null!;
    internal Label m_rivalName = null!, m_turnText = null!;

    /// <summary>Goes on with the selected duel, or finds an opponent for a new one.</summary>
    internal Button m_continueButton = null!;
    internal Picture m_continueIcon = null!;

    /// <summary>Replaces the button while it is the opponent's turn.</summary>
    internal Component m_theirTurn = null!;

    private DuelStage? m_stage;
    private UIRacePanel? m_chosen;

    /// <summary>The list may be loaded anew, but the same duel stays chosen.</summary>
    private string? m_chosenDuel;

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
        OnFriendCodeUpdated();
        m_addCodeButton.Owner.SetActive(Game.HasFriendsPopup);
        if (!IsBack) m_chosenDuel = null;
        m_newFriend = IsBack ? null : parameter as string;
        OpenStage();
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        Manager.ClearMultiplayerInfo();     // after a failure, the player has left the duel
        Manager.StopRoutines();
        m_lastLoadedSinglePlayerLevel ??= Game.Level?.StageInfo;
        Game.Player.SaveVehicleSets(forceCloudSync: true);      // the service uses them to choose stages
        Game.Player.HasNewsOfDuels = false;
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
        m_refreshing = m_isLeaving = false;
        // The camera of the race is switched on before the stage disappears. Otherwise, there would be a dark picture in between.
        Game.GameCamera?.EnableCamera();
        m_stage?.Close();
        m_stage = null;
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        StopListening();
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
        m_stage = DuelStage.Open(this, DuelStage.List);
        m_stage.Player.ShowPlayer(Game.Player.Truck!);
        DuelParts.Pin(m_versus, m_stage, m_stage.Heart);
        ShowNobody();
    }

    /// <summary>Shows a duel. Only the opponent's vehicle changes, unless the duel takes place in another world.</summary>
    private void Look(UIRacePanel row)
    {
        if (m_chosen == row || m_stage == null) return;
        if (m_chosen.IsAlive()) m_chosen.IsChosen = false;
        m_chosen = row;
        row.IsChosen = true;
        var duel = row.Info;
        m_chosenDuel = duel.m_challengeId;
        m_stage.Player.ShowPlayer(DuelParts.TruckFor(duel.m_track));
        DuelParts.ShowRival(m_stage, duel);
        m_rivalName.Text = duel.HasOpponent ? duel.AliasName : "?";
        ShowWayOn(row);
    }

    /// <summary>Shows a dark shape without a name in place of an opponent.</summary>
    private void ShowNobody()
    {
        m_chosen = null;
        m_rivalName.Text = "?";
        m_stage?.Rival.Clear();
        ShowWayOn(null);
    }

    private void ShowWayOn(UIRacePanel? row)
    {
        bool isTheirTurn = row is { IsPlayable: false };
        m_theirTurn.Owner.SetActive(isTheirTurn);
        m_continueButton.Owner.SetActive(!isTheirTurn);
        if (isTheirTurn)
        {
            m_turnText.Text = row!.Info.HasOpponent
                ? BraskCore.LocaliseFormat("MP_WAITING_FOR", row.AliasName)
                : BraskCore.Localise("MP_WAITING_FOR_ANYONE");
        }
        m_continueButton.Owner.Require<ButtonLook>().Caption!.Text =
            BraskCore.Localise(row == null ? "MP_ANYONE" : row.Info.IsReplaying ? "BUTTON_WATCH" : "BUTTON_RACE").ToUpper(Localisation.Here.Culture);
        m_continueIcon.Sprite = Kit.Sprite(row == null ? "globe" : row.Info.IsReplaying ? "tv" : "flag");
    }
}
