using BobbleRally.Backend.Storage;

namespace BobbleRally.Backend.Events;

/// <summary>
/// Tracks change with the game. A run that reached the finish of a longer track has finished today's track, too. Without this, such runs would
/// stay above all new ones, which can't get as far any more.
/// </summary>
internal static class LongerTracks
{
    private const int k_mostAtOnce = 500;       // other requests wait while they are changed

    public sealed record Run(string Stage, string Player, long Score, double Seconds);

    /// <summary>Some of the runs that went further than their track is now.</summary>
    public static List<Run> Find(Session session, Catalogue catalogue) =>
        [.. catalogue.Stages.SelectMany(stage => Find(session, stage.Key, stage.Value)).Take(k_mostAtOnce)];

    /// <summary>Gives each run the place that its time is worth. Leaves out runs that have changed since they were found.</summary>
    public static void Shorten(Session session, Catalogue catalogue, IEnumerable<Run> runs)
    {
        foreach (var run in runs)
        {
            long score = Standings.Score(catalogue.Stages[run.Stage], run.Seconds);
            int changed = session.Run($"UPDATE runs SET score = {score} WHERE stage = {run.Stage} AND player = {run.Player} AND score = {run.Score}");
            if (changed > 0) Standings.Replace(session, run.Stage, run.Score, score);
        }
    }

    private static List<Run> Find(Session session, string stage, int length) => session.All(
        $"SELECT player, score, seconds FROM runs WHERE stage = {stage} AND score > {Standings.Score(length, 0)} LIMIT {k_mostAtOnce}",
        row => new Run(stage, row.GetString(0), row.GetInt64(1), row.GetDouble(2)));
}
