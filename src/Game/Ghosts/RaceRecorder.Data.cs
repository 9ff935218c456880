using System.Numerics;

namespace BobbleRally;

public sealed partial class RaceRecorder
{
    /// <summary>Where the vehicle was. Its far half shares the x of the near one.</summary>
    public readonly record struct Sample(float Time, Vector2 NearPos, float FarY, float Rotation);

    /// <summary>A pedal was pressed or let go: which of the two follows from the events before, since a run begins with both free.</summary>
    public readonly record struct Event(float Time, Event.Type Kind)
    {
        public enum Type { LeftInputChanged, RightInputChanged }
    }

    /// <summary>One run.</summary>
    public sealed class RaceData(int samples = k_maxSamples, int events = k_maxEvents)
    {
        internal int m_flags, m_vehicleId;

        /// <summary>1 when the vehicle was supercharged.</summary>
        internal int m_prestigeLevel;

        /// <summary>The version of the stage that it was driven on.</summary>
        internal int m_expectedPrestigeLevel;

        internal string m_truckModel = "";

        /// <summary>In whole metres.</summary>
        internal int m_distance;
        internal float m_time;

        internal int m_numSamples, m_numEvents;

        /// <summary>As long as they may become; the counts say how many there are.</summary>
        internal Sample[] m_samples = new Sample[samples];
        internal Event[] m_events = new Event[events];
    }
}
