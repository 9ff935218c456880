using System.Collections;
using System.Numerics;
using Engine;

namespace BobbleRally;

public sealed partial class UIEndOfRunScreen
{
    private const float k_gap = 0.14f, k_look = 0.3f, k_fallenMascot = -68;
    private const int k_framesPerTick = 3, k_flyingCoins = 6;

    internal StarRow m_starsNew = null!;

    private FlyingStars m_flyingStars = null!;

    /// <summary>Counts up to what the run has reached.</summary>
    private float m_currentScore;

    private float m_routeShare;

    /// <summary>The player's row has a way up the board before it.</summary>
    private bool m_starBlend;

    private AudioSource m_count = null!;

    public void UpdateScore()
    {
        if (m_run is not { } run) return;
        m_scoreText.Text = run.HasFinished ? Kit.ExactTime(m_currentScore) : Kit.Plain((int)m_currentScore);
        float share = FinalScore(run) > 0 ? m_currentScore / FinalScore(run) * m_routeShare : m_routeShare;
        m_route.Progress = share;
        m_route.Place(m_playerPin, share);
    }

    protected override void AwakeCallback()
    {
        base.AwakeCallback();
        m_flyingStars = new FlyingStars(this, m_starsNew);
        m_count = Owner.AddSound("count", AudioGroup.Interface);
    }

    private static float FinalScore(RunResult run) => run.HasFinished ? run.Time : run.Distance;

    // Every step ends by the clock or by a count, so nothing can keep the last one from coming.
    private IEnumerator Reveal()
    {
        if (m_run is not { } run) yield break;
        if (State != EndState.Results)
        {
            while (m_mascotTutorialShown) yield return null;
            State = EndState.RevealScore;
            while (!CountUp(FinalScore(run))) yield return null;
            State = EndState.ShowExtraDetails;
            yield return ShowDetails(run);
            State = EndState.Leaderboard;
            yield return ClimbBoard(run);
            State = EndState.Results;
        }
        ShowResults(run);
    }

    /// <summary>In large steps first, then in small ones. True when it has arrived.</summary>
    private bool CountUp(float target)
    {
        float left = target - m_currentScore;
        float step = left > 20000 ? 10000 : left > 2000 ? 1000 : left > 200 ? 100 : left > 20 ? 10 : 1;
        m_currentScore = Math.Clamp(m_currentScore + step, 0, target);
        UpdateScore();
        if (Time.Frame % k_framesPerTick == 0) m_count.Play();
        return m_currentScore >= target;
    }

    private IEnumerator ShowDetails(RunResult run)
    {
        if (run.IsStageRecord)
        {
            Pop(m_newRecord);
            Game.FrontEndAudio.NewRecord.Play();
            yield return Wait.RealSeconds(k_gap);
        }
        PayOut();
        Pop(m_bestStory);
        yield return Wait.RealSeconds(k_gap);
        Pop(m_ghostStory);
        yield return Wait.RealSeconds(k_gap);
        Pop(m_goal);
        yield return Wait.RealSeconds(k_look);
    }

    /// <summary>The coins of the run, and from there into the purse.</summary>
    private void PayOut()
    {
        m_coinsCollectedLabel.Value = m_coins;
        ShowPurse();
        if (m_coins == 0 || m_isLeaving) return;
        Game.FrontEndAudio.CollectOnResults.Play();
        var coin = m_coinsCollectedImage.Owner.Require<Box>();
        UITopBar.Instance?.ReceiveCoins(coin.ToCanvas(coin.Area.Center), Math.Min(m_coins, k_flyingCoins));
    }

    private IEnumerator ClimbBoard(RunResult run)
    {
        if (m_starBlend)
        {
            bool hasArrived = false;
            m_leaderBoard.AnimatePlayerRankIncrease(run.PlacesWon, () => hasArrived = true);
            while (!hasArrived) yield return null;
        }
        while (m_flyingStars.AreMoving) yield return null;
    }

    private void ShowResults(RunResult run)
    {
        m_currentScore = FinalScore(run);
        UpdateScore();
        m_coinsCollectedLabel.Value = m_coins;
        ShowPurse();
        if (Stage is not { } stage) return;
        m_starsNew.Show(stage.GetLeaderboard().NumStars);
        m_leaderBoard.PopulateButtons(stage);
    }

    internal void OnAwardStar(Vector2 position) => Run(m_flyingStars.AwardStar(position));

    private static void Hide(params ReadOnlySpan<Component> parts)
    {
        foreach (var part in parts) part.Owner.GetOrAdd<Group>().Alpha = 0;
    }

    private static void Pop(Component part) => part.FadeTo(1, 0.08f, from: 0).ScaleTo(1, 0.28f, Ease.BackOut, from: 0.6f);
}
