using System.Diagnostics;
using System.Runtime;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Whatever is built leaves much memory behind that is free and still the program's: garbage, what the shaders' compiler needed, decoded files.
/// While no race is being driven, it goes back to the system.
/// </summary>
public sealed unsafe class Housekeeping
{
    // Of the GNU C library, which other systems don't have.
    private const string k_library = "libc.so.6";
    private const int k_mostKept = -1, k_largeFrom = -3, k_mostHeaps = -8;
    private const int k_keptAtStart = 32 << 20, k_kept = 4 << 20;       // bytes; as much a driver takes and frees from picture to picture

    private const double k_aMoment = 1.5;       // seconds
    private const long k_worthIt = 4 << 20;     // bytes
    private const long k_firstGarbage = 32 << 20;

    private double? m_wait;
    private long m_asked;
    private long m_lastAllocated;

    /// <summary>
    /// Before other threads begin: what is large goes back to the system as soon as it is free, and threads that only read files share their
    /// memory. All else stays until the first look, because a graphics driver that starts asks for it again and again.
    /// </summary>
    internal static void Prepare()
    {
        SetMemory(k_largeFrom, 128 << 10);
        SetMemory(k_mostHeaps, 2);
        SetMemory(k_mostKept, k_keptAtStart);
    }

    /// <summary>Until the first look, because the player waits. It stops the game's threads for a moment, but not one that opens a window.</summary>
    internal static void LetGarbageLie() => Task.Factory.StartNew(
        static () => GCSettings.LatencyMode != GCLatencyMode.NoGCRegion && GC.TryStartNoGCRegion(k_firstGarbage),
        default, TaskCreationOptions.LongRunning, TaskScheduler.Default);

    /// <summary>
    /// True while the player drives and would feel it. Then only pictures go that have been painted, and what the shaders' compiler keeps in the
    /// hope of more (6 MB with some drivers). All else stays until the next request.
    /// </summary>
    public Func<bool> IsUnwelcome { get; set; } = static () => false;

    /// <summary>After something large has been built or shown.</summary>
    /// <param name="atOnce">The player waits anyway.</param>
    public void Ask(bool atOnce = false)
    {
        m_wait = atOnce ? 0 : k_aMoment;
        m_asked = Stopwatch.GetTimestamp();
    }

    /// <summary>On the window's thread, between two pictures.</summary>
    internal void Look(Resources resources, WorldRenderer renderer)
    {
        if (m_wait is not { } wait || Stopwatch.GetElapsedTime(m_asked).TotalSeconds < wait) return;
        m_wait = null;
        bool isNewStage = wait == 0, isUnwelcome = !isNewStage && IsUnwelcome();
        resources.ForgetDecoded(keepsNew: isUnwelcome, isNewStage);
        if (isNewStage) renderer.Sweep(isNewStage);
        if (GraphicsCard.Find("glReleaseShaderCompiler") is not 0 and var release) ((delegate* unmanaged<void>)release)();
        if (isUnwelcome || GC.GetTotalAllocatedBytes() < m_lastAllocated + k_worthIt) return;
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive);         // from now on garbage is collected as usual, too
        m_lastAllocated = GC.GetTotalAllocatedBytes();
        SetMemory(k_mostKept, k_kept);
        if (Find("malloc_trim") is not 0 and var trim) ((delegate* unmanaged<nuint, int>)trim)(0);
    }

    private static void SetMemory(int what, int value)
    {
        if (Find("mallopt") is not 0 and var set) ((delegate* unmanaged<int, int, int>)set)(what, value);
    }

    private static nint Find(string function) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad(k_library, out nint library) && NativeLibrary.TryGetExport(library, function, out nint found) ? found
            : 0;
}
