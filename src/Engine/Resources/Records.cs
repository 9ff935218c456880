using System.Text.Json;
using System.Text.Json.Serialization;

namespace Engine;

/// <summary>How records are written in JSON files: fields in camelCase, comments allowed, a misspelt or missing field is an error.</summary>
internal static class Records
{
    private static readonly JsonSerializerOptions s_options = new()
    {
        PropertyNamingPolicy = JsonNamingPolicy.CamelCase,
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        AllowDuplicateProperties = false,
        IncludeFields = true,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        Converters = { new NameText(), new ColorText(), new VectorText(), new PointText(), new KeyText(), new CurveText() },
    };

    public static T Read<T>(string file)
    {
        using var stream = File.OpenRead(file);
        try { return JsonSerializer.Deserialize<T>(stream, s_options) ?? throw new JsonException("there is nothing in it."); }
        catch (JsonException error) when (error.LineNumber is { } line)
        {
            throw new JsonException($"line {line + 1}, {Explain(error)}", error);
        }
    }

    /// <summary>For who writes files, not programs.</summary>
    private static string Explain(JsonException error)
    {
        const string Missing = "required properties including: ";
        string message = error.Message.Split(" Path: ")[0], field = error.Path?.Split('.')[^1] ?? "";
        if (message.IndexOf(Missing, StringComparison.Ordinal) is > 0 and var place) return $"{message[(place + Missing.Length)..].TrimEnd('.')} is missing.";
        if (message.Contains("could not be mapped", StringComparison.Ordinal)) return $"{field}: there is no such field here.";
        if (message.Contains("could not be converted", StringComparison.Ordinal)) return $"{field}: another kind of value is wanted here.";
        return field is "" or "$" ? message : $"{field}: {message}";
    }
}
