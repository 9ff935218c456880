namespace BobbleRally.Backend.Daily;

/// <summary>
/// Which races are held on which day. They are the same for all players of a test group, and known years ahead: every instance of the service
/// gives the same answer. Each year is planned as a whole.
/// </summary>
public sealed class DailyCalendar(IReadOnlyList<DailyRival> rivals)
{
    /// <summary>Of races, one after the other.</summary>
    public const int k_sets = 2;

    /// <summary>With more test groups than that, some of them share their days.</summary>
    private const int k_groups = 10;

    private readonly Dictionary<(int Year, int Group), DailyRival[][][]> m_years = [];

    public IReadOnlyList<DailyRival> Rivals => rivals;

    /// <param name="day">Since the first of 1970.</param>
    /// <param name="group">Of players on whom something is tried out; 0 is all others.</param>
    public IReadOnlyList<DailyRival> Races(long day, int set, int group)
    {
        var date = DateOnly.FromDateTime(DateTime.UnixEpoch.AddDays(day));
        var key = (date.Year, Group: Math.Abs(group % k_groups));
        lock (m_years)
        {
            if (!m_years.TryGetValue(key, out var year)) m_years[key] = year = Plan(key.Year, key.Group);
            return year[date.DayOfYear - 1][set];
        }
    }

    private DailyRival[][][] Plan(int year, int group)
    {
        var chance = new Chance((ulong)(year * k_groups + group));
        // The last races choose first: fewer vehicles get through their stages.
        var waiting = rivals.GroupBy(rival => (rival.Set, rival.Place)).OrderByDescending(place => place.Key.Place)
            .Select(place => (place.Key.Set, Rivals: place.OrderBy(_ => chance.Next()).ToList())).ToList();
        return [.. Enumerable.Range(0, DateTime.IsLeapYear(year) ? 366 : 365).Select(_ => PlanDay(waiting, chance))];
    }

    private static DailyRival[][] PlanDay(List<(int Set, List<DailyRival> Rivals)> places, Chance chance)
    {
        var day = new List<DailyRival>();
        foreach (var (_, waiting) in places)
        {
            var next = Choose(waiting, day, chance);
            waiting.Remove(next);
            waiting.Add(next);
            day.Add(next);
        }
        return [.. Enumerable.Range(0, k_sets).Select(set => day.Where(rival => rival.Set == set).OrderBy(rival => rival.Place).ToArray())];
    }

    /// <summary>One of the half that has waited longest, on a stage that isn't raced on yet, and in a vehicle that the set doesn't have.</summary>
    private static DailyRival Choose(List<DailyRival> waiting, List<DailyRival> day, Chance chance)
    {
        bool IsNew(DailyRival rival) => !day.Exists(other => other.Stage == rival.Stage || (other.Set == rival.Set && other.Vehicle == rival.Vehicle));
        var longest = waiting.Take((waiting.Count + 1) / 2).Where(IsNew).ToList();
        return longest.Count > 0 ? longest[(int)(chance.Next() % (ulong)longest.Count)] : waiting.Find(IsNew) ?? waiting[0];
    }

    /// <summary>The same numbers on every machine, and with every version of .NET.</summary>
    private sealed class Chance(ulong seed)
    {
        private ulong m_state = seed;

        public ulong Next()
        {
            ulong mixed = m_state += 0x9E3779B97F4A7C15;
            mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9;
            mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
            return mixed ^ (mixed >> 31);
        }
    }
}
