// The races of the day as a stair with a cup at its end. On each visit, the screen asks the service for the state of the day, and shows
// exactly that.
//   UIDailyRaceScreen.Buttons   race, collect, start again
//   UIDailyRaceScreen.Prizes    pays the prizes when all races have been won
//   UIDailyRaceScreen.Leave     returns to the stage from which the player came
//   DailyStair                  the stair itself, in 3D
//   DailyLayout                 arranges the screen
using System.Collections;
using Engine;
using RaceInfo = BobbleRally.DailyChallengeManager.RaceInfo;
using RewardInfo = BobbleRally.DailyChallengeManager.RewardInfo;

namespace BobbleRally;

public sealed partial class UIDailyRaceScreen : ScreenBase
{
    private const float k_platesWait = 0.55f, k_platesApart = 0.06f, k_plateSeconds = 0.25f, k_winWait = 1.5f;

    internal Label m_titleText = null!, m_subtitleText = null!, m_timerText = null!;
    internal Panel m_rewardPanel = null!, m_note = null!;
    internal Box m_lifePanel = null!;

    internal UIDailyChallengeRace[] m_challenges = [];
    internal UIDailyChallengeReward[] m_rewards = [];
    internal UIDailyChallengeHeart[] m_lifes = [];

    private DailyStair? m_stair;
    private Countdown m_countdown = null!;
    private (string? Service, int Set, int Won) m_lastSeen;
    private (List<RaceInfo> Races, List<RewardInfo> Rewards)? m_day;
    private bool m_isSyncing;

    private static DailyChallengeManager Manager => Game.DailyChallengeManager;

    public override void OnWillBecomeActive()
    {
        base.OnWillBecomeActive();
        ShowContinueButton(false);
        ShowResetButton(false);
        EnableBackButton(false);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_Show, false);
        EventRouter.Global.RouteEvent(UIEventCode.TopBar_ShowTabButtons, UITopBar.Tab.Collection);
    }

    public override void OnRefreshContent(object parameter)
    {
        base.OnRefreshContent(parameter);
        EnableCanvases(true);
        HideDay();
        // Past midnight, what is known is yesterday's, and each day begins with the ordinary races.
        ShowKind(Manager is { IsSupercharged: true, IsDayOver: false });
    }

    public override void OnWillTransitionIn()
    {
        base.OnWillTransitionIn();
        Manager.HasEnteredVantorScreenToday = true;
        m_lastLoadedSinglePlayerLevel ??= Game.RaceMode is DailyRace ? null : Game.Level?.StageInfo;
    }

    public override void OnHasTransitionedIn()
    {
        base.OnHasTransitionedIn();
        if (!Manager.HasPlayerEnteredVantorScreen) ShowFtuePopup();
        Refresh(reset: false);
    }

    public override void OnWillTransitionOut()
    {
        base.OnWillTransitionOut();
        StopRoutines();
        m_isSyncing = false;
        m_pendingScreen = "";
        m_day = null;
        // The camera of the race is switched on before the stair disappears. Otherwise, there would be a dark picture in between.
        Game.GameCamera?.EnableCamera();
        CloseStair();
    }

    /// <summary>Requests the state of the day from the service, and shows it.</summary>
    /// <param name="reset">Starts the day again.</param>
    public IEnumerator RefreshDailyChallenges(bool reset)
    {
        if (!CheckInternetConnection()) yield break;
        EnableButtons(false);
        m_isSyncing = true;
        yield return Wait.FrameEnd;
        // If the connection broke while prizes were being collected, they come first.
        if (Manager.IsCollecting) Collect(() => OnSynced(false, [], []));
        else Manager.SyncChallenges(reset, OnSynced);
        while (m_isSyncing) yield return null;
        if (m_day is not { } day) yield break;
        // Waits until the player has closed the explanations, and then shows the races.
        var quiet = Wait.Until(static () => !Game.ScreenManager.IsPopupShowing);
        yield return quiet;
        if (Manager is { IsSupercharged: true, IsCompleted: false, HasSeenSCChallengeToday: false }) ShowSCPopup();
        yield return quiet;
        m_day = null;
        ShowDay(day.Races, day.Rewards);
    }

    /// <summary>Shows the hearts, and updates the buttons.</summary>
    public void SetLifeCount(int count, bool setInstantly)
    {
        UIDailyChallengeHeart.Show(m_lifes, count, setInstantly);
        UpdateChallengeInfo();
    }

    public void UpdateChallengeInfo()
    {
        foreach (var race in m_challenges)
            if (race.Owner.IsActive) race.UpdateInfo();
        UpdateButtons();
    }

    /// <summary>False if there is no connection. The player is told, and then goes to the home screen.</summary>
    public bool CheckInternetConnection()
    {
        if (BraskCore.IsInternetAvailable) return true;
        UILoadingPopup.Close();
        Game.ShowNews("POPUP_SORRY", "INTERNET_UNAVAILABLE", GoHome, topic: "globe");
        return false;
    }

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        m_countdown = new Countdown(m_timerText);
    }

    protected override void UpdateCallback()
    {
        m_countdown.Show(Manager.TimeRemaining.TotalSeconds);
        // At midnight, the next day begins even while the player is looking at this screen.
        if (HasTransitionedIn && !m_isSyncing && Manager.IsDayOver && m_backButton.IsInteractable && Game.ScreenManager.IsOnTop(this))
            Refresh(reset: false);
    }

    protected override void OnDestroyCallback()
    {
        base.OnDestroyCallback();
        CloseStair();
    }

    /// <summary>If an error breaks it off, the player can at least go back.</summary>
    private void Refresh(bool reset) => Run(RefreshDailyChallenges(reset), () =>
    {
        m_isSyncing = false;
        if (m_pendingScreen == "") EnableBackButton(true);
    });

    private void OnSynced(bool success, List<RaceInfo> races, List<RewardInfo> rewards)
    {
        m_isSyncing = false;
        UILoadingPopup.Close();
        // The player may have left before the answer comes.
        if (IsIdle || IsTransitioningOut) return;
        if (success) m_day = (races, rewards);
        else Game.ShowFailure("FAIL_TO_SYNC_DAILY_CHALLENGES", GoHome);
    }

    private void ShowDay(List<RaceInfo> races, List<RewardInfo> rewards)
    {
        int won = Math.Min(Manager.RoundNumber, races.Count);
        string service = World.Own<ServiceAccess>().Address;
        bool hasJustWon = m_lastSeen == (service, Manager.SetNumber, won - 1);
        m_lastSeen = (service, Manager.SetNumber, won);
        ShowKind(Manager.IsSupercharged);
        m_stair!.Show(races, won, hasJustWon, isStuck: !Manager.HasLives && !Manager.AllChallengesComplete);
        ShowPlates(races, hasJustWon ? won - 1 : -1);
        DailyParts.Fill(m_rewards, rewards, static (part, reward) => part.SetInfo(reward));
        m_rewardPanel.Owner.SetActive(rewards.Count > 0 && !Manager.IsCompleted);
        m_rewardPanel.ScaleTo(1, k_plateSeconds, Ease.BackOut, from: 0, wait: k_platesWait + DailyStair.Steps * k_platesApart);
        m_lifePanel.Owner.SetActive(!Manager.IsCompleted);
        SetLifeCount(Manager.LifeCount, setInstantly: true);
        m_note.Owner.SetActive(true);
        m_subtitleText.Text = Manager.IsCompleted ? BraskCore.Localise("DAILY_COMPLETE")
            : Manager is { IsSupercharged: true, HasLives: false } ? BraskCore.Localise("DAILY_OUT_OF_LIVES")
            : BraskCore.LocaliseFormat("MESSAGE_DAILY", Manager.MaxLives);
        SelectButton();
    }

    /// <summary>The last race is always beside the cup, however many races there are.</summary>
    /// <param name="justWon">The index of the race whose plate turns green when the mascot leaps, or -1.</param>
    private void ShowPlates(List<RaceInfo> races, int justWon)
    {
        int first = m_challenges.Length - races.Count;
        for (int i = 0; i < m_challenges.Length; i++)
        {
            var plate = m_challenges[i];
            plate.Owner.SetActive(i >= first);
            if (i < first) continue;
            var pin = plate.Owner.Require<Pinned>();
            pin.Eye = m_stair!.Camera;
            pin.Place = m_stair.PlaceOf(i);
            plate.SetInfo(races[i - first], i - first + 1);
            plate.FadeTo(1, k_plateSeconds, from: 0, wait: k_platesWait + i * k_platesApart);
            if (i - first == justWon) Run(TurnLater(plate));
        }
    }

    private static IEnumerator TurnLater(UIDailyChallengeRace plate)
    {
        yield return null;
        plate.ShowNext();
        yield return Wait.RealSeconds(k_winWait);
        plate.Turn();
    }

    private void HideDay()
    {
        foreach (var part in (ReadOnlySpan<Component>)[.. m_challenges, m_rewardPanel, m_lifePanel, m_note]) part.Owner.SetActive(false);
    }

    /// <summary>The supercharged races have another title, and a stair in another colour.</summary>
    private void ShowKind(bool isSupercharged)
    {
        LocaliseStringToTextComponent(m_titleText, isSupercharged ? "POPUP_DAILY2_TITLE" : "DAILY_VANTOR");
        if (m_stair.IsAlive() && m_stair.IsSupercharged == isSupercharged) return;
        CloseStair();
        m_stair = DailyStair.Open(World, isSupercharged);
        var pin = m_rewardPanel.Owner.Require<Pinned>();
        pin.Eye = m_stair.Camera;
        pin.Place = m_stair.PlaceOfCup;
    }

    private void CloseStair()
    {
        if (m_stair.IsAlive()) m_stair.Close();
        m_stair = null;
    }

    private void ShowFtuePopup()
    {
        Manager.HasPlayerEnteredVantorScreen = true;
        Game.ShowNews("POPUP_DAILY1_TITLE", "POPUP_DAILY1_BODY", popup: UIDailyChallengeInfoPopup.k_name);
    }

    private void ShowSCPopup()
    {
        Manager.HasSeenSCChallengeToday = true;
        Game.ShowNews("POPUP_DAILY2_TITLE", "POPUP_DAILY2_BODY", popup: UIDailyChallengeInfoPopup.k_superchargedName);
    }
}
