using System.Numerics;

namespace BobbleRally;

public sealed partial class RaceRecorder
{
    /// <summary>A pose of the vehicle. Its near and far wheels share the same x.</summary>
    public readonly record struct Sample(float Time, Vector2 NearPos, float FarY, float Rotation);

    /// <summary>A pedal was pressed or released. Both are released at the start of a run, so the order of events tells which of the two it was.</summary>
    public readonly record struct Event(float Time, Event.Type Kind)
    {
        public enum Type { LeftInputChanged, RightInputChanged }
    }

    /// <summary>A recorded run.</summary>
    public sealed class RaceData(int samples = k_maxSamples, int events = k_maxEvents)
    {
        internal int m_flags, m_vehicleId;

        /// <summary>1 if the vehicle was supercharged.</summary>
        internal int m_prestigeLevel;

        /// <summary>The version of the stage on which the run was driven.</summary>
        internal int m_expectedPrestigeLevel;

        internal string m_truckModel = "";

        /// <summary>In whole metres.</summary>
        internal int m_distance;
        internal float m_time;

        internal int m_numSamples, m_numEvents;

        /// <summary>As long as a run can become; m_numSamples and m_numEvents say how much of them is in use.</summary>
        internal Sample[] m_samples = new Sample[samples];
        internal Event[] m_events = new Event[events];
    }
}
