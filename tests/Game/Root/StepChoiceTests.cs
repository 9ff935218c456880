namespace BobbleRally.Tests;

public sealed class StepChoiceTests
{
    private const int k_best = 5, k_raceSeconds = 60, k_patience = 3, k_wanted = 40;

    /// <summary>How many pictures a second a machine draws at each step, and which steps it has after so many races, with a start for each.</summary>
    [Theory]
    [InlineData(new[] { 60, 60, 60, 60, 60, 60 }, 1, 5)]
    [InlineData(new[] { 60, 60, 55, 45, 30, 20 }, 1, 3)]
    [InlineData(new[] { 60, 60, 60, 60, 30, 30 }, 1, 3)]        // the display shows every second picture until the card is twice as fast
    [InlineData(new[] { 22, 16, 10, 9, 7, 5 }, 1, 0)]
    [InlineData(new[] { 30, 30, 30, 30, 30, 30 }, 1, 5)]       // a limit
    [InlineData(new[] { 30, 30, 30, 30, 30, 30 }, 20, 5)]
    [InlineData(new[] { 30, 30, 30, 30, 24, 18 }, 1, 3)]        // a limit on a machine that can't draw everything either
    public void Each_machine_gets_the_best_picture_that_is_fluent(int[] rates, int races, int step)
    {
        string saved = "";
        for (int race = 0; race < races; race++) saved = Race(saved, (_, at) => rates[at]);
        Assert.Equal(step, new StepChoice(k_best, k_best, saved).Step);
    }

    [Theory]
    [InlineData(60)]
    [InlineData(30)]
    public void A_machine_that_was_busy_for_a_while_gets_its_picture_back(int usualRate)
    {
        string saved = Race("", (second, _) => second < 5 ? 8 : usualRate);
        int races = 0;
        for (; new StepChoice(k_best, k_best, saved).Step < k_best; races++) saved = Race(saved, (_, _) => usualRate);
        Assert.InRange(races, 3, 20);
    }

    [Fact]
    public void What_is_too_much_is_tried_ever_more_seldom()
    {
        string saved = "";
        var slowRaces = new List<int>();
        for (int race = 0; race < 300; race++)
            saved = Race(saved, (_, at) =>
            {
                if (at == k_best && (slowRaces.Count == 0 || slowRaces[^1] != race)) slowRaces.Add(race);
                return at == k_best ? 25 : 60;
            });
        Assert.InRange(slowRaces.Count, 2, 5);
    }

    [Theory]
    [InlineData("2", 2)]        // as it was saved before there was more to remember
    [InlineData("9 0 0 0", k_best)]
    [InlineData("none", k_best)]
    public void Any_saved_text_will_do(string saved, int step) => Assert.Equal(step, new StepChoice(k_best, k_best, saved).Step);

    /// <summary>Starts the game, drives one race, and returns what is saved.</summary>
    /// <param name="rateAt">By the second of the race and the step.</param>
    private static string Race(string saved, Func<int, int, int> rateAt)
    {
        var choice = new StepChoice(k_best, k_best, saved);
        int slowSeconds = 0;
        bool wasSlow = false;
        for (int second = 0; second < k_raceSeconds; second++)
        {
            int rate = rateAt(second, choice.Step);
            double enough = choice.EnoughOf(k_wanted);
            if (rate >= enough) choice.Praise(rate, k_wanted);
            slowSeconds = rate < enough ? slowSeconds + 1 : 0;
            if (slowSeconds < k_patience) continue;
            wasSlow = true;
            slowSeconds = 0;
            choice.Complain(rate, enough);
        }
        choice.EndRace(!wasSlow);
        return choice.ToString();
    }
}
