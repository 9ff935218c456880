// Records a vehicle's run as a ghost, or drives a vehicle along a recorded run. Times are counted in physics steps, so a ghost is always
// exactly where the recorded vehicle was.
//   RaceRecorder.Recording   ten samples a second, and every change of a pedal
//   RaceRecorder.Playback    drives along the samples, then lets the vehicle go
//   RaceRecorder.Data        a run in memory
//   RaceRecorder.Format      a run as bytes
using Engine;

namespace BobbleRally;

[Order(800)]        // after the vehicle and its camera; when playing back, before contacts are cleared
public sealed partial class RaceRecorder : Component
{
    private Truck? m_target;
    private TruckController? m_truckController;
    private RaceData m_raceData = new(0, 0);
    private byte[]? m_data;

    /// <summary>In physics steps.</summary>
    private long m_startTime;

    /// <summary>Also true before the first run.</summary>
    private bool m_finished = true;

    /// <summary>Drives the vehicle along a recording instead of recording it.</summary>
    public bool Replay { get; set; }

    /// <summary>The recorder moves the vehicle in every physics step by itself. Otherwise the caller does so with <see cref="Apply"/>.</summary>
    public bool SelfApply { get; set; }

    public Truck? Target
    {
        get => m_target;
        set
        {
            m_target = value;
            m_currSample = 0;
            if (value == null) return;
            m_truckController = value.TruckController;
            m_raceData.m_truckModel = value.Name;
            m_raceData.m_vehicleId = value.Id;
        }
    }

    /// <summary>The run as a ghost. Setting bytes that are no valid ghost changes nothing.</summary>
    public byte[] Data
    {
        get => m_data ?? Serialize();
        set => Deserialize(value);
    }

    public bool HasData => m_raceData.m_numSamples > 0;
    public bool IsFinished => m_finished;
    public string TruckModel => m_raceData.m_truckModel;
    public int PrestigeValue => m_raceData.m_prestigeLevel;
    public bool IsSupercharged => PrestigeValue == Truck.k_superchargeValue;

    /// <summary>The version of the stage on which the run was driven.</summary>
    [ForPhones] public int ExpectedLevelVersion => m_raceData.m_expectedPrestigeLevel;

    /// <summary>In whole metres.</summary>
    public int RaceDistance
    {
        get => m_raceData.m_distance;
        set
        {
            m_raceData.m_distance = value;
            m_data = null;
        }
    }

    public float RaceTime
    {
        get => m_raceData.m_time;
        set
        {
            m_raceData.m_time = value;
            m_data = null;
        }
    }

    private float RunTime => TimeAfter(World.Physics.Steps - m_startTime);

    public byte[] Serialize() => m_data = Write(m_raceData);

    public void Deserialize(byte[] bytes)
    {
        if (ExtractData(bytes) is { } data)
        {
            m_raceData = data;
            m_data = null;
        }
    }

    /// <summary>Starts a new recording, or replays the ghost from its beginning.</summary>
    public void Restart()
    {
        if (Replay) Rewind();
        else Reset();
    }

    /// <summary>Ends the run. Without a final sample, a ghost could end up to a tenth of a second too early, and so just before the finish.</summary>
    public void ForceFinish(bool addFinalSample)
    {
        if (!Replay && !m_finished)
        {
            if (addFinalSample && World.Physics.Steps > m_lastSampleTime) AddSample(force: true);
            m_finished = true;
            m_data = null;
        }
        SelfApply = false;
    }

    protected override void OnEnabled()
    {
        if (Replay) Restart();
    }

    protected override void OnStarted()
    {
        if (Replay) return;
        Reset();
        World.Log(LogKind.Plain, $"Starting RaceRecorder: {TruckModel} - {m_raceData.m_vehicleId}");
    }

    protected override void OnPhysicsStep(float seconds)
    {
        if (SelfApply) Apply();
    }

    protected override void OnAfterFrame()
    {
        if (!Replay) AddSample(force: false);
    }

    protected override void OnDisabled()
    {
        if (Game.Course is { HasRaceStarted: true }) ForceFinish(addFinalSample: true);
    }

    private static float TimeAfter(long steps) => steps * World.StepSeconds;
}
