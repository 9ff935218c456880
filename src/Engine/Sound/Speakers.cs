using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>The machine's sound device. Without one the game plays on in silence.</summary>
public sealed unsafe partial class Speakers : IDisposable
{
    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate void Fill(float* samples, uint frames);

    // Milliseconds: a device that stops in the middle of the music cracks.
    private const int k_lastFade = 100;

    // Milliseconds. If a headset was unplugged or the system's sound has crashed, the device may never answer again.
    private const int k_patience = 2000;

    // Raylib plays what stands in the middle this much quieter.
    private const float k_middle = 0.6875f;

    private readonly Task m_opening;
    private Fill? m_fill;       // held here, or the collector takes it while the device still calls
    private AudioStream m_stream;

    /// <summary>The device takes its time to answer, and the game doesn't wait for it.</summary>
    public Speakers(World world) => m_opening = Task.Run(() =>
    {
        if (OpenDevice()) world.Post(() => Play(world.Audio.Mixer));
        else world.Log(LogKind.Plain, "No sound device answers: the game is silent.");
    });

    public void Dispose() => Task.Run(Close).Wait(k_patience);

    private void Close()
    {
        m_opening.Wait();
        if (!Raylib.IsAudioDeviceReady()) return;
        if (m_fill != null)
        {
            Thread.Sleep(k_lastFade);
            Raylib.UnloadAudioStream(m_stream);
        }
        Raylib.CloseAudioDevice();
    }

    private static bool OpenDevice()
    {
        SilenceLinux();
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        return Raylib.IsAudioDeviceReady();
    }

    private void Play(Mixer mixer)
    {
        m_fill = (samples, frames) => mixer.Mix(new Span<float>(samples, (int)frames * 2));
        m_stream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        nint fill = Marshal.GetFunctionPointerForDelegate(m_fill);
        Raylib.SetAudioStreamCallback(m_stream, (delegate* unmanaged[Cdecl]<void*, uint, void>)fill);
        Raylib.SetAudioStreamVolume(m_stream, 1 / k_middle);
        Raylib.PlayAudioStream(m_stream);
    }

    // Where there is no device, its sound library writes thirty lines about that, and the player needs one.
    private static void SilenceLinux()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { SetErrorHandler(&Ignore); }
        catch (DllNotFoundException) { }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore() { }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial void SetErrorHandler(delegate* unmanaged[Cdecl]<void> handler);
}
