// The loaded stage: its track, and the race on it.
//   Level.Track      what others ask about the track
//   Level.Race       the race from its start to a new one
//   Level.Finish     which vehicle has crossed the line, and what follows
//   Level.End        from the loss of the player's vehicle to the results
//   Level.Opponent   the player's vehicle and the ghost beside it
//   Level.Vehicle    what the track's machines do to the player's vehicle
//   Level.Debug      for developers
using Engine;

namespace BobbleRally;

[Order(-100)]       // before the vehicles: they drive where the level puts them
public sealed partial class Level : Course
{
    internal TruckController? m_truckController;

    private TrackPickups m_pickups = null!;
    private Launcher m_launcher = null!;

    /// <summary>Builds the track of a file in content/tracks. None, and an error in the log, when it can't be read.</summary>
    /// <param name="render">Off: the track is only worked out, and nothing of it is built.</param>
    public static Level? Create(World world, string name, bool render = true)
    {
        if (world.Resources.Find<LevelData>(Track.PathOf(name)) is not { } data) return null;
        return world.Create(name, root => root.Add<Level>().Track = new Track(root, name, data) { m_render = render }).Require<Level>();
    }

    protected override void OnCreated()
    {
        m_pickups = new TrackPickups(Track);
        m_launcher = new Launcher(Track);
        m_truckController = PlayerTruck?.TruckController;
        AddRecorders();
        if (m_render && BraskCore.IsDevelopmentBuild)
            foreach (string mistake in LevelCheck.Run(Track)) World.Log(LogKind.Warning, mistake);
        Track.Changed += m_pickups.Load;
        Track.Changed += TuneTrack;
        Track.Changed += NameWorld;
        Track.Changed += MarkCheckpoint;
        UpdateTrack();
    }

    protected override void OnStarted()
    {
        DebugPanel.RegisterSection("Level", 90, RenderDebugPanel);
        Initiate();
    }

    protected override void OnFrame()
    {
        RunClock();
        PayCheckpoint();
        CheckFinish();
        if (m_truckController.IsAlive()) m_playerPosition = m_truckController.PlayerPosition;
        if (m_opponentTruckController.IsAlive()) m_opponentPosition = m_opponentTruckController.PlayerPosition;
        UpdateTrack();
    }

    protected override void OnPhysicsStep(float seconds)
    {
        WatchLine();
        if (m_truckController.IsAlive()) Track.Guide(m_truckController, isPlayer: true);
        if (m_opponentTruckController.IsAlive()) Track.Guide(m_opponentTruckController, isPlayer: false);
        m_launcher.Push(m_truckController);
        if (m_truckController.IsAlive()) ComeToRest(m_truckController, seconds);
    }

    private void UpdateTrack()
    {
        Track.Follow(m_playerPosition, m_opponentPosition);
        if (Track.IsBuilt) m_pickups.Follow(m_playerPosition);
    }
}
