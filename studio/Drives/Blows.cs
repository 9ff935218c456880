using System.Numerics;

namespace BobbleRally.Studio;

/// <summary>
/// The same vehicle comes down at the same place, softly and ever harder, and at last it crashes: of any two pictures, one has to look harder.
/// </summary>
internal static class Blows
{
    private const int k_pictures = 5, k_between = 2;         // frames
    private const float k_speed = 8;

    public static void Shoot(string stage, string vehicle, string folder, float x, int quality)
    {
        Directory.CreateDirectory(folder);
        foreach (float fall in (float[])[5, 8, 11, 16, 0])
        {
            using var race = Race.Prepare(stage, vehicle, Parts.All(Parts.k_most + 1), quality);
            using var visit = race.World.Enter();
            Drop(race, x, fall);
            var photographer = Photographer.Invite(race.World);
            string file = Path.Combine(folder, $"{stage}-{vehicle}-{(fall == 0 ? "crash" : $"{fall:00}")}");
            photographer.Work(photographer.TakeSeries(file, k_pictures, k_between));
        }
    }

    /// <param name="fall">In m/s, when it touches the ground. None: it crashes there.</param>
    private static void Drop(Race race, float x, float fall)
    {
        var truck = race.Truck;
        float seconds = fall / -race.World.Physics.Gravity.Y, height = fall * seconds / 2;
        x -= k_speed * seconds;
        race.Level.SetupRace();
        truck.ResetPosition(x, race.Level.Line!.HeightAt(x) + truck.m_spawnHeight + height, isReplay: false);
        race.Level.StartRace();
        truck.SetAntennaInvincibility(fall > 0);
        foreach (var body in truck.AllRigidbodies) body.Velocity = new Vector2(k_speed, 0);
        do race.World.Frame();
        while (fall > 0 && !truck.AreWheelsGrounded);
        if (fall == 0) truck.ForceAntennaBreak(0);
    }
}
