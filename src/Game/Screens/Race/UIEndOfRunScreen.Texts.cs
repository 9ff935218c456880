using Engine;

namespace BobbleRally;

// The result of this run comes first, then the previous best, and at the end what may come next.
public sealed partial class UIEndOfRunScreen
{
    private const float k_wonCoins = 227, k_lostCoins = 195;       // height above the lower edge of the card
    private const float k_wonHeadline = 84, k_lostHeadline = 58;

    internal Label m_scoreText = null!, m_metresUnitText = null!, m_maxDistanceText = null!;
    internal Label[] m_causeOfDeathTexts = [];
    internal Label m_best = null!, m_newRecord = null!;
    internal Counter m_coinsCollectedLabel = null!;
    internal CoinIcon m_coinsCollectedImage = null!;
    internal StoryPill m_story = null!;

    /// <summary>The next goal of driving, and something further away or newly unlocked.</summary>
    internal GoalCard m_aim = null!, m_goal = null!;

    internal LeaderboardCard m_heldRow = null!;

    /// <summary>Something in the garage is waiting for the player.</summary>
    internal Badge m_garageNews = null!;

    internal Route m_route = null!;
    internal Panel m_playerPin = null!;
    internal Picture m_bestMark = null!, m_aimMark = null!;

    private int m_coins;

    private void ShowRun(RunResult run, Level level, StageInfo stage, Truck truck)
    {
        ShowCause(run, truck);
        ArrangeCard(run);
        ShowStars(run, isOver: false);
        ShowStory(run, level, stage, truck);
        m_coins = level.NormalCurrencyCollected + run.CoinsWon;
        m_coinsCollectedImage.Colours = truck.CoinColours;
        m_coinsCollectedLabel.Show(0);
        m_leaderBoard.IsOfThisRun = run.IsStageRecord;
        m_leaderBoard.UpdatePlayerEntryDisplay(run.PlacesWon);
        string best = BestOf(stage.IsCompletedCurrentVehicle, stage.CurrentVehicleBestTime, stage.CurrentVehicleBestDistance);
        m_heldRow.VehicleBest = BraskCore.LocaliseFormat("RESULT_VEHICLE_BEST", best);
        m_leaderboardButton.Owner.SetActive(BraskSocial.Get.IsAvailable(Game.DeviceSocialProvider) && BraskInput.UI.HasTouchType && !Game.Player.IsChild);
        UpdateScore();
    }

    private static string BestOf(bool isCompleted, float time, int distance) => isCompleted ? Kit.ExactTime(time) : Kit.Distance(distance);

    /// <summary>The key of the headline for this end of the run. Empty if there was nothing to see.</summary>
    internal static string HeadlineOf(CauseOfDeath cause) => cause switch
    {
        CauseOfDeath.None => "RESULT_COURSE_COMPLETE",
        CauseOfDeath.Mascot => "RESULT_LOST_MASCOT",
        CauseOfDeath.NoFuel => "RESULT_OUT_OF_FUEL",
        CauseOfDeath.Fell => "RESULT_FELL_OUT",
        CauseOfDeath.Exploded => "RESULT_EXPLODED",
        _ => "",
    };

    private void ShowCause(RunResult run, Truck truck)
    {
        string text = HeadlineOf(m_causeOfDeath);
        foreach (var label in m_causeOfDeathTexts)
        {
            label.Text = text == "" ? "" : BraskCore.LocaliseFormat(text, truck.LocalisedName);
            label.Size = run.HasFinished ? k_wonHeadline : k_lostHeadline;
        }
        if (Guide.IsLastOfAll(run)) m_causeOfDeathTexts[0].Text = BraskCore.LocaliseFormat("RESULT_ALL_STAGES", Game.SetLibrary.TotalCompletedStages);
    }

    /// <summary>After a finish, the card shows time and places; after an accident, it shows the distance.</summary>
    private void ArrangeCard(RunResult run)
    {
        bool hasFinished = run.HasFinished, hasStars = hasFinished || run.StarsWon > 0;
        EndOfRunLayout.PlaceCard(m_card, hasStars);
        EndOfRunLayout.PlaceStars(m_starsNew, hasFinished ? 1 : run.Stars + (run.StarsWon - 1) / 2f);
        m_coinsCollectedLabel.At(Corner.Bottom, 0, hasFinished ? k_wonCoins : k_lostCoins, 240, 46);
        m_starsNew.Owner.SetActive(hasStars);
        foreach (var part in (ReadOnlySpan<Component>)[m_story, m_leaderBoard]) part.Owner.SetActive(hasFinished);
        foreach (var part in (ReadOnlySpan<Component>)[m_route, m_metresUnitText, m_maxDistanceText]) part.Owner.SetActive(!hasFinished);
    }

    /// <summary>After an accident, only the stars of this run are shown.</summary>
    private void ShowStars(RunResult run, bool isOver)
    {
        m_starsNew.ShowsOnlyNew = !run.HasFinished;
        m_starsNew.Show(isOver ? run.Stars + run.StarsWon : run.Stars, isOver ? run.StarsWon : 0);
    }

    private void ShowStory(RunResult run, Level level, StageInfo stage, Truck truck)
    {
        m_newRecord.Owner.SetActive(run is { IsStageRecord: true, HasFinished: false });
        m_maxDistanceText.Text = $"/ {Kit.Distance((int)level.GetLevelDistance())}";
        m_story.Show(RunStory.Tell(run, level.OpponentReplayDesc, stage));
        var aims = RunStory.FindAims(run, stage).Take(2).ToArray();
        var aim = run.HasFinished ? null : aims.FirstOrDefault();
        m_aim.Show(aim);
        m_goal.Show(run.HasFinished ? RunStory.FindGoal(run, stage, truck) : Guide.FindRemedy(m_causeOfDeath, truck) ?? aims.ElementAtOrDefault(1));
        ShowWay(run, level, aim);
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

    /// <summary>Chooses the yellow button. It leads to the most useful thing that the player can do next, and the line above explains it.</summary>
    private void Recommend()
    {
        bool isForParts = m_way is { IsForParts: true }, isAgain = m_way is null or { IsAnotherTry: true };
        m_continueButton.Owner.SetActive(!isForParts && !isAgain);
        m_upgradeButton.Owner.SetActive(isForParts);
        m_againButton.Owner.SetActive(isAgain);
        m_againWay.Owner.SetActive(!isAgain);
        if (m_way?.Goal is { } goal) (m_run!.HasFinished ? m_goal : m_aim).Show(goal);
        m_garageButton.Owner.SetActive(Game.ScreenManager.HasScreen(Game.k_vehicleSelectScreenName) && !isForParts);
        m_garageNews.Count = Game.Player.Truck is { } truck && RunStory.FindUpgrade(truck) is { IsReached: true } ? 1 : 0;
        FirstSelectedUIObject = isForParts ? m_upgradeButton : isAgain ? m_againButton : m_continueButton;
    }
}
