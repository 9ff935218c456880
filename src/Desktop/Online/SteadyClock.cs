using System.Globalization;
using System.Text;
using Engine;

namespace BobbleRally.Desktop;

/// <summary>
/// The time by which the service inside of the game opens gifts and days. Its machine is the player's, whose clock can be set forward and back.
/// So it remembers what time it was, and counts on from there as long as the machine runs. A clock that says much more is believed when it has
/// said so for an hour, since it may just have been mended; one that says less is believed at once. Only the clock knows how long the machine was
/// off. But when it has just been set, it has to wait for its hour there, too.
/// </summary>
/// <param name="machine">Names the machine's present run, and says how long it has lasted; the name is empty where the system doesn't tell.</param>
internal sealed class SteadyClock(string file, TimeProvider wall, Func<(string Run, double Seconds)> machine, Action<LogKind, string> log) : TimeProvider
{
    private const double k_tolerance = 600, k_patience = 3600;
    private const double k_earliest = 946_684_800, k_latest = 32_503_680_000;       // the years 2000 and 3000

    private readonly SafeFile m_file = new(file);
    private readonly DiskReader m_reader = new(log);
    private readonly Lock m_lock = new();
    private Sight? m_sight;

    /// <summary>What time it was at some moment of the machine's run, and since when the clock says something else; less than 0 if it doesn't.</summary>
    private sealed record Sight(string Run, double At, double Time, double DoubtedSince = -1, bool HasGoneBack = false);

    public override DateTimeOffset GetUtcNow()
    {
        var now = wall.GetUtcNow();
        var (run, seconds) = machine();
        if (run == "") return now;
        lock (m_lock) return now.AddSeconds(-DoubtfulLead(run, seconds, (now - DateTimeOffset.UnixEpoch).TotalSeconds));
    }

    private double DoubtfulLead(string run, double at, double time)
    {
        var sight = m_sight ??= m_reader.Read(m_file, content => Understand(content, run, at));
        if (sight == null) return Believe(new(run, at, time));
        if (sight.Run != run)
        {
            if (sight is { HasGoneBack: false, DoubtedSince: < 0 }) return Believe(new(run, at, time, HasGoneBack: time < sight.Time - k_tolerance));
            sight = sight with { Run = run, At = 0, DoubtedSince = 0 };
        }
        double known = sight.Time + at - sight.At, lead = time - known;
        if (lead < -k_tolerance) return Believe(new(run, at, time, HasGoneBack: true));
        bool isDoubtful = lead > k_tolerance;
        double since = !isDoubtful ? -1 : sight.DoubtedSince < 0 ? at : sight.DoubtedSince;
        if (isDoubtful && at - since >= k_patience) return Believe(new(run, at, time));
        if (sight != m_sight || since != sight.DoubtedSince || at - sight.At > k_tolerance)
            Remember(sight with { At = at, Time = known, DoubtedSince = since });
        return isDoubtful ? lead : 0;
    }

    private double Believe(Sight sight)
    {
        Remember(sight);
        return 0;
    }

    private void Remember(Sight sight)
    {
        m_sight = sight;
        string text = string.Create(CultureInfo.InvariantCulture, $"{sight.Run} {sight.At} {sight.Time} {sight.DoubtedSince} {sight.HasGoneBack}");
        try { m_file.Write(Encoding.UTF8.GetBytes(text)); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }      // then it is remembered until the game ends
    }

    /// <returns>None for numbers that no machine can have written now.</returns>
    private Sight? Understand(byte[] content, string run, double at)
    {
        if (Encoding.UTF8.GetString(content).Split(' ') is not [var itsRun, var itsAt, var time, var since, var hasGoneBack]) return null;
        var sight = new Sight(itsRun, Number(itsAt), Number(time), Number(since), bool.Parse(hasGoneBack));
        bool isCredible = sight is { At: >= 0, Time: >= k_earliest and <= k_latest } && sight.DoubtedSince <= sight.At;
        return isCredible && (itsRun != run || sight.At <= at + k_tolerance) ? sight : null;
    }

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
}
