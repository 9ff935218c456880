using System.Runtime.InteropServices;

/// <summary>Breaks the real program in several ways. If a test wants it, .NET runs this code before the program.</summary>
internal static class StartupHook
{
    public const string Fault = "BOBBLE_RALLY_FAULT", NoContent = "no content", BreakableThread = "breakable thread", ClosedTerminal = "closed terminal";

    /// <summary>Followed by a number and a part of a line in the log. Writing such a line fails that many times.</summary>
    public const string BreakingLine = "breaking line: ";

    private static PosixSignalRegistration? s_registration;

    public static void Initialize()
    {
        string? fault = Environment.GetEnvironmentVariable(Fault);
        if (fault == NoContent) AppContext.SetData("APP_CONTEXT_BASE_DIRECTORY", "/nowhere/");
        // Writing to this file always fails.
        if (fault == ClosedTerminal) Console.SetOut(new StreamWriter("/dev/full") { AutoFlush = true });
        if (fault?.StartsWith(BreakingLine, StringComparison.Ordinal) == true)
            Console.SetOut(new BreakingLog(fault[(BreakingLine.Length + 2)..], fault[BreakingLine.Length] - '0'));
        if (fault == BreakableThread && !OperatingSystem.IsWindows()) s_registration = PosixSignalRegistration.Create(PosixSignal.SIGWINCH, _ => Break());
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
