using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine;

/// <summary>
/// Raylib takes the whole program with it when the system refuses to open a window for OpenGL 3.3. It reports the refusal before that, and no
/// exception finds a way through its code: the one thrown here reaches only the handlers of uncaught exceptions, which write the game's last words.
/// </summary>
internal sealed unsafe class Refusal : IDisposable
{
    // No OpenGL, none of this version, none with such pixels.
    private static readonly string[] s_errors = ["Error: 65542", "Error: 65543", "Error: 65545"];

    public Refusal() => Raylib.SetTraceLogCallback(&Hear);

    public void Dispose() => Raylib.SetTraceLogCallback(null);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hear(int level, sbyte* text, sbyte* values)
    {
        string message = Logging.GetLogMessage((nint)text, (nint)values);
        if (s_errors.Any(message.Contains)) throw new NoDisplayException("The window can't be opened: the display offers no OpenGL 3.3.");
        Console.WriteLine(message);
    }
}
