// The track of the loaded stage, and the race on it. The track is a list of sections laid end to end along x.
//   Level.Configuration   what designers say about it
//   Level.Assembly        its sections: its own, those of other tracks, or chunks by chance
//   Level.Random          a track made of chunks
//   Level.Geometry        where each section lies, and the shape of the ground
//   Level.Collision       lines for wheels to roll on, and to be lost below
//   Level.Sections        what is built for it
//   Level.Loops           where vehicles drive in loops
//   Level.Pickups         coins and fuel
//   Level.Props           loose things
//   Level.Race            the race from its start to a new one
//   Level.Launcher        the push at the start
//   Level.Finish          who has crossed the line, and what follows
//   Level.Opponent        the ghost that drives beside the player
using Engine;

namespace BobbleRally;

[Order(-100)]       // before the vehicles: they drive where the level puts them
public sealed partial class Level : Component
{
    /// <summary>How far the middle of each lane is from that of the track. The player's is the near one.</summary>
    public const float k_lane = 3.9f;

    public enum EnvironmentType { City, Canyon, Forest }

    public enum LevelType { Standard, Randomised }

    /// <summary>Builds the track of a file in content/tracks. None, and an error in the log, when it can't be read.</summary>
    /// <param name="render">Off, it is only worked out.</param>
    public static Level? Create(World world, string name, bool render = true)
    {
        if (world.Resources.Find<LevelData>(PathOf(name)) is not { } data) return null;
        return world.Create(name, root =>
        {
            var level = root.Add<Level>();
            level.m_render = render;
            level.Configure(name, data);
        }).Require<Level>();
    }

    /// <summary>Stages and parts of stages.</summary>
    public static IEnumerable<string> AllNames(World world) => world.Resources.RecordsIn("tracks").Except([PathOf("chunks")]).Select(path => path["tracks/".Length..]);

    internal static string PathOf(string name) => $"tracks/{name}";

    /// <summary>What the land behind it follows. None before it has been assembled.</summary>
    public IGroundLine? Line { get; private set; }

    protected override void OnCreated()
    {
        Assemble();
        Line = new TrackLine(this);
        m_truckController = Game.Player?.Truck?.TruckController;
        AddRecorders();
        if (m_render && BraskCore.IsDevelopmentBuild)
            foreach (string mistake in LevelCheck.Run(this)) World.Log(LogKind.Warning, mistake);
        UpdateSections();
    }

    protected override void OnStarted() => Initiate();

    protected override void OnFrame()
    {
        RunClock();
        PayCheckpoint();
        EndRun();
        if (m_truckController.IsAlive()) m_playerPosition = m_truckController.PlayerPosition;
        if (m_opponentTruckController.IsAlive()) m_opponentPosition = m_opponentTruckController.PlayerPosition;
        UpdateSections();
    }

    protected override void OnPhysicsStep(float seconds)
    {
        WatchLine();
        GuideVehicles();
        Launch();
    }
}
