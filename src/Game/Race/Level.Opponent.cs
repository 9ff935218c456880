/*
 * Gets the player's vehicle and the ghost ready for a race, each with a recorder of its own.
 * AddRecorders has to run first, since the other methods use the recorders without a null check.
 * SetupRace then prepares both vehicles, and StartPlayer sets the player's going when the race
 * starts. The Replay flag of the player's recorder tells whether a recording drives, and the hold
 * on the bodies and the camera follow from it.
 */
using Engine;

namespace BobbleRally;

// The player's vehicle, driven by the player or by a recording, and the ghost beside it.
public sealed partial class Level
{
    private Opponent m_opponent = null!;

    /// <summary>What the player drives. The proving ground has vehicles, but no player.</summary>
    internal static Truck? PlayerTruck => World.Current.Find<Player>()?.Truck;

    public RaceRecorder PlayerRaceRecorder { get; private set; } = null!;

    public RaceRecorder OpponentRaceRecorder => m_opponent.Recorder;

    /// <summary>The ghost's vehicle; none without a ghost.</summary>
    public Truck? OpponentTruck => m_opponent.Truck;

    /// <summary>
    /// Null for a vehicle that is no longer alive, too, so that callers need only check for null.
    /// </summary>
    public TruckController? OpponentTruckController => OpponentTruck?.TruckController is { } truck && truck.IsAlive() ? truck : null;

    public float OpponentPosition => m_opponentPosition;

    public bool OpponentIsDead => OpponentTruckController is { IsDead: true };

    /// <summary>The recording that the ghost drives.</summary>
    public ReplayDescription? OpponentReplayDesc => m_opponent.Recording;

    internal TruckController? m_opponentTruckController
    {
        get => m_opponent.Vehicle;
        set => m_opponent.Vehicle = value;
    }

    public void SetupRace()
    {
        ArmCheckpoint();
        SetupPlayer();
        m_opponent.SetUp(StageInfo);
    }

    /// <summary>The player's vehicle drives as it did in a recording.</summary>
    public void ApplyReplayToPlayer(byte[] bytes)
    {
        // Off while data, vehicle and flags are exchanged. The data go in before the model is read
        // from the recorder, because that model decides which vehicle is loaded.
        PlayerRaceRecorder.IsEnabled = false;
        PlayerRaceRecorder.Data = bytes;
        Game.Player.LoadTruck(PlayerRaceRecorder.TruckModel, saveAsLastLoadedTruck: true);
        // Loading can put another vehicle in place of the old one, so the controller is fetched
        // again before HoldPlayer uses it.
        m_truckController = Game.Player.Truck!.TruckController!;
        PlayerRaceRecorder.Target = Game.Player.Truck;
        PlayerRaceRecorder.Replay = PlayerRaceRecorder.SelfApply = true;
        HoldPlayer(true);
        PlayerRaceRecorder.IsEnabled = true;
    }

    public void RemovePlayerReplay()
    {
        // Only the recording goes: the vehicle that was loaded for it stays and is given back to
        // the physics. StartPlayer switches the recorder on again.
        PlayerRaceRecorder.IsEnabled = PlayerRaceRecorder.Replay = PlayerRaceRecorder.SelfApply = false;
        HoldPlayer(false);
        PlayerRaceRecorder.Restart();
    }

    private void AddRecorders()
    {
        PlayerRaceRecorder = Owner.Add<RaceRecorder>();
        m_opponent = new Opponent(Owner.Add<RaceRecorder>());
        PlayerRaceRecorder.IsEnabled = OpponentRaceRecorder.IsEnabled = false;
        OpponentRaceRecorder.Replay = true;
    }

    private void HoldPlayer(bool isHeld)
    {
        if (!m_truckController.IsAlive()) return;
        // Forces and gravity don't move a kinematic body, so they can't pull the vehicle off its
        // recorded path. Only the near and the far body are switched.
        m_truckController.RigidBodyNear.Motion = m_truckController.RigidBodyFar.Motion = isHeld ? BodyMotion.Kinematic : BodyMotion.Dynamic;
    }

    private void SetupPlayer()
    {
        // A part that took its time may be there now.
        if (Game.Player.Truck is { } truck && Array.Exists(truck.UpgradeComponents, part => part.IsWaitingForUpgrade)) truck.ApplyUpgrades();
        // The recorder stays off until StartPlayer, unless the race mode has a recording:
        // ApplyReplayToPlayer then sets the target again, for the vehicle that it loads.
        PlayerRaceRecorder.Target = Game.Player.Truck;
        PlayerRaceRecorder.IsEnabled = false;
        if (StageInfo != null && Game.RaceMode.TakePlayersRecording(StageInfo) is { } own) ApplyReplayToPlayer(own);
    }

    private void StartPlayer()
    {
        bool isReplay = PlayerRaceRecorder.Replay;
        // Switched on again as the last step, when camera, bodies and flags all suit the same kind
        // of run.
        PlayerRaceRecorder.IsEnabled = false;
        if (m_truckController?.m_touchLook is { } camera)
            camera.m_trackingMode = isReplay ? TouchLook.TrackingMode.TrackLeader : TouchLook.TrackingMode.TrackPlayer;
        if (Game.GameCamera?.Owner.Get<FilmView>() is { } film) film.m_isOn = isReplay;
        HoldPlayer(isReplay);
        PlayerRaceRecorder.SelfApply = isReplay;
        PlayerRaceRecorder.Restart();
        PlayerRaceRecorder.IsEnabled = true;
    }
}
