using Engine;

namespace BobbleRally.Studio;

/// <summary>How a race ended, how low the fuel was at its lowest, and the recording of it.</summary>
internal sealed record Outcome(int Distance, float Time, bool HasFinished, string End, float Fuel, int Coins, byte[] Ghost, int StageVersion)
{
    public const string k_stuck = "stuck";

    public bool IsStuck => End == k_stuck;

    /// <summary>The kind of set piece in which it ended: "moon".</summary>
    public string Piece { get; init; } = "";
}

/// <summary>A race in the whole game, as a player would drive it, only without a window and as fast as the processor can.</summary>
internal sealed class Race : IDisposable
{
    private const float k_patience = 20, k_progress = 1.5f;

    private Race(string stage, string vehicle, int[] levels, LevelData? track, int quality = 0, FlightData? coins = null)
    {
        World = new World(Drive.Setup with { Quality = quality });
        if (track != null) World.Resources.Add(Track.PathOf(stage), track);
        if (coins != null) World.Resources.Add(FlightData.PathOf(stage), coins);
        using var visit = World.Enter();
        TakeVehicle(World, vehicle, levels);
        Game.LoadStage(Game.SetLibrary.FindStageByName(stage), saveAsLastLoadedStage: false);
        for (int frame = 0; Game.Level is not { IsInitiated: true }; frame++)
        {
            if (frame > 10) throw new InvalidOperationException($"{stage} has no track that can be read.");
            World.Frame();
        }
        World.Frame();      // everything has fallen into its place
        Level = Game.Level!;
        Truck = Game.Player.Truck!.TruckController!;
    }

    public World World { get; }
    public Level Level { get; }
    public TruckController Truck { get; }

    /// <summary>How it ended; none while it goes on.</summary>
    public string? End => Level.PlayerHasFinished ? "finished" : Truck.IsDead ? Truck.CauseOfDeath : Truck.FuelLevel <= 0 ? "NoFuel" : null;

    /// <param name="level">Of all parts of the vehicle, from 1.</param>
    /// <param name="hire">Gives the race a driver, which is then called before each frame.</param>
    public static Outcome Run(string stage, string vehicle, int level, Func<Race, Action> hire) => Run(stage, vehicle, [level, level, level, level], hire);

    /// <param name="track">Takes the place of the stage's own.</param>
    /// <param name="coins">Those, too.</param>
    public static Outcome Run(string stage, string vehicle, int[] levels, Func<Race, Action> hire, LevelData? track = null, FlightData? coins = null)
    {
        using var race = new Race(stage, vehicle, levels, track, coins: coins);
        using var visit = race.World.Enter();
        return race.Run(hire(race));
    }

    /// <summary>Has begun; the caller drives it in the world's frames.</summary>
    public static Race Prepare(string stage, string vehicle, int[] levels, int quality)
    {
        var race = new Race(stage, vehicle, levels, track: null, quality);
        using var visit = race.World.Enter();
        race.Begin();
        return race;
    }

    /// <summary>How it drives with the parts at these levels.</summary>
    public static Handling HandlingOf(string vehicle, int[] levels)
    {
        using var world = new World(Drive.Setup);
        using var visit = world.Enter();
        TakeVehicle(world, vehicle, levels);
        return Game.Player.Truck!.Handling;
    }

    public void Dispose() => World.Dispose();

    private static void TakeVehicle(World world, string vehicle, int[] levels)
    {
        GameScenes.AddTo(world);
        world.Own<DeveloperStart>().Vehicle = vehicle;      // it may wait for a world of its own
        world.Scenes.Load(GameScenes.Main);
        world.Frame();
        Game.Player.LoadTruck(vehicle, saveAsLastLoadedTruck: false);
        Game.Player.Truck!.IsSupercharged = levels.Max() > Parts.k_most;
        foreach (var part in Game.Player.Truck.UpgradeComponents) part.SetLevel(levels[(int)part.UpgradePart], doEvent: false);
        Game.Player.Truck.ApplyUpgrades();
    }

    private void Begin()
    {
        Prefs.m_blockAutoSave = true;       // as the race's display does
        Level.SetupRace();
        Level.StartRace();
    }

    private Outcome Run(Action drive)
    {
        Begin();
        float furthest = Truck.PlayerPosition, since = 0, fuel = 1;
        while (!Truck.IsDead && !Level.PlayerHasFinished && Level.RaceTime - since < k_patience)
        {
            drive();
            World.Frame();
            fuel = MathF.Min(fuel, Truck.FuelLevel);
            if (Truck.PlayerPosition > furthest + k_progress)
            {
                furthest = Truck.PlayerPosition;
                since = Level.RaceTime;
            }
        }
        int distance = (int)(Level.PlayerHasFinished ? Level.GetLevelDistance() : Truck.CourseDistance);
        var recorder = Level.PlayerRaceRecorder;
        recorder.RaceDistance = distance;
        recorder.RaceTime = Level.RaceTime;
        return new Outcome(distance, Level.RaceTime, Level.PlayerHasFinished, End ?? Outcome.k_stuck, fuel, Level.NormalCurrencyCollected, recorder.Data,
            Level.StageInfo!.Data.Version) { Piece = PieceAt(Level, distance) };
    }

    /// <summary>The kind of set piece there.</summary>
    public static string PieceAt(Level level, float distance)
    {
        string line = (level.m_levelSections.Find(section => section.m_endPos.X > distance) ?? level.m_levelSections[^1]).m_origin.Piece ?? "";
        return string.Join(' ', line.Split(' ').TakeWhile(word => char.IsAsciiLetter(word[0])));
    }

}
