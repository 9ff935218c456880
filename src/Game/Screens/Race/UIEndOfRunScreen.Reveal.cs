using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class UIEndOfRunScreen
{
    // In seconds. The results wait while the winner is being cheered, but follow soon after an accident.
    private const float k_comesIn = 0.25f, k_sentence = 0.7f, k_gap = 0.14f, k_starGap = 0.18f, k_look = 0.3f;
    private const int k_framesPerTick = 3, k_flyingCoins = 6;
    private const float k_highestTick = 1.5f;       // a fifth above the first one

    private static readonly Vector2 s_sideFrom = new(460, 0), s_waysFrom = new(0, -150);

    internal Box m_side = null!, m_ways = null!;

    private FlyingStars m_flyingStars = null!;

    private Routine? m_reveal;
    private Vector2 m_waysPlace;

    private bool m_hasFirstStar;
    private bool m_isPaidOut;
    private AudioSource m_count = null!;

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        m_flyingStars = new FlyingStars(this, Card.m_starsNew);
        m_afterRace = new AfterRace(CompleteRace, GoOnWithPrize);
        m_count = Owner.AddSound("count", AudioGroup.Interface);
        m_waysPlace = m_ways.AnchoredPosition;
    }

    /// <summary>The parts of the screen that appear one after the other.</summary>
    private Component[] Parts => [m_side, m_ways, .. Card.Parts];

    private void HideParts()
    {
        m_isPaidOut = false;
        m_hasFirstStar = m_run is { StarsWon: > 0 } run && run.StarsWon == Game.SetLibrary.PlayerStarCount;
        foreach (var part in Parts) part.Owner.GetOrAdd<Group>().Alpha = 0;
    }

    // Every step ends after a time or a number of frames, so the last one always comes.
    private IEnumerator Reveal(RunResult run)
    {
        if (run.HasFinished)
        {
            Run(ResultsPicture.Cheer());
            yield return Wait.RealSeconds(k_cheerSeconds);
        }
        ComeIn();
        while (Hush.Left(World) > 0) yield return null;
        State = EndState.RevealScore;
        double start = Time.RealNow;
        while (!CountUp()) yield return null;
        while (Time.RealNow < start + k_sentence) yield return null;
        State = EndState.ShowExtraDetails;
        yield return ShowDetails(run);
        State = EndState.Leaderboard;
        yield return AwardStars(run);
        if (m_hasFirstStar) yield return ExplainFirstStar();
        Pop(Card.m_aim);
        yield return Wait.RealSeconds(k_gap);
        Pop(Card.m_goal);
        yield return Wait.RealSeconds(k_look);
        ShowEnd(run);
    }

    private void ComeIn()
    {
        m_side.FadeTo(1, 0.1f, from: 0).MoveTo(Vector2.Zero, k_comesIn, Ease.CubicOut, from: s_sideFrom);
        m_ways.FadeTo(1, 0.1f, from: 0).MoveTo(m_waysPlace, k_comesIn, Ease.CubicOut, from: m_waysPlace + s_waysFrom);
    }

    /// <summary>True when the whole result is shown. The sound gets higher on the way.</summary>
    private bool CountUp()
    {
        bool isThere = Card.CountUp();
        m_count.Tune = float.Lerp(1, k_highestTick, Card.ShareCounted);
        if (Time.Frame % k_framesPerTick == 0) m_count.Play();
        return isThere;
    }

    // This sound waits for the fanfare, whose last chord it fits. It also waits for the sounds of the stars.
    private IEnumerator CheerRecord()
    {
        while (State != EndState.Results || !Game.FrontEndAudio.IsFanfareHome || Game.FrontEndAudio.StarWon.IsPlaying) yield return null;
        Game.FrontEndAudio.NewRecord.Play();
    }

    private IEnumerator ShowDetails(RunResult run)
    {
        if (run.IsStageRecord) Run(CheerRecord());
        foreach (var part in (ReadOnlySpan<Component>)[Card.m_story, Card.m_newRecord, Card.m_best]) Pop(part);
        yield return Wait.RealSeconds(k_gap);
        Pop(Card.m_coinsCollectedLabel);
        Pop(Card.m_xpCollectedLabel);
        PayOut();
        yield return Wait.RealSeconds(k_look);
    }

    /// <summary>Shows the coins of the run, and lets them fly to the top bar. The stunts of the run fill the chest beside it.</summary>
    private void PayOut()
    {
        m_isPaidOut = true;
        Card.PayOut();
        ShowPurse();
        if (m_isLeaving) return;
        if (Game.Player.StuntTracker.LevelXP > 0) EventRouter.Global.RouteEvent(UIEventCode.TopBar_AnimateStuntButton);
        if (Card.Coins == 0) return;
        Game.FrontEndAudio.CollectOnResults.Play();
        var coin = Card.m_coinsCollectedImage.Owner.Require<Box>();
        UITopBar.Instance?.ReceiveCoins(coin.ToCanvas(coin.Area.Center), Math.Min(Card.Coins, k_flyingCoins));
    }

    /// <summary>
    /// Stars come from the ghosts that the player's row passes on the leaderboard. If the run didn't reach the finish, they
    /// come from the vehicle's place on the way.
    /// </summary>
    private IEnumerator AwardStars(RunResult run)
    {
        int left = run.StarsWon;
        if (run.OvertakenFriend is { } friend) ShowReward(friend, Game.OvertakeFriendReward);
        if (run is { HasFinished: true, PlacesWon: > 0 })
        {
            bool hasArrived = false;
            m_leaderBoard.AnimatePlayerRankIncrease(run.PlacesWon, () => hasArrived = true);
            while (!hasArrived) yield return null;
            left = run.Stars + run.StarsWon - Card.m_starsNew.Won;       // the leaderboard has shown only the last ones
        }
        for (; left > 0; left--)
        {
            OnAwardStar(run.HasFinished ? PlaceOf(Card.m_coinsCollectedImage) : PlaceOf(Card.m_playerPin));
            yield return Wait.RealSeconds(k_starGap);
        }
        while (m_flyingStars.AreMoving) yield return null;
    }

    private static Vector2 PlaceOf(Component part) => part.Owner.Require<Box>() is var box ? box.ToCanvas(box.Area.Center) : default;

    /// <summary>
    /// Skips the animations when the player presses anything that isn't a button. What stars are for is still explained, unless it was just being read.
    /// </summary>
    private void Hurry()
    {
        if (m_run is not { } run || State == EndState.Results) return;
        m_reveal?.Stop();
        m_flyingStars.Remove();
        ShowEnd(run);
        if (m_hasFirstStar) CelebrateFirstStar();
        else m_news.End();
    }

    /// <summary>Shows everything in its final state.</summary>
    private void ShowEnd(RunResult run)
    {
        State = EndState.Results;
        foreach (var part in Parts) Settle(part);
        Card.ShowFinalScore();
        if (!m_isPaidOut) PayOut();
        ShowPurse();
        Card.ShowStars(isOver: true);
        if (Stage is { } stage) m_leaderBoard.PopulateButtons(stage, hasRisen: run.PlacesWon > 0);
        Run(m_leaderBoard.RefreshEntries());
        PointAtChest();
    }

    /// <summary>
    /// The first chest that is full. Only now is it in the top bar, where the hint points. The end of the game leaves no room for anything else, and the
    /// chest can wait.
    /// </summary>
    private void PointAtChest()
    {
        if (m_isLeaving || UIFinale.IsDue || Game.Player is not { StuntTracker.IsBarFull: true, StuntChestNumber: 0 }) return;
        m_ftueStuntChest.Appear();
        if (Game.ScreenManager.IsOnTop(this)) GamepadController.SetSelectedElement(m_ftueStuntChestButton);
    }

    internal void OnAwardStar(Vector2 position)
    {
        int ghost = Card.m_starsNew.Won;
        ShowReward(Game.GhostName(ghost) ?? "", Game.OvertakeBraskReward(ghost));
        Run(m_flyingStars.AwardStar(position));
    }

    /// <summary>When the rewards have been read: a new player has enough to look at.</summary>
    private IEnumerator ExplainFirstStar()
    {
        while (m_flyingStars.HasNotes) yield return null;
        CelebrateFirstStar();
        yield return Wait.RealSeconds(m_news.Stay);
    }

    /// <summary>Explains the first star, as the player doesn't know yet what stars are for.</summary>
    private void CelebrateFirstStar()
    {
        m_hasFirstStar = false;
        m_news.Show(BraskCore.Localise("RESULT_FIRST_STAR"), BraskCore.Localise("RESULT_FIRST_STAR_HOW"));
        Run(ResultsPicture.Cheer());
    }

    private void ShowReward(string name, int coins)
    {
        if (m_run is { CoinsWon: > 0 }) m_flyingStars.ShowReward(name, coins, Card.m_coinsCollectedImage.Colours);
    }

    private static void Pop(Component part) => part.FadeTo(1, 0.08f, from: 0).ScaleTo(1, 0.28f, Ease.BackOut, from: 0.6f);

    // Switching the part off and on would interrupt a click on the button below the pointer.
    private static void Settle(Component part)
    {
        if (part.Owner.Get<Tweens>() is { } movements) movements.IsEnabled = false;
        part.Owner.GetOrAdd<Group>().Alpha = 1;
    }
}
