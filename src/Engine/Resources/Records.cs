using System.Collections.Concurrent;
using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Engine;

/// <summary>How records are written in JSON files: fields in camelCase, comments allowed, a misspelt or missing field is an error.</summary>
internal static class Records
{
    private static readonly JsonSerializerOptions s_writing = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        AllowDuplicateProperties = false,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        Converters = { new VectorText(), new PointText() },
    };

    // Shared by all worlds: what a library says of its records never changes.
    private static readonly ConcurrentDictionary<Assembly, JsonSerializerOptions> s_layouts = new();

    public static T Read<T>(string file)
    {
        byte[] json = File.ReadAllBytes(file);
        if (json is [0xEF or 0xFE or 0xFF, ..]) json = Encoding.UTF8.GetBytes(File.ReadAllText(file));      // some editors begin with a mark
        try
        {
            RefuseNull(json);
            return JsonSerializer.Deserialize(new MemoryStream(json), LayoutOf<T>())!;       // only from a stream it knows in which line it is
        }
        catch (JsonException error) when (error.LineNumber is { } line)
        {
            throw new JsonException($"line {line + 1}, {Explain(error)}", error);
        }
    }

    private static JsonTypeInfo<T> LayoutOf<T>() => (JsonTypeInfo<T>)s_layouts.GetOrAdd(typeof(T).Assembly, ReadLayouts).GetTypeInfo(typeof(T));

    private static JsonSerializerOptions ReadLayouts(Assembly library) =>
        new(s_writing) { TypeInfoResolver =
            JsonTypeInfoResolver.Combine([.. library.GetCustomAttributes<RecordsAttribute>().Select(records => records.Layouts)]) };

    // The serializer lets it pass in lists, whose readers don't expect it.
    private static void RefuseNull(ReadOnlySpan<byte> json)
    {
        var reader = new Utf8JsonReader(json, new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        for (string? field = null; reader.Read();)
        {
            if (reader.TokenType == JsonTokenType.PropertyName) field = reader.GetString();
            if (reader.TokenType == JsonTokenType.Null)
                throw new JsonException("null is no value: leave it out.", field, json[..(int)reader.TokenStartIndex].Count((byte)'\n'), null);
        }
    }

    /// <summary>In words for designers, who write files and not programs.</summary>
    private static string Explain(JsonException error)
    {
        const string Missing = "required properties including: ";
        string message = error.Message.Split([" Path: ", " LineNumber: "], StringSplitOptions.None)[0], field = error.Path?.Split('.')[^1] ?? "";
        if (message.IndexOf(Missing, StringComparison.Ordinal) is > 0 and var place) return $"{message[(place + Missing.Length)..].TrimEnd('.')} is missing.";
        if (message.Contains("could not be mapped", StringComparison.Ordinal)) return $"{field}: there is no such field here.";
        if (message.Contains("could not be converted", StringComparison.Ordinal)) return $"{field}: another kind of value is wanted here.";
        return field is "" or "$" ? message : $"{field}: {message}";
    }
}
