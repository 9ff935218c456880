using System.Globalization;
using System.Text;
using Engine;

namespace BobbleRally.Desktop;

/// <summary>
/// The time by which gifts, chests and days open, for the game and for the service inside of it. Both go by the player's machine, whose clock can be
/// set forward and back. So this remembers what time it was, and counts on from there as long as the machine runs. A clock that says much more is
/// believed when it has said so for an hour, since it may just have been mended; one that says less is believed at once. Only the clock knows how
/// long the machine was off. But when it has just been set, it has to wait for its hour there, too.
/// </summary>
/// <param name="machine">Names the machine's present run, and says how long it has lasted; the name is empty where the system doesn't tell.</param>
internal sealed class SteadyClock(string file, TimeProvider wall, Func<(string Run, double Seconds)> machine, Action<LogKind, string> log)
    : TimeProvider, IDisposable
{
    private const double k_tolerance = 600, k_patience = 3600;
    private const double k_earliest = 946_684_800, k_latest = 32_503_680_000;       // the years 2000 and 3000
    private const double k_mostSetBack = k_latest - k_earliest;

    private readonly SafeFile m_file = new(file);
    private readonly DiskReader m_reader = new(log);
    private readonly Lock m_lock = new();
    private volatile Sight? m_sight;

    // Another thread writes the file, as the game asks for the time in the middle of races.
    private Task m_saving = Task.CompletedTask;

    /// <summary>What time it was at some moment of the machine's run, and since when the clock says something else; less than 0 if it doesn't.</summary>
    /// <param name="SetBack">By how many seconds the clock has gone back in all.</param>
    private sealed record Sight(string Run, double At, double Time, double DoubtedSince = -1, bool HasGoneBack = false, double SetBack = 0);

    private readonly record struct Reading(string Run, double At, DateTimeOffset Wall)
    {
        public double Time { get; } = SecondsOf(Wall);
    }

    /// <summary>The same time, but it goes on when the clock is set back. Waits go by this one: they neither last longer then, nor begin anew.</summary>
    public TimeProvider Patient => field ??= new PatientClock(this);

    public override DateTimeOffset GetUtcNow() => Look(isPatient: false);

    public void Dispose() => m_saving.Wait();

    /// <summary>Another machine has told the time. If the clock agrees, it is believed at once.</summary>
    public void Compare(DateTimeOffset told)
    {
        var now = Read();
        if (now.Run == "" || Math.Abs(now.Time - SecondsOf(told)) > k_tolerance) return;
        lock (m_lock)
            if (DoubtfulLead(now) > 0) Believe(now, m_sight, known: now.Time);
    }

    private DateTimeOffset Look(bool isPatient)
    {
        var now = Read();
        if (now.Run == "") return now.Wall;
        lock (m_lock)
        {
            double lead = DoubtfulLead(now);
            return now.Wall.AddSeconds(isPatient ? m_sight!.SetBack - lead : -lead);
        }
    }

    private Reading Read()
    {
        var (run, seconds) = machine();
        return new(run, seconds, wall.GetUtcNow());
    }

    private static double SecondsOf(DateTimeOffset time) => (time - DateTimeOffset.UnixEpoch).TotalSeconds;

    private double DoubtfulLead(Reading now)
    {
        var sight = m_sight ??= Remembered(now);
        if (sight == null) return Believe(now, last: null, known: now.Time);
        if (sight.Run != now.Run)
        {
            if (sight is { HasGoneBack: false, DoubtedSince: < 0 }) return Believe(now, sight, known: sight.Time);
            sight = sight with { Run = now.Run, At = 0, DoubtedSince = 0 };
        }
        double known = sight.Time + now.At - sight.At, lead = now.Time - known;
        bool isDoubtful = lead > k_tolerance;
        double since = !isDoubtful ? -1 : sight.DoubtedSince < 0 ? now.At : sight.DoubtedSince;
        if (lead < -k_tolerance || isDoubtful && now.At - since >= k_patience) return Believe(now, sight, known);
        if (sight != m_sight || since != sight.DoubtedSince || now.At - sight.At > k_tolerance)
            Remember(sight with { At = now.At, Time = known, DoubtedSince = since });
        return isDoubtful ? lead : 0;
    }

    /// <param name="known">What time it is at least, going by the last sight.</param>
    private double Believe(Reading now, Sight? last, double known)
    {
        double back = known - now.Time, setBack = last?.SetBack ?? 0;
        bool hasGoneBack = back > k_tolerance;
        if (hasGoneBack) setBack = Math.Min(setBack + back, k_mostSetBack);
        Remember(new(now.Run, now.At, now.Time, HasGoneBack: hasGoneBack, SetBack: setBack));
        return 0;
    }

    private Sight? Remembered(Reading now) => m_reader.Read(m_file, content => Understand(content, now.Run, now.At));

    private void Remember(Sight sight)
    {
        m_sight = sight;
        m_saving = m_saving.ContinueWith(_ => Save(), TaskScheduler.Default);
    }

    private void Save()
    {
        var sight = m_sight!;
        string text = string.Create(CultureInfo.InvariantCulture,
            $"{sight.Run} {sight.At} {sight.Time} {sight.DoubtedSince} {sight.HasGoneBack} {sight.SetBack}");
        try { m_file.Write(Encoding.UTF8.GetBytes(text)); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }      // then it is remembered until the game ends
    }

    /// <returns>None for numbers that no machine can have written now.</returns>
    private Sight? Understand(byte[] content, string run, double at)
    {
        // Older games didn't write by how much it has gone back.
        if (Encoding.UTF8.GetString(content).Split(' ') is not [var itsRun, var itsAt, var time, var since, var hasGoneBack, .. var setBack]) return null;
        var sight = new Sight(itsRun, Number(itsAt), Number(time), Number(since), bool.Parse(hasGoneBack), setBack is [var seconds] ? Number(seconds) : 0);
        bool isCredible = sight is { At: >= 0, Time: >= k_earliest and <= k_latest, SetBack: >= 0 and <= k_mostSetBack } && sight.DoubtedSince <= sight.At;
        return isCredible && (itsRun != run || sight.At <= at + k_tolerance) ? sight : null;
    }

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    private sealed class PatientClock(SteadyClock clock) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => clock.Look(isPatient: true);
    }
}
