using System.Runtime.InteropServices;

/// <summary>Damage to the real program: .NET runs this in its process, before the program itself, when a test asks for it.</summary>
internal static class StartupHook
{
    public const string Fault = "BOBBLE_RALLY_FAULT", NoContent = "no content", BreakableThread = "breakable thread", ClosedTerminal = "closed terminal";

    /// <summary>Behind it stand a number and a part of the log: so many times, whoever writes that fails.</summary>
    public const string BreakingLine = "breaking line: ";

    private static PosixSignalRegistration? s_registration;

    public static void Initialize()
    {
        string? fault = Environment.GetEnvironmentVariable(Fault);
        if (fault == NoContent) AppContext.SetData("APP_CONTEXT_BASE_DIRECTORY", "/nowhere/");
        // Whatever is written there fails, too.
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
