using Engine;

namespace BobbleRally;

public sealed partial class RaceRecorder
{
    private const int k_sampleRate = 10, k_maxRaceDuration = 600;
    private const int k_maxSamples = k_sampleRate * k_maxRaceDuration, k_maxEvents = 1000;

    private static readonly int s_samplePeriod = (int)MathF.Round(1 / (k_sampleRate * World.StepSeconds));

    private long m_lastSampleTime;
    private bool m_leftInput, m_rightInput, m_hasWarned;

    /// <summary>Deletes the run and starts a new one, with both pedals released.</summary>
    public void Reset()
    {
        // If this recorder has replayed a ghost before, its arrays have the length of that ghost.
        if (m_raceData.m_samples.Length != k_maxSamples || m_raceData.m_events.Length != k_maxEvents)
            m_raceData = new RaceData { m_distance = m_raceData.m_distance, m_time = m_raceData.m_time };
        m_raceData.m_numSamples = 0;
        m_raceData.m_numEvents = 0;
        m_raceData.m_truckModel = m_target?.Name ?? "";
        m_raceData.m_vehicleId = m_target?.Id ?? 0;
        m_raceData.m_prestigeLevel = m_target is { IsSupercharged: true } ? Truck.k_superchargeValue : 0;
        m_raceData.m_expectedPrestigeLevel = Game.Course?.Version ?? 0;
        m_leftInput = false;
        m_rightInput = false;
        m_finished = false;
        m_data = null;
        m_startTime = World.Physics.Steps;
        m_hasWarned = false;
    }

    /// <summary>Records the vehicle's pose if one is due or forced, and any change of the pedals.</summary>
    public void AddSample(bool force)
    {
        if (!m_truckController.IsAlive()) return;
        if (m_raceData.m_numSamples == m_raceData.m_samples.Length)
        {
            if (!m_hasWarned) World.Log(LogKind.Error, "RACE RECORDER SAMPLE BUFFER FULL, INCREASE BUFFER SIZE IN RACERECORDER");
            m_hasWarned = true;
            return;
        }
        if (force || !HasData || World.Physics.Steps - m_lastSampleTime >= s_samplePeriod) AddPose(m_truckController);
        if (m_truckController.LeftInput != m_leftInput) AddEvent(Event.Type.LeftInputChanged);
        if (m_truckController.RightInput != m_rightInput) AddEvent(Event.Type.RightInputChanged);
        m_leftInput = m_truckController.LeftInput;
        m_rightInput = m_truckController.RightInput;
    }

    /// <summary>When there is no room for more events, the race goes on, but the ghost's pedals won't move any more.</summary>
    public void AddEvent(Event.Type type)
    {
        if (m_raceData.m_numEvents < m_raceData.m_events.Length) m_raceData.m_events[m_raceData.m_numEvents++] = new Event(RunTime, type);
    }

    private void AddPose(TruckController truck)
    {
        var near = truck.RigidBodyNear;
        m_raceData.m_samples[m_raceData.m_numSamples++] = new Sample(RunTime, near.Position, truck.RigidBodyFar.Position.Y, near.Angle);
        m_lastSampleTime = World.Physics.Steps;
    }
}
