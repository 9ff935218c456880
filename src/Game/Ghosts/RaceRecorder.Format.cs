using System.Numerics;
using Engine;

namespace BobbleRally;

// A run as bytes, for files and for other players: the header, the samples, then the time of each event, negative for the left pedal.
public sealed partial class RaceRecorder
{
    public const int k_version = 7;

    private const int k_headerSize = 36, k_sampleSize = 20, k_eventSize = 4;

    // Ghosts come from other players, and a manipulated one that jumps, falls apart or drives extremely far would upset the physics of the
    // whole race. No vehicle comes near these limits, and a real recording never has two samples of the same physics step.
    private const float k_topSpeed = 100, k_mostLean = 1, k_furthest = 20000, k_shortestTime = 0.9f * World.StepSeconds;

    /// <summary>Stands for the model of a vehicle that this game doesn't know.</summary>
    internal const string k_unknownModel = "notFoundOnDealer";

    /// <summary>Null unless the bytes are a complete ghost of a known version.</summary>
    public static RaceData? ExtractData(byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        try { return Read(reader); }
        catch (Exception error) when (error.IsDamage()) { return null; }
    }

    /// <summary>A ghost that never moves.</summary>
    public static byte[] CreateBlankRace(string truckType) =>
        Write(new RaceData(0, 0) { m_vehicleId = Game.SetLibrary.GetTruck(truckType)?.Id ?? 0 });

    private static RaceData Read(BinaryReader reader)
    {
        int version = reader.ReadInt32();
        if (version is not (k_version or k_version - 1)) throw new InvalidDataException();
        bool isNew = version == k_version;
        var data = new RaceData(0, 0)
        {
            m_flags = reader.ReadInt32(),
            m_vehicleId = reader.ReadInt32(),
            m_prestigeLevel = isNew ? reader.ReadInt32() : 0,
            m_expectedPrestigeLevel = isNew ? reader.ReadInt32() : 0,
            m_distance = reader.ReadInt32(),
            m_time = reader.ReadNumber(),
            m_samples = new Sample[reader.ReadCount(k_sampleSize, k_maxSamples)],
        };
        for (int i = 0; i < data.m_samples.Length; i++)
        {
            var sample = data.m_samples[i] = ReadSample(reader);
            if (!IsPossible(sample) || i > 0 && !CanFollow(data.m_samples[i - 1], sample)) throw new InvalidDataException("No vehicle drives like this.");
        }
        data.m_events = new Event[reader.ReadCount(k_eventSize, k_maxEvents)];
        for (int i = 0; i < data.m_events.Length; i++) data.m_events[i] = ReadEvent(reader);
        data.m_numSamples = data.m_samples.Length;
        data.m_numEvents = data.m_events.Length;
        data.m_truckModel = Game.SetLibrary.GetTruckById(data.m_vehicleId)?.Name ?? k_unknownModel;
        return data;
    }

    private static byte[] Write(RaceData data)
    {
        var bytes = new byte[k_headerSize + k_sampleSize * data.m_numSamples + k_eventSize * data.m_numEvents];
        using var writer = new BinaryWriter(new MemoryStream(bytes));
        writer.Write(k_version);
        writer.Write(data.m_flags);
        writer.Write(data.m_vehicleId);
        writer.Write(data.m_prestigeLevel);
        writer.Write(data.m_expectedPrestigeLevel);
        writer.Write(data.m_distance);
        writer.Write(data.m_time);
        writer.Write(data.m_numSamples);
        foreach (var sample in data.m_samples.AsSpan(0, data.m_numSamples)) Write(writer, sample);
        writer.Write(data.m_numEvents);
        foreach (var change in data.m_events.AsSpan(0, data.m_numEvents)) Write(writer, change);
        return bytes;
    }

    private static Sample ReadSample(BinaryReader reader) =>
        new(reader.ReadNumber(), new Vector2(reader.ReadNumber(), reader.ReadNumber()), reader.ReadNumber(), reader.ReadNumber());

    private static bool IsPossible(in Sample sample) => MathF.Abs(sample.NearPos.X) <= k_furthest && MathF.Abs(sample.NearPos.Y) <= k_furthest
        && MathF.Abs(sample.FarY - sample.NearPos.Y) <= k_mostLean;

    private static bool CanFollow(in Sample before, in Sample after) => after.Time - before.Time is >= k_shortestTime and var time
        && Vector2.Distance(before.NearPos, after.NearPos) <= k_topSpeed * time;

    private static void Write(BinaryWriter writer, in Sample sample)
    {
        writer.Write(sample.Time);
        writer.Write(sample.NearPos.X);
        writer.Write(sample.NearPos.Y);
        writer.Write(sample.FarY);
        writer.Write(sample.Rotation);
    }

    private static Event ReadEvent(BinaryReader reader)
    {
        float time = reader.ReadNumber();
        return time < 0 ? new Event(-time, Event.Type.LeftInputChanged) : new Event(time, Event.Type.RightInputChanged);
    }

    // At 0 there would be no minus sign, so a run that begins with the brake would be read as one that begins with the gas.
    private static void Write(BinaryWriter writer, in Event change) => writer.Write(
        change.Kind == Event.Type.RightInputChanged ? change.Time : -MathF.Max(change.Time, float.Epsilon));
}
