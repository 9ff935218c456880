using System.Collections.Concurrent;
using System.Text.Json.Nodes;
using BobbleRally.Backend;
using BobbleRally.Backend.Storage;

namespace BobbleRally.Studio;

/// <summary>
/// Players of each skill come back every day for a week, and race for the prizes of the day. The online service counts their lives and wins.
/// Nobody should be shut out, and nobody should get everything half asleep.
/// </summary>
internal static class DailyWeek
{
    private const int k_days = 7;

    private sealed record Day(int FirstSet, int SecondSet, int Races, int Lost, int Adverts, int Restarts, Dictionary<string, int> Prizes);

    /// <param name="players">Of each skill.</param>
    public static void Print(int players)
    {
        var garage = new ConcurrentDictionary<string, Lazy<Power>>();
        var weeks = (from number in Enumerable.Range(1, players) from skill in Skill.All select (skill, number)).AsParallel().WithDegreeOfParallelism(8)
            .WithMergeOptions(ParallelMergeOptions.NotBuffered)
            .Select(player => (player.skill, Days: new Visitor(player.skill, player.number, garage).Play())).ToList();
        Console.WriteLine($"Of {k_days} days    set one   set two   races a day   lost   adverts   restarts   prizes of the week");
        foreach (var all in weeks.GroupBy(week => week.skill))
        {
            var days = all.SelectMany(week => week.Days).ToList();
            double Mean(Func<Day, int> figure) => days.Sum(figure) / (double)all.Count();
            var prizes = days.SelectMany(day => day.Prizes).GroupBy(prize => prize.Key).Select(prize => $"{prize.Sum(one => one.Value) / (double)all.Count():0.#} {prize.Key}");
            Console.WriteLine($"{all.Key.Name,-12}{Mean(day => day.FirstSet),10:F1}{Mean(day => day.SecondSet),10:F1}{Mean(day => day.Races) / k_days,14:F1}{Mean(day => day.Lost) / k_days,7:F1}"
                + $"{Mean(day => day.Adverts) / k_days,10:F1}{Mean(day => day.Restarts) / k_days,11:F1}   {string.Join(", ", prizes)}");
        }
    }

    /// <summary>He watches the advert for another life, begins again when the first set has beaten him, and never pays.</summary>
    private sealed class Visitor(Skill skill, int number, ConcurrentDictionary<string, Lazy<Power>> garage)
    {
        private const int k_patience = 15;      // races a day

        private readonly Clock m_clock = new();
        private Service m_service = null!;
        private string m_secret = "";
        private int m_tries;

        public List<Day> Play()
        {
            var database = new SqliteDatabase(":memory:");
            m_service = new Service(database, new ServiceSetup(Catalogue.Read(Drive.Setup.ContentFolder)) { Clock = m_clock });
            m_secret = Ask(".DeviceAuthenticationRequest", "")["secret"]!.GetValue<string>();
            Ask("SetUserProfile", """ "userProfile": {"version": 1, "iVehicleSets": 3} """);
            var days = new List<Day>();
            for (; days.Count < k_days; m_clock.Now += TimeSpan.FromDays(1)) days.Add(PlayDay());
            database.DisposeAsync().AsTask().Wait();
            return days;
        }

        private Day PlayDay()
        {
            var day = new Day(0, 0, 0, 0, 0, 0, []);
            var status = Ask("DCGetStatus");
            while (day.Races < k_patience && !status["complete"]!.GetValue<bool>())
            {
                int set = Read(status, "challengeSet"), race = Read(status, "challengeIndex");
                var races = status["challenges"]!.AsArray();
                if (race == races.Count)
                {
                    foreach (var prize in status["rewards"]!.AsArray())
                    {
                        string name = prize!["type"]!.GetValue<string>();
                        day.Prizes[name] = day.Prizes.GetValueOrDefault(name) + Read(prize, "quantity");
                    }
                    day = set == 0 ? day with { FirstSet = 1 } : day with { SecondSet = 1 };
                    Ask("DCProgressChallenge");
                }
                else if (Read(status, "lifeCount") > 0)
                {
                    bool hasWon = Race(races[race]!);
                    if (hasWon) Ask("DCProgressChallenge");
                    day = day with { Races = day.Races + 1, Lost = day.Lost + (hasWon ? 0 : 1) };
                }
                else if (set == 0 && status["adAvailable"]!.GetValue<bool>())
                {
                    Ask("DCIncreaseLives", """ "count": 1, "purchased": false """);
                    day = day with { Adverts = day.Adverts + 1 };
                }
                else if (set == 0)
                {
                    Ask("DCGetStatus", """ "reset": 1 """);
                    day = day with { Restarts = day.Restarts + 1 };
                }
                else break;
                status = Ask("DCGetStatus");
            }
            return day;
        }

        private bool Race(JsonNode race)
        {
            var rival = Ask("DCGetReplay")["replayInformation"]!;
            Ask("DCStartRace");
            var upgrades = race["upgrades"]!;
            int[] parts = [Read(upgrades, "speed"), Read(upgrades, "grip"), Read(upgrades, "stability"), Read(upgrades, "tilt")];
            string vehicle = Drive.VehiclesInOrder[Read(race, "vehicleId") - 1];
            var power = garage.GetOrAdd($"{vehicle} {string.Join(' ', parts)}", _ => new(() => new Power(vehicle, Studio.Race.HandlingOf(vehicle, parts)))).Value;
            var run = skill.Race(race["track"]!.GetValue<string>(), vehicle, parts, power, day: 1000 * number + ++m_tries);
            return run.HasFinished ? run.Time < rival["timeTaken"]!.GetValue<double>() : run.Distance > Read(rival, "distanceCovered");
        }

        private static int Read(JsonNode node, string name) => node[name]!.GetValue<int>();

        private JsonObject Ask(string what, string arguments = "")
        {
            string kind = what[0] == '.' ? what : ".LogEventRequest", more = arguments == "" ? "" : ", " + arguments;
            string request = $$"""{"@class": "{{kind}}", "eventKey": "{{what}}", "secret": "{{m_secret}}", "deviceKey": "{{new string('x', 40)}}"{{more}}}""";
            if (m_secret == "") request = request.Replace("\"secret\": \"\", ", "", StringComparison.Ordinal);
            var reply = JsonNode.Parse(m_service.Answer(request, "").Result.Reply)!.AsObject();
            return (reply["scriptData"] ?? reply).AsObject();
        }
    }

    private sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(DateTime.UtcNow.Date.AddHours(18), TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
