/*
 * Plays through PulseAudio's simple interface. Open connects and yields an object only if it gets
 * a stream; Write then hands over whole blocks until one fails, and Dispose frees the stream.
 * LinuxSound tries this before the sound card.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The sound server of nearly all Linux desktops. PipeWire speaks its language, too.</summary>
internal sealed unsafe partial class PulseOutput : ILinuxOutput
{
    private const string k_library = "libpulse-simple.so.0";
    private const int k_playback = 1, k_float = 5;
    /// <summary>
    /// In bytes: 48,000 frames of 8 bytes for 60 ms make 23,040. The largest uint leaves a value to
    /// the server.
    /// </summary>
    private const uint k_latency = Mixer.Rate * k_frame * 60 / 1000, k_frame = 2 * sizeof(float), k_any = uint.MaxValue;

    private readonly nint m_stream;

    private PulseOutput(nint stream) => m_stream = stream;

    /// <summary>None if no server answers.</summary>
    public static PulseOutput? Open(string title)
    {
        var format = new Format { Kind = k_float, Rate = Mixer.Rate, Channels = 2 };
        var room = new Room { Most = k_any, Wanted = k_latency, Before = k_any, Least = k_any, Recorded = k_any };
        // A null server means the default one. A missing library counts like a missing server, so
        // the caller can try the card.
        try { return pa_simple_new(null, title, k_playback, null, title, format, 0, room, out _) is var stream and not 0 ? new PulseOutput(stream) : null; }
        catch (DllNotFoundException) { return null; }
    }

    public bool Write(float[] samples) => pa_simple_write(m_stream, samples, (nuint)samples.Length * sizeof(float), out _) == 0;

    /// <summary>
    /// Drops what is still in store, so the last fade must be written before.
    /// </summary>
    public void Dispose() => pa_simple_free(m_stream);

    /// <summary>
    /// Read by native code: the order and types of the fields must stay.
    /// </summary>
    private struct Format
    {
        public int Kind;
        public uint Rate;
        public byte Channels;
    }

    // How many bytes the server keeps in store.
    private struct Room
    {
        public uint Most, Wanted, Before, Least, Recorded;
    }

    [LibraryImport(k_library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint pa_simple_new(string? server, string program, int direction, string? device, string stream, in Format format, nint channels,
        in Room room, out int error);
    [LibraryImport(k_library)] private static partial int pa_simple_write(nint stream, float[] samples, nuint bytes, out int error);
    [LibraryImport(k_library)] private static partial void pa_simple_free(nint stream);
}
