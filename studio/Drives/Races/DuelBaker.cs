using System.Diagnostics;

namespace BobbleRally.Studio;

/// <summary>
/// Records the strongest run on each stage: an excellent driver's, with the best parts, in whichever vehicle is the fastest there. With it and
/// those of ghosts and of the races of the day, house players have a rival for every player.
/// </summary>
/// <param name="folder">content/duels</param>
internal sealed class DuelBaker(string folder)
{
    private const int k_drivers = 3;

    public void Bake(string[] stages)
    {
        Directory.CreateDirectory(folder);
        foreach (string stage in stages)
        {
            long start = Stopwatch.GetTimestamp();
            var runs = Drive.VehiclesOn(stage)
                .SelectMany(vehicle => Skill.Excellent.Race(stage, vehicle, Parts.All(Parts.k_most), k_drivers).Select(run => (Vehicle: vehicle, Run: run)));
            var best = runs.Where(entry => entry.Run.HasFinished).MinBy(entry => entry.Run.Time);
            File.WriteAllBytes(Path.Combine(folder, stage + ".ghost"), best.Run.Ghost);
            Console.WriteLine($"{stage,-9}{best.Vehicle,-12}{best.Run.Time,6:F1} s{Stopwatch.GetElapsedTime(start).TotalSeconds,8:F0} s of work");
        }
    }
}
