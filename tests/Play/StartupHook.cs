using System.Runtime.InteropServices;

/// <summary>Breaks the real program in several ways. If a test wants it, .NET runs this code before the program.</summary>
internal static class StartupHook
{
    public const string Fault = "BOBBLE_RALLY_FAULT", NoContent = "no content", BreakableThread = "breakable thread";

    /// <summary>Followed by digits and a part of a line in the log, as in "101 Hello": writing such a line fails the first and the third time.</summary>
    public const string BreakingLine = "breaking line: ";

    private static PosixSignalRegistration? s_registration;

    public static void Initialize()
    {
        string? fault = Environment.GetEnvironmentVariable(Fault);
        if (fault == NoContent) AppContext.SetData("APP_CONTEXT_BASE_DIRECTORY", "/nowhere/");
        if (fault?.StartsWith(BreakingLine, StringComparison.Ordinal) == true && fault[BreakingLine.Length..].Split(' ', 2) is [var times, var part])
            new Thread(() => TakeOverFromGame(new BreakingLog(part, new(times)))).Start();
        if (fault == BreakableThread && !OperatingSystem.IsWindows()) s_registration = PosixSignalRegistration.Create(PosixSignal.SIGWINCH, _ => Break());
    }

    // The first thing that the game does is to take over the output itself.
    private static void TakeOverFromGame(TextWriter log)
    {
        for (var before = Console.Out; Console.Out == before; ) Thread.Sleep(1);
        Console.SetOut(log);
    }

    private static void Break() => throw new InvalidOperationException("Broken on purpose");

    private sealed class BreakingLog(string part, Queue<char> times) : StringWriter
    {
        public override void WriteLine(string? value)
        {
            if (value!.Contains(part) && times.TryDequeue(out char time) && time == '1') Break();
        }
    }
}
