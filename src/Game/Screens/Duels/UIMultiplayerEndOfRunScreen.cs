using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

/// <summary>Shows who has won a round: the loser's vehicle lies on its roof. From here the duel goes on, or waits for the opponent.</summary>
public sealed class UIMultiplayerEndOfRunScreen : ScreenBase
{
    private const float k_verdict = 0.75f;
    private const int k_shots = 3;

    internal DuelistPlate m_player = null!, m_opponent = null!;
    internal Label m_headline = null!, m_roundText = null!, m_playerDistance = null!, m_opponentDistance = null!;
    internal UIMultiplayerPrize m_multiplayerPrize = null!;

    /// <summary>The coins of the vehicle that has raced.</summary>
    internal Counter m_coins = null!;

    internal Button m_continueButton = null!;
    internal RecordingPreview m_recordingPreview = null!;

    private DuelStage? m_stage;
    private CauseOfDeath m_causeOfDeath;
    private readonly RestingHands m_hands = new(World.Current);
    private DuelReport? m_run;
    private bool m_hasWon, m_initialResultPostComplete, m_isBusy;

    private static MultiplayerManager Manager => Game.MultiplayerManager;

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        m_causeOfDeath = parameter is CauseOfDeath cause ? cause : CauseOfDeath.None;
        if (MultiplayerManager.Current is not { } duel || Game.Level is not { } level) return;
        m_hasWon = Manager.HasPlayerWonLevel(endResult: true);
        m_run = DuelReport.Of(Manager, m_causeOfDeath);
        m_headline.Text = BraskCore.Localise(m_hasWon ? "DAILY_WON" : "MP_LOST");
        m_roundText.Text = duel.RoundText;
        m_continueButton.Owner.Require<ButtonLook>().Caption!.Text = BraskCore.Localise("BUTTON_NEXT").ToUpper(Localisation.Here.Culture);
        // If the player has driven second, the service hasn't counted this round yet.
        m_player.ShowPlayer(duel.m_wins + (duel.IsResponding && m_hasWon ? 1 : 0));
        m_opponent.ShowRival(duel, duel.m_losses + (duel.IsResponding && !m_hasWon ? 1 : 0));
        ShowRuns((int)level.GetLevelDistance());
        OpenStage(duel);
        m_multiplayerPrize.Show(m_hasWon);
        m_coins.Coin!.Colours = Game.Player.Truck!.CoinColours;
        m_coins.Show(Currency.GetBalance(Game.Player.Truck.CurrencyName) - ((Duel)Game.RaceMode).Prize);
        BraskPlayerPrefs.CloudSync();
        if (level.PlayerHasFinished && !duel.IsReplaying) EventRouter.Global.RouteEvent(GameEventCode.Duel_StageFinished, level.StageInfo);
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.PVPEndOfRun);
        World.Audio.TransitionTo(Game.MenuAudioSnapshot, seconds: 2);
        EventRouter.Global.RouteEvent(AudioEventCode.SetMusicVolumeMultiplier, 0f);
        m_continueButton.IsInteractable = m_hands.MayAct = m_isBusy = false;
        m_recordingPreview.StopRecording();
        if (Manager.IsReplaying)
        {
            Game.Level?.RemovePlayerReplay();
            Game.ReplayManager.ClearChallengeReplays(Manager.Track, playerOnly: false);
        }
        Manager.RememberFirstRace();
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        m_hands.Arrive(k_verdict);
        m_initialResultPostComplete = Manager.IsReplaying || !m_hasWon;
        if (!m_initialResultPostComplete) Ask(Manager.PostResultToServer, _ => m_initialResultPostComplete = true);
        if (Game.Player.Truck is { } truck) m_coins.Value = Currency.GetBalance(truck.CurrencyName);       // now with the prize
        Run(Cheer());
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        StopRoutines();
        EventRouter.Global.RouteEvent(AudioEventCode.SetMusicVolumeMultiplier, 1f);
        RecordingPreview.DiscardRecording();
        Game.GameCamera?.EnableCamera();
        m_stage?.Close();
        m_stage = null;
    }

    public override bool OnBackButton() => Handle(OnOkClicked);

    /// <summary>Closes the round. The service decides what comes next.</summary>
    public void OnOkClicked()
    {
        if (!m_continueButton.IsInteractable) return;
        Game.IncNumRacesThisSession();
        m_isBusy = true;
        Ask(Manager.OnProgressChallenge, OnCompleteRace);
    }

    protected override void UpdateCallback()
    {
        m_hands.Watch(HasTransitionedIn);
        bool mayGoOn = HasTransitionedIn && m_hands.MayAct && m_initialResultPostComplete && !m_isBusy;
        if (mayGoOn == m_continueButton.IsInteractable) return;
        m_continueButton.IsInteractable = mayGoOn;
        m_recordingPreview.EnablePreviewRecordingButton(mayGoOn);
    }

    private void ShowRuns(int length)
    {
        m_playerDistance.Text = DuelParts.ResultOf(Manager.PlayerDistance, Manager.PlayerTime, length);
        m_opponentDistance.Text = DuelParts.ResultOf(Manager.OpponentDistance, Manager.OpponentTime, length);
    }

    private void OpenStage(MultiplayerManager.RaceInfo duel)
    {
        m_stage?.Close();
        m_stage = DuelStage.Open(this, DuelStage.Results);
        m_stage.Player.ShowPlayer(Game.Player.Truck!);
        DuelParts.ShowRival(m_stage, duel);
        var player = m_stage.Player.Owner.Position;
        var rival = m_stage.Rival.Owner.Position;
        DuelParts.Pin(m_playerDistance, m_stage, player + new Vector3(0, -0.75f, 0));
        DuelParts.Pin(m_opponentDistance, m_stage, rival + new Vector3(0, -0.75f, 0));
        DuelParts.Pin(m_multiplayerPrize, m_stage, player + new Vector3(0, -1.8f, 0));
    }

    private IEnumerator Cheer()
    {
        yield return Wait.RealSeconds(k_verdict / 2);
        if (m_stage == null) yield break;
        EventRouter.Global.RouteEvent(m_hasWon ? AudioEventCode.RaceWon : AudioEventCode.RaceLost);
        var (winner, loser) = m_hasWon ? (m_stage.Player, m_stage.Rival) : (m_stage.Rival, m_stage.Player);
        loser.FallOver();
        for (int shot = 0; shot < k_shots; shot++)
        {
            winner.Cheer();
            if (m_hasWon) Confetti.ShootBeside(World, winner.Owner.LocalPosition, m_stage.Owner);
            yield return Wait.RealSeconds(k_verdict);
        }
    }

    private void OnCompleteRace(bool success)
    {
        UILoadingPopup.Close();
        if (!success)
        {
            DuelParts.SayThatNobodyAnswers(() => m_isBusy = false);
            return;
        }
        if (m_run is { State: MultiplayerManager.ChallengeState.Respond }) EventRouter.Global.RouteEvent(GameEventCode.Duel_RunEnded, m_run);
        if (Manager.IsWaiting || Manager.IsAwaitingOpponent)
        {
            Manager.ClearCurrentChallengeData();
            DuelParts.OnReturnToMutiplayerScreen();
            return;
        }
        Game.Level?.Reset();
        Game.SelectedStage = Game.SetLibrary.FindStageByName(Manager.Track);
        Game.ScreenManager.SwitchTo(Game.k_multiplayerRoundScreenName);
    }
}
