using System.Collections;
using System.Globalization;

namespace BobbleRally.Studio;

/// <summary>
/// What a picture costs a machine without a graphics card, as a mean over the whole race of a good driver: single places are cheap or dear by chance.
/// Only the threads that draw count, so it doesn't matter how much of the game has been compiled yet.
/// </summary>
internal static class Costs
{
    private const int k_frames = 4;             // from one picture to the next
    private const int k_settling = 20;          // pictures until all shaders have been compiled
    private const string k_painter = "llvmpipe";        // what Linux calls its threads that draw

    public static void Print(string stage, int quality)
    {
        var entry = new Entry(stage, Drive.VehiclesOn(stage)[0]);
        using var race = entry.Prepare(quality);
        using var visit = race.World.Enter();
        var photographer = Photographer.Invite(race.World, entry.Steer(race, Skill.Excellent, day: 1));
        double start = 0;
        int pictures = -k_settling;
        photographer.Work(Watch());
        Console.WriteLine($"{stage,-10}{(PaintersSeconds() - start) * 1000 / pictures,8:F1} ms");

        IEnumerator Watch()
        {
            for (; !race.Truck.IsDead && !race.Level.PlayerHasFinished; pictures++)
            {
                if (pictures == 0) start = PaintersSeconds();
                yield return photographer.Pass(k_frames);
            }
        }
    }

    // Of all cores together.
    private static double PaintersSeconds()
    {
        double seconds = 0;
        foreach (string thread in Directory.GetDirectories("/proc/self/task"))
            if (File.ReadAllText($"{thread}/comm").StartsWith(k_painter, StringComparison.Ordinal))
                seconds += double.Parse(File.ReadAllText($"{thread}/schedstat").Split(' ')[0], CultureInfo.InvariantCulture) / 1e9;
        return seconds;
    }
}
