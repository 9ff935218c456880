using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Whatever is built leaves much memory behind that is free and still the program's: garbage, what the shaders' compiler needed, decoded files.
/// A moment later, while the player looks around, it goes back to the system.
/// </summary>
public sealed unsafe class Housekeeping
{
    private const double k_aMoment = 1.5;       // seconds

    private long? m_asked;

    /// <summary>After something large has been built.</summary>
    public void Ask() => m_asked = Stopwatch.GetTimestamp();

    /// <summary>On the window's thread, between two pictures.</summary>
    internal void Look()
    {
        if (m_asked is not { } asked || Stopwatch.GetElapsedTime(asked).TotalSeconds < k_aMoment) return;
        m_asked = null;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);
        if (GraphicsCard.Find("glReleaseShaderCompiler") is not 0 and var release) ((delegate* unmanaged<void>)release)();
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint system) && NativeLibrary.TryGetExport(system, "malloc_trim", out nint trim))
            ((delegate* unmanaged<nuint, int>)trim)(0);
    }
}
