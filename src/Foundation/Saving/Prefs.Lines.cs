// How a store looks in its file: the number of entries, then one a line, "key=XXXXXXXX,tvalue". The eight digits bind key and
// value to this installation; t tells the type. One bad line makes the whole file count as damaged.
using System.Buffers;
using System.Globalization;
using System.Text;

namespace BobbleRally;

public sealed partial class Prefs
{
    private const string k_salt = "w8bbl3R!";       // part of every saved game: never change it

    public override string ToString()
    {
        var text = new ArrayBufferWriter<byte>();
        WriteEntries(text);
        return Encoding.UTF8.GetString(text.WrittenSpan);
    }

    public static uint ComputeCheckValue(string key, object val) => ComputeCheckValue(key, val, BraskCore.DeviceIdentifier()!);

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

    /// <summary>A value that has got another type on its way is the same text all the same.</summary>
    internal static bool TryConvert<T>(object value, out T converted) where T : notnull
    {
        object? found = typeof(T) == typeof(string) ? TextOf(value) : ValueOf(GetTypeCode(typeof(T)), TextOf(value));
        converted = found is T fitting ? fitting : default!;
        return found is T;
    }

    private static uint ComputeCheckValue(string key, object value, string deviceId) => FNV1aHash32(key + TextOf(value) + deviceId + k_salt);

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
        // The check value vouches for key and text. A type that doesn't fit them is wrong, and the code that reads the value knows the right one.
        m_dict.Add(key, ValueOf(type, value) is { } known && TextOf(known) == value ? EntryOf(known) : new Entry<string>(value));
    }

    private static object? ValueOf(char type, string text) => type switch
    {
        'i' when int.TryParse(text, CultureInfo.InvariantCulture, out int whole) => whole,
        'f' when float.TryParse(text, CultureInfo.InvariantCulture, out float number) => number,
        'b' when bool.TryParse(text, out bool flag) => flag,
        _ => null,
    };

    private static Entry EntryOf(object value) => value switch
    {
        int whole => new Entry<int>(whole),
        float number => new Entry<float>(number),
        bool flag => new Entry<bool>(flag),
        _ => new Entry<string>((string)value),
    };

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
