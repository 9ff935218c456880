using System.Runtime.InteropServices;

/// <summary>Breaks the real program in several ways. If a test wants it, .NET runs this code before the program.</summary>
internal static class StartupHook
{
    public const string Fault = "BOBBLE_RALLY_FAULT", NoContent = "no content", BreakableThread = "breakable thread";

    /// <summary>Followed by a number and a part of a line in the log. Writing such a line fails that many times.</summary>
    public const string BreakingLine = "breaking line: ";

    private static PosixSignalRegistration? s_registration;

    public static void Initialize()
    {
        string? fault = Environment.GetEnvironmentVariable(Fault);
        if (fault == NoContent) AppContext.SetData("APP_CONTEXT_BASE_DIRECTORY", "/nowhere/");
        if (fault?.StartsWith(BreakingLine, StringComparison.Ordinal) == true)
            new Thread(() => TakeOverFromGame(new BreakingLog(fault[(BreakingLine.Length + 2)..], fault[BreakingLine.Length] - '0'))).Start();
        if (fault == BreakableThread && !OperatingSystem.IsWindows()) s_registration = PosixSignalRegistration.Create(PosixSignal.SIGWINCH, _ => Break());
    }

    // The first thing that the game does is to take over the output itself.
    private static void TakeOverFromGame(TextWriter log)
    {
        for (var before = Console.Out; Console.Out == before; ) Thread.Sleep(1);
        Console.SetOut(log);
    }

    private static void Break() => throw new InvalidOperationException("Broken on purpose");

    private sealed class BreakingLog(string part, int times) : StringWriter
    {
        public override void WriteLine(string? value)
        {
            if (value!.Contains(part) && times-- > 0) Break();
        }
    }
}
