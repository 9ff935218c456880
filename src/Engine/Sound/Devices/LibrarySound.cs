/*
 * Plays through Raylib's audio device. Play opens it, hands the library a callback that passes
 * each native buffer on to fill, and then only waits until the end is signalled or the callback
 * falls silent. The two threads share one flag.
 */
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>The drawing library's sound device, which asks for samples on a thread of its own.</summary>
internal sealed unsafe class LibrarySound : ISoundDevice
{
    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate void Ask(float* samples, uint frames);

    private const int k_patience = 2000;        // milliseconds

    // The library plays what stands in the middle this much quieter.
    private const float k_middle = 0.6875f;

    private volatile bool m_hasAsked;

    public bool Play(Fill fill, ManualResetEventSlim end)
    {
        if (!Open()) return false;
        Ask ask = (samples, frames) =>
        {
            m_hasAsked = true;
            fill(new Span<float>(samples, (int)frames * 2));
        };
        var stream = Begin(ask);
        // Cleared before each wait: if no callback has set it again within two seconds, the device
        // counts as lost.
        do m_hasAsked = false;
        while (!end.Wait(k_patience) && m_hasAsked);
        Thread.Sleep(ISoundDevice.k_lastFade);
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
        // The library holds only a bare pointer, which the garbage collector can't see, so the
        // delegate must outlive the stream.
        GC.KeepAlive(ask);
        return true;
    }

    private static bool Open()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        return Raylib.IsAudioDeviceReady();
    }

    private static AudioStream Begin(Ask ask)
    {
        var stream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, (delegate* unmanaged[Cdecl]<void*, uint, void>)Marshal.GetFunctionPointerForDelegate(ask));
        // About 1.45, which cancels k_middle.
        Raylib.SetAudioStreamVolume(stream, 1 / k_middle);
        Raylib.PlayAudioStream(stream);
        return stream;
    }
}
