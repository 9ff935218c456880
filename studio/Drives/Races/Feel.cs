using Engine;

namespace BobbleRally.Studio;

/// <summary>How a stage feels to ordinary drivers with the parts that it is made for, every five seconds, and what is wrong with that.</summary>
internal sealed class Feel
{
    private const int k_drivers = 36, k_threads = 3, k_line = 5;
    private const float k_flight = 0.7f;                                        // seconds in the air that are news
    private const float k_longestWithoutNews = 12, k_slow = 4, k_longestSlow = 2, k_start = 3;
    private const float k_fewestFinishes = 0.8f, k_leastFuel = 0.2f, k_many = 0.25f;

    private readonly List<Diary> m_diaries;
    private readonly Diary m_typical;

    private Feel(string stage, string vehicle)
    {
        int parts = Drive.PartsOn(stage);
        var power = new Power(vehicle, Race.HandlingOf(vehicle, [parts, parts, parts, parts]));
        m_diaries =
        [
            .. Enumerable.Range(1, k_drivers).AsParallel().AsOrdered().WithDegreeOfParallelism(k_threads)
                .Select(seed => new Diary(stage, vehicle, parts, power, seed)),
        ];
        var finished = m_diaries.Where(diary => diary.Outcome.HasFinished).OrderBy(diary => diary.Outcome.Time).ToList();
        m_typical = finished.Count > 0 ? finished[finished.Count / 2] : m_diaries.MaxBy(diary => diary.Outcome.Distance)!;
    }

    /// <summary>The number of complaints.</summary>
    /// <param name="inShort">Only complaints, and one line for the stage.</param>
    public static int Print(string stage, string vehicle, bool inShort)
    {
        var feel = new Feel(stage, vehicle);
        if (!inShort) feel.PrintLines();
        var outcomes = feel.m_diaries.ConvertAll(diary => diary.Outcome);
        Console.WriteLine($"{stage}, {vehicle}, parts {Drive.PartsOn(stage)}: {outcomes.Count(run => run.HasFinished)} of {k_drivers} finish, "
            + $"typically in {feel.m_typical.Outcome.Time:F0} s; "
            + $"fuel down to {feel.LeastFuel:P0}, coins {outcomes.Where(run => run.HasFinished).Select(run => run.Coins).DefaultIfEmpty().Average():F0}, "
            + $"{feel.m_typical.InAir / feel.m_typical.Outcome.Time:P0} in the air, {feel.m_typical.LongestWithoutNews().Seconds:F0} s without news");
        var complaints = feel.Complaints().ToList();
        if (LazyHands.FindFault(new Entry(stage, vehicle)) is { } fault) complaints.Add(fault);
        complaints.ForEach(complaint => Console.WriteLine($"  - {complaint}"));
        return complaints.Count;
    }

    private float LeastFuel => m_diaries.Where(diary => diary.Outcome.HasFinished).Select(diary => diary.Outcome.Fuel).DefaultIfEmpty().Min();

    private void PrintLines()
    {
        for (int second = 0; second < m_typical.Outcome.Time; second += k_line)
        {
            var moments = m_typical.Moments.Where(moment => moment.Second >= second && moment.Second < second + k_line).ToList();
            if (moments.Count == 0) continue;
            float flight = moments.Count(moment => moment.IsInAir) * World.FrameSeconds;
            string news = string.Join(", ",
                m_typical.News.Where(news => news.Second >= second && news.Second < second + k_line).Select(news => news.What).Distinct());
            var lost = m_diaries.Where(diary => !diary.Outcome.HasFinished && diary.Outcome.Distance >= moments[0].X && diary.Outcome.Distance < moments[^1].X);
            string losses = string.Join(", ",
                lost.GroupBy(diary => $"{diary.Outcome.End} in {diary.LastPiece}").Select(group => $"{group.Count()} {group.Key}"));
            Console.WriteLine($"{second,4} s{moments[0].X,6:F0} m{moments.Average(moment => moment.Speed),6:F1} m/s"
                + $"{(flight > 0.2f ? $"{flight:F1} s air" : ""),10}   {news,-60}"
                + (losses == "" ? "" : $"lost: {losses}"));
        }
    }

    private IEnumerable<string> Complaints()
    {
        int finished = m_diaries.Count(diary => diary.Outcome.HasFinished);
        if (finished < k_fewestFinishes * k_drivers)
        {
            var lost = m_diaries.Where(diary => !diary.Outcome.HasFinished).GroupBy(diary => diary.LastPiece).OrderByDescending(group => group.Count());
            yield return $"only {finished} of {k_drivers} finish. Lost in {string.Join(", ", lost.Select(group => $"{group.Key} ({group.Count()})"))}.";
        }
        if (finished > 0 && LeastFuel < k_leastFuel) yield return $"{LeastFuel:P0} of the fuel is left at the lowest moment.";
        var (from, seconds) = m_typical.LongestWithoutNews();
        if (seconds > k_longestWithoutNews) yield return $"nothing new for {seconds:F0} s from second {from:F0} on.";
        foreach (var slow in m_diaries.SelectMany(diary => diary.SlowPieces().Distinct()).GroupBy(piece => piece))
            if (slow.Count() > k_many * k_drivers)
                yield return $"{slow.Count()} of {k_drivers} are slower than {k_slow} m/s for {k_longestSlow} s in {slow.Key}.";
        foreach (var missed in CoinsForNobody().GroupBy(Diary.NameOf)) yield return $"nobody takes {missed.Count()} coins in {missed.Key}.";
    }

    /// <summary>The section of each coin that no driver has taken. All diaries list the same coins.</summary>
    private IEnumerable<LevelSection> CoinsForNobody() => m_diaries.ConvertAll(diary => diary.Coins)
        .Aggregate((some, others) => [.. some.Zip(others, (coin, same) => (coin.Section, coin.IsTaken || same.IsTaken))])
        .Where(coin => !coin.IsTaken && !coin.Section.IsForWhoWaits()).Select(coin => coin.Section);

    private readonly record struct Moment(float Second, float X, float Speed, bool IsInAir, LevelSection Section);

    /// <summary>One race, frame by frame.</summary>
    private sealed class Diary
    {
        private float m_flight;
        private LevelSection? m_section, m_ladle;
        private Track m_track = null!;

        public Diary(string stage, string vehicle, int parts, Power power, int seed) => Outcome = Race.Run(stage, vehicle, parts, race =>
        {
            m_track = race.Level.Track;
            Action drive = new Driver(race.Level, race.Truck, power, Skill.Ordinary.Level, Skill.Ordinary.NerveOn(seed), (ulong)seed).Drive;
            return () =>
            {
                drive();
                Note(race);
            };
        });

        public Outcome Outcome { get; }
        public List<Moment> Moments { get; } = [];
        public List<(float Second, string What)> News { get; } = [];
        public (LevelSection Section, bool IsTaken)[] Coins => [.. m_track.CoinsOf().Select(coin => (coin.Section, coin.Coin.m_collected))];
        public string LastPiece => NameOf(Moments[^1].Section);
        public float InAir => Moments.Count(moment => moment.IsInAir) * World.FrameSeconds;

        public (float From, float Seconds) LongestWithoutNews()
        {
            var seconds = News.Select(news => news.Second).Prepend(0).Append(Outcome.Time).Order().ToList();
            return seconds.Zip(seconds.Skip(1), (from, to) => (from, to - from)).MaxBy(gap => gap.Item2);
        }

        public IEnumerable<string> SlowPieces()
        {
            float slow = 0;
            foreach (var moment in Moments)
            {
                slow = moment.Speed < k_slow && moment.Second > k_start ? slow + World.FrameSeconds : 0;
                if (slow > k_longestSlow) yield return NameOf(moment.Section);
            }
        }

        public static string NameOf(LevelSection section) =>
            section.m_origin.Piece is { } piece ? $"piece {section.m_origin.Number}, {piece}" : $"section {section.m_origin.Number}";

        /// <summary>Two machines stand in one section: a lift, and the ladle behind it.</summary>
        private void NoteLadle(LevelSection section, float x, float now)
        {
            if (section.m_type != LevelSection.LevelSectionType.SeeSawSmash || m_ladle == section || x < (section.m_startPos.X + section.m_endPos.X) / 2)
                return;
            m_ladle = section;
            News.Add((now, $"ladle in {NameOf(section)}"));
        }

        private static bool IsNew(LevelSection? section) =>
            section != null && (section.m_type != LevelSection.LevelSectionType.Hill || section.m_props.Count > 0);

        // Anything but hills is news, and so is a real flight.
        private void Note(Race race)
        {
            var truck = race.Truck;
            float now = race.Level.RaceTime;
            var section = race.Level.m_levelSections.Find(section => section.m_endPos.X > truck.PlayerPosition) ?? race.Level.m_levelSections[^1];
            Moments.Add(new Moment(now, truck.PlayerPosition, truck.RigidBodyNear.Velocity.Length(), !truck.AreWheelsGrounded, section));
            if (section != m_section)
            {
                if (IsNew(m_section)) News.Add((now, NameOf(m_section!)));      // it was new all the time
                if (IsNew(section)) News.Add((now, NameOf(section)));
            }
            NoteLadle(section, truck.PlayerPosition, now);
            m_section = section;
            float before = m_flight;
            m_flight = truck.AreWheelsGrounded ? 0 : m_flight + World.FrameSeconds;
            if (before < k_flight && m_flight >= k_flight) News.Add((now, $"flight in {NameOf(section)}"));
        }
    }
}
