using Engine;

namespace BobbleRally;

/// <summary>Shown after a run that was lost, or that the opponent hasn't answered yet. The player can try again, or keep the result.</summary>
public sealed class UIMultiplayerRetryScreen : ScreenBase
{
    internal Label m_headline = null!, m_roundText = null!, m_bodyText = null!;
    internal Counter m_premiumCurrency = null!;
    internal BoardRow m_player = null!, m_opponent = null!;
    internal Button m_continueButton = null!;
    internal UIRestartButton m_retryButton = null!;
    internal RecordingPreview m_recordingPreview = null!;

    private CauseOfDeath m_causeOfDeath;
    private readonly RestingHands m_hands = new(World.Current);
    private DuelReport m_run = null!;
    private bool m_isBusy;

    /// <summary>Set while an advertisement covers the game.</summary>
    private bool m_completeRaceNextUpdate;

    private static MultiplayerManager Manager => Game.MultiplayerManager;

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        m_causeOfDeath = parameter is CauseOfDeath cause ? cause : CauseOfDeath.None;
        if (MultiplayerManager.Current is not { } duel || Game.Level is not { } level) return;
        bool isLost = duel.IsResponding;
        // Only a finished run gets praise, as others may have ended before the first hill.
        string ending = m_causeOfDeath == CauseOfDeath.None ? "MP_RUN_DRIVEN" : UIEndOfRunScreen.HeadlineOf(m_causeOfDeath);
        m_headline.Text = isLost || ending == "" ? BraskCore.Localise("DAILY_LOST") : BraskCore.LocaliseFormat(ending, Game.Player.Truck?.LocalisedName ?? "");
        m_roundText.Text = duel.RoundText;
        m_bodyText.Text = isLost ? "" : BraskCore.LocaliseFormat(duel.HasOpponent ? "MP_SEND_TO" : "MP_SEND_TO_ANYONE", duel.AliasName);
        m_continueButton.Owner.Require<ButtonLook>().Caption!.Text = BraskCore.Localise(isLost ? "MP_GIVE_UP" : "MP_SEND").ToUpper(Localisation.Here.Culture);
        ShowRuns(duel, level, isLost);
        UpdatePremiumCurrencyText();
        m_retryButton.UpdateInfo();
        // If the player could still win the round, the focus is on the button for another try.
        FirstSelectedUIObject = isLost && Manager.HasRetries ? m_retryButton.m_button : m_continueButton;
        if (FirstSelectedUIObject == m_continueButton)
            DuelRetryLayout.Order(m_continueButton, m_retryButton.m_button, m_recordingPreview.Button, isGivingUp: isLost);
        else DuelRetryLayout.Order(m_retryButton.m_button, m_continueButton, m_recordingPreview.Button, isGivingUp: false);
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.PVPRetry);
        World.Audio.TransitionTo(Game.MenuAudioSnapshot, seconds: 2);
        m_recordingPreview.StopRecording();
        m_run = DuelReport.Of(Manager, m_causeOfDeath);
        m_hands.MayAct = m_isBusy = false;
        EnableButtons(false);
        SubscribeToEvent((_, _) => UpdatePremiumCurrencyText(), Currency.Event.BalanceChanged);
        ResultsPicture.Show(this, isWinner: m_causeOfDeath == CauseOfDeath.None, DuelRetryLayout.Covered);
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        m_hands.Arrive();
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        StopRoutines();
        RecordingPreview.DiscardRecording();
    }

    /// <summary>Ends the round. If the opponent still has to answer, the run is sent; if it has lost, the results follow.</summary>
    public void OnContinue()
    {
        if (!m_hands.MayAct || m_isBusy) return;
        m_isBusy = true;
        EnableButtons(false);
        if (Manager.IsResponding)
        {
            Game.ScreenManager.SwitchTo(Game.k_multiplayerResultsScreenName, m_causeOfDeath);
            return;
        }
        Game.IncNumRacesThisSession();
        m_completeRaceNextUpdate = Game.AdsManager.ShowInterstitial();
        if (!m_completeRaceNextUpdate) CompleteRace();
    }

    public void OnRestart()
    {
        if (!m_hands.MayAct || m_isBusy) return;
        m_isBusy = Manager.AllowUserToQuit = true;
        EnableButtons(false);
        m_retryButton.OnRestart(success =>
        {
            m_isBusy = Manager.AllowUserToQuit = false;
            if (success) EventRouter.Global.RouteEvent(GameEventCode.Duel_RunEnded, DuelReport.OfRetry(Manager, m_causeOfDeath));
            else EnableButtons(true);
        });
    }

    /// <summary>The back key does nothing, as the player has to decide.</summary>
    public override bool OnBackButton() => true;

    protected override void UpdateCallback()
    {
        if (m_completeRaceNextUpdate) CompleteRace();
        if (m_hands.MayAct) return;
        m_hands.Watch(HasTransitionedIn);
        if (m_hands.MayAct) EnableButtons(true);
    }

    private void EnableButtons(bool enable)
    {
        m_continueButton.IsInteractable = enable;
        m_retryButton.Enable(enable);
        m_recordingPreview.EnablePreviewRecordingButton(enable);
    }

    private void UpdatePremiumCurrencyText() => m_premiumCurrency.Show(Currency.GetBalance(Currency.k_premium));

    private void ShowRuns(MultiplayerManager.RaceInfo duel, Level level, bool isLost)
    {
        int length = (int)level.GetLevelDistance();
        string own = DuelParts.ResultOf(Manager.PlayerDistance, Manager.PlayerTime, length);
        m_player.Show(isLost ? "2" : "", Game.Player.AvatarTexture, BraskCore.Localise("MP_YOU"), own);
        m_opponent.Show("1", Game.AvatarSprite(duel.Avatar), duel.AliasName, DuelParts.ResultOf(Manager.OpponentDistance, Manager.OpponentTime, length));
        DuelistPlate.FetchPicture(duel, picture =>
        {
            if (this.IsAlive() && MultiplayerManager.Current == duel) m_opponent.Face.Sprite = picture;
        });
        m_opponent.Owner.SetActive(isLost);
    }

    private void CompleteRace()
    {
        m_completeRaceNextUpdate = false;
        Ask(Manager.OnProgressChallenge, OnCompleteRace);
    }

    private void OnCompleteRace(bool success)
    {
        UILoadingPopup.Close();
        if (!success)
        {
            DuelParts.SayThatNobodyAnswers(() =>
            {
                m_isBusy = false;
                EnableButtons(true);
            });
            return;
        }
        EventRouter.Global.RouteEvent(GameEventCode.Duel_RunEnded, m_run);
        Manager.ClearCurrentChallengeData();
        DuelParts.OnReturnToMutiplayerScreen();
    }
}
