/*
 * Shows how a daily race ended and leads on from there. OnRefreshContent reads the outcome and
 * fills the texts, then OnWillTransitionIn opens the picture or the breakdown and announces the
 * end of the race, and OnWillTransitionOut undoes what concerns the camera and the music. From
 * OnContinue, a win is reported to the manager, while a loss leads to a retry, an offer of lives
 * or the menu. m_hasWon is read once per refresh and steers all of this; m_isBusy blocks input
 * while the manager works on a request.
 */
using Engine;

namespace BobbleRally;

/// <summary>Shows both results side by side. After a win, the player goes on to the next race; after a loss, another try costs a life.</summary>
public sealed class UIDailyRaceResults : ScreenBase
{
    private const double k_cheerSeconds = 0.75;

    internal Label m_headline = null!, m_story = null!, m_scoreToBeatText = null!, m_vehicleText = null!;
    internal Button m_continueButton = null!, m_menuButton = null!;
    internal Picture m_continueIcon = null!;
    internal BoardRow m_player = null!, m_opponent = null!;
    internal UIDailyChallengeHeart[] m_lifes = [];

    private CauseOfDeath m_causeOfDeath;
    private readonly RestingHands m_hands = new(World.Current);
    private Breakdown? m_breakdown;
    private bool m_hasWon, m_isBusy;

    private static DailyChallengeManager Manager => Game.DailyChallengeManager;

    /// <summary>The player raced on past the end of the day, so other races are waiting now. Prizes of the day before come first.</summary>
    private static bool IsNewDay => Manager.IsDayOver && Manager.RoundNumber + (Manager.NeedsProgressing ? 1 : 0) < Manager.ActiveChallengeCount;

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        // With a parameter of another type, the cause of the last refresh is kept.
        if (parameter is CauseOfDeath cause) m_causeOfDeath = cause;
        m_hasWon = Manager.HasPlayerWonLevel;
        m_isBusy = false;
        ShowRuns();
        ShowLives();
        m_headline.Text = BraskCore.Localise(m_hasWon ? "DAILY_WON" : "DAILY_LOST");
        var caption = m_continueButton.Owner.Require<ButtonLook>().Caption!;
        caption.Text = BraskCore.Localise(m_hasWon ? "BUTTON_NEXT" : "BUTTON_RETRY").ToUpper(Localisation.Here.Culture);
        m_continueIcon.Sprite = Kit.Sprite(m_hasWon ? "flag" : "heart");
        // After a win, the continue button itself leads back to the races, once the win has been
        // reported.
        m_menuButton.Owner.SetActive(!m_hasWon);
        FirstSelectedUIObject = m_continueButton;
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Race);
        World.Audio.TransitionTo(Game.MenuAudioSnapshot, seconds: 2);
        EventRouter.Global.RouteEvent(AudioEventCode.SetMusicVolumeMultiplier, 0f);
        // Without a cause of death the vehicle is intact, so the winner's picture is shown. This
        // depends on the cause and not on m_hasWon, which is why the breakdown is told about a win
        // as well.
        if (m_causeOfDeath == CauseOfDeath.None) ResultsPicture.Show(this, isWinner: true, DailyResultsLayout.Covered);
        else ShowBreakdown();
        // Coming back to this screen isn't a new result: the events and sounds of the finish must
        // not be sent a second time.
        if (!IsBack) EndRace();
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        if (IsBack) return;
        m_hands.Arrive(m_hasWon ? k_cheerSeconds : 0.5);
        if (m_hasWon) Run(ResultsPicture.Cheer());
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        StopRoutines();
        m_breakdown?.Owner.Destroy();
        // The camera is switched on again just if a breakdown had switched it off, so this check
        // has to come before the field is cleared.
        if (m_breakdown != null) Game.GameCamera?.EnableCamera();
        m_breakdown = null;
        EventRouter.Global.RouteEvent(AudioEventCode.SetMusicVolumeMultiplier, 1f);
    }

    public void OnContinue()
    {
        // Ignores presses while the hands are still resting, while a request is running and while
        // the screen is moving in. A win is then handled before the end of the day is looked at,
        // so it is reported even if the day is over.
        if (!m_hands.MayAct || m_isBusy || !HasTransitionedIn) return;
        if (m_hasWon) ReportWin();
        // If a new day has begun, lives can't be spent on a race of the day before.
        else if (Manager.IsDayOver) ReturnToMenu();
        else if (Manager.HasLives) Retry();
        else DailyChallengeManager.OfferLives(ShowLives, ReturnToMenu);
    }

    /// <summary>Returns to the races of the day. A win is reported there if it couldn't be reported here.</summary>
    public void ReturnToMenu()
    {
        // If the news about the new day is shown, it calls GoToRaces itself when it is done. If
        // there is no new day, or ShowNews returns false, the player goes there directly.
        if (!IsNewDay || !Game.ShowNews("DAILY_NEW_DAY", "DAILY_NEW_DAY_HOW", GoToRaces, topic: "calendar")) GoToRaces();
    }

    public override bool OnBackButton()
    {
        if (m_hands.MayAct && !m_isBusy && HasTransitionedIn) ReturnToMenu();
        // Back counts as handled even when it is ignored, so that nothing else reacts to it.
        return true;
    }

    protected override void UpdateCallback() => m_hands.Watch(HasTransitionedIn);

    private void ShowBreakdown()
    {
        // Without a living vehicle there is nothing to take apart: m_breakdown stays null and the
        // game camera stays on.
        if (Game.Player.Truck is not { TruckController: { } controller } truck || !controller.IsAlive()) return;
        controller.Owner.FindBelow<Clown>()?.Leave();
        m_breakdown ??= Breakdown.Open(World, truck, hasFuel: m_causeOfDeath != CauseOfDeath.NoFuel, m_hasWon);
        Game.GameCamera?.DisableCamera();
    }

    private void EndRace()
    {
        EventRouter.Global.RouteEvent(GameEventCode.Daily_RaceFinished, m_causeOfDeath);
        EventRouter.Global.RouteEvent(m_hasWon ? AudioEventCode.RaceWon : AudioEventCode.RaceLost);
        if (m_hasWon) EventRouter.Global.RouteEvent(AudioEventCode.CrowdCheering, 0.1f);
        // Keeps OnContinue and OnBackButton from acting on a press that was still meant for the
        // race.
        m_hands.MayAct = false;
        RecordingPreview.DropRecording();
    }

    private static void GoToRaces()
    {
        Game.Level?.Reset();
        Game.ScreenManager.SwitchTo(Game.k_dailyChallengeScreenName);
    }

    private void ReportWin()
    {
        // Both flags are set before the call and cleared first thing in its callback, whether it
        // succeeds or not. After a failure the screen stays, so the player can press continue to
        // report again, or leave with the back button.
        m_isBusy = Manager.AllowUserToQuit = true;
        Manager.Progress(success =>
        {
            m_isBusy = Manager.AllowUserToQuit = false;
            if (success) ReturnToMenu();
        }, closeLoadingOnComplete: true);
    }

    private void Retry()
    {
        // Stops a second press from asking for another restart. The flag is cleared on failure
        // too, so that the player can try again.
        m_isBusy = true;
        Manager.RestartLevel(success =>
        {
            m_isBusy = false;
            if (!success) BraskCore.LogError("[UIDailyRaceResults] - Daily challenge failed to restart!");
        });
    }

    /// <summary>A win gives the life back. This is shown at once, before the service has confirmed it.</summary>
    private void ShowLives() => UIDailyChallengeHeart.Show(m_lifes, Manager.LifeCount + (m_hasWon ? 1 : 0), setInstantly: true);

    private void ShowRuns()
    {
        var rival = Game.Level?.OpponentReplayDesc;
        // Whole units, cut and not rounded: 1199.8 becomes 1199. Without a level or a rival, the
        // values are 0.
        int length = (int)(Game.Level?.GetLevelDistance() ?? 0), toBeat = rival?.DistanceCovered ?? 0;
        var (distance, time) = Game.Level?.Result ?? default;
        // A rival who covered the full length is compared by time, others by distance. With a
        // length of 1200, a rival at 1200 sets a time to beat, and one at 950 a distance. A rival
        // with an empty name gets a general name and the ghost picture.
        bool hasName = rival is { DisplayName: not "" }, isTime = rival != null && toBeat >= length;
        string name = hasName ? rival!.DisplayName : BraskCore.Localise("DAILY_RIVAL");
        m_player.Show(m_hasWon ? "1" : "2", Game.Player.AvatarTexture, BraskCore.Localise("LEADERBOARD_YOU"), DuelParts.ResultOf(distance, time, length));
        m_opponent.Show(m_hasWon ? "2" : "1", hasName ? Game.AvatarSprite(rival!.AvatarInfo) : Kit.Sprite("ghost"), name,
            DuelParts.ResultOf(toBeat, rival?.TimeTaken ?? 0, length));
        DailyResultsLayout.Order(m_player, m_opponent, m_hasWon);
        // The player counts as having finished by the same measure as the rival: the distance has
        // reached the length.
        m_story.Text = RunStory.Compare(new(distance, time, distance >= length), name, isTime, toBeat, rival?.TimeTaken ?? 0).Text;
        m_scoreToBeatText.Text = BraskCore.LocaliseFormat("SCORE_TO_BEAT", BraskCore.Localise(isTime ? "TIME_TEXT" : "DISTANCE_TEXT"));
        m_vehicleText.Text = Game.SetLibrary.GetTruck(Manager.TruckType)?.LocalisedName ?? "";
    }
}
