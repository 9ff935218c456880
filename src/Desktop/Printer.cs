using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Text;

namespace BobbleRally.Desktop;

/// <summary>
/// Writes what the program prints on a thread of its own. A terminal that its player has stopped, or a launcher that reads nothing, would hold up the game:
/// what they don't take in time is left out.
/// </summary>
internal sealed partial class Printer : TextWriter
{
    private const int k_most = 1000;

    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(1);

    private readonly BlockingCollection<string> m_texts = new(k_most);
    private readonly Stream m_place;
    private int m_waiting, m_leftOut;

    public Printer(Stream place)
    {
        m_place = place;
        new Thread(Work) { IsBackground = true, Name = "Printer" }.Start();
    }

    public override Encoding Encoding => Encoding.UTF8;

    /// <summary>From now on, everything that is printed goes this way.</summary>
    public static void TakeOver()
    {
        if (!OperatingSystem.IsWindows()) FillGaps();
        var output = new Printer(IsOurs(1) ? Console.OpenStandardOutput() : Stream.Null);
        var errors = new Printer(IsOurs(2) ? Console.OpenStandardError() : Stream.Null);
        Console.SetOut(output);
        Console.SetError(errors);
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            output.Finish();
            errors.Finish();
        };
    }

    public override void Write(char letter) => Write(letter.ToString());

    public override void WriteLine(string? text) => Write(text + Environment.NewLine);

    public override void Write(string? text)
    {
        if (string.IsNullOrEmpty(text)) return;
        Interlocked.Increment(ref m_waiting);
        if (m_texts.TryAdd(text)) return;
        Interlocked.Decrement(ref m_waiting);
        Interlocked.Increment(ref m_leftOut);
    }

    /// <summary>Gives whoever reads it a last moment for the rest.</summary>
    public void Finish() => SpinWait.SpinUntil(() => Volatile.Read(ref m_waiting) <= 0, s_patience);

    private void Work()
    {
        foreach (string text in m_texts.GetConsumingEnumerable())
        {
            if (Interlocked.Exchange(ref m_leftOut, 0) is var lines and > 0) Put($"(Nobody has read what came here: {lines} more.){Environment.NewLine}");
            Put(text);
            Interlocked.Decrement(ref m_waiting);
        }
    }

    // The terminal may be closed by now, or the disk be full on which its texts are kept.
    private void Put(string text)
    {
        byte[] bytes = Encoding.GetBytes(text);
        try { m_place.Write(bytes, 0, bytes.Length); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }
    }

    // Who starts a program can close its outputs. Then the next files that it opens get their numbers, and what libraries print would land in a saved game.
    private static void FillGaps()
    {
        const int ReadAndWrite = 2, LastOutput = 2;
        while (Open("/dev/null", ReadAndWrite) is >= 0 and <= LastOutput) { }
    }

    // .NET may have been faster than that. What it has opened itself ends with this program; an output of others' doesn't.
    private static bool IsOurs(int output)
    {
        const int GetFlags = 1, EndsWithProgram = 1;
        return OperatingSystem.IsWindows() || (Control(output, GetFlags) & EndsWithProgram) == 0;
    }

    [LibraryImport("libc", EntryPoint = "open", StringMarshalling = StringMarshalling.Utf8)] private static partial int Open(string path, int flags);
    [LibraryImport("libc", EntryPoint = "fcntl")] private static partial int Control(int file, int command);
}
