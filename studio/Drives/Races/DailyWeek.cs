using System.Collections.Concurrent;

namespace BobbleRally.Studio;

/// <summary>
/// Players of each skill come back every day for a week, and race for the prizes of the day. No player should be shut out, and none should
/// get everything half asleep.
/// </summary>
internal static class DailyWeek
{
    private const int k_days = 7;

    /// <param name="players">Of each skill.</param>
    public static void Print(int players)
    {
        var garage = new ConcurrentDictionary<string, Lazy<Power>>();
        var weeks = (from number in Enumerable.Range(1, players) from skill in Skill.All select (skill, number)).AsParallel()
            .WithExecutionMode(ParallelExecutionMode.ForceParallelism)
            .Select(player => (player.skill, Days: Play(player.skill, player.number, garage))).ToList();
        Console.WriteLine($"Of {k_days} days    set one   set two   races a day   lost   adverts   begun anew   prizes of the week");
        foreach (var all in weeks.GroupBy(week => week.skill).OrderBy(all => all.Key.Level))
        {
            double Mean(Func<DailyVisit, int> figure) => all.Sum(week => week.Days.Sum(figure)) / (double)all.Count();
            var prizes = all.SelectMany(week => week.Days).SelectMany(day => day.Prizes).GroupBy(prize => prize.Name)
                .Select(prize => $"{prize.Sum(one => one.Quantity) / (double)all.Count():0.#} {prize.Key}");
            Console.WriteLine($"{all.Key.Name,-12}{Mean(day => day.Sets > 0 ? 1 : 0),10:F1}{Mean(day => day.Sets > 1 ? 1 : 0),10:F1}"
                + $"{Mean(day => day.Races) / k_days,14:F1}{Mean(day => day.Lost) / k_days,7:F1}"
                + $"{Mean(day => day.Adverts) / k_days,10:F1}{Mean(day => day.BegunAnew) / k_days,13:F1}   {string.Join(", ", prizes)}");
        }
    }

    private static List<DailyVisit> Play(Skill skill, int number, ConcurrentDictionary<string, Lazy<Power>> garage)
    {
        using var visitor = new DailyVisitor(skill, number, garage);
        var days = new List<DailyVisit>();
        for (int day = 0; day < k_days; day++)
        {
            days.Add(visitor.PlayDay());
            Console.WriteLine($"  {skill.Name} {number}, day {day + 1}: {days[^1].Sets} sets in {days[^1].Races} races, {days[^1].Lost} lost");
        }
        return days;
    }
}
