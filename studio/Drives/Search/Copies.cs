using System.Runtime.InteropServices;

namespace BobbleRally.Studio;

/// <summary>
/// Processes that copy themselves, as only Linux lets them: a copy goes on from the same moment with all that the other had in its memory, and both share it
/// as long as neither changes it. Each waits until it is called, and none outlives the first.
/// </summary>
internal static partial class Copies
{
    private const int k_call = 10, k_end = 9, k_ofChildren = 17, k_none = 0;       // signals
    private const int k_add = 0, k_takeOverOrphans = 36;
    private const int k_patience = 2;                                              // seconds, then it looks whether the first is still there

    private static readonly ulong[] s_calls = [1ul << (k_call - 1), .. new ulong[15]];
    private static readonly int s_first = getpid();

    /// <summary>The number of this process: the runtime would name that of the first.</summary>
    public static int Current => getpid();

    /// <summary>Starts the first copy. Whatever goes wrong in any of them ends all.</summary>
    public static void Start(Action work)
    {
        _ = sigprocmask(k_add, s_calls, 0);         // a call is kept until the process waits for it
        _ = signal(k_ofChildren, 1);                // and the system forgets a copy that has ended
        _ = prctl(k_takeOverOrphans, 1, 0, 0, 0);
        if (!Make()) return;
        try
        {
            work();
        }
        catch (Exception error)
        {
            Console.Error.WriteLine(error);
            End(s_first);
        }
        Exit();
    }

    /// <summary>True in the copy.</summary>
    public static bool Make() => fork() == 0;

    public static void Call(int process) => _ = kill(process, k_call);

    public static void End(int process) => _ = kill(process, k_end);

    public static void WaitForCall()
    {
        while (sigtimedwait(s_calls, 0, new Duration(k_patience, 0)) != k_call)
            if (kill(s_first, k_none) != 0) Exit();
    }

    /// <summary>At once: what a process does when it ends belongs to the first one alone.</summary>
    public static void Exit() => _exit(0);

    private readonly record struct Duration(nint Seconds, nint Nanoseconds);

    [LibraryImport("libc")] private static partial int fork();
    [LibraryImport("libc")] private static partial int getpid();
    [LibraryImport("libc")] private static partial int kill(int process, int signal);
    [LibraryImport("libc")] private static partial nint signal(int signal, nint handler);
    [LibraryImport("libc")] private static partial int sigprocmask(int how, ulong[] signals, nint before);
    [LibraryImport("libc")] private static partial int sigtimedwait(ulong[] signals, nint info, in Duration longest);
    [LibraryImport("libc")] private static partial int prctl(int what, nint first, nint second, nint third, nint fourth);
    [LibraryImport("libc")] private static partial void _exit(int code);
}
