namespace BobbleRally;

/// <summary>Reading files and replies that may be cut off or say anything.</summary>
internal static class BinaryReading
{
    // No race is so long, in metres or seconds, and physics would never recover from such a number.
    private const float k_furthest = 1e6f;

    /// <summary>A place, an angle or a time of a race.</summary>
    /// <exception cref="InvalidDataException"/>
    public static float ReadNumber(this BinaryReader reader) =>
        reader.ReadSingle() is >= -k_furthest and <= k_furthest and var number ? number : throw new InvalidDataException("No number of a race.");

    /// <summary>How many things of a size follow. More than there is room for are none at all.</summary>
    /// <exception cref="InvalidDataException"/>
    public static int ReadCount(this BinaryReader reader, int size, int most = int.MaxValue)
    {
        int count = reader.ReadInt32();
        long left = reader.BaseStream.Length - reader.BaseStream.Position;
        return count >= 0 && count <= most && count * (long)size <= left ? count : throw new InvalidDataException($"{count} things of {size} bytes in {left}.");
    }

    /// <summary>The file is to blame, and not the program.</summary>
    public static bool IsDamage(this Exception error) =>
        error is IOException or InvalidDataException or FormatException or ArgumentException or UnauthorizedAccessException;
}
