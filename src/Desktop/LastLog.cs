using System.Text;
using System.Text.RegularExpressions;
using Engine;

namespace BobbleRally.Desktop;

/// <summary>
/// Prints the log, and keeps the story of the run beside the progress. When the game breaks, it stands in last.log: at once, or, when there
/// was no time for a last word, from the next start on.
/// </summary>
internal sealed partial class LastLog : ICrashReporter
{
    private const int k_most = 100, k_mostInFile = 10 * k_most;
    private const long k_mostBytes = 16 << 20;      // no game writes a longer story, and a longer one would hold up the start

    private readonly Queue<string> m_messages = new();
    private StreamWriter? m_running;
    private int m_numInFile;

    public string Folder { get; set; } = "";

    public string? LastStory => new DiskReader(Add).Read(new SafeFile(StoryFile), Encoding.UTF8.GetString);

    /// <summary>The file with the story of the fault that has ended this run; none when it has ended in another way.</summary>
    public string? ToldIn { get; private set; }

    private string StoryFile => Path.Combine(Folder, "last.log");
    private string RunningFile => Path.Combine(Folder, "running.log");

    /// <summary>No other game runs in the folder. A story that is still there has no end: that run was killed, or took the whole program with it.</summary>
    public void Begin()
    {
        try
        {
            if (new FileInfo(RunningFile) is { Exists: true, Length: <= k_mostBytes })
                File.WriteAllLines(StoryFile, [.. File.ReadLines(RunningFile).TakeLast(k_most), "The game ended here without a word."]);
            lock (m_messages) BeginFile();
        }
        catch (Exception error) when (error is IOException
            or UnauthorizedAccessException) { Add(LogKind.Warning, $"LastLog: nothing can be kept: {error.Message}"); }
    }

    /// <summary>To be called when the game has ended well.</summary>
    public void End()
    {
        lock (m_messages)
        {
            if (m_running == null) return;
            try
            {
                m_running.Dispose();
                File.Delete(RunningFile);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }      // then the next start takes this one for a crash
            m_running = null;
        }
    }

    /// <summary>From any thread.</summary>
    public void Add(LogKind kind, string text)
    {
        (kind == LogKind.Plain ? Console.Out : Console.Error).WriteLine(text);
        Log(text);
    }

    /// <summary>Keeps a line that needn't be seen now.</summary>
    public void Log(string line)
    {
        lock (m_messages)
        {
            if (m_messages.Count == k_most) m_messages.Dequeue();
            m_messages.Enqueue(line);
            if (m_running == null) return;
            try
            {
                if (m_numInFile++ < k_mostInFile) WriteLine(line);
                else BeginFile();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) { m_running = null; }       // a full disk mustn't end the game
        }
    }

    /// <summary>Answers with a sentence for the player.</summary>
    /// <param name="missingFile">One of the game's own, if that is the reason.</param>
    public string Write(object error, string? missingFile = null)
    {
        try
        {
            lock (m_messages) File.WriteAllText(StoryFile, WithoutFolders(string.Join('\n', [.. m_messages, error, ""])));
            End();
            ToldIn = StoryFile;
            return missingFile == null ? LastWords.BrokenDown(StoryFile) : LastWords.Incomplete(missingFile);
        }
        catch (Exception) { return $"Bobble Rally has broken down: {(error as Exception)?.Message ?? error}"; }
    }

    private void BeginFile()
    {
        m_running?.Dispose();
        m_running = new StreamWriter(RunningFile) { AutoFlush = true };
        m_numInFile = 0;
        foreach (string line in m_messages) WriteLine(line);
    }

    private void WriteLine(string line) => m_running!.WriteLine(WithoutFolders(line));

    // Players send this file to others, and their folders may carry their names.
    private static string WithoutFolders(string text) => Folders().Replace(text, "");

    [GeneratedRegex(@"(?<!\w)([A-Za-z]:)?[\\/]([^\\/\n]+[\\/])+")]
    private static partial Regex Folders();
}
