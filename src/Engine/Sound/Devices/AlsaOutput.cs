using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The sound card of a Linux without a sound server.</summary>
internal sealed unsafe partial class AlsaOutput : ILinuxOutput
{
    private const string k_library = "libasound.so.2";
    private const int k_playback = 0, k_float = 14, k_interleaved = 3, k_latency = 60_000;      // microseconds

    private readonly nint m_card;

    private AlsaOutput(nint card) => m_card = card;

    /// <summary>None if there is no card or another program has it.</summary>
    public static AlsaOutput? Open()
    {
        try
        {
            // Where there is no card, the library writes thirty lines about that, and the player needs one.
            snd_lib_error_set_handler(&Ignore);
            if (snd_pcm_open(out nint card, "default", k_playback, 0) < 0) return null;
            var output = new AlsaOutput(card);
            if (snd_pcm_set_params(card, k_float, k_interleaved, 2, Mixer.Rate, 1, k_latency) == 0) return output;
            output.Dispose();
        }
        catch (DllNotFoundException) { }
        return null;
    }

    /// <summary>Goes on by itself after a moment without samples, and after the machine has slept.</summary>
    public bool Write(float[] samples)
    {
        fixed (float* start = samples)
            for (nint done = 0, frames = samples.Length / 2; done < frames;)
            {
                nint written = snd_pcm_writei(m_card, start + done * 2, (nuint)(frames - done));
                if (written >= 0) done += written;
                else if (snd_pcm_recover(m_card, (int)written, 1) < 0) return false;
            }
        return true;
    }

    public void Dispose() => snd_pcm_close(m_card);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore() { }

    [LibraryImport(k_library)] private static partial void snd_lib_error_set_handler(delegate* unmanaged[Cdecl]<void> handler);
    [LibraryImport(k_library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int snd_pcm_open(out nint card, string name, int direction, int mode);
    [LibraryImport(k_library)]
    private static partial int snd_pcm_set_params(nint card, int format, int access, uint channels, uint rate, int resamples, uint latency);
    [LibraryImport(k_library)] private static partial nint snd_pcm_writei(nint card, float* samples, nuint frames);
    [LibraryImport(k_library)] private static partial int snd_pcm_recover(nint card, int error, int isSilent);
    [LibraryImport(k_library)] private static partial void snd_pcm_close(nint card);
}
