/*
 * Builds a goal on the library's first stage, whose results each case fixes beforehand, and
 * compares whether it is reached and how it reads, before it forces the goal shut and open again.
 */
using Type = BobbleRally.UnlockCriterion.CriterionType;

namespace BobbleRally.Tests;

public sealed class UnlockCriterionTests
{
    /// <summary>
    /// Limits are inclusive: with a best time of 60, a target of 60 is reached and 59.9 is not. The
    /// text cuts seconds off instead of rounding them, so 59.9 reads 0:59.
    /// </summary>
    [Theory]
    [InlineData(Type.Time, 59.9f, "", false, "Finish “First Flight” in 0:59")]
    [InlineData(Type.Time, 60, "", true, "Finish “First Flight” in 1:00")]
    [InlineData(Type.Time, 95, "Micro", false, "Finish “First Flight” in 1:35 in the Micro")]
    [InlineData(Type.Distance, 500, "", true, "Reach 500 m on “First Flight”")]
    [InlineData(Type.Distance, 501, "", false, "Reach 501 m on “First Flight”")]
    [InlineData(Type.Completed, 0, "", false, "Finish “First Flight”")]
    public void A_goal_is_reached_by_exactly_what_it_asks(Type type, float target, string vehicle, bool isReached, string text)
    {
        using var game = HeadlessGame.Open();
        var stage = Game.SetLibrary.Stages[0];
        stage.BestTime = type == Type.Completed ? StageInfo.k_noBestTimeValue : 60;
        stage.BestDistance = 500;
        var goal = new UnlockCriterion(stage, type, target, vehicle);
        Assert.Equal((isReached, text), (goal.IsSatisfied(), goal.ToString()));
        goal.DebugLock();
        Assert.False(goal.IsSatisfied());
        goal.DebugUnlock();
        Assert.Equal(vehicle == "", goal.IsSatisfied());        // a developer forces the stage's results, not those of one vehicle
    }
}
