using Engine;

namespace BobbleRally;

/// <summary>Replays a round with both runs side by side. The player can watch it again, or skip to the result.</summary>
public sealed class UIMultiplayerReplayScreen : ScreenBase
{
    internal DuelistPlate m_player = null!, m_opponent = null!;
    internal Label m_playerDistanceText = null!, m_opponentDistanceText = null!, m_roundText = null!, m_hudMessage = null!;
    internal Button m_skipButton = null!, m_restartButton = null!;
    internal UIGhostLabel m_ghostLabel = null!;
    internal Announcement m_news = null!;

    private readonly NumberTexts m_distances = new(Kit.Distance);

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        if (MultiplayerManager.Current is not { } duel) return;
        m_roundText.Text = duel.RoundText;
        m_hudMessage.Text = BraskCore.LocaliseFormat("MULTIPLAYER_REPLAY_MESSAGE", duel.AliasName);
        m_playerDistanceText.Text = m_opponentDistanceText.Text = Kit.Distance(0);
        m_player.ShowPlayer(duel.KnownScore.Wins);
        m_opponent.ShowRival(duel, duel.KnownScore.Losses);
        ShowButtons(true);
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        Game.Level?.SetupRace();
        m_ghostLabel.Owner.SetActive(Game.Level?.OpponentReplayDesc != null);
        if (m_ghostLabel.Owner.IsActive) m_ghostLabel.SetupData();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, false);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Race);
        EventRouter.Global.RouteEvent(UIEventCode.ShowPGSButton, false);
        World.Audio.TransitionTo(Game.InGameAudioSnapshot, seconds: 0.1f);
        Game.GameCamera?.StartCameraPan();
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        if (Game.Level is not { } level) return;
        if (level.IsInitiated) StartRace();
        else Level.OnLevelInitiated += AutoStartRace;
        level.IsInRace = true;
        SubscribeToEvent(OnDecided, GameEventCode.Race_Decided);
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        Level.OnLevelInitiated -= AutoStartRace;
        Prefs.m_blockAutoSave = false;
        if (Game.Level is { } level) level.IsInRace = false;
    }

    public override bool OnBackButton() => Handle(OnSkipReplay);

    public void OnSkipReplay()
    {
        if (!HasTransitionedIn || !m_skipButton.IsInteractable) return;
        m_skipButton.IsInteractable = m_restartButton.IsInteractable = false;
        Game.Level?.ShowResults(CauseOfDeath.None);
    }

    public void OnRestartReplay()
    {
        Game.Level?.Reset();
        StartRace();
    }

    protected override void OnDisableCallback()
    {
        base.OnDisableCallback();
        Prefs.m_blockAutoSave = false;
    }

    protected override void UpdateCallback()
    {
        if (Game.Level is not { HasRaceStarted: true } level) return;
        // Vehicles roll on after the finish, so the distance is limited.
        int length = (int)level.GetLevelDistance();
        m_playerDistanceText.Text = m_distances[Math.Min((int)(Game.Player.Truck?.TruckController?.CourseDistance ?? 0), length)];
        if (level.OpponentTruckController is { } opponent) m_opponentDistanceText.Text = m_distances[Math.Min((int)opponent.CourseDistance, length)];
        if ((level.PlayerHasFinished || level.PlayerIsDead) && !Game.RaceMode.IsOpen) ShowButtons(false);
    }

    private void OnDecided()
    {
        ShowButtons(false);
        bool hasWon = Game.MultiplayerManager.HasPlayerWonLevel(endResult: true);
        m_news.ShowVerdict(BraskCore.Localise(hasWon ? "DAILY_WON" : "MP_LOST"));
        if (hasWon && Game.Player.Truck?.TruckController is { m_artShell: { } winner }) Confetti.ShootFromGround(World, winner.Position);
    }

    private static void StartRace()
    {
        Prefs.m_blockAutoSave = true;
        Game.Level?.StartRace();
    }

    private static void AutoStartRace()
    {
        Level.OnLevelInitiated -= AutoStartRace;
        StartRace();
    }

    private void ShowButtons(bool show)
    {
        foreach (var button in (ReadOnlySpan<Button>)[m_skipButton, m_restartButton])
        {
            if (button.Owner.IsSwitchedOn != show) button.Owner.SetActive(show);
            button.IsInteractable = show;
        }
    }
}
