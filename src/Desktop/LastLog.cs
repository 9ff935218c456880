using System.Text.RegularExpressions;
using Engine;

namespace BobbleRally.Desktop;

/// <summary>Prints the log, and keeps its end for the day on which the game breaks.</summary>
internal sealed partial class LastLog
{
    private const int k_most = 100;

    private readonly Queue<string> m_messages = new();

    public string Folder { get; set; } = "";

    /// <summary>Something has failed, and the game goes on without it.</summary>
    public event Action<string>? HeardFailure;

    /// <summary>From any thread.</summary>
    public void Add(LogKind kind, string text)
    {
        (kind == LogKind.Plain ? Console.Out : Console.Error).WriteLine(text);
        lock (m_messages)
        {
            if (m_messages.Count == k_most) m_messages.Dequeue();
            m_messages.Enqueue(text);
        }
        if (kind == LogKind.Exception) HeardFailure?.Invoke(text);
    }

    /// <summary>Answers with a sentence for the player.</summary>
    public string Write(object error)
    {
        string file = Path.Combine(Folder, "last.log");
        try
        {
            lock (m_messages) File.WriteAllText(file, WithoutFolders(string.Join('\n', [.. m_messages, error, ""])));
            return $"Bobble Rally has broken down; what happened stands in {file}.";
        }
        catch (Exception) { return $"Bobble Rally has broken down: {(error as Exception)?.Message ?? error}"; }
    }

    // Players send this file to others, and their folders may carry their names.
    private static string WithoutFolders(string text) => Folders().Replace(text, "");

    [GeneratedRegex(@"(?<!\w)([A-Za-z]:)?[\\/]([^\\/\n]+[\\/])+")]
    private static partial Regex Folders();
}
