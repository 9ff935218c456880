using System.Globalization;
using System.Text;
using Engine;

namespace BobbleRally.Desktop;

/// <summary>
/// The time by which the service inside of the game opens gifts and days. Its machine is the player's, whose clock can be set forward and back.
/// So it remembers what time it was, and counts on from there as long as the machine runs. A clock that says much more is believed when it has
/// said so for an hour, since it may just have been mended; one that says less is believed at once.
/// </summary>
/// <param name="machine">Names the machine's present run, and says how long it has lasted; the name is empty where the system doesn't tell.</param>
internal sealed class SteadyClock(string file, TimeProvider wall, Func<(string Run, double Seconds)> machine) : TimeProvider
{
    private const double k_tolerance = 600, k_patience = 3600;

    private readonly SafeFile m_file = new(file);
    private readonly Lock m_lock = new();
    private Sight? m_sight;

    /// <summary>What the clock said at some moment of the machine's run, and since when it says something else.</summary>
    private sealed record Sight(string Run, double At, double Time, double DoubtedSince);

    public override DateTimeOffset GetUtcNow()
    {
        var now = wall.GetUtcNow();
        var (run, seconds) = machine();
        if (run == "") return now;
        lock (m_lock) return now.AddSeconds(-DoubtfulLead(run, seconds, (now - DateTimeOffset.UnixEpoch).TotalSeconds));
    }

    private double DoubtfulLead(string run, double at, double time)
    {
        var sight = m_sight ??= Read();
        if (sight?.Run != run) return Remember(new(run, at, time, -1));
        double lead = time - (sight.Time + at - sight.At);
        if (lead < -k_tolerance) return Remember(new(run, at, time, -1));
        if (lead < k_tolerance) return sight.DoubtedSince < 0 ? 0 : Remember(sight with { DoubtedSince = -1 });
        if (sight.DoubtedSince < 0) Remember(sight with { DoubtedSince = at });
        else if (at - sight.DoubtedSince >= k_patience) return Remember(new(run, at, time, -1));
        return lead;
    }

    private double Remember(Sight sight)
    {
        m_sight = sight;
        string text = string.Create(CultureInfo.InvariantCulture, $"{sight.Run} {sight.At} {sight.Time} {sight.DoubtedSince}");
        try { m_file.Write(Encoding.UTF8.GetBytes(text)); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }      // then it is remembered until the game ends
        return 0;
    }

    private Sight? Read()
    {
        try
        {
            if (m_file.Exists && Encoding.UTF8.GetString(m_file.Read()).Split(' ') is [var run, var at, var time, var since])
                return new(run, Number(at), Number(time), Number(since));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or FormatException) { }
        return null;
    }

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
}
