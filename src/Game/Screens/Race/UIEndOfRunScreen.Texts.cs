using Engine;

namespace BobbleRally;

// The headline, and the buttons from which one is recommended.
public sealed partial class UIEndOfRunScreen
{
    private const float k_wonHeadline = 84, k_lostHeadline = 58;

    internal Label[] m_causeOfDeathTexts = [];

    /// <summary>Below the headline, for an end that isn't clear by itself.</summary>
    internal Label m_explanation = null!;

    internal LeaderboardCard m_heldRow = null!;

    /// <summary>Something in the garage is waiting for the player.</summary>
    internal Badge m_garageNews = null!;

    [ForPhones] public void UpdateScore() => Card.UpdateScore();

    private void ShowRun(RunResult run, Level level, StageInfo stage, Truck truck)
    {
        ShowCause(run, truck);
        Card.Show(run, m_causeOfDeath, level, stage, truck);
        m_leaderBoard.Owner.SetActive(run.HasFinished);
        m_leaderBoard.IsOfThisRun = run.IsStageRecord;
        m_leaderBoard.UpdatePlayerEntryDisplay(run.PlacesWon);
        string best = ResultsCard.BestOf(stage.IsCompletedCurrentVehicle, stage.CurrentVehicleBestTime, stage.CurrentVehicleBestDistance);
        m_heldRow.VehicleBest = BraskCore.LocaliseFormat("RESULT_VEHICLE_BEST", best);
        m_leaderboardButton.Owner.SetActive(BraskSocial.Get.IsAvailable(Game.DeviceSocialProvider) && BraskInput.UI.HasTouchType && !Game.Player.IsChild);
    }

    /// <summary>The key of the headline for this end of the run. Empty if there was nothing to see.</summary>
    internal static string HeadlineOf(CauseOfDeath cause) => cause switch
    {
        CauseOfDeath.None => "RESULT_COURSE_COMPLETE",
        CauseOfDeath.Mascot => "RESULT_LOST_MASCOT",
        CauseOfDeath.NoFuel => "RESULT_OUT_OF_FUEL",
        CauseOfDeath.Fell => "RESULT_FELL_OUT",
        CauseOfDeath.Exploded => "RESULT_EXPLODED",
        CauseOfDeath.Stuck => "RESULT_STUCK",
        _ => "",
    };

    /// <summary>Who has held the brake at the start until the tank was empty needs to know more than that it is.</summary>
    private static string? ExplanationOf(CauseOfDeath cause, int distance) => cause switch
    {
        CauseOfDeath.Stuck or CauseOfDeath.NoFuel when distance == 0 => "RESULT_STUCK_START",
        CauseOfDeath.Stuck => "RESULT_STUCK_HOW",
        _ => null,
    };

    private void ShowCause(RunResult run, Truck truck)
    {
        string text = HeadlineOf(m_causeOfDeath);
        foreach (var label in m_causeOfDeathTexts)
        {
            label.Text = text == "" ? "" : BraskCore.LocaliseFormat(text, truck.LocalisedName);
            label.Size = run.HasFinished ? k_wonHeadline : k_lostHeadline;
        }
        m_explanation.Text = ExplanationOf(m_causeOfDeath, run.Distance) is { } why ? BraskCore.Localise(why) : "";
        if (Guide.IsLastOfAll(run)) m_causeOfDeathTexts[0].Text = BraskCore.LocaliseFormat("RESULT_ALL_STAGES", Game.SetLibrary.TotalCompletedStages);
    }

    /// <summary>Chooses the yellow button. It leads to the most useful thing that the player can do next, and the line above explains it.</summary>
    private void Recommend()
    {
        bool isForParts = m_way is { IsForParts: true }, isAgain = m_way is null or { IsAnotherTry: true };
        m_continueButton.Owner.SetActive(!isForParts && !isAgain);
        m_upgradeButton.Owner.SetActive(isForParts);
        m_againButton.Owner.SetActive(isAgain);
        m_againWay.Owner.SetActive(!isAgain);
        if (m_way?.Goal is { } goal) (m_run!.HasFinished ? Card.m_goal : Card.m_aim).Show(goal);
        m_garageButton.Owner.SetActive(Game.ScreenManager.HasScreen(Game.k_vehicleSelectScreenName) && !isForParts);
        m_garageNews.Count = Game.Player.Truck is { } truck && RunStory.FindUpgrade(truck) is { IsReached: true } ? 1 : 0;
        FirstSelectedUIObject = isForParts ? m_upgradeButton : isAgain ? m_againButton : m_continueButton;
    }
}
