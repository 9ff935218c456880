using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>
/// Who finishes a stage with these parts at first sight, and where the others are lost; who finishes it after having come to know it, and who then beats
/// its ghosts.
/// </summary>
internal static class Odds
{
    private const int k_threads = 4;

    /// <param name="levels">Engine, tyres, suspension and tilt, as in "7131" or "20.1.1.1".</param>
    public static void Print(string stage, string vehicle, string levels, Skill skill, int races)
    {
        int[] parts = Parts.Read(levels);
        var power = new Power(vehicle, Race.HandlingOf(vehicle, parts));
        List<Outcome> DriveAll(float known) => [.. Enumerable.Range(1, races).AsParallel().AsOrdered().WithDegreeOfParallelism(k_threads)
            .Select(day => skill.Race(stage, vehicle, parts, power, day, known))];
        var strangers = DriveAll(known: 0);
        var runs = DriveAll(Eyes.k_everything);
        var finished = runs.FindAll(run => run.HasFinished);
        var lost = strangers.Where(run => !run.HasFinished).GroupBy(run => (run.Distance / 10 * 10, run.End)).OrderByDescending(place => place.Count());
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{stage,-9}{vehicle,-12}{levels} {skill.Name,-10}{strangers.Count(run => run.HasFinished),3} of {races} at first sight, then {finished.Count}, {finished.Select(run => run.Time).DefaultIfEmpty(float.NaN).Average():F1} s, beat {Trial.CountBeaten(runs, Trial.GhostsOf(stage)),-10}")
            + string.Join(", ", lost.Select(place => $"{place.Count()} {place.Key.End} at {place.Key.Item1}")));
    }
}
