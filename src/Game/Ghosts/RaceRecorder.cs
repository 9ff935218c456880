// Records a vehicle's run as a ghost, or drives a vehicle along a recorded one. Its time is that of the physics, so a ghost is exactly
// where the drive was.
//   RaceRecorder.Recording   ten samples a second, and every change of a pedal
//   RaceRecorder.Playback    along the samples, then free
//   RaceRecorder.Data        a run in memory
//   RaceRecorder.Format      a run as bytes
using Engine;

namespace BobbleRally;

[Order(800)]        // after the vehicle and its camera; playing back, before contacts are forgotten
public sealed partial class RaceRecorder : Component
{
    private Truck? m_target;
    private TruckController? m_truckController;
    private RaceData m_raceData = new(0, 0);
    private byte[]? m_data;

    /// <summary>In physics steps.</summary>
    private long m_startTime;

    /// <summary>True also before the first run.</summary>
    private bool m_finished = true;

    /// <summary>It drives the vehicle instead of recording it.</summary>
    public bool Replay { get; set; }

    /// <summary>It drives by itself, step by step.</summary>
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

    /// <summary>The run as a ghost. Bytes that are none change nothing.</summary>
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

    /// <summary>The version of the stage that it was driven on.</summary>
    public int ExpectedLevelVersion => m_raceData.m_expectedPrestigeLevel;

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

    /// <summary>A new recording, or the same ghost again from its first pose.</summary>
    public void Restart()
    {
        if (Replay) Rewind();
        else Reset();
    }

    /// <summary>Ends the run. With its last pose, a fast ghost reaches the finish too, instead of ending a tenth of a second before it.</summary>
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
