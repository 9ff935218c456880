using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Text;

namespace BobbleRally.Desktop;

/// <summary>
/// Writes what the program prints on a thread of its own. A terminal that its player has stopped, or a launcher that reads nothing, would hold up
/// the game: what they don't take in time is left out.
/// </summary>
internal sealed partial class Printer : TextWriter
{
    private const int k_most = 1000;

    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(1);

    private readonly BlockingCollection<string> m_texts = new(k_most);
    private readonly Action<byte[]> m_put;
    private int m_waiting, m_leftOut;

    /// <param name="put">May take as long as it likes.</param>
    public Printer(Action<byte[]> put)
    {
        m_put = put;
        new Thread(Work) { IsBackground = true, Name = "Printer" }.Start();
    }

    public override Encoding Encoding => Encoding.UTF8;

    /// <summary>From now on, everything that is printed goes this way.</summary>
    public static void TakeOver()
    {
        if (!OperatingSystem.IsWindows()) FillGaps();
        Printer output = new(FindOutput(1, Console.OpenStandardOutput)), errors = new(FindOutput(2, Console.OpenStandardError));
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
            if (Interlocked.Exchange(ref m_leftOut, 0) is var lines and > 0) Put($"(Nobody has read {lines} more here.){Environment.NewLine}");
            Put(text);
            Interlocked.Decrement(ref m_waiting);
        }
    }

    // The terminal may be closed by now, or the disk be full on which its texts are kept.
    private void Put(string text)
    {
        try { m_put(Encoding.GetBytes(text)); }
        catch (IOException) { }
    }

    // Except on Windows, .NET's own way would lock out all that print while one waits.
    private static Action<byte[]> FindOutput(int number, Func<Stream> open)
    {
        if (!OperatingSystem.IsWindows()) return IsOurs(number) ? bytes => PutAll(number, bytes) : static _ => { };
        var place = open();
        return bytes => place.Write(bytes, 0, bytes.Length);
    }

    private static void PutAll(int output, ReadOnlySpan<byte> bytes)
    {
        while (bytes.Length > 0 && Put(output, bytes, bytes.Length) is var written and > 0) bytes = bytes[(int)written..];
    }

    // Who starts a program can close its outputs. Then the next files that it opens get their numbers, and what libraries print would land in a
    // saved game.
    private static void FillGaps()
    {
        const int ReadAndWrite = 2, LastOutput = 2;
        while (Open("/dev/null", ReadAndWrite) is >= 0 and <= LastOutput) { }
    }

    // .NET may have been faster than that. What it has opened itself ends with this program; an output of others' doesn't.
    private static bool IsOurs(int output)
    {
        const int GetFlags = 1, EndsWithProgram = 1;
        return (Control(output, GetFlags) & EndsWithProgram) == 0;
    }

    [LibraryImport("libc", EntryPoint = "open", StringMarshalling = StringMarshalling.Utf8)] private static partial int Open(string path, int flags);
    [LibraryImport("libc", EntryPoint = "write")] private static partial nint Put(int file, ReadOnlySpan<byte> bytes, nint count);
    [LibraryImport("libc", EntryPoint = "fcntl")] private static partial int Control(int file, int command);
}
