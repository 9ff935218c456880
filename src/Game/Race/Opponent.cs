using Engine;

namespace BobbleRally;

/// <summary>The ghost beside the player: a vehicle of its own, driven by a recording.</summary>
internal sealed class Opponent(RaceRecorder recorder)
{
    public RaceRecorder Recorder => recorder;

    /// <summary>None without a ghost.</summary>
    public Truck? Truck { get; private set; }

    /// <summary>The ghost's vehicle on the track. The proving ground puts one here without a recording.</summary>
    public TruckController? Vehicle { get; set; }

    /// <summary>The recording that the ghost drives.</summary>
    public ReplayDescription? Recording { get; private set; }

    /// <param name="stage">None: the player drives alone.</param>
    public void SetUp(StageInfo? stage)
    {
        Recording = stage == null ? null : Choose(stage);
        if (Recording == null)
        {
            Remove();
            return;
        }
        Recording.WasBeaten = false;
        recorder.Data = Recording.GhostData;
        string model = recorder.TruckModel;
        if (model != RaceRecorder.k_unknownModel && Truck?.Name != model) Load(model);
        if (Truck?.TruckController is { } vehicle && vehicle.IsAlive())
        {
            vehicle.Supercharged = recorder.IsSupercharged;
            vehicle.Metal = Truck.MetalAt(Game.RaceMode.FindPrestige(stage!, Recording));
        }
    }

    /// <summary>Puts the ghost at the start, as it stood there when it was recorded.</summary>
    public void Place(float x)
    {
        if (Truck?.TruckController is not { } vehicle || !vehicle.IsAlive()) return;
        vehicle.ResetPosition(x, vehicle.m_spawnHeight, isReplay: true);
        if (recorder.HasData)
        {
            recorder.Target = Truck;
            recorder.Restart();
        }
        vehicle.ResetWheelPositions();
        vehicle.RightInput = vehicle.LeftInput = false;
    }

    public void Start()
    {
        recorder.Target = Truck;
        recorder.EndsWell = Game.RaceMode.IsLost;
        if (recorder.IsEnabled) recorder.Restart();
        else if (recorder.HasData && Truck?.TruckController.IsAlive() == true) recorder.IsEnabled = recorder.SelfApply = true;
    }

    /// <summary>None also when the recording can't be read: the recorder would go on with the one before.</summary>
    private static ReplayDescription? Choose(StageInfo stage)
    {
        var found = Game.RaceMode.FindOpponent(stage);
        return found != null && RaceRecorder.ExtractData(found.GhostData) != null ? found : null;
    }

    private void Load(string model)
    {
        Truck?.DestroyController();
        Truck = Game.SetLibrary.GetTruck(model)!.Copy();
        Truck.LoadController(model, isPlayer: false);
        Vehicle = Truck.TruckController;
    }

    private void Remove()
    {
        recorder.Reset();
        recorder.Target = null;
        Truck?.DestroyController();
        Truck = null;
        Vehicle = null;
    }
}
