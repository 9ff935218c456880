// When a store is read and written, and what takes its place when its file is of no use.
using System.Buffers;
using System.Text;
using Engine;

namespace BobbleRally;

public sealed partial class Prefs
{
    private const long k_mostBytes = 64 << 20;      // a thousand times more than a player's progress takes

    private ArrayBufferWriter<byte> m_written = new(), m_next = new();
    private Task m_writing = Task.CompletedTask;
    private bool m_isReplacing;
    private Exception? m_readingProblem;

    /// <summary>The file is there and sound, or a copy of it was. A store that hasn't loaded is empty.</summary>
    public bool HasLoaded { get; private set; }

    /// <summary>There was a file that is of no use. The next save sets it aside.</summary>
    public bool WasDamaged { get; private set; }

    /// <summary>Why nothing can be saved; null when all is well.</summary>
    public Exception? Problem => m_file == null ? m_readingProblem : m_world.DiskWriter.FindProblem(m_file);

    /// <summary>The file is being written, beside the game.</summary>
    public bool IsSaving => !m_writing.IsCompleted;

    public DateTime LastWriteAccessUTC => m_file?.WrittenUtc ?? default;

    /// <summary>What can't be written now follows as soon as that is possible.</summary>
    public void Save(bool force)
    {
        if (force) Write(beside: false);
        else if (!m_blockAutoSave) SaveMeanwhile();
    }

    /// <summary>In a race, too: no frame waits for it. While one is being written, the next has to be asked for again.</summary>
    public void SaveMeanwhile()
    {
        if (m_writing.IsCompleted) Write(beside: true);
        else m_dirty = true;
    }

    public void Load()
    {
        m_dict.Clear();
        m_dirty = m_isReplacing = HasLoaded = false;
        if (m_file == null || !m_world.DiskWriter.Exists(m_file) && !m_file.IsHidden)
        {
            m_world.Log(LogKind.Plain, $"Prefs: database '{m_file?.Name}' does not yet exist so nothing to load.");
            return;
        }
        try
        {
            Read(m_file);
            m_world.Log(LogKind.Plain, $"Prefs: successfully loaded prefs database '{m_file.Name}' with {Count} entries.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { LeaveFileAlone(m_file.Name, error); }
        catch (Exception error)
        {
            m_dict.Clear();
            WasDamaged = true;
            m_world.Log(LogKind.Error, $"Prefs: '{m_file.Name}' parse error! {error.Message}");
        }
    }

    /// <summary>
    /// Takes what stands in the first sound one of these copies, and leaves the copies as they are. Empty when none is, or when one can't be read now that
    /// may be sound.
    /// </summary>
    /// <returns>How many copies were of no use.</returns>
    public int LoadInstead(IEnumerable<SafeFile> copies)
    {
        int useless = 0;
        m_dict.Clear();
        HasLoaded = false;
        m_isReplacing = m_dirty = m_file != null;
        WasDamaged |= m_file is { Exists: true };
        foreach (var copy in copies)
        {
            try
            {
                Read(copy);
                m_world.Log(LogKind.Warning, $"Prefs: '{copy.Name}' takes the place of '{m_file?.Name}'.");
                return useless;
            }
            catch (Exception error) when (copy.IsUnread)
            {
                LeaveFileAlone(copy.Name, error);
                return useless;
            }
            catch (Exception error)
            {
                m_dict.Clear();
                m_world.Log(LogKind.Error, $"Prefs: '{copy.Name}' is of no use either. {error.Message}");
                useless++;
            }
        }
        return useless;
    }

    /// <summary>The copy before the last save.</summary>
    public void LoadPrevious() => LoadInstead(m_file is { Previous: { Exists: true } previous } ? [previous] : []);

    internal SafeFile? Previous => m_file?.Previous;
    internal bool HasFile => m_file is { Exists: true };

    internal static bool HasFileFor(string sPrefsName) => BuildPath(sPrefsName) is { } path && File.Exists(path);

    /// <summary>An entry of the store fits this device id. One is enough, as others may be damaged.</summary>
    internal static bool IsSavedBy(string sPrefsName, string deviceId)
    {
        if (deviceId == "" || BuildPath(sPrefsName) is not { } path || new SafeFile(path) is not { Exists: true, Length: <= k_mostBytes } file) return false;
        try
        {
            return Encoding.UTF8.GetString(file.Read()).Split('\n').Any(line =>
                SplitEntry(line) is var (key, check, _, value) && check == ComputeCheckValue(key, value, deviceId));
        }
        catch (InvalidDataException) { return false; }
    }

    // It may hold the player's progress, so nothing is written over it.
    private void LeaveFileAlone(string name, Exception error)
    {
        m_world.Log(LogKind.Error, $"Prefs: '{name}' can't be read now, and stays as it is. {error.Message}");
        m_file = null;
        m_readingProblem = error;
    }

    private void Write(bool beside)
    {
        if (m_world.IsStarting) return;         // a game that can't start with what is saved mustn't spoil it
        m_writing.Wait();
        m_next.ResetWrittenCount();
        WriteEntries(m_next);
        m_dirty = false;
        // The same once more would take the place of the copy before it.
        if (m_file == null || m_next.WrittenSpan.SequenceEqual(m_written.WrittenSpan)) return;
        (m_written, m_next) = (m_next, m_written);
        m_writing = m_world.DiskWriter.Write(m_file, m_written.WrittenMemory, isDamaged: m_isReplacing);
        m_isReplacing = false;
        if (!beside) m_writing.Wait();
    }

    private void Read(SafeFile file)
    {
        byte[]? draft = m_world.DiskWriter.FindDraft(file);
        if (draft == null && file.Length > k_mostBytes) throw new FormatException("Too long");
        ReadEntries(new StringReader(Encoding.UTF8.GetString(draft ?? file.Read())));
        HasLoaded = true;
    }
}
