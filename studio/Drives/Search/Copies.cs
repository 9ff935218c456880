using System.Runtime.InteropServices;

namespace BobbleRally.Studio;

/// <summary>
/// Processes that copy themselves, as only Linux lets them: a copy goes on from the same moment with all that the other had in its memory, and both share it
/// as long as neither changes it. Each waits until it is called, and ends when nobody does.
/// </summary>
internal static partial class Copies
{
    private const int k_call = 10, k_end = 9, k_ofChildren = 17;       // signals
    private const int k_add = 0, k_takeOverOrphans = 36;
    private const int k_patience = 60;                                 // seconds

    private static readonly ulong[] s_calls = [1ul << (k_call - 1), .. new ulong[15]];

    /// <summary>Before the first copy: a call is kept until somebody waits for it, and whoever has ended needs no burial.</summary>
    public static void Prepare()
    {
        _ = sigprocmask(k_add, s_calls, 0);
        _ = signal(k_ofChildren, 1);
        _ = prctl(k_takeOverOrphans, 1, 0, 0, 0);
    }

    /// <summary>The number of this process: the runtime would name that of the first.</summary>
    public static int Current => getpid();

    /// <summary>True in the copy.</summary>
    public static bool Make() => fork() == 0;

    public static void Call(int process) => _ = kill(process, k_call);

    public static void End(int process) => _ = kill(process, k_end);

    public static void WaitForCall()
    {
        if (sigtimedwait(s_calls, 0, new Duration(k_patience, 0)) != k_call) Exit();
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
