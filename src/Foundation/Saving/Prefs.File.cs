// How a store looks in its file: the number of entries, then one a line, "key=XXXXXXXX,tvalue". The eight digits bind key and
// value to this installation; t tells the type. One bad line makes the whole file count as damaged.
using System.Buffers;
using System.Globalization;
using System.Text;
using Engine;

namespace BobbleRally;

public sealed partial class Prefs
{
    private const string k_salt = "w8bbl3R!";       // part of every saved game: never change it
    private const long k_mostBytes = 64 << 20;      // a thousand times more than a player's progress takes

    private readonly ArrayBufferWriter<byte> m_written = new();
    private Task<bool> m_writing = Task.FromResult(true);

    /// <summary>The file is there and sound. A store that hasn't loaded is empty.</summary>
    public bool HasLoaded { get; private set; }

    /// <summary>There was a file that couldn't be read. It has been set aside.</summary>
    public bool WasDamaged { get; private set; }

    /// <summary>Why nothing can be saved; empty when all is well.</summary>
    public string Problem { get; private set; } = "";

    /// <summary>The file is being written, beside the game.</summary>
    public bool IsSaving => !m_writing.IsCompleted;

    public DateTime LastWriteAccessUTC => m_file?.WrittenUtc ?? default;

    /// <summary>A failed save leaves the store dirty, so its owner tries again.</summary>
    public void Save(bool force)
    {
        if (m_blockAutoSave && !force) return;
        if (!m_writing.IsCompleted && !force)
        {
            m_dirty = true;
            return;
        }
        m_writing.Wait();
        m_written.ResetWrittenCount();
        WriteEntries(m_written);
        m_dirty = false;
        m_writing = m_world.LoadsInBackground && !force ? Task.Run(WriteFile) : Task.FromResult(WriteFile());
    }

    public void Load()
    {
        m_dict.Clear();
        m_dirty = HasLoaded = false;
        if (m_file is not { Exists: true })
        {
            m_world.Log(LogKind.Plain, $"Prefs: database '{m_file?.Name}' does not yet exist so nothing to load.");
            return;
        }
        try
        {
            if (m_file.Length > k_mostBytes) throw new FormatException("Too long");
            ReadEntries(new StringReader(Encoding.UTF8.GetString(m_file.Read())));
            HasLoaded = true;
            m_world.Log(LogKind.Plain, $"Prefs: successfully loaded prefs database '{m_file.Name}' with {Count} entries.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { LeaveFileAlone(error); }
        catch (Exception error)
        {
            m_dict.Clear();
            WasDamaged = true;
            m_world.Log(LogKind.Error, $"Prefs: '{m_file.Name}' parse error! {error.Message}");
        }
    }

    /// <summary>Sets a damaged file aside and loads the copy before it. False when there is none.</summary>
    public bool LoadPrevious()
    {
        try
        {
            if (m_file?.GoBack() != true) return false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            LeaveFileAlone(error);
            return false;
        }
        Load();
        return true;
    }

    public override string ToString()
    {
        var text = new ArrayBufferWriter<byte>();
        WriteEntries(text);
        return Encoding.UTF8.GetString(text.WrittenSpan);
    }

    public static uint ComputeCheckValue(string key, object val) => ComputeCheckValue(key, val, BraskCore.DeviceIdentifier()!);

    /// <summary>An entry of the store fits this device id. One is enough, as others may be damaged.</summary>
    internal static bool IsSavedBy(string sPrefsName, string deviceId)
    {
        if (deviceId == "" || BuildPath(sPrefsName) is not { } path || new SafeFile(path) is not { Exists: true, Length: <= k_mostBytes } file) return false;
        return Encoding.UTF8.GetString(file.Read()).Split('\n').Any(line =>
            SplitEntry(line) is var (key, check, _, value) && check == ComputeCheckValue(key, value, deviceId));
    }

    public static uint FNV1aHash32(string s)
    {
        uint hash = 2166136261;
        foreach (byte one in Encoding.UTF8.GetBytes(s)) hash = (hash ^ one) * 16777619;
        return hash;
    }

    public static char GetTypeCode(Type type) =>
        type == typeof(int) ? 'i' : type == typeof(float) ? 'f' : type == typeof(string) ? 's' : type == typeof(bool) ? 'b' : 'x';

    private static string TextOf(object value) => value switch
    {
        float number => number.ToString("G7", CultureInfo.InvariantCulture),
        IFormattable number => number.ToString(null, CultureInfo.InvariantCulture),
        _ => value.ToString()!,
    };

    // It may hold the player's progress, so nothing is written over it.
    private void LeaveFileAlone(Exception error)
    {
        m_world.Log(LogKind.Error, $"Prefs: '{m_file!.Name}' can't be read now, and stays as it is. {error.Message}");
        (m_file, Problem) = (null, error.Message);
    }

    private static uint ComputeCheckValue(string key, object value, string deviceId) => FNV1aHash32(key + TextOf(value) + deviceId + k_salt);

    private bool WriteFile()
    {
        if (m_file == null) return true;
        try
        {
            m_file.Write(m_written.WrittenSpan);
            Problem = "";
            return true;
        }
        catch (Exception error)
        {
            // It is tried again every second.
            if (Problem != error.Message) m_world.Log(LogKind.Error, $"Prefs: '{m_file.Name}' can't be written. {error.Message}");
            Problem = error.Message;
            return false;
        }
    }

    private void WriteEntries(ArrayBufferWriter<byte> text)
    {
        text.Write(Encoding.UTF8.GetBytes($"{m_dict.Count}\n"));
        foreach (var (key, entry) in m_dict) text.Write(entry.Line ??= LineOf(key, entry.Boxed));
    }

    private static byte[] LineOf(string key, object value) =>
        Encoding.UTF8.GetBytes($"{key}={ComputeCheckValue(key, value):X8},{GetTypeCode(value.GetType())}{TextOf(value)}\n");

    private void ReadEntries(StringReader lines)
    {
        int count = int.Parse(lines.ReadLine() ?? "", CultureInfo.InvariantCulture);
        if (count < 0) throw new FormatException("Invalid count");
        for (; count > 0; count--) ReadEntry(lines.ReadLine() ?? "");
        if (lines.Peek() >= 0) throw new FormatException("Invalid count");
    }

    private void ReadEntry(string line)
    {
        var (key, check, type, value) = SplitEntry(line) ?? throw new FormatException("Invalid pair format");
        if (check != ComputeCheckValue(key, value)) throw new FormatException("Check value error");
        m_dict.Add(key, type switch
        {
            'i' => new Entry<int>(int.Parse(value, CultureInfo.InvariantCulture)),
            'f' => new Entry<float>(float.Parse(value, CultureInfo.InvariantCulture)),
            'b' => new Entry<bool>(bool.Parse(value)),
            's' => new Entry<string>(value),
            _ => throw new FormatException("Invalid type code"),
        });
    }

    private static (string Key, uint Check, char Type, string Value)? SplitEntry(string line)
    {
        int equals = line.IndexOf('='), comma = line.IndexOf(',', equals + 1);
        if (equals <= 0 || comma != equals + 9 || comma + 1 == line.Length) return null;
        return uint.TryParse(line.AsSpan(equals + 1, 8), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint check)
            ? (line[..equals], check, line[comma + 1], line[(comma + 2)..])
            : null;
    }

    // Keys hold names of friends, which may be anything. An "=", a line break or half a character would make the file unreadable. The
    // blank keeps what was changed apart from a name that is written like that.
    private static string Writable(string key)
    {
        if (key.Length > 0 && !HasOddLetters(key)) return key;
        string written = Encoding.UTF8.GetString(Encoding.UTF8.GetBytes(OnOneLine(key).Replace('=', '-')));
        return written == key && key.Length > 0 ? key : written + " ";
    }

    private static bool HasOddLetters(string key)
    {
        foreach (char letter in key)
            if (letter is '=' or '\n' or '\r' || char.IsSurrogate(letter)) return true;
        return false;
    }

    private static string OnOneLine(string text) => text.AsSpan().ContainsAny('\n', '\r') ? text.ReplaceLineEndings(" ") : text;
}
