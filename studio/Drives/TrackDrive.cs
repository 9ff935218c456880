using Engine;

namespace BobbleRally.Studio;

/// <summary>A good driver on a track: when and how fast each section was reached, and how it ended.</summary>
internal sealed class TrackDrive
{
    private const int k_drivers = 12;
    private const float k_start = -5, k_patience = 12;       // seconds without getting any further: a switchback leads back for a while

    public List<(LevelSection Section, float Second, float Speed)> Passed { get; } = [];
    public float Seconds { get; private set; }
    public float Distance { get; private set; }
    public float FuelLevel { get; private set; }
    public bool HasFinished { get; private set; }
    public bool IsDead { get; private set; }

    /// <summary>What a good driver does there, and how many of each skill finish.</summary>
    public static void Print(string track, string vehicle)
    {
        var drive = Run(track, vehicle);
        foreach (var (section, second, speed) in drive.Passed)
            Console.WriteLine($"{section.m_origin.Number,3} {section.m_origin.Piece,-18}{section.m_startPos.X,7:F0}  {section.m_type,-11}"
                + $"{second,6:F1} s{speed,6:F1} m/s");
        Console.WriteLine($"{vehicle} {drive}");
        Console.WriteLine($"With the gas held, {vehicle} {Run(track, vehicle, onlyGas: true)}");
        var finished = Skill.All.Select(skill => $"{CountFinishes(track, vehicle, skill)} {skill.Name}");
        Console.WriteLine($"Of {k_drivers}: {string.Join(", ", finished)}\n");
    }

    /// <param name="onlyGas">Not a good driver, but one who only holds the gas.</param>
    public static TrackDrive Run(string track, string vehicle, bool onlyGas = false) =>
        Run(track, vehicle, (level, truck) => onlyGas ? () => truck.RightInput = true : new Driver(level, truck, new Power(vehicle)).Drive);

    /// <summary>How many drivers of this skill finish, each on another day.</summary>
    private static int CountFinishes(string track, string vehicle, Skill skill)
    {
        var power = new Power(vehicle);
        return Enumerable.Range(1, k_drivers).AsParallel().Count(day => Run(track, vehicle, (level, truck) =>
            new Driver(level, truck, power, skill.Level, skill.NerveOn(day), (ulong)day).Drive).HasFinished);
    }

    private static TrackDrive Run(string track, string vehicle, Func<Level, TruckController, Action> hire)
    {
        using var world = new World(Drive.Setup);
        using var visit = world.Enter();
        var (level, truck) = Open(world, track, vehicle);
        world.Frame();      // the bridges hang from now on
        var drive = new TrackDrive();
        drive.Run(level, truck, hire(level, truck));
        return drive;
    }

    /// <summary>A vehicle at the beginning of any track, with nothing else of the game.</summary>
    public static (Level Level, TruckController Truck) Open(World world, string track, string vehicle)
    {
        VehicleTemplate.AddTo(world);
        TrackTemplates.AddTo(world);
        PickupTemplates.AddTo(world);
        var level = Level.Create(world, track) ?? throw new ArgumentException($"There is no track \"{track}\".", nameof(track));
        var truck = world.Create(world.Templates.Find($"{vehicle}Truck")!).Require<TruckController>();
        truck.Owner.Name = TruckController.k_playerName;
        truck.EnvironmentType = level.m_environmentType.ToString();
        truck.Apply(VehicleData.Find(world, vehicle)!.Handling);
        truck.ResetPosition(k_start, truck.m_spawnHeight, isReplay: false);
        truck.RigidBodyNear.Motion = truck.RigidBodyFar.Motion = BodyMotion.Dynamic;
        level.m_truckController = truck;
        level.m_raceTime = 0;
        foreach (var prop in level.Track.FindAssets<PropObject>()) prop.UpdateTruckType(vehicle);
        foreach (var ladle in level.Track.FindAssets<SeeSawSmashSection>())
            ladle.RotateForceScale = VehicleData.Find(world, vehicle)!.Obstacles.SeeSawSmashRotate;
        return (level, truck);
    }

    public override string ToString()
    {
        string end = HasFinished ? "finished" : IsDead ? "died" : "was stuck";
        return $"{end} after {Seconds:F1} s at {Distance:F0}, with {FuelLevel:P0} of the fuel.";
    }

    private void Run(Level level, TruckController truck, Action steer)
    {
        float lastProgress = 0;
        for (; !HasFinished && !truck.IsDead && Seconds - lastProgress < k_patience; Seconds += World.FrameSeconds)
        {
            steer();
            level.World.Frame();
            if (truck.PlayerPosition > Distance + 1)
            {
                Distance = truck.PlayerPosition;
                lastProgress = Seconds;
            }
            HasFinished = truck.PlayerPosition > level.GetLevelDistance();
            if (Passed.Count < level.m_levelSections.Count && level.m_levelSections[Passed.Count] is var next && next.m_startPos.X <= truck.PlayerPosition)
                Passed.Add((next, Seconds, truck.RigidBodyNear.Velocity.X));
        }
        IsDead = truck.IsDead;
        FuelLevel = truck.FuelLevel;
    }
}
