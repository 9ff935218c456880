using BobbleRally.Backend;
using BobbleRally.Backend.Daily;

namespace BobbleRally.Tests;

/// <summary>The service must refuse impossible results, but no real ones.</summary>
public sealed class HonestRunsTests
{
    private const int k_cuts = 40;

    // Each recording is also cut off at many places, and compared with the other recordings on its stage.
    [Fact]
    public void Ten_thousand_recorded_runs_are_all_possible()
    {
        var catalogue = Catalogue.Read(Path.Combine(AppContext.BaseDirectory, "content"));
        var refused = new List<string>();
        int runs = 0;
        foreach (string stage in catalogue.Stages.Keys)
            foreach (var drive in catalogue.Recordings(stage))
            {
                var others = catalogue with { Recordings = _ => [.. catalogue.Recordings(stage).Where(other => other != drive)], Daily = DailyRaces.None };
                for (int cut = 1; cut <= k_cuts; cut++, runs++)
                {
                    var run = drive.Drive(pace: 1, drive.Distance * cut / k_cuts).Run;
                    if (run.Seconds < others.ShortestTime(stage, (int)run.Distance))
                        refused.Add($"{stage}: {run.Distance} m in {run.Seconds} s, not under {others.ShortestTime(stage, (int)run.Distance):F1} s");
                }
            }
        Assert.InRange(runs, 10_000, int.MaxValue);
        Assert.Empty(refused);
    }
}
