using Engine;

namespace BobbleRally;

/// <summary>
/// The card of <see cref="UIEndOfRunScreen"/>. The result of this run comes first, then the previous best, and at the end what may come next.
/// </summary>
internal sealed class ResultsCard
{
    private const float k_wonCoins = 227, k_lostCoins = 195;       // height above the lower edge of the card

    internal Panel m_panel = null!;
    internal StarRow m_starsNew = null!;
    internal Label m_scoreText = null!, m_metresUnitText = null!, m_maxDistanceText = null!;
    internal Label m_best = null!, m_newRecord = null!;
    internal StoryPill m_story = null!;

    internal Counter m_coinsCollectedLabel = null!;
    internal CoinIcon m_coinsCollectedImage = null!;

    /// <summary>What the run's stunts have added to the chest.</summary>
    internal Counter m_xpCollectedLabel = null!;

    /// <summary>The next goal of driving, and something further away or newly unlocked.</summary>
    internal GoalCard m_aim = null!, m_goal = null!;

    internal Route m_route = null!;
    internal Panel m_playerPin = null!;
    internal Picture m_bestMark = null!, m_aimMark = null!;

    private RunResult? m_run;

    /// <summary>Counts up to the run's result.</summary>
    private float m_currentScore;

    private float m_routeShare;

    /// <summary>Earned in this run.</summary>
    public int Coins { get; private set; }

    private static StuntTracker Stunts => Game.Player.StuntTracker;

    /// <summary>The parts of the card that appear one after the other.</summary>
    public Component[] Parts => [m_story, m_newRecord, m_best, m_coinsCollectedLabel, m_xpCollectedLabel, m_aim, m_goal];

    /// <summary>How much of the result has been counted, from 0 to 1.</summary>
    public float ShareCounted => FinalScore > 0 ? m_currentScore / FinalScore : 0;

    private float FinalScore => m_run is not { } run ? 0 : run.HasFinished ? run.Time : run.Distance;

    /// <summary>The next run is counted from 0.</summary>
    public void Clear()
    {
        m_run = null;
        m_currentScore = 0;
    }

    public void Show(RunResult run, CauseOfDeath cause, Level level, StageInfo stage, Truck truck)
    {
        m_run = run;
        Arrange(run);
        ShowStars(isOver: false);
        ShowStory(run, cause, level, stage, truck);
        Coins = level.NormalCurrencyCollected + run.CoinsWon;
        m_coinsCollectedImage.Colours = truck.CoinColours;
        m_coinsCollectedLabel.Show(0);
        m_xpCollectedLabel.Show(0);
        UpdateScore();
    }

    /// <summary>After an accident, only the stars of this run are shown.</summary>
    /// <param name="isOver">The stars of this run have arrived, too.</param>
    public void ShowStars(bool isOver)
    {
        if (m_run is not { } run) return;
        m_starsNew.ShowsOnlyNew = !run.HasFinished;
        m_starsNew.Show(isOver ? run.Stars + run.StarsWon : run.Stars, isOver ? run.StarsWon : 0);
    }

    /// <summary>Counts in large steps first, and then in small ones. True when the result has been reached.</summary>
    public bool CountUp()
    {
        float left = FinalScore - m_currentScore;
        float step = left > 20000 ? 10000 : left > 2000 ? 1000 : left > 200 ? 100 : left > 20 ? 10 : 1;
        m_currentScore = Math.Clamp(m_currentScore + step, 0, FinalScore);
        UpdateScore();
        return m_currentScore >= FinalScore;
    }

    public void ShowFinalScore()
    {
        m_currentScore = FinalScore;
        UpdateScore();
    }

    /// <summary>For who comes back to the results and has already seen them appear.</summary>
    public void ShowEnd(bool isPaidOut)
    {
        ShowFinalScore();
        ShowStars(isOver: true);
        if (!isPaidOut) return;
        PayOut();
        m_coinsCollectedLabel.Show(Coins);
        m_xpCollectedLabel.Show(m_xpCollectedLabel.Value);
    }

    /// <summary>Lets the numbers count up. Stunts are worth nothing until the next chest is there.</summary>
    public void PayOut()
    {
        m_coinsCollectedLabel.Value = Coins;
        m_xpCollectedLabel.Value = (int)MathF.Round(Stunts.LevelXP);
        if (Stunts is { IsLocked: true, LevelXP: 0 }) m_xpCollectedLabel.Label.Text = BraskCore.Localise("XP_LOCKED");
    }

    /// <summary>What the next run may bring, and what the player can buy.</summary>
    /// <returns>The next goal of driving. None after a finish.</returns>
    public NextGoal? ShowGoals(RunResult run, CauseOfDeath cause, StageInfo stage, Truck truck)
    {
        var aims = RunStory.FindAims(run, stage).Take(2).ToArray();
        var aim = run.HasFinished ? null : aims.FirstOrDefault();
        m_aim.Show(aim);
        m_goal.Show(run.HasFinished ? RunStory.FindGoal(run, stage, truck) : Guide.FindRemedy(cause, truck) ?? aims.ElementAtOrDefault(1));
        return aim;
    }

    public void UpdateScore()
    {
        if (m_run is not { } run) return;
        m_scoreText.Text = run.HasFinished ? Kit.ExactTime(m_currentScore) : Kit.Plain((int)m_currentScore);
        float share = FinalScore > 0 ? ShareCounted * m_routeShare : m_routeShare;
        m_route.Progress = share;
        m_route.Place(m_playerPin, share);
    }

    /// <summary>A time for a finished stage, otherwise a distance.</summary>
    public static string BestOf(bool isCompleted, float time, int distance) => isCompleted ? Kit.ExactTime(time) : Kit.Distance(distance);

    /// <summary>After a finish, the card shows time and places; after an accident, it shows the distance.</summary>
    private void Arrange(RunResult run)
    {
        bool hasFinished = run.HasFinished, hasStars = hasFinished || run.StarsWon > 0;
        EndOfRunLayout.PlaceCard(m_panel, hasStars);
        EndOfRunLayout.PlaceStars(m_starsNew, hasFinished ? 1 : run.Stars + (run.StarsWon - 1) / 2f);
        float height = hasFinished ? k_wonCoins : k_lostCoins, aside = EndOfRunLayout.GainWidth / 2 + 4;
        m_coinsCollectedLabel.At(Corner.Bottom, -aside, height, EndOfRunLayout.GainWidth, 46);
        m_xpCollectedLabel.At(Corner.Bottom, aside, height, EndOfRunLayout.GainWidth, 46);
        m_starsNew.Owner.SetActive(hasStars);
        m_story.Owner.SetActive(hasFinished);
        foreach (var part in (ReadOnlySpan<Component>)[m_route, m_metresUnitText, m_maxDistanceText]) part.Owner.SetActive(!hasFinished);
    }

    private void ShowStory(RunResult run, CauseOfDeath cause, Level level, StageInfo stage, Truck truck)
    {
        m_newRecord.Owner.SetActive(run is { IsStageRecord: true, HasFinished: false });
        m_maxDistanceText.Text = $"/ {Kit.Distance((int)level.GetLevelDistance())}";
        m_story.Show(RunStory.Tell(run, level.OpponentReplayDesc, stage));
        ShowWay(run, level, ShowGoals(run, cause, stage, truck));
    }

    /// <summary>Shows the distance on the way to the finish, with the previous best and the next goal.</summary>
    private void ShowWay(RunResult run, Level level, NextGoal? aim)
    {
        float length = MathF.Max(level.GetLevelDistance(), 1);
        bool hasBest = run is { HasFinished: false, IsStageRecord: false, BestDistance: > 0 }, hadFinished = run.BestTime < StageInfo.k_noBestTimeValue;
        m_best.Owner.SetActive(hasBest);
        m_best.Text = BraskCore.LocaliseFormat("RESULT_STAGE_BEST", BestOf(hadFinished, run.BestTime, run.BestDistance));
        m_bestMark.Owner.SetActive(hasBest && !hadFinished);
        m_route.Place(m_bestMark, run.BestDistance / length);
        m_aimMark.Owner.SetActive(aim is { Distance: > 0 } && aim.Distance < (int)length);
        m_aimMark.Sprite = Kit.Sprite(aim?.Icon ?? "star");
        m_route.Place(m_aimMark, (aim?.Distance ?? 0) / length);
        m_routeShare = run.Distance / length;
    }
}
