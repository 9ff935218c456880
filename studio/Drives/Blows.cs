using System.Numerics;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// The same vehicle comes down at the same place, softly and ever harder, and at last it crashes: of any two pictures, one has to look harder.
/// </summary>
internal sealed class Blows : Component
{
    private const int k_pictures = 5, k_between = 2;         // frames
    private const float k_speed = 8;

    private TruckController m_truck = null!;

    public static void Shoot(string stage, string vehicle, string folder, float x, int quality)
    {
        Directory.CreateDirectory(folder);
        foreach (float fall in (float[])[5, 8, 11, 16, 0])
        {
            using var race = Race.Prepare(stage, vehicle, [.. Enumerable.Repeat(Parts.k_most + 1, 4)], quality);
            using var visit = race.World.Enter();
            var blows = race.World.Create("Blows").Add<Blows>();
            blows.m_truck = race.Truck;
            blows.Drop(race.Level, x, fall);
            using var window = new Window(race.World, new WindowSetup { Title = stage, IsUncapped = true });
            race.World.Own<Pace>().Speed = 0;
            race.World.Own<Pace>().Ask(1);
            string file = Path.Combine(folder, $"{stage}-{vehicle}-{(fall == 0 ? "crash" : $"{fall:00}")}");
            blows.Run(Series.Shoot(race.World, file, k_pictures, k_between));
            window.Run();
        }
    }

    /// <param name="fall">In m/s, when it touches the ground. None: it crashes there.</param>
    private void Drop(Level level, float x, float fall)
    {
        float seconds = fall / -World.Physics.Gravity.Y, height = fall * seconds / 2;
        x -= k_speed * seconds;
        level.SetupRace();
        m_truck.ResetPosition(x, level.Line!.HeightAt(x) + m_truck.m_spawnHeight + height, isReplay: false);
        level.StartRace();
        m_truck.SetAntennaInvincibility(fall > 0);
        foreach (var body in m_truck.AllRigidbodies) body.Velocity = new Vector2(k_speed, 0);
        do World.Frame();
        while (fall > 0 && !m_truck.AreWheelsGrounded);
        if (fall == 0) m_truck.ForceAntennaBreak(0);
    }
}
