// The results of a run: what ended it, how far it went, who was better, and what the next one may bring. The player can start another race at
// any moment, as everything has been saved before the animations begin.
//   ResultsCard                  the card with time or distance, coins, stars and goals
//   UIEndOfRunScreen.Texts       the headline, and which button is recommended
//   ResultsPicture               the vehicle beside the results
//   UIEndOfRunScreen.Reveal      shows one part after the other
//   UIEndOfRunScreen.Leave       leads to the next screen; AfterRace shows popups before that
//   RecordingPreview             shows a recorded race again
//   EndOfRunLayout               arranges the screen
using Engine;

namespace BobbleRally;

public sealed partial class UIEndOfRunScreen : ScreenBase
{
    private const double k_cheerSeconds = 0.75;

    /// <summary>The yellow buttons, of which exactly one is visible.</summary>
    internal Button m_continueButton = null!, m_againButton = null!, m_upgradeButton = null!;

    /// <summary>The buttons for everything else.</summary>
    internal Button m_homeButton = null!, m_garageButton = null!, m_againWay = null!, m_leaderboardButton = null!;

    internal RecordingPreview m_recordingPreview = null!;

    internal Button m_ftueStuntChestButton = null!;

    /// <summary>Points to the top bar when the player's first stunt chest is full.</summary>
    internal Component m_ftueStuntChest = null!;

    internal UILeaderboard m_leaderBoard = null!;

    /// <summary>Large letters in the picture, for special events.</summary>
    internal Announcement m_news = null!;

    private CauseOfDeath m_causeOfDeath;
    private RunResult? m_run;

    /// <summary>The recommendation to which the yellow button leads.</summary>
    internal Way? m_way;

    /// <summary>A stunt chest has been opened over the results.</summary>
    private bool m_hasPrize;

    private readonly RestingHands m_hands = new(World.Current);

    /// <summary>The element that had the focus at the beginning.</summary>
    private SceneObject? m_firstSelected;

    public enum EndState { Intro, RevealScore, ShowExtraDetails, Leaderboard, Results }

    public EndState State { get; private set; }

    internal ResultsCard Card { get; } = new();

    /// <summary>Medals are announced when everything else has been said.</summary>
    public override bool IsExplaining => m_ftueStuntChest.IsThere() || m_news.IsShown || m_run != null && State != EndState.Results;

    private static StageInfo? Stage => Game.Level?.StageInfo;

    public override void OnWillBecomeActive()
    {
        base.OnWillBecomeActive();
        m_isLeaving = m_returningToFrontEnd = m_completeRaceNextUpdate = m_hasPrize = false;
        m_run = null;
        m_way = null;
        Card.Clear();
        m_ftueStuntChest.Switch(false);
        State = IsBack ? EndState.Results : EndState.Intro;
    }

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        m_causeOfDeath = (CauseOfDeath)parameter;
        if (Game.Level is { StageInfo: { } stage } level && Game.Player.Truck is { } truck)
        {
            m_leaderBoard.PopulateButtons(stage);
            if ((m_run = level.Outcome) != null) ShowRun(m_run, level, stage, truck);
        }
        if (IsBack) Card.ShowEnd(m_isPaidOut);
        else HideParts();
        BraskPlayerPrefs.CloudSync();
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, State == EndState.Results ? UITopBar.Tab.EndOfRun : UITopBar.Tab.Race);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_EnableBackButton, false);
        World.Audio.TransitionTo(Game.MenuAudioSnapshot, seconds: 2);
        EventRouter.Global.RouteEvent(AudioEventCode.SetMusicVolumeMultiplier, 0f);
        if (Stage is { } stage && m_run is { } run && Game.Player.Truck is { } truck)
        {
            if (!IsBack) Guide.Here.Note(run, stage, truck);
            m_way = FindWay(run, stage, truck);
        }
        Recommend();
        ResultsPicture.Show(this, isWinner: m_causeOfDeath == CauseOfDeath.None, EndOfRunLayout.Covered);
        if (!IsBack) EndRace();
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        SubscribeToEvent(() => m_hasPrize = true, GameEventCode.StuntChest_Claimed);
        m_firstSelected = EventSystem.Current?.Selected;
        if (IsBack)
        {
            if (m_run != null) ShowEnd(m_run);
            return;
        }
        // The winner is cheered for a while, so input is ignored for longer.
        if (m_run is { HasFinished: true }) m_hands.Arrive(k_cheerSeconds);
        else m_hands.Arrive();
        if (m_run != null) m_reveal = Run(Reveal(m_run));
        EventRouter.Global.RouteEvent(GameEventCode.Race_Ended, m_causeOfDeath);
    }

    public override void OnFocus(FocusMethod method)
    {
        if (m_hasPrize && !m_isLeaving) UsePrize();
        base.OnFocus(method);
        if (State >= EndState.ShowExtraDetails) ShowPurse();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_EnableBackButton, false);
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        EventRouter.Global.RouteEvent(AudioEventCode.SetMusicVolumeMultiplier, 1f);
        if (!m_isLeaving) return;
        RecordingPreview.DiscardRecording();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_EnableBackButton, true);
    }

    public override void OnHasTransitionedOut()
    {
        base.OnHasTransitionedOut();
        StopRoutines();
        m_flyingStars.Remove();
    }

    /// <summary>The back key does the same as going on.</summary>
    public override bool OnBackButton()
    {
        if (m_ftueStuntChest.IsThere()) OnFTUEClicked();
        else OnOkClicked();
        return true;
    }

    public void OnFTUEClicked()
    {
        m_ftueStuntChest.Vanish();
        EventRouter.Global.RouteEvent(UITopBar.k_stuntButtonSelectEventName);
    }

    /// <summary>Opens the worldwide leaderboard of the game services, if this machine has them.</summary>
    public void OnLeaderboardClicked()
    {
        if (!Game.DeviceSocialProviderReady) BraskSocial.Get.LogIn(Game.DeviceSocialProvider, bSilentLogInOnly: false);
        else if (Stage is { } stage) BraskSocial.Get.ShowNativeLeaderboardUI(stage.LeaderboardName, BraskSocial.ESocialProvider.k_eAll);
    }

    protected override void UpdateCallback()
    {
        if (m_completeRaceNextUpdate) GoOnAfterAdvert();
        m_hands.Watch(HasTransitionedIn);
        if (m_hands.MayAct && WasAnythingPressed) Hurry();
        if (!HasTransitionedIn || !BraskInput.UI.WasQuickStartPressed || !Game.ScreenManager.IsOnTop(this)) return;
        m_hands.MayAct = true;        // nobody uses this key for driving
        OnAgainClicked();
    }

    /// <summary>A click, or a key that has moved the focus. Keys that press a button leave the screen anyway.</summary>
    private bool WasAnythingPressed =>
        Game.ScreenManager.IsOnTop(this)
            && (World.Input.WentDown(Key.MouseLeft) || EventSystem.Current?.Selected is { } selected && selected != m_firstSelected);

    /// <summary>
    /// The top bar shows the coins only from the moment when they are paid. Once the player has chosen where to go, the next screen controls the bar.
    /// </summary>
    private void ShowPurse()
    {
        if (!m_isLeaving) EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.EndOfRun);
    }

    /// <summary>The coins in the chest may have made something else the best next thing. Only a new world and the end of the game still come first.</summary>
    private void UsePrize()
    {
        m_hasPrize = false;
        m_ftueStuntChest.Vanish();
        if (m_run is not { } run || Stage is not { } stage || Game.Player.Truck is not { } truck) return;
        m_way = FindWay(run, stage, truck);
        if (!UIFinale.IsDue && Game.SetLibrary.FindNewSet() == null) m_way = Guide.Here.FindWayToPrize(m_way) ?? m_way;
        Card.ShowGoals(run, m_causeOfDeath, stage, truck);
        Recommend();
    }

    private Way FindWay(RunResult run, StageInfo stage, Truck truck)
    {
        var way = Guide.Here.Find(run, m_causeOfDeath, stage, truck);
        // Who has just seen the end of the game comes home before anything else.
        return UIFinale.IsDue ? way with { Screen = Game.k_homeScreenName, Vehicle = null } : way;
    }

    /// <summary>What follows from a race once, however often the player looks at its results.</summary>
    private void EndRace()
    {
        m_hands.MayAct = false;
        Sound();
        ReportChest();
        m_recordingPreview.StopRecording();
        if (Game.Player.NumRacesUntilUpgradePrompt > 0) Game.Player.NumRacesUntilUpgradePrompt--;
    }

    private void Sound()
    {
        EventRouter.Global.RouteEvent(m_causeOfDeath == CauseOfDeath.None ? AudioEventCode.RaceWon : AudioEventCode.RaceLost);
        if (m_causeOfDeath == CauseOfDeath.None) EventRouter.Global.RouteEvent(AudioEventCode.CrowdCheering, 0.1f);
    }

    private static void ReportChest()
    {
        if (Game.Player.StuntTracker.IsBarFull && !Game.Player.StuntBarFullAtLevelStart) EventRouter.Global.RouteEvent(GameEventCode.StuntChest_Filled);
    }
}
