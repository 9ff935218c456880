/*
 * Converts between JSON text and the plain objects that the game passes around. Reading parses the
 * whole text and copies it, level by level, into dictionaries and lists; writing picks a form by
 * the runtime type of each value. The two aren't mirror images: an int 5 comes back as the double
 * 5, a DateTime as text, and a value of an unsupported type as null.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;

namespace BobbleRally;

/// <summary>Messages as the game handles them: dictionaries, lists, texts, flags and numbers, all of which arrive as doubles.</summary>
public static class ServiceJson
{
    /// <summary>
    /// A repeated name fails in the parser with a JsonException. ToDictionary would throw an
    /// ArgumentException instead, which Read doesn't convert.
    /// </summary>
    private static readonly JsonDocumentOptions s_options = new() { AllowDuplicateProperties = false };

    /// <exception cref="JsonException">The text is no JSON object.</exception>
    public static Dictionary<string, object?> Read(string text) => Read(Encoding.UTF8.GetBytes(text));

    /// <inheritdoc cref="Read(string)"/>
    public static Dictionary<string, object?> Read(ReadOnlyMemory<byte> text)
    {
        try
        {
            using var document = JsonDocument.Parse(text, s_options);
            // ToDictionary and ToList have copied everything before the document is disposed. An
            // array, a number or null at the top fails the cast.
            return Read(document.RootElement) as Dictionary<string, object?> ?? throw new JsonException("No object.");
        }
        catch (InvalidOperationException error) { throw new JsonException("No text.", error); }       // half a letter
    }

    public static string Write(IEnumerable<KeyValuePair<string, object?>> fields)
    {
        using var bytes = new MemoryStream();
        // Disposing the writer flushes it, so this has to end before the bytes are read.
        using (var json = new Utf8JsonWriter(bytes)) Write(json, fields);
        return Encoding.UTF8.GetString(bytes.GetBuffer(), 0, (int)bytes.Length);
    }

    /// <summary>Such as "2026-05-01T08:30:00.000Z". Local times end without the Z.</summary>
    private static string TextOf(DateTime time) =>
        time.ToString(time.Kind == DateTimeKind.Utc ? "yyyy-MM-dd'T'HH:mm:ss.fff'Z'" : "yyyy-MM-dd'T'HH:mm:ss.fff", CultureInfo.InvariantCulture);

    /// <summary>
    /// Whole numbers beyond 2^53 can lose digits: 9007199254740993 becomes 9007199254740992.
    /// </summary>
    private static object? Read(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.Object => value.EnumerateObject().ToDictionary(field => field.Name, field => Read(field.Value)),
        JsonValueKind.Array => value.EnumerateArray().Select(Read).ToList(),
        JsonValueKind.String => value.GetString(),
        JsonValueKind.Number => value.GetDouble(),
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        _ => null,
    };

    private static void Write(Utf8JsonWriter json, object? value)
    {
        // The order matters: a string is also a sequence of characters, and a dictionary a
        // sequence of pairs. NaN and infinity fail their guards and end as null, as JSON has no
        // form for them.
        switch (value)
        {
            case string text: json.WriteStringValue(text); break;
            case bool flag: json.WriteBooleanValue(flag); break;
            case int number: json.WriteNumberValue(number); break;
            case long number: json.WriteNumberValue(number); break;
            case float number when float.IsFinite(number): json.WriteNumberValue(number); break;
            case double number when double.IsFinite(number): json.WriteNumberValue(number); break;
            case DateTime time: json.WriteStringValue(TextOf(time)); break;
            // The offset is lost but not the moment: 10:30 at +02:00 is written as 08:30 with a Z.
            case DateTimeOffset time: json.WriteStringValue(TextOf(time.UtcDateTime)); break;
            case IEnumerable<KeyValuePair<string, object?>> fields: Write(json, fields); break;
            case System.Collections.IEnumerable items: WriteList(json, items); break;
            default: json.WriteNullValue(); break;
        }
    }

    private static void Write(Utf8JsonWriter json, IEnumerable<KeyValuePair<string, object?>> fields)
    {
        json.WriteStartObject();
        foreach (var (name, value) in fields)
        {
            json.WritePropertyName(name);
            Write(json, value);
        }
        json.WriteEndObject();
    }

    private static void WriteList(Utf8JsonWriter json, System.Collections.IEnumerable items)
    {
        json.WriteStartArray();
        foreach (object? item in items) Write(json, item);
        json.WriteEndArray();
    }
}
