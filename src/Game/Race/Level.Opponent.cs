using Engine;

namespace BobbleRally;

// Who drives beside the player: a recording of somebody else, and in a head-to-head race that is watched again, the player's own too.
public sealed partial class Level
{
    public RaceRecorder OpponentRaceRecorder { get; private set; } = null!;

    /// <summary>The ghost's vehicle; none without a ghost.</summary>
    public Truck? OpponentTruck { get; private set; }

    public TruckController? OpponentTruckController => OpponentTruck?.TruckController is { } truck && truck.IsAlive() ? truck : null;

    public float OpponentPosition => m_opponentPosition;

    public bool OpponentIsDead => OpponentTruckController is { IsDead: true };

    /// <summary>Whose ghost it is.</summary>
    public ReplayDescription? OpponentReplayDesc { get; private set; }

    public void SetupRace()
    {
        SetupPlayer();
        SetupOpponent();
    }

    /// <summary>The player's vehicle drives as it did in a recording.</summary>
    public void ApplyReplayToPlayer(byte[] bytes)
    {
        PlayerRaceRecorder.IsEnabled = false;
        PlayerRaceRecorder.Data = bytes;
        Game.Player.LoadTruck(PlayerRaceRecorder.TruckModel, saveAsLastLoadedTruck: true);
        m_truckController = Game.Player.Truck!.TruckController!;
        (PlayerRaceRecorder.Target, PlayerRaceRecorder.Replay, PlayerRaceRecorder.SelfApply) = (Game.Player.Truck, true, true);
        HoldPlayer(true);
        PlayerRaceRecorder.IsEnabled = true;
    }

    public void RemovePlayerReplay()
    {
        PlayerRaceRecorder.IsEnabled = false;
        (PlayerRaceRecorder.Replay, PlayerRaceRecorder.SelfApply) = (false, false);
        HoldPlayer(false);
        PlayerRaceRecorder.Restart();
    }

    private void AddRecorders()
    {
        PlayerRaceRecorder = Owner.Add<RaceRecorder>();
        OpponentRaceRecorder = Owner.Add<RaceRecorder>();
        PlayerRaceRecorder.IsEnabled = OpponentRaceRecorder.IsEnabled = false;
        OpponentRaceRecorder.Replay = true;
    }

    private void HoldPlayer(bool isHeld)
    {
        if (!m_truckController.IsAlive()) return;
        m_truckController.RigidBodyNear.Motion = m_truckController.RigidBodyFar.Motion = isHeld ? BodyMotion.Kinematic : BodyMotion.Dynamic;
    }

    private void SetupPlayer()
    {
        PlayerRaceRecorder.Target = Game.Player.Truck;
        PlayerRaceRecorder.IsEnabled = false;
        if (StageInfo != null && Game.RaceMode.TakePlayersRecording(StageInfo) is { } own) ApplyReplayToPlayer(own);
    }

    private void SetupOpponent()
    {
        OpponentReplayDesc = ChooseOpponent();
        if (OpponentReplayDesc == null)
        {
            RemoveOpponent();
            return;
        }
        OpponentReplayDesc.WasBeaten = false;
        OpponentRaceRecorder.Data = OpponentReplayDesc.GhostData;
        string model = OpponentRaceRecorder.TruckModel;
        if (model != RaceRecorder.k_unknownModel && OpponentTruck?.Name != model) LoadOpponent(model);
    }

    /// <summary>None also when its ghost can't be read: the recorder would go on with the one before.</summary>
    private ReplayDescription? ChooseOpponent()
    {
        if (StageInfo is not { } stage) return null;
        var found = Game.ReplayManager.GetNextReplay(
            stage.Name, stage.BestDistance, stage.BestTime, Game.RaceMode.OpponentType, Truck.PlayerType.Opponent);
        return found != null && RaceRecorder.ExtractData(found.GhostData) != null ? found : null;
    }

    private void LoadOpponent(string model)
    {
        OpponentTruck?.DestroyController();
        OpponentTruck = Game.SetLibrary.GetTruck(model)!.Copy();
        OpponentTruck.LoadController(model, isPlayer: false);
        m_opponentTruckController = OpponentTruck.TruckController!;
    }

    private void RemoveOpponent()
    {
        OpponentRaceRecorder.Reset();
        OpponentRaceRecorder.Target = null;
        OpponentTruck?.DestroyController();
        (OpponentTruck, m_opponentTruckController) = (null, null);
    }

    private void PlaceOpponent()
    {
        if (OpponentTruckController is not { } truck) return;
        truck.ResetPosition(k_startX, truck.m_spawnHeight, isReplay: true);
        if (OpponentRaceRecorder.HasData)
        {
            OpponentRaceRecorder.Target = OpponentTruck;
            OpponentRaceRecorder.Restart();
        }
        truck.ResetWheelPositions();
        truck.RightInput = truck.LeftInput = false;
    }

    private void StartPlayer()
    {
        bool isReplay = PlayerRaceRecorder.Replay;
        PlayerRaceRecorder.IsEnabled = false;
        if (m_truckController?.m_touchLook is { } camera) camera.m_trackingMode = isReplay ? TouchLook.TrackingMode.TrackLeader : TouchLook.TrackingMode.TrackPlayer;
        HoldPlayer(isReplay);
        PlayerRaceRecorder.SelfApply = isReplay;
        PlayerRaceRecorder.Restart();
        PlayerRaceRecorder.IsEnabled = true;
    }

    private void StartOpponent()
    {
        OpponentRaceRecorder.Target = OpponentTruck;
        if (OpponentRaceRecorder.IsEnabled) OpponentRaceRecorder.Restart();
        else if (OpponentRaceRecorder.HasData && OpponentTruckController != null) (OpponentRaceRecorder.IsEnabled, OpponentRaceRecorder.SelfApply) = (true, true);
    }
}
