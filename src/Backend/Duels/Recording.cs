using System.Text;

namespace BobbleRally.Backend.Duels;

/// <summary>
/// A run that was driven once, as games record it. It can be driven again a little faster or slower, or end on the way: then games show
/// how the vehicle comes to grief there.
/// </summary>
public sealed class Recording
{
    // Version, flags, vehicle, its prestige, version of the track, way, time; then the poses.
    private const int k_vehicle = 2, k_way = 5, k_headerNumbers = 7, k_posesAt = 32, k_poseSize = 20, k_eventSize = 4;

    private readonly byte[] m_ghost;
    private readonly int m_poses;

    /// <param name="ghost">One that says itself how far and how long it goes. Many don't.</param>
    public Recording(byte[] ghost)
        : this(BitConverter.ToInt32(ghost, k_way * sizeof(int)), BitConverter.ToSingle(ghost, (k_way + 1) * sizeof(int)), ghost) { }

    /// <param name="distance">In metres.</param>
    /// <param name="time">In seconds.</param>
    public Recording(int distance, double time, byte[] ghost)
    {
        Distance = distance;
        Time = time;
        m_ghost = ghost;
        m_poses = BitConverter.ToInt32(ghost, k_headerNumbers * sizeof(int));
    }

    public int Distance { get; }
    public double Time { get; }
    public int Vehicle => BitConverter.ToInt32(m_ghost, k_vehicle * sizeof(int));

    /// <summary>From a file that describes a run, and then holds its recording.</summary>
    public static Recording Read(string path)
    {
        using var reader = new BinaryReader(File.OpenRead(path), Encoding.UTF8);
        reader.ReadInt32();                                             // version
        int distance = reader.ReadInt32();
        float time = reader.ReadSingle();
        for (int i = 0; i < 2; i++) reader.ReadString();                // name and face
        for (int i = 0; i < 2; i++) reader.ReadInt32();                 // kind, and version of the track
        return new(distance, time, reader.ReadBytes(reader.ReadInt32()));
    }

    /// <param name="pace">Of its time; less is faster.</param>
    /// <param name="distance">Where it ends, in metres, unless it has ended before.</param>
    internal (DuelRun Run, byte[] Ghost) Drive(double pace, int distance = int.MaxValue)
    {
        int poses = distance >= Distance ? m_poses : CountPoses(distance);
        // As games count it, and in hundredths of a second: both players have to see the same.
        double time = Math.Round((poses == m_poses ? Time : Number(k_posesAt + (poses - 1) * k_poseSize)) * pace, 2);
        var run = new DuelRun(Math.Min(distance, Distance), time, Vehicle);
        return (run, Write(run, poses, pace));
    }

    // Up to the first one that is so far.
    private int CountPoses(int distance)
    {
        int poses = 1;
        while (poses < m_poses && Number(k_posesAt + (poses - 1) * k_poseSize + sizeof(float)) < distance) poses++;
        return poses;
    }

    private byte[] Write(DuelRun run, int poses, double pace)
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes);
        writer.Write(m_ghost, 0, k_way * sizeof(int));
        writer.Write((int)run.Distance);
        writer.Write((float)run.Seconds);
        writer.Write(poses);
        for (int i = 0; i < poses; i++)
        {
            int at = k_posesAt + i * k_poseSize;
            writer.Write((float)(Number(at) * pace));
            writer.Write(m_ghost, at + sizeof(float), k_poseSize - sizeof(float));
        }
        var events = Events().Select(time => (float)(time * pace)).Where(time => Math.Abs(time) <= run.Seconds).ToList();
        writer.Write(events.Count);
        foreach (float time in events) writer.Write(time);
        return bytes.ToArray();
    }

    // When each pedal was pressed or let go. Those of the left one are below 0.
    private IEnumerable<float> Events()
    {
        int at = k_posesAt + m_poses * k_poseSize, count = BitConverter.ToInt32(m_ghost, at);
        return Enumerable.Range(0, count).Select(i => Number(at + sizeof(int) + i * k_eventSize));
    }

    private float Number(int at) => BitConverter.ToSingle(m_ghost, at);
}
