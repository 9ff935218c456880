/*
 * Turns a ghost with its name and result into bytes and back, and leaves the disk work to the
 * world's reader and writer. Saving runs from Serialise to ToBytes; loading runs through
 * Understand and Deserialise to Read, which fills this same object. ToBytes and Read have to agree
 * on the order of the fields.
 */
using System.Text;
using Engine;

namespace BobbleRally;

public sealed partial class ReplayDescription
{
    /// <summary>
    /// Reading also accepts 10001, which has no track version; it then becomes 0.
    /// </summary>
    public const int k_version = 10002;

    /// <summary>
    /// Writes the ghost to a file, or reads it from there. If the file is damaged, its previous version is read. False
    /// when there is no ghost to write or read.
    /// </summary>
    public bool Serialise(bool write, string fileName)
    {
        var file = new SafeFile(fileName);
        if (write)
        {
            // The bytes are made before the writer is called, so later changes to this object
            // don't reach them.
            if (GhostData.Length > 0) World.Current.DiskWriter.Write(file, ToBytes());
            return GhostData.Length > 0;
        }
        return World.Current.DiskReader.Read(file, Understand) != null;
    }

    /// <summary>False, without changing anything, if the stream holds no complete ghost.</summary>
    public bool Deserialise(Stream stream)
    {
        using var reader = new BinaryReader(stream, Encoding.UTF8, leaveOpen: true);
        try
        {
            int version = reader.ReadInt32();
            if (version is not (k_version or k_version - 1)) return false;
            Read(reader, hasTrackVersion: version == k_version);
            return true;
        }
        catch (Exception error) when (error.IsDamage())
        {
            BraskCore.LogError($"Unexpected end of stream encountered reading replay file: {error.Message}");
            return false;
        }
    }

    /// <summary>
    /// Throws where Deserialise returns false, so that the disk reader learns that the content is
    /// unusable.
    /// </summary>
    private ReplayDescription Understand(byte[] content) =>
        Deserialise(new MemoryStream(content)) ? this : throw new InvalidDataException("It holds no complete ghost.");

    /// <summary>
    /// Everything goes into locals first. The properties are set only once the recording has proved
    /// readable, so an exception on the way leaves the object as it was.
    /// </summary>
    private void Read(BinaryReader reader, bool hasTrackVersion)
    {
        int distance = reader.ReadInt32();
        float time = reader.ReadNumber();
        string name = reader.ReadString();
        string avatar = reader.ReadString();
        int type = reader.ReadInt32();
        int trackVersion = hasTrackVersion ? reader.ReadInt32() : 0;
        byte[] ghost = reader.ReadBytes(reader.ReadCount(1));
        if (RaceRecorder.ExtractData(ghost) == null) throw new InvalidDataException("The ghost can't be read.");
        DistanceCovered = distance;
        TimeTaken = time;
        DisplayName = name;
        AvatarInfo = avatar;
        ReplayType = (ReplayManager.ReplayType)type;
        TrackVersion = trackVersion;
        GhostData = ghost;
    }

    /// <summary>
    /// With the name "PB" and the avatar "NONE", 32 bytes precede the recording: six numbers of 4
    /// bytes, and 3 + 5 for the strings with their length bytes.
    /// </summary>
    internal byte[] ToBytes()
    {
        using var bytes = new MemoryStream();
        using var writer = new BinaryWriter(bytes, Encoding.UTF8);
        writer.Write(k_version);
        writer.Write(DistanceCovered);
        writer.Write(TimeTaken);
        writer.Write(DisplayName);
        writer.Write(AvatarInfo);
        writer.Write((int)ReplayType);
        writer.Write(TrackVersion);
        writer.Write(GhostData.Length);
        writer.Write(GhostData);
        return bytes.ToArray();
    }
}
