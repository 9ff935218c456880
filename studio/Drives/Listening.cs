using System.Globalization;
using Engine;

namespace BobbleRally.Studio;

/// <summary>
/// A race as a player hears it, with its ghost, its screens and the results. Beside the sound lies a table of what the vehicle did.
/// </summary>
internal sealed class Listening
{
    // Decibels, as the settings of a new player have it.
    private const float k_volume = -3.1f;
    private const float k_start = 1.5f, k_results = 12, k_longest = 240;
    private const float k_earliestCrash = 25, k_latestCrash = 65;       // seconds
    private const int k_crashes = 3;                                    // so many races for each one that ends in a crash
    private const int k_threads = 4;

    private readonly World m_world;
    private readonly StreamWriter m_table;
    private readonly float m_crash;
    private (bool Gas, bool Brake) m_held;

    private Listening(World world, string path, float crash)
    {
        m_world = world;
        m_table = new StreamWriter($"{path}.csv");
        m_crash = crash;
        m_table.WriteLine("second,speed,slip,gas,grounded,engine,pitch,idle,idlePitch,x,ghost,excitement,screen");
    }

    private static TruckController Truck => Game.Player.Truck!.TruckController!;

    /// <summary>Races on random stages. All vehicles take part equally often.</summary>
    public static void RecordRandom(int count, int seed)
    {
        const string Folder = "artifacts/random";
        if (Directory.Exists(Folder)) Directory.Delete(Folder, recursive: true);
        var random = new SeededRandom((ulong)seed);
        string[] stages = Shuffle(Drive.Stages, random), vehicles = Shuffle(Drive.Vehicles, random);
        float[] crashes = [.. Enumerable.Range(0, count).Select(race => race % k_crashes == 0 ? random.Between(k_earliestCrash, k_latestCrash) : k_longest)];
        Parallel.For(0, count, new ParallelOptions { MaxDegreeOfParallelism = k_threads },
            race => Record(stages[race % stages.Length], vehicles[race % vehicles.Length], crashes[race], folder: Folder));
    }

    /// <summary>With the parts that players have when they come there.</summary>
    /// <param name="crash">The second at which the mascot is lost, if the vehicle has come so far.</param>
    public static void Record(string stage, string vehicle, float crash = k_longest, string folder = "artifacts")
    {
        string path = Path.Combine(Directory.CreateDirectory(folder).FullName, $"{stage}-{vehicle}{(crash < k_longest ? "-crash" : "")}");
        using var world = new World(Drive.Setup);
        using var visit = world.Enter();
        StartLine.Open(world, stage, vehicle);
        while (Game.ScreenManager.TopScreen is not UIHudScreen { HasTransitionedIn: true }) world.Frame();
        StartLine.GiveParts(Game.Player.Truck!, stage);
        world.Audio.SetParameter(Audio.MusicVolume, k_volume);
        world.Audio.SetParameter(Audio.EffectsVolume, k_volume);
        var listening = new Listening(world, path, crash);
        using var recording = new Recording(world, path);
        var power = new Power(vehicle, Race.HandlingOf(vehicle, Parts.All(Drive.PartsOn(stage))));
        using (listening.m_table) listening.Run(recording, new Driver(Game.Level!, Truck, power));
    }

    private static string[] Shuffle(string[] names, SeededRandom random) => [.. names.OrderBy(_ => random.Share())];

    private void Run(Recording recording, Driver driver)
    {
        float now = 0, end = k_longest;
        for (; now < end; now += World.FrameSeconds)
        {
            if (Game.ScreenManager.TopScreen is UIEndOfRunScreen) end = MathF.Min(end, now + k_results);
            else if (now > k_start) Steer(driver);
            if (now >= m_crash && !Truck.IsDead && !Truck.HasFinished) Truck.ForceAntennaBreak(1);
            recording.AddFrame();
            Describe(now);
        }
    }

    // With the keys, for the race's display reads them and starts the race. They take a frame to reach the vehicle.
    private void Steer(Driver driver)
    {
        (Truck.RightInput, Truck.LeftInput) = m_held;
        driver.Drive();
        m_held = (Truck.RightInput, Truck.LeftInput);
        Hands.Hold(m_held);
    }

    private void Describe(float now)
    {
        if (!Truck.IsAlive()) return;
        var audio = Truck.Owner.FindBelow<TruckAudio>()!;
        float ghost = m_world.FindObject(TruckController.k_opponentName)?.Require<TruckController>().PlayerPosition ?? 0;
        m_table.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{now:F2},{Truck.RigidBodyNear.Velocity.Length():F2},{Truck.AverageWheelSlip:F2},")
            + string.Create(CultureInfo.InvariantCulture, $"{(Truck.RightInput ? 1 : 0)},{(Truck.AreWheelsGrounded ? 1 : 0)},{audio.m_engineLoop.Volume:F3},")
            + string.Create(CultureInfo.InvariantCulture,
                $"{audio.m_engineLoop.Pitch * audio.m_engineLoop.Tune:F3},{audio.m_idleLoop.Volume:F3},{audio.m_idleLoop.Pitch * audio.m_idleLoop.Tune:F3},")
            + string.Create(CultureInfo.InvariantCulture,
                $"{Truck.PlayerPosition:F1},{ghost:F1},{m_world.Own<Excitement>().Now:F2},{Game.ScreenManager.TopScreen?.Owner.Name}"));
    }
}
