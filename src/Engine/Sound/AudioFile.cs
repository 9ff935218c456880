// How long a sound is, from the first and last bytes of its file: a hundred times faster than decoding it.
using System.Buffers.Binary;

namespace Engine;

/// <summary>
/// Reads a block from the start of the file, picks the format by its first four bytes, and takes
/// channels, rate and length from the headers alone. For WAV that block is enough; OGG also needs
/// the last page. What can't be measured throws InvalidDataException, so a caller never gets a rate
/// of 0 from OGG.
/// </summary>
internal static class AudioFile
{
    // The last page of OGG is mostly short, and none is longer.
    private static readonly int[] s_tails = [8 << 10, 65307];

    public static (int Channels, int Rate, long Frames) Measure(string file)
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read, bufferSize: 0);
        var head = Read(stream, 0, 4096);
        if (head.AsSpan().StartsWith("RIFF"u8)) return MeasureWav(head);
        if (head.AsSpan().StartsWith("OggS"u8)) return MeasureOgg(head, ReadLastPage(stream));
        throw new InvalidDataException("it is neither WAV nor OGG");
    }

    private static (int, int, long) MeasureWav(ReadOnlySpan<byte> head)
    {
        int channels = 0, rate = 0, frameSize = 0;
        // Chunks follow the 12 bytes of the RIFF header. 24 bytes must be left, since the fmt
        // fields read below end at byte 22.
        for (int at = 12; at + 24 <= head.Length;)
        {
            var chunk = head[at..];
            uint size = BinaryPrimitives.ReadUInt32LittleEndian(chunk[4..]);
            if (chunk.StartsWith("fmt "u8))
            {
                channels = BinaryPrimitives.ReadUInt16LittleEndian(chunk[10..]);
                rate = BinaryPrimitives.ReadInt32LittleEndian(chunk[12..]);
                frameSize = BinaryPrimitives.ReadUInt16LittleEndian(chunk[20..]);
            }
            // 176400 bytes of 16-bit stereo, at 4 bytes a frame, are 44100 frames.
            if (chunk.StartsWith("data"u8) && rate > 0 && frameSize > 0) return (channels, rate, size / frameSize);
            // Chunks are padded to even sizes: one of 5 bytes moves on by 8 + 6. The cap keeps a
            // huge size from overflowing the int, and still ends the loop.
            at += 8 + (int)Math.Min(size + (size & 1), (uint)head.Length);
        }
        throw new InvalidDataException("its format isn't at the start of the file");
    }

    private static (int, int, long) MeasureOgg(ReadOnlySpan<byte> head, ReadOnlySpan<byte> lastPage)
    {
        int format = head.IndexOf("\u0001vorbis"u8);
        if (format < 0 || lastPage.Length < 14) throw new InvalidDataException("it holds no Vorbis sound");
        int rate = BinaryPrimitives.ReadInt32LittleEndian(head[(format + 12)..]);
        if (rate <= 0) throw new InvalidDataException("it has no sample rate");
        // The page's granule position, 8 bytes from byte 6, counts the frames up to its end; hence
        // the 14 bytes demanded above.
        return (head[format + 11], rate, BinaryPrimitives.ReadInt64LittleEndian(lastPage[6..]));
    }

    private static ReadOnlySpan<byte> ReadLastPage(FileStream stream)
    {
        foreach (int length in s_tails)
        {
            byte[] tail = Read(stream, stream.Length - length, length);
            if (tail.AsSpan().LastIndexOf("OggS"u8) is >= 0 and var start) return tail.AsSpan(start);
        }
        return [];
    }

    private static byte[] Read(FileStream stream, long from, int count)
    {
        // A file shorter than the tail is read from its start.
        stream.Position = Math.Max(from, 0);
        var bytes = new byte[Math.Min(count, stream.Length - stream.Position)];
        stream.ReadExactly(bytes);
        return bytes;
    }
}
