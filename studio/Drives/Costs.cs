using System.Collections;
using System.Globalization;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// What a picture costs a machine without a graphics card, as a mean over the whole race of a good driver: single places are cheap or dear by chance.
/// Only the threads that draw count, so it doesn't matter how much of the game has been compiled yet.
/// </summary>
internal sealed class Costs : Component
{
    private const int k_frames = 4;             // from one picture to the next
    private const int k_settling = 20;          // pictures until all shaders have been compiled
    private const string k_painter = "llvmpipe";        // what Linux calls its threads that draw

    private Race m_race = null!;
    private Action m_drive = null!;
    private double m_start;
    private int m_pictures;

    /// <returns>Milliseconds, of all cores together.</returns>
    public static double Measure(string stage, int quality)
    {
        string vehicle = Drive.VehiclesOn(stage)[0];
        int level = Drive.PartsOn(stage);
        int[] parts = [level, level, level, level];
        var power = new Power(vehicle, Race.HandlingOf(vehicle, parts));
        using var race = Race.Prepare(stage, vehicle, parts, quality);
        using var visit = race.World.Enter();
        var costs = race.World.Create("Costs").Add<Costs>();
        costs.m_race = race;
        costs.m_drive = Skill.Excellent.Steer(race, power, day: 1);
        using var window = new Window(race.World, new WindowSetup { Title = stage, Width = 1280, Height = 720, IsUncapped = true });
        race.World.Own<Pace>().Speed = 0;
        race.World.Own<Pace>().Ask(1);
        costs.Run(costs.Watch());
        window.Run();
        return (PaintersSeconds() - costs.m_start) * 1000 / costs.m_pictures;
    }

    protected override void OnFrame() => m_drive();

    private IEnumerator Watch()
    {
        for (m_pictures = -k_settling; !m_race.Truck.IsDead && !m_race.Level.PlayerHasFinished; m_pictures++)
        {
            if (m_pictures == 0) m_start = PaintersSeconds();
            World.Own<Pace>().Ask(k_frames);
            for (int frame = 0; frame < k_frames; frame++) yield return null;
        }
        World.WantsToQuit = true;
    }

    private static double PaintersSeconds()
    {
        double seconds = 0;
        foreach (string thread in Directory.GetDirectories("/proc/self/task"))
            if (File.ReadAllText($"{thread}/comm").StartsWith(k_painter, StringComparison.Ordinal))
                seconds += double.Parse(File.ReadAllText($"{thread}/schedstat").Split(' ')[0], CultureInfo.InvariantCulture) / 1e9;
        return seconds;
    }
}
