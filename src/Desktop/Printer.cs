using System.Collections.Concurrent;

namespace BobbleRally.Desktop;

/// <summary>
/// Prints on a thread of its own. A terminal that the player has stopped, or a launcher that never reads what the game prints, takes no more lines at
/// some point, and no frame may wait for that. Lines that find no room are left out.
/// </summary>
internal static class Printer
{
    private const int k_most = 1000;

    private static readonly TimeSpan s_patience = TimeSpan.FromSeconds(1);
    private static readonly BlockingCollection<(TextWriter Place, string Text)> s_lines = new(k_most);
    private static int s_numWaiting;

    static Printer() => new Thread(Work) { Name = "Printer", IsBackground = true }.Start();

    /// <summary>From any thread.</summary>
    public static void Print(TextWriter place, string text)
    {
        Interlocked.Increment(ref s_numWaiting);
        if (!s_lines.TryAdd((place, text))) Interlocked.Decrement(ref s_numWaiting);
    }

    /// <summary>To be called before the program ends: what is still to be printed would be lost.</summary>
    public static void Finish() => SpinWait.SpinUntil(static () => Volatile.Read(ref s_numWaiting) == 0, s_patience);

    private static void Work()
    {
        foreach (var (place, text) in s_lines.GetConsumingEnumerable())
        {
            try { place.WriteLine(text); }
            catch (IOException) { }         // the terminal may be closed by now, or the disk be full on which its texts are kept
            Interlocked.Decrement(ref s_numWaiting);
        }
    }
}
