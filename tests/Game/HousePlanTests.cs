/*
 * Fails when the plan that HousePlan reads holds a cycle or a use against its page, or when
 * Callers finds a wrong mark.
 */
using BobbleRally.Studio;

namespace BobbleRally.Tests;

public sealed class HousePlanTests
{
    [Fact]
    public void No_folder_of_the_game_uses_what_uses_it()
    {
        var plan = HousePlan.Read();
        Assert.True(plan.FindCycle().Count == 0, plan.ToString());
        Assert.Empty(plan.FindUsesAgainstPage());
    }

    [Fact]
    public void Members_that_nobody_calls_say_so() => Assert.Empty(Callers.FindWrongMarks());
}
