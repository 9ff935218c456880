/*
 * Tests the daily challenge by playing short stories against a service whose clock the tests move
 * themselves. In A_day, EventOf turns each word of a story into a request, and Describe turns the
 * reply into the short text that the story expects. The other tests check how early a win is
 * believed, what is sent again, when the day ends and how the calendar spreads the rivals over a
 * year.
 */
using System.Text.Json.Nodes;
using BobbleRally.Backend.Daily;

namespace BobbleRally.Tests;

/// <summary>There are two sets of three races. A state is written as set/races won/lives, and "/done" after the last prizes.</summary>
public sealed class DailyChallengeTests
{
    /// <summary>
    /// In the first story, start:1 means that one of two lives is left, and won:0/1/2 means set 0,
    /// one race won and both lives there again. The second set has three lives, as in 1/0/3.
    /// </summary>
    [Theory]
    [InlineData("A win gives the life back", "look start:1 won:0/1/2")]
    [InlineData("Who loses tries again, as long as he has lives", "look start:1 start:0 start:no won:0/1/1 start:0")]
    [InlineData("A win that is reported twice counts once", "look start:1 won:0/1/2 won:0/1/2 look:0/1/2")]
    [InlineData("The last win isn't taken for collecting, however often it is reported",
        "look start won start won start won:0/3/2 won:0/3/2 look:0/3/2 won:1/0/3 won:1/0/3")]
    [InlineData("The second set ends the day",
        "look start won start won start won look won start:2 won start won start won:1/3/3 look won:1/3/3/done won:1/3/3/done look:1/3/3/done start:no")]
    [InlineData("Beginning again costs what was won, but never prizes",
        "look start won start:1 start:0 reset:0/0/2 start won start won start won reset:0/3/2 won:1/0/3 start:2 reset:1/0/2")]
    [InlineData("Lives are bought up to the most", "look start start buy:2 buy:2 start start buy:2 look:0/0/2/bought2")]
    [InlineData("One life a day comes from an advert", "look advert:2 start:1 advert:2 start:1 advert:1 look:0/0/1")]
    [InlineData("A new day begins when he looks at it", "look start won start midnight won:0/2/2 start:1 look:0/0/2 won:0/0/2")]
    [InlineData("Prizes can be collected after midnight, and the new day is whole", "look start won start won start won look midnight won:1/0/3 look:0/0/2")]
    [InlineData("What is won at midnight waits to be collected",
        "look start won start won start midnight won:0/3/2 look:0/3/2 midnight look:0/3/2 won:1/0/3 look:0/0/2")]
    public async Task A_day(string rule, string story)
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        foreach (string step in story.Split(' '))
        {
            // A step without a colon is carried out, but its reply isn't checked.
            var (what, expected) = step.Split(':') is [var name, var result] ? (name, result) : (step, null);
            // The clock goes to one minute after the next midnight, whatever time the steps before
            // have used up.
            if (what == "midnight") service.Clock.Now = service.Clock.Now.Date.AddDays(1).AddMinutes(1);
            else
            {
                // A win that is reported right after the start isn't believed, so a minute has to
                // pass first.
                if (what == "won") service.Clock.Now += TimeSpan.FromMinutes(1);
                var (key, arguments) = EventOf(what);
                var reply = await anna.Ask(key, arguments);
                // The rule stands on both sides only so that a failure shows which story broke and
                // at which step.
                if (expected != null) Assert.Equal($"{rule}: {step}", $"{rule}: {what}:{Describe(reply)}");
            }
        }
        Assert.Empty(service.Failures);
    }

    [Fact]
    public async Task Nobody_wins_a_race_that_has_hardly_begun()
    {
        // The seconds are added up: the reports come 0, 10 and 30 seconds after the start. A
        // refused report doesn't end the race, so the third one still wins.
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        await anna.Ask("DCStartRace");
        (int Seconds, string State)[] reports = [(0, "no"), (10, "no"), (20, "0/1/2")];       // the rival took 60
        foreach (var (seconds, state) in reports)
        {
            service.Clock.Now += TimeSpan.FromSeconds(seconds);
            Assert.Equal(state, Describe(await anna.Ask("DCProgressChallenge")));
        }
    }

    [Fact]
    public async Task Everybody_races_the_same_and_lists_are_sent_once()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        var ben = await service.Enter("Ben");
        var first = await anna.Ask("DCGetStatus");
        // The whole replies are compared, so the code for the cache must be the same for both
        // players too.
        Assert.Equal(first.ToJsonString(), (await ben.Ask("DCGetStatus")).ToJsonString());
        string code = first["cacheCode"]!.GetValue<string>();
        // A game that sends the current code already has the list, so the reply leaves it out. A
        // day later the same code is out of date and the list comes again.
        Assert.False((await anna.Ask("DCGetStatus", new() { ["cacheCode"] = code })).ContainsKey("challenges"));
        service.Clock.Now += TimeSpan.FromDays(1);
        Assert.True((await anna.Ask("DCGetStatus", new() { ["cacheCode"] = code })).ContainsKey("challenges"));
    }

    [Fact]
    public async Task The_home_screen_counts_down_to_the_next_midnight()
    {
        await using var service = new TestService();
        var anna = await service.Enter("Anna");
        // This holds only as long as the clock of a new TestService starts on the day before. The
        // text is compared letter by letter, with its milliseconds and the Z.
        Assert.Equal("2026-05-02T00:00:00.000Z", (await anna.Ask("GetHomeScreenStatus"))["dailyChallenge"]!["expires"]!.GetValue<string>());
    }

    [Fact]
    public void A_year_brings_every_rival_and_none_too_soon()
    {
        // Two sets with five places and 20 rivals for each make 200 rivals, and each day uses ten
        // of them.
        var calendar = new DailyCalendar(
            [.. from set in Enumerable.Range(0,
                2) from place in Enumerable.Range(0, 5) from i in Enumerable.Range(0, 20) select TestService.Rival(set, place, i)]);
        var last = new Dictionary<string, long>();
        // The calendar counts days from the Unix epoch, so the numbers here are above 20,000.
        long start = (long)(new DateTime(2027, 1, 1) - DateTime.UnixEpoch).TotalDays;
        for (long day = start; day < start + 365; day++)
        {
            var races = Enumerable.Range(0, 2).SelectMany(set => calendar.Races(day, set, 0)).ToList();
            Assert.Equal((10, 10), (races.Count, races.DistinctBy(rival => rival.Stage).Count()));
            foreach (var rival in races)
            {
                // A rival who hasn't come yet has 0 as his last day. The difference is then the
                // whole day number, far more than 7, so his first race passes.
                Assert.True(day - last.GetValueOrDefault(rival.Name) >= 7, $"{rival.Name} is back after {day - last.GetValueOrDefault(rival.Name)} days.");
                last[rival.Name] = day;
            }
        }
        Assert.Equal(200, last.Count);
        // Another last argument must give other races for the same day and set.
        Assert.NotEqual(calendar.Races(start, 0, 0), calendar.Races(start, 0, 1));
    }

    /// <summary>
    /// The steps "look" and "reset" ask for the same event and differ only in the flag. An unknown
    /// word throws, so a misspelt story can't pass.
    /// </summary>
    private static (string Key, JsonObject Arguments) EventOf(string step) => step switch
    {
        "look" => ("DCGetStatus", new() { ["reset"] = 0 }),
        "reset" => ("DCGetStatus", new() { ["reset"] = 1 }),
        "start" => ("DCStartRace", []),
        "won" => ("DCProgressChallenge", []),
        "buy" => ("DCIncreaseLives", new() { ["count"] = 2, ["purchased"] = true }),
        "advert" => ("DCIncreaseLives", new() { ["count"] = 1, ["purchased"] = false }),
        _ => throw new ArgumentException(step),
    };

    /// <summary>
    /// The order of the checks matters. A reply without lives is a refusal, one with lives but no
    /// set gives just their number, and only a full state has the remaining fields that are read
    /// below.
    /// </summary>
    private static string Describe(JsonObject reply)
    {
        if (reply["lifeCount"] is not { } lives) return "no";
        if (reply["challengeSet"] is not { } set) return $"{lives}";
        // The end of the day hides the purchases. In the story about buying, three purchases give
        // /bought2, because the second one finds both lives still there.
        string end = reply["complete"]!.GetValue<bool>() ? "/done"
            : reply["lifePurchaseCount"]?.GetValue<int>() is > 0 and var bought ? $"/bought{bought}" : "";
        return $"{set}/{reply["challengeIndex"]}/{lives}{end}";
    }
}
