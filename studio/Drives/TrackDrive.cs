using Engine;

namespace BobbleRally.Studio;

/// <summary>A good driver on a track: when and how fast each section was reached, and how it ended.</summary>
internal sealed class TrackDrive
{
    private const float k_start = -5, k_patience = 12;       // seconds without getting any further: a switchback leads back for a while

    public List<(LevelSection Section, float Second, float Speed)> Passed { get; } = [];
    public float Seconds { get; private set; }
    public float Distance { get; private set; }
    public float FuelLevel { get; private set; }
    public bool HasFinished { get; private set; }
    public bool IsDead { get; private set; }

    /// <param name="onlyGas">Not a good driver, but one who only holds the gas.</param>
    public static TrackDrive Run(string track, string vehicle, bool onlyGas = false) =>
        Run(track, vehicle, (level, truck) => onlyGas ? () => truck.RightInput = true : new Driver(level, truck, new Power(vehicle)).Drive);

    /// <summary>As many drivers of this skill, each on another day: how many of them finish?</summary>
    public static int CountFinished(string track, string vehicle, Skill skill, int count) =>
        RunAll(track, vehicle, skill, count).Count(drive => drive.HasFinished);

    /// <summary>Without a skill they only hold the gas, each from another moment on.</summary>
    public static List<TrackDrive> RunAll(string track, string vehicle, Skill? skill, int count)
    {
        var power = new Power(vehicle);
        return
        [
            .. Enumerable.Range(1, count).AsParallel().AsOrdered().Select(seed => Run(track, vehicle, (level, truck) => skill == null
                ? () => truck.RightInput = --seed <= 0
                : new Driver(level, truck, power, skill.Level, skill.NerveOn(seed), (ulong)seed).Drive)),
        ];
    }

    private static TrackDrive Run(string track, string vehicle, Func<Level, TruckController, Action> hire)
    {
        using var world = new World(Drive.Setup);
        using var visit = world.Enter();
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
        world.Frame();      // the bridges hang from now on
        var drive = new TrackDrive();
        drive.Run(level, truck, hire(level, truck));
        return drive;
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
