using System.Buffers.Binary;
using System.IO.Compression;

namespace Engine;

/// <summary>
/// Looks through a PNG file that may be anything at all, before it is decoded. The decoder takes as much memory as such a file asks for, which needn't
/// have to do with the size of its picture.
/// </summary>
internal static class PngCheck
{
    private const int k_signature = 8, k_chunkHead = 8, k_checksum = 4;

    /// <returns>Whether its pixels are as many as its size says, or fewer.</returns>
    public static bool IsHonest(byte[] file, int width, int height)
    {
        // As many bytes for each pixel as there can be, and one for each row. Some pictures come in seven passes, with twice as many rows.
        long most = 8L * width * height + 4L * height + 16;
        using var packed = new MemoryStream();
        if (!GatherPixels(file, packed)) return false;
        packed.Position = 0;
        using var pixels = new ZLibStream(packed, CompressionMode.Decompress);
        byte[] part = new byte[16 * 1024];
        for (int count; (count = pixels.Read(part)) > 0;)
            if ((most -= count) < 0) return false;
        return true;
    }

    // Other parts without which there is no picture don't exist, except for those with which a decoder reads the pixels in another way.
    private static bool GatherPixels(ReadOnlySpan<byte> file, Stream packed)
    {
        for (var rest = file[k_signature..]; rest.Length >= k_chunkHead + k_checksum;)
        {
            uint length = BinaryPrimitives.ReadUInt32BigEndian(rest);
            if (length > rest.Length - k_chunkHead - k_checksum) return false;
            var kind = rest[4..k_chunkHead];
            if (kind.SequenceEqual("IEND"u8)) return true;
            if (kind.SequenceEqual("IDAT"u8)) packed.Write(rest.Slice(k_chunkHead, (int)length));
            else if (char.IsAsciiLetterUpper((char)kind[0]) && !kind.SequenceEqual("IHDR"u8) && !kind.SequenceEqual("PLTE"u8)) return false;
            rest = rest[(k_chunkHead + (int)length + k_checksum)..];
        }
        return false;
    }
}
